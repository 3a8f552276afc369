using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The lobby's panel with the overall ranking.</summary>
public interface IRankPanel
{
    void ShowRanking();
}

/// <summary>The ranking screen.</summary>
public interface IRankingScreen
{
    /// <summary>Without <paramref name="requestReady"/> it may ask again; <paramref name="showRanking"/> redraws it.</summary>
    void InitUserData(bool requestReady, bool showRanking);
}

public sealed partial class Remote
{
    public void DoUserResponeCachetimeMaximumChip(int time) => Game.Ranking_AllGame_NextUpdate = Clock.Local.AddSeconds(time);

    public void DoUserResponeAllMaximumChip(int cache_time, int time, List<User.UserEntry> list)
    {
        Game.Ranking_UserDataAll = list;
        Game.Ranking_AllMaxChip_NextUpdate = Clock.Local.AddSeconds((double)cache_time - time);
        if (Scene.Name == "Lobby")
            Scene.Find<IRankPanel>()?.ShowRanking();
    }

    public void DoUserResponeMaximumChip(bool requestReady, bool showRanking)
    {
        if (Scene.Name == "Lobby")
            Scene.Find<IRankingScreen>()?.InitUserData(requestReady, showRanking);
    }
}
