using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The scene of the boxing room: one ring, which shows the room's first field.</summary>
public sealed partial class BoxingGameController : ArenaScene, IBoxingScreen
{
    const string Bundle = "game_boxing";

    /// <summary>Where the boxers stand, and how large they are.</summary>
    const float Ground = -112, Size = 0.92f;

    /// <summary>A phase that is older when it is told has been told before.</summary>
    const float JustBegun = 1;

    readonly UIGamePlayerFighting _UIGamePlayerBoxing = new(static () => _PlayerData.UserChip);
    readonly BoxingProgressBar _BoxingProgrssBar = new();
    readonly HilightSlotController _HilightSlotController;
    readonly BoxingTimeLineController _BoxingTimeLineController;
    readonly BoxingEffectManager _EffectManager;
    readonly BoxingBetCmd _BoxingBetCmd = new();
    readonly AudioSource _AmbientAudio = new() { Loop = true };
    bool _introduces;

    BoxingGameController()
    {
        _HilightSlotController = new(ShowPlayer);
        _BoxingTimeLineController = new(this);
        _EffectManager = new(this);
    }

    public static IEnumerable<Node> Template()
    {
        var room = new BoxingGameController();
        return
        [
            new Node("CanvasMain")
            {
                room.Hall(Bundle),
                new Node("Ring") { Ring(Bundle) },
                new Node("Fight")
                {
                    new GrowsAlong(LargestFight),
                    room._EffectManager.Glory,
                    new Node("Boxers", Place.Centre(0, 0, 0, Ground)) { Scale = new(Size) }.Holding(room._BoxingTimeLineController),
                },
                new Node("Near") { Near(Bundle) },
                Head(),
                new Node("Progress") { room._BoxingProgrssBar },
                new Node("Tools", ArenaLook.Top)
                {
                    new Node("Compare", Place.Centre(118, 36, -110, 252)) { new GoldButton("เปรียบมวย", Look.Violet, room.BoxerStatusButton, 17) },
                    new Node("Players", Place.Centre(118, 36, 110, 252)) { new GoldButton("ผู้เล่น", Look.Violet, Popups.Opens("CanvasUIPlayer"), 17) },
                },
                new Node("Slots") { room._HilightSlotController },
                room._BoxingBetCmd.Notification,
                new Node("Effects") { room._EffectManager },
                Foot(),
                new Node("Bets", ArenaLook.Foot) { room._BoxingBetCmd.Pools },
                room.Corners(),
                new Node("Ambience") { room._AmbientAudio },
                room,
            },
            room.Own(),
            room.Flights(),
        ];
    }

    // ---- life

    /// <summary>Everything stands by now, and catches up with what was told while it was made.</summary>
    protected override void Started()
    {
        Game.SetBoxingGame(this);
        Event("boxing_game_view");
        Game.GetSoundManager().ChangeBGMPlay(SoundManager.SoundType.BACKGROUND_BOXING);
        PlayAmbientSound(SoundManager.SoundType.BOXING_AMBIENCE_CHEER);
        CaptureBoxer();
        DoUpdateHilightPlayer();
        UpdatePlayerChip();
        _BoxingProgrssBar.UpdateObject();
        _BoxingTimeLineController.ResumePlay();
        ShowSeat(_IsPlayerSit);
    }

    protected override void Destroyed()
    {
        if (Game.GetBoxingGame() == this || Game.GetBoxingGame() is null)
            Game.SetBoxingGame(null);
    }

    /// <summary>The hall is as loud as the music. What plays already goes on.</summary>
    void PlayAmbientSound(SoundManager.SoundType sound)
    {
        Game.GetSoundManager().Ambience = _AmbientAudio;
        if (SoundManager.getSound(sound) is not { } clip || clip == _AmbientAudio.Clip)
            return;
        _AmbientAudio.Clip = clip;
        _AmbientAudio.Play();
    }

    // ---- the phases

    /// <summary>A new fight. Its introduction is left out when the line is back in the middle of the wait: it would last into the first round.</summary>
    public void DoStart(int fieldId, float fullTime, float waitTime)
    {
        ResetBetPool();
        var justBegun = fullTime - waitTime < JustBegun;
        ComeIn(atOnce: !justBegun);
        if (justBegun)
            _EffectManager.PlayNewGame();
        _BoxingProgrssBar.UpdateObject();
        PlayAmbientSound(SoundManager.SoundType.BOXING_AMBIENCE_CHEER);
    }

    /// <summary>The next two take the place of the last winner.</summary>
    void ComeIn(bool atOnce)
    {
        _BoxingBetCmd.ShowWinner(Side.None);
        _BoxingTimeLineController.ComeIn(atOnce);
    }

    /// <summary>A round is fought. The line may have been away when the fight began.</summary>
    public void DoPlay(int fieldId, float fullTime, float remainTime)
    {
        if (_BoxingBetCmd.HasWinner && Field.currentRound < 3)
            ComeIn(atOnce: true);
        _BoxingProgrssBar.UpdateObject();
        _BoxingTimeLineController.BeginPlay();
        PlayAmbientSound(SoundManager.SoundType.BOXING_AMBIENCE_CHEER);
    }

    public void ShowBeginRound()
    {
        _EffectManager.ShowBeginRoundEffect();
        _BoxingBetCmd.UpdateNotiText();
    }

    public void ShowEndRound() => _EffectManager.ShowEndRoundEffect();

    /// <param name="length">That of everything that the round shows.</param>
    public void UpdatePlayTime(float length) => _BoxingProgrssBar.UpdatePlayTime(length);

