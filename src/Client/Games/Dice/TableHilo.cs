using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A dice board as the client knows it: besides the seats the own bets of this round and the last, how long bets are open, and the last
/// rolls. TaoPuPla has the same one with other fields.
/// </summary>
public partial class TableHilo : Table
{
    public const int Seats = 20, KingsSeat = 0;

    /// <summary>Many more rolls than this nobody looks at.</summary>
    const int MostRolls = 15;

    /// <summary>The result is told when the winnings are home.</summary>
    const float ResultAfter = 9.2f;

    public new DiceScene _SceneGame => (DiceScene)base._SceneGame;
    readonly IDiceTableView? _view;
    readonly int _fields;
    readonly TableChoices _choices = SceneGameData.Choices;
    bool _TangSame;
    double _closes;
    long _KingMoney;

    /// <param name="fields">So many fields has a board that nobody sees.</param>
    public TableHilo(DiceScene scene, IDiceTableView? view, int fields = (int)DICETYPE.MAX) : base(scene, new(Seats), view) => (_view, _fields) = (view, view?.Fields ?? fields);

    /// <summary>The upper left seat is the king's alone.</summary>
    protected override Range Offered => 1..Seats;

    /// <summary>Who stands may touch any seat: the server finds a free one.</summary>
    public override bool CanSit(int seat) => !IsPlayerSited;

    public override void Open(IReadOnlyDictionary<int, GamePlayer.GamePlayerData> players)
    {
        base.Open(players);
        // The line was lost before it could be told.
        TellResult();
    }

    public override void TableGamePlayer(int seat, GamePlayer.GamePlayerData player_data)
    {
        base.TableGamePlayer(seat, player_data);
        _SceneGame.AllowKing(true);
        if (Staked > 0)
            return;
        FindOwnBets();
        _view?.ShowOwnBets(_found);
    }

    protected override void StoodUp() => _SceneGame.AllowKing(false);

    // ---- what the own player can do now

    /// <summary>The own player holds the bank.</summary>
    public bool IsKing => _SceneGame.KingState && GetPlayerSeat() == KingsSeat;

    /// <summary>Seconds in which bets are open.</summary>
    public float TimeLeft => (float)Math.Max(0, _closes - Clock.Awake);

    public bool TangAllow => TimeLeft > 0 && !IsKing && GetTablePlayerData() is { Status: GamePlayer.GamePlayerStatus.PLAY };
    public bool CanRepeat => TangAllow && _choices.LastBets.Count > 0 && !_TangSame;
    public bool CanDouble => TangAllow && _choices.Bets.Count > 0;

    /// <summary>What lay there already when the player came.</summary>
    List<DownData> _found = [];

    /// <summary>All own bets that lie on the board.</summary>
    public long Staked { get; private set; }

    protected override long OwnStake => Staked;

    /// <summary>They stay in the game without him.</summary>
    protected override string StakeText => Const.TXT_STAKE_DICE;

    /// <summary>The last rolls, the newest first.</summary>
    public List<int[]> Rolls { get; } = [];

    /// <summary>Asks for a bet. Nothing shows until the server has announced it; one that can't be paid it passes over in silence.</summary>
    public void PlayerTang(int type, long tang)
    {
        if (!TangAllow)
            return;
        if (tang > GetTablePlayerData()?.Chip)
            _view?.TooFewChips();
        _SceneGame.SendTableTang(tang, type);
    }

    /// <summary>The bets of the last round once more.</summary>
    public void TangSameLastTurn()
    {
        if (_choices.Bets.Count > 0)
            return;
        SoundManager.Click();
        _TangSame = true;
        CalAndTang(_choices.LastBets);
    }

    /// <summary>Every bet of this round once more.</summary>
    public void Tang2Time() => CalAndTang(_choices.Bets);

    /// <summary>One request for each field, as far as the chips go; the last chip is never bet. A field that no longer fits is asked for with 0.</summary>
    void CalAndTang(List<TangData> list)
    {
        var chips = GetTablePlayerData()?.Chip ?? 0;
        var bets = new OrderedDictionary<int, long>();
        foreach (var bet in list)
            bets.TryAdd(bet.dice_type, 0);
        foreach (var bet in list)
        {
            chips -= bet.price;
            if (chips < 1)
            {
                _view?.TooFewChips();
                break;
            }
            bets[bet.dice_type] += bet.price;
        }
        foreach (var (type, amount) in bets)
            PlayerTang(type, amount);
    }

    // ---- the course of a round

    public override void NewGame(int dealer, long max_k, List<PlayersTong> player_tong)
    {
        ClearData();
        CloseRound();
        if (IsPlayerSited && !IsKing)
            _SceneGame.AllowKing(true);
        _GameStart = true;
        _view?.TableNewGame();
    }

    public override void ClearData()
    {
        Staked = 0;
        _found = [];
        base.ClearData();
    }

