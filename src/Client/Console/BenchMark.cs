/*
 * Counts frames against the clock and writes the sum to a label about once a second, beside a
 * field and a button for the picture's quality. Created fills the field from Storage; SetQuality
 * stores the new choice there and applies it at once through Helper.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Frames of the last second, and a choice between the full picture (1) and one without ornaments (0).</summary>
public sealed class BenchMark : Component, IUpdate
{
    readonly TextField t = new(Look.Text(18), "") { Margin = 8 };
    readonly Label _fps = new(Look.Outlined(20) with { AlignX = AlignX.Left, EvenDigits = true });
    float _Frame = 1;
    int _CountFrame;

    public static Node Template()
    {
        var bench = new BenchMark();
        return new Node("BenchMark")
        {
            bench,
            new Node("Quality", Place.TopLeft(110, 34, 10, 100)) { new GoldButton("Quality Level ", Look.Violet, bench.SetQuality, 13) },
            new Node("Level", Place.TopLeft(50, 34, 130, 100)) { bench.t },
            new Node("FPS", Place.TopRight(100, 30, 0, 100)) { bench._fps },
        }.OnTop(Layer.Frames);
    }

    protected override void Created() => t.Text = Storage.GetInstance().HightQuanlity ? "1" : "0";

    public void Update()
    {
        _Frame -= Clock.Delta;
        _CountFrame++;
        // Until the second is used up the old figure stays on the label. Time that ran over is
        // dropped: the next count starts at a full 1.
        if (_Frame > 0)
            return;
        _fps.Text = $"{_CountFrame} FPS";
        (_Frame, _CountFrame) = (1, 0);
    }

    /// <summary>A text that is no number sets nothing.</summary>
    void SetQuality()
    {
        if (!int.TryParse(t.Text, out var level))
            return;
        // Only the sign matters: 7 gives the full picture, 0 and -2 the plain one.
        Storage.GetInstance().HightQuanlity = level > 0;
        Helper.OnOffBackground(level > 0);
    }
}
