namespace Velmora.Client;

// What NineK's hands and moves are called.
public static partial class Helper
{
    public static TableNineK.CmdType CmdMapper(string cmd) => cmd switch
    {
        "call" => TableNineK.CmdType.CALL,
        "check" => TableNineK.CmdType.CHECK,
        "raise" => TableNineK.CmdType.RAISE,
        _ => TableNineK.CmdType.FOLD,
    };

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
}
