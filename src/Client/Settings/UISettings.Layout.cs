/*
 * Builds the window of the settings and decides which parts of it show. Created hangs the switches
 * and slides that the constructor made into two columns, and FillButtons adds the rows at the
 * lower right. ShowPlace is called from Shown, because scene, game and account may have changed
 * since the last opening; it switches nodes on and off and shares out the height of the right
 * column. OnUpdateLanguage refreshes the language row.
 */
using Velmora.Engine;

namespace Velmora.Client;

// How the settings are laid out: sounds and switches on the left, the player and the buttons on the right.
public partial class UISettings
{
    /// <summary>
    /// The left column holds three sound rows, two rows of options and four gaps: 3 × 92 + 2 × 69 +
    /// 4 × 10 = 454. The right column is as high, 540 − 52 − 34 = 454, so changing one of these
    /// numbers alone moves their lower edges apart.
    /// </summary>
    const float Width = 940, Height = 540, LeftWidth = 520, RowHeight = 92, OptionHeight = 69, Gap = 10;

    /// <summary>
    /// A group of its own, apart from the other options, so that ShowPlace can hide both card
    /// switches with one node.
    /// </summary>
    readonly Node _CardOptions = new("CardOptions", Place.Centre(LeftWidth, OptionHeight)) { new Rows { Columns = 2, Gap = Gap } };
    readonly Node _manageAccountBtnContainer = new("Account", Place.Centre(RightWidth, 56)) { new Rows { Columns = 2, Gap = Gap } };
    readonly Node _NoticeIcon = new("Notice", Place.At(1, 1, 24, 24, -4, -4));
    readonly Node _BtnVersionUpdate = new("Update", Place.Right(140, 42));
    /// <summary>
    /// _User and _Logo get their place only in ShowPlace, once the height of the buttons is known.
    /// </summary>
    readonly Node _User = new("User"), _Logo = new("Logo"), _Buttons = new("Buttons", Place.Bottom(RightWidth, 10)) { new Rows { Gap = Gap } };
    readonly Label _TextNumberVersion = new(Look.Text(18, 700, Look.Quieter) with { AlignX = AlignX.Left }), _Language = new(Look.Text(20, 700) with { AlignX = AlignX.Left });
    readonly Picture _Flag = new();

    /// <summary>
    /// 940 − 520 − 3 × 28 = 336: both outer margins and the space between the columns take 28 each.
    /// </summary>
    const float RightWidth = Width - LeftWidth - 3 * 28;

    protected override void Created()
    {
        var left = new Node("Left", Place.TopLeft(LeftWidth, 10, 28, 52)) { new Rows { Gap = Gap } };
        left.Add(SoundRow("Music", "เพลง", "music", _BtnMusic, Music));
        left.Add(SoundRow("Effects", "เสียงเอฟเฟกต์", "sound", _BtnSFX, Effects));
        left.Add(SoundRow("Talk", "เสียงพูด", "voice", _BtnTalk, Talk));
        left.Add(new Node("Options", Place.Centre(LeftWidth, OptionHeight))
        {
            new Rows { Columns = 2, Gap = Gap }, Option("Quality", "ภาพคุณภาพสูง", "star", _BtnOnOffBG), Option("Vibration", "สั่น", "vibration", _BtnVibration),
        });
        _CardOptions.Add(Option("LoonCard", "ลุ้นไพ่เอง", "eye", _BtnLoonCard));
        _CardOptions.Add(Option("AutoSit", "นั่งอัตโนมัติ", "seat", _BtnAutoSit));
        left.Add(_CardOptions);

        _Logo.Add(new Node("Picture", Place.Centre(RightWidth - 30, 110)) { new Picture(Resources.Sprite("UI/logo")) });
        _User.Add(new UISettingsUser());
        var right = new Node("Right", Place.TopRight(RightWidth, Height - 52 - 34, 28, 52)) { _User, _Logo, _Buttons };
        FillButtons();

        Node.Add(new Node("Window", Place.Centre(Width, Height, 0, -14)) { new WindowFrame("ตั้งค่า", closes: true), left, right });
    }

