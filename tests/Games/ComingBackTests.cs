/*
 * Compares what a server room holds with what the client scene shows after a lost line, for three
 * card games. Each test opens its room with three bots and the player, then gives CutAndCompare
 * two functions, There for the server and Here for the client, that write the state as text in one
 * format. A round of it drops the player's link, lets the room play on, enters again, loads the
 * scene and waits for both texts to agree. The same room and scene state runs on from one cut to
 * the next.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;
using Velmora.Trials;
using PlayGame = Velmora.LocalServer.PlayGame;

namespace Velmora.Tests;

/// <summary>
/// The card games at tables of the real server, for a player whose line is cut at any moment of a game and whose table takes long to
/// load: what he sees then is what lies there. One clock moves both ends.
/// </summary>
public sealed class ComingBackTests : ClientTest
{
    const int Cuts = 150;

    static readonly Contents _contents = Contents.Load();
    static ComingBackTests() => _contents.People.Clear();

    /// <summary>
    /// The fixed seeds here and in the rooms let the cuts fall at the same moments in each run, so
    /// that a reported cut can be found again.
    /// </summary>
    readonly Random _random = new(3);
    readonly Player _me = new() { UserID = 7, Level = 8, Chip = 500_000_000 };
    TableRoom _room = null!;

    void Open(TableRoom room)
    {
        // The loader, the sign-in and the scene templates have to stand before the player enters,
        // for the room's first messages go straight to this client.
        Game._BundleLoader = new LocalBundles();
        var line = SignIn();
        Game.NewUser(new() { UserID = _me.UserID, Chip = _me.Chip });
        Scene.Define("Game", SceneGameNineK.Template);
        Scene.Define("GameKang", SceneGameKang.Template);
        Scene.Define("GamePokdeng", SceneGamePokdeng.Template);
        Storage.GetInstance().LoonCard = false;
        _room = room;
        for (var i = 0; i < 3; i++)
            room.SeatBot();
        // Takes the place of the network: what the room tells the player is packed and said on the
        // client's line. The id is passed by itself, and the body begins after the first four
        // bytes of the frame.
        _me.Link = (message, values) =>
        {
            var frame = Packer.Pack(Messages.Named(message), values);
            line.Say((Packet.PacketId)Messages.Named(message).Id, w => w.WriteData(frame.AsSpan(4)));
        };
        room.Enter(_me, autoSit: true);
    }

    void Pass(double seconds)
    {
        // Five seconds are 50 steps. In each the room goes first, so that what it says is there
        // when the client's turn comes.
        for (var steps = (int)Math.Round(seconds * 10); steps > 0; steps--)
        {
            _room.Clock.Advance(0.1);
            Loop.Pass(0.1);
        }
    }

    /// <summary>Cuts the line again and again; each time both ends must agree soon after the table stands.</summary>
    /// <param name="meanwhile">Happens while it loads.</param>
    void CutAndCompare(string scene, Func<string> there, Func<string> here, Action? meanwhile = null)
    {
        var faults = new List<string>();
        for (var cut = 0; cut < Cuts; cut++)
        {
            // Without a link the room's messages reach nobody, while up to nine seconds go by on
            // the room's clock alone.
            var link = _me.Link;
            _me.Link = null;
            _room.Clock.Advance(_random.NextDouble() * 9);
            _me.Link = link;
            // The seat may have been lost meanwhile. He must have one again before the comparison,
            // as the Pokdeng text looks for his seat and would throw without it.
            if (_room.SeatOf(_me) is null)
                _room.Sit(_me, -1, 0, true);
            _room.Enter(_me, autoSit: false);
            // it loads, and the game goes on
            Pass(_random.Next(3) switch { 0 => 0.1, 1 => 0.4, _ => 5 });
            // Every second cut, beginning with the first, so that loading with and without the
            // extra events is tried.
            if (cut % 2 == 0)
                meanwhile?.Invoke();
            Scene.Load(scene);
            // Both texts start out equal, so without the three forced steps the loop would not run
            // at all. After 30 steps, three seconds, what still differs is a fault.
            var (server, client) = ("", "");
            // cards that are dealt at this moment land
            for (var wait = 0; wait < 30 && (wait < 3 || server != client); wait++)
            {
                Pass(0.1);
                (server, client) = (there(), here());
            }
            // Faults are gathered and not thrown at once, so that one run shows all the moments
            // that fail.
            if (server != client)
                faults.Add($"cut {cut} at {_room.Clock.Now.TotalSeconds:f1}\n  there {server}\n  here  {client}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The nodes count from 1, so seat 0 is Slot1. A missing slot or card counts as not shown.
    /// </summary>
    static int CardsAt(int seat) => Enumerable.Range(1, 6).Count(i => Scene.Find($"Slot{seat + 1}")?.FindBelow("card" + i) is { Shown: true });
    /// <summary>
    /// The names are sorted, so the expected texts have to be in alphabetical order, such as "Hit
    /// Stay". A panel that isn't there gives an empty text.
    /// </summary>
    static string Buttons(string panel) => string.Join(' ', Scene.Find(panel)?.Children.Where(static button => button.Shown && button.Name != "UIRaise").Select(static button => button.Name).Order().ToArray() ?? []);

    [Fact]
    public void At_NineK()
    {
        var room = new NineK(101, _contents.Table(PlayGame.NINEK, 1), _contents, new Random(7));
        Open(room);
        CutAndCompare("Game", There, Here);

        string There()
        {
            // Between games there is nothing to compare; Here asks the same question and is empty
            // too.
            if (!room.GameRunning || room.Turn is null)
                return "";
            var bets = room.Seated.Select(static seat => $"{seat.Number}:{seat.Bet}");
            return $"{string.Join(' ', bets)} | {room.Turn.Number} | {room.Turn.Player == _me}";
        }

        string Here()
        {
            if (There() == "")
                return "";
            // There can't return this word, so the wait goes on until the scene has its model.
            if (Game.GetSceneGame<SceneGameNineK>()?.Model is not { } table)
                return "loads";
            var bets = Enumerable.Range(0, 9).Where(seat => table.PlayerAt(seat) is not null).Select(seat => $"{seat}:{table.Data.PlayerK[seat]}");
            return $"{string.Join(' ', bets)} | {table.PlayerTurn} | {Scene.Find("CanvasPlayCmd") is not null}";
        }
    }

    [Fact]
    public void At_Kang()
    {
        var room = new Kang(101, _contents.Table(PlayGame.KANG, 1), _contents, new Random(7));
        Open(room);
        CutAndCompare("GameKang", There, Here, () =>
        {
            // another game begins, and somebody goes who has had his cards
            for (var games = room.Games; room.Games == games || room.Turn is null; Pass(0.5))
                room.Play(_me, "CS_PLAYER_PLAY_CARDS", new Fields(("cmd", (long)KangCommand.KANG), ("cards_index", new List<object>())));
            Pass(_random.Next(8));
            room.Stand(room.Seated.First(static seat => seat.IsBot).Player);
            Pass(_random.Next(8));
            room.SeatBot();
        });

        string There()
        {
            if (!room.GameRunning || room.Turn is null)
                return "";
            // Who is seated but not in PLAY counts as having no cards.
            var hands = room.Seated.Select(static seat => $"{seat.Number}:{(seat.Status == SeatStatus.PLAY ? seat.Cards.Length : 0)}");
            var own = room.Seated.FirstOrDefault(seat => seat.Player == _me);
            var lai = Game.GetSceneGame<SceneGameKang>()?.Model?.Lai;
            var open = lai is null || lai.seat == own?.Number ? 0 : lai.card;
            var buttons = room.Turn != own ? "" : own.HasDrawn ? "Discard" : KangHand.OfRank(own.Cards, open).Length > 0 ? "Draw Kang Lai" : "Draw Kang";
            // The pile is what is left of 52: with 20 cards in hands and 3 laid down, 29. The
            // client must show the same number on its deck.
            var pile = 52 - room.Players.Sum(static seat => seat.Cards.Length) - room.Heap.Sum(static laid => laid.Cards.Length);
            return $"{string.Join(' ', hands)} | {pile} | {room.Turn.Number} | {buttons}";
        }

        string Here()
        {
            if (There() == "")
                return "";
            if (Game.GetSceneGame<SceneGameKang>()?.Model is not { } table)
                return "loads";
            var hands = Enumerable.Range(0, 5).Where(seat => table.PlayerAt(seat) is not null).Select(static seat => $"{seat}:{CardsAt(seat)}");
            return $"{string.Join(' ', hands)} | {Scene.Find("Deck")?.Find("Count/Text")?.Get<Label>()!.Text} | {table.PlayerTurn} | {Buttons("CanvasPlayCmd")}";
        }
    }

    [Fact]
    public void At_Pokdeng()
    {
        var room = new Pokdeng(101, _contents.Table(PlayGame.POKDENG, 1), _contents, new Random(7)) { KeepsKing = false };
        Open(room);
        CutAndCompare("GamePokdeng", There, Here);

        string There()
        {
            if (!room.GameRunning)
                return "";
            var own = room.Seated.First(seat => seat.Player == _me);
            var hands = room.Seated.Select(static seat => $"{seat.Number}:{(seat.Status == SeatStatus.PLAY ? seat.Cards.Length : 0)}/{seat.Paid}");
            var turn = room.Turn?.Number.ToString() ?? "";
            return $"{string.Join(' ', hands)} | {turn} | {(room.Turn == own ? "Hit Stay" : "")}";
        }

        string Here()
        {
            if (There() == "")
                return "";
            if (Game.GetSceneGame<SceneGamePokdeng>()?.Model is not { } table)
                return "loads";
            var hands = Enumerable.Range(0, 9).Where(seat => table.PlayerAt(seat) is not null).Select(seat => $"{seat}:{CardsAt(seat)}/{table.Data.PlayerK[seat]}");
            // The client's turn is left out while the room has none, to match the empty text on
            // the other side.
            return $"{string.Join(' ', hands)} | {(room.Turn is null ? "" : table.PlayerTurn)} | {Buttons("CanvasPlayCmd")}";
        }
    }
}
