/*
 * Floods the running game with server messages that fit their layouts but have random content,
 * while the clock moves in small steps and the pointer presses anywhere. A round signs in again if
 * the line was lost, says one message built by Random and Fill, and perhaps lets time pass.
 * Failures of postponed calls only reach the log, so the first test collects them through Note.
 * One seeded source feeds the draws, so an added draw changes the whole run after it.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;

namespace Velmora.Tests;

/// <summary>
/// The game itself, with its real scenes, a server that says anything at any moment, and a player who presses anywhere:
/// rooms are entered and left while they are loading, games end that never began, the line is lost. Nothing of it may fail.
/// VELMORA_FUZZ sets how many messages there are, for a long run by hand, and VELMORA_SEED which.
/// </summary>
public class AnyMomentTests : ClientTest
{
    const int Me = 7;

    readonly Random _random = new(Set("VELMORA_SEED", 20_261_226));
    readonly List<string> _faults = [];

    static readonly int Count = Set("VELMORA_FUZZ", 2000);

    static int Set(string name, int otherwise) => int.TryParse(Environment.GetEnvironmentVariable(name), out var number) ? number : otherwise;

    [Fact]
    public void Any_message_may_come_at_any_moment()
    {
        Scenes.Define();
        Game._BundleLoader = new Trials.LocalBundles();
        Preferences.Set("TOSConfirmed", 1);
        Browser.Launch = static _ => { };
        Log.Written += Note;
        var all = Messages.All.Where(m => !m.Up).ToArray();
        // "and" binds before "or": 80 to 119, or 192 to 224. Four ordinary messages in five come
        // from here, the rest from all that go down.
        var table = all.Where(m => m.Id is >= 80 and < 120 or >= 192 and <= 224).ToArray();
        for (var i = 0; i < Count; i++)
        {
            Welcome();
            if (_random.Next(400) == 0)
                TestLine.Last.HangUp();
            // The first message, and each 150th after it, enters a room, so that the table
            // messages find one.
            var message = i % 150 == 0 ? Messages.Named("SC_USER_ENTER_ROOM") : _random.Next(5) == 0 ? all[_random.Next(all.Length)] : table[_random.Next(table.Length)];
            TestLine.Last.Say((Packet.PacketId)message.Id, Random(message));
            // Two times in three no time passes, so several messages can meet a scene that is
            // still loading.
            if (_random.Next(3) == 0)
                Loop.Pass(_random.Next(4) == 0 ? 0.5 : 0.02);
            var (x, y) = (_random.Next(-640, 640), _random.Next(-360, 360));
            Input.PointerDown(x, y);
            Input.PointerUp(x, y);
        }
        // Gives waiting calls a last second to fail while Note still listens.
        Loop.Pass(1);
        Log.Written -= Note;
        Assert.Empty(_faults);
        EnterLobby();
    }

    [Fact]
    public void People_come_go_and_write_while_their_pages_are_open()
    {
        Scenes.Define();
        Game._BundleLoader = new Trials.LocalBundles();
        Preferences.Set("TOSConfirmed", 1);
        var people = Messages.All.Where(static m => !m.Up && m.Id is 16 or 42 or 46 or >= 176 and <= 187 or >= 1024 and <= 1033 && !m.Up).ToArray();
        for (var i = 0; i < Count; i++)
        {
            Welcome();
            // The presses may have closed the page or left the lobby, so both are restored every
            // 60 messages.
            if (i % 60 == 0)
            {
                if (Scene.Name != "Lobby")
                    EnterLobby();
                UISocialLoginController.Reset();
                if (_random.Next(3) == 0)
                    UISocialLoginController.DoOpen();
                else
                    UISocial.OpenFriends();
            }
            if (_random.Next(300) == 0)
                TestLine.Last.HangUp();
            var message = people[_random.Next(people.Length)];
            TestLine.Last.Say((Packet.PacketId)message.Id, Random(message));
            if (_random.Next(3) == 0)
                Loop.Pass(_random.Next(4) == 0 ? 0.6 : 0.02);
            // Mostly inside the window.
            var (x, y) = (_random.Next(-520, 530), _random.Next(-340, 230));
            Input.PointerDown(x, y);
            Input.PointerUp(x, y);
        }
        // No assertion follows: the test passes if nothing has thrown until here.
        Loop.Pass(1);
    }

    /// <summary>Calls that had to wait fail into the log.</summary>
    void Note(LogLevel level, string line)
    {
        if (line.StartsWith("Pending.Exe()"))
            _faults.Add(line);
    }

    /// <summary>The player may have left for the login screen.</summary>
    void Welcome()
    {
        if (GameNetwork.GetRemote() is not null)
            return;
        SignIn();
        TestLine.Last.Say(Packet.PacketId.SC_USER_DATA, Random(Messages.Named("SC_USER_DATA")));
    }

    /// <summary>Whatever has happened, there is a way on.</summary>
    void EnterLobby()
    {
        Welcome();
        TestLine.Last.Say(Packet.PacketId.SC_USER_ENTER_LOBBY, Random(Messages.Named("SC_USER_ENTER_LOBBY")));
        Loop.Pass(3);
        Assert.Equal("Lobby", Scene.Name);
    }

    Action<PacketWriter> Random(Message message)
    {
        // Packed now, not when the action runs. The first four bytes are skipped, since Say gets
        // the id by itself.
        var body = Packer.Pack(message, Fill(message.Fields));
        return w => w.WriteData(body.AsSpan(4));
    }

    /// <summary>
    /// The fields are filled in their order, since a list may take its length from one that is
    /// already in values.
    /// </summary>
    Fields Fill(IReadOnlyList<Field> fields)
    {
        var values = new Fields();
        foreach (var field in fields)
            values[field.Name] = Fill(field, values);
        return values;
    }

    object Fill(Field field, Fields siblings)
    {
        switch (field.Kind)
        {
            case Kind.Record:
                return Fill(field.Items);
            case Kind.List:
                // "=x" copies the length of the list x before it, "?" gives none or one item,
                // anything else up to three.
                var count = field.Count.StartsWith('=') ? ((List<object>)siblings[field.Count[1..]]!).Count : field.Count == "?" ? _random.Next(2) : _random.Next(4);
                return Enumerable.Range(0, count).Select(_ => field.Plain ? Fill(field.Items[0], siblings) : Fill(field.Items)).ToList();
            case Kind.Text:
                return field.Name is "LoginType" ? "g2" : _random.Next(4) == 0 ? "" : $"{_random.Next(1000)}";
            case Kind.Integer:
                // Game and user ids are drawn without a clamp. Other numbers are mostly 0 to 11,
                // and one in ten is -1 or 250 before the clamp: with Lowest 0 and PlusOne 1, -1
                // stays; with PlusOne 0 it becomes 0.
                return field.Name switch
                {
                    "game" or "CurrentGame" => _random.Next(8),
                    "UserID" or "user_id" => _random.Next(4) == 0 ? Me : _random.Next(20),
                    _ when _random.Next(10) == 0 => Math.Clamp(_random.Next(2) == 0 ? -1 : 250, field.Lowest - field.PlusOne, field.Highest / field.Scale - field.PlusOne),
                    _ => Math.Clamp(_random.Next(12), field.Lowest - field.PlusOne, field.Highest / field.Scale - field.PlusOne),
                };
            default:
                return _random.Next(3) == 0;
        }
    }
}
