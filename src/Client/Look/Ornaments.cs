using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Sparkles that twinkle, each at its own time.</summary>
/// <param name="places">From the middle, y upwards, and the size.</param>
public sealed class Sparkles(params Vector3[] places) : Component, IUpdate
{
    readonly Node[] _sparkles = [.. places.Select(static place =>
        new Node("Sparkle", Place.Centre(place.Z, place.Z, place.X, place.Y)) { new Picture(Resources.Sprite("UI/scene/sparkle")) })];

    protected override void Attached()
    {
        foreach (var sparkle in _sparkles)
            Node.Add(sparkle);
        Update();
    }

    public void Update()
    {
        for (var i = 0; i < _sparkles.Length; i++)
        {
            var light = 0.5f + 0.5f * MathF.Sin((float)(Clock.Slow * (1.3 + i % 3 * 0.4) + i * 2.1));
            (_sparkles[i].Scale, _sparkles[i].Opacity) = (new(0.55f + 0.45f * light), light);
        }
    }
}

/// <summary>Bits of paper that sway down from the upper edge, and begin anew.</summary>
public sealed class Confetti(int pieces, float width, float height, float size = 1) : Component
{
    static readonly SKColor[] Colours = [Look.GoldLight, new(0xff, 0x7a, 0x6b), new(0x8f, 0xd2, 0xff), new(0x8f, 0xf0, 0x9a), SKColors.White];

    protected override void Attached()
    {
        Node.Touchable = false;
        var dice = new Random(7);
        for (var i = 0; i < pieces; i++)
            Node.Add(new Node("Piece", Place.Top(8 * size, 5 * size, ((float)dice.NextDouble() - 0.5f) * width, (float)dice.NextDouble() * height))
            {
                new Picture(Resources.Sprite("UI/scene/confetti")) { Tint = Colours[dice.Next(Colours.Length)] }, new Drift(dice.Next(100), height),
            });
    }

    sealed class Drift(float begin, float height) : Component, IUpdate
    {
        float _x, _y;

        protected override void Created() => (_x, _y) = (Node.X, Node.Y);

        public void Update()
        {
            if (Clock.SlowDelta == 0)
                return;
            var time = (float)Clock.Slow + begin;
            Node.Position = new(_x + MathF.Sin(time * 1.1f + begin) * 8, -(-_y + time * 14) % height);
            Node.Rotation = time * 50 % 360;
        }
    }
}

/// <summary>Thin gold lines to both sides of a few words, with a diamond at their inner ends where there is room for one.</summary>
public sealed class GoldLines(float gap, bool diamonds = false) : Drawing
{
    static readonly SKColor Clear = Look.GoldLight.WithAlpha(0);

    readonly SKPaint _paint = new() { IsAntialias = true };

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        using var light = SKShader.CreateLinearGradient(new(box.Left, 0), new(box.Right, 0),
            [Clear, Look.GoldLight, Look.GoldLight, Clear], [0, 0.5f - gap / box.Width / 2, 0.5f + gap / box.Width / 2, 1], SKShaderTileMode.Clamp);
        _paint.Shader = light;
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
        var length = (box.Width - gap) / 2;
        canvas.DrawRect(box.Left, box.MidY - 0.8f, length, 1.6f, _paint);
        canvas.DrawRect(box.Right - length, box.MidY - 0.8f, length, 1.6f, _paint);
        for (var side = -1; side <= 1 && diamonds; side += 2)
        {
            canvas.Save();
            canvas.Translate(box.MidX + side * (gap / 2 - 14), box.MidY);
            canvas.RotateDegrees(45);
            canvas.DrawRect(-4, -4, 8, 8, _paint);
            canvas.Restore();
        }
    }

    protected override void Destroyed() => _paint.Dispose();
}

/// <summary>Grows softly into place each time it is shown, some time after the scene.</summary>
public sealed class Appears(float delay) : Component
{
    protected override void Shown()
    {
        (Node.Opacity, Node.Scale) = (0, new(0.8f));
        Node.FadeTo(1, 0.2f).After(delay);
        Node.ScaleTo(1, 0.35f).With(Eases.OutBack).After(delay);
    }
}

/// <summary>
/// A small motion that goes on for ever, from the seconds it has run. It rests when nobody looks, and on devices that are
/// asked to spare their strength.
/// </summary>
public sealed class Life(Action<Node, float> move) : Component, IUpdate
{
    float _time;

    public void Update()
    {
        if (Clock.SlowDelta == 0 || !Storage.GetInstance().HightQuanlity)
            return;
        _time += Clock.SlowDelta;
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

/// <summary>Closes the eyes on this picture for a moment now and then; not before the face below it is there.</summary>
public sealed class Blinking : Component, IUpdate
{
    const double Every = 4.3, Closed = 0.14;

    protected override void Created() => Node.Opacity = 0;

    public void Update() =>
        Node.Opacity = !WindowLoop.Resting && Clock.Time % Every > Every - Closed && Node.Parent?.Get<Backdrop>() is not { Stands: false } ? 1 : 0;
}
