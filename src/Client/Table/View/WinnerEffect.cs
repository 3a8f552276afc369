using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The winner is celebrated: in the middle of the table when it is the player, with a crown at the seat in any case.</summary>
public static class WinnerEffect
{
    const float Lasts = 3;

    /// <param name="table">What lies over the hands. Amounts that are there already stay in front.</param>
    public static void Show(Node table)
    {
        var rays = new Node("Rays", Place.Centre(300, 300)) { new SunRays() };
        // Over it lies the pot with its amount.
        var crown = new Node("Crown", Place.Centre(80, 64, 0, 24)) { new Picture(Resources.Sprite("UI/effect/win_crown")) };
        var ribbon = new Node("Ribbon", Place.Centre(290, 90, 0, -24))
        {
            new Picture(Resources.Sprite("UI/effect/win_ribbon")), new Node("Text", Place.Centre(190, 44, 0, 6)) { new Label(Look.Outlined(28, 4), LangDB._T("คุณชนะ!")) },
        };
        var effect = new Node("EffectWinner", Place.Centre(0, 0, 0, -40)) { rays, crown, ribbon };
        table.Add(effect);
        effect.ToBack();
        effect.Scale = new(0.2f);
        effect.ScaleTo(0.95f, 0.5f).With(Eases.OutBack);
        rays.RotateBy(70, Lasts).With(Eases.Linear);
        crown.MoveBy(0, -5, 0.45f).With(Eases.OutQuad).PingPong();
        effect.FadeTo(0, 0.4f).After(Lasts - 0.4f);
        effect.Remove(Lasts);
        Burst(effect, 20);
    }

    /// <summary>Leaves around the picture and a crown on top, for so many seconds.</summary>
    public static void Crown(Node picture, float seconds)
    {
        var effect = new Node("Winner", Place.Centre(0, 0))
        {
            new Node("Laurel", Place.Centre(150, 150)) { new Picture(Resources.Sprite("UI/effect/win_laurel")) },
            new Node("Crown", Place.Centre(62, 50, 0, 54)) { new Picture(Resources.Sprite("UI/effect/win_crown")) },
        };
        picture.Add(effect);
        effect.Scale = new(0.3f);
        effect.ScaleTo(1, 0.5f).With(Eases.OutBack);
        effect.FadeTo(0, 0.4f).After(seconds - 0.4f);
        effect.Remove(seconds);
    }

    /// <summary>Coins that fly up out of a place and fall around it.</summary>
    public static void Burst(Node from, int coins)
    {
        Sprite?[] spin = [.. new[] { 1, 2, 3, 4, 3, 2 }.Select(static i => Resources.Sprite($"UI/effect/win_coin{i}"))];
        for (var i = 0; i < coins; i++)
        {
            // The golden angle spreads them evenly, whatever their number.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var far = 130 + 90 * (i * 0.618034f % 1);
            var coin = new Node("Coin", Place.Centre(34, 34)) { new Picture(), new Flipbook([.. spin[(i % spin.Length)..], .. spin[..(i % spin.Length)]], 0.05f, repeats: true) };
            from.Add(coin);
            coin.ToBack();
            coin.MoveTo(new Vector2(cos * far * 1.4f, sin * far * 0.8f - 60), 1 + 0.3f * (i * 0.754877f % 1)).With(Eases.OutCubic).Arc(40 + 70 * (i * 0.569840f % 1));
            coin.FadeTo(0, 0.4f).After(0.9f);
            coin.Remove(1.35f);
        }
    }
}
