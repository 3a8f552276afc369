using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.Packet.PacketId;

namespace Velmora.Tests;

/// <summary>The pages about oneself and the best: names, codes, VIP levels, rankings, donations.</summary>
public class ProfileTests : LobbyTest
{
    public ProfileTests()
    {
        EnterLobby();
        Sent();
    }

    static void Open(string window)
    {
        Popups.Here!.Open(window);
        Loop.Pass(0.4);
    }

    static WritingField Field(string path) => Scene.Find(path)!.Get<WritingField>()!;

    [Fact]
    public void The_bag_opens_at_its_items()
    {
        UIUserProfile.OpenBag();
        Loop.Pass(0.4);
        Assert.True(Scene.Find("CanvasProfile/Window/Tab2")!.GetBelow<Toggle>()!.On);
        Popups.Here!.Close(Scene.Find("CanvasProfile")!);
        Open("CanvasProfile");
        Assert.True(Scene.Find("CanvasProfile/Window/Tab0")!.GetBelow<Toggle>()!.On);
    }

    /// <summary>What was rented again stays longer, and is one thing.</summary>
    [Fact]
    public void Gifts_are_counted_as_the_bag_shows_them()
    {
        Game.Me.Inv = [new() { ItemID = 1001, Quantity = 2, IsRent = true, ExpireTime = Clock.Local.AddDays(14) }, new() { ItemID = 2001, Quantity = 3 }];
        Open("CanvasProfile");
        Assert.Equal("4", Scene.Find("CanvasProfile/Window/UserProfile/Gift/Amount")!.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void Each_part_of_a_record_stands_under_its_name()
    {
        Game.GetUser()!.UserUpdateInfo(new()
        {
            ScoreTong = 21, ScoreStraightFlush = 22, ScoreXian = 23, ScoreStraight = 24, ScoreFlush = 25, TrophySilver = 26, TrophyGold = 27, GameWin = 28, PlayCount = 29, HighChip = 30, HighWinChip = 31,
        });
        Open("CanvasProfile");
        Check();
        Popups.Here!.Hide("CanvasProfile");
        var info = Scene.Add(UIPlayerInfo.Template()).GetBelow<UIPlayerInfo>()!;
        info.SetData(Game.Me);
        info.SwitchMode();
        Check();

        static void Check()
        {
            var texts = Scene.FindAll<Label>().ConvertAll(static label => label.Text);
            Assert.Equal(["21", "22", "23", "24", "25", "26", "27", "28", "29", "30", "31"],
                new[] { "ตอง", "เรียงสี", "เซียน", "เรียง", "สี", "ถ้วยเงิน", "ถ้วยทอง", "จำนวนที่ชนะ", "จำนวนที่เล่น", "ชิปสูงสุด", "ชนะสูงสุด" }.Select(part => texts[texts.IndexOf(part) + 1]));
        }
    }

    [Fact]
    public void The_VIP_page_tells_what_the_next_level_takes()
    {
        (Game.Me.VIPLevel, Game.Me.VIPExp, Game.Me.VIPExpNextLevel, Game.Me.VIPWinExp, Game.Me.VIPWinExpMax) = (3, 3_650, 5_000, 120, 500);
        Open("CanvasVIPBenefit");
        var texts = Scene.Find("CanvasVIPBenefit/Window")!;
        Assert.Equal(("3650 / 5000", "120 / 500"), (texts.Find("Points/Text")!.Get<Label>()!.Text, texts.Find("Win/Amount")!.Get<Label>()!.Text));
        Assert.Contains(Scene.FindAll<Label>(), static label => label.Text == "สะสมอีก <color=#ffd75e><b>1350</b></color> แต้ม");
    }

    [Theory]
    [InlineData("  ", "")]
    [InlineData(" Guest ", "")]
    [InlineData(" ภูผา ", "31:E0B8A0E0B8B9E0B89CE0B8B200")]
    public void A_new_name_is_one_that_differs(string typed, string sent)
    {
        Open("CanvasProfile");
        Click("CanvasProfile/Window/UserProfile/Edit");
        Loop.Pass(0.3);
        Field("CanvasEditName/Window/Name").Text = typed;
        Sent();
        Click("CanvasEditName/Window/OK");
        Assert.Equal(sent, Sent());
        Assert.Equal(sent == "", Popups.Here!.IsOpen("CanvasEditName"));
    }

    [Fact]
    public void Who_has_written_his_name_goes_on_with_the_keys()
    {
        Open("CanvasProfile");
        Click("CanvasProfile/Window/UserProfile/Edit");
        Loop.Pass(0.3);
        Input.TextTyped("ภูผา");
        Input.KeyDown(Key.Return);
        Loop.Frame();
        Assert.False(Popups.Here!.IsOpen("CanvasEditName"));
        Input.KeyDown(Key.Escape);
        Loop.Frame();
        Assert.False(Popups.Here.AnyOpen);
    }

    [Fact]
    public void The_name_that_was_chosen_last_is_no_new_one()
    {
        Open("CanvasEditName");
        Field("CanvasEditName/Window/Name").Text = "ภูผา";
        Click("CanvasEditName/Window/OK");
        (Game.Me.FirstName, Game.Me.FirstNameChange) = ("ภูผา", 1);
        Open("CanvasEditName");
        Assert.False(Scene.Find("CanvasEditName/Window/OK")!.Get<Button>()!.Enabled);
        Assert.Equal("ต้องใช้ 10 โกลด์ เพื่อเปลี่ยนชื่อ", Text("CanvasEditName/Window/Note"));
    }

    [Fact]
    public void A_code_is_tested_while_it_is_typed_and_forgotten_when_it_was_sent()
    {
        Game.EventCode = "52719";
        Open("CanvasRedeem");
        var claim = Scene.Find("CanvasRedeem/Window/ClaimEvent")!;
        Assert.True(claim.Get<Button>()!.Enabled);
        Field("CanvasRedeem/Window/Event/Field").Text = "5271x";
        Loop.Pass(0.1);
        Assert.False(claim.Get<Button>()!.Enabled);
        Field("CanvasRedeem/Window/Event/Field").Text = "52718";
        Loop.Pass(0.1);
        Click(claim);
        Assert.Equal("113:353237313800", Sent());
        Assert.Equal("", Game.EventCode);

        // A code from a link is the only copy: without a line it stays.
        Game.EventCode = "11111";
        Field("CanvasRedeem/Window/Event/Field").Text = "11111";
        Loop.Pass(0.1);
        TestLine.Answers = false;
        Line.HangUp();
        Loop.Frame();
        Click(claim);
        Assert.Equal("11111", Game.EventCode);
    }

    [Theory]
    [InlineData("button")]
    [InlineData("Return")]
    [InlineData("Escape")]
    public void The_next_code_can_be_typed_once_the_answer_was_closed(string by)
    {
        Open("CanvasRedeem");
        Type("11111");
        Click("CanvasRedeem/Window/ClaimEvent");
        Type("2");
        Line.Say(SC_DIALOG, static w => w.WriteString("ไม่พบโค้ดนี้"));
        Type("3");
        if (by == "button")
            Click("CanvasDialog/Window/OK");
        else
            Input.KeyDown(Enum.Parse<Key>(by));
        Loop.Pass(0.1);
        Assert.True(DialogText is null && Popups.Here!.IsOpen("CanvasRedeem"));
        Type("52719");
        Assert.Equal("52719", Field("CanvasRedeem/Window/Event/Field").Text);

        static void Type(string text)
        {
            Input.TextTyped(text);
            Loop.Pass(0.5);
        }
    }

    /// <summary>Each step is a digit, a key, a press on a box ("#2") or a paste ("+").</summary>
    [Theory]
    [InlineData("5 2 7 1 #0 9", "52719")]
    [InlineData("5 #3 2 Home 7 Left Backspace #0 #0 Delete 1", "521")]
    [InlineData("5 2 7 1 9 #2 ๓", "3")]
    [InlineData("5 2 Left +", "52719")]
    public void A_digit_comes_into_the_marked_box(string steps, string code)
    {
        Open("CanvasRedeem");
        WritingField.Clipboard = " 52-719\r\n";
        foreach (var step in steps.Split(' '))
        {
            if (step[0] == '#')
                Click($"CanvasRedeem/Window/Event/Digit{step[1]}");
            else if (step == "+")
                Input.KeyDown(Key.V, KeyModifiers.Control);
            else if (Enum.TryParse<Key>(step, out var key) && step.Length > 1)
                Input.KeyDown(key);
            else
                Input.TextTyped(step);
            Loop.Pass(0.1);
        }
        Assert.Equal(code, Field("CanvasRedeem/Window/Event/Field").Text);
        for (var i = 0; i < 5; i++)
            Assert.Equal(i == code.Length, Scene.Find($"CanvasRedeem/Window/Event/Digit{i}")!.Get<Panel>()!.Material == Look.FieldFocused);
    }

    [Theory]
    [InlineData("12345abcDE", "A1B2C3D4", true)]
    [InlineData("12345abcDG", "A1B2C3D4", false)]
    public void A_reward_code_has_two_parts(string first, string second, bool sound)
    {
        Open("CanvasRedeem");
        Field("CanvasRedeem/Window/Second").Text = second;
        Loop.Pass(0.1);
        Assert.False(Scene.Find("CanvasRedeem/Window/ClaimCode")!.Get<Button>()!.Enabled);
        Field("CanvasRedeem/Window/First").Text = first;
        Loop.Pass(0.1);
        Click("CanvasRedeem/Window/ClaimCode");
        Assert.Equal(sound ? "รหัสของรางวัลแลกในเกมไม่ได้ค่ะ" : null, DialogText);
    }

    [Theory]
    [InlineData(0, 0, 0, 1, "0 / 0")]
    [InlineData(5, 10, 100, 1, "10 / 100")]
    [InlineData(6, 10, 100, 2, "10 / 100")]
    [InlineData(15, 90, 100, 3, "90 / 100")]
    [InlineData(15, 0, 0, 3, "คุณอยู่ในระดับวีไอพีสูงสุดแล้ว")]
    [InlineData(15, 100, 100, 3, "คุณอยู่ในระดับวีไอพีสูงสุดแล้ว")]
    public void The_VIP_page_is_that_of_the_own_level(int level, int points, int needed, int page, string text)
    {
        (Game.Me.VIPLevel, Game.Me.VIPExp, Game.Me.VIPExpNextLevel) = (level, points, needed);
        Open("CanvasVIPBenefit");
        Assert.Equal(text, Text("CanvasVIPBenefit/Window/Points/Text"));
        Assert.Equal(level < 15, Scene.Find("CanvasVIPBenefit/Window/Next") is { Shown: true });
        Assert.True(Scene.Find($"CanvasVIPBenefit/Window/Levels/{page * 5}")!.Shown);
        Click("CanvasVIPBenefit/Window/Previous");
        Assert.True(Scene.Find($"CanvasVIPBenefit/Window/Levels/{(page == 1 ? 15 : page * 5 - 5)}")!.Shown);
    }

    [Fact]
    public void Rankings_are_asked_for_once_a_week_and_not_without_end()
    {
        Game.ClearRanking();
        Game.Ranking_AllGame_NextUpdate = Game.Ranking_AllMaxChip_NextUpdate = default;
        Open("CanvasRanking");
        Assert.Equal("32: 33: 34:", Sent());
        for (var i = 0; i < 20; i++)
        {
            Say(SC_USER_RESPONE_NINEK_MAXIMUM_CHIP, 0);   // allows the next question before the time for it is told
            Loop.Pass(0.1);
        }
        Assert.Equal("", Sent());
        var list = Scene.Find("CanvasRanking")!.GetBelow<LiveList<Ranked>>()!;
        Loop.Pass(0.4);
        Assert.True(list.Waits && list.Node.Find("Wait")!.Opacity == 1);
        Say(SC_USER_RESPONE_ALL_MAXIMUM_CHIP, 4);
        Say(SC_USER_RESPONE_CHICHEN_MAXIMUM_CHIP, 0);
        Assert.Equal(["104"], Scene.Find("CanvasRanking")!.GetBelow<LiveList<Ranked>>()!.Rows.Select(static row => row.Node.Name));
        Game.Ranking_AllGame_NextUpdate = Clock.Local.AddDays(2);
        Loop.Pass(0.1);
        Click("CanvasRanking/Window/Pass");
        Click("CanvasRanking/Window/Present");
        Click("CanvasRanking/Window/Pass");
        Assert.Equal("34:", Sent());

        // Each group of VIP levels has rankings of its own. Who rises within his own keeps them.
        Rise(2);
        Assert.Equal("32: 33: 34:", Sent());
        Say(SC_USER_RESPONE_ALL_MAXIMUM_CHIP, 4);
        Rise(3);
        Assert.Equal(("", 4), (Sent(), Game.Ranking_UserDataAll!.Count));

        // So may another player be of another one.
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 8 });
        Assert.True(Game.Ranking_UserDataAll is null && Game.Ranking_AllGame_NextUpdate < Clock.Local);

        void Rise(int level)
        {
            Line.Say(SC_USER_UPDATE_VIP, w => { w.WriteUInt8(level); w.WriteInt32(0); });
            Loop.Pass(6);
        }
    }