    void ResetBetPool()
    {
        (Field.blueBetPool, Field.redBetPool, Field.drawBetPool) = (new(0.95f), new(0.95f), new(8));
        UpdateBetPool();
    }

    // ---- the boxers

    public void CaptureBoxer() => _BoxingProgrssBar.CaptureBoxer();
    public void DoUpdateBoxingData() => _BoxingProgrssBar.UpdateObject();
    public void DoUpdateHP() => _BoxingProgrssBar.UpdateHP();

    /// <summary>Each fight begins with the comparison. Who writes, or is busy with his bet or another window, is not interrupted.</summary>
    public void Introduce()
    {
        if (_BoxingBetCmd.IsOpen || _windows.AnyOpen || Input.Focus is not null)
            return;
        BoxerStatusButton();
        _introduces = true;
    }

    public void BoxerStatusButton()
    {
        _introduces = false;
        _windows.Open("CanvasBoxerStatus");
    }

    /// <summary>Only the comparison that has come by itself goes by itself.</summary>
    public void CloseBoxerStatusButton()
    {
        if (_introduces)
            _windows.Hide("CanvasBoxerStatus");
    }

    // ---- bets

    public void UpdateBetPool() => _BoxingBetCmd.UpdateObject();

    /// <summary>Whoever bets is seen to do it, if he is shown.</summary>
    public void PlayerBet(int userId, int fieldId, long betChip, Side betColor)
    {
        if (Places.PlaceOf(userId) is >= 0 and var place)
            Places.GetSlot()[place].ShowBet(betChip, betColor);
        if (PlaceOnScreen(userId) is { } from)
            _chips.Bet(from, PoolOf(betColor), betChip);
        UpdateBetPool();
    }

    Node? PlaceOnScreen(int userId) => userId == Game.Me.UserID ? _UIGamePlayerBoxing.Node.Find("BG") : Places.PlaceOf(userId) is >= 0 and var place ? Places.GetSlot()[place].Node : null;

    /// <summary>Red's for a colour that there isn't.</summary>
    Node PoolOf(Side color) => _BoxingBetCmd.Pools[color is Side.Blue or Side.Draw ? color : Side.Red].Chips.Node;

    public void UpdatePlayerChip()
    {
        _UIGamePlayerBoxing.UpdateUserChip();
        Places.UpdateChips(Game.Me.UserID, _PlayerData.UserChip);
        if (_BoxingBetCmd.IsOpen)
            _BoxingBetCmd.UpdateBetAmount();
    }

    // ---- the result

    public void ShowResult(int fieldId, Side winColor)
    {
        var result = Field.playerIncome - Field.totalPlayerBetChip;
        if (Field.totalPlayerBetChip > 0)
            Game.CountGame(result);
        _EffectManager.ShowResult(winColor, result);
    }

    /// <summary>The banner is up: the boxers and the sides show it, too.</summary>
    public void ShowWinner(Side color)
    {
        if (color != Side.Draw)
            _BoxingTimeLineController.ShowWinner(color);
        _BoxingBetCmd.ShowWinner(color);
    }

    public void Leave() => _BoxingTimeLineController.Leave();

    /// <summary>The winners get their chips from the side that has won, the player first; the others' leave the ring.</summary>
    public void GiftRewardChip(Side color)
    {
        if (Field.playerIncome > 0)
            _chips.Pay(PoolOf(color), PlaceOnScreen(Game.Me.UserID), Field.playerIncome);
        foreach (var player in Field.hilightPlayerData)
            if (player is { Income: > 0 } && player.UserID != Game.Me.UserID)
                _chips.Pay(PoolOf(color), Places.GetSlot()[player.Seat].Node, player.Income);
        foreach (var pool in _BoxingBetCmd.Pools.All)
            if (pool.Side != color)
                _chips.Pay(pool.Chips.Node, null, Field.Pool(pool.Side)!.all_bet_chip);
        _BoxingBetCmd.TakeChips();
    }

    // ---- players

    public override long Stake => RoomCostMin;
    protected override UIGamePlayerFighting OwnPanel => _UIGamePlayerBoxing;
    protected override ArenaBetPanel BetPanel => _BoxingBetCmd;
    protected override HilightSlotController Places => _HilightSlotController;
    protected override void SendGift(Packet line, int idx, int place) => line.SendPlayerChipBoxing(idx, place, GetCurrentField());
    protected override void SendEmotion(Packet line, int emo_id, int place) => line.SendPlayerEmotionBoxing(emo_id, place, GetCurrentField());
    protected override void RequestPlayerInfo(Packet line, int user_id) => line.SendPlayerInfoBoxing(user_id);
    protected override void RequestSeat(Packet line) => line.SendPlayerSitBoxing();
    public override void ListPlayers() => GameNetwork.Line?.SendRequestPlayerListBoxing(GetCurrentField());
    public void DoUpdateHilightPlayer() => _HilightSlotController.MakeUpdateUI(Field.hilightPlayerData, _PlayerData.UserChip);

    protected override void ShowSeat(bool sits)
    {
        base.ShowSeat(sits);
        _BoxingBetCmd.ChangeColor(Side.None);
        UpdateBetPool();
    }

    public override void RecvPlayerChangeEquipment(List<int> slots, int item_id)
    {
        if (slots is not [var place, ..] || (uint)place >= (uint)Places.GetSlot().Count)
            return;
        Places.GetSlot()[place].EquipItem(item_id);
        if (Places.GetSlot()[place].GetID() == Game.Me.UserID)
            _UIGamePlayerBoxing.EquipItem(item_id);
    }
}
