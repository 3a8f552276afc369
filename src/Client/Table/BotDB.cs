using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The computer players of the house: what they are called and look like.</summary>
public static class BotDB
{
    public sealed record BotEntry(int ID, string Name, string LastName, string Icon, string Gender);

    static readonly BotEntry Nobody = new(0, "-", "-", "-", "female");

    static readonly Lazy<List<BotEntry>> _db = new(static () =>
    [
        Nobody,
        Bot(1, "ใบตอง", "อาฮ้า", "female"),
        Bot(2, "ยายอี้ด", "ปี้ดแตก", "female"),
        Bot(3, "ไอ้หนุ่ม", "ซกมก", "male"),
        Bot(4, "เฮียหลง", "ไปไหน", "male"),
        Bot(5, "โน้ต", "ยืนยิ้ม", "male"),
        Bot(6, "อาซิง", "จริงรึเปล่า", "female"),
    ]);

    /// <summary>By id, in the language that was chosen when they were first asked for.</summary>
    public static IReadOnlyList<BotEntry> db => _db.Value;

    public static BotEntry GetBot(int id) => Knows(id) ? db[id] : Nobody;

    /// <summary>The picture, or the small one that seats and lists show.</summary>
    public static Sprite? GetIcon(int id, bool large) => Knows(id) ? Resources.Sprite($"UI/Char/{db[id].Icon}{(large ? "" : "mini")}") : null;

    static bool Knows(int id) => id >= 0 && id < db.Count;

    static BotEntry Bot(int id, string name, string lastName, string gender) => new(id, LangDB._T(name), LangDB._T(lastName), $"bot{id}", gender);
}
