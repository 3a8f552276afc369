using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The choice of the language: a small bar, or a window of its own at the first start.</summary>
public sealed class UISettingsLanguage : Component
{
    static readonly (LangCode Code, string Short, string Name, string Flag)[] Languages =
    [
        (LangCode.TH, "TH", "ไทย", "flag_th"), (LangCode.EN, "EN", "English", "flag_en"), (LangCode.MM, "MM", "မြန်မာ", "flag_mm"),
    ];

    static readonly Surface Chosen = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.6f };
    static readonly Surface Card = new() { Body = Look.PanelBody, Rim = Look.Gold, RimWidth = 2, Radius = 22, Shadow = 5 };
    static readonly Surface ChosenCard = new() { Body = Look.Gold, Rim = Look.Gold, RimWidth = 2, Radius = 22, Gloss = 0.5f, GlossHeight = 0.3f, Shadow = 5 };

    /// <summary>What marks a language as the chosen one, and its word.</summary>
    readonly (Node Marker, Label Word)[] _Markers = new (Node, Label)[Languages.Length];

    /// <summary>The chosen one: its flag, its name, and the letters to write that in.</summary>
    public static (string Flag, string Name, string Face) Current
    {
        get
        {
            var (code, _, name, flag) = Array.Find(Languages, static l => l.Code == LangDB.GetSelectLangCode());
            return (flag, name, FaceOf(code));
        }
    }

    static string FaceOf(LangCode code) => code == LangCode.MM ? Look.BurmeseFace : Look.ThaiFace;

    /// <summary>The window that greets a new player.</summary>
    public static Node FirstTime() => Window("CanvasSettingsLanguageFirstTime", closes: false);

    public static Node Template() => Window("CanvasSettingsLanguage", closes: true);

    static Node Window(string name, bool closes)
    {
        var choice = new UISettingsLanguage();
        var window = new Node("Window", Place.Centre(700, 360)) { new WindowFrame("เลือกภาษา", closes: closes) };
        for (var i = 0; i < Languages.Length; i++)
        {
            var (code, _, language, flag) = Languages[i];
            var marker = new Node("Chosen") { new Panel(ChosenCard) };
            var word = new Label(Look.Text(24, 800), language) { Face = FaceOf(code) };
            choice._Markers[i] = (marker, word);
            var button = new GlossyButton(Card, () => choice.Change(code));
            window.Add(new Node(language, Place.Centre(186, 216, (i - 1) * 206, -12)) { button });
            button.Face.Add(marker);
            button.Face.Add(new Node("Flag", Place.Centre(92, 92, 0, 26)) { new Picture(Resources.Icon(flag)) });
            button.Face.Add(new Node("Word", Place.Bottom(166, 44, 0, 16)) { word });
        }
        return new Node(name) { choice, window };
    }

    public static Node Bar(Place place)
    {
        var choice = new UISettingsLanguage();
        var bar = new Node("Language", place) { new Panel(Look.Pill), choice };
        for (var i = 0; i < Languages.Length; i++)
        {
            var (code, name, _, _) = Languages[i];
            var marker = new Node("Chosen") { new Panel(Chosen) };
            var word = new Label(Look.Text(18, 800), name);
            choice._Markers[i] = (marker, word);
            bar.Add(new Node(name, new(new(i / 3f, 0), new((i + 1) / 3f, 1), new(0.5f), default, new(-8, -10))) { marker, new Node("Word") { word }, new Button(() => choice.Change(code)) });
        }
        return bar;
    }

    protected override void Started() => SetActiveLang();
    protected override void Shown() => SetActiveLang();

    public void ChangeLangTH() => Change(LangCode.TH);
    public void ChangeLangEN() => Change(LangCode.EN);
    public void ChangeLangMM() => Change(LangCode.MM);

    void Change(LangCode next)
    {
        SoundManager.Click();
        if (LangDB.GetSelectLangCode() != next)
            DoChangeLang(next);
        CloseFirstTime();
    }

    public void DoChangeLang(LangCode nextlang)
    {
        LangDB.Switch(nextlang);
        GameNetwork.Line?.SendLang(nextlang);
        Scene.Broadcast<UISettingsLanguage>(static choice => choice.SetActiveLang());
    }

    public void SetActiveLang()
    {
        var chosen = LangDB.GetSelectLangCode();
        for (var i = 0; i < Languages.Length; i++)
        {
            _Markers[i].Marker.Active = Languages[i].Code == chosen;
            _Markers[i].Word.Colour = Languages[i].Code == chosen ? Look.OnGold : Look.Quiet;
        }
    }

    /// <summary>The first window is done after one choice.</summary>
    void CloseFirstTime()
    {
        if (Node.Name == "CanvasSettingsLanguageFirstTime")
            Popups.Here?.Close(Node);
    }
}
