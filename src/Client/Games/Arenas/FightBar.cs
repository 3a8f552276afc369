/*
 * Lays out a gauge in the middle with a name and a round face on either side, mirrored about the
 * centre. It only assembles the parts: callers push the Gauge, set the two names, and dress each
 * face's Figure before calling its Take, until which that face has no bust.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Along the upper edge: both fighters' faces and names, and the bar that they push.</summary>
public sealed class FightBar(Bust bust) : Component
{
    public TugGauge Gauge { get; } = new(68, large: true);
    public DetectTextLang BlueName { get; } = new();
    public DetectTextLang RedName { get; } = new();
    public FighterFace Blue { get; } = new(bust, blue: true, 44);
    public FighterFace Red { get; } = new(bust, blue: false, 44);

    protected override void Attached()
    {
        Node.Add(new Node("Gauge", Place.Centre(924, 24, 0, 299)) { Gauge });
        Node.Add(new Node("BlueName", Place.Centre(380, 34, -258, 333)) { new Label(Look.Outlined(20, 3.4f) with { AlignX = AlignX.Left }), BlueName });
        Node.Add(new Node("RedName", Place.Centre(380, 34, 258, 333)) { new Label(Look.Outlined(20, 3.4f) with { AlignX = AlignX.Right }), RedName });
        Node.Add(new Node("Blue", Place.Centre(90, 90, -502, 302)) { Blue });
        Node.Add(new Node("Red", Place.Centre(90, 90, 502, 302)) { Red });
    }
}
