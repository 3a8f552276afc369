/*
 * Builds a clock face from a picture, a radial ring and two texts, and leaves it inactive until
 * the first Show. Show takes the time left and the full time, wakes the node and updates ring and
 * number, while Hide only switches the node off. ShowRound writes the round line without waking
 * the clock, so it can be called before or after Show.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The countdown under the gauge: the round, the seconds, and a ring that empties. It is there only while it counts.</summary>
public sealed class ArenaClock : Component
{
    const int LastSeconds = 5;

    static readonly SKColor Calm = new(0x5f, 0xe0, 0x7a), Hurries = new(0xff, 0x5a, 0x4a);

    readonly Picture _ring = new(Resources.Sprite("UI/dice/time")) { Fill = PictureFill.Radial };
    readonly Label _round = new(Look.Text(14.5f, 800, Look.Quiet)), _seconds = new(Look.Text(28, 800, Look.Amount) with { EvenDigits = true });
    readonly DetectTextLang _roundText = new();

    public static Place Place => Engine.Place.Centre(91, 91, 0, 247).AtTop();

    protected override void Attached()
    {
        Node.Add(new Picture(Resources.Sprite("UI/dice/clock")));
        Node.Add(new Node("Ring") { _ring });
        Node.Add(new Node("Round", Engine.Place.Centre(60, 22, 0, 14)) { _round, _roundText });
        Node.Add(new Node("Seconds", Engine.Place.Centre(64, 36, 0, -8)) { _seconds });
        Node.Active = false;
    }

    public void ShowRound(int round) => ArenaText.Round(_roundText, round);
    public void ShowRound(string key, params string[] args) => _roundText.Setarg(key, args);

    public void Show(float left, float full)
    {
        // It moves by less than a pixel, and would have the window drawn in each frame.
        if (Clock.Sways || !Node.Active)
            _ring.Amount = full > 0 ? left / full : 0;
        Node.Active = true;
        // The fraction is cut off, so 5.0 shows 5 in the calm colour and 4.9 shows 4 in the
        // hurried one. A negative rest shows 0.
        var text = left < 0.001f ? "0" : ((int)left).ToString();
        // Colour and pulse belong to a change of number; without this return, calls within the
        // same second would restart the pulse.
        if (text == _seconds.Text)
            return;
        _seconds.Text = text;
        var hurries = left < LastSeconds;
        (_ring.Tint, _seconds.Colour) = hurries ? (Hurries, Hurries) : (Calm, Look.Amount);
        if (!hurries)
            return;
        _seconds.Node.Scale = new(1.3f);
        _seconds.Node.ScaleTo(1, 0.5f).With(Eases.OutCubic);
    }

    public void Hide() => Node.Active = false;
}

public static class ArenaText
{
    /// <summary>
    /// Two decimals at most, with a dot in any locale: 1.50 gives "1.5", and a draw at 8 gives
    /// "1:8".
    /// </summary>
    public static string Odds(Side side, float rate) =>
        (side == Side.Draw ? "1:" : "") + rate.ToString("0.##", System.Globalization.CultureInfo.InvariantCulture);

    public static void Round(DetectTextLang label, int round)
    {
        if (round <= 0)
            label.Setarg("รอ");
        else
            label.Setarg("ยก {0}", round.ToString());
    }
}
