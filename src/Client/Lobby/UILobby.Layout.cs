/*
 * Builds the lobby's node tree: the scenery with its two bars, the head, the middle with news,
 * games and offers, the foot, and two panels that wait beyond the window's left and right edges.
 * SceneLobby.Open adds Background first, then this component, then Edges. Attached runs the Make
 * methods in a fixed order; they fill members that are needed later, such as Games for the player
 * counts and EffectDailyBonus for the glow. Clicks go to the lobby or open a window through
 * Popups, and a button that gets no action stays in sight but is disabled.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// How the lobby is laid out.
public partial class UILobby
{
    /// <summary>
    /// The bars in Background and the content laid over them share these heights, so change them
    /// only here. The middle takes what the bars leave: it is 78 + 116 = 194 units less tall than
    /// its parent and sits (116 - 78) / 2 = 19 units above the centre.
    /// </summary>
    const float HeadHeight = 78, FootHeight = 116, MenuWidth = 340, RankWidth = 326, HandleWidth = 34;

    static readonly Surface Line = new() { Body = new SKColor(0xe0, 0xa8, 0x3c), Radius = 0 };
    /// <summary>
    /// The fourth number is the alpha: 219 of 255 lets about 14% of the scenery through, the foot's
    /// 184 about 28%.
    /// </summary>
    static readonly Surface Head = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 219), Radius = 0 };
    static readonly Surface Foot = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 184), Radius = 0 };
    static readonly Surface News = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 230), Rim = Look.Gold, RimWidth = 1.4f, Radius = -0.5f };
    static readonly Surface Side = new() { Body = Look.WindowBody, Rim = Look.Gold, RimWidth = 3, Radius = 24, Shadow = 10 };
    static readonly Surface Handle = new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 2.6f, Radius = 16, Shadow = 5 };

    /// <summary>
    /// The pictures come from the art bundle, which SceneLobby.Open has loaded before it calls
    /// Background.
    /// </summary>
    public static Backdrop Scenery() => new(LobbyArt.Get("background/far"), LobbyArt.Get("background/near"));

    /// <summary>What lies behind everything, as wide as the window.</summary>
    public static Node Background() => new("Background")
    {
        new Node("Sky") { new Panel(Look.Sky) },
        new Node("BgSceneLobby") { new Node("Far") { Scenery() }, new Node("Lanterns") { new Lanterns() } },
        new Node("Head", Place.TopBar(HeadHeight)) { new Panel(Head), new Node("Line", Place.BottomBar(2.5f)) { new Panel(Line) } },
        new Node("Foot", Place.BottomBar(FootHeight)) { new Panel(Foot), new Node("Line", Place.TopBar(2.5f)) { new Panel(Line) } },
    };

    /// <summary>
    /// HUD has to be added before MakeHead looks it up by name. MakeHead also gives both account
    /// notices their Reminder, before MakeMenuPanel puts the second one into its row. The last two
    /// calls add to Edges, not to this node.
    /// </summary>
    protected override void Attached()
    {
        Node.Add(new Node("HUD", Place.TopBar(HeadHeight)) { TopMenu });
        Node.Add(MakeLamps());
        Node.Add(MakeMiddle());
        Node.Add(MakeFoot());
        MakeHead(Node.Find("HUD")!);
        MakeRanks();
        MakeMenuPanel();
    }

    // ---- head: who I am, what I have, and what is new

    void MakeHead(Node hud)
    {
        hud.Add(new Node("UserProfile", Place.TopLeft(330, HeadHeight, 8)) { new LobbyUserCard(Popups.Opens("CanvasProfile")) });
        hud.Add(TopMenu.ChipCounter(Place.Top(232, 44, -104, 17)));
        hud.Add(TopMenu.GoldCounter(Place.Top(210, 44, 137, 17)));
        hud.Add(new Node("Wifi", Place.At(1, 0.5f, 30, 30, -292, 1)) { new UIWifi() });

        hud.Add(HeadButton("mail", 3, Popups.Opens("CanvasMessage")).Holding(new BTNMessage()));
        // The news count as one: the badge says that something is unread, not how much.
        hud.Add(HeadButton("bell", 2, lobby.OpenNews, static () => Game.GameNews.Unread ? 1 : 0));
        hud.Add(HeadButton("settings", 1, Popups.Opens("CanvasSettings")));
        _ButtonMenu.Add(new IconButton(Resources.Icon("menu"), OpenMenuButton));
        // There is one notice for the menu button and one for the settings row inside the menu;
        // the second is placed in MakeMenu.
        foreach (var notice in _bindAccountNotice)
            notice.Add(new Reminder());
        _ButtonMenu.Add(_bindAccountNotice[0]);
        hud.Add(_ButtonMenu);
    }

    /// <summary>
    /// Slots are 64 units apart, counted from the right: 1 gives x = -114, 2 gives -178 and 3 gives
    /// -242. A button without an action gets no badge, even if a count was passed.
    /// </summary>
    static Node HeadButton(string icon, int fromRight, Action? clicked, Func<int>? count = null)
    {
        var button = new Node(icon, Place.At(1, 1, 50, 50, -50 - 64 * fromRight, -39)) { new IconButton(Resources.Icon(icon), clicked) { Enabled = clicked is not null } };
        if (clicked is not null && count is not null)
            button.Add(new Unread(count));
        return button;
    }

    // ---- middle: news, games, offers

    Node MakeMiddle()
    {
        // A higher window leaves more air between the news and the games, and shows more offers.
        var middle = new Node("Middle", new Place(new(0.5f, 0), new(0.5f, 1), new(0.5f), new(0, (FootHeight - HeadHeight) / 2), new(1280, -HeadHeight - FootHeight)));
        middle.Add(new Node("News", Place.TopLeft(1012, 30, 58, 10))
        {
            new Panel(News),
            new Node("Horn", Place.Left(24, 24, 10)) { new Picture(Resources.Icon("colour/horn")) },
            new Node("Text", Place.Inset(42, 0, 18, 0)) { new MovingAnnounce { Standard = "ยินดีต้อนรับค่ะ ขอให้สนุกกับทุกเกม และโชคดีทุกตานะคะ" } },
        });

        (Game.PlayGame Game, string Title)[] games =
        [
            (Game.PlayGame.NINEK, "NineK"), (Game.PlayGame.POKDENG, "ป๊อกเด้ง"), (Game.PlayGame.HILO, "ไฮโล"), (Game.PlayGame.KANG, "แคง"),
            (Game.PlayGame.TAOPUPLA, "น้ำเต้าปูปลา"), (Game.PlayGame.CHICKEN, "ไก่ชน"), (Game.PlayGame.BOXING, "มวยไทย"),
        ];
        var tiles = new Node("Games", Place.Centre(1280, 454, 0, -16));
        // The first game fills the left side, the other six make two rows of three. For i = 4 the
        // column is 3 % 3 = 0 and the row 3 / 3 = 1, so the middle of the tile is at 480, -344. An
        // eighth game would start a third row, below the 454 units of this node.
        for (var i = 0; i < games.Length; i++)
        {
            var (game, title) = games[i];
            // SceneLobby.ShowPlayers walks through Games to write the player counts, so a tile has
            // to be entered here to get one.
            var tile = Games[game] = new GameTile(game, title, lobby.SelectGameRoomButton, lobby.QuickJoin);
            // The first one takes the height of two rows. Each place is given by its middle: the tiles grow out of it.
            var place = i == 0 ? Place.At(0, 1, 296, 454, 206, -227) : Place.At(0, 1, 224, 220, 480 + (i - 1) % 3 * 239, -110 - (i - 1) / 3 * 234);
            tiles.Add(new Node(game.ToString(), place) { tile });
        }
        middle.Add(tiles);
        // Needs the loop above: the NineK tile must be in Games and sit in a node already. The
        // ribbon starts 7 units left of the tile, which is where its painted fold belongs.
        Games[Game.PlayGame.NINEK].Node.Add(new Node("Ribbon", Place.TopLeft(96, 28, -7, 19)) { new Panel(new RibbonMaterial()), new Node("Text", Place.Inset(4, 0, 12, 2)) { new Label(Look.Text(16, 800)), new DetectTextLang("ยอดนิยม") } });
        middle.Add(new Node("UIBTN", OfferColumn.Place) { new OfferColumn(OpenFirstPurchase) });
        return middle;
    }

    /// <summary>
    /// The offer column logs an event of its own, while SceneLobby.FirstPurchase logs another. Both
    /// go on to lobby.OpenFirstPurchase, which logs nothing, so one click isn't counted twice.
    /// </summary>
    void OpenFirstPurchase()
    {
        Qel.FirebaseAT.LogEvent("B1_Lobbyicon");
        lobby.OpenFirstPurchase();
    }

    // ---- foot

    /// <summary>Lights on the river, between the buttons.</summary>
    static Node MakeLamps()
    {
        var lamps = new Node("Lamps", Place.BottomRight(220, FootHeight, 334));
        (float X, float Y, float Size)[] places = [(0, -22, 0.78f), (68, 14, 0.4f), (-50, 20, 0.34f)];
        for (var i = 0; i < places.Length; i++)
        {
            var (x, y, size) = places[i];
            // The size scales the lamp and its movement together: 0.78 gives a place of about 112
            // by 81 units.
            lamps.Add(new Node("Place", Place.Centre(144 * size, 104 * size, x, y))
            {
                new Node("Lamp") { new Picture(Resources.Sprite("UI/scene/lamp")), Life.Float(2.4f * size, 3.3f, i * 0.37f) },
            });
        }
        return lamps;
    }

    Node MakeFoot()
    {
        var foot = new Node("Foot", Place.BottomBar(FootHeight));
        (string Text, string Icon, Action? Clicked)[] buttons =
        [
            ("เพื่อน", "friends", UISocial.OpenFriends), ("ร้านค้า", "shop", UIShop.Exists ? UIShop.OpenChips : null),
            ("ทัวร์นาเมนต์", "cup", lobby.OpenTournaments), ("กิจกรรม", "calendar", UILoginBonus.Exists ? lobby.LoginBonusButton : null),
            ("กระเป๋า", "bag", Popups.Exists("CanvasProfile") ? UIUserProfile.OpenBag : null),
        ];
        // Buttons are 140 wide and start every 150 units from 40, which leaves gaps of 10. Shop,
        // calendar and bag have no action if what they open doesn't exist.
        for (var i = 0; i < buttons.Length; i++)
        {
            var (text, icon, clicked) = buttons[i];
            // Made before the button, because the button gets it as its Caption and the node takes
            // it as a child as well.
            var caption = new Node("Text", Place.BottomBar(28, 8)) { new Label(Look.Text(16, 600, Look.Quiet)), new DetectTextLang(text) };
            foot.Add(new Node(icon, Place.BottomLeft(140, 104, 40 + i * 150))
            {
                new Node("Button", Place.Top(62, 62, 0, 1)) { new RoundButton(Resources.Icon("colour/" + icon), Look.Violet, clicked) { Enabled = clicked is not null, Caption = caption } },
                caption,
            });
        }
        // It has the place of the round button, and its body is transparent, so that only the glow
        // shows around it. SceneLobby switches it on and off with the login bonus.
        EffectDailyBonus = new Node("Effect", Place.Top(62, 62, 0, 1)) { new Panel(new Surface { Body = SKColors.Transparent, Radius = -0.5f, Glow = Look.GoldLight }) };
        // The icon's name is also the name of the button's node: renaming the calendar icon above
        // breaks this lookup.
        foot.Find("calendar")!.Add(EffectDailyBonus);
        EffectDailyBonus.ToBack();

        // This is the QuickJoin without a parameter: it starts the game that was played last, not
        // one the player has merely looked at.
        var play = new Node("Play", Place.At(1, 0, 290, 78, -188, 58)) { new GoldButton("เล่นทันที", Look.Green, lobby.QuickJoin, 34) };
        play.Get<GoldButton>()!.Face.Add(new Node("Shine") { new Shine(), new Sparkles(new(-126, 28, 26), new(132, -28, 20)) });
        foot.Add(play);
        return foot;
    }

    // ---- the panels at the sides

    /// <summary>They belong to the window's edges, also where everything else keeps away from them.</summary>
    public Node Edges { get; } = new("Edges");

    void MakeRanks()
    {
        Edges.Add(new Node("Ranks", Place.Left(62, 126, -16, 2)) { MakeRankHandle() });
        var close = new GlossyButton(Handle, CloseRanks);
        close.Face.Add(new Node("Sign", Place.Centre(22, 22, 2)) { new Picture(Resources.Icon("previous")) { Tint = Look.Amount } });
        // The closing tab is 42 wide and sticks out 34 units from the panel, so 8 units overlap.
        // It is added before MakeSide adds the ground, which therefore covers the overlap.
        _RankPanel.Add(new Node("Close", Place.Right(HandleWidth + 8, 92, -HandleWidth, -8)) { close });
        // Hidden, the panel lies at x = -326 - 34 = -360: its own width alone would leave the
        // closing tab in sight.
        MakeSide(_RankPanel, Place.Left(RankWidth, 498, -RankWidth - HandleWidth, 23), Place.Inset(-30, 0, 0, 0));
        var group = new ToggleGroup();
        _RankPanel.Add(new Node("HighChip", Place.TopLeft(122, 42, 14, 16)) { new Tab("ชิปสูงสุด", group, on: true, size: 18) });
        // Only this tab reports to OnRankToggle; the group ties the two tabs together.
        _RankPanel.Add(new Node("Boxer", Place.TopLeft(122, 42, 144, 16)) { new Tab("นักมวย", group, OnRankToggle, size: 18) });
        foreach (var (body, template) in new[] { (_HighChipRank, "Prefabs/HighChipRank"), (_BoxerRank, "Prefabs/BoxerRank") })
        {
            // The tabs end 58 units below the top and the button ends 58 above the bottom, so 64
            // and 66 keep the list clear of both.
            body.Place = Place.Inset(16, 64, 10, 66);
            // A ranking without a template shows a note that it is still to come, so neither tab
            // opens on nothing.
            body.Add(Templates.Make(template) ?? EmptyList.Make("ranking", "อันดับกำลังจะมาเร็วๆ นี้ค่ะ"));
            _RankPanel.Add(body);
        }
        // False matches the tabs' start, where the high chip ranking is on and the boxers' is off.
        OnRankToggle(false);
        // Without a ranking window this button is hidden, not just disabled like others here.
        _RankPanel.Add(new Node("All", Place.Bottom(220, 48, 0, 10)) { Active = Popups.Exists("CanvasRanking") }.Holding(new GoldButton("ดูทั้งหมด", Look.Violet, Popups.Opens("CanvasRanking"), 20)));
    }

    void MakeMenuPanel()
    {
        // The shade and the block go into Edges before the panel, so the panel lies above them. A
        // click beside the menu lands on the block and closes it; a click on the menu doesn't.
        _MenuShade.Add(new Panel(new Surface { Body = new SKColor(0x0a, 0x05, 0x20, 110), Radius = 0 }));
        _MenuBlock.Add(new Block { Clicked = CloseMenuButton });
        Edges.Add(_MenuShade);
        Edges.Add(_MenuBlock);
        MakeSide(_MenuPanel, Place.Right(MenuWidth, 690, -MenuWidth), Place.Inset(0, 0, -30, 0));
        var list = ScrollList.Make(MakeMenu(), 18);
        // The 88 units at the bottom keep the list off the exit row, which ends at 20 + 54 = 74.
        list.Place = Place.Inset(18, 18, 18, 88);
        _MenuPanel.Add(list);
        // Below the list: the way out is always in sight.
        _MenuPanel.Add(new Node("exit", Place.BottomLeft(284, 54, 18, 20)) { MakeRow("ออกจากล็อบบี้", "exit", lobby.BackToLoginButton) });
    }

    /// <param name="ground">It reaches beyond the window's edge.</param>
    void MakeSide(Node panel, Place hidden, Place ground)
    {
        (panel.Place, panel.Active) = (hidden, false);
        // The ground comes before the tabs, lists and rows that the callers add, or it would cover
        // them. Its Block keeps clicks on empty parts of the panel from reaching what lies behind.
        panel.Add(new Node("Ground", ground) { new Panel(Side), new Block() });
        Edges.Add(panel);
    }

    GlossyButton MakeRankHandle()
    {
        var handle = new GlossyButton(Handle, OpenRanks);
        handle.Face.Add(new Node("Podium", Place.Top(38, 38, 8, 20)) { new Picture(Resources.Icon("colour/podium")) });
        handle.Face.Add(new Node("Text", Place.Inset(17, 60, 2, 40)) { new Label(Look.Text(13, 800)), new DetectTextLang("อันดับ") });
        handle.Face.Add(new Node("Open", Place.Bottom(20, 20, 8, 14)) { new Picture(Resources.Icon("next")) { Tint = Look.Amount } });
        // One of the three is enough, as the panel then has something to show or to lead to. With
        // none of them the handle stays in sight but is disabled.
        handle.Enabled = Popups.Exists("CanvasRanking") || Templates.Knows("Prefabs/HighChipRank") || Templates.Knows("Prefabs/BoxerRank");
        return handle;
    }

    Node MakeMenu()
    {
        var menu = new Node("Menu") { new Rows { Gap = 8, Margin = (0, 2, 0, 8) } };
        Node Add(string text, string icon, Action? clicked)
        {
            // The node is named after the icon, and is returned for callers that hang a mark on
            // the row.
            var row = new Node(icon, Place.Centre(284, 54)) { MakeRow(text, icon, clicked) };
            menu.Add(row);
            return row;
        }
        var settings = Add("ตั้งค่า", "settings", Popups.Opens("CanvasSettings"));
        _bindAccountNotice[1].Place = Place.Right(24, 24, 14);
        settings.Add(_bindAccountNotice[1]);
        // Hidden until it is switched on from elsewhere; the notice at the menu button isn't
        // touched here.
        _bindAccountNotice[1].Active = false;
        Add("สิทธิพิเศษ วีไอพี", "colour/vip", Popups.Opens("CanvasVIPBenefit"));
        Add("บริจาค", "colour/donate", Popups.Opens("CanvasDonate"));
        Add("ข่าวสาร", "colour/news", lobby.OpenNews);
        Add("วิธีเล่น", "colour/howto", Popups.Opens("CanvasHowToPlay"));
        // A method is never null by itself, so the window's existence has to be asked for here to
        // get a disabled row.
        Add("แลกรางวัล", "colour/gift", Popups.Exists("CanvasRedeem") ? FreeChips.OpenRedeem : null);
        Add("ให้คะแนน", "colour/star", Popups.Opens("CanvasRateUs"));
        Add("ชวนเพื่อน", "share", FreeChips.ShareGame);
        Add("เกมอื่นๆ", "globe", Popups.Opens("CanvasOtherGames"));
        Add("ช่วยเหลือ", "help", FreeChips.OpenSupportPage);
        if (Game.ChangeGameEnable)
        {
            // The red dot is decided once, when the menu is built. SceneLobby.ChangeGame stores
            // the key before it leaves this scene, so the next lobby is built without the dot.
            var change = Add("เปลี่ยนเกม", "refresh", lobby.ChangeGame);
            if (!Preferences.Has("TutoChangeGame"))
                change.Add(new Node("TutorialChangeGame", Place.Right(14, 14, 19)) { new Panel(Reminder.Red) });
        }
        return menu;
    }

    static GlossyButton MakeRow(string text, string icon, Action? clicked)
    {
        var row = new GlossyButton(Look.Row, clicked);
        row.Face.Add(new Node("Icon", Place.Left(34, 34, 14)) { new Picture(Resources.Icon(icon)) });
        row.Face.Add(new Node("Text", Place.Inset(62, 0, 12, 0)) { new Label(Look.Text(19, 700) with { AlignX = AlignX.Left }), new DetectTextLang(text) });
        row.Enabled = clicked is not null;
        return row;
    }

    /// <summary>Counts what waits behind a button, while more arrives.</summary>
    sealed class Unread(Func<int> count) : Component, IUpdate
    {
        readonly Badge _badge = new();
        /// <summary>
        /// Starts at zero, so the badge isn't touched before the first count that differs from
        /// zero.
        /// </summary>
        int _shown;

        protected override void Attached() => Node.Add(new Node("Count", Badge.Corner) { _badge });

        public void Update()
        {
            // The pattern always matches; it only names the value, so that count runs once for
            // each update. The badge is set on a change alone: 0, 1, 1, 0 sets it twice.
            if (count() is var now && now != _shown)
                _badge.Count = _shown = now;
        }
    }

    /// <summary>A red tag that is wound around the left edge of a tile.</summary>
    sealed class RibbonMaterial : Material
    {
        /// <summary>
        /// Room for what is painted outside the box: the fold ends 6 units below it.
        /// </summary>
        public override float Margin => 14;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            // The coordinates take the box to begin at 0, 0. With 96 by 28 the tag runs from x = 1
            // to 95 and its right end is notched back to 85 at half height. Invariant formatting
            // matters: a decimal comma from the player's language would garble the path data.
            using var tag = SKPath.ParseSvgPathData(FormattableString.Invariant($"M1,1 H{box.Width - 1} L{box.Width - 11},{box.MidY} L{box.Width - 1},{box.Height - 1} H1z"));
            // A triangle below the tag's left end, 7 units wide like the part that juts out from
            // the tile, so the tag seems to go around the edge.
            using var fold = SKPath.ParseSvgPathData(FormattableString.Invariant($"M1,{box.Height - 1} l7,7 v-7z"));
            using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, Color = new(0x5a, 0x0a, 0x14) };
            using var red = Look.Red.Shader(box);
            using var gold = Look.Gold.Shader(box);
            canvas.DrawPath(fold, paint);
            // One paint serves three times, and the order counts: the fold needs the plain dark
            // colour, which a shader would replace. The gold outline comes last and lies over the
            // red.
            paint.Shader = red;
            canvas.DrawPath(tag, paint);
            (paint.Style, paint.StrokeWidth, paint.Shader) = (SKPaintStyle.Stroke, 2, gold);
            canvas.DrawPath(tag, paint);
        }
    }
}

/// <summary>The own picture, name, VIP level and experience; it leads to the profile.</summary>
sealed class LobbyUserCard(Action? profile) : Component, IUserCard
{
    static readonly Surface Ring = new() { Body = Look.Gold, Radius = -0.5f, Shadow = 5 };
    static readonly Surface VipBody = new() { Body = Look.Gold, Radius = -0.5f };
    static readonly Surface Way = new() { Body = new SKColor(5, 2, 15), Rim = new SKColor(0x8f, 0x6a, 0xd8, 128), RimWidth = 1.2f, Radius = -0.5f };
    static readonly Surface Gained = new() { Body = Look.Green, Radius = -0.5f };

    readonly Picture _image = new() { Round = true };
    readonly Label _name = new(Look.Text(20, 700) with { AlignX = AlignX.Left }), _level = new(Look.Outlined(13, 3, SKColors.White)), _vip = new(Look.Text(13, 800, Look.OnGold) with { AlignX = AlignX.Left });
    readonly Node _vipPlate = new("VIP", Place.TopLeft(74, 23, 0, 15));
    readonly LevelBar _exp = new(Way, Gained, 2, 0.09f);

    protected override void Attached()
    {
        // Added first, so that it lies beneath the picture and the texts and covers the whole
        // card.
        Node.Add(new Button(profile));
        Node.Add(new Node("Ring", Place.TopLeft(66, 66, 9, 8)) { new Panel(Ring), new Node("Image", Place.Inset(3, 3, 3, 3)) { _image } });
        Node.Add(new Node("Name", Place.TopLeft(150, 32, 86, 10)) { _name });
        _vipPlate.Add(new Panel(VipBody));
        _vipPlate.Add(new Node("Crown", Place.Left(15, 15, 8)) { new Picture(Resources.Icon("crown")) { Tint = new(0x8a, 0x53, 0x10) } });
        _vipPlate.Add(new Node("Text", Place.Inset(27, 0, 4, 1)) { _vip });
        Node.Add(_vipPlate);
        Node.Add(new Node("Level", Place.TopLeft(150, 18, 86, 45)) { _exp, new Node("Text") { _level } });
    }

    /// <summary>
    /// Reads everything anew whenever the card appears, since the player's values may have changed
    /// while it was hidden.
    /// </summary>
    protected override void Shown()
    {
        UserProfile();
        UpdateImage();
    }

    public void UserProfile()
    {
        var me = Game.Me;
        _name.Text = Helper.GetDisplayName();
        _vip.Text = $"VIP {me.VIPLevel}";
        _vipPlate.Active = me.VIPLevel > 0;
        // The plate follows the name, 10 units behind it. A name 90 wide puts it at 186; one of
        // 200 counts as 150 and puts it at 246, where its 74 units still fit into the card's 330.
        _vipPlate.X = 86 + Math.Min(150, _name.TextWidth) + 10;
        _level.Text = $"LV {me.Level}";
        // The cast comes before the division and keeps the fraction: 50 of 200 gives 0.25. Without
        // a maximum the bar is empty, and nothing is divided by zero.
        _exp.Part = me.EXPMax > 0 ? (float)me.EXP / me.EXPMax : 0;
    }

    /// <summary>
    /// Shows the default picture as long as the player has none, so it has to be called again once
    /// his own arrives.
    /// </summary>
    public void UpdateImage() => _image.Sprite = Game.Me.Image ?? Game.DefaultImage;
}
