/*
 * Tests how the client signs in, loses its connection and comes back, with the test playing the
 * server through TestLine. A test sets TestLine.Answers to let attempts through or fail, queues
 * messages with Say and cuts the line with HangUp, then runs Loop.Frame or Loop.Pass so that the
 * client can react. The outcome is read from TestLine.All, where an attempt adds itself on
 * creation, from the packets in Sent, and from the dialogs and the scene. All and Answers are
 * static, so the lines of one test share them.
 */
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Client.Packet.PacketId;

namespace Velmora.Tests;

public class SignInTests : ClientTest
{
    /// <summary>
    /// Skips one byte and seven strings of the login packet and returns the byte behind them. The
    /// tests find 0 there on a first sign-in and 1 on a line opened after a loss. Assert.Single
    /// also demands that the line carried exactly one CS_LOGIN. Fields have no names on the wire,
    /// so the reads must keep the order in which they were written.
    /// </summary>
    static int Status(TestLine line)
    {
        var r = new PacketReader(Assert.Single(line.Sent, s => s.Id == (int)CS_LOGIN).Body);
        r.ReadUInt8();
        for (var i = 0; i < 7; i++)
            r.ReadString();
        return r.ReadUInt8();
    }

    /// <summary>
    /// Seconds of silence, as the test that uses them shows: a ping has gone out by 5.2 s but not
    /// by 4.9 s, and a new connection is there 15.3 s after the server's last word but not after
    /// 14.8 s.
    /// </summary>
    static void PingConfig(PacketWriter w)
    {
        w.WriteUInt16(5);
        w.WriteUInt16(10);
        w.WriteUInt16(15);
    }

    [Fact]
    public void A_first_sign_in_that_fails_is_not_repeated()
    {
        Scene.Load("Login");
        Loop.Frame();
        Open(ScreenRecorder.New());
        TestLine.Answers = false;
        Game.DoLogin("g2");
        Loop.Pass(10);
        Assert.Single(TestLine.All);
        Assert.Equal("ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้", DialogText);
        Assert.Contains(ScreenRecorder.Calls, c => c.Name == "ClearLoginWait");
    }

