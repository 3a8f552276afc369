/*
 * Shows the final ranking of the last period in a window. Each showing empties the list and asks
 * the server through _question; the answer reaches Tournament, whose event calls
 * OnUpdateTournamentLastRank, and this ends the question and fills the list. The rows wrap the row
 * of the live ranking.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How the last period ended.</summary>
public sealed class UIQuickTournamentRanking : Component
{
    readonly LiveList<TournamentPlayer> _Content = new(static player => player.userID, static _ => new TournamentRankingObject(), 6) { Empty = EmptyList.Make("ranking", "ยังไม่มีอันดับจากรอบที่แล้วค่ะ") };
    readonly Question _question = new();

    public static void Open() => Popups.Here?.Open("CanvasQuickTournamentRanking");

    public static Node Template()
    {
        var ranking = new UIQuickTournamentRanking();
        return new("CanvasQuickTournamentRanking")
        {
            ranking,
            ranking._question,
            new Node("Window", Place.Centre(620, 600, 0, -30))
            {
                new WindowFrame("อันดับรอบที่แล้ว", closes: true, titleWidth: 300),
                new Node("List", Place.Inset(30, 54, 26, 28)) { ranking._Content },
            },
        };
    }

    /// <summary>
    /// Listens for as long as it exists, not just while shown, so an answer that comes after
    /// closing is still taken in. The event is static, which makes the counterpart in Destroyed
    /// necessary.
    /// </summary>
    protected override void Attached() => Tournament.OnUpdateTournamentLastRank += OnUpdateTournamentLastRank;
    protected override void Destroyed() => Tournament.OnUpdateTournamentLastRank -= OnUpdateTournamentLastRank;

    protected override void Shown()
    {
        // Takes away the rows of an earlier request, which may have been for another game.
        _Content.Show(null);
        // The sign that leads here stands at the race's own game; the current one changes with each lobby entry.
        _question.Ask(static line => line.SendRequestTournamentLastRank(Tournament.GetData().game, Game.enterGame_RoomIndex));
    }

    void OnUpdateTournamentLastRank()
    {
        _question.Answered();
        _Content.Show(Tournament.GetData().lastRankList.Values);
    }
}

/// <summary>A row of the last period's ranking.</summary>
public sealed class TournamentRankingObject : ListRow<TournamentPlayer>
{
    readonly QuickTourRankObject _row = new() { Unit = "" };

    protected override void Attached()
    {
        Node.Resize(new(Node.Size.X, 53));
        Node.Add(new Node("Row") { _row });
    }

    public override void Setup(TournamentPlayer player) => _row.Setup(player, player.rank);
}
