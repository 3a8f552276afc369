using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What lies over what: the drawing orders of everything that stands beside a scene, which has 0 itself.</summary>
public static class Layer
{
    public const int Own = 5;            // an arena's own balance and bets
    public const int Flights = 6;        // what flies there
    public const int Signs = 16;         // the way from a full table
    public const int Chat = 17;
    public const int Pages = 18;         // what greets the player in the lobby
    public const int Windows = 20;       // the rearmost of Popups; each takes two
    public const int Hints = 25;
    public const int Testers = 50;
    public const int Above = 60;         // above all windows; operations that take an order count from here
    public const int News = 1000;
    public const int Account = 10000;
    public const int Phone = 20000;      // what a phone or its store would ask
    public const int Messages = 30000;
    public const int Toasts = 31000;
    public const int Film = 32000;
    public const int Frames = 32400;
    public const int Console = 32500;
    public const int Loading = 32767;

    /// <summary>Lays a window over the screen: what is behind is veiled and out of reach.</summary>
    /// <param name="escape">What the back key means while it is in front.</param>
    /// <param name="blurs">The lobby behind it is out of focus, too.</param>
    public static Node Over(this Node window, int layer, Action escape, bool blurs = false)
    {
        var block = new Node("Block") { new Veil(blurs), new Block() };
        window.Add(block);
        block.ToBack();
        window.Add(new BackKey(escape));
        window.Add(new Farewell(block));
        return window.OnTop(layer);
    }

    /// <summary>The veil goes first, and at its own pace; what it lay under is seen through it.</summary>
    sealed class Farewell(Node block) : Component, ILeaving
    {
        void ILeaving.Leaving()
        {
            block.Active = false;
            Afterimage.Leave(Node);
        }
    }

    sealed class BackKey(Action pressed) : Component, IBack
    {
        bool IBack.Back()
        {
            pressed();
            return true;
        }
    }
}
