/*
 * Builds one window with two views, the shelf of all books and the pages of one open book, and
 * switches between them by setting nodes active. Shown picks the first view. OpenGameTutorial
 * resets the shared state (_CurrentGame, _TitleList, _Page) and loads the titles; ShowPage then
 * loads the picture of the current page, again after each ChangePage. Loads answer through
 * callbacks, possibly late, so the state is compared with what was asked for before anything is
 * drawn.
 */
using Velmora.Engine;
using YamlDotNet.Serialization;

namespace Velmora.Client;

/// <summary>
/// A picture book for each game. On the title screen and in the lobby the books lie side by side; at a table its own one
/// opens at once.
/// </summary>
public sealed class UIHowToPlay : Component
{
    const string Bundle = "lang_th", _InitialHowToText = "วิธีเล่น";
    const float TileWidth = 208, TileHeight = 212;

    /// <summary>In the order of the shelf. The events' names differ in letters only.</summary>
    static readonly (Game.PlayGame Game, string Book, string Name, string Selected, string MoreHelp)[] Games =
    [
        (Game.PlayGame.NINEK, "ninek", "NineK", "NineK", "NineK"),
        (Game.PlayGame.POKDENG, "pokdeng", "ป๊อกเด้ง", "Pokdeng", "PokDeng"),
        (Game.PlayGame.HILO, "hilo", "ไฮโล", "Hilo", "Hilo"),
        (Game.PlayGame.KANG, "kang", "แคง", "Kang", "Kang"),
        (Game.PlayGame.TAOPUPLA, "taopupla", "น้ำเต้าปูปลา", "TaoPuPla", "TaoPuPla"),
        (Game.PlayGame.CHICKEN, "chicken", "ไก่ชน", "Chicken", "Chicken"),
        (Game.PlayGame.BOXING, "boxing", "มวยไทย", "Boxing", "BOXING"),
    ];

    readonly WindowFrame _frame;
    readonly DetectTextLang _Title = new(_InitialHowToText);
    readonly Picture _Tuto = new();
    readonly Node _Books = new("Books", Place.Inset(0, 52, 0, 0)), _Pages = new("Pages", Place.Inset(0, 52, 0, 0));
    readonly Node _BtnBack = new("Back", Place.BottomLeft(190, 62, 40, 22)), _BtnNext = new("Next", Place.BottomRight(190, 62, 40, 22));
    readonly Node _MoreHelp = new("MoreHelp", Place.BottomRight(184, 62, 234, 22)), _Shelf = new("Shelf", Place.At(0, 1, 54, 54, 12, -12));
    readonly Label _Count = new(Look.Text(20, 700, Look.Quieter));

    /// <summary>The open book: which, and what stands over each of its pages.</summary>
    int _CurrentGame;
    /// <summary>
    /// Empty from the opening of a book until its titles arrive. Its length is the page count, so
    /// ChangePage and ShowPage do nothing while it is empty.
    /// </summary>
    string[] _TitleList = [];
    /// <summary>
    /// Counts from 0, while the picture names and the counter on the page count from 1.
    /// </summary>
    int _Page;

    UIHowToPlay() => _frame = new(_InitialHowToText, titleWidth: 440, closes: true);

    public static Node Template() => new("CanvasHowToPlay") { new UIHowToPlay() };

    protected override void Created()
    {
        _Pages.Add(new Node("Tuto", Place.Top(880, 440)) { _Tuto });
        _BtnBack.Add(new GoldButton("ก่อนหน้า", Look.Violet, () => ChangePage(-1), 22, Resources.Icon("previous")));
        _BtnNext.Add(new GoldButton("ถัดไป", Look.Green, () => ChangePage(1), 22, Resources.Icon("next")));
        _MoreHelp.Add(new GoldButton("อ่านเพิ่มเติม", Look.Blue, MoreHelp, 18, Resources.Icon("help")));
        _Shelf.Add(new IconButton(Resources.Icon("back"), ShowShelf));
        _Pages.Add(new Node("Count", Place.Bottom(120, 40, 0, 33)) { _Count });
        // These lie inside _Pages and vanish with it. _Shelf stands outside, because it also
        // depends on the scene.
        foreach (var button in new[] { _BtnBack, _BtnNext, _MoreHelp })
            _Pages.Add(button);
        for (var i = 0; i < Games.Length; i++)
        {
            // Four above, three below.
            var (row, column) = i < 4 ? (0, i - 1.5f) : (1, i - 5f);
            // Columns are centred on 0: the upper row runs from -1.5 to 1.5, the lower from -1 to
            // 1. With a step of 222, book 0 lies at x = -333, y = 32 and book 4 at x = -222, y =
            // 260. An eighth game would get column 2 and break the symmetry.
            _Books.Add(new Node(Games[i].Book, Place.Top(TileWidth, TileHeight, column * (TileWidth + 14), 32 + row * (TileHeight + 16))) { Book(i) });
        }
        Node.Add(new Node("Window", Place.Centre(960, 590, 0, -14)) { _frame, _Books, _Pages, _Shelf });
        _frame.Title.Node.Add(_Title);
    }

