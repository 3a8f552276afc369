/*
 * Turns a table of notices into delays in seconds and schedules each under its key. At builds the
 * table from one moment in local time: the miss_you delays are fixed, the others come from Weekly
 * and Monthly, which both end in Until. SceneInit calls Schedule after the bundles are loaded.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Notices that call the player back. Each start moves all of them on.</summary>
public static class Reminders
{
    const int Day = 86_400;

    public static void Schedule()
    {
        foreach (var (key, seconds, text) in At(Clock.Local))
            Qel.LocalNotification.LocalNotifyScheduleAddOrReplace(key, seconds, LangDB._T(text));
    }

    /// <summary>Whether this notice is for who has gone: nobody is missed who is here.</summary>
    public static bool Misses(int id) => Enumerable.Range(1, 3).Any(i => Qel.LocalNotification.KeyToId($"miss_you_{i}") == id);

    /// <summary>
    /// Misses rebuilds the miss_you keys from the numbers 1 to 3, so a fourth one here needs its
    /// range widened.
    /// </summary>
    public static (string Key, int Seconds, string Text)[] At(DateTime now) =>
    [
        ("miss_you_1", 120, "คิดถึงจัง เข้ามาเล่นเกมด้วยกันสิคะ~* เข้ามาตอนนี้รับชิปทันที 2M"),
        ("miss_you_2", 5 * Day, "ลืมกันรึยังเอ่ย เข้ามาเจอกันหน่อยสิคะ~*เข้ามาตอนนี้รับชิปทันที 4M"),
        ("miss_you_3", 7 * Day, "ได้โปรดกลับมาเถอะ..คิดถึงเหลือเกิน~* เข้ามาตอนนี้รับชิปทันที 5M"),
        ("local_push_1", Weekly(now, DayOfWeek.Sunday, 11), "วันหยุดสบายๆ อย่าลืมเข้ามาสนุกกับTarla นะคะ"),
        ("local_push_2", Weekly(now, DayOfWeek.Monday, 8), "เช้าวันจันทร์สดใส ขอให้เดินทางไปทำงานอย่างปลอดภัยนะคะ"),
        ("local_push_3", Weekly(now, DayOfWeek.Friday, 18), "หยุดสุดสัปดาห์แล้ว อย่าลืมเข้ามาหาTarlaนะคะ"),
        ("local_push_4", Monthly(now, 15, 12), "กลางเดือนแบบนี้ ใครลุ้นโชคไว้ขอให้รวย ขอให้รวย นะคะ"),
    ];

    /// <summary>Seconds until the next such weekday at that full hour.</summary>
    static int Weekly(DateTime now, DayOfWeek day, int hour)
    {
        var days = day - now.DayOfWeek;
        // Sunday is 0, so from Wednesday (3) to Monday (1) gives -2, which becomes 5 days. On the
        // day itself an hour that has begun counts as passed, so the delay is never negative.
        if (days < 0 || days == 0 && now.Hour >= hour)
            days += 7;
        return Until(now, now.Date.AddDays(days).AddHours(hour));
    }

    static int Monthly(DateTime now, int day, int hour)
    {
        var passed = now.Day > day || now.Day == day && now.Hour >= hour;
        // Adding the month to a whole date carries December over into January. The day must exist
        // in the current month, or the constructor throws.
        return Until(now, new DateTime(now.Year, now.Month, day).AddMonths(passed ? 1 : 0).AddHours(hour));
    }

    static int Until(DateTime now, DateTime then) => (int)(then - now).TotalSeconds;
}
