using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The chicken-fight room with its arenas side by side, as the server told it. Messages write it whether or not the room is
/// on the screen; the room catches up from here when it opens.
/// </summary>
public sealed class ChickenGameData
{
    public enum State { None, Begin, Play }

    /// <summary>Whose attack a move is.</summary>
    public enum Move { BLUE_ATTACK = 1, RED_ATTACK }

    /// <summary>What the phases show, in the order of their timelines.</summary>
    public enum UIMove { START_GAME, WAIT_GAME, END_ROUND, RESULT_WIN, RESULT_LOSE, RESULT_DRAW, FIRST_START, STAT_IN, STAT_OUT }

    // What an arena's tab shows.
    public enum ButtonIcon { Wait, Play, Result }
    public enum ButtonStatus { Enable, Disable, Result, Close }

    public const int FIELD_MAX = 3;

    /// <summary>Each point of difference in strength moves the gauges by so many hundredths.</summary>
    const int AmplifiedDamage = 2;

    static ChickenGameData _Instance = new();
    readonly GameToken?[] _CurrentToken = new GameToken?[FIELD_MAX];

    /// <summary>All that a room can have, until one says how many: its screen may be open when another player signs in.</summary>
    public ChickenArenaData[] ArenaData = [new(), new(), new()];
    public long RoomCostMax;
    public int RoomCostMin;

    /// <summary>The local player as the room counts them: only the chips.</summary>
    public GamePlayer.GameChickenPlayerData PlayerData = new();
    public int ArenaCount = FIELD_MAX;

    /// <summary>The room's own flag: bets are not taken while the player stands.</summary>
    public bool IsPlayerStand;

    /// <summary>What the server said last.</summary>
    public bool IsSit;

    /// <summary>The server tells how everything stands, until it says whether the player sits: bets of this time have been seen before.</summary>
    public bool IsEntering;

    /// <summary>The part of a gauge that is blue's when the two have this strength left.</summary>
    public static float ShareOf(int blueHP, int redHP) => Math.Clamp(0.5f + AmplifiedDamage * (blueHP - redHP) / 100f, 0, 1);

    public static ChickenGameData GetInstance() => _Instance;
    public static void Forget() => _Instance = new();

    public void NewArenaData(int arena) => ArenaData = [.. Enumerable.Range(0, arena).Select(static _ => new ChickenArenaData())];
    public void ResetArenaData() => NewArenaData(Math.Min(ArenaCount, FIELD_MAX));

    public void SetToken(int index, GameToken token) => _CurrentToken[index] = token;
    public bool IsCurrentToken(int index, GameToken token) => _CurrentToken[index] == token;
}

/// <summary>Held by what shows a phase of an arena; no longer current once the next phase has begun.</summary>
public sealed class GameToken(int index)
{
    public int index { get; } = index;
    public bool IsCurrent() => ChickenGameData.GetInstance().IsCurrentToken(index, this);
}

public sealed class ChickenArenaData
{
    public ChickenComponent RedChickenComponent = new(), BlueChickenComponent = new();

    /// <summary>None until the server has named them.</summary>
    public ChickenDescription? RedChickenDescription, BlueChickenDescription;
    public ChickenProperties? RedChickenProperties, BlueChickenProperties;
    public string RedChickenWords = "", BlueChickenWords = "";

    public List<MoveData> MoveList = [];

    /// <summary>The first move to show for somebody who comes in the middle of a round; -1 for all.</summary>
    public int StartMoveIndex;

    public int ArenaState, CurrentRound;

    /// <summary>The phase in seconds: all of it, and what was left when the server said so.</summary>
    public float FullTimer, Timer;
    double _told;
    public int RedHP, BlueHP;
    public bool BetState;

    /// <summary>The arena shows the present pair.</summary>
    public bool IsSetUp;

    /// <summary>Which side won, none until the fight is over.</summary>
    public Side WinResult;

    public float CurrentRedRate, CurrentBlueRate, CurrentDrawRate;

    /// <summary>The player's own bets on this fight, and those of the highlighted players that were seen.</summary>
    public long PlayerBetPoolRed, PlayerBetPoolBlue, PlayerBetPoolDraw, OtherBetPoolRed, OtherBetPoolBlue, OtherBetPoolDraw;
    public long PlayerIncome, TotalPlayerBetChip;

    /// <summary>The four players shown beside the arena, by their seats.</summary>
    public readonly GamePlayer.GameChickenPlayerData?[] HilightPlayerData = new GamePlayer.GameChickenPlayerData?[4];

    public void SetPhase(int state, int round, float full, float left) =>
        (ArenaState, CurrentRound, FullTimer, Timer, _told) = (state, round, full, left, Clock.Awake);

    /// <summary>What is left of the phase by now.</summary>
    public float TimeLeft => Math.Max(0, Timer - (float)(Clock.Awake - _told));

    /// <summary>A new pair: nothing is left of the last fight's bets and result.</summary>
    public void BeginFight()
    {
        WinResult = Side.None;
        PlayerIncome = TotalPlayerBetChip = 0;
        PlayerBetPoolRed = PlayerBetPoolBlue = PlayerBetPoolDraw = OtherBetPoolRed = OtherBetPoolBlue = OtherBetPoolDraw = 0;
    }

    public long OwnBet(Side side) => side switch
    {
        Side.Draw => PlayerBetPoolDraw, Side.Red => PlayerBetPoolRed, _ => PlayerBetPoolBlue,
    };

    /// <summary>All that lies on a side for everybody to see.</summary>
    public long AllBets(Side side) => OwnBet(side) + side switch
    {
        Side.Draw => OtherBetPoolDraw, Side.Red => OtherBetPoolRed, _ => OtherBetPoolBlue,
    };

    public void AddBet(Side side, long chips, bool own)
    {
        ref var pool = ref PlayerBetPoolBlue;
        switch (side, own)
        {
            case (Side.Draw, true): pool = ref PlayerBetPoolDraw; break;
            case (Side.Draw, false): pool = ref OtherBetPoolDraw; break;
            case (Side.Red, true): pool = ref PlayerBetPoolRed; break;
            case (Side.Red, false): pool = ref OtherBetPoolRed; break;
            case (_, false): pool = ref OtherBetPoolBlue; break;
        }
        pool += chips;
    }

    public float Rate(Side side) => side switch
    {
        Side.Draw => CurrentDrawRate, Side.Red => CurrentRedRate, _ => CurrentBlueRate,
    };

    public void SetPoolRate(float blueRate, float drawRate, float redRate) =>
        (CurrentBlueRate, CurrentDrawRate, CurrentRedRate) = (blueRate, drawRate, redRate);

    /// <summary>Never puts a player out of a place: the server clears it first.</summary>
    public void UpdateHilightPlayer(GamePlayer.GameChickenPlayerData player)
    {
        ref var place = ref HilightPlayerData[player.Seat];
        if (place is null || place.UserID == player.UserID)
            place = player;
    }

    public void RemoveHilightPlayer(int seat) => HilightPlayerData[seat] = null;

    public void UpdateHilightPlayerIncome(int seat, long chip)
    {
        if (HilightPlayerData[seat] is { } player)
            player.Income = chip;
    }

    /// <summary>-1 for somebody who is not shown.</summary>
    public int GetSeatByUserId(int userId) => Array.FindLast(HilightPlayerData, p => p?.UserID == userId)?.Seat ?? -1;
}
