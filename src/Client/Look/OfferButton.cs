using Velmora.Engine;

namespace Velmora.Client;

/// <summary>An offer to touch: its picture and name, the time it has left, and a dot while something free waits there.</summary>
public sealed class OfferButton : GlossyButton, IUpdate
{
    static readonly Surface Pill = new() { Body = new SkiaSharp.SKColor(0x0c, 0x05, 0x20, 204), Radius = -0.5f };

    readonly Node _picture = new("Picture"), _name = new("Text"), _pill = new("Time"), _dot = new("Dot", Place.At(1, 1, 18, 18, -11, -11)) { new Panel(Reminder.Red) };
    readonly Label _time;
    readonly Func<string?>? _left;
    readonly Func<bool>? _waits;
    readonly bool _large;
    long _seen = -1;

    /// <param name="large">186 x 198, otherwise 142 x 104.</param>
    /// <param name="left">Asked four times a second; null: there is no end, or it is far.</param>
    public OfferButton(Surface surface, Sprite? picture, string name, Action? clicked, bool large = false, Func<string?>? left = null, Func<bool>? waits = null) : base(surface, clicked)
    {
        (_large, _left, _waits) = (large, left, waits);
        _time = new(Look.Text(large ? 16 : 14.5f, 800, Look.Amount) with { EvenDigits = true });
        _picture.Add(new Picture(picture));
        _name.Add(new Label(Look.Outlined(large ? 23 : 17, large ? 5 : 4)));
        _name.Add(new DetectTextLang(name));
        _pill.Add(new Panel(Pill));
        _pill.Add(new Node("Text", Place.Inset(7, 0, 7, 0)) { _time });
        foreach (var part in new[] { _picture, _name, _pill, _dot })
            Face.Add(part);
        Enabled = clicked is not null;
        Arrange(false);
    }

    protected override void Shown()
    {
        _seen = -1;
        Update();
    }

    public void Update()
    {
        if ((long)(Clock.Now * 4) is var now && now == _seen)
            return;
        _seen = now;
        var time = _left?.Invoke();
        if (time is not null && time != _time.Text)
        {
            _time.Text = time;
            // long words shrink rather than reach the rim
            _pill.Width = MathF.Min(_time.TextWidth + (_large ? 26 : 22), (_large ? 186 : 142) - 12);
        }
        if (time is not null != _pill.Active)
            Arrange(time is not null);
        _dot.Active = _waits?.Invoke() == true;
    }

    /// <summary>The time takes its room from the picture.</summary>
    void Arrange(bool timed)
    {
        var size = (_large, timed) switch { (true, true) => 118, (true, _) => 128, (_, true) => 60, _ => 72 };
        _picture.Place = Place.Top(size, size, 0, _large ? 15 : timed ? 4 : 5);
        _name.Place = Place.BottomBar(_large ? 34 : 28, (_large, timed) switch { (true, true) => 32, (true, _) => 14, (_, true) => 21, _ => 4 }, 4);
        _pill.Place = _large ? Place.Bottom(_pill.Width, 23, 0, 9) : Place.Bottom(_pill.Width, 19, 0, 5);
        _pill.Active = timed;
    }
}
