/*
 * Keeps each arena's view, its tab and its row in the bet sheet in step with ChickenGameData,
 * which it reads anew at each call. The constructor builds a view and a tab for each entry of
 * ArenaData; Started registers the scene and lets CatchUp bring every arena to the stored state.
 * After that the methods that take an arena number pass changes on, and many hand over no values,
 * so the data must be written first. DoStart and DoPlay each issue a new GameToken, which ends the
 * phase before. SelectArena starts the slide that moves _SelectedIndex at its beginning and
 * _DisplayIndex at its end.
 */
using Velmora.Engine;
using static Velmora.Client.ChickenGameData;

namespace Velmora.Client;

/// <summary>
/// The scene of the chicken fights: three arenas side by side, of which one is looked at. It hands what the server tells to the arena, its
/// tab and its row in the bet sheet.
/// </summary>
public sealed partial class ChickenGameController : ArenaScene, IChickenScreen
{
    const float SlideSeconds = 1;

    /// <summary>Of the room that this screen was made for.</summary>
    readonly ChickenArenaData[] _records = Data.ArenaData;

    readonly ArenaUIController[] _ArenaUI;
    readonly SelectArenaButtonController[] _SelectArenaButton;
    readonly ChickenBetCmd _ChickenBetCmd;
    readonly UIGamePlayerFighting _GamePlayerChicken = new(static () => Data.PlayerData.UserChip);

    /// <summary>The arena on the screen, and the one that bets and gestures go to; they differ while one slides to the other.</summary>
    int _DisplayIndex, _SelectedIndex;
    int playCount;

    public ChickenGameController()
    {
        // The panel receives this scene while _ArenaUI and _SelectArenaButton are still null, so
        // its constructor must not ask for an arena.
        _ChickenBetCmd = new(this);
        _ArenaUI = [.. Data.ArenaData.Select((_, arena) => new ArenaUIController(this, arena))];
        _SelectArenaButton = [.. Data.ArenaData.Select((_, arena) => new SelectArenaButtonController(this, arena))];
        _ChickenBetCmd.Slid += open => Array.ForEach(_ArenaUI, arena => arena.MakeRoom(open));
    }

    /// <summary>
    /// Fetched at each use because Forget puts a new instance in place; a kept reference would go
    /// on reading the old room.
    /// </summary>
    static ChickenGameData Data => ChickenGameData.GetInstance();

    public IReadOnlyList<ArenaUIController> arenaUI => _ArenaUI;
    public ArenaUIController GetFocusArena() => _ArenaUI[_SelectedIndex];
    public int GetSelectedArena() => _SelectedIndex;
    public Node GetUIPlayer() => _GamePlayerChicken.Node.Find("BG")!;
    public ChickenBetCmd GetBetCMD() => _ChickenBetCmd;

    /// <summary>What the tabs tell of a fight's end comes out from behind them, and hangs behind new odds.</summary>
    public Node Results { get; } = new("Results", ArenaLook.Top);

    public SelectArenaButtonController GetSelectArenaButton(int index) => _SelectArenaButton[index];
    public UIChickenSheetRecord GetSheetRecord() => _windows.Get<UIChickenSheetRecord>("CanvasChickenRecord")!;
    public SheetObj GetSheetObject(int index) => GetSheetRecord().GetSheetObject(index);

    // ---- life

    /// <summary>The arenas stand by now: from here on the server's messages reach them.</summary>
    protected override void Started()
    {
        Game.SetChickenGame(this);
        PlayChipAnimation.GetInstance()?.SetChipScale(Data.RoomCostMax);
        CreateArenaUI();
        DoUpdateUserChip(Data.PlayerData.UserChip);
        Game.GetSoundManager().ChangeBGMPlay(SoundManager.SoundType.CROWD_AMBIENT);
        Event("cockfight_game_view");
        ShowSeat(Data.IsSit);
        Screen.Resized += PutAside;
    }

    /// <summary>
    /// Gives back only what is still this scene's. A newer screen keeps its registration, and the
    /// arena data are reset only while the very array seen at construction is in place, since
    /// NewArenaData swaps the array.
    /// </summary>
    protected override void Destroyed()
    {
        // The event is static: without this it would keep the scene alive and go on calling
        // PutAside.
        Screen.Resized -= PutAside;
        if (Game.GetChickenGame() == this || Game.GetChickenGame() is null)
            Game.SetChickenGame(null);
        // Those of another room belong to the next screen.
        if (Data.ArenaData == _records)
            Data.ResetArenaData();
        Log.Info("Chicken scene destroyed..");
    }

    /// <summary>Shows each arena as it stands by now.</summary>
    void CreateArenaUI()
    {
        for (var i = 0; i < _ArenaUI.Length; i++)
        {
            // Arena 0 matches the starting value of both indexes. Focus must be set before
            // PutAside, which moves every arena without it.
            _ArenaUI[i].IsFocus = i == 0;
            _SelectArenaButton[i].Hilight(i == 0);
        }
        PutAside();
        for (var i = 0; i < _ArenaUI.Length; i++)
            CatchUp(i, Data.ArenaData[i]);
    }

