/*
 * Puts a short-lived banner on the node it is given. Start and Result choose name, size, surface
 * and words; Show builds the banner, sets its animations going and has it removed when its time is
 * over. Result then hangs a veil, and for a win rays and coins, on the banner Show returns, so
 * they fade and leave with it.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What stands over the board for two seconds: a round opens, and what it has brought.</summary>
public static class DiceBanners
{
    const float Lasts = 2;
    /// <summary>
    /// A translation has to keep {0}, where the amount goes; the tags need a label with Rich set.
    /// </summary>
    const string Got = "<color=#EDA827FF><b>คุณได้รับ</b></color> {0} <color=#EDA827FF><b>ชิป</b></color>", Gave = "<color=#EDA827FF><b>คุณเสีย</b></color> {0} <color=#EDA827FF><b>ชิป</b></color>";

    static readonly Surface Pill = new() { Body = Gradient.Down((0, "#4a2f92"), (0.5f, "#2a1859"), (1, "#160c38")), Rim = Look.Gold, RimWidth = 4.5f, Radius = -0.5f, Gloss = 0.3f, Shadow = 7 };
    static readonly Surface Lost = Pill.With(body: Gradient.Down((0, "#5a5470"), (0.5f, "#342f48"), (1, "#1b1828")), rim: Gradient.Down((0, "#c9c2dc"), (1, "#6a6088")));
    static readonly Surface Veil = new() { Body = new SkiaSharp.SKColor(0x0a, 0x05, 0x20, 110), Radius = 0 };

    public static void Start(Node over) => Show(over, "StartEff", 330, 70, Pill, new(Look.Title with { Size = 32 }, LangDB._T("เริ่มรอบใหม่")));

    /// <param name="took_part">False: there was nothing to win or lose.</param>
    public static void Result(Node over, long chip, bool took_part)
    {
        // Silent only if chip is 0 and took_part is false; a draw with a stake gets the third
        // sound.
        if (took_part || chip != 0)
            Game.GetSoundManager().playAudioClip(chip > 0 ? SoundManager.SoundType.SEAT_WON : chip < 0 ? SoundManager.SoundType.SEAT_POINT_BLIND : SoundManager.SoundType.SEAT_LVUP);
        var banner = chip == 0 ? Show(over, "DrawEff", took_part ? 240 : 330, 70, Pill, new(Look.Outlined(took_part ? 30 : 24, 4, Look.Quiet), LangDB._T(took_part ? "เสมอตัว" : "รอบนี้ไม่ได้เดิมพัน")))
            : chip < 0 ? Show(over, "LoseEff", 380, 70, Lost, new(Look.Outlined(30, 4), TextOf(chip)) { Rich = true })
            : Show(over, "WinEff", 452, 88, Pill, new(Look.Outlined(38, 4), TextOf(chip)) { Rich = true });
        if (chip == 0)
            return;
        if (chip > 0)
            Shine(banner);
        // Down to the foot: chips and buttons stay as they are.
        banner.Add(new Node("Veil", Place.Centre(Screen.Width, 640, 0, 30)) { new Panel(Veil) });
        // Sent back after Shine has done the same with the rays, so the veil ends up behind them;
        // the other way round it would cover them.
        banner.Find("Veil")!.ToBack();
    }

    /// <summary>The amount without its sign: the word tells which way it went.</summary>
    static string TextOf(long chip) => string.Format(LangDB._T(chip > 0 ? Got : Gave), Helper.ChipText(Math.Abs(chip)));

    static Node Show(Node over, string name, float width, float height, Surface surface, Label label)
    {
        var pill = new Node("Pill", Place.Centre(width, height)) { new Panel(surface), new Node("number", Place.Inset(24, 0, 24, 2)) { label } };
        var banner = new Node(name, Place.Centre(0, 0, 0, 40)) { pill };
        over.Add(banner);
        banner.Opacity = 0;
        banner.FadeTo(1, 0.2f).With(Eases.Linear);
        // Only the pill grows. The banner keeps its scale, so veil and rays have their full size
        // from the start.
        pill.Scale = new(0.3f);
        pill.ScaleTo(1, 0.4f).With(Eases.OutBack);
        // Starts at 1.75 seconds and ends at 2, just as the banner is removed.
        banner.FadeTo(0, 0.25f).With(Eases.Linear).After(Lasts - 0.25f);
        banner.Remove(Lasts);
        return banner;
    }

    /// <summary>Rays and coins behind a win.</summary>
    static void Shine(Node banner)
    {
        var rays = new Node("Rays", Place.Centre(500, 500)) { new SunRays() };
        banner.Add(rays);
        rays.ToBack();
        // Turns for as long as the banner lives, so the rays don't stop while they can be seen.
        rays.RotateBy(40, Lasts).With(Eases.Linear);
        WinnerEffect.Burst(banner, 22);
    }
}
