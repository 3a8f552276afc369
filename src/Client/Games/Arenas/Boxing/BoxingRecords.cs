using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a boxer looks like, as numbers of materials.</summary>
public sealed class BoxerComponents
{
    public int skin, hair, hand, pants;
}

public sealed class BoxerData
{
    public string prefix = "", firstName = "", lastName = "", manner = "", campName = "", word = "";
}

public sealed class BoxerPropoties
{
    public int mainMight, mainVigor, mainWit, mainSkill, mainSpirit;
    public int win, lose, knock;

    /// <summary>In thousandths of what is shown.</summary>
    public int weight;
    public int height;
    public long total_gain_chip;
}

/// <summary>One corner of a fight.</summary>
public sealed class Boxer
{
    /// <summary>Also chooses the portrait.</summary>
    public int id;
    public int hp;

    // None until the server has told.
    public BoxerData? data;
    public BoxerComponents? components;
    public BoxerPropoties? propoties;
}

/// <summary>The bets on one side.</summary>
public sealed class BoxingBetPool(float rate)
{
    public float rate = rate;
    public long all_bet_chip, player_bet_chip;

    public void UpdateBetChip(int user_id, long chip)
    {
        all_bet_chip += chip;
        if (user_id == Game.GetUser()?.Data.UserID)
            player_bet_chip += chip;
    }
}

public sealed class BoxingFieldData
{
    public enum GameState { None, Begin, Play }

    public int currentRound;

    /// <summary>The phase in seconds: all of it, and what was left when the server said so.</summary>
    public float fullTime, remainTime;
    public GameState state;
    double _told;
    public long playerIncome, totalPlayerBetChip;
    public bool betState;
    public readonly Boxer redBoxer = new(), blueBoxer = new();
    public BoxingBetPool blueBetPool = new(0.95f), redBetPool = new(0.95f), drawBetPool = new(8);

    public void SetPhase(GameState phase, int round, float full, float left) =>
        (state, currentRound, fullTime, remainTime, _told) = (phase, round, full, left, Clock.Awake);

    /// <summary>What is left of the phase by now.</summary>
    public float TimeLeft => Math.Max(0, remainTime - (float)(Clock.Awake - _told));

    public BoxingBetPool? Pool(Side color) => color switch
    {
        Side.Blue => blueBetPool, Side.Red => redBetPool, Side.Draw => drawBetPool, _ => null,
    };

    /// <summary>The round's moves.</summary>
    public List<MoveData> MoveList = [];

    /// <summary>The four players shown beside the ring; here their seats count from 0.</summary>
    public readonly GamePlayer.GameChickenPlayerData?[] hilightPlayerData = new GamePlayer.GameChickenPlayerData?[4];
}