    public override void ChangeTurn(DataGameTurn d)
    {
        var time = d.Wait_t - d.CurWait_t;
        // It may have waited here until it was over.
        if (time <= 0)
            return;
        _TangSame = false;
        if (Staked == 0)
            CloseRound();
        _closes = Clock.Awake + time;
        _view?.SetCountDown(time);
    }

    /// <summary>The own bets are those of the last round now. When its end never came, the next one does it.</summary>
    void CloseRound()
    {
        if (_choices.Bets.Count > 0)
            (_choices.LastBets, _choices.Bets) = (_choices.Bets, []);
    }

    /// <summary>A bet is announced.</summary>
    public void TweenPlayerTang(int seat, long chip, int dice_type)
    {
        if (!Has(seat, dice_type))
            return;
        if (IsPlayerSited && seat == GetPlayerSeat())
            SavePlayerTang(chip, dice_type);
        if (_SceneGame.CatchesUp)
            _view?.MakeChipOnTable([new() { dice_type = dice_type, seats = { [seat] = [chip] } }]);
        else
            _view?.TweenPlayerTang(seat, chip, dice_type);
    }

    void SavePlayerTang(long chip, int dice_type)
    {
        _choices.LastBets.Clear();
        _choices.Bets.Add(new(dice_type, chip));
        Staked += chip;
    }

    /// <summary>Whoever comes in the middle finds bets, after a lost line his own ones, too.</summary>
    public void MakeChipOnTable(List<DownData> down)
    {
        down = [.. down.Where(one => Has(0, one.dice_type))];
        down.ForEach(one => Keep(one.seats));
        _found = down;
        FindOwnBets();
        _view?.MakeChipOnTable(down);
    }

    /// <summary>His own are there after a lost line, or when he has been in the lobby meanwhile.</summary>
    void FindOwnBets()
    {
        if (!IsPlayerSited || !_found.Exists(one => one.seats.ContainsKey(GetPlayerSeat())))
            return;
        _choices.Bets = [];
        foreach (var one in _found)
            foreach (var chip in one.seats.GetValueOrDefault(GetPlayerSeat(), []))
                SavePlayerTang(chip, one.dice_type);
    }

    /// <summary>The dice are shown.</summary>
    /// <param name="chip">What the round has brought the own player; the king's own result comes behind it.</param>
    public void GameEnd(int[] dice_face, List<RewardData> win_data, long chip)
    {
        (_GameStart, _GameEnded) = (false, true);
        _closes = 0;
        (_choices.LastBets, _choices.Bets) = (_choices.Bets, []);
        win_data = [.. win_data.Where(one => Has(0, one.dice_type))];
        win_data.ForEach(one => Keep(one.seats));
        if (IsRoll(dice_face))
            _SceneGame.After(RollAfter, () => AddRoll(dice_face));
        else
            dice_face = [];
        _view?.ShowEndGame([.. win_data.Select(static one => one.dice_type).Distinct()], dice_face);
        _view?.TweenWin(win_data);
        var king = IsKing;
        if (king || chip != 0 || Staked > 0)
            Game.CountGame(chip);
        _choices.Result = (() => king ? _KingMoney : chip, Clock.Now + ResultAfter);
        TellResult();
        Qel.FirebaseAT.LogEvent($"{_SceneGame.EventName}_game_finish");
    }

    /// <summary>In any case, also when the next round has begun by then.</summary>
    void TellResult()
    {
        if (_choices.Result is { } result)
            _SceneGame.After((float)Math.Max(0, result.At - Clock.Now), () =>
            {
                _choices.Result = null;
                _view?.ShowResult(result.Chips());
            });
    }

    public void SetKingMoney(long result) => _KingMoney = result;

    // ---- the last rolls

    /// <summary>It enters the history when the dice have been seen.</summary>
    const float RollAfter = 2;

    public void MakeGameHistory(List<int[]> history)
    {
        Rolls.Clear();
        Rolls.AddRange(history.Where(IsRoll).Reverse());
        _view?.ShowHistory();
    }

    public void AddRoll(int[] dice)
    {
        if (!IsRoll(dice))
            return;
        if (Rolls.Count >= MostRolls)
            Rolls.RemoveAt(MostRolls - 1);
        Rolls.Insert(0, dice);
        _view?.ShowHistory();
    }

    // ---- numbers of the wire that choose places and pictures

    bool IsRoll(int[] dice) => dice is [>= 1 and <= 6, >= 1 and <= 6, >= 1 and <= 6] || Unknown($"a roll of {string.Join(' ', dice)}");

    bool Has(int seat, int dice_type) =>
        Has(seat) && ((uint)dice_type < (uint)_fields || Unknown($"field {dice_type}"));

    void Keep(Dictionary<int, long[]> seats)
    {
        foreach (var seat in seats.Keys.Where(seat => !Has(seat, 0)).ToList())
            seats.Remove(seat);
    }

    static bool Unknown(string what)
    {
        Log.Once($"The table has no {what}");
        return false;
    }
}
