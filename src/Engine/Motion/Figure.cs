using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A jointed figure that plays timelines. Its node's pivot stands on the ground below it; to look to the left, the node is mirrored.
/// </summary>
public sealed class Figure : Drawing, IUpdate
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    static readonly SKColor[] Soft = [SKColors.Black, SKColors.Black.WithAlpha(90), SKColors.Black.WithAlpha(24), SKColors.Black.WithAlpha(0)];

    readonly record struct Clothed(string? Picture, Sprite? Sprite, Skeleton.Shape Shape);

    readonly Skeleton _skeleton;
    readonly Func<string, Sprite?> _pictures;
    readonly Dictionary<string, string> _worn = [];
    readonly Pose _pose;
    readonly Clothed[] _clothes;
    readonly SKPaint _paint = new() { IsAntialias = true };
    readonly SKPaint? _shadow;
    Movement? _movement;

    /// <param name="pictures">Finds a picture by folder and name, like "gold/wing".</param>
    public Figure(Skeleton skeleton, Func<string, Sprite?> pictures)
    {
        (_skeleton, _pictures, _pose) = (skeleton, pictures, new(skeleton));
        _clothes = new Clothed[skeleton.Parts.Length];
        if (skeleton.Middle >= 0)
            _shadow = new() { Shader = SKShader.CreateRadialGradient(default, 1, Soft, SKShaderTileMode.Clamp) };
    }

    public Playhead Playhead { get; } = new();

    /// <summary>
    /// Dresses it: the folder for all parts of a kind ("breed" in "gold"), or one picture for one part ("head" in "fire/head"); "" hides it.
    /// </summary>
    public void Wear(string what, string picture)
    {
        _worn[what] = picture;
        Array.Clear(_clothes);
        Changed();
    }

    /// <summary>Plays its part in a timeline: "self", "attacker" or "victim", who leaves sounds and effects to the attacker.</summary>
    public void Play(Timeline timeline, string who = "self", float from = 0)
    {
        _movement = timeline.For(who, _skeleton);
        Playhead.Play(timeline, from, silent: who == "victim");
        Changed();
    }

    /// <summary>Shows one moment of what it plays.</summary>
    public void Show(float time)
    {
        Playhead.Time = time;
        Changed();
    }

    public void Update()
    {
        if (Playhead.Step())
            Changed();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_movement is not { } movement)
            return;
        _pose.Set(movement, Playhead.Time);
        // The parts cover each other, so they fade as one.
        var layer = opacity < 0.996f;
        if (layer)
        {
            _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255));
            canvas.SaveLayer(_paint);
        }
        var own = canvas.TotalMatrix;
        var scale = MathF.Sqrt(MathF.Abs(own.ScaleX * own.ScaleY - own.SkewX * own.SkewY));
        if (_shadow is not null)
            DrawShadow(canvas, own);
        for (var part = 0; part < _clothes.Length; part++)
            Draw(canvas, own, scale, movement, part);
        if (layer)
            canvas.Restore();
    }

    void Draw(SKCanvas canvas, in SKMatrix own, float scale, Movement movement, int part)
    {
        var (time, joint) = (Playhead.Time, _pose[part]);
        var fade = movement.Get(part, Property.Fade, time);
        var picture = movement.Picture(part, time);
        if (_clothes[part].Picture != picture)
            _clothes[part] = Find(part, picture);
        if (fade < 0.004f || _clothes[part] is not { Sprite: { } sprite, Shape: var shape })
            return;
        var (wide, high) = (movement.Get(part, Property.Wide, time), movement.Get(part, Property.High, time));
        var (sin, cos) = MathF.SinCos(-joint.Turn * MathF.PI / 180);
        canvas.SetMatrix(SKMatrix.Concat(own, new(cos * wide, -sin * high, joint.At.X, sin * wide, cos * high, -joint.At.Y, 0, 0, 1)));
        var image = sprite.For(shape.Width * scale, shape.Height * scale, false);
        _paint.Color = SKColors.White.WithAlpha((byte)(Math.Min(fade, 1) * 255 + 0.5f));
        canvas.DrawImage(image, SKRect.Create(-shape.PivotX, shape.PivotY - shape.Height, shape.Width, shape.Height), Smooth, _paint);
    }

    /// <summary>It lies on the ground, and grows faint when the figure is in the air.</summary>
    void DrawShadow(SKCanvas canvas, in SKMatrix own)
    {
        var middle = _pose[_skeleton.Middle].At;
        canvas.SetMatrix(SKMatrix.Concat(own, new(100, 0, middle.X, 0, 13, 0, 0, 0, 1)));
        _shadow!.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(0.8f - middle.Y / 500, 0.2f, 0.8f) * 255));
        canvas.DrawRect(-1, -1, 2, 2, _shadow);
    }

    /// <summary>The picture of a part in the clothes that it wears.</summary>
    Clothed Find(int part, string picture)
    {
        var (name, of) = (_skeleton.Parts[part].Name, _skeleton.Parts[part].Of);
        var path = of is null ? null : _worn.TryGetValue(name, out var own) ? own : $"{_worn.GetValueOrDefault(of, of)}/{picture}";
        return new(picture, string.IsNullOrEmpty(path) ? null : _pictures(path), _skeleton.ShapeOf(part, picture));
    }

    protected internal override void Destroyed()
    {
        _paint.Dispose();
        _shadow?.Shader?.Dispose();
        _shadow?.Dispose();
    }
}