    [Fact]
    public void Rankings_that_are_opened_again_show_what_was_won_meanwhile()
    {
        (Game.Ranking_AllGame_NextUpdate, Game.Ranking_AllMaxChip_NextUpdate) = (Clock.Local.AddDays(2), Clock.Local.AddMinutes(5));
        Open("CanvasRanking");
        Popups.Here!.Hide("CanvasRanking");
        Assert.Equal("", Sent());
        Game.Ranking_AllMaxChip_NextUpdate = Clock.Local;
        Open("CanvasRanking");
        Assert.Equal("32: 33: 34:", Sent());
    }

    void Say(Packet.PacketId id, int players)
    {
        Line.Say(id, w =>
        {
            if (id == SC_USER_RESPONE_ALL_MAXIMUM_CHIP)
            {
                w.WriteUInt32(300);
                w.WriteUInt32(0);
            }
            w.WriteUInt8(players);
            for (var i = 1; i <= players; i++)
            {
                w.WriteUInt32(100 + i);
                for (var text = 0; text < 5; text++)
                    w.WriteString("x");
                w.WriteUInt64(1000 - i);
            }
            for (var i = 0; i < players; i++)
                w.WriteUInt8(1);
        });
        Loop.Frame();
    }

    [Fact]
    public void A_new_name_leads_to_the_title_screen_but_not_away_from_a_table()
    {
        Scene.Define("GameKang", static () => new Node("Table"));
        Scene.Load("GameKang");
        Loop.Frame();
        Rename("ภูผา");
        Assert.Equal(("GameKang", "ภูผา"), (Scene.Name, Game.Me.FirstName));
        EnterLobby();
        Rename("มะลิ");
        Assert.Equal("Login", Scene.Name);

        static void Rename(string name)
        {
            GameNetwork.GetRemote()!.DoUserFirstNameChange(1, name, "", "");
            Click("CanvasDialog/Window/OK");
            Loop.Pass(0.1);
        }
    }