    /// <summary>
    /// Resumes the stored phase with what is left of it: one of 20 seconds, told in full 5 seconds
    /// ago, goes on with 15. TimeLeft falls with the clock, so it is read once and the arena and
    /// its tab get the same number. In state None no phase starts, but bets, gauges, rates and
    /// round are still shown.
    /// </summary>
    void CatchUp(int i, ChickenArenaData data)
    {
        var (state, left) = ((State)data.ArenaState, data.TimeLeft);
        DoCurrentBetChicken(i);
        if (state != State.None && !data.IsSetUp)
            DoSetUp(i);
        if (state == State.Play)
            DoPlay(i, data.FullTimer, left);
        else if (state == State.Begin)
            DoStart(i, data.FullTimer, left);
        DoUpdateHilightUI(i);
        DoSetGaugeToCurrentHP(i);
        DoRateText(i);
        DoBetState(i);
        ShowRound(i, data.CurrentRound, left);
    }

    // ---- what the server tells of an arena

    public void DoSetUp(int arena) => _ArenaUI[arena].SetUpArenaAndShow();

    public void DoStart(int arena, float fullTime, float time)
    {
        _ChickenBetCmd.ClearSelectedPoolBet(arena);
        if (arena == _SelectedIndex)
            _ChickenBetCmd.BeginFight();
        _ArenaUI[arena].DoBegin(NewToken(arena), fullTime, time);
    }

    public void DoPlay(int arena, float fullTime, float time) => _ArenaUI[arena].DoPlay(NewToken(arena), fullTime, time);

    /// <summary>
    /// Tokens are compared by reference, so storing a new one makes the arena's earlier token
    /// stale: after DoStart has stored A and DoPlay B, A.IsCurrent() is false. Other arenas keep
    /// theirs. The number must be below FIELD_MAX, the length of the token array.
    /// </summary>
    static GameToken NewToken(int arena)
    {
        var token = new GameToken(arena);
        Data.SetToken(arena, token);
        return token;
    }

    public void ShowRound(int arena, int round, float time)
    {
        _SelectArenaButton[arena].StartTimer(time);
        _SelectArenaButton[arena].SetRoomRound(round);
        GetSheetObject(arena).SetRoomRound(round);
    }

    public void DoBetState(int arena)
    {
        _ArenaUI[arena].DoBetState();
        var (tab, row, data) = (_SelectArenaButton[arena], GetSheetObject(arena), Data.ArenaData[arena]);
        // BetState outranks the phase: open bets give Enable even in Play, closed ones give
        // Disable in Begin and Play, and Close is left for None.
        var status = data.BetState ? ButtonStatus.Enable : data.ArenaState != (int)State.None ? ButtonStatus.Disable : ButtonStatus.Close;
        tab.SelectBackground(status);
        row.UpdateButtonState(status);
        // Close, and Enable outside Begin, leave the row's last words standing.
        if (status == ButtonStatus.Disable)
            row.UpdateArenaStatus("ปิดลงเดิมพัน", playing: true);
        else if (data is { BetState: true, ArenaState: (int)State.Begin })
            row.UpdateArenaStatus("เริ่มลงเดิมพัน", playing: true);
    }

    public void DoRateText(int arena)
    {
        GetSheetObject(arena).UpdateRate();
        _ArenaUI[arena].SetRateText();
    }

    public void DoSetGaugeToCurrentHP(int arena)
    {
        _ArenaUI[arena].SetGaugePositionToCurrentHP();
        _SelectArenaButton[arena].SetGaugePositionToCurrentHP(Data.ArenaData[arena].BlueHP, Data.ArenaData[arena].RedHP);
        GetSheetObject(arena).UpdateHP();
    }

    public void UpdateFighters(int arena)
    {
        GetSheetObject(arena).UpdateName();
        _ArenaUI[arena].ShowFighters();
        // The compare window shows a single pair, so news of another arena must not overwrite it.
        if (arena == _SelectedIndex && _windows.IsOpen("CanvasChickenCompare"))
            SetChickenProperties(arena);
    }

    public void DoUpdateHilightUI(int arena) => _ArenaUI[arena].DoUpdateHilightUI();
    public void DoCurrentBetChicken(int arena) => _ArenaUI[arena].DoShowCurrentBetChip();
    public void UpdateBetCount(int arena) => GetSheetRecord().UpdateBetCount(arena);

    public void DoBet(int arena, int user_id, Side side, long chips)
    {
        _ArenaUI[arena].DoBet(user_id, side, chips);
        GetSheetObject(arena).UpdateBetChip();
    }

    public void DoGiveReward(int arena) => _ArenaUI[arena].GiveReward();
    public void InsertRecord(RecordData record) => GetSheetRecord().InsertRecord(record);

    // ---- the own player

    public void DoUpdateUserChip(long chips)
    {
        _ChickenBetCmd._TempPlayerChip = chips;
        // No amount is passed here: the panel was built with a lambda that reads
        // Data.PlayerData.UserChip, so that field must hold the new chips before this method is
        // called.
        _GamePlayerChicken.UpdateUserChip();
        foreach (var arena in _ArenaUI)
            arena.GetPlayerSlot().UpdateChips(Game.Me.UserID, chips);
        if (_ChickenBetCmd.IsOpen)
            _ChickenBetCmd.UpdateBetAmount();
    }

