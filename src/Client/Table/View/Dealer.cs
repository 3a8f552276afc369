using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The dealer behind the table. She is made of parts that turn about their joints: she breathes, blinks, deals, greets, and answers
/// what players do.
/// </summary>
public sealed class Dealer : Component, IUpdate
{
    const float Glide = 0.35f;

    // ---- how she is put together, as the list beside her pictures tells it

    sealed class Figure
    {
        public Dictionary<string, Part> Parts { get; set; } = [];
        public Dictionary<string, Shape> Pictures { get; set; } = [];
        public Dictionary<string, Dictionary<string, Held>> Poses { get; set; } = [];
        public Dictionary<int, string> Reactions { get; set; } = [];
        public Dictionary<string, Dictionary<string, string>> Faces { get; set; } = [];
    }

    sealed class Part
    {
        public float[] At { get; set; } = [];
        public string? On { get; set; }
        public bool Front { get; set; }
        public bool Mirror { get; set; }
    }

    sealed class Shape
    {
        public float[] Size { get; set; } = [];
        public float[] Pivot { get; set; } = [];
    }

    sealed class Held
    {
        public string Picture { get; set; } = "";
        public float Turn { get; set; }
    }

    static readonly Lazy<Figure> Drawn = new(static () => Resources.Data<Figure>("UI/dealer/dealer.yaml"));

    readonly Figure _figure = Drawn.Value;
    readonly Dictionary<string, Node> _parts = [];
    readonly Node _behind, _before;
    string _pose = "idle", _face = "";
    float _sway;
    double _blinkAt = 2;

    /// <param name="edge">The height of the table's edge above her foot: below it, the table hides her.</param>
    public Dealer(float edge)
    {
        _behind = new("Behind", Place.Centre(260, 400, 0, edge + 200)) { Clips = true };
        _before = new("Before", Place.Centre(0, 0));
    }

    protected override void Attached()
    {
        Node.Add(_behind);
        Node.Add(_before);
        foreach (var (name, part) in _figure.Parts)
        {
            var node = new Node(name) { new Picture() };
            _parts[name] = node;
            (part.On is null ? part.Front ? _before : _behind : _parts[part.On]).Add(node);
            if (part.Mirror)
                node.Scale = new(-1, 1);
            var held = _figure.Poses["idle"][name];
            Put(name, held.Picture);
            node.Rotation = Turned(name, held.Turn);
        }
    }

    /// <summary>Where cards leave her hand.</summary>
    public Vector2 Hand => _parts["left_hand"].ToScreen(new(0, -34));

    // ---- what she does

    /// <summary>Glides into a pose and stays there; with <paramref name="seconds"/> she returns to rest after them.</summary>
    public void Pose(string pose, float seconds = 0)
    {
        if (Gone)
            return;
        var parts = _figure.Poses[pose];
        StopAll();
        (_pose, _face) = (pose, "");
        foreach (var (name, held) in parts)
            _parts[name].RotateTo(Turned(name, held.Turn) + SwayOf(name), Glide).With(Eases.InOutCubic);
        After(Glide / 2, () =>
        {
            foreach (var (name, held) in parts)
                Put(name, held.Picture);
        });
        if (seconds > 0)
            After(seconds, () => Pose("idle"));
    }

    /// <summary>Her answer to a player, 1 to 3.</summary>
    public void React(int reaction) => Pose(_figure.Reactions.GetValueOrDefault(reaction, "thanks"), 2.2f);

    /// <summary>Another face for a moment, in whatever pose.</summary>
    public void Face(string face, float seconds = 1.6f)
    {
        if (Gone || !_figure.Faces.TryGetValue(face, out var parts))
            return;
        _face = face;
        foreach (var (name, picture) in parts)
            Put(name, picture);
        After(seconds, () =>
        {
            _face = "";
            foreach (var name in parts.Keys)
                Put(name, _figure.Poses[_pose][name].Picture);
        });
    }

    /// <summary>A flick of the hand for one card.</summary>
    public void Flick()
    {
        if (_pose != "deal")
            return;
        _parts["left_fore"].RotateBy(14, 0.04f).With(Eases.OutQuad);
        _parts["left_fore"].RotateBy(-14, 0.05f).With(Eases.InQuad).After(0.04f);
    }

    // ---- life

    public void Update()
    {
        if (Clock.SlowDelta == 0)
            return;
        // Differences, so that a pose can glide meanwhile.
        var sway = MathF.Sin((float)Clock.Slow * 1.5f);
        foreach (var name in Swaying)
            _parts[name].Rotation += (sway - _sway) * SwayBy(name);
        _sway = sway;
        _parts["body"].Scale = new(1, 1 + 0.006f * MathF.Sin((float)Clock.Slow * 2.1f));
        Blink();
    }

    static readonly string[] Swaying = ["head", "hair"];

    static float SwayBy(string name) => name switch { "head" => 1.2f, "hair" => 0.7f, _ => 0 };
    float SwayOf(string name) => _sway * SwayBy(name);

    void Blink()
    {
        const float half = 0.05f, closed = 0.09f;
        var since = Clock.Time - _blinkAt;
        if (since < 0 || _face != "" || _figure.Poses[_pose]["eyes"].Picture != "eyes_open")
            return;
        if (since > 2 * half + closed)
        {
            Put("eyes", "eyes_open");
            _blinkAt = Clock.Time + 2 + Random.Shared.NextDouble() * 3.5;
            return;
        }
        Put("eyes", since < half || since > half + closed ? "eyes_half" : "eyes_closed");
    }

    // ---- parts

    float Turned(string name, float turn) => _figure.Parts[name].Mirror ? -turn : turn;

    void Put(string name, string picture)
    {
        var node = _parts[name];
        var drawn = node.Get<Picture>()!;
        var sprite = Resources.Sprite("UI/dealer/" + picture);
        if (drawn.Sprite == sprite || !_figure.Pictures.TryGetValue(picture, out var shape))
            return;
        drawn.Sprite = sprite;
        node.Place = Place.Centre(shape.Size[0], shape.Size[1]).WithPivot(shape.Pivot[0] / shape.Size[0], shape.Pivot[1] / shape.Size[1]);
        var at = _figure.Parts[name].At;
        node.LocalPosition = new(at[0], at[1] - (node.Parent == _behind ? _behind.LocalPosition.Y : 0));
    }
}
