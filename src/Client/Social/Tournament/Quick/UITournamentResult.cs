/*
 * Tells the player how a period ended and leads on to the offer for the next. Template builds the
 * window; Setup picks the text for winners or for the others, cuts it at its line breaks and
 * spreads the lines over the labels; Close removes the window and opens the offer. The cut ties
 * Setup to the number and order of the lines in Won and Lost.
 */
using System.Text.RegularExpressions;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How a period ended: the best three, the own place, and what it brings. It belongs to no scene, and stays until it is closed.</summary>
public sealed partial class UITournamentResult : Component, ITournamentResult
{
    /// <summary>
    /// Four lines, each with its own label: place, prize, where the chips go, next period. A
    /// translation has to keep the breaks and the order, as Setup goes by the line's index.
    /// </summary>
    const string Won = "<color=yellow><size=60>คุณได้อันดับที่ {0}</size></color>\nรับชิปรางวัล {1} ชิป จากการแข่งขัน\nชิปจะถูกส่งไปที่ \"กล่องของขวัญ\"\nแข่งขันรอบถัดไป เริ่มเวลา {2} น. - {3} น.";
    /// <summary>
    /// Three lines: there is none about the gift box, so the next period is at index 2, and its
    /// times are {1} and {2} here.
    /// </summary>
    const string Lost = "<color=yellow><size=60>คุณได้อันดับที่ {0}</size></color>\nอย่าลืมมาแข่งขันใหม่ในรอบหน้านะคะ\nแข่งขันรอบถัดไป เริ่มเวลา {1} น. - {2} น.";

    static readonly Surface Pill = new() { Body = new SKColor(0x0e, 0x07, 0x26, 166), Rim = new SKColor(0x8f, 0x6a, 0xd8, 128), RimWidth = 1.4f, Radius = -0.5f };

    readonly Podium _ResultPlayerObject = new(14, amounts: false);
    readonly Label _place = new(Look.Title with { Size = 58, Outline = 7 }), _prize = new(Look.Text(23, 700)) { Rich = true }, _where = new(Look.Text(20, 600, Look.Quiet));
    readonly Pair _next = new(Look.Text(19, 700), 26, Resources.Icon("clock"), 10) { Tint = Look.GoldLight };
    readonly Picture _picture = new();

    public static Node Template()
    {
        var result = new UITournamentResult();
        return new Node("CanvasQuickTourResult")
        {
            result,
            new Node("Window", Place.Centre(1020, 560, 0, -32))
            {
                new WindowFrame("ผลการแข่งขัน", result.Close, 290) { Ground = new WindowLight(new(0xff, 0xe0, 0x90), 300, 220, 210, 80, 0.35f).Make() },
                new Node("Podium", Place.TopLeft(404, 480, 32, 48)) { result._ResultPlayerObject },
                new Node("Text", Place.TopRight(540, 490, 30, 36))
                {
                    new Node("Place", Place.TopBar(100, 10)) { result._place },
                    new Node("Picture", Place.Top(140, 140, 0, 104)) { result._picture },
                    new Node("Sparkles") { new Sparkles(new(-76, 112, 26), new(78, 94, 20)) },
                    new Node("Prize", Place.TopBar(44, 252)) { result._prize },
                    new Node("Where", Place.TopBar(34, 292)) { result._where },
                    new Node("Next", Place.Top(470, 44, 0, 340)) { new Panel(Pill), new Node("Text", Place.Centre(10, 34)) { result._next } },
                    new Node("OK", Place.Top(260, 70, 0, 409)) { new GoldButton("ตกลง", Look.Green, result.Close, 30) },
                },
            },
        }.Over(Layer.Above, result.Close, blurs: true);
    }

    /// <param name="top">The first of the ranking.</param>
    /// <param name="reward">Chips; none for 0 or less.</param>
    /// <param name="start">The next period, in Unix seconds.</param>
    public void Setup(Game.PlayGame game, List<TournamentPlayer> top, TournamentPlayer own, long reward, int start, int end)
    {
        var (from, to) = (PeriodClock.LocalTime(start, "HH:mm"), PeriodClock.LocalTime(end, "HH:mm"));
        var text = reward > 0
            ? string.Format(LangDB._T(Won), own.rank, $"<color=#ffd75e><size=32><b>{Helper.ChipText(reward)}</b></size></color>", from, to)
            : string.Format(LangDB._T(Lost), own.rank, from, to);
        var lines = text.Split('\n');
        // This label has a size and colour of its own, so the tags in the text are taken out.
        _place.Text = Tags().Replace(lines[0], "");
        _prize.Text = lines.ElementAtOrDefault(1) ?? "";
        // Without a prize, index 2 is the line of the next period, which would then stand there
        // twice.
        _where.Text = reward > 0 ? lines.ElementAtOrDefault(2) ?? "" : "";
        // The last line in both texts: index 3 with a prize, 2 without.
        _next.Text.Text = lines[^1];
        _picture.Sprite = Resources.Sprite(reward > 0 ? "UI/large/chip_7" : "UI/sticker/s004");
        _ResultPlayerObject.Show(top.Select(static player => new Ranked(player.rank, player.userID, $"{player.firstName} {player.lastName}", player.point, player.loginType, player.username, player.lineUrl)));
        if (reward > 0)
            WinnerEffect.Burst(_picture.Node, 16);
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);
    }

    /// <summary>Chips for the next time are offered in its place.</summary>
    public void Close()
    {
        // Frame, OK button and layer all lead here; a second call would open the offer again.
        if (Gone)
            return;
        Node.Root.Remove();
        UIQuickTourPackageBCD.Open();
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
