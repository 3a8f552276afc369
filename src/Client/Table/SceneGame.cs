using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The scene of a game table: the one place that the server's table messages reach, and from which the player's requests go out.
/// It owns the model and the shared pop-ups.
/// </summary>
public abstract partial class SceneGame() : PlayScene(new()), ITableScene, IUpdate
{
    const string Waiting = "Game";

    /// <summary>A tip for the dealer. Only who sits can give one.</summary>
    public readonly GoldButton TipButton = new("", Look.Violet, size: 15, icon: Resources.Sprite("UI/chips/chip20")) { Enabled = false, IsFinal = true, Rests = true };

    /// <summary>Standing up was asked for on the way to the lobby.</summary>
    protected bool _IsLobby;

    /// <summary>The model; none before the table is built, and again once the player leaves for the lobby.</summary>
    protected Table? _Table;
    public Table? Model => _Table;

    /// <summary>The own record, none while standing.</summary>
    public GamePlayer.GamePlayerData? GamePlayerData { get; set; }

    bool _wasTournament;

    /// <summary>A quick tournament is open, as far as this scene has shown it.</summary>
    public bool TournamentIsOpen { get; private set; }

    /// <summary>What is won here can't be taken out, also when the period is over by the time the player leaves.</summary>
    public bool IsTournament => _wasTournament || TournamentIsOpen;

    /// <summary>
    /// Messages are played back that came while the table was loading. What they tell is over: it is shown as it stands, without its
    /// motion.
    /// </summary>
    public bool CatchesUp { get; private set; }

    // ---- what each game does its own way

    /// <summary>Builds the table with those who sit there, and puts it into <see cref="_Table"/>.</summary>
    protected abstract void OnStart();

    /// <summary>Everything that waited has been played back, the player stands, and there is a free seat.</summary>
    protected virtual void Standing() { }

    /// <summary>Once a frame.</summary>
    public virtual void Update()
    {
        if (Input.Pressed(Key.Escape))
            BackKey();
    }

    /// <summary>Explains a step to a beginner.</summary>
    public virtual void ShowTutorial(int step) { }

    protected virtual void UpdateTournamentData() { }

    // ---- life

    protected override void Created()
    {
        // What can be pressed needs the table, which stands from the next frame on.
        Node.Touchable = false;
        Qel.FirebaseAT.SetCurrentScreen(Scene.Name, "");
        Game.SetSceneGame(this);
        SceneLobby.EnableAds();
        TournamentIsOpen = Game.IsTournamentOpen;
        UpdateTax();
    }

