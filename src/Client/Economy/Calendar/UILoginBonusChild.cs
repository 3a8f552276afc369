/*
 * Shows one day of the login calendar in a fixed place of the window. Attached builds the layers
 * once, and Init then sets them for a day, as often as the calendar changes. Place and index
 * differ in the second half of a run: the place decides size, colour and chip picture, the index
 * decides the day. When a day turns from open to taken between two calls of Init, the stamp falls
 * onto it.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One place of the calendar: which day it is, and what that day brings. Today's is lit until it was taken.</summary>
/// <param name="place">0 to 8. The third, the seventh and the last are larger.</param>
sealed class UILoginBonusChild(int place) : Component
{
    public const float Height = 206;
    const float Strip = 44, TodaySize = 1.06f;

    static readonly Surface Taken = Shade(153), Later = Shade(71);

    readonly Label _Date = new(Look.Outlined(19)), _Name = new(Look.Text(place switch { 2 or 6 => 20, 8 => 30, _ => 24 }, 800, Look.Amount)) { Rich = true };
    readonly Panel _ground = new(null), _shade = new(Later);
    readonly Picture _picture = new();
    /// <summary>
    /// Scaling and shaking act on _day, which holds all layers, so the node that the window has
    /// placed keeps its own scale.
    /// </summary>
    readonly Node _day = new("Day"), _Light = new("Light", Engine.Place.Inset(4, 4, 4, 4 + Strip)) { Clips = true, ClipRadius = 16 }, _Dark = new("Dark");
    readonly Node _Manrud = new("Taken", Engine.Place.Centre(96, 98, 16, -16)) { new Picture(LobbyArt.Get("calendar/taken")) };
    /// <summary>
    /// Set at the end of the first Init, so that days taken earlier appear with their stamp already
    /// on.
    /// </summary>
    bool _filled;

    public int Place => place;

    /// <summary>
    /// The window lays its rows out by these widths, so a change here shifts every later slot of
    /// the row.
    /// </summary>
    public float Width => place switch { 2 or 6 => 196, 8 => 328, _ => 158 };

    Gradient Colour => place switch { 2 => Look.Ruby, 6 => Look.Sapphire, 8 => Look.Amber, _ => Look.Amethyst };

    static Surface Shade(byte strength) => new() { Body = new SKColor(0x0e, 0x06, 0x28, strength), Radius = 20 };

    protected override void Attached()
    {
        _day.Add(_ground);
        _Light.Add(new Node("Rays", Engine.Place.Centre(400, 400)) { new Panel(new Beams()), new Life(static (node, t) => node.Rotation = -t * 18) });
        _day.Add(_Light);
        _day.Add(new Node("Picture", Engine.Place.Inset(4, 34, 4, Strip + 2)) { _picture });
        _day.Add(new Node("Date", Engine.Place.TopBar(34, 5, 8)) { _Date });
        _day.Add(new Node("Name", Engine.Place.BottomBar(Strip, 2, 10)) { _Name });
        _Dark.Add(_shade);
        _day.Add(_Dark);
        _day.Add(_Manrud);
        _day.Add(new Life(Breathe));
        Node.Add(_day);
    }

    public void Init(List<LoginBonus.LoginBonusData> rewards, int index, int today, bool receivable)
    {
        var day = index + 1;
        var special = index is 2 or 6 or 8;
        // With today 4 and still to take, day 3 is taken, day 4 is lit and day 5 is neither. Once
        // it was received, day 4 counts as taken and nothing is lit.
        var (isToday, taken) = (day == today && receivable, day < today || day == today && !receivable);
        // Must be read before _Manrud.Active is set below, as it compares with the state of the
        // last call.
        var stamps = taken && !_Manrud.Active && _filled;
        _Light.Active = isToday;
        _Manrud.Active = taken;
        // Index 2, 6 and 8 stay bright while they are still to come; the others are shaded unless
        // they are today's.
        _Dark.Active = special ? taken : !isToday;
        _shade.Material = taken ? Taken : Later;
        _ground.Material = new DayGround(Colour, Strip, isToday);
        // Also brings the size back after Breathe, which leaves it alone once the light is off.
        _day.Scale = new(isToday ? TodaySize : 1);
        if (isToday)
            Node.ToFront();

        // The first present gives name and picture, so the list must not be empty; HasRun sees to
        // that.
        var first = rewards[0].ItemID;
        _Date.Text = string.Format(LangDB._T("วันที่ {0}"), day);
        var name = LangDB._T(ItemsDB.GetName(first));
        _Name.Text = index is 2 or 6 or 11 or 15 ? string.Format(LangDB._T("{0}<color=white>+กล่องโชคดี</color>"), name) : name;
        // Chip ids take the picture of the place: index 11 lies in place 2 and shows day3.
        _picture.Sprite = first is >= 351 and <= 374 ? LobbyArt.Get($"calendar/day{place + 1}") : ItemsDB.GetIcon(first);
        if (stamps)
            Stamp();
        _filled = true;
    }

    /// <summary>Today's present, while it can be taken.</summary>
    void Breathe(Node day, float t)
    {
        // Swings between 1.048 and 1.072.
        if (_Light.Active)
            day.Scale = new(TodaySize + 0.012f * MathF.Sin(t * 3));
    }

    /// <summary>It falls onto the day.</summary>
    void Stamp()
    {
        (_Manrud.Scale, _Manrud.Opacity) = (new(1.6f), 0);
        // Fully visible after 0.1 seconds, well before it lands at 0.22.
        _Manrud.FadeTo(1, 0.1f);
        // The day shakes only after the landing. Init has put the light out by then, so Breathe
        // does not write over the shaking scale.
        _Manrud.ScaleTo(1, 0.22f).With(Eases.InQuad).Then(() => _day.ShakeScale(0.04f, 0.25f));
    }

    /// <summary>A coloured tile with a dark strip for what it brings.</summary>
    sealed class DayGround(Gradient colour, float strip, bool glows) : Material
    {
        public override float Margin => 26;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            new WareGround(colour, 0.44f, 20, glows).Paint(canvas, box);
            using var inside = new SKRoundRect(SKRect.Inflate(box, -3.5f, -3.5f), 17);
            using var paint = new SKPaint { IsAntialias = true, Color = new(0x17, 0x0e, 0x36) };
            canvas.Save();
            // Lets the square strip follow the round corners of the tile; Restore lifts the clip
            // again for whatever is drawn next.
            canvas.ClipRoundRect(inside, antialias: true);
            canvas.DrawRect(box.Left, box.Bottom - strip, box.Width, strip, paint);
            paint.Color = new(0xf2, 0xc1, 0x4e);
            canvas.DrawRect(box.Left, box.Bottom - strip, box.Width, 2, paint);
            canvas.Restore();
        }
    }

    /// <summary>They turn slowly behind today's present.</summary>
    sealed class Beams : Material
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = new(0xff, 0xff, 0xff, 36) };
            WareGround.Rays(canvas, paint, new(box.MidX, box.MidY), 16, 0.17f, box.Width / 2);
        }
    }
}
