namespace Velmora.Client;

public sealed class TournamentPlayer
{
    public string loginType = "";
    public int userID;
    public string username = "", lineUrl = "", firstName = "", middleName = "", lastName = "";
    public long point;

    /// <summary>From 1; 0 for none.</summary>
    public int rank;
}

/// <summary>A period of the quick tournament. Times are Unix seconds.</summary>
public sealed class TournamentData
{
    public Game.PlayGame game;
    public int startTime, endTime;
    public long total_reward;

    /// <summary>Prizes of the places: first, second, third, each of 4 to 10, each of 11 to 30. None before the server has told.</summary>
    public List<long>? rewardList;

    /// <summary>By user id, in the order of the places.</summary>
    public Dictionary<int, TournamentPlayer> rankList = [], lastRankList = [];
}

/// <summary>The quick tournament: a race for points, at tables of its own.</summary>
public static class Tournament
{
    public static TournamentData _Data { get; private set; } = new();
    public static event Action? OnUpdateTournamentData, OnUpdateTournamentRank, OnUpdateTournamentLastRank;

    /// <summary>Shows the result of the last period. It waits while a period is open; whoever runs it forgets it.</summary>
    public static Action? ResultAction { get; set; }

    public static TournamentData GetData() => _Data;

    /// <summary>A period lasts. In the second of its end it is over.</summary>
    public static bool IsRunning => _Data.startTime <= PeriodClock.Now && PeriodClock.Now < _Data.endTime;

    public static void Forget() => (_Data, ResultAction) = (new(), null);

    public static void UpdateData(TournamentData data)
    {
        _Data = data;
        OnUpdateTournamentData?.Invoke();
    }

    public static void UpdateRank(Dictionary<int, TournamentPlayer> rank_list, long total_reward)
    {
        (_Data.rankList, _Data.total_reward) = (rank_list, total_reward);
        OnUpdateTournamentRank?.Invoke();
    }

    public static void UpdateLastRank(Dictionary<int, TournamentPlayer> rank_list)
    {
        _Data.lastRankList = rank_list;
        OnUpdateTournamentLastRank?.Invoke();
    }

    public static void Refresh() => OnUpdateTournamentData?.Invoke();

    public static void RunResult()
    {
        var action = ResultAction;
        ResultAction = null;
        action?.Invoke();
    }
}
