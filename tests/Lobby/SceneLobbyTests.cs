/*
 * Plays the lobby scene as a player would meet it and checks its texts, buttons, windows and
 * balance. A test first sets what the lobby reads on entry, such as Game's result figures,
 * Preferences or the user's level, and then calls EnterLobby. Server messages come in through
 * Line.Say, and Loop.Pass or Loop.Frame lets time go on, so that they and the animations take
 * effect before Scene.Find, Popups.Here or Text looks at the outcome. Game, Scene, Preferences and
 * Clock are shared state, so the order of steps matters and some tests put values back before they
 * go on.
 */
using SkiaSharp;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class SceneLobbyTests : LobbyTest
{
    [Fact]
    public void It_shows_who_plays_what()
    {
        EnterLobby();
        Assert.Equal("ผู้เล่น 30 คน", Text("NINEK/Face/Players"));
        Assert.Equal("ผู้เล่น 15 คน", Text("HILO/Face/Players"));
        Assert.Equal("ผู้เล่น 8 คน", Text("CHICKEN/Face/Players"));
        Assert.Equal("5,000,000", Text("Chip/Amount"));
        // The short form cuts off after two decimals: 123,456,789,012 is 123.456 billion, which
        // rounding would turn into 123.46B.
        Line.Say(Packet.PacketId.SC_USER_UPDATE_CHIP, w => w.WriteInt64(123_456_789_012));
        Loop.Pass(1);
        Assert.Equal("123.45B", Text("Chip/Amount"));
    }

    /// <summary>
    /// A waiting code opens its window whatever the state of the tutorial: 7 is what the lobby
    /// itself stores for a player of level 5, and 0 what it stores for a beginner of level 2.
    /// </summary>
    [Theory]
    [InlineData(10, 7)]
    [InlineData(1, 0)]
    [InlineData(4, 5)]
    public void A_code_that_waits_opens_its_window_behind_the_entrance(int level, int tutorial)
    {
        Be(level);
        Preferences.Set("tutorial", tutorial);
        Game.EventCode = "52719";
        EnterLobby();
        Loop.Pass(1);
        Assert.True(Popups.Here!.IsOpen("CanvasRedeem"));
    }

    [Fact]
    public void Offers_show_while_they_last()
    {
        EnterLobby();
        Assert.Null(Scene.Find("BtnNewFirstPurchase"));
        // The message has no body, so its arrival alone brings the button out. Entering again
        // builds a lobby without it, because the offer does not outlast the scene it was shown in.
        Line.Say(Packet.PacketId.SC_USER_FIRST_PURCHASE_PACKAGE);
        Loop.Pass(0.1);
        Assert.NotNull(Scene.Find("BtnNewFirstPurchase"));
        EnterLobby();
        Assert.Null(Scene.Find("BtnNewFirstPurchase"));
    }

    /// <summary>
    /// Zero chips still carry a plus sign and may be shared, while a loss has its own wording and
    /// no share button.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "ได้รับ +0 ชิป", true)]
    [InlineData(-1500, 4, "เล่นเสีย -1,500 ชิป", false)]
    public void It_tells_what_the_last_visit_of_a_table_brought(long chips, int games, string text, bool canShare)
    {
        Game.UpdateResultChip(chips);
        for (var i = 0; i < games; i++)
            Game.UpdateResultGames();
        EnterLobby();
        Assert.Equal((text, $"จำนวนการเล่นเกม : {games} ครั้ง"), (Text("TextChip"), Text("TextGames")));
        Assert.Equal(canShare, Scene.Find("Share") is not null);
        // Closing the result must leave the count at 0 behind it, and the second entry checks that
        // the same visit is not told twice.
        Input.KeyDown(Key.Escape, default);
        Loop.Pass(0.1);
        Assert.Null(Scene.Find("CanvasResult"));
        Assert.Equal(0, Game.GetResultGames());
        EnterLobby();
        Assert.Null(Scene.Find("CanvasResult"));
    }

    /// <summary>On a busy machine frames take as long as they like; the last one given goes on.</summary>
    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(0.12)]
    [InlineData(0.3, 0.3, 0.2, 0.05)]
    public void The_games_come_in_behind_what_a_visit_brought_and_never_go_again(params double[] frames)
    {
        using var canvas = new OffscreenCanvas(1280, 720);
        Game.UpdateResultGames();
        // The scene is loaded directly, as the loop below has to step and look at each frame from
        // the first one on.
        Scene.Load("Lobby");
        var (first, last) = (false, false);
        for (var (frame, time) = (0, 0.0); time < 2; frame++)
        {
            // Once the list is used up its last length repeats: 0.3, 0.3 and 0.2 make 0.8 s, and
            // steps of 0.05 s fill the rest of the two seconds.
            var seconds = frames[Math.Min(frame, frames.Length - 1)];
            time += seconds;
            Loop.Frame(seconds, canvas.Canvas);
            using var image = canvas.Snapshot();
            using var pixels = SKBitmap.FromImage(image);
            // Here first and last still tell what the frame before showed, so a game that was
            // green then and is not now fails; only afterwards do they take this frame's colours.
            Assert.False(first && !IsGreen(80, 300) || last && !IsGreen(1050, 385), $"A game has gone after {time:0.00} s");
            (first, last) = (IsGreen(80, 300), IsGreen(1050, 385));

            // Their grounds are; the evening behind them is violet.
            bool IsGreen(int x, int y) => pixels.GetPixel(x, y) is var colour && colour.Green > colour.Red;
        }
        Assert.True(first && last);
    }

    /// <summary>
    /// Each of these is wider in proportion than 1280 by 720, which is 1.78 to 1: they run from
    /// 1.83 for 1598 by 873 to 2.37 for 2560 by 1080.
    /// </summary>
    [Theory]
    [InlineData(1598, 873)]
    [InlineData(1366, 705)]
    [InlineData(1440, 720)]
    [InlineData(2560, 1080)]
    public void In_a_wider_window_nothing_comes_closer_together(int width, int height)
    {
        EnterLobby();
        var before = Gap();
        Screen.Fit(width, height);
        var wide = Gap();
        // The usual size comes back before the assertion, so that a failure does not leave the
        // wide screen to the tests that follow.
        Screen.Fit(1280, 720);
        Assert.True(wide > before - 0.1f, $"{wide} instead of {before}");

        // The lights on the river belong to the right edge, the buttons to the left.
        static float Gap() => Scene.Find("Lamps")!.ScreenMiddle.X - Scene.Find("bag")!.ScreenMiddle.X;
    }

    /// <summary>
    /// For NINEK the limit of 10,000,000 is itself enough and one chip less is not; KANG asks at
    /// 5,000,000 already.
    /// </summary>
    [Theory]
    [InlineData(Game.PlayGame.NINEK, 10_000_000, true)]
    [InlineData(Game.PlayGame.NINEK, 9_999_999, false)]
    [InlineData(Game.PlayGame.KANG, 5_000_000, true)]
    public void Who_wins_a_lot_is_asked_for_a_rating_but_not_every_day(Game.PlayGame game, long chips, bool asks)
    {
        Visit();
        Assert.Equal(asks, Scene.Find("CanvasRateUs") is not null);
        // Each date builds on the one before, so the visits lie at 0, 2 and 3.1 days: after two
        // days it is too early to ask again, and after 3.1 it is not.
        Clock.SetDate(Clock.Utc.AddDays(2));
        Visit();
        Assert.Null(Scene.Find("CanvasRateUs"));
        Clock.SetDate(Clock.Utc.AddDays(1.1));
        Visit();
        Assert.Equal(asks, Scene.Find("CanvasRateUs") is not null);

        void Visit()
        {
            Game.UpdateResultChip(chips);
            Game.UpdateResultGames();
            EnterLobby(game);
            // The rating is looked for only after OK has answered what the visit brought.
            Press("OK");
        }
    }

    [Fact]
    public void The_back_key_closes_what_is_open_and_never_leaves()
    {
        EnterLobby();
        Back();
        Assert.NotNull(Scene.Find("CanvasSettings"));
        // The dialog lies over the settings, and one press of the key may close the topmost window
        // only.
        Game.ShowDialog("?");
        Back();
        Assert.Equal((false, true), (Scene.Find("CanvasDialog") is not null, Scene.Find("CanvasSettings") is not null));
        Back();
        Assert.Null(Scene.Find("CanvasSettings"));
        Assert.Null(Scene.Find("Block"));
        // With a room window open the key closes just that; it must not bring up the settings, as
        // it does in an empty lobby.
        Press("HILO");
        Back();
        Assert.Equal((true, true), (Scene.Find<UIRoom>() is null, Scene.Find("CanvasSettings") is null));

        // A window that was opened from the menu lies over it.
        Press("Menu");
        Popups.Here!.Open("CanvasSettings");
        Back();
        Assert.Equal((true, true), (Scene.Find("CanvasSettings") is null, Scene.Find<UILobby>()!.MenuIsOpen));
        Back();
        Assert.Equal((true, false), (Scene.Find("CanvasSettings") is null, Scene.Find<UILobby>()!.MenuIsOpen));

        static void Back()
        {
            Input.KeyDown(Key.Escape, default);
            Loop.Pass(0.1);
        }
    }

    [Fact]
    public void Beginners_begin_with_the_tutorial_and_see_no_news()
    {
        Preferences.Delete("tutorial");
        // Clearing NewsReady before the entry makes a difference in AlreadyShowNews come from the
        // level and not from news that were ready earlier.
        Game.GameNews.NewsReady = false;
        Be(level: 2);
        Game.UpdateResultGames();
        EnterLobby();
        Assert.Equal((0, false), (Preferences.GetInt("tutorial"), Game.AlreadyShowNews));
        Assert.Null(Scene.Find("CanvasResult"));
        Game.GameNews.NewsReady = false;
        Press("bell");
        Assert.True(Game.AlreadyShowNews);   // who asks for them gets them
        // The bell has just set this flag, so without clearing it the last assertion would hold
        // even if the lobby showed no news at level 5.
        Game.AlreadyShowNews = false;
        Be(level: 5);
        EnterLobby();
        Assert.Equal((7, true), (Preferences.GetInt("tutorial"), Game.AlreadyShowNews));
    }

    [Fact]
    public void The_menu_reminds_of_an_account_that_is_not_bound()
    {
        EnterLobby();
        Assert.NotNull(Scene.Find("Notice"));
        // The second of the three flags is still false, and the notice goes all the same.
        Game.Me.SetBindStatus(true, false, true);
        EnterLobby();
        Assert.Null(Scene.Find("Notice"));
    }

    [Fact]
    public void Without_its_pictures_it_waits_for_them_or_gives_up_in_words()
    {
        Game._BundleLoader = new Trials.LocalBundles { Preloaded = false };
        EnterLobby();
        Assert.NotNull(Scene.Find<UILobby>());

        var nothing = new Trials.LocalBundles { Preloaded = false };
        // Pictures that are merely not loaded yet are waited for, as above; a bundle that cannot
        // be had at all ends in the dialog.
        nothing.Missing.Add("lobby_th");
        Game._BundleLoader = nothing;
        EnterLobby();
        Assert.Equal("การรับข้อมูลล้มเหลว", DialogText);
        // A message that arrives while the dialog stands must not keep OK from leading to the
        // login.
        Line.Say(Packet.PacketId.SC_USER_UPDATE_GOLD, w => w.WriteInt32(5));
        Press("OK");
        Assert.Equal("Login", Scene.Name);
    }

    [Fact]
    public void An_ad_holds_the_way_up_once()
    {
        var ads = new FakeAds();
        AdMobInterstitial.Setup(new("", "", use_firebase: false), 0);
        AdMobInterstitial.Enable = true;
        var opened = 0;
        Scene.Define("ChangeGame", () => { opened++; return new Node("Change"); });
        EnterLobby();
        Scene.Load("Lobby");
        Loop.Pass(0.1);
        // The scene was entered and loaded before, so the counter starts afresh and counts only
        // what ChangeGame leads to.
        opened = 0;
        Lobby.ChangeGame();
        Loop.Frame();
        Assert.Equal("Lobby", Scene.Name);
        var ad = ads.Shown!;
        // One ad may report several endings. Closed lets the player through, and the failure
        // reported after it must not open the scene a second time.
        foreach (var what in new[] { AdEvent.Opening, AdEvent.Closed, AdEvent.FailedToLoad })
        {
            ad.Report(what, "");
            Loop.Frame();
        }
        Assert.Equal(1, opened);

        // Who was sent somewhere else meanwhile stays there.
        Scene.Load("Lobby");
        Loop.Pass(0.1);
        Lobby.ChangeGame();
        Scene.Load("Login");
        Loop.Pass(0.1);
        ads.Shown!.Report(AdEvent.Closed);
        Loop.Pass(0.1);
        Assert.Equal(("Login", 1), (Scene.Name, opened));
    }

    /// <summary>
    /// The cases differ in the user's id alone, both being of level 10.
    /// </summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(8, false)]
    public void An_ad_after_a_table_is_for_who_has_played_there(int user, bool shows)
    {
        var ads = new FakeAds();
        AdMobInterstitial.Setup(new("", "", use_firebase: false), 0);
        SceneLobby.EnableAds();
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = user, Level = 10 });
        EnterLobby();
        Assert.Equal(shows, ads.Shown is not null);
    }

    [Fact]
    public void The_console_speaks_to_the_server_only()
    {
        EnterLobby();
        Line.Say(Packet.PacketId.SC_OPEN_GM_CMD);
        Loop.Pass(0.1);
        Scene.Find("InputField")!.Get<TextField>()!.Text = "help";
        // This empties the record of sent messages, so that the next call returns what the button
        // sent and nothing from the entry.
        Sent();
        Press("Send");
        // 68 65 6C 70 are the letters of "help" and 00 ends the text.
        Assert.StartsWith("160:FF68656C7000", Sent());
    }

    [Fact]
    public void A_touch_on_the_open_menu_leaves_it_open_and_one_beside_it_does_not()
    {
        EnterLobby();
        Press("Menu");
        // A second lets the menu arrive at its place, as a touch during its way could land beside
        // it.
        Loop.Pass(1);
        Touch(620);
        Assert.True(Scene.Find<UILobby>()!.MenuIsOpen);
        Touch(0);
        Assert.False(Scene.Find<UILobby>()!.MenuIsOpen);

        static void Touch(float x)
        {
            Input.PointerDown(x, 0);
            Input.PointerUp(x, 0);
            Loop.Pass(0.5);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_notice_leaves_the_balance_free(bool windowHasClosed)
    {
        EnterLobby();
        // A notice left from the entry would be found instead of the one this test asks for.
        Scene.Find<UINotifyMsg>()?.Node.RemoveNow();
        if (windowHasClosed)
        {
            Popups.Here!.Show("CanvasSettings");
            Loop.Pass(1);
            Popups.Here.Hide("CanvasSettings");
        }
        Game.ShowNotify("?");
        for (var frame = 0; frame < 60; frame++)
        {
            Loop.Frame();
            var (notice, balance) = (Scene.Find("UINotifyMsg/BackGround")!, Scene.Find("Chip")!);
            // Boxes count downwards and nodes upwards, hence the minus signs. The notice's upper
            // edge has to stay below the balance's lower edge in each of the 60 frames, as it may
            // move.
            Assert.True(notice.ToScreen(new(0, -notice.Box.Top)).Y < balance.ToScreen(new(0, -balance.Box.Bottom)).Y);
        }
    }

    [Fact]
    public void The_arrow_below_the_offers_leads_to_more_of_them()
    {
        EnterLobby();
        var list = Scene.Find("BTN")!.GetAbove<ScrollArea>()!;
        Click(Scene.Find<OfferColumn>()!.Node.Find("More/Down")!);
        Loop.Pass(1);
        // The arrow lies among the offers, so the click has to scroll the list without opening the
        // window of an offer.
        Assert.Equal((false, true), (Popups.Here!.AnyOpen, list.Offset > 150));
    }

    [Fact]
    public void The_name_below_a_button_is_a_part_of_it()
    {
        EnterLobby();
        foreach (var name in new[] { "friends", "shop", "cup", "calendar", "bag" })
            Assert.Same(Scene.Find(name)!.GetBelow<Button>(), Input.Hit(Scene.Find(name)!.Find("Text")!.ScreenMiddle));
    }

    /// <summary>It would hit the veil behind, and close the window.</summary>
    [Fact]
    public void No_touch_goes_through_a_window()
    {
        EnterLobby();
        foreach (var name in new[]
        {
            "Settings", "SettingsLanguage", "HowToPlay", "RateUs", "OtherGames", "News", "Profile", "EditName", "VIPBenefit", "Redeem", "Ranking", "Donate", "DonateInput", "Shop", "Message",
            "Room", "RoomHilo", "RoomChicken", "SelectRoom", "LottoStock", "ProgressiveIap", "PiggyBank", "FirstPurchase", "LastDance", "FreeChip", "Tournament", "QuickTournamentRanking",
        })
        {
            var canvas = Popups.Here!.Show("Canvas" + name)!;
            Loop.Pass(1);
            var window = canvas.FindBelow("Window")!;
            // From 0.02 in steps of 0.06 there are 17 points each way up to 0.98, so 289 touches
            // are tried on each window, none of them right on its edge.
            for (var x = 0.02f; x < 1; x += 0.06f)
                for (var y = 0.02f; y < 1; y += 0.06f)
                {
                    var hit = Input.Hit(window.ToScreen(new(window.Box.Left + x * window.Box.Width, -window.Box.Top - y * window.Box.Height)));
                    Assert.True(hit?.Node.Root == canvas, $"{name} at {x:0.00} {y:0.00}");
                }
            Popups.Here.Hide(canvas);
        }
    }
}
