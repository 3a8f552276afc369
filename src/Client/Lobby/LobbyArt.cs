using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The lobby's own pictures.</summary>
static class LobbyArt
{
    public const string Bundle = "lobby_th";

    /// <summary>False until the bundle was loaded.</summary>
    public static bool Ready
    {
        get
        {
            try
            {
                return Get("tile/large") is not null;
            }
            catch (QelException)
            {
                return false;
            }
        }
    }

    public static Sprite? Get(string name) => Game._BundleLoader?.Load<Sprite>(Bundle, name);
}

/// <summary>
/// A small motion that goes on for ever, from the seconds it has run. It rests when nobody looks, and on devices that are
/// asked to spare their strength.
/// </summary>
public sealed class Life(Action<Node, float> move) : Component, IUpdate
{
    float _time;

    public static bool Rests => WindowLoop.Resting || !Storage.GetInstance().HightQuanlity;

    public void Update()
    {
        if (Rests)
            return;
        _time += Clock.Delta;
        move(Node, _time);
    }

    /// <summary>There and back: up and down by so many units, once in so many seconds.</summary>
    public static Life Float(float units, float seconds, float begin = 0) => new((node, t) => node.Y = MathF.Sin((t / seconds + begin) * MathF.Tau) * units);

    /// <summary>0, and from time to time up to 1 and back.</summary>
    public static float Pulse(float time, float every, float seconds)
    {
        var t = time % every / seconds;
        return t < 1 ? MathF.Sin(t * MathF.PI) : 0;
    }
}
