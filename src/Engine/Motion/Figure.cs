using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A jointed figure that plays timelines. Its node's pivot stands on the ground below it; to look to the left, the node is mirrored.
/// </summary>
public sealed class Figure : Drawing, IUpdate
{
    const float ShadowWidth = 100, ShadowHeight = 13;

    static readonly SKColor[] Soft = [SKColors.Black, SKColors.Black.WithAlpha(90), SKColors.Black.WithAlpha(24), SKColors.Black.WithAlpha(0)];

    readonly record struct Clothed(string? Picture, Sprite? Sprite, Skeleton.Shape Shape);

    /// <summary>A part as it is to be drawn now; y runs down.</summary>
    readonly record struct Drawn(Sprite Sprite, Skeleton.Shape Shape, SKMatrix Place, byte Alpha);

    readonly Skeleton _skeleton;
    readonly Func<string, Sprite?> _pictures;
    readonly Dictionary<string, string> _worn = [];
    readonly Pose _pose;
    readonly Clothed[] _clothes;
    readonly List<Drawn> _drawn = [];
    readonly SKPaint _paint = new();
    readonly SKPaint? _shadow;
    Movement? _movement;
    SKRect _bounds;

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
        Arrange();
    }

    /// <summary>Plays its part in a timeline: "self", "attacker" or "victim", who leaves sounds and effects to the attacker.</summary>
    public void Play(Timeline timeline, string who = "self", float from = 0)
    {
        _movement = timeline.For(who, _skeleton);
        Playhead.Play(timeline, from, silent: who == "victim");
        Arrange();
    }

    /// <summary>Shows one moment of what it plays.</summary>
    public void Show(float time)
    {
        Playhead.Time = time;
        Arrange();
    }

    public void Update()
    {
        if (Playhead.Step(Clock.Poses))
            Arrange();
    }

    /// <summary>Works out where everything is.</summary>
    void Arrange()
    {
        if (_movement is not { } movement)
            return;
        var time = Playhead.Time;
        _pose.Set(movement, time);
        _drawn.Clear();
        _bounds = _shadow is null ? SKRect.Empty : ShadowBox;
        for (var part = 0; part < _clothes.Length; part++)
        {
            var picture = movement.Picture(part, time);
            if (_clothes[part].Picture != picture)
                _clothes[part] = Find(part, picture);
            var fade = Math.Min(movement.Get(part, Property.Fade, time), 1);
            if (fade < 0.004f || _clothes[part] is not { Sprite: { } sprite, Shape: var shape })
                continue;
            var joint = _pose[part];
            var (wide, high) = (movement.Get(part, Property.Wide, time), movement.Get(part, Property.High, time));
            var (sin, cos) = MathF.SinCos(-joint.Turn * MathF.PI / 180);
            var place = new SKMatrix(cos * wide, -sin * high, joint.At.X, sin * wide, cos * high, -joint.At.Y, 0, 0, 1);
            _drawn.Add(new(sprite, shape, place, (byte)(fade * 255 + 0.5f)));
            var box = place.MapRect(BoxOf(shape));
            _bounds = _bounds.IsEmpty ? box : SKRect.Union(_bounds, box);
        }
        Changed();
    }

    static SKRect BoxOf(in Skeleton.Shape shape) => SKRect.Create(-shape.PivotX, shape.PivotY - shape.Height, shape.Width, shape.Height);

    /// <summary>The parts as they are drawn: each a plain picture at its place, from the node's pivot.</summary>
    internal IEnumerable<(SKImage Image, SKMatrix Place)> Parts(float scale)
    {
        foreach (var (sprite, shape, place, _) in _drawn)
        {
            var box = BoxOf(shape);
            var image = sprite.For(ref box, scale, false);
            yield return (image, SKMatrix.Concat(place, new(box.Width / image.Width, 0, box.Left, 0, box.Height / image.Height, box.Top, 0, 0, 1)));
        }
    }

    /// <summary>On the ground under the middle.</summary>
    SKRect ShadowBox => SKRect.Create(_pose[_skeleton.Middle].At.X - ShadowWidth, -ShadowHeight, 2 * ShadowWidth, 2 * ShadowHeight);

    protected internal override SKRect Reach(SKRect box) => SKRect.Inflate(_bounds, 2, 2);

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (_movement is null)
            return;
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
        foreach (var (sprite, shape, place, alpha) in _drawn)
        {
            canvas.SetMatrix(SKMatrix.Concat(own, place));
            _paint.Color = SKColors.White.WithAlpha(alpha);
            var at = BoxOf(shape);
            Turned.Draw(canvas, sprite.For(ref at, scale, false), at, _paint);
        }
        if (layer)
            canvas.Restore();
        else
            canvas.SetMatrix(own);
    }

    /// <summary>It grows faint when the figure is in the air.</summary>
    void DrawShadow(SKCanvas canvas, in SKMatrix own)
    {
        var middle = _pose[_skeleton.Middle].At;
        canvas.SetMatrix(SKMatrix.Concat(own, new(ShadowWidth, 0, middle.X, 0, ShadowHeight, 0, 0, 0, 1)));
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
