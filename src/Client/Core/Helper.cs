using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Small things that most screens share. Its other files hold those of tables and rooms.</summary>
public static partial class Helper
{
    /// <summary>Shows or hides what only decorates the open scene.</summary>
    public static void OnOffBackground(bool show)
    {
        if (Game.CurBg is { Gone: false } background)
            background.Active = show;
    }

    // ---- numbers and times

    public static string ChipText(long amount) => Short(amount, 9_999, longest: 1_000_000_000_000);

    /// <summary>For room costs and bets: short from 1,000 on, and nothing above B.</summary>
    public static string RoomText(long amount) => Short(amount, 999, longest: 1_000_000_000);

    static string Short(long amount, ulong plain, ulong longest)
    {
        var a = Magnitude(amount);
        var sign = amount < 0 ? "-" : "";
        if (a <= plain)
            return $"{sign}{a:n0}";
        var unit = Math.Min(longest, a <= 999_999 ? 1_000 : a <= 999_999_999 ? 1_000_000 : a <= 999_999_999_999 ? 1_000_000_000 : 1_000_000_000_000UL);
        var hundredths = a % unit / (unit / 100);
        return hundredths == 0 ? $"{sign}{a / unit}{Letter(unit)}" : $"{sign}{a / unit}.{hundredths:00}{Letter(unit)}";
    }

    public static string ChipTextFormat(long amount, int min_chip, string format)
    {
        var a = Magnitude(amount);
        var sign = amount < 0 ? "-" : "";
        if (a < (ulong)Math.Max(0, min_chip))
            return $"{sign}{a:n0}";
        var unit = a <= 999_999 ? 1_000 : a <= 999_999_999 ? 1_000_000 : a <= 999_999_999_999 ? 1_000_000_000 : 1_000_000_000_000UL;
        return string.Format(sign + format + Letter(unit), (float)a / unit);
    }

    static ulong Magnitude(long amount) => amount < 0 ? (ulong)-(amount + 1) + 1 : (ulong)amount;

    static char Letter(ulong unit) => unit switch { 1_000 => 'K', 1_000_000 => 'M', 1_000_000_000 => 'B', _ => 'T' };

    public static string DailyBonusText(int bonus) => $"{bonus:00,000}";

    /// <summary>Minutes and seconds; minutes go on above 59.</summary>
    public static string TimeText(float seconds)
    {
        var whole = (long)Math.Max(0, Math.Floor(seconds));
        return $"{whole / 60:00}:{whole % 60:00}";
    }

    public static string DateTimeText(float seconds)
    {
        var whole = (long)Math.Max(0, Math.Floor(seconds));
        return $"{whole / 86_400} {LangDB._T("วัน")} {whole / 3_600 % 24:00}:{whole / 60 % 60:00}:{whole % 60:00}";
    }

    /// <summary>How long until a moment, in its largest unit.</summary>
    public static string TimeLeft(DateTime expiry)
    {
        var left = expiry - Clock.Local;
        var (format, number) = left switch
        {
            { Days: > 0 } => ("{0} วัน", left.Days),
            { Hours: > 0 } => ("{0} ชม.", left.Hours),
            { Minutes: > 0 } => ("{0} นาที", left.Minutes),
            { Seconds: > 0 } => ("{0} วิ", left.Seconds),
            _ => ("หมดอายุ", 0),
        };
        return string.Format(LangDB._T(format), number);
    }

    static readonly string[] Months =
        ["มกราคม", "กุมภาพันธ์", "มีนาคม", "เมษายน", "พฤษภาคม", "มิถุนายน", "กรกฎาคม", "สิงหาคม", "กันยายน", "ตุลาคม", "พฤศจิกายน", "ธันวาคม"];

    public static string GetMonth(int month) => month is >= 1 and <= 12 ? Months[month - 1] : "";

    // ---- names

    public static string VipRankMapper(int level) => level switch
    {
        <= 0 => " วีไอพี 0",
        <= 3 => " วีไอพี 1-3",
        <= 6 => " วีไอพี 4-6",
        <= 9 => " วีไอพี 7-9",
        <= 15 => " วีไอพี 10-15",
        _ => "",
    };

    /// <summary>In place. The last position is never drawn as a partner: of two, both always change places.</summary>
    public static List<int> ShuffleListInt(List<int> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var j = Random.Shared.Next(Math.Max(1, list.Count - 1));
            (list[i], list[j]) = (list[j], list[i]);
        }
        return list;
    }

    public static string GetDisplayName() => NameOf(Game.Me);

    /// <summary>Most have no name in the middle, and many no last one.</summary>
    public static string NameOf(User.UserEntry player) => string.Join(' ', new[] { player.FirstName, player.MiddleName, player.LastName }.Where(static part => part != ""));

    /// <summary>The game's name as analytics events begin with it.</summary>
    public static string CurrentGameToString() => Game.CurrentGame switch
    {
        Game.PlayGame.NINEK => "Ninek",
        Game.PlayGame.HILO => "Hilo",
        Game.PlayGame.POKDENG => "Pokdeng",
        Game.PlayGame.TAOPUPLA => "TaoPuPla",
        Game.PlayGame.KANG => "Kang",
        Game.PlayGame.CHICKEN => "Chicken",
        Game.PlayGame.BOXING => "Boxing",
        _ => "None",
    };

    // ---- the device and the world outside

    public static bool CheckInternetConnect(bool show_dialog)
    {
        if (Device.IsOnline())
            return true;
        if (show_dialog)
            Game.ShowDialog("ไม่พบการเชื่อมต่ออินเทอร์เน็ต กรุณาเชื่อมต่ออินเทอร์เน็ตก่อนใช้งาน");
        return false;
    }

    public static bool GetHightPerformanceDevice() => Device.MemoryMB > 512 && Device.GraphicsMemoryMB > 96 && Device.Processors >= 2;

    /// <summary>Opens the support page, whichever page was asked for.</summary>
    public static void WebViewLaunch(string page = "") => Browser.Open(Settings.SupportPage);

    public static void BetaToast(string message)
    {
        if (Game.ServerSelect != 3)
            Log.Info(message);
    }

    // ---- delays, to be started on a screen or on the driver

    public static IEnumerable<Wait> DelayFrame(Action? callback)
    {
        yield return Wait.FrameEnd;
        callback?.Invoke();
    }

    public static IEnumerable<Wait> Delay(float seconds, Action? callback)
    {
        yield return Wait.Seconds(seconds);
        callback?.Invoke();
    }
}
