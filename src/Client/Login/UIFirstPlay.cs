using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a new player sees: the Play button with all ways to sign in below it, and the same ways explained.</summary>
public sealed class UIFirstPlay(SceneLogin main) : Component
{
    const float Middle = 210;

    readonly Node _FirstPage = new("FirstPage"), _SecPage = new("SecPage") { Active = false };

    protected override void Attached()
    {
        (bool Offered, int Type, string Sentence, Gradient Colour, Action Login)[] ways =
        [
            (WebUtils.IsFBCanvas(), Const.LOGINFACEBOOK, "เข้าเล่นด้วย Facebook", Look.Blue, main.FBLogin),
            (LineLogin.IsSupport(), Const.LOGINLINE, "เข้าเล่นด้วย LINE", Look.Green, main.DoLineLogin),
            (WebUtils.IsLorvantaCanvas(), Const.LOGINZADEDAZIZA, "สมัครหรือเข้าเล่นด้วยอีเมล", Look.Violet, main.ZadedaziZALogin),
            (AppleId.IsSupport, Const.LOGINAPPLE, "เข้าเล่นด้วย Apple", Look.Off, main.AppleLogin),
        ];
        ways = [.. ways.Where(static way => way.Offered)];

        _FirstPage.Add(SceneLogin.Play(GotoSecPage, out _));
        _FirstPage.Add(new Node("Lines", Place.Centre(480, 4, Middle, -110)) { new GoldLines(216) });
        _FirstPage.Add(new Node("Or", Place.Centre(216, 30, Middle, -110)) { new Label(Look.Outlined(16, 3, Look.Quiet) with { Weight = 600 }), new DetectTextLang("หรือเข้าสู่ระบบด้วย") });
        _SecPage.Add(new Node("Choose", Place.Centre(400, 38, Middle, 8)) { new Label(Look.Outlined(22)), new DetectTextLang("เลือกวิธีเข้าเล่น") });
        for (var i = 0; i < ways.Length; i++)
        {
            var (_, type, sentence, colour, login) = ways[i];
            var (icon, name) = SceneLogin.WayOf(type);
            _FirstPage.Add(Way(Place.Centre(206, 60, Middle + (i - (ways.Length - 1) / 2f) * 222, -158), icon, name, colour, login, i));
            _SecPage.Add(Way(Place.Centre(430, 64, Middle, -50 - i * 76), icon, sentence, colour, login, i));
        }
        _SecPage.Add(new Node("Back", Place.Centre(150, 50, Middle, -54 - ways.Length * 76)) { new Appears(0.2f), new GoldButton("กลับ", Look.Violet, GoToFirstPage, 20) });
        Node.Add(_FirstPage);
        Node.Add(_SecPage);
    }

    public void GotoSecPage() => Turn(_FirstPage, _SecPage, SoundManager.SoundType.CLICK);
    public void GoToFirstPage() => Turn(_SecPage, _FirstPage, SoundManager.SoundType.CLICK_BACK);

    /// <summary>Escape leads back to the first page. False: it is there.</summary>
    public bool Back()
    {
        if (!_SecPage.Active)
            return false;
        GoToFirstPage();
        return true;
    }

    static void Turn(Node from, Node to, SoundManager.SoundType sound)
    {
        Game.GetSoundManager().playAudioClip(sound);
        (from.Active, to.Active) = (false, true);
    }

    static Node Way(Place place, string icon, string text, Gradient colour, Action login, int number)
    {
        var button = new GoldButton(text, colour, login, 22);
        button.Text.Node.Place = Place.Inset(60, 0, 16, 0);
        button.Face.Add(new Node("Icon", Place.Left(38, 38, 15)) { new Picture(Resources.Icon(icon)) });
        return new Node(icon, place) { new Appears(0.14f + number * 0.04f), button };
    }
}
