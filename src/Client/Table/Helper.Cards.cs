using Velmora.Engine;

namespace Velmora.Client;

// Cards and hands in pictures and words. The server judges hands; here they only get names.
public static partial class Helper
{
    /// <summary>
    /// A card is (rank - 1) * 4 + suit, from 0, the ace of clubs, to 51, the king of spades; ranks run from 1 to 13, suits from 0: clubs,
    /// diamonds, hearts, spades. This is the back.
    /// </summary>
    public const int CardBack = 52;

    static readonly string[]
        Ranks = ["A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"],
        Suits = ["จิก", "ตัด", "แดง", "ดำ"],
        LongSuits = ["ดอกจิก", "ข้าวหลามตัด", "โพแดง", "โพดำ"];

    public static Sprite? LoadCard(int card_id)
    {
        if (card_id is >= 0 and <= CardBack)
            return Resources.Sprite($"UI/cards/card{card_id:00}");
        Log.Once($"There is no card {card_id}");
        return Resources.Sprite($"UI/cards/card{CardBack}");
    }

    public static string CardMapper(int card_id) => card_id is >= 0 and < CardBack ? LangDB._T(Ranks[card_id / 4] + Suits[card_id % 4]) : "";

    public static string PlayerStatusMapper(GamePlayer.GamePlayerStatus status) => status switch
    {
        GamePlayer.GamePlayerStatus.WAIT => "รอ",
        GamePlayer.GamePlayerStatus.PLAY => "เล่น",
        GamePlayer.GamePlayerStatus.FOLD => "หมอบ",
        _ => "",
    };
}