    [Theory]
    [InlineData(3_000_000, 1_000_000, 1_100_000)]
    [InlineData(10_000_000, 1_750_000, 2_000_000)]
    [InlineData(123_456_789, 15_932_099, 19_018_518)]
    public void A_donation_has_limits(long chips, long begins, long plus)
    {
        Game.Me.Chip = chips;
        UIDonateInput.Open();
        Loop.Pass(0.4);
        var amount = Field("CanvasDonateInput/Window/Amount");
        Assert.Equal($"{begins}", amount.Text);
        Click("CanvasDonateInput/Window/Plus");
        Assert.Equal($"{plus}", amount.Text);
        Type("500");
        Assert.Equal("1000000", amount.Text);
        Type("9000000");
        Assert.Equal($"{Math.Min(chips, 9_000_000)}", amount.Text);
        amount.Text = "";
        amount.Focus();
        Input.Focus = null;
        Assert.Equal("1000000", amount.Text);

        void Type(string text)
        {
            Click(amount.Node);
            Input.TextTyped(text);
            Loop.Frame();
            Assert.Equal(text, amount.Text);   // it takes the place of what was there, and nothing is corrected at a letter
            Input.Focus = null;
        }
    }

    [Fact]
    public void What_is_said_with_a_donation_wraps_inside_its_field()
    {
        Game.Me.Chip = 9_000_000;
        UIDonateInput.Open();
        Loop.Pass(0.4);
        var message = Field("CanvasDonateInput/Window/Message");
        Click(message.Node);
        Input.TextTyped(string.Concat(Enumerable.Repeat("ขอให้ทุกคนโชคดี", 8)));
        Loop.Frame();
        Assert.InRange(message.Edit.Layout.Lines, 2, 4);
        Assert.InRange(message.Edit.Layout.Width, 300, message.Node.Size.X);
        message.Edit.Home(all: true);
        Assert.InRange(message.Edit.CaretBox.Top, 0, 5);
    }