    protected override void Started()
    {
        DebugMenuController.TryShowDebugMenu();
        PlayMusic();
        if (TournamentIsOpen)
            ShowCurtain(true);
        MakeButtons();
        Game.CurBg = Node.Find("Near");
        Helper.OnOffBackground(Storage.GetInstance().HightQuanlity);
        Game.GetSoundManager().playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_HELLO_1, false, 3, 0);
        Tournament.OnUpdateTournamentData += UpdateTournamentData;
        UpdateTournamentData();
        OnStart();
        Node.Touchable = true;
        if (Pending.HasKey(Waiting) && GameNetwork.GetRemote() is { } remote)
        {
            CatchesUp = true;
            Pending.Call(Waiting, remote);
            CatchesUp = false;
        }
        if (_Table is not { IsPlayerSited: false } table)
            return;
        if (table.GetEmptySeatFirst() < 0)
            ShowChangeRoom();
        else
            Standing();
    }

    protected override void Destroyed()
    {
        Tournament.OnUpdateTournamentData -= UpdateTournamentData;
        Game.LeaveSceneGame(this);
    }

    public void Clear()
    {
        SceneGameData.TablePlayer = [];
        GamePlayerData = null;
    }

    void PlayMusic() => Game.GetSoundManager().ChangeBGMPlay(
        TournamentIsOpen ? SoundManager.SoundType.BACKGROUND_ROOM_TOURNAMENT : SoundManager.SoundType.BACKGROUND_ROOM);

    public void SetTournamentIsOpen(bool open)
    {
        if (open != TournamentIsOpen)
        {
            _wasTournament = true;
            ShowCurtain(open);
            Tournament.RunResult();
            GameNetwork.Line?.SendRequestTournamentData();
        }
        TournamentIsOpen = open;
        After(1.5f, PlayMusic);
    }

    // ---- what the server tells the table

    public bool TableReady => _Table is not null;
    public int GetTablePlayerSeat() => _Table?.GetPlayerSeat() ?? 0;
    public void SetTablePlayerSeat(int seat) => _Table?.SetPlayerSeat(seat);

    public void TableNewGame(int dealer, long max_k, List<Table.PlayersTong> players) => _Table?.NewGame(dealer, max_k, players);
    public void TableChangeTurn(Table.DataGameTurn turn) => _Table?.ChangeTurn(turn);
    public void TableDealerReturn(int seat, int emo) => _Table?.DealerReturn(seat, emo);
    public void ClearTableData() => _Table?.ClearData();

    public void ClearTable()
    {
        _Table?.Clear();
        _Table = null;
    }

    public void UpdateTablePlayerChip(int seat, long chip)
    {
        _Table?.UpdatePlayerChip(seat, chip);
        RefreshKings();
    }

    public void UpdateTablePlayerStatus(int seat, GamePlayer.GamePlayerStatus status) => _Table?.UpdatePlayerStatus(seat, status);
    public void TableUpdatePlayerKChip(int seat, long chip) => _Table?.UpdatePlayerKChip(seat, chip);
    public void UpdateTableExp(int exp) => _Table?.UpdateExp(exp);
    public void UpdateTableLevel() => _Table?.UpdateLevel();

    public void RecvSit(int seat, GamePlayer.GamePlayerData player) => _Table?.Sit(seat, player);

    public void RecvStand(int seat)
    {
        if (_Table is not { } table)
            return;
        var own = table.IsPlayerSited && seat == table.GetPlayerSeat();
        table.Stand(seat);
        if (!own || !Game.IsStandLeaveRoom)
            return;
        Game.IsStandLeaveRoom = false;
        SendLeaveRoom();
    }

    public void RecvPlayerEmotion(int emo_id, int seat, int other_seat) => _Table?.PlayerEmotion(emo_id, seat, other_seat);
    public void RecvRequestPlayerInfo(int seat, User.UserEntry player) => _Table?.PlayerInfo(seat, player);
    public void RecvPlayerChip(int idx, int seat, int other_seat) => _Table?.PlayerChip(idx, seat, other_seat);
    public void RecvPlayerChangeEquipment(int seat, int item_id) => _Table?.PlayerChangeEquipment(seat, item_id);
    public void RecvPlayerUnEquipment(int seat, int item_id) => _Table?.PlayerUnEquipment(seat, item_id);
    public void RecvPlayerTip(int seat, int cost) => _Table?.PlayerTip(seat, cost);

    // ---- what goes to the server. Without a connection nothing does.

    public void SendSit(int seat, long buyin, bool auto_chipin) => GameNetwork.Line?.SendPlayerSit(seat, buyin, auto_chipin);

    /// <summary>With <paramref name="leave"/> the room is left as soon as the server has let the player stand up.</summary>
    public void SendStand(bool leave = false)
    {
        if (leave && _Table is { IsPlayerSited: false })
        {
            // The server was faster than the player's answer.
            SendLeaveRoom();
            return;
        }
        if (GameNetwork.Line is not { } line)
            return;
        line.SendPlayerStand();
        Game.IsStandLeaveRoom |= leave;
    }

    public void SendLeaveRoom() => Game.LeaveRoom();

    public void SendPlayerEmotion(int emo_id, int recv_sit) => GameNetwork.Line?.SendPlayerEmotion(emo_id, recv_sit);
    public void SendRequestPlayerInfo(int seat) => GameNetwork.Line?.SendPlayerInfo(seat);
    public void SendPlayerChip(int idx, int seat) => GameNetwork.Line?.SendPlayerChip(idx, seat);

    public void SendPlayerTip()
    {
        if (_Table is { IsPlayerSited: true })
            GameNetwork.Line?.SendPlayerTip();
    }

    // ---- leaving for the lobby

    static string LeaveQuestion => Game.TourInfo is null ? Const.TXT_STAND_LOBBY : Const.TXT_STAND_LADDER;

    /// <summary>Who sits is asked first, stands up, and then leaves.</summary>
    public override void LeaveRoom()
    {
        if (_Table is not { IsPlayerSited: true } table)
        {
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
            SendLeaveRoom();
            return;
        }
        _IsLobby = true;
        table.AskToGo(LeaveQuestion, CanvasStandOKButton, CanvasStandCancelButton);
    }

    /// <summary>
    /// For a way that leads straight to another table: it costs the same, and asks the same. Nobody gives up chips for a table that he can't
    /// pay; who has none in the game may go, and the server decides.
    /// </summary>
    /// <param name="cost">The other table's stake, where it is known.</param>
    public void AskToLeave(Action go, long cost = 0)
    {
        if (_Table is { IsPlayerSited: true } table)
            // He may have fewer by the time of his answer.
            IfHeCanPay(() => table.AskToGo(LeaveQuestion, () => IfHeCanPay(() => table.AskToStand(go))));
        else
            go();

        void IfHeCanPay(Action then)
        {
            if (table.AtStake > 0 && table.ChipsOutside < cost)
                GameNetwork.GetRemote()?.DoDialogCode(Const.DIALOG_CODE_NOT_ENOUGH_CHIP);
            else
                then();
        }
    }

    public void CanvasStandOKButton()
    {
        SoundManager.Click();
        _Table?.SendStand(leave: _IsLobby);
        _IsLobby = false;
    }

    public void CanvasStandCancelButton()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        _IsLobby = false;
    }
}
