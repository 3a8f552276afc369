using Velmora.Engine;

namespace Velmora.Client;

// What Pokdeng's hands are called.
public static partial class Helper
{
    /// <summary>Eight or nine in two cards: it is shown at once, and has no turn.</summary>
    public static bool IsPok(Game.CardInfo info) => info.CardType is 14 or 15;

    /// <summary>The picture of the shield for a strong hand; all games share them. 0 for a lesser one.</summary>
    public static int ShieldPokdeng(Game.CardInfo info) => info.CardType switch { 10 => 12, 11 => 11, 12 => 13, 13 => 14, 14 or 15 => 15, _ => 0 };

    public static string CardScoreMapperPokdeng(Game.CardInfo info)
    {
        if (info.CardType > 15)
            Log.Once($"There is no hand of type {info.CardType}");
        var kind = info.CardType switch
        {
            0 => "บอด",
            >= 1 and <= 9 => $"{info.CardType} แต้ม",
            10 => "เหลือง 3 เด้ง",
            11 => "เรียง 3 เด้ง",
            12 => "เรียงสี 5 เด้ง",
            13 => "ตอง 5 เด้ง",
            14 => "ป๊อก8",
            15 => "ป๊อก9",
            _ => "",
        };
        return $"{LangDB._T(kind)} {LangDB._T(info.CardType is >= 10 and <= 13 ? "" : Bonus(info.Cards))}";

        static string Bonus(List<int> cards) => cards.Count switch
        {
            3 when cards.All(c => c % 4 == cards[0] % 4) => "3 เด้ง",
            2 when cards[0] % 4 == cards[1] % 4 || cards[0] / 4 == cards[1] / 4 => "2 เด้ง",
            _ => "",
        };
    }
}
