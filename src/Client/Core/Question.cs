using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a screen asks the server for: until it is answered, again on each new line. The last one may have lost question or answer.</summary>
public sealed class Question : Component, IUpdate
{
    Action<Packet>? _ask;
    Remote? _asked;

    /// <summary>Shown while the answer is on its way.</summary>
    public Node? Waiting { get; init; }

    protected override void Attached()
    {
        if (Waiting is not null)
            Node.Add(Waiting);
    }

    public void Ask(Action<Packet> ask)
    {
        (_ask, _asked) = (ask, GameNetwork.GetRemote());
        if (GameNetwork.Line is { } line)
            ask(line);
        ShowWaiting();
    }

    public void Answered()
    {
        _ask = null;
        ShowWaiting();
    }

    public void Update()
    {
        if (_ask is not null && GameNetwork.GetRemote() is { Connected: true, SignedIn: true } remote && remote != _asked)
            Ask(_ask);
        ShowWaiting();
    }

    void ShowWaiting() => Waiting?.Active = _ask is not null && GameNetwork.Line is not null;
}
