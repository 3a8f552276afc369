using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A window that the lobby or a table opens over its block. It is made when it is first needed, from the template "Prefabs/" and its
/// name. One that nobody has registered there does not exist: it stays shut, and the buttons that lead to it are off.
/// </summary>
public sealed class LobbyWindow(string name)
{
    public const int Order = 20;

    Node? _canvas;

    public bool Exists => Templates.Knows("Prefabs/" + name);
    public bool IsOpen => _canvas is { Shown: true };

    /// <summary>Hidden until it is opened.</summary>
    public Node? Canvas
    {
        get
        {
            if (_canvas is null && Templates.Make("Prefabs/" + name) is { } made)
            {
                (made.Name, made.Active) = (name, false);
                made.Order = Math.Max(made.Order, Order);
                _canvas = Scene.Add(made);
            }
            return _canvas;
        }
    }

    /// <summary>What the window can be asked for, open or not.</summary>
    public T? Get<T>() where T : class => Canvas?.GetBelow<T>();

    public void Open(Node? block)
    {
        if (Canvas is { } canvas)
            Helper.ShowPopup(canvas, block);
    }

    public void Close(Node? block)
    {
        if (IsOpen)
            Helper.HidePopup(_canvas!, block);
    }
}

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
