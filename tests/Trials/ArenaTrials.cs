/*
 * Sets up the chicken arena for each trial by entering a scripted fight at a chosen time and
 * letting it run on. Where more is needed, room.After puts presses and messages into that run, and
 * messages go through a new Remote, as those of the script do. ChickenGameData and Storage are
 * shared by all rooms, so order counts: the tutorial flag is set before entering, the arena's data
 * are changed after it.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The chicken arena at the moments of a fight, entered some time before.</summary>
static class ArenaTrials
{
    /// <summary>
    /// The number given to Enter and the last number of a trial add up to the moment shown:
    /// "arena/strike" enters at 10 and runs 43.9, which makes 53.9. A delay in room.After has to be
    /// shorter than that last number, or its action comes too late to be seen.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("arena/new pair", () => ChickenScript.Enter(107), 2),
        new("arena/bets open", () => ChickenScript.Enter(107.5f), 4),
        new("arena/statistics", () => ChickenScript.Enter(4), 6.8f),
        new("arena/round", () => ChickenScript.Enter(11), 2.8f),
        new("arena/fight", () => ChickenScript.Enter(50), 9.87f),
        new("arena/strike", () => ChickenScript.Enter(10), 43.9f),
        new("arena/break", () => ChickenScript.Enter(60), 14),
        new("arena/result", () => ChickenScript.Enter(90), 16.4f),
        new("arena/payout", () => ChickenScript.Enter(90), 15.2f),
        new("arena/entered in a fight", () => ChickenScript.Enter(56.5f), 0.3f),
        new("arena/first time", () => { Storage.GetInstance().ChickenTutorial = false; ChickenScript.Enter(50); }, 2),
        new("arena/waiting", () => ChickenScript.Enter(10), 0.5f),
        new("arena/standing", () => ChickenScript.Enter(50, sits: false), 3),
        new("arena/bet panel", () => { var room = ChickenScript.Enter(50); room.After(1, () => room.GetBetCMD().SelectSide(Side.Red)); }, 2),
        new("arena/last round", () => { var room = ChickenScript.Enter(70); room.After(1, () => room.GetBetCMD().SelectSide(Side.Red)); }, 15),
        new("arena/second arena", () => { var room = ChickenScript.Enter(50); room.After(1, () => room.SelectArena(1)); }, 3),
        new("arena/comparison", () => { var room = ChickenScript.Enter(50); room.After(1, room.ChickenCompareButton); }, 2),
        new("arena/sheet", () => { var room = ChickenScript.Enter(50); room.After(1, room.ChickenRecordButton); room.After(1.5f, () => room.GetSheetRecord().SelectPoolBet(2, Side.Red)); }, 3),
        new("arena/record", () =>
        {
            var room = ChickenScript.Enter(50);
            room.After(0.5f, () =>
            {
                // Wins and losses alternate and grow: entry 0 has 0, entry 1 has 1,234,500, entry
                // 2 has -2,469,000. Arena and winning colour both follow i % 3, so each arena
                // keeps one colour.
                for (var i = 0; i < 9; i++)
                    room.InsertRecord(new() { fieldID = i % 3, blueName = "พญาสายฟ้า ลูกทุ่งเมืองเหนือ", redName = "ไอ้เพลิงทอง ท่าเรือคลองเตย", date = "25/12/2026 8:15 PM", value = (i % 2 * 2 - 1) * 1_234_500L * i, winColor = (Side)(i % 3 + 1) });
                room.ChickenRecordButton();
                room.GetSheetRecord().OnToggleChange();
            });
        }, 2),
        new("arena/empty record", () => { var room = ChickenScript.Enter(50); room.After(0.5f, () => { room.ChickenRecordButton(); room.GetSheetRecord().OnToggleChange(); }); }, 2),
        new("arena/dearest room", () =>
        {
            // Balance and minimum are chosen wide: both the chips here and the bets below are
            // beyond a 32-bit number.
            var room = ChickenScript.Enter(50, chips: 98_765_432_100, min: 500_000_000);
            room.After(0.5f, () =>
            {
                ChickenGameData.GetInstance().ArenaData[0].BlueChickenDescription = new() { Prefix = "พญา", FirstName = "สายฟ้าคำรามลั่นทุ่ง", LastName = "บ้านดอนเมืองเหนือ" };
                room.UpdateFighters(0);
                // Four players and three sides give twelve different pairs, so each player bets
                // once on each side. Every side gets 4 × 50 billion, 200 billion in all.
                for (var i = 0; i < 12; i++)
                    new Remote().DoPlayerBetChicken(901 + i % 4, 0, 50_000_000_000, (Side)(i % 3 + 1));
            });
            room.After(1, () => room.GetBetCMD().SelectSide(Side.Draw));
            // The bet panel is fetched right now and only DoBetHalf waits; the selection before it
            // comes at 1, so a side is chosen by then.
            room.After(1.5f, room.GetBetCMD().DoBetHalf);
        }, 4),
        new("arena/patrons", () =>
        {
            var room = WithPatrons(own: 1);
            // Seat 1 belongs to the own player, so the bets come from 901, 7, 903 and 904.
            room.After(1, () => { for (var seat = 0; seat < 4; seat++) new Remote().DoPlayerBetChicken(seat == 1 ? ArenaScript.Me : 901 + seat, 0, 250_000, Side.Red); });
        }, 2.2f),
        new("arena/everybody speaks", () =>
        {
            var room = WithPatrons();
            // The talk starts at 0.1, and the same 0.1 is added to the length of the trial, so
            // that it covers Talk.AllSaid in full. The bets fall into the talk, 1.5 after its
            // start.
            room.After(0.1f, () => room.EverybodySpeaks(ArenaScript.Everybody));
            room.After(1.6f, () => { foreach (var user in ArenaScript.Everybody) new Remote().DoPlayerBetChicken(user, 0, 250_000, Side.Red); });
        }, 0.1f + Talk.AllSaid),
        new("arena/nobody beside it", () =>
        {
            var room = ChickenScript.Enter(50, chips: 0);
            room.After(0.5f, () =>
            {
                // All four places are emptied in the data first, then the room is drawn once.
                for (var seat = 0; seat < 4; seat++)
                    ChickenGameData.GetInstance().ArenaData[0].RemoveHilightPlayer(seat);
                room.DoUpdateHilightUI(0);
                room.GetBetCMD().SelectSide(Side.Blue);
            });
        }, 2),
        new("arena/menu", () => { ChickenScript.Enter(50); Popups.Here!.Open("CanvasOptions"); }),
        new("arena/talk", static () => { ChickenScript.Enter(0); Loop.Pass(3); Popups.Here!.Get<UIChat>("CanvasChat")!.ShowChat(0); }, 1),
        new("arena/players", () =>
        {
            var room = ChickenScript.Enter(50);
            Popups.Here!.Open("CanvasUIPlayer");
            // Twenty people are listed, but 87 is handed over beside them. The faces run from 02
            // to 12 and begin again at 01 with the twelfth person.
            room.UpdatePlayerList([.. Enumerable.Range(1, 20).Select(i => new GamePlayer.GamePlayerData { UserID = i + 100, FirstName = "ผู้ชม", LastName = i.ToString(), Chip = i * 123_456, Image = Resources.Sprite($"UI/Char/face{i % 12 + 1:00}") })], 87);
        }),
    ];

    /// <summary>
    /// Enters at 50 and replaces the four people beside the ring by patrons. With -1 no seat
    /// matches, so all four are strangers with items; otherwise the given seat becomes the own
    /// player's.
    /// </summary>
    static ChickenGameController WithPatrons(int own = -1)
    {
        var room = ChickenScript.Enter(50);
        for (var seat = 0; seat < 4; seat++)
        {
            // The seat is cleared before it is filled, so that nothing of the person who had it
            // stays behind.
            new Remote().DoGameRemoveHilightPlayerChicken(0, seat);
            new Remote().DoUpdateHilightPlayer(0, ArenaScript.Patron(seat, own));
        }
        return room;
    }
}
