/*
 * Shows a small banner that offers one free chip and leaves the counting to UIBankrupt, whose
 * static state it reads through Claims and changes through Claim. Shown writes the texts,
 * BankruptAccept takes the chip and hides the banner, and Closing leads on to the larger help
 * popup during a game.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Free chips with one touch, over a table that can still be seen. Who doesn't want them is shown what else there is.</summary>
public sealed class UIBankruptHelper : Component, IClosing
{
    static readonly Surface Banner = new() { Body = Look.WindowBody, Rim = Look.Gold, RimWidth = 4.5f, Radius = 30, Shadow = 12, ShadowDown = 8 };

    readonly Label PayDetailTitle = new(Look.Text(90, 800) with { AlignX = AlignX.Left, Outline = 12, OutlineColour = Look.Outline }) { Rich = true };
    readonly Label PayCount = new(Look.Text(45, 600, Look.Quieter) with { AlignX = AlignX.Left }) { Rich = true };

    public static Node Template()
    {
        // Made before the nodes, because the labels, the accept button and the cross all refer to
        // this one instance.
        var help = new UIBankruptHelper();
        return new("CanvasBankruptHelper")
        {
            help,
            new Node("Window", Place.Centre(620, 176, 0, -12))
            {
                new Panel(Banner),
                new Block(),
                new WindowLight(new(0x8f, 0xc8, 0xff), 170, 120, -200, -8, rays: 20, rayStrength: 0.08f).Make(),
                new Node("Broke", Place.Centre(200, 200, -202, 12)) { new Picture(Resources.Sprite("UI/large/broke")) },
                new Node("Text", Place.TopLeft(370, 40, 222, 32)) { new Label(Look.Text(23, 700, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("รับชิปฟรีไปเล่นต่อนะคะ") },
                new Node("Chip", Place.TopLeft(40, 40, 220, 88)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
                // Both texts bring their own sizes, for letters more than twice as large as these.
                new Node("Chips", Place.TopLeft(380, 140, 268, 79)) { Scale = new(0.42f) }.Holding(help.PayDetailTitle),
                new Node("Count", Place.TopLeft(500, 70, 224, 132)) { Scale = new(0.42f) }.Holding(help.PayCount),
                new Node("Accept", Place.TopRight(180, 74, 26, 73)) { new GoldButton("รับเลย", Look.Green, help.BankruptAccept, 32), new ReturnKey() },
                new Node("Close", Place.At(1, 1, 54, 54, -14, -12)) { new CloseButton(() => Popups.Here?.Close(help.Node)) },
            },
        };
    }

    /// <summary>How much it is the server doesn't say before it pays.</summary>
    protected override void Shown() => SetBankrupt(LangDB._T("ชิปฟรี"), $"{LangDB._T("วันนี้")} {UIBankrupt.Claims}");

    /// <summary>
    /// The size tags count before the nodes' scale of 0.42: 90 comes out at about 38 and 45 at
    /// about 19. Claims such as 1/3 follow the translated word for today.
    /// </summary>
    public void SetBankrupt(string chips, string count)
    {
        PayDetailTitle.Text = string.Format("<size=90><color=yellow>{0}</color></size>", chips);
        PayCount.Text = string.Format("<size=45>{0}</size>", count);
    }

    void BankruptAccept()
    {
        SoundManager.Click();
        // Without an offer, a turn left or a connection Claim returns false, and the banner stays.
        if (UIBankrupt.Claim())
            Popups.Here?.Hide(Node);
    }

    public bool Closing()
    {
        // Shows the popup directly and not through UIBankrupt.Open, which would drop the offer: a
        // chip not taken here can still be taken there. Outside a game nothing follows.
        if (Game.GetSceneGame() is not null)
            Popups.Here?.Show("CanvasBankrupt");
        return true;
    }
}
