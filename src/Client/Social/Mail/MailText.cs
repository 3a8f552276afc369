/*
 * Turns a mail's kind, source, amounts and items into the coloured lines and the sign that its row
 * shows. Lines puts them together: a title, the amounts, the items and, for most kinds, where it
 * all came from. The Thai texts in the tables are keys that go through LangDB._T when a line is
 * made, so they must match what the language table knows. Nothing is kept between calls, and a
 * mail is only read, never changed.
 */
using SkiaSharp;

namespace Velmora.Client;

/// <summary>What a mail of the house says. The server tells kind, source and amounts; the words are ours.</summary>
static class MailText
{
    /// <summary>
    /// Ids from FirstVip to LastVip, both included, are VIP points; Emotion also divides the items
    /// that are called by their description, below it, from those called by their name.
    /// </summary>
    const int Emotion = 401, FirstVip = 375, LastVip = 380;

    /// <summary>
    /// The keys are sprite names as well: Sign hands them on, and the row loads "UI/mail/" with the
    /// key. A new game needs its picture there, too.
    /// </summary>
    static readonly Dictionary<string, string> Games = new()
    {
        ["ninek"] = "เก้าเก", ["hilo"] = "ไฮโล", ["pokdeng"] = "ป๊อกเด้ง", ["taopupla"] = "น้ำเต้าปูปลา", ["kang"] = "แคง", ["chicken"] = "ไก่ชน", ["boxing"] = "มวยไทย",
    };

    /// <summary>
    /// Looked at before the type of the mail. "bankrupt" is left out on purpose of SourceOf, which
    /// words it differently for a purchase; an entry here would hide that.
    /// </summary>
    static readonly Dictionary<string, string> Sources = new()
    {
        ["daily_normal"] = "สลับป้ายทายชิป",
        ["progressive_iap"] = "โบนัสชิปสะสม",
        ["lotto_stock_reward"] = "รางวัลหวยหุ้น",
        ["comeback"] = "รางวัลต้อนรับกลับมา",
        ["login_bonus"] = "โบนัสการเข้าเล่น",
        ["ads_pokkt"] = "การดูวิดีโอ",
        ["ads_chartboost"] = "การดูวิดีโอ",
        ["ads_vungle"] = "การดูวิดีโอ",
        ["ads_adcolony"] = "การดูวิดีโอ",
        ["ads_admob"] = "การดูวิดีโอ",
        ["first_purchase_package"] = "แพ็กเกจซื้อครั้งเดียว",
        ["newbie_package"] = "แพ็กเกจผู้เล่นใหม่",
        ["piggy_break"] = "กระปุกหมูออมสิน",
        ["daily_iap"] = "สลับป้ายทายชิปโบนัส",
        ["shop"] = "ร้านค้า",
        ["tournament"] = "การแข่งขันทัวร์นาเมนต์",
        ["gift_tournament"] = "การแข่งขันทัวร์นาเมนต์",
        ["gift_friend"] = "เพื่อนส่งชิปมาให้",
        ["gift_newbie_chip"] = "ชิปผู้เล่นใหม่",
        ["add_friend"] = "โบนัสเพิ่มเพื่อน",
    };

    /// <summary>Mails of other kinds are kept, but not shown.</summary>
    public static bool Knows(MsgEntry mail) => mail.Type is "game_result" or "auto_buyin" or "system" or "iap" or "normal";

    /// <summary>
    /// A lost game fails the condition of the first case and falls through to white, as
    /// "auto_buyin" does.
    /// </summary>
    public static SKColor Colour(MsgEntry mail) => mail.Type switch
    {
        "game_result" when mail.Chip >= 0 => new(46, 227, 166),
        "system" or "normal" => new(255, 179, 255),
        "iap" => new(255, 230, 51),
        _ => SKColors.White,
    };

    /// <summary>The sign beside it: "UI/mail/" has one for each game and kind.</summary>
    public static string Sign(MsgEntry mail) => mail.Type == "game_result" ? Games.ContainsKey(mail.Source) ? mail.Source : "system" : mail.Type;

    public static List<BubbleLine> Lines(MsgEntry mail)
    {
        // These bring their own text, so they get neither title nor source, and they alone are
        // marked as rich.
        if (mail.Type == "normal")
            return [new(mail.Text, Rich: true), .. Amounts(mail), .. Items(mail)];
        var title = mail.Type switch
        {
            "game_result" when mail.Chip < 0 => LangDB._T("คุณเสีย"),
            "auto_buyin" => $"{LangDB._T("คุณเติมชิปกลับเข้าห้อง")} {GameOf(mail)}",
            _ => LangDB._T("คุณได้รับ"),
        };
        // A "game_result" from "hilo" with Chip -500 gives the title for a loss, a large "500
        // ชิป", and last the line that names the game.
        List<BubbleLine> lines = [new(title), .. Amounts(mail), .. Items(mail)];
        if (mail.Type == "game_result")
            lines.Add(new($"{LangDB._T("จากการเล่น")} {GameOf(mail)}"));
        else if (mail.Type != "auto_buyin")
            lines.Add(new($"{LangDB._T("จาก")} {LangDB._T(SourceOf(mail))}"));
        return lines;
    }

    /// <summary>
    /// An unknown game gives an empty text, not an error.
    /// </summary>
    static string GameOf(MsgEntry mail) => Games.TryGetValue(mail.Source, out var game) ? LangDB._T(game) : "";

    static string SourceOf(MsgEntry mail) => Sources.GetValueOrDefault(mail.Source) ?? (mail.Type, mail.Source) switch
    {
        ("iap", "bankrupt") => "แพ็กเกจชิปฉุกเฉิน",
        ("iap", _) => "การเติมเงิน",
        (_, "bankrupt") => "ชิปฉุกเฉิน",
        _ => "ระบบ",
    };

    /// <summary>Without a sign: the title tells which way they went.</summary>
    static IEnumerable<BubbleLine> Amounts(MsgEntry mail)
    {
        // The test for zero is needed because "#,#" writes zero as nothing. Abs gets a wider type,
        // since it throws on the lowest value of a signed integer; 1500 becomes "1,500".
        if (mail.Chip != 0)
            yield return new($"{Math.Abs((decimal)mail.Chip):#,#} {LangDB._T("ชิป")}", Large: true);
        if (mail.Gold != 0)
            yield return new($"{Math.Abs((long)mail.Gold):#,#} {LangDB._T("ทอง")}", Large: true);
        // A VIP item makes its own line in Items, so the points aren't told twice.
        if (mail.Vip_Exp != 0 && !mail.items.Keys.Any(IsVip))
            yield return Vip($"{mail.Vip_Exp}");
    }

    static IEnumerable<BubbleLine> Items(MsgEntry mail)
    {
        foreach (var (id, count) in mail.items)
        {
            var item = ItemsDB.GetItem(id);
            // Chips and points are called by their amount, which is their description.
            var what = LangDB._T(id < Emotion ? item.Desc : item.Name);
            // For VIP items only the first word counts: a description "50 points" becomes "+ 50".
            // Other items name their number from two upwards.
            yield return id == Emotion ? new($"+ {count}", Icon: "UI/Item/Other/item_emo_active")
                : IsVip(id) ? Vip(what.Split(' ')[0])
                : new(count < 2 ? what : $"{what} {LangDB._T("จำนวน")} {count} {LangDB._T("ชิ้น")}");
        }
    }

    static bool IsVip(int item) => item is >= FirstVip and <= LastVip;
    static BubbleLine Vip(string points) => new($"+ {points}", Icon: "UI/Item/Other/vip");
}