    [Fact]
    public void Nobody_stands_on_the_podium_before_the_donors_are_known()
    {
        var donate = Scene.Add(UIDonate.Template()).GetBelow<UIDonate>()!;
        Loop.Pass(0.4);
        Assert.Equal(0, Faces());
        donate.OnReceivedRanking([new() { first_name = "มะลิ", last_name = "", chip = 5_000_000 }]);
        Loop.Pass(1);
        Assert.Equal(1, Faces());
        donate.OnReceivedRanking([.. Enumerable.Range(1, 4).Select(static place => new User.DonateData { first_name = $"{place}", chip = 5_000_000 })]);
        Assert.Equal((3, 1), (Faces(), donate.Node.Find("Window/Ranking/List")!.Get<LiveList<Ranked>>()!.Rows.Count()));

        int Faces() => donate.Node.Find("Window/Ranking/Podium/Scene")!.Children.Count(static part => part is { Name: "Who", Active: true });
    }

    [Fact]
    public void Donors_that_a_lost_line_has_kept_are_asked_for_on_the_next_one()
    {
        Open("CanvasDonate");
        Assert.Equal("289: 288:", Sent());
        Line.HangUp();
        Loop.Pass(2);
        GameNetwork.GetRemote()!.DoUserData(new() { UserID = 7 });
        Loop.Pass(0.1);
        Assert.Contains("289: 288:", Sent());
    }

    [Fact]
    public void Who_has_too_little_cannot_donate()
    {
        Game.Me.Chip = 999_999;
        UIDonateInput.Open();
        Assert.Equal("ชิปไม่เพียงพอ", DialogText);
        Assert.Null(Scene.Find("CanvasDonateInput"));
        Game.Me.Chip = 1_000_000;
        UIDonateInput.Open();
        Assert.NotNull(Scene.Find("CanvasDonateInput"));
    }
}
