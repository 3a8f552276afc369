namespace Velmora.Client;

// What the lobby asks of windows that belong to other subjects.

public interface IDonateWindow
{
    void OnReceivedHistory(List<User.DonateData> data, long sum_chip);
    void OnReceivedRanking(List<User.DonateData> data);
}

/// <summary>One ladder tournament.</summary>
public interface ITourLobby
{
    void SetTourIndex(int index);
    void ShowReward(List<TournamentRewardEgg> eggs);
    void EggRewardVisual(int slot, int kind, int quantity, bool effect);
    void ShowTrophy(int trophy);
}

/// <summary>The hints for beginners.</summary>
public interface ILobbyTutorial
{
    void ShowLobby01();
    void ShowLobby02();
    void ShowRoom01();
}
