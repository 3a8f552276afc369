using Velmora.Engine;

namespace Velmora.Client;

// The room around the fights: hall, crowd and foot, the corners, the own player, and the way to a seat.
public abstract partial class ArenaScene
{
    protected const float FootHeight = 130;

    /// <summary>Fighters that grow further would leave the window with their tails.</summary>
    public const float LargestFight = 1.3f;
    const float AnswerTime = 4;

    protected static readonly Surface FootGround = new() { Body = new SkiaSharp.SKColor(0x12, 0x0a, 0x2c, 242), Radius = 0 };
    static readonly Surface FootLine = new() { Body = new SkiaSharp.SKColor(0xe0, 0xa8, 0x3c), Radius = 0 };
    static readonly Surface HeadShade = new() { Body = Gradient.Down((0, "#f00c0520"), (0.6f, "#a80c0520"), (1, "#000c0520")), Radius = 0 };

    /// <summary>All that flies over the room.</summary>
    protected readonly Node _above = new("Above") { Touchable = false };
    protected readonly Node _own = new Node("CanvasOwn").OnTop(Layer.Own);
    protected readonly PlayChipAnimation _chips = new();

    readonly Node _crowd = new("Crowd"), _sitNode = new("Sit", Place.Centre(238, 82, -501, -297).AtFoot());
    readonly GoldButton _sit = new("นั่ง", Look.Green, size: 40, icon: Resources.Icon("seat"));

    // ---- the hall, from the back to the front; the fight stands between ring and near

    protected Node Hall(string bundle)
    {
        for (var row = 1; row <= 3; row++)
            _crowd.Add(new Node("Row" + row, Place.Centre(1600, 320, 0, 30)) { new Backdrop(Picture(bundle, "crowd" + row)) });
        return new("Hall") { new Node("Far") { Far(bundle) }, _crowd, new Node("Beside") { new Block { Clicked = () => PutBetsAway() } } };
    }

    static Backdrop Far(string bundle) => new(Picture(bundle, "far")) { Ground = new(0x1d, 0x12, 0x40) };
    protected static Backdrop Ring(string bundle) => new(Picture(bundle, "ring"));
    protected static Backdrop Near(string bundle) => new(Picture(bundle, "near"));

    /// <summary>The large pictures, for who makes them ready before the arena opens.</summary>
    public static Backdrop[] Scenery(string bundle) => [Far(bundle), Ring(bundle), Near(bundle)];

    protected static Sprite? Picture(string bundle, string name) => Game._BundleLoader?.Load<Sprite>(bundle, "ring/" + name);

    protected static Node Head() => new("Head", Place.TopBar(160)) { new Panel(HeadShade) };
    protected static Node Foot() => new("OwnFoot", Place.BottomBar(FootHeight)) { new Panel(FootGround), new Node("Line", Place.TopBar(2.5f)) { new Panel(FootLine) } };

    /// <summary>Menu, talk and offers in the corners.</summary>
    protected Node Corners() => new("Buttons")
    {
        new Node("Menu", Place.TopLeft(50, 50, 17, 15)) { new IconButton(Resources.Icon("menu"), Popups.Opens("CanvasOptions")), PromotionBTN.Dot },
        new Node("Chat", Place.TopRight(50, 50, 17, 15)) { new IconButton(Resources.Icon("chat"), OpenChat) },
        new Node("Offers") { _offers },
        new LinkedCode(),
    };

    /// <summary>The own panel or the way to a seat, and the bet panel.</summary>
    protected Node Own(params ReadOnlySpan<Node> hints)
    {
        _sitNode.Add(_sit);
        _sit.Clicked += SendSit;
        _own.Add(new Node("Bet", ArenaBetPanel.Place) { BetPanel });
        _own.Add(new Node("Player", UIGamePlayerFighting.Place) { OwnPanel });
        _own.Add(_sitNode);
        foreach (var hint in hints)
            _own.Add(hint);
        return _own;
    }

    /// <summary>Chips and gifts fly over the own panel, but behind every window.</summary>
    protected Node Flights() => new Node("CanvasFlights") { new Node("Chips") { Touchable = false }.Holding(_chips), _above }.OnTop(Layer.Flights);

    // ---- the crowd

    /// <summary>A roar or a murmur, and people jump up.</summary>
    public void Cheer(int group, int clip)
    {
        ArenaSound.Cheer(group, clip);
        var high = group == 0 ? 9 : 3;
        for (var row = 0; row < _crowd.Children.Count; row++)
        {
            _crowd.Children[row].MoveBy(0, high, 0.12f).With(Eases.OutQuad).After(row * 0.05f);
            _crowd.Children[row].MoveBy(0, -high, 0.22f).With(Eases.OutBounce).After(row * 0.05f + 0.12f);
        }
    }

    // ---- sitting

    void SendSit()
    {
        _sit.Enabled = false;
        if (GameNetwork.Line is { } line)
            RequestSeat(line);
        // The server may not answer.
        After(AnswerTime, () => _sit.Enabled = true);
    }

    public void DoPlayerSit() => ShowSeat(sits: true);
    public void DoPlayerStand() => ShowSeat(sits: false);

    protected virtual void ShowSeat(bool sits)
    {
        (_sitNode.Active, OwnPanel.Node.Active) = (!sits, sits);
        _sit.Enabled = true;
    }
}
