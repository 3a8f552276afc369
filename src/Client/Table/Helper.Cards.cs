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

    public static Sprite? LoadCard(int card_id) => Resources.Sprite($"UI/cards/card{(card_id is >= 0 and <= CardBack ? card_id : CardBack):00}");

    public static string CardMapper(int card_id) => card_id is >= 0 and < CardBack ? LangDB._T(Ranks[card_id / 4] + Suits[card_id % 4]) : "";

    public static string PlayerStatusMapper(GamePlayer.GamePlayerStatus status) => status switch
    {
        GamePlayer.GamePlayerStatus.WAIT => "รอ",
        GamePlayer.GamePlayerStatus.PLAY => "เล่น",
        GamePlayer.GamePlayerStatus.FOLD => "หมอบ",
        _ => "",
    };

    public static TableNineK.CmdType CmdMapper(string cmd) => cmd switch
    {
        "call" => TableNineK.CmdType.CALL,
        "check" => TableNineK.CmdType.CHECK,
        "raise" => TableNineK.CmdType.RAISE,
        _ => TableNineK.CmdType.FOLD,
    };

    // ---- NineK

    internal const int Flush = 10, Straight = 11, Pictures = 12, StraightFlush = 13, ThreeOfAKind = 14;

    public static string CardScoreMapper(int score) => LangDB._T(score switch
    {
        >= 1 and <= 9 => $"{score} แต้ม",
        Flush => "สี",
        Straight => "เรียง",
        Pictures => "เซียน",
        StraightFlush => "เรียงสี",
        ThreeOfAKind => "ตอง",
        _ => "บอด",
    });

    /// <summary>The card that decided between hands of the same kind: its suit where that counts, and in the next line its name.</summary>
    public static string CardKickerMapper(int score, int[] cards)
    {
        if (score is < 0 or > ThreeOfAKind)
            return "";
        // Aces rank above kings, except among mere points and in the lowest straight; three threes rank above three aces.
        var lowAces = score < Flush || score is Straight or StraightFlush && cards.All(static c => c < 12);
        var bySuit = score is Flush or StraightFlush;
        var best = -1;
        foreach (var card in cards)
        {
            var raised = card < 4 && !lowAces || score == ThreeOfAKind && card is >= 8 and < 12;
            var key = raised ? card + CardBack : card;
            if (key > best && (!bySuit || best < 0 || key % 4 >= best % 4))
                best = key;
        }
        if (best < 0)
            return "";
        var decider = best % CardBack;
        var suit = LongSuits[decider % 4];
        return (bySuit ? LangDB._T($":{suit}") : "") + LangDB._T($"\n{Ranks[decider / 4]}{suit}คุม");
    }

    // ---- Pokdeng

    public static string CardScoreMapperPokdeng(Game.CardInfo info)
    {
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

    // ---- Kang

    /// <summary>The rank, 1 to 13.</summary>
    public static int CardToTypeKang(int card) => card / 4 + 1;
    public static int CardToScoreKang(int card) => Math.Min(CardToTypeKang(card), 10);
    public static string CardScoreMapperKang(int[] cards) => $"{cards.Sum(CardToScoreKang)} {LangDB._T("แต้ม")}";

    /// <summary>
    /// The places in the hand of one group of equal ranks. With -1 the one that is worth most, the later one among equals; else the one
    /// that holds the card of this number, counted through the groups.
    /// </summary>
    public static int[] SelectCardKang(int[] cards, int select_idx)
    {
        var groups = Enumerable.Range(0, cards.Length).GroupBy(place => CardToTypeKang(cards[place])).Select(static g => g.ToArray());
        if (select_idx < 0)
            return groups.Reverse().MaxBy(group => group.Length * CardToScoreKang(cards[group[0]])) ?? [];
        var passed = 0;
        foreach (var group in groups)
            if ((passed += group.Length) > select_idx)
                return group;
        return [];
    }
}
