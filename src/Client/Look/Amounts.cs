using System.Numerics;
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
