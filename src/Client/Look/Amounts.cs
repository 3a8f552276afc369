using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>An amount that runs up or down to its new value; a gain jumps out for a moment.</summary>
/// <param name="write">How it is written.</param>
public sealed class Amount(TextStyle style, Func<long, string> write) : Component
{
    const float CountSeconds = 0.6f;

    long _shown = -1;
    Tween? _count;

    public Label Text { get; } = new(style);

    protected override void Attached() => Node.Add(Text);

    /// <summary>The next amount stands there at once.</summary>
    public void Forget() => _shown = -1;

    /// <summary>Nobody sees it count on: it is there when it comes back.</summary>
    protected override void Hidden()
    {
        if (_count is not { Done: false })
            return;
        _count.Stop();
        Text.Text = write(_shown);
    }

    public void Show(long amount)
    {
        if (amount == _shown)
            return;
        _count?.Stop();
        var from = _shown;
        _shown = amount;
        if (from < 0)
        {
            Text.Text = write(amount);
            return;
        }
        // The last step shows the amount itself: a float does not hold all of its digits.
        _count = Tween.Value(this, 0, 1, CountSeconds, part => Text.Text = write(part >= 1 ? amount : from + (long)((amount - from) * (double)part)));
        if (amount > from)
        {
            Node.Scale = new Vector2(1.15f);
            Node.ScaleTo(1, CountSeconds);
        }
    }
}

/// <summary>The player's chips or gold on the upper rim of a window. It follows by itself.</summary>
public sealed class RimBalance : Component
{
    readonly bool _gold;
    readonly Amount _amount;

    /// <param name="full">From this amount on it is written short.</param>
    public RimBalance(bool gold, long full = 100_000_000)
    {
        _gold = gold;
        _amount = new(Look.Text(19, 800, Look.Amount) with { EvenDigits = true }, amount => amount < full ? $"{amount:n0}" : Helper.ChipText(amount));
    }

    /// <summary>On the rim of a window, so far from its left edge; below 0 from the right.</summary>
    public static Place On(float x) => x < 0 ? Place.TopRight(172, 38, -x, -18) : Place.TopLeft(172, 38, x, -18);

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Pill));
        Node.Add(new Node("Icon", Place.Left(34, 34, 4)) { new Picture(Resources.Sprite(_gold ? "UI/gold/coin" : "UI/chips/chip5")) });
        Node.Add(new Node("Amount", Place.Inset(40, 0, 12, 0)) { _amount });
    }

    protected override void Shown()
    {
        Follow();
        Remote.OnUpdateUserChip += Follow;
        Remote.OnUpdateUserGold += Follow;
    }

    protected override void Hidden()
    {
        Remote.OnUpdateUserChip -= Follow;
        Remote.OnUpdateUserGold -= Follow;
    }

    void Follow() => _amount.Show(_gold ? Game.Me.Gold : Game.Me.Chip);
}

/// <summary>An icon and a text that stand in the middle together, whatever the text is.</summary>
public sealed class Pair : Component, ILateUpdate
{
    readonly Picture _icon;
    readonly Node _iconNode, _textNode = new("Text");
    readonly float _gap;
    (string Text, Sprite? Icon, float Room) _seen;

    public Pair(TextStyle style, float size, Sprite? icon = null, float gap = 6)
    {
        Text = new(style);
        _icon = new(icon);
        _iconNode = new("Icon", Place.Left(size, size)) { _icon };
        _gap = gap;
    }

    public Label Text { get; }

    public Sprite? Icon { get => _icon.Sprite; set => _icon.Sprite = value; }

    /// <summary>For white signs.</summary>
    public SKColor Tint { set => _icon.Tint = value; }

    protected override void Attached()
    {
        Node.Add(_iconNode);
        _textNode.Add(Text);
        Node.Add(_textNode);
    }

    protected override void Shown() => LateUpdate();

    public void LateUpdate()
    {
        var widest = Node.Parent!.Size.X - 16;
        if (_seen == (Text.Text, Icon, widest))
            return;
        _seen = (Text.Text, Icon, widest);
        _iconNode.Active = Icon is not null;
        var room = Icon is null ? 0 : _iconNode.Size.X + (Text.Text.Length > 0 ? _gap : 0);
        _textNode.Place = Place.Inset(room, 0, 0, 0);
        // Measured with all the room there is, so that it shrinks only where it must.
        Node.Resize(new(widest, Node.Size.Y));
        Node.Resize(new(room + Text.TextWidth + 2, Node.Size.Y));
    }
}

/// <summary>A bar that fills from the left: how far a level is.</summary>
/// <param name="rim">Between its edge and what fills it.</param>
/// <param name="least">So much is seen of the smallest part: less would be no bar with round ends.</param>
public sealed class LevelBar(Surface way, Surface gained, float rim, float least = 0) : Component
{
    readonly Node _gained = new("Filled") { Active = false };

    /// <summary>0 to 1.</summary>
    public float Part
    {
        set => (_gained.Active, _gained.Place) = (value > 0, Place.Fill with { AnchorMax = new(Math.Clamp(value, least, 1), 1) });
    }

    protected override void Attached()
    {
        Node.Add(new Panel(way));
        _gained.Add(new Panel(gained));
        Node.Add(new Node("Way", Place.Inset(rim, rim, rim, rim)) { _gained });
    }
}

/// <summary>Writes the time until something ends. In the last five seconds it is red, and what this lies on beats.</summary>
public sealed class Countdown(Label label, Func<float> left, Func<float, string> write) : Component, IUpdate
{
    static readonly SKColor Red = new(0xff, 0x6b, 0x5e);

    readonly SKColor _colour = label.Colour;
    int _second = -1;

    protected override void Shown()
    {
        _second = -1;
        Update();
    }

    public void Update()
    {
        var now = left();
        if ((int)now is var second && second == _second)
            return;
        _second = second;
        label.Text = write(now);
        label.Colour = now is > 0 and < 5 ? Red : _colour;
        if (label.Colour != Red)
            return;
        Node.Scale = new Vector2(1.08f);
        Node.ScaleTo(1, 0.5f);
    }
}
