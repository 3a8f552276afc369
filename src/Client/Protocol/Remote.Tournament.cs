/*
 * Takes in the server's tournament messages. The handlers keep what arrives in the shared state of
 * Game, then tell the open screen, if there is one. Two kinds of news wait instead: tour info and
 * trophies as callbacks in Game that clear themselves when run, and the quick tournament's result
 * as an action in Tournament.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The page of a ladder, as messages see it.</summary>
public interface ITourLobby
{
    void ShowOk();
    void UpdateTournamentButton(int id);

    /// <summary>The player is being matched; it takes so many seconds.</summary>
    void WaitMatching(float seconds);
    void CancelMatching();

    /// <summary>The server has told anew how far the player is: the line was lost meanwhile.</summary>
    void ComeBack();
}

/// <summary>The quick tournament's result.</summary>
public interface ITournamentResult
{
    void Setup(Game.PlayGame game, List<TournamentPlayer> top, TournamentPlayer own, long reward, int nextStart, int nextEnd);
}

public sealed partial class Remote
{
    public void DoTourRemove(int id)
    {
        // An unknown id changes nothing in the list, but the lobby still gets its ShowOk.
        if (Game.TournamentDataList.Find(t => t.ID == id) is { } entry)
            Game.TournamentDataList.Remove(entry);
        Scene.Find<ITourLobby>()?.ShowOk();
    }

    public void DoTourUpdate(Game.TournamentData news)
    {
        // Only Win and End are copied into the stored entry; its other values stay, and an unknown
        // ID adds no entry.
        if (Game.TournamentDataList.Find(t => t.ID == news.ID) is { } entry)
            (entry.Win, entry.End) = (news.Win, news.End);
        Scene.Find<ITourLobby>()?.UpdateTournamentButton(news.ID);
    }

    public void DoTourInfoData(Game.TournamentInfo info)
    {
        (Game.TourInfo, Game.TournamentIndex) = (info, info.id);
        Game.GetSceneGame<ICardScene>()?.SetTourRoom();
        Game.CallbackEnterLobby = () =>
        {
            // Cleared first, so that the same info is shown once and not at each later call.
            Game.CallbackEnterLobby = null;
            Scene.Find<ILobbyScreen>()?.ShowTourInfo(info.id);
        };
    }

    public void DoTourInfoUpdate(int next_tong, int round_progress)
    {
        // Progress only amends info that came before through DoTourInfoData; without it the
        // message is dropped.
        if (Game.TourInfo is not { } info)
            return;
        (info.next_tong, info.round_progress) = (next_tong, round_progress);
        Game.GetSceneGame<ICardScene>()?.SetTourRoom();
    }

    public void DoTourTrophy(int trophy) => Game.CallbackTourTrophy = () =>
    {
        Game.CallbackTourTrophy = null;
        Scene.Find<ILobbyScreen>()?.ShowTourTrophy(trophy);
    };

    public void DoTournamentResult(Game.PlayGame game, List<TournamentPlayer> top, TournamentPlayer own, long reward, int nextStart, int nextEnd)
    {
        // Nothing opens yet: the lambda holds the values until the action is run.
        Tournament.ResultAction = () => Game.OpenStaying("Prefabs/CanvasQuickTourResult")?.GetBelow<ITournamentResult>()?.Setup(game, top, own, reward, nextStart, nextEnd);
        // At the tournament's own tables it comes with the curtain.
        if (!Game.IsTournamentOpen)
            Routine.Start(WhenFree());

        static IEnumerable<Wait> WhenFree()
        {
            yield return Routine.Start(SceneLobby.UntilFree());
            Tournament.RunResult();
        }
    }

    public void DoOpenCloseTournament(bool open)
    {
        Game.IsTournamentOpen = open;
        Game.GetSceneGame()?.SetTournamentIsOpen(open);
        Tournament.Refresh();
    }
}