    GlossyButton Book(int i)
    {
        var (game, _, name, _, _) = Games[i];
        var (dark, light) = game switch
        {
            Game.PlayGame.NINEK or Game.PlayGame.BOXING => ("#0b4a34", "#5fe08c"),
            Game.PlayGame.POKDENG or Game.PlayGame.CHICKEN => ("#7d1018", "#ff7a6b"),
            Game.PlayGame.HILO => ("#124a9a", "#8fd2ff"),
            _ => ("#331a78", "#a67cf0"),
        };
        var button = new GlossyButton(Look.Tile(Gradient.Down((0, light), (1, dark))), () =>
        {
            SoundManager.Click();
            OpenGameTutorial(game);
        });
        button.Face.Add(new Node("Rays", Place.Inset(4, 4, 4, 4)) { new Panel(Rays.Middle) });
        button.Face.Add(new Node("Cover", Place.Top(186, 135, 0, 20)) { GameTile.Cover(game) });
        button.Face.Add(new Node("Name", Place.BottomBar(40, 12, 8)) { new Label(Look.Outlined(22)), new DetectTextLang(name) });
        return button;
    }

    /// <summary>
    /// Asked again whenever a book opens, so at a table the button back to the shelf stays hidden.
    /// </summary>
    static bool HasShelf => Scene.Name is "Lobby" or "Login";

    protected override void Shown()
    {
        if (HasShelf)
            ShowShelf();
        else
            OpenGameTutorial(Game.CurrentGame);
    }

    void ShowShelf()
    {
        (_Books.Active, _Pages.Active, _Shelf.Active) = (true, false, false);
        // An open book has put its own title here, so it must be set back.
        _Title.key_name = _InitialHowToText;
    }

    /// <summary>
    /// Needs a game that has a row in Games, since the index found is used at once. What the former
    /// book showed is cleared before the load starts, so its picture and count do not stand in the
    /// new one.
    /// </summary>
    public void OpenGameTutorial(Game.PlayGame game)
    {
        _CurrentGame = Array.FindIndex(Games, g => g.Game == game);
        (_Books.Active, _Pages.Active, _Shelf.Active) = (false, true, HasShelf);
        (_Page, _TitleList, _Tuto.Sprite, _Count.Text) = (0, [], null, "");
        (_BtnBack.Active, _BtnNext.Active, _MoreHelp.Active) = (false, true, false);
        // The game's name fills the title until the first picture brings the page's own.
        _Title.key_name = Games[_CurrentGame].Name;
        Qel.FirebaseAT.LogEvent("HowToPlaySelect_" + Games[_CurrentGame].Selected);
        var book = Games[_CurrentGame].Book;
        Game._BundleLoader?.Load<string>(Bundle, "howto/titles", titles =>
        {
            // By now the window may be gone or another book open. The captured name tells which
            // book these titles were asked for.
            if (titles is null || Gone || Games[_CurrentGame].Book != book)
                return;
            // The YAML text maps a book's name, such as hilo, to the list of its page titles. A
            // book without an entry gets an empty list, and its page stays blank.
            _TitleList = new DeserializerBuilder().Build().Deserialize<Dictionary<string, string[]>>(titles).GetValueOrDefault(book, []);
            ShowPage();
        });
    }

    public void ChangePage(int value)
    {
        // The book is still on its way.
        if (_TitleList.Length == 0)
            return;
        Qel.FirebaseAT.LogEvent(Helper.CurrentGameToString() + (value <= 0 ? "Help_Back" : "Help_Next"));
        // With 5 titles, a step of 1 from page 3 gives 4, the last: Next hides and MoreHelp
        // appears. A further step would be held at 4.
        _Page = Math.Clamp(_Page + value, 0, _TitleList.Length - 1);
        _BtnBack.Active = _Page > 0;
        _BtnNext.Active = _Page < _TitleList.Length - 1;
        _MoreHelp.Active = !_BtnNext.Active;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        ShowPage();
    }

    /// <summary>In the chosen language, if there is such a picture. It may come later than the player turns the page again.</summary>
    void ShowPage()
    {
        if (_Page >= _TitleList.Length)
            return;
        var page = $"howto/{Games[_CurrentGame].Book}_{_Page + 1}";
        Game._BundleLoader?.Load<Sprite>(Bundle, page, standard => LangDB._TImage(standard, page, null, picture =>
        {
            // The name is built anew from the present state. If hilo_2 was asked for and the
            // player has turned on to hilo_3, the two differ and the late picture is dropped.
            // Picture, title and count change together below, so the former page stays whole until
            // the next one is there.
            if (Gone || picture is null || page != $"howto/{Games[_CurrentGame].Book}_{_Page + 1}")
                return;
            _Tuto.Sprite = picture;
            _Title.key_name = _TitleList[_Page];
            _Count.Text = $"{_Page + 1} / {_TitleList.Length}";
        }));
    }

    public void MoreHelp()
    {
        Helper.WebViewLaunch();
        Qel.FirebaseAT.LogEvent("HowToPlayMoreHelp_" + Games[_CurrentGame].MoreHelp);
    }
}
