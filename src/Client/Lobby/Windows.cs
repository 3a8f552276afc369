namespace Velmora.Client;

// What the lobby asks of windows that belong to other subjects.

/// <summary>Ways to chips that cost nothing. The panel shows and hides itself.</summary>
public interface IFreeChipPanel
{
    void Open();
    void Close();

    /// <summary>Whether a video can be watched, for the panel's icon.</summary>
    void ShowVideo(bool ready);
}

/// <summary>Help for a player who has run out of chips.</summary>
public interface IBankruptWindow
{
    void Setup(int count, int max, Action? onClose);
}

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
