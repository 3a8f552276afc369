using Velmora.Client;

namespace Velmora.Trials;

/// <summary>The chicken arena at the moments of a fight, entered some time before.</summary>
static class ArenaTrials
{
    public static readonly Trial[] All =
    [
        new("arena/new pair", () => ChickenScript.Enter(107), 2),
        new("arena/bets open", () => ChickenScript.Enter(1), 3),
        new("arena/statistics", () => ChickenScript.Enter(4), 6.8f),
        new("arena/round", () => ChickenScript.Enter(11), 2.8f),
        new("arena/fight", () => ChickenScript.Enter(50), 9.87f),
        new("arena/break", () => ChickenScript.Enter(60), 14),
        new("arena/result", () => ChickenScript.Enter(90), 16.4f),
        new("arena/payout", () => ChickenScript.Enter(90), 15.2f),
        new("arena/entered in a fight", () => ChickenScript.Enter(56.5f), 0.3f),
        new("arena/waiting", () => ChickenScript.Enter(10), 0.5f),
        new("arena/standing", () => ChickenScript.Enter(50, sits: false), 3),
        new("arena/bet panel", () => { var room = ChickenScript.Enter(50); room.After(1, () => room.GetBetCMD().SelectSide(ChickenGameData.Type.Red)); }, 2),
        new("arena/second arena", () => { var room = ChickenScript.Enter(50); room.After(1, () => room.SelectArena(1)); }, 3),
        new("arena/comparison", () => { var room = ChickenScript.Enter(50); room.After(1, room.ChickenCompareButton); }, 2),
        new("arena/sheet", () => { var room = ChickenScript.Enter(50); room.After(1, room.ChickenRecordButton); room.After(1.5f, () => room.GetSheetRecord().SelectPoolBet(2, 2)); }, 3),
        new("arena/menu", () => { ChickenScript.Enter(50); Popups.Here!.Open("CanvasOptions"); }),
        new("arena/players", () =>
        {
            var room = ChickenScript.Enter(50);
            Popups.Here!.Open("CanvasUIPlayer");
            room.UpdatePlayerList([.. Enumerable.Range(1, 20).Select(i => new GamePlayer.GamePlayerData { UserID = i + 100, FirstName = "ผู้ชม", LastName = i.ToString(), Chip = i * 123_456 })], 87);
        }),
    ];
}
