using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The cup of who has reached the top of a ladder, over everything else. Any touch closes it, after a moment.</summary>
public sealed class UITourTrophy : Component, IBack
{
    const float CanCloseAfter = 1;

    static readonly Surface Night = new() { Body = Gradient.Round((0, "#4a2a9e"), (0.6f, "#24125c"), (1, "#0c0720")), Radius = 0 };
    static readonly TextStyle Words = Look.Title with { Size = 46, Outline = 7 };

    readonly Node _hint = new("Hint", Place.Centre(500, 40, 0, -300)) { Opacity = 0 };
    double _since;

    public static void Open(int trophy)
    {
        var page = new UITourTrophy();
        page._hint.Add(new Label(Look.Outlined(21, 4) with { Weight = 700 }));
        page._hint.Add(new DetectTextLang("แตะเพื่อไปต่อ"));
        var rays = new Node("Rays", Place.Centre(1080, 1080, 0, 54)) { new SunRays(turning: 9) };
        rays.Opacity = 0;
        rays.FadeTo(0.8f, 0.5f).After(0.35f);
        var laurel = new Node("Laurel", Place.Centre(620, 620, 0, 18)) { new Picture(Resources.Sprite("UI/effect/win_laurel")) };
        laurel.Scale = new(0.5f);
        laurel.Opacity = 0;
        laurel.FadeTo(1, 0.2f).After(0.4f);
        laurel.ScaleTo(1, 0.4f).With(Eases.OutBack).After(0.4f);
        var cup = new Node("Cup", Place.Centre(336, 396, 0, 26)) { new Picture(Ladders.Cup(trophy)) };
        cup.Y += 560;
        cup.MoveTo(0, 26, 0.4f).With(Eases.OutBack);
        var words = new Node("Words", Place.Centre(900, 80, 0, -232)) { new Label(Words), new DetectTextLang(trophy == 2 ? "แชมป์ทัวร์นาเมนต์พรีเมี่ยม" : "แชมป์ทัวร์นาเมนต์ทั่วไป") };
        words.Scale = new(0.6f);
        words.Opacity = 0;
        words.FadeTo(1, 0.2f).After(0.5f);
        words.ScaleTo(1, 0.35f).With(Eases.OutBack).After(0.5f);
        Scene.Add(new Node("trophy")
        {
            page,
            new Panel(Night),
            new Node("Far") { new Panel(new Sunlight(24)) },
            new Block { Clicked = page.Touched },
            rays,
            new Node("Light", Place.Centre(760, 620, 0, 40)) { new Panel(new SoftLight(new(0xff, 0xf3, 0xc0), 0.42f)) },
            new Node("Confetti") { new Confetti(90, 1500, 720, 1.6f) },
            laurel,
            new Node("Shade", Place.Centre(300, 40, 0, -160)) { new Panel(new SoftLight(SKColors.Black, 0.7f)) },
            cup,
            new Node("Sparkles") { new Sparkles(new(-120, 180, 40), new(102, 268, 26), new(130, 130, 34)) },
            words,
            page._hint,
        }.OnTop(Layer.Above));
        Game.GetSoundManager().playAudioClip("show_chest");
    }

    protected override void Created()
    {
        _since = Clock.Time;
        _hint.FadeTo(1, 0.3f).After(CanCloseAfter);
    }

    void Touched()
    {
        if (Clock.Time - _since >= CanCloseAfter)
            CloseUI();
    }

    public void CloseUI()
    {
        if (Gone)
            return;
        Scene.Find<UITourLobby>()?.ResetTourData();
        Node.RemoveNow();
    }

    public bool Back()
    {
        Touched();
        return true;
    }
}
