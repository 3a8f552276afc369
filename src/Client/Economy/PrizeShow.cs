/*
 * Shows a won amount over a darkened screen. Attached builds everything once and leaves it hidden;
 * Show fills in the words, starts the motions and counts the chips up, and can be called again for
 * another prize. Nothing here hides it by itself: whoever calls Show must also call Hide.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Chips that were just won, over everything else: rays that turn, coins that burst, a chest, and the amount, which counts up.</summary>
sealed class PrizeShow : Component
{
    static readonly Surface Dark = new() { Body = new SKColor(0x0a, 0x05, 0x20, 205), Radius = 0 };
    static readonly Surface Body = new() { Body = new SKColor(0x10, 0x08, 0x28), Rim = Look.Gold, RimWidth = 4, Radius = 26, Shadow = 5 };

    readonly Pair _amount = new(Look.Text(52, 800, Look.Amount) with { EvenDigits = true }, 52, Resources.Sprite("UI/chips/chip5"), 14);
    readonly Label _words = new(Look.Outlined(27, 5));
    readonly Node _prize = new("Prize", Place.Centre(0, 0, 0, 70)), _rays = new("Rays", Place.Centre(700, 700)) { Opacity = 0.62f };

    /// <summary>What the player does with it; without one it only stands there for a while.</summary>
    public GoldButton? Button { get; init; }

    protected override void Attached()
    {
        Node.Active = false;
        Node.Add(new Panel(Dark));
        Node.Add(new Block());
        _rays.Add(new SunRays(turning: 18));
        _prize.Add(_rays);
        _prize.Add(new Node("Chest", Place.Centre(270, 270)) { new Picture(Resources.Sprite("UI/large/chip_7")) });
        Node.Add(_prize);
        Node.Add(new Node("Chips", Place.Centre(500, 92, 0, -90)) { new Panel(Body), new Node("Amount", Place.Centre(10, 66)) { _amount } });
        Node.Add(new Node("Words", Place.Centre(760, 44, 0, -166)) { _words });
        // Button is set by the initialiser, so it is known by now; the return key is only added
        // along with it.
        if (Button is not null)
            Node.Add(new Node("OK", Place.Centre(320, 84, 0, -246)) { Button, new ReturnKey() });
    }

    public void Show(long chips, string words = "")
    {
        _words.Text = words;
        Node.Active = true;
        Node.Opacity = 0;
        Node.FadeTo(1, 0.2f);
        _prize.Scale = new Vector2(0.3f);
        _prize.ScaleTo(1, 0.45f).With(Eases.OutBack);
        WinnerEffect.Burst(_prize, 20);
        // The burst is put into the same node as the rays, so the rays are sent behind everything
        // in it again.
        _rays.ToBack();
        // Half-way, 1,000,000 chips read 500,000. The product is taken as double because a float
        // keeps only about seven digits, and the last step writes chips itself, so the final
        // amount is exact.
        Tween.Value(this, 0, 1, 0.6f, part => _amount.Text.Text = $"{(part >= 1 ? chips : (long)(chips * (double)part)):n0}");
        Game.GetSoundManager().playAudioClip("show_chest");
    }

    public void Hide() => Node.Active = false;
}
