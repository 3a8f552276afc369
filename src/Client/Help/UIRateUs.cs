/*
 * Shows five stars that light up under the pointer, and treats the fifth unlike the others. The
 * three handlers build on each other: FiveStarButton opens the store page and calls
 * OneToFourStarButton, which clears the RateUs flag and calls LaterButton, which hides the window.
 * Later alone therefore leaves the flag as it was.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Asks for a rating. Five stars lead to the store; after any number of them the game does not ask again.</summary>
public sealed class UIRateUs : Component
{
    const int Stars = 5;

    static readonly SKColor Unlit = new(0x5a, 0x4c, 0x8a);

    readonly Picture[] _stars = new Picture[Stars];

    public static Node Template() => new("CanvasRateUs") { new UIRateUs() };

    protected override void Created()
    {
        var window = new Node("Window", Place.Centre(680, 400))
        {
            new WindowFrame("ให้คะแนน", closes: true),
            new Node("Text", Place.Inset(40, 52, 40, 236)) { new Label(Look.Message with { LineHeight = 1.4f }) { Wraps = true }, new DetectTextLang("สนุกกับเกมไหมคะ\nให้ดาวเราเป็นกำลังใจหน่อยนะคะ") },
            new Node("Later", Place.Bottom(240, 62, 0, 30)) { new GoldButton("ไว้คราวหลัง", Look.Violet, LaterButton, 22) },
        };
        for (var i = 0; i < Stars; i++)
        {
            // The handler below needs a copy of its own: the loop shares one i among all handlers,
            // and it would be 5 by the time they run.
            var star = i;
            _stars[i] = new(Resources.Icon("colour/star"));
            var button = new Button(star == Stars - 1 ? FiveStarButton : OneToFourStarButton);
            // Hovering over the third star lights three; when the pointer leaves, all five are lit
            // again.
            button.LookChanged += b => Light(b.Hovered ? star + 1 : Stars);
            window.Add(new Node("Star" + (i + 1), Place.Centre(92, 92, (i - 2) * 104, -22)) { _stars[i], button });
        }
        Node.Add(window);
    }

    protected override void Shown() => Light(Stars);

    /// <summary>As many as a touch here would give.</summary>
    void Light(int count)
    {
        for (var i = 0; i < Stars; i++)
        {
            _stars[i].Tint = i < count ? SKColors.White : Unlit;
            // The last lit star grows, but not when all five are lit, since that is also the look
            // at rest.
            _stars[i].Node.Scale = new(i == count - 1 && count < Stars ? 1.1f : 1);
        }
    }

    public void FiveStarButton()
    {
        Browser.Open(Settings.StorePage);
        OneToFourStarButton();
    }

    public void OneToFourStarButton()
    {
        Storage.GetInstance().RateUs = false;
        LaterButton();
    }

    public void LaterButton()
    {
        SoundManager.Click();
        Popups.Here?.Hide(Node);
    }
}