    [Fact]
    public void A_loss_is_followed_by_four_attempts_and_a_question()
    {
        var line = SignIn();
        Assert.Equal(0, Status(line));
        line.Say(SC_PING_TIME);
        TestLine.Answers = false;
        line.HangUp();
        Loop.Pass(6);
        // The line that was lost plus four failed attempts, and within these six seconds the
        // client stops and asks. OK then opens the sixth line.
        Assert.Equal(1 + 4, TestLine.All.Count);
        Assert.StartsWith("ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้\n", DialogText);

        TestLine.Answers = true;
        Scene.Find<UIDialog>()!.OkButton();
        Loop.Pass(1);
        Assert.Equal(6, TestLine.All.Count);
        Assert.Equal(1, Status(TestLine.Last));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_server_that_hangs_up_on_every_sign_in_is_asked_with_pauses_and_not_for_ever(bool letsIn)
    {
        SignIn();
        for (var i = 0; i < 100; i++)
        {
            if (letsIn && TestLine.Last.Connected)
                TestLine.Last.Say(SC_USER_DATA, static w => w.WriteData(new byte[400]));
            TestLine.Last.HangUp();
            Loop.Pass(0.1);
            // A round lasts 0.1 s and the division drops the remainder, so rounds 0 to 9 allow 2
            // lines, rounds 10 to 19 allow 3, and so on. An attempt without a pause would break
            // the bound in the first rounds. HangUp does nothing on a line that is already down.
            Assert.InRange(TestLine.All.Count, 1, 2 + i / 10);
        }
        Assert.Equal(1 + 4, TestLine.All.Count);
        Assert.StartsWith("ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้\n", DialogText);
    }

    [Fact]
    public void The_server_is_told_which_device_signs_in()
    {
        // Needed because the next assertion would hold for an empty id, which any text contains.
        Assert.NotEmpty(Game._LoginData.ClientId);
        Assert.Contains(Game._LoginData.ClientId, System.Text.Encoding.UTF8.GetString(SignIn().Sent[0].Body));
    }

    [Theory]
    [InlineData(SC_DIALOG)]
    [InlineData(SC_DIALOG_ERROR)]
    [InlineData(SC_FORCE_UPDATE)]
    public void Who_is_refused_with_a_dialog_can_sign_in_again(Packet.PacketId refusal)
    {
        // The recorder has to be open before the refusal arrives, or the call to ClearLoginWait
        // would go unrecorded.
        Open(ScreenRecorder.New());
        SignIn().Say(refusal, w => w.WriteString("x"));
        Loop.Frame();
        Assert.Contains(ScreenRecorder.Calls, c => c.Name == "ClearLoginWait");
    }

    [Fact]
    public void A_loss_that_the_server_announced_leads_back_to_the_login()
    {
        var line = SignIn();
        line.Say(SC_DIALOG_ERROR, w => w.WriteString("ปิดปรับปรุง"));
        line.HangUp();
        Loop.Pass(3);
        Assert.Single(TestLine.All);
        Assert.Equal(("Login", "ปิดปรับปรุง"), (Scene.Name, DialogText));
        Assert.Null(GameNetwork.GetRemote());

        // The announcement counts for that connection only.
        var next = SignIn();
        next.Say(SC_PING_TIME);
        next.HangUp();
        Loop.Pass(1.5);
        // Two sign-ins and one attempt to reconnect. Had the earlier announcement still counted,
        // the count would have stayed at 2.
        Assert.Equal(3, TestLine.All.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Questions_and_offers_go_with_their_player_and_what_he_was_told_stays(bool signedInElsewhere)
    {
        var line = SignIn();
        line.Say(SC_DIALOG, static w => w.WriteString("ข่าว"));
        line.Say(SC_DIALOG_CODE, static w => w.WriteUInt8(Const.DIALOG_CODE_NOT_ENOUGH_GOLD));
        Loop.Frame();
        UIQuickTourPackageA.Open();
        Game.TourNotify(600);
        Scene.Load("Lobby");
        Loop.Frame();
        Assert.Equal((2, true, true), Open());

        if (signedInElsewhere)
        {
            line.Say(SC_DIALOG_ERROR, static w => w.WriteString("บัญชีนี้เข้าเล่นจากที่อื่น"));
            line.HangUp();
            Loop.Pass(0.1);
        }
        else
        {
            TestLine.Answers = false;
            line.HangUp();
            Loop.Pass(6);
            // The third dialog is the question that follows the failed attempts; closing it gives
            // up the session and leads to the login.
            Assert.Equal((3, true, true), Open());
            Scene.FindAll<UIDialog>()[^1].CloseButton();
            Loop.Pass(0.1);
        }
        Assert.Equal(("Login", "ข่าว"), (Scene.Name, DialogText));
        // Signed in elsewhere: two dialogs plus the refusal, less the question about gold, leaves
        // 2. Given up: three dialogs, less the one just closed and the question about gold, leaves
        // 1. The package and the notice go in both cases.
        Assert.Equal((signedInElsewhere ? 2 : 1, false, false), Open());

        static (int Dialogs, bool Package, bool Notice) Open() =>
            (Scene.FindAll<UIDialog>().Count, Scene.Find<UIQuickTourPackageA>() is not null, Scene.Find<UITourNotify>() is not null);
    }

    [Fact]
    public void Silence_is_answered_with_a_ping_and_then_with_a_new_connection()
    {
        var line = SignIn();
        line.Say(SC_PING_CONFIG, PingConfig);
        Loop.Pass(4.9);
        Assert.Single(line.Sent);
        Loop.Pass(0.3);
        Assert.Equal((int)CS_PING_TIME, line.Sent[1].Id);
        Loop.Pass(6.5);
        line.Say(SC_PING_TIME);    // after the warning, before the end
        // The word from the server starts the count anew: 14.8 s later the first line still
        // stands, with the login and two pings sent, and half a second more brings the second
        // line.
        Loop.Pass(14.8);
        Assert.Equal((1, 3), (TestLine.All.Count, line.Sent.Count));
        Loop.Pass(0.5);
        Assert.Equal(2, TestLine.All.Count);
        Assert.Equal(1, Status(TestLine.Last));
    }

    /// <summary>
    /// Without a ping configuration, a line on which the server has spoken once survives 40 s of
    /// silence. One on which it has said nothing is given up between 25 and 35 s, with a dialog and
    /// no new remote.
    /// </summary>
    [Fact]
    public void A_server_that_never_says_a_word_is_given_up()
    {
        var line = SignIn();
        line.Say(SC_PING_TIME);
        Loop.Pass(40);
        Assert.Same(line, TestLine.Last);
        Assert.True(line.Connected);

        SignIn();
        Loop.Pass(25);
        Assert.Null(DialogText);
        Loop.Pass(10);
        Assert.NotNull(DialogText);
        Assert.Null(GameNetwork.GetRemote());
    }

    [Fact]
    public void A_second_sign_in_ends_the_first()
    {
        Game.DoLogin("g2");
        Game.DoLogin("ln");
        Loop.Pass(1);
        // Connect opens a test line only after a frame, and none runs between the two calls, so
        // the first login is never sent.
        Assert.Empty(TestLine.All[0].Sent);
        Assert.False(TestLine.All[0].Connected);
        Assert.Single(TestLine.All[1].Sent);
    }

    [Fact]
    public void A_message_nobody_knows_and_one_that_contradicts_itself_stop_nothing()
    {
        var line = SignIn();
        line.Say((Packet.PacketId)151);
        line.Say(SC_GAME_END_NINEK, w =>
        {
            w.WriteUInt8(2);
            for (var i = 0; i < 2; i++)
            {
                w.WriteUInt8(1);    // the same seat
                w.WriteUInt8(0);
                w.WriteUInt8(0);
            }
        });
        // This ordinary message comes last on purpose: its dialog shows that the two before it did
        // not stop the queue.
        line.Say(SC_DIALOG, w => w.WriteString("x"));
        Loop.Frame();
        Assert.Equal("x", DialogText);
    }

    [Theory]
    [InlineData("https://game.example/update", true)]
    [InlineData("market://details?id=x", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    public void Only_a_web_page_is_opened_by_a_forced_update(string link, bool opens)
    {
        var opened = new List<Uri>();
        // Takes the place of the real launch, so that a link ends up in the list and no browser
        // starts. The https and market links must arrive there, the file link and the bare file
        // name must not.
        Browser.Launch = opened.Add;
        SignIn().Say(SC_FORCE_UPDATE, w =>
        {
            w.WriteString("อัปเดต");
            w.WriteString(link);
        });
        Loop.Frame();
        Scene.Find<UIDialog>()!.OkButton();
        Assert.Equal(opens ? 1 : 0, opened.Count);
    }
}
