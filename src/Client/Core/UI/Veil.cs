using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Between something that has opened and the rest of the screen. It fades in, unless it is there from the scene's first picture on, and out
/// again when its node has gone; one that follows takes over where it is.
/// </summary>
/// <param name="after">It comes so many seconds late.</param>
/// <param name="window">Behind a window the lobby is out of focus, too; it stands still meanwhile. Games go on in sight.</param>
public sealed class Veil(bool window = false, float after = 0) : Component, ILeaving
{
    const float Seconds = 0.25f;

    static readonly List<Veil> Standing = [];
    static Node? _leaving;

    Haze? _haze;

    static bool MayRest => Scene.Find<SceneLobby>() is not null || Scene.Find<SceneLogin>() is not null;

    protected override void Created()
    {
        if (window && MayRest)
            Node.Add(_haze = new Haze(WindowVeil.Instance, static () => Scene.Find<UILobby>() is { Enters: true }));
        else
            Node.Add(new Panel(Look.Veil));
    }

    protected override void Shown()
    {
        Afterimage.End();
        Node.Opacity = Scene.Opens && after == 0 ? 1 : 0;
        if (_leaving is { Gone: false } before)
        {
            Node.Opacity = before.Opacity;
            _haze?.Follow(before.Get<Haze>());
            before.RemoveNow();
            Node.Root.TakesOver = true;
        }
        Standing.Add(this);
        Scene.Loaded += Meet;
        Node.FadeTo(1, Seconds).With(Eases.Linear).After(after);
    }

    protected override void Hidden()
    {
        Scene.Loaded -= Meet;
        Leaving();
    }

    /// <summary>Some windows outlast their scene, and a game may stand behind them now.</summary>
    void Meet(string scene)
    {
        if (MayRest)
            _haze?.Renew();
        else
            _haze?.Clear();
    }

    public void Leaving()
    {
        if (!Standing.Remove(this) || Scene.Next is not null || Node.Opacity <= 0)
            return;
        // What opened just before this closed goes on from here.
        if (Standing.Find(other => other.Node.Opacity < Node.Opacity) is { } next)
        {
            next.Node.Opacity = Node.Opacity;
            next._haze?.Follow(_haze);
            next.Node.Root.TakesOver = true;
            next.Node.FadeTo(1, Seconds).With(Eases.Linear);
            return;
        }
        _leaving = new Node("Veil") { _haze is not null ? _haze.Leave() : new Panel(Look.Veil), new Leftover() };
        (_leaving.Touchable, _leaving.Opacity) = (false, Node.Opacity);
        Scene.Add(_leaving.OnTop(Node.Root.Order));
        _leaving.Index = Node.Root.Index;   // behind what it belonged to
        _leaving.FadeTo(0, Seconds).With(Eases.Linear).Then(_leaving.Remove);
    }

    /// <summary>Other windows have opened or closed behind it.</summary>
    public void Renew() => _haze?.Renew();

    /// <summary>Something behind all windows has gone.</summary>
    public static void SeeBehind() => Standing.ForEach(static veil => veil.Renew());
}
