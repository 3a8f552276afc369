using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The chicken room's bet panel. One serves all arenas: it works for the one that is looked at, and remembers for each which side was
/// chosen. Bets of the sheet are made with it, too.
/// </summary>
public sealed class ChickenBetCmd(ChickenGameController room) : ArenaBetPanel
{
    public const string ChooseSide = "เริ่มลงเดิมพันโดยกดเลือกฝั่งบนขอบสนามก่อน...";

    static readonly Place NoticePlace = Engine.Place.Centre(306, 32, 0, -208).AtFoot();

    readonly Side[] _SelectedPoolBet = new Side[ChickenGameData.FIELD_MAX];
    readonly DetectTextLang _noticeText = new();
    readonly Node _TutorialBet = new("Hint", Engine.Place.Centre(330, 46, 336, 72)) { Active = false };
    int _MainArena;
    bool _hasBeenOpen;

    /// <summary>From the first time that the panel comes until the first bet.</summary>
    bool _teaches;

    static ChickenGameData Data => ChickenGameData.GetInstance();

    /// <summary>Chips left for the sheet: the balance less what was bet since the server told it.</summary>
    public long _TempPlayerChip { get; set; } = Data.PlayerData.UserChip;

    /// <summary>What to do next, in the place where the arena says whether it takes bets.</summary>
    public Node TabNotification { get; } = new("Notice", NoticePlace) { Active = false };

    protected override long RoomMin => Data.RoomCostMin;
    protected override long RoomMax => Data.RoomCostMax;
    protected override long Balance => room.SheetIsOpen ? Math.Max(0, _TempPlayerChip) : Data.PlayerData.UserChip;

    protected override void Attached()
    {
        base.Attached();
        _TutorialBet.Add(new Panel(Look.Toast));
        _TutorialBet.Add(new Node("Text", Engine.Place.Inset(16, 0, 16, 0)) { new Label(Look.Text(18, 700, Look.Amount)), new DetectTextLang("เลือกจำนวนชิป แล้วกดลงเดิมพัน") });
        Node.Add(_TutorialBet);
        TabNotification.Add(new Panel(ArenaLook.Notice));
        TabNotification.Add(new Node("Text", Engine.Place.Inset(10, 0, 10, 0)) { new Label(Look.Text(15, 700, Look.OnFelt)), _noticeText });
    }

    // ---- the side

    public bool IsSelectedPoolBet(int arena) => _SelectedPoolBet[arena] != Side.None;
    public void ClearSelectedPoolBet(int arena) => _SelectedPoolBet[arena] = Side.None;

    /// <summary>A side of the arena on the screen was pressed.</summary>
    public void SelectSide(Side side)
    {
        _SelectedPoolBet[_MainArena] = side;
        PlayIn(side);
    }

    public void SetMainArena(int arena)
    {
        _MainArena = arena;
        if (_SelectedPoolBet[arena] is var side && side == Side.None)
            PlayOut();
        else if (Data.ArenaData[arena].CurrentRound <= 2)
            PlayIn(side);
    }

    // ---- in and out

    /// <summary>Ring and sheet take turns with the panel: whoever shows it says what is bet on.</summary>
    public void PlayIn(Side side)
    {
        ShowSide(side);
        var storage = Storage.GetInstance();
        if (!storage.ChickenTutorial)
            storage.ChickenTutorial = _teaches = true;
        _TutorialBet.Active = _teaches;
        CloseTabNotification();
        _hasBeenOpen = true;
        SlideIn();
        UpdateBetAmount();
    }

    public void PlayOut()
    {
        _TutorialBet.Active = false;
        SlideOut();
    }

    /// <summary>Nothing stays of the last fight, nor, after a lost line, of a side that is chosen no longer.</summary>
    public void BeginFight()
    {
        CloseTabNotification();
        if (!room.SheetIsOpen)
            PlayOut();
    }

    public override void PutAway() => DisableBetCmd();

    /// <summary>Bets are closed, or the fight is over.</summary>
    public void DisableBetCmd()
    {
        CloseTabNotification();
        if (!_hasBeenOpen || room.SheetIsOpen)
            return;
        ConfirmButton.Enabled = false;
        PlayOut();
        After(0.4f, () =>
        {
            if (Data.ArenaData[_MainArena] is { CurrentRound: 3, BetState: false, WinResult: Side.None })
                OpenTabNotification(LastRound);
        });
    }

    public void OpenTabNotification(string text)
    {
        _noticeText.key_name = text;
        // Between the rounds it has to fit between the cocks' names.
        TabNotification.Width = text == LastRound ? 440 : 306;
        // Over the arrows that point at the sides.
        TabNotification.Y = NoticePlace.Position.Y + (Storage.GetInstance().ChickenTutorial ? 0 : 40);
        TabNotification.Active = !Data.IsPlayerStand;
    }

    public void CloseTabNotification() => TabNotification.Active = false;

    // ---- the bet

    /// <summary>Refused while the arena that is bet on takes none: that of the sheet while this is open, else the one on the screen.</summary>
    protected override void DoBet()
    {
        var arena = room.SheetIsOpen ? room.GetSheetRecord().SelectedArena : _MainArena;
        if (BetAmount < Data.RoomCostMin || arena < 0 || !Data.ArenaData[arena].BetState)
            return;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CHIP_TOPOT);
        if (room.SheetIsOpen)
        {
            room.GetSheetRecord().DoBet(BetAmount);
            _TempPlayerChip -= BetAmount;
            UpdateBetAmount();
            Qel.FirebaseAT.LogEvent("PoyBet");
        }
        else if (_SelectedPoolBet[_MainArena] is var side && side != Side.None)
        {
            Send(side);
            Qel.FirebaseAT.LogEvent("GameBet");
        }
        if (_TutorialBet.Active)
            room.ShowTutorial();
        _TutorialBet.Active = _teaches = false;
        room.CountBet();
    }

    void Send(Side side)
    {
        if (GameNetwork.Line is not { } line)
            return;
        var chips = Math.Min(BetAmount, Balance);
        line.SendPlayerBetChicken(_MainArena, chips, side);
        _TempPlayerChip -= chips;
        Qel.FirebaseAT.LogEvent($"BetChicken{side} | Round : {Data.ArenaData[_MainArena].CurrentRound}| Arena : {_MainArena + 1}");
    }
}