    /// <summary>Windows over the arena show the account's chips; they look themselves.</summary>
    public void OnUpdateUserChip() { }

    public void DoUpdateEXP(int exp) => _GamePlayerChicken.UpdateExp(exp);
    public void DoUpdateLevel() => _GamePlayerChicken.UpdateLevel();
    public void EquipOwn(int item_id) => _GamePlayerChicken.EquipItem(item_id);
    public void UnEquipOwn(int item_id) => _GamePlayerChicken.UnEquipItem(item_id);

    // ---- another arena

    /// <summary>A tab was pressed: the arenas slide until this one is on the screen.</summary>
    public void SelectArena(int index)
    {
        _ChickenBetCmd.SetMainArena(index);
        foreach (var tab in _SelectArenaButton)
            tab.Hilight(tab.ButtonId == index);
        if (index != _DisplayIndex)
            Run(TranslateArena(index));
        _ArenaUI[index].ActivateFocus();
    }

    /// <summary>Far enough that nothing of an arena is seen.</summary>
    static float Width => MathF.Ceiling(Math.Max(Screen.Width, Screen.ReferenceWidth) * 1.07f);

    /// <summary>
    /// Moves both arenas together, one Width apart. From 0 to 2, way is -1: the old one goes from 0
    /// to -Width while the next comes from Width to 0. Going back, the signs turn round. Width is
    /// read in each frame, so a resized window is followed.
    /// </summary>
    IEnumerable<Wait> TranslateArena(int index)
    {
        var way = index > _DisplayIndex ? -1 : 1;
        var (old, next) = (_ArenaUI[_DisplayIndex], _ArenaUI[index]);
        _SelectedIndex = index;
        _ownGround.Active = true;
        // With the tabs off, none of them can start a second slide while _DisplayIndex still names
        // the old arena.
        EnableTabs(false);
        for (var time = 0f; time < SlideSeconds; time += Clock.Delta)
        {
            var gone = Eases.OutQuart(time / SlideSeconds) * Width;
            old.SetHorizonTransformMoveableObject(way * gone);
            next.SetHorizonTransformMoveableObject(way * (gone - Width));
            yield return Wait.Frame;
        }
        // The loop stops once the time is up without drawing that last position, so the arena is
        // set exactly in place here.
        next.SetHorizonTransformMoveableObject(0);
        // PutAside passes over arenas with focus, so the old one must lose it first, and the new
        // one must have it by now.
        old.IsFocus = _ownGround.Active = false;
        PutAside();
        _DisplayIndex = index;
        EnableTabs(true);
    }

    /// <summary>Arenas that nobody looks at stand beside the window, however wide it is by now.</summary>
    void PutAside()
    {
        // The sign of X keeps each arena on the side where it stands: with a Width of 1100, one at
        // -1100 goes to -1300. During a slide the outgoing arena still has focus, so a resize
        // leaves it to the loop.
        foreach (var arena in _ArenaUI)
            if (!arena.IsFocus)
                arena.SetHorizonTransformMoveableObject(MathF.CopySign(Width + 200, arena.Node.X));
    }

    void EnableTabs(bool on)
    {
        foreach (var tab in _SelectArenaButton)
            tab.Enabled = on;
    }

    // ---- players of the arena that is looked at

    public override long Stake => Data.RoomCostMin;
    protected override UIGamePlayerFighting OwnPanel => _GamePlayerChicken;
    protected override ArenaBetPanel BetPanel => _ChickenBetCmd;
    protected override HilightSlotController Places => GetFocusArena().GetPlayerSlot();
    protected override void SendGift(Packet line, int idx, int place) => line.SendPlayerChipChicken(idx, place, _SelectedIndex);
    protected override void SendEmotion(Packet line, int emo_id, int place) => line.SendPlayerEmotionChicken(emo_id, place, _SelectedIndex);
    protected override void RequestPlayerInfo(Packet line, int user_id) => line.SendPlayerInfoChicken(user_id);
    protected override void RequestSeat(Packet line) => line.SendPlayerSitChicken();
    public override void ListPlayers() => GameNetwork.Line?.SendRequestPlayerListChicken(_SelectedIndex);
    public void ShowHilight(int place) => ShowPlayer(place);

    public override void RecvPlayerChangeEquipment(List<int> slots, int item_id)
    {
        // The list holds one place for each arena, and a negative one means not shown there: [2,
        // -1, 0] dresses place 2 of the first arena and place 0 of the third. Surplus entries and
        // places beyond the slots are passed over.
        for (var i = 0; i < Math.Min(slots.Count, _ArenaUI.Length); i++)
            if (slots[i] >= 0 && slots[i] < _ArenaUI[i].GetPlayerSlot().GetSlot().Count)
                _ArenaUI[i].GetPlayerSlot().GetSlot()[slots[i]].EquipItem(item_id);
    }
}