    void FillButtons()
    {
        var language = new GlossyButton(Look.Row, Popups.Opens("CanvasSettingsLanguage"));
        language.Face.Add(new Node("Flag", Place.Left(36, 36, 14)) { _Flag });
        language.Face.Add(new Node("Name", Place.Inset(64, 0, 44, 0)) { _Language });
        language.Face.Add(new Node("Open", Place.Right(20, 20, 16)) { new Picture(Resources.Icon("next")) { Tint = Look.Amount } });
        _Buttons.Add(new Node("Language", Place.Centre(RightWidth, 56)) { language });

        _NoticeIcon.Add(new Reminder());
        // (336 − 10) / 2 = 163 for each button, so that the two and their gap fill the row.
        var half = (RightWidth - Gap) / 2;
        _manageAccountBtnContainer.Add(new Node("Bind", Place.Centre(half, 56)) { new GoldButton("ผูกบัญชี", Look.Blue, BindAccountButton, 20), _NoticeIcon });
        _manageAccountBtnContainer.Add(new Node("Delete", Place.Centre(half, 56)) { new GoldButton("ลบบัญชี", Look.Violet, DeleteAccountButton, 20) });
        _Buttons.Add(_manageAccountBtnContainer);

        _Buttons.Add(new Node("Report", Place.Centre(RightWidth, 56)) { new GoldButton("แจ้งปัญหา", Look.Violet, ReportButton, 20, Resources.Icon("report")) });
        _BtnVersionUpdate.Add(new GoldButton("อัปเดต", Look.Green, UpdateLink, 18));
        _Buttons.Add(new Node("Version", Place.Centre(RightWidth, 42)) { new Node("Text", Place.Left(170, 36, 6)) { _TextNumberVersion }, _BtnVersionUpdate });
    }

    /// <summary>
    /// The mode counts from 1 and the slides from 0: Talk, which is 3, takes _Slides[2]. The switch
    /// is passed separately, so the caller must give the one that belongs to the same mode.
    /// </summary>
    Node SoundRow(string name, string text, string icon, Switch on, int mode) => new(name, Place.Centre(LeftWidth, RowHeight))
    {
        new Panel(Look.Row),
        new Node("Icon", Place.Left(34, 34, 16)) { new Picture(Resources.Icon(icon)) },
        new Node("Text", Place.TopLeft(330, 32, 66, 10)) { new Label(Look.Text(20, 700) with { AlignX = AlignX.Left }), new DetectTextLang(text) },
        new Node("Down", Place.BottomLeft(34, 34, 64, 11)) { new RoundButton(Resources.Icon("minus"), Look.Violet, () => VolumeDown(mode), 8, 2) },
        new Node("Slide", Place.BottomLeft(216, 18, 124, 19)) { _Slides[mode - 1] },
        new Node("Up", Place.BottomLeft(34, 34, 366, 11)) { new RoundButton(Resources.Icon("plus"), Look.Violet, () => VolumeUp(mode), 8, 2) },
        new Node("Switch", Place.Right(78, 38, 16)) { on },
    };

    /// <summary>
    /// Two of these and their gap make up the left column: (520 − 10) / 2 = 255 each.
    /// </summary>
    static Node Option(string name, string text, string icon, Switch on) => new(name, Place.Centre((LeftWidth - Gap) / 2, OptionHeight))
    {
        new Panel(Look.Row),
        new Node("Icon", Place.Left(28, 28, 14)) { new Picture(Resources.Icon(icon)) },
        new Node("Text", Place.Inset(52, 0, 92, 0)) { new Label(Look.Text(18, 700) with { AlignX = AlignX.Left }), new DetectTextLang(text) },
        new Node("Switch", Place.Right(68, 34, 14)) { on },
    };

    /// <summary>The title screen knows no player yet, accounts are managed in the lobby, and not every game deals hidden cards.</summary>
    void ShowPlace()
    {
        var atTable = Scene.Name is not ("Login" or "Lobby");
        // On the title screen and in the lobby the card switches always show; at a table they show
        // only in these four games.
        _CardOptions.Active = !atTable || Game.CurrentGame is Game.PlayGame.NINEK or Game.PlayGame.POKDENG or Game.PlayGame.HILO or Game.PlayGame.TAOPUPLA;
        _manageAccountBtnContainer.Active = Scene.Name == "Lobby";
        _NoticeIcon.Active = !Game.IsBindAll;
        // _User and _Logo share one place, so exactly one of them may show: the player when one is
        // known and the scene isn't the title screen, otherwise the logo.
        _User.Active = Scene.Name != "Login" && Game.GetUser() is not null;
        _Logo.Active = !_User.Active;
        // Has to come after the account row was switched on or off and before Size.Y is read, or
        // the height could be that of the last opening. All four rows take 56 + 56 + 56 + 42 and
        // three gaps of 10, together 240, which makes the inset below 250.
        _Buttons.Get<Rows>()!.Arrange();
        // Who plays, or the name of the game, gets the room that the buttons leave.
        _User.Place = _Logo.Place = Place.Inset(0, 0, 0, _Buttons.Size.Y + Gap);
        OnUpdateLanguage();
    }

    public void OnUpdateLanguage()
    {
        var (flag, name, face) = UISettingsLanguage.Current;
        _Flag.Sprite = Resources.Icon(flag);
        (_Language.Face, _Language.Text) = (face, name);
    }
}
