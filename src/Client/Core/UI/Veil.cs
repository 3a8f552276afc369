using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Between something that has opened and the rest of the screen. It fades in, and out again when its node has gone; one that follows takes
/// over where it is.
/// </summary>
/// <param name="window">Behind a window the lobby is out of focus, too; it stands still meanwhile. Games go on in sight.</param>
public sealed class Veil(bool window = false) : Component
{
    const float Seconds = 0.25f;

    static Node? _leaving;

    Haze? _haze;

    static bool MayRest => Scene.Find<SceneLobby>() is not null || Scene.Find<SceneLogin>() is not null;

    protected override void Created()
    {
        if (window && MayRest)
            Node.Add(_haze = new Haze(WindowVeil.Instance));
        else
            Node.Add(new Panel(Look.Veil));
    }

    protected override void Shown()
    {
        Node.Opacity = 0;
        if (_leaving is { Gone: false } before)
        {
            Node.Opacity = before.Opacity;
            before.RemoveNow();
        }
        Node.FadeTo(1, Seconds).With(Eases.Linear);
    }

    protected override void Hidden()
    {
        if (Scene.Next is not null || Node.Opacity <= 0)
            return;
        _leaving = new Node("Veil") { _haze is not null ? _haze.Leave() : new Panel(Look.Veil) };
        (_leaving.Touchable, _leaving.Opacity) = (false, Node.Opacity);
        Scene.Add(_leaving.OnTop(Node.Root.Order));
        _leaving.FadeTo(0, Seconds).With(Eases.Linear).Then(_leaving.Remove);
    }

    /// <summary>Other windows have opened or closed behind it, or what is there has come to rest.</summary>
    public void Renew() => _haze?.Renew();
}
