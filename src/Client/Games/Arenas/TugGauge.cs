using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One bar for both fighters: blue pushes from the left, red from the right, and a marker stands at the border.</summary>
public sealed class TugGauge : Component
{
    const float Eased = 1, Groove = 8;

    static readonly Surface Ground = new() { Body = new SkiaSharp.SKColor(0x12, 0x08, 0x2a), Radius = -0.5f };

    readonly Picture _blue = new(Resources.Sprite("UI/arena/gauge_blue"), PictureFit.Stretch) { Fill = PictureFill.FromLeft };
    readonly Picture _red = new(Resources.Sprite("UI/arena/gauge_red"), PictureFit.Stretch) { Fill = PictureFill.FromRight };
    readonly Node _marker;
    readonly bool _large;
    Tween? _grows;

    /// <param name="large">The one over the ring, with its golden groove.</param>
    public TugGauge(float marker, bool large = false)
    {
        _large = large;
        _marker = new("Marker", Place.Centre(marker, marker)) { new Picture(Resources.Sprite("UI/arena/marker")) };
        _blue.Amount = _red.Amount = 0.5f;
    }

    /// <summary>Blue's part, where the border stands.</summary>
    public float Share { get; private set; } = 0.5f;

    protected override void Attached()
    {
        if (_large)
            Node.Add(new Node("Groove", Place.Inset(-Groove, -Groove, -Groove, -Groove)) { new Picture(Resources.Sprite("UI/arena/gauge"), PictureFit.Stretch) });
        else
            Node.Add(new Node("Groove", Place.Inset(-1.6f, -1.6f, -1.6f, -1.6f)) { new Panel(Ground) });
        Node.Add(new Node("Red") { _red });
        Node.Add(new Node("Blue") { _blue });
        Node.Add(_marker);
        PutMarker();
    }

    /// <summary>Both sides at once.</summary>
    public void Show(float share)
    {
        _grows?.Stop();
        (Share, _blue.Amount, _red.Amount) = (share, share, 1 - share);
        PutMarker();
    }

    /// <summary>A hit: the loser's part and the marker jump, the winner's grows into the gap.</summary>
    public void Push(float share)
    {
        _grows?.Stop();
        var gains = share > Share ? _blue : _red;
        (Share, _blue.Amount, _red.Amount) = (share, gains == _blue ? _blue.Amount : share, gains == _red ? _red.Amount : 1 - share);
        PutMarker();
        _grows = Tween.Value(this, gains.Amount, gains == _blue ? share : 1 - share, Eased, amount => gains.Amount = amount);
    }

    void PutMarker() => _marker.Place = _marker.Place with { AnchorMin = new(Share, 0.5f), AnchorMax = new(Share, 0.5f) };
}
