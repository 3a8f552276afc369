using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the ladder's windows share.</summary>
static class Ladders
{
    public const int Ticket = 402;

    public static string Title(int id) => id == 2 ? "ทัวร์นาเมนต์พรีเมี่ยม" : "ทัวร์นาเมนต์ทั่วไป";

    public static Sprite? Cup(int id) => Resources.Sprite(id == 2 ? "UI/cup/gold" : "UI/cup/silver");

    /// <summary>How far the player is; none without a run.</summary>
    public static Game.TournamentData? Run(int id) => Game.TournamentDataList.Find(run => run.ID == id);

    /// <summary>The highest rung that can be reached now. The server's list is in the order of the tournaments.</summary>
    public static int Ceiling(int id) => Row(id)?.tour_max ?? TournamentDB.GetTournament(id).Reward.Count - 1;

    /// <summary>The entry price on offer, in chips, never more than the full one.</summary>
    public static int Price(int id) => TournamentDB.GetTournament(id).RequestChip is var full && Row(id) is { } row ? Math.Min(row.tour_strike_chip, full) : full;

    static Game.TournamentConfig? Row(int id) => Game.TourConfig.ElementAtOrDefault(id - 1);

    public static int Tickets => Game.Me.Inv.Find(static item => item.ItemID == Ticket)?.Quantity ?? 0;
}

/// <summary>The premium tickets that the player has.</summary>
sealed class TicketCount : Component, IInventoryView
{
    const int Most = 9998;

    readonly Label _text = new(Look.Text(19, 800, Look.Amount) with { EvenDigits = true });

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Pill));
        Node.Add(new Node("Icon", Place.Left(36, 36, 4)) { new Picture(Resources.Sprite("UI/Item/Other/ticket")) });
        Node.Add(new Node("Text", Place.Inset(42, 0, 14, 0)) { _text });
    }

    protected override void Shown() => UserInventory();

    public void UserInventory() => _text.Text = Ladders.Tickets > Most ? "9999+" : $"{Ladders.Tickets:n0}";
}

/// <summary>A tile about something precious: coloured ground with rays and light behind the thing, and a dark foot.</summary>
/// <param name="x">Where the light's middle is, from the tile's upper left corner.</param>
/// <param name="light">How far it reaches.</param>
sealed class TreasureGround(Gradient colour, float foot, float x, float y, float light) : Material
{
    static readonly SKColor Warm = new(0xff, 0xf3, 0xc0), Dark = new(0x17, 0x0e, 0x36), Line = new(0xf2, 0xc1, 0x4e);

    public override float Margin => 20;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        new Surface { Body = colour, Rim = Look.Gold, RimWidth = 4, Radius = 24, Shadow = 5 }.Paint(canvas, box);
        using var inside = new SKRoundRect(SKRect.Inflate(box, -4, -4), 20);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(20) };
        var middle = new SKPoint(box.Left + x, box.Top + y);
        canvas.Save();
        canvas.ClipRoundRect(inside, antialias: true);
        WareGround.Rays(canvas, paint, middle, 22, 0.14f, box.Width + box.Height);
        WareGround.Spot(canvas, paint, middle, light, light, Warm, 0.7f);
        paint.Color = Dark;
        canvas.DrawRect(box.Left, box.Bottom - foot, box.Width, foot, paint);
        paint.Color = Line;
        canvas.DrawRect(box.Left, box.Bottom - foot - 1, box.Width, 2.4f, paint);
        canvas.Restore();
        var band = new SKRect(box.Left + 12, box.Top + 9, box.Right - 12, box.Top + 51);
        using var shine = Look.Shine.WithOpacity(0.4f).Shader(band);
        paint.Shader = shine;
        paint.Color = SKColors.White;
        canvas.DrawRoundRect(band, 16, 16, paint);
    }
}

/// <summary>Faint rays from the middle over all of a surface.</summary>
sealed class Sunlight(byte strength) : Material
{
    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(strength) };
        canvas.Save();
        canvas.ClipRect(box);
        WareGround.Rays(canvas, paint, new(box.MidX, box.MidY), 30, 0.1f, box.Width);
        canvas.Restore();
    }
}
