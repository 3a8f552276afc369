using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What both arenas look like: blue always left, red always right, the draw between them.</summary>
public static class ArenaLook
{
    static readonly SKColor DeepBlue = new(0x0b, 0x2c, 0x66), DeepGreen = new(0x0c, 0x4a, 0x28), DeepRed = new(0x5a, 0x0a, 0x10), Grey = new(0x2c, 0x21, 0x50), GreyRim = new(0x6a, 0x5f, 0x8e);

    static readonly Surface[] Badges = [.. new[] { Look.Blue, Look.Red, Look.Green }.Select(static colour => new Surface { Body = colour, Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f, Shadow = 3, ShadowDown = 2 })];

    /// <summary>For groups that are laid out like a window of 16:9, and hang on the upper or lower edge of a higher one.</summary>
    public static readonly Place Top = Place.TopBar(Screen.ReferenceHeight), Foot = Place.BottomBar(Screen.ReferenceHeight);

    /// <summary>The same for a single node.</summary>
    public static Place AtTop(this Place place) => place.At(1);
    public static Place AtFoot(this Place place) => place.At(0);

    static Place At(this Place place, float edge) => place with
    {
        AnchorMin = place.AnchorMin with { Y = edge }, AnchorMax = place.AnchorMax with { Y = edge },
        Position = place.Position + new Vector2(0, (0.5f - edge) * Screen.ReferenceHeight),
    };

    public static Gradient Colour(Side side) => side switch { Side.Blue => Look.Blue, Side.Red => Look.Red, _ => Look.Green };

    /// <summary>The dark outline of letters on that colour.</summary>
    public static SKColor Ink(Side side) => side switch { Side.Blue => DeepBlue, Side.Red => DeepRed, _ => DeepGreen };

    public static string Name(Side side) => side switch { Side.Blue => "น้ำเงิน", Side.Red => "แดง", _ => "เสมอ" };
    public static Surface Badge(Side side) => Badges[(int)side - 1];

    /// <summary>Something that can't be used now: neither gloss nor colour.</summary>
    public static Surface Closed(float radius) => new() { Body = Grey, Rim = GreyRim, RimWidth = 3, Radius = radius };

    /// <summary>To read, not to press.</summary>
    public static Surface Flat(Side side, float radius) => new()
    {
        Body = side switch { Side.Blue => Gradient.Down((0, "#1d5fa8"), (1, "#123a78")), Side.Red => Gradient.Down((0, "#a82a26"), (1, "#6e1518")), _ => Gradient.Down((0, "#1f7d42"), (1, "#10512a")) },
        Rim = Look.Gold, RimWidth = 4, Radius = radius, Shadow = 5,
    };

    public static readonly Surface Pit = new() { Body = new SKColor(0x0c, 0x05, 0x20, 128), Radius = -0.5f };
    public static readonly Surface DarkPit = new() { Body = new SKColor(0x0c, 0x05, 0x20, 230), Radius = -0.5f };
    public static readonly Surface Notice = new() { Body = new SKColor(0x12, 0x08, 0x2a), Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f, Shadow = 5 };
    public static readonly Surface Board = new() { Body = Gradient.Down((0, "#43288a"), (0.3f, "#2a1859"), (1, "#160c38")), Rim = Look.Gold, RimWidth = 3.5f, Radius = 24, Hairline = 5.5f, Shadow = 6 };
    public static readonly Surface Announcement = new() { Body = new SKColor(0x16, 0x0b, 0x34), Rim = Look.Gold, RimWidth = 3, Radius = -0.5f, Shadow = 5 };
}
