namespace Velmora.Client;

// What the lobby asks of windows that belong to other subjects.

public interface IDonateWindow
{
    void OnReceivedHistory(List<User.DonateData> data, long sum_chip);
    void OnReceivedRanking(List<User.DonateData> data);
}

/// <summary>The hints for beginners.</summary>
public interface ILobbyTutorial
{
    void ShowLobby01();
    void ShowLobby02();
    void ShowRoom01();
}
