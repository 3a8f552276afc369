/*
 * Lays out three bet buttons and hands a press on as the side it stands for. A press itself
 * selects nothing; the highlight waits for a call such as Select. BetBar mostly sets flags on its
 * buttons together, and each button keeps four of them: open, selected, standing and won. A
 * changed flag goes through Set, which works out whether the button can be pressed and repaints
 * it, while amounts and odds are written separately by ShowBets and ShowOdds.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The three sides to bet on, along the foot of an arena: odds, what lies there, and the own part of it.</summary>
public sealed class BetBar : Component
{
    /// <summary>
    /// The middles lie 334 apart and the buttons are 318 wide, which leaves a gap of 16. Arrows and
    /// buttons share these values, so they move together.
    /// </summary>
    static readonly float[] Middles = [-199, 135, 469];

    readonly BetBarButton _BetBlue, _BetDraw, _BetRed;

    public BetBar(Action<Side> chosen) =>
        (_BetBlue, _BetDraw, _BetRed) = (new(Side.Blue, 98, () => chosen(Side.Blue)), new(Side.Draw, 80, () => chosen(Side.Draw)), new(Side.Red, 68, () => chosen(Side.Red)));

    /// <summary>
    /// Anything but red or draw gets the blue button, so an unexpected side doesn't throw.
    /// </summary>
    public BetBarButton this[Side side] => side switch { Side.Red => _BetRed, Side.Draw => _BetDraw, _ => _BetBlue };
    public IReadOnlyList<BetBarButton> All => [_BetRed, _BetBlue, _BetDraw];

    /// <summary>
    /// Two nodes, one inside the other, because two switches act on them: Standing hides the outer,
    /// Hint the inner. Arrows that were on come back when Standing ends.
    /// </summary>
    readonly Node _hints = new("Hints", Place.Centre(0, 0, 0, -212)), _hint = new("Hint") { Active = false };

    /// <summary>Arrows point at the sides, for who has never bet.</summary>
    public bool Hint { set => _hint.Active = value; }

    protected override void Attached()
    {
        foreach (var x in Middles)
            _hint.Add(new Node("Arrow", Place.Centre(52, 56, x)) { new Picture(Resources.Sprite("UI/seat/sit")), Life.Float(7, 1.1f) });
        _hints.Add(_hint);
        Node.Add(_hints);
        Node.Add(new Node("Blue", Place.Centre(318, 102, Middles[0], -297)) { _BetBlue });
        Node.Add(new Node("Draw", Place.Centre(318, 102, Middles[1], -297)) { _BetDraw });
        Node.Add(new Node("Red", Place.Centre(318, 102, Middles[2], -297)) { _BetRed });
    }

    public void EnableAllButton()
    {
        foreach (var side in All)
            side.Open = true;
    }

    public void DisableAllButton()
    {
        foreach (var side in All)
            (side.Open, side.Selected) = (false, false);
    }

    /// <summary>All three invite, until one is chosen.</summary>
    public void ShowFlashing()
    {
        // Only open buttons show this, since Refresh tests for closed before it looks at the
        // selection.
        foreach (var side in All)
            side.Selected = true;
    }

    public void Select(Side chosen)
    {
        // The other two are cleared in the same pass, which also ends the invitation of
        // ShowFlashing.
        foreach (var side in All)
            side.Selected = side.Side == chosen;
    }

    /// <summary>The side that has won glows until the next fight.</summary>
    public Side Winner
    {
        set
        {
            // A value that matches none of the three puts out every glow.
            foreach (var side in All)
                side.Won = side.Side == value;
        }
    }

    /// <summary>To read only.</summary>
    public bool Standing
    {
        set
        {
            _hints.Active = !value;
            foreach (var side in All)
                side.Standing = value;
        }
    }
}

/// <summary>One side to bet on.</summary>
public sealed class BetBarButton : Button
{
    static readonly SKColor GlowColour = new(0xff, 0xd7, 0x5e, 200), Pale = new(0xb9, 0xae, 0xe0);

    readonly Surface _open, _chosen, _flat, _closed = ArenaLook.Closed(24);
    readonly Panel _panel;
    readonly Label _name, _odds, _mine = new(Look.Text(15, 700, Look.Quiet)), _total = new(Look.Text(18, 800, Look.Amount));
    readonly Node _face = new("Face"), _sum = new("Total", Place.BottomRight(100, 27, 24, 9)) { Active = false };
    readonly float _nameWidth;
    bool _isOpen, _selected, _standing, _won;

    public BetBarButton(Side side, float nameWidth, Action chosen) : base(chosen)
    {
        (Side, _nameWidth) = (side, nameWidth);
        _open = new() { Body = ArenaLook.Colour(side), Rim = Look.Gold, RimWidth = 4, Radius = 24, Gloss = 0.75f, GlossHeight = 0.33f, Shadow = 5 };
        _chosen = _open.With(glow: GlowColour);
        _flat = ArenaLook.Flat(side, 24);
        _panel = new(_closed);
        var letters = Look.Outlined(34, 3.4f, Look.White) with { AlignX = AlignX.Left, OutlineColour = ArenaLook.Ink(side).WithAlpha(178) };
        (_name, _odds) = (new(letters), new(letters with { Size = 23, Outline = 3 }));
        // Hovering and pressing don't pass through Set, so they need their own way to a repaint.
        LookChanged += _ => Refresh();
    }

    public Side Side { get; }

    /// <summary>Bets lie here; chips fly to it.</summary>
    public ChipContainer Chips { get; } = new();

    public bool Open { get => _isOpen; set => Set(ref _isOpen, value); }
    public bool Selected { get => _selected; set => Set(ref _selected, value); }
    public bool Standing { set => Set(ref _standing, value); }
    public bool Won { set => Set(ref _won, value); }

    public string Odds => _odds.Text;

    protected override void Attached()
    {
        // Only what hangs on the face shrinks under a press; chips and total hang on the button's
        // node and keep their size.
        Node.Add(_face);
        _face.Add(_panel);
        _face.Add(new Node("Name", Place.TopLeft(_nameWidth + 10, 56, 24, 8)) { _name, new DetectTextLang(ArenaLook.Name(Side)) });
        // The odds start after the room kept for the name: 32 + 98 = 130 for blue, 32 + 68 = 100
        // for red. A longer name needs a larger width in BetBar's constructor.
        _face.Add(new Node("Odds", Place.TopLeft(90, 44, 32 + _nameWidth, 15)) { _odds });
        _face.Add(new Node("Mine", Place.BottomLeft(136, 28, 18, 12)) { new Panel(ArenaLook.Pit), new Node("Text", Place.Inset(8, 0, 8, 0)) { _mine } });
        _sum.Add(new Panel(ArenaLook.DarkPit));
        _sum.Add(new Node("Text", Place.Inset(8, 0, 8, 0)) { _total });
        Node.Add(new Node("container", Place.Centre(110, 60, 85, 8)) { Chips });
        Node.Add(_sum);
        ShowBets(0, 0);
        // Needed for the first painting, because Set returns early while the flags still have
        // their initial values.
        Refresh();
    }

    public void ShowBets(long all, long own)
    {
        _mine.Text = $"{LangDB._T("ของคุณ")} {Helper.ChipText(own)}";
        _mine.Colour = own > 0 ? Look.Amount : Look.Quiet;
        // The total disappears at zero, whereas the own part stays and only turns pale.
        _sum.Active = all > 0;
        _total.Text = Helper.ChipText(all);
    }

    /// <summary>New odds jump, and are red below zero.</summary>
    public void ShowOdds(string odds, bool negative)
    {
        // Only the text is compared, so sending the same odds again neither jumps nor touches the
        // colour.
        if (odds == _odds.Text)
            return;
        (_odds.Text, _odds.Colour) = (odds, negative ? SKColors.Red : Ink);
        _odds.Node.Scale = new(1.4f);
        _odds.Node.ScaleTo(1, 0.4f).With(Eases.OutBack);
    }

    SKColor Ink => _isOpen || _standing || _won ? Look.White : Pale;

    void Set(ref bool held, bool value)
    {
        if (held == value)
            return;
        held = value;
        // Derived from two flags on every change: an open button that is standing can't be
        // pressed, and winning has no say in it.
        Enabled = _isOpen && !_standing;
        Refresh();
    }

    void Refresh()
    {
        // The order decides: won beats standing, standing beats closed, and only an open button
        // reacts to selection or hovering. A closed side that has won therefore still glows.
        _panel.Material = _won ? _chosen : _standing ? _flat : !_isOpen ? _closed : _selected || Hovered ? _chosen : _open;
        _name.Colour = Ink;
        // Red marks negative odds and must outlast repaints; only ShowOdds with a new text takes
        // it away.
        if (_odds.Colour != SKColors.Red)
            _odds.Colour = Ink;
        _face.Scale = new(Held && Enabled ? 0.97f : 1);
    }
}
