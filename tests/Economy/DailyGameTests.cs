/*
 * Plays the daily card game inside the running lobby, moving pointers and time by hand, and checks
 * what stands on the screen and what went to the server. A test first sets what the game reads at
 * its start, such as installed apps or preferences, then calls Open. It acts with Press, Click or
 * Pull and lets Loop.Pass run the animations before it looks. User, daily data, preferences and
 * store are static and shared between tests, so Dispose has to put them back.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>The daily card game, played with the pointer.</summary>
public class DailyGameTests : LobbyTest
{
    /// <summary>
    /// The initializer runs before the base constructor, and xUnit builds a new instance for each
    /// case, so the store is already open when the base class sets up.
    /// </summary>
    readonly SampleStore _store = SampleStore.Open();

    public override void Dispose()
    {
        SampleStore.Close();
        Game.Forget();
        // The count of showings outlives Game.Forget, so it is cleared separately; otherwise a
        // later test with a beginner would no longer be shown the cards.
        Preferences.Set("seen_daily", 0);
        base.Dispose();
    }

    /// <summary>Face down, as an experienced player meets it.</summary>
    void Open(long total = 1_000_000, int vip = 0, int level = 12, bool watched = false, bool bought = false)
    {
        Game.NewUser(new() { UserID = 7, Level = level, VIPLevel = vip, Chip = 5_000_000 });
        // User and data must be set before the lobby is entered, because entering is what brings
        // up the game. The four digits belong to the boxes; with the other two they make the six
        // cards on the table.
        DailyController.SetData("0525", "34", total, watched, bought);
        EnterLobby();
        Loop.Pass(0.5);
    }

    /// <summary>
    /// Boxes and cards both count their places from 0, so IsBox must tell them apart. Single throws
    /// when a place is missing or there twice.
    /// </summary>
    static DailyDropSlot Box(int place) => Scene.FindAll<DailyDropSlot>().Single(slot => slot.IsBox && slot.Place == place);
    static DailyDropSlot Card(int place) => Scene.FindAll<DailyDropSlot>().Single(slot => !slot.IsBox && slot.Place == place);

    /// <summary>
    /// Drags with one pointer in three moves, a frame after each, so that the game sees a path and
    /// not a jump. With letsGo false the pointer stays down at the target, and the test must lift
    /// it itself with the same pointer number.
    /// </summary>
    static void Pull(DailyDropSlot from, Vector2 to, int pointer = 0, bool letsGo = true)
    {
        Loop.Pass(0.5);
        var at = from.Node.ScreenPosition;
        Input.PointerDown(at.X, at.Y, pointer);
        for (var step = 1; step <= 3; step++)
        {
            // The float divisor gives 1/3, 2/3 and 1; whole numbers would give 0, 0 and 1.
            var way = Vector2.Lerp(at, to, step / 3f);
            Input.PointerMove(way.X, way.Y, pointer);
            Loop.Frame();
        }
        if (letsGo)
            Input.PointerUp(to.X, to.Y, pointer);
        Loop.Pass(0.5);
    }

    /// <summary>
    /// The target's position is read before the first half second passes, the start's after it, so
    /// the target should already lie still.
    /// </summary>
    static void Pull(DailyDropSlot from, DailyDropSlot to) => Pull(from, to.Node.ScreenPosition);

    /// <summary>
    /// A button that is missing counts the same as one that is disabled.
    /// </summary>
    static bool CanPress(string button) => Scene.Find(button)?.GetBelow<Button>() is { Enabled: true };

    /// <summary>
    /// Reads the last character of the sprite's name, so it tells what is visible, not what the
    /// server sent. An empty slot throws.
    /// </summary>
    static string Digits(params DailyDropSlot[] slots) => string.Concat(slots.Select(static slot => slot.Card!.Node.GetBelow<Picture>()!.Sprite!.Name[^1]));

    sealed class Apps(string installed) : INative
    {
        public string SystemLanguage => "";
        public int ApiLevel => 0;
        public string DeviceId => "";
        public string Clipboard { get; set; } = "";
        /// <summary>
        /// Cuts the 13 characters of the common prefix off and looks for the rest among the names
        /// given, which are separated by spaces. A shorter package name would throw.
        /// </summary>
        public bool IsAppInstalled(string package) => installed.Split(' ').Contains(package["com.lorvanta.".Length..]);
        public void Launch(string package) { }
        public void ShareText(string text, string subject, string label) { }
    }

    /// <summary>
    /// The sums add up by row: 1,000,000 + 500K + 50K + 50K = 1,600,000 in the first, and the super
    /// chip is 2000 times that, 3,200,000,000. The video's amount stays the same in all rows.
    /// </summary>
    [Theory]
    [InlineData(15, "pervaloth taskornth", "500K", "50K", "50K", 1_600_000, "3,200,000,000", "128:02504552564", "116:02")]
    [InlineData(0, "taskornth", "0", "0", "50K", 1_050_000, "2,100,000,000", "128:01", "116:01")]
    [InlineData(0, "", "0", "0", "0", 1_000_000, "2,000,000,000", "128:0000", "116:00")]
    public void The_total_grows_by_what_the_player_has(int vip, string apps, string bonus, string pervaloth, string taskornth, long total, string super, string told, string taken)
    {
        Phone.Native = new Apps(apps);
        Open(vip: vip);
        Assert.Contains(told, Sent());
        var sums = Scene.Find("Sums")!;
        string Of(string row) => sums.Children.Single(child => child.Find("Text")?.Get<Label>()?.Text.StartsWith(row) == true).Find("Chips")!.Get<Label>()!.Text;
        Assert.Equal((bonus, pervaloth, taskornth), (Of("ชิปโบนัส"), Of("Pervaloth"), Of("Taskornth")));
        Assert.Equal(total, DailyController._TotalChip);
        Press("Random");
        Loop.Pass(5);
        Assert.Equal($"{total:n0}", sums.Find("Total/Text")!.Get<Label>()!.Text);
        Assert.Equal((super, "+105,000"), (Scene.Find("SuperChip")!.Find("Amount")!.Get<Label>()!.Text, Scene.Find("Video")!.Find("Amount")!.Get<Label>()!.Text));
        Press("Home");
        Assert.Equal(taken, Sent().Split(' ')[0]);
        // Once the chips are taken home the game does not open again, and the bonuses are not
        // added to the total a second time.
        Assert.False(DailyController.DoOpen());
        Assert.Equal(total, DailyController._TotalChip);
    }

    [Fact]
    public void Four_cards_are_pulled_into_the_boxes_and_opened()
    {
        Open();
        Assert.True(CanPress("Random"));
        // The hand that shows how it works rests while nobody looks, and waits while a finger pulls.
        Input.PointerMove(0, 300);
        Loop.Pass(0.6);
        Assert.NotEqual(0, Scene.Find("Hand")!.Opacity);
        Input.PointerDown(0, 300, 1);
        // Pointer 1 rests on the table while pointer 2 holds a card over the box. Both stay down
        // for the two seconds of the loop, in which the hand must not come back.
        Pull(Card(0), Box(0).Node.ScreenPosition, pointer: 2, letsGo: false);
        for (var wait = 0; wait < 20; wait++)
        {
            Assert.Equal(0, Scene.Find("Hand")!.Opacity);
            Loop.Pass(0.1);
        }
        Input.PointerUp(0, 300, 1);
        Input.PointerUp(Box(0).Node.ScreenPosition.X, Box(0).Node.ScreenPosition.Y, 2);
        Pull(Card(1), Box(1));

        // Beside the boxes it returns, and one that lies there already changes places.
        Pull(Card(2), new Vector2(500, 200));
        Assert.NotNull(Card(2).Card);
        var (first, second) = (Box(0).Card, Box(1).Card);
        Pull(Box(0), Box(1));
        Assert.Equal((second, first), (Box(0).Card, Box(1).Card));

        // A second finger pulls nothing meanwhile.
        var held = Card(2).Card;
        // Pointer 0 keeps its card in the air while pointer 1 tries the next one. The card is let
        // go only below, so the attempt falls within the first pull.
        Pull(Card(2), Vector2.Zero, letsGo: false);
        Pull(Card(3), Box(3).Node.ScreenPosition, pointer: 1);
        Assert.Null(Box(3).Card);
        Input.PointerUp(Box(2).Node.ScreenPosition.X, Box(2).Node.ScreenPosition.Y);
        Loop.Pass(0.5);
        // All six cards must lie in some slot again: none is lost or left hanging when the pulls
        // overlap.
        Assert.True(held is not null && Scene.FindAll<DailyDropSlot>().Count(static slot => slot.Card is not null) == 6);

        // The release above may already have filled box 2, so only boxes that are still empty get
        // a card.
        for (var i = 2; i < 4; i++)
            if (Box(i).Card is null)
                Pull(Scene.FindAll<DailyDropSlot>().First(static slot => !slot.IsBox && slot.Card is not null), Box(i));
        Assert.True(CanPress("OpenCards") && Scene.Find("Random") is null);
        Press("OpenCards");
        Loop.Pass(0.7);
        Pull(Box(0), Card(0));   // it is too late for that
        Assert.NotNull(Box(0).Card);
        Loop.Pass(1.6);
        // The cards were swapped on the way and still read 0525 from left to right: the digits go
        // with the boxes, not with the cards pulled into them.
        Assert.Equal("0525", Digits(Box(0), Box(1), Box(2), Box(3)));
        Loop.Pass(1.5);
        Assert.NotNull(Scene.Find("SuperChip"));
    }

    [Fact]
    public void A_touch_opens_a_box_before_its_turn()
    {
        Open();
        Press("Random");
        Loop.Pass(0.55);
        Click(Box(2).Node);
        Loop.Pass(0.2);
        // Box 2 holds the third digit of 0525. Box 3, which nobody touched, must not show its 5
        // yet, or the test would only have waited for the usual order.
        Assert.Equal("2", Digits(Box(2)));
        Assert.NotEqual("5", Digits(Box(3)));
    }

    [Fact]
    public void Beginners_see_the_cards_five_times_and_can_cut_it_short()
    {
        // Five visits show the cards first and keep the button closed; on the sixth it is free at
        // once. Forget runs before each visit, so the count cannot rest on the game's memory.
        for (var time = 1; time <= 6; time++)
        {
            Game.Forget();
            Open(level: 9);
            Assert.Equal(time == 6, CanPress("Random"));
            Popups.Here!.Back();
            Scene.Load("ChangeGame");
            Loop.Pass(0.1);
        }
        // Sets the count back so that the showing runs again and the touch has something to cut
        // short.
        Preferences.Set("seen_daily", 0);
        Open(level: 9);
        Input.PointerDown(0, 150);
        Input.PointerUp(0, 150);
        Loop.Pass(1.4);
        Assert.True(CanPress("Random"));
        // Who is quicker than the hand that shows how it works needs no hand.
        Press("Random");
        Loop.Pass(0.8);
        Assert.Equal(0, Scene.Find("Hand")!.Opacity);
    }

    [Fact]
    public void The_music_returns_to_the_players_own_volume()
    {
        // Set before the game opens, so that it is the player's own value which has to be back
        // after the whole run.
        Preferences.Set(Const.SOUND_BGM, 0.35f);
        Open();
        Press("Random");
        Loop.Pass(12);
        Assert.Equal(0.35f, Game.GetSoundManager().MusicVolumn);
    }

    [Fact]
    public void A_super_chip_is_told_to_the_server_also_after_a_lost_line()
    {
        Open();
        Press("Random");
        Loop.Pass(5);
        // Reading what was sent also empties it, so the check below sees only what follows.
        Sent();
        Click(Scene.Find("SuperChip")!.Find("Button")!);
        Line.HangUp();
        Loop.Pass(0.1);
        // The store answers while the line is down, so the purchase cannot be reported yet.
        _store.Answer();
        Assert.DoesNotContain("120:", Sent());
        GameNetwork.GetRemote()?.DoUserData(new() { UserID = 7 });
        // 0 brings the error dialog and leaves the game open; the 1 that follows shows the amount
        // won.
        Scene.Find<IDailyGame>()!.OnPurchasedSuperChipFinish(0);
        Assert.Equal("เกิดข้อผิดพลาดระหว่างการทำรายการ", DialogText);
        Scene.Find<IDailyGame>()!.OnPurchasedSuperChipFinish(1);
        Loop.Pass(1);
        Assert.Equal("2,000,000,000", Scene.Find("Final")!.Find("Chips/Amount")!.GetBelow<Label>()!.Text);
        Loop.Pass(1.5);
        Assert.Null(Scene.Find("CanvasGameShow"));
    }

    /// <summary>What was bought at the sign-in is paid while the cards lie there, and the super chip itself brings a level.</summary>
    [Fact]
    public void A_new_vip_level_counts_in_what_is_not_sold_yet()
    {
        Phone.Native = new Apps("taskornth");
        Open();
        Rise(1);
        Press("Random");
        Loop.Pass(5);
        // 1,000,000 + 50K for the app + 20K for level 1, and 2000 times that. Level 3 brings 30K
        // in place of the 20K, not on top of it.
        Assert.Equal("1,070,000 2,140,000,000", Shown());
        Rise(3);
        Assert.Equal("1,080,000 2,160,000,000", Shown());
        Click(Scene.Find("SuperChip")!.Find("Button")!);
        _store.Answer();
        Rise(7);
        // Level 7 raises the bonus to 100K, so the total grows to 1,150,000. The super chip is
        // sold by now and stays at 1,080,000 × 2000.
        Assert.Equal("1,150,000 2,160,000,000", Shown());
        Scene.Find<IDailyGame>()!.OnPurchasedSuperChipFinish(1);
        Loop.Pass(1);
        Assert.Equal("2,160,000,000", Scene.Find("Final")!.Find("Chips/Amount")!.GetBelow<Label>()!.Text);

        static void Rise(int level)
        {
            GameNetwork.GetRemote()!.DoUserUpdateVIP(level, 0);
            Loop.Pass(0.7);
        }

        // The same sum stands in three places.
        static string Shown()
        {
            var sums = Scene.Find("Sums")!;
            var total = sums.Find("Total/Text")!.Get<Label>()!.Text;
            Assert.Equal($"รับ {total} ชิป", Text("Home"));
            Assert.Contains(total, Text("Bubble"));
            // A new level may change the numbers in the rows but must not add or drop a row.
            Assert.Equal(4, sums.Children.Count(static row => row.Find("Icon") is not null));
            return $"{total} {Scene.Find("SuperChip")!.Find("Amount")!.Get<Label>()!.Text}";
        }
    }

    /// <summary>Also when the answer to the purchase comes only now.</summary>
    [Fact]
    public void Who_has_bought_it_already_sees_what_was_paid()
    {
        // For a buyer the total is the amount already paid: it is shown as it is, without bonus or
        // factor, and neither the new level nor the late answer may change it.
        Open(total: 123_456_789, bought: true);
        GameNetwork.GetRemote()!.DoUserUpdateVIP(1, 0);
        Scene.Find<IDailyGame>()!.OnPurchasedSuperChipFinish(1);
        Loop.Pass(0.7);
        Assert.DoesNotContain("128:", Sent());
        Assert.Equal("123,456,789", Scene.Find("Final")!.Find("Chips/Amount")!.GetBelow<Label>()!.Text);
        Loop.Pass(2);
        Assert.Contains("116:00", Sent());
        Assert.Null(Scene.Find("CanvasGameShow"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Its_video_is_offered_once_a_day(bool watched)
    {
        Open(watched: watched);
        Press("Random");
        Loop.Pass(5);
        Assert.Equal((!watched, true), (CanPress("Video"), CanPress("SuperChip")));
    }

    [Fact]
    public void What_it_shows_stays_when_the_server_tells_it_anew()
    {
        Open();
        // Comes while the game is open. Digits and total must remain those from the start, or the
        // cards would not fit the sum shown.
        DailyController.SetData("9999", "99", 7, false, false);
        Press("Random");
        Loop.Pass(2.2);
        Assert.Equal("0525", Digits(Box(0), Box(1), Box(2), Box(3)));
        Loop.Pass(3);
        Assert.Equal("รับ 1,000,000 ชิป", Text("Home"));
    }
}
