/*
 * Tests the log window, the commands typed into it, the values and buttons that tell subscribers,
 * and the testers' and admin panels. The base constructor resets and starts the client before each
 * case, then the log is set up. The tests act through pointer input or direct calls, let Loop run
 * frames so that the screen catches up, and look at nodes, preferences, log lines or what TestLine
 * was sent. Log, filter and selected server are static, so tests look at the newest lines or put
 * values back.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Tests;

public class ConsoleTests : ClientTest
{
    /// <summary>
    /// Runs after the base constructor has started the client. Calling Setup again is harmless, as
    /// a test below shows.
    /// </summary>
    public ConsoleTests() => LogManager.Setup();

    static LogController Console()
    {
        LogController.Open();
        return Scene.Find<LogController>()!;
    }

    /// <summary>
    /// Nodes already marked as gone are left out. Without a list on the screen the result is empty,
    /// so Lines()[^1] would throw.
    /// </summary>
    static string[] Lines() => [.. Scene.Find("Lines")?.Children.Where(l => !l.Gone).Select(l => l.GetBelow<Label>()!.Text) ?? []];

    // ---- the log

    [Fact]
    public void The_last_hundred_lines_are_kept_even_while_nobody_looks()
    {
        for (var i = 1; i <= 101; i++)
            Log.Info(i == 101 ? new string('x', 2001) : $"line {i}");
        var logs = LogManager.GetLogs();
        Assert.Equal((100, "line 2", 2000), (logs.Length, logs[0].message, logs[^1].message.Length));
        Assert.Equal((LogType.Log, 6), (logs[0].type, logs[0].log_t.Length));
    }

    [Fact]
    public void It_opens_by_itself_when_something_goes_wrong()
    {
        var console = Console();
        // Even an error doesn't open the window until the console has been enabled.
        Log.Error("before");
        Loop.Frame();
        Assert.False(console.IsShowWindow);
        console.DoEnabled(true);
        Log.Info("plain");
        Loop.Frame();
        Assert.False(console.IsShowWindow);
        Log.Warning("odd");
        Loop.Frame();
        Assert.True(console.IsShowWindow);
        Assert.EndsWith(": odd", Lines()[^1]);
        Log.Info("while open");
        Loop.Frame();
        Assert.EndsWith(": while open", Lines()[^1]);
        Assert.True(Lines().Length <= 100);

        console.DoClose();
        Loop.Frame();
        // A filtered warning must not open the window.
        LogManager.SetFilter(LogType.Warning, false);
        Log.Warning("again");
        Loop.Frame();
        // Put back before the assertion, so that a failure doesn't leave warnings filtered for
        // other tests.
        LogManager.SetFilter(LogType.Warning, true);
        Assert.False(console.IsShowWindow);
        console.DoEnabled(false);
        // Switching off removes the key instead of storing a false value.
        Assert.False(Preferences.Has("LOG_CONTROLLER_ENABLED"));
    }

    [Fact]
    public void A_line_shows_its_stack_or_is_copied()
    {
        var clipboard = new Clip();
        Phone.Native = clipboard;
        var console = Console();
        Log.Error("first", Thrown());
        Log.Error("second", Thrown());
        console.DoOpen();
        Loop.Pass(0.1);
        var lines = Scene.Find("Lines")!.Children;
        Touch(lines[^2]);
        Assert.Contains("fault\n   at ", Lines()[^2]);
        // Touching another line folds the first one and unfolds this one; touching it again folds
        // it.
        Touch(lines[^1]);
        Assert.DoesNotContain("\n", Lines()[^2]);
        Assert.Contains("\n", Lines()[^1]);
        Touch(lines[^1]);
        Assert.DoesNotContain("\n", Lines()[^1]);

        // It has become shorter, and the list that hung on it comes to rest.
        Reveal(lines[^1]);
        Loop.Pass(1);
        var at = lines[^1].ScreenPosition;
        Input.PointerDown(at.X, at.Y, 1);
        // A line is copied when held for about a second: not yet after 0.9, but by 1.1.
        Loop.Pass(0.9);
        Assert.Equal("", clipboard.Clipboard);
        Loop.Pass(0.2);
        Input.PointerUp(at.X, at.Y, 1);
        Loop.Frame();
        Assert.EndsWith("second: System.InvalidOperationException: fault", clipboard.Clipboard);
        // Letting go after a long press must not count as a touch, which would have unfolded the
        // stack.
        Assert.DoesNotContain("\n", Lines()[^1]);

        // Other tests have left lines, too.
        void Reveal(Node line)
        {
            // The frame comes first so that the list has been laid out with its new heights before
            // it scrolls.
            Loop.Frame();
            console.Node.GetBelow<ScrollArea>()!.Reveal(line);
        }

        void Touch(Node line)
        {
            Reveal(line);
            Click(line);
        }

        // Really throws, because an exception that was only created has no stack trace to show.
        static Exception Thrown()
        {
            try
            {
                throw new InvalidOperationException("fault");
            }
            catch (InvalidOperationException e)
            {
                return e;
            }
        }
    }

    /// <summary>
    /// Keeps what is copied in memory. It starts empty, so the test can tell that nothing has been
    /// copied yet.
    /// </summary>
    sealed class Clip : INative
    {
        public string SystemLanguage => "th";
        public int ApiLevel => 99;
        public string DeviceId => "";
        public string Clipboard { get; set; } = "";
        public void ShareText(string text, string subject, string label) { }
        public bool IsAppInstalled(string package) => false;
        public void Launch(string package) { }
    }

    [Fact]
    public void Its_button_can_be_pulled_about_but_not_off_the_screen()
    {
        var console = Console();
        console.DoEnabled(true);
        Loop.Frame();
        var button = Scene.Find("UILog/Button")!;
        var at = button.ScreenMiddle;
        Input.PointerDown(at.X, at.Y);
        Input.PointerMove(at.X + 100, at.Y);
        // Far beyond the edge: the button has to stop with its middle at 608. The drag must not
        // count as a click either, so the window stays shut.
        Input.PointerMove(5000, 0);
        Input.PointerUp(5000, 0);
        Loop.Frame();
        Assert.Equal(608, button.ToScreen(new(button.Box.MidX, 0)).X, 1);
        Assert.False(console.IsShowWindow);
        console.DoEnabled(false);
    }

    // ---- commands

    [Theory]
    [InlineData("  gm   give  100 ", "/gm give 100")]
    [InlineData("gm", "/gm ")]
    [InlineData("dev x", "/dev x")]
    [InlineData("GM give", null)]
    [InlineData("  ", null)]
    public void Commands_go_to_the_server_as_chat(string typed, string? text)
    {
        var line = SignIn();
        Console();
        Assert.Equal(text is not null, CommandDispatcherStatic.Do(typed));
        var sent = line.Sent.Where(s => s.Id == (int)Packet.PacketId.CS_SEND_CHAT).Select(s =>
        {
            var r = new PacketReader(s.Body);
            // Steps over the byte that stands before the text.
            r.ReadUInt8();
            return r.ReadString();
        });
        Assert.Equal(text is null ? [] : [text], sent);
    }

    [Fact]
    public void The_first_handler_of_a_word_stays()
    {
        var ran = 0;
        var commands = new CommandDispatcher();
        // Adds 1 only if the handler gets "b" and then nothing more, otherwise 100; the second
        // handler would add 1000. A total of 1 therefore proves that the first ran once with the
        // right words.
        commands.Add("a", p => ran += p.GetOne() == "b" && p.GetOne() is null && p.GetAll() is null ? 1 : 100);
        commands.Add("a", _ => ran += 1000);
        commands.Do("a b", true);
        Assert.Equal(1, ran);
        Assert.Equal("Command: duplicate function", LogManager.GetLogs()[^1].message);
    }

    [Theory]
    [InlineData("give chips 1 2 3", true, "1 3")]
    [InlineData("give gold", false, null)]
    [InlineData("give", false, null)]
    public void A_word_may_have_commands_of_its_own(string typed, bool done, string? left)
    {
        string? got = null;
        var (commands, give) = (new CommandDispatcher(), new CommandDispatcher());
        commands.Add("give", give);
        give.Add("chips", words =>
        {
            // Takes the middle word out of "1 2 3", which leaves "1 3".
            words.Detach(1, 1);
            got = words.GetAll();
        });
        Assert.Same(give, commands.Get("give"));
        Assert.Null(commands.Get("chips"));
        // Marks the place in the log, so that After gives just the lines this command wrote.
        var before = LogManager.Written;
        Assert.Equal((done, left), (commands.Do(typed, false), got));
        // What is unknown below a known word is said in any case.
        Assert.Equal(typed == "give gold" ? ["invalid command"] : [], LogManager.After(ref before).Select(l => l.message));
    }

    [Fact]
    public void A_value_tells_its_last_subscriber_when_it_changes_and_a_button_tells_all()
    {
        var told = new List<string>();
        var value = new PubSubValue<uint>();
        value.subscriber = v => told.Add($"old {v}");
        // Assigning replaces the subscriber before it, so "old" is never told.
        value.subscriber = v => told.Add($"{v}, now {value.val}");
        // 0 is already the value, so nobody is told. The first 7 is stored before the call, the
        // second changes nothing, and Publish passes 8 on without storing it.
        value.SetValue(0);
        value.SetValue(7);
        value.SetValue(7);
        value.Publish(8);
        Assert.Equal(["7, now 7", "8, now 7"], told);

        told.Clear();
        var node = Scene.Add(new Node("OK", Place.Centre(100, 50)) { new Button() });
        var button = node.ToPubSubButton();
        button.Subscribe(_ => told.Add("first"));
        button.Subscribe(b => told.Add(b.Node.Name));
        // The new node needs a frame before a click can find it.
        Loop.Frame();
        Click(node);
        Assert.Equal(["first", "OK"], told);
    }

    [Fact]
    public void After_a_cleanup_the_log_is_kept_again_once_from_the_next_setup_on()
    {
        var heard = new List<string>();
        void Hear(LogManager.LogData line) => heard.Add(line.message);
        // Hear stays subscribed through the cleanup, so it would notice "nobody" if the log still
        // passed lines on.
        LogManager.on_log += Hear;
        Console();
        LogManager.Cleanup();
        Log.Info("nobody");
        Loop.Frame();
        Assert.Empty(LogManager.GetLogs());
        Assert.Null(Scene.Find("UILog"));
        LogManager.Setup();
        // A second setup must not hook the log up twice, or "again" would be kept or heard twice.
        LogManager.Setup();
        Log.Info("again");
        // The event is static; unhooking before the assertions keeps the handler out of other
        // tests even when one fails.
        LogManager.on_log -= Hear;
        Assert.Equal(["again"], heard);
        Assert.Equal("again", Assert.Single(LogManager.GetLogs()).message);
    }

    [Fact]
    public void The_testers_panel_is_not_for_the_next_player()
    {
        DebugMenuController.ActiveDebug(true);
        DebugMenuController.TryShowDebugMenu();
        // Fails here if the panel wasn't shown, so the null at the end comes from Forget and not
        // from a panel that never opens.
        Scene.Find("DebugMenu")!.Remove();
        Game.Forget();
        DebugMenuController.TryShowDebugMenu();
        Assert.Null(Scene.Find("DebugMenu"));
    }

    // ---- the way to the admin console

    static void Press(double seconds)
    {
        var at = Scene.Find("LogoAdmin")!.ScreenMiddle;
        Input.PointerDown(at.X, at.Y);
        Loop.Pass(seconds);
        Input.PointerUp(at.X, at.Y);
        Loop.Frame();
    }

    [Theory]
    [InlineData("", 5, "L", false)]
    [InlineData("L", 5, "L", true)]
    [InlineData("L", 4, "L", false)]
    [InlineData("L", 6, "L", false)]
    [InlineData("L", 5, "", false)]
    public void Only_the_whole_gesture_opens_it(string before, int taps, string after, bool opens)
    {
        Preferences.Set(Const.CONFIRM_TERM_OF_SERVICE_KEY, 1);
        // Replaces the empty scene that ClientTest defines, which has no logo to press.
        Scene.Define("Login", SceneLogin.Template);
        Scene.Load("Login");
        Loop.Pass(1.5);
        if (before != "")
            Press(1.1);
        for (var i = 0; i < taps; i++)
            Press(0.1);
        if (after != "")
            Press(1.1);
        Assert.Equal(opens, Scene.Find("AdminConsole") is not null);
        Assert.Equal(opens, Storage.GetInstance().AdminConsole);
    }

    [Fact]
    public void The_admin_console_chooses_for_the_next_start()
    {
        var server = Game.ServerSelect;
        Game.ServerSelect = 3;
        // Asking twice must still give one console.
        Console();
        AdminCommand.AddAdminServerSelect();
        AdminCommand.AddAdminServerSelect();
        Loop.Pass(0.5);
        Assert.Single(Scene.FindAll<AdminConsoleController>());
        Click("Server");
        // The choice goes from 3 round to 0. The default of 9 tells a stored 0 from a missing key.
        Assert.Equal(("Server: local", 0, 0), (Text("Server"), Game.ServerSelect, Preferences.GetInt("SeverSelect", 9)));
        Click("Bundle");
        Assert.Equal("Bundle Select: lastest", Text("Bundle"));
        Click("Bundle");
        Assert.Equal(("Bundle Select: entrypoint-16", 1), (Text("Bundle"), Preferences.GetInt("BUNDLE_ENTRY_POINT_KEY")));
        Click("Log");
        Assert.Equal(("Enable Log Console : On", true), (Text("Log"), Preferences.Has("LOG_CONTROLLER_ENABLED")));
        Click("Log");
        Click("Exit");
        // Leaving gives the running game its server 3 back, while the stored 0 stays for the next
        // start.
        Assert.Equal((3, 0, false), (Game.ServerSelect, Preferences.GetInt("SeverSelect", 9), Storage.GetInstance().AdminConsole));
        Assert.Null(Scene.Find("AdminConsole"));
        Game.ServerSelect = server;

        static string Text(string row) => Scene.Find($"AdminConsole/Window/Rows/{row}")!.GetBelow<Label>()!.Text;
    }
}
