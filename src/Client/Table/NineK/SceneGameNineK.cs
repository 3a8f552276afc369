using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The scene "Game": a NineK table.</summary>
public sealed partial class SceneGameNineK : SceneGame, ISceneGameNineK
{
    const float InviteAfter = 3;
    const string Countdown = "TournamentCountdown";

    /// <summary>Draws the table. Found below the scene's node, unless it was given.</summary>
    public ITableNineKView? View { get; set; }

    /// <summary>The model, for the table's panels: bets, dealer, pot, last games, and what the player does.</summary>
    public TableNineK? Model => (TableNineK?)_Table;

    // ---- what the drawing adds

    partial void OpenTable();
    partial void ShowChip(long chip);
    partial void ShowGold(int gold);
    partial void ShowTax(float percent);
    partial void ShowTournament();
    partial void ShowCountdown(int seconds);
    partial void CloseSqueeze();

    protected override void OnStart()
    {
        Qel.FirebaseAT.LogEvent("ninek_game_view");
        View ??= Node.GetBelow<ITableNineKView>();
        var data = new CardTable.TableEntry(TableNineK.Seats);
        var table = new TableNineK(this, data, View);
        _Table = table;
        View?.SetRoomSeat(Game.GetRoom()?.Data.PlayerMax ?? TableNineK.Seats);
        foreach (var (seat, player) in SceneGameData.TablePlayer)
            if ((uint)seat < (uint)data.Player.Length)
            {
                data.Player[seat] = player;
                View?.MakePlayer(seat, player);
            }
        foreach (var (seat, player) in SceneGameData.TablePlayer)
            if (player.UserID == Game.GetUser()?.Data.UserID)
                table.TableGamePlayer(seat, player);
        View?.UpdateSeatObject();
        if (data.Player.Count(static p => p is not null) >= 2)
        {
            table.ShowBackCard(3, waiting: true);
            Table._GameStart = true;
        }
        UpdateUserChip();
        UpdateUserGold();
        After(InviteAfter, Invite);
        SetTourRoom();
        OpenTable();
        if (Pending.HasKey(Countdown))
            Pending.Call(Countdown, this);
    }

    void Invite()
    {
        if (_Table is { IsPlayerSited: false })
            Game.GetSoundManager().playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_INVITE_1, false, 3, 0);
    }

    public override void UpdateUserChip() => ShowChip(Game.Me.Chip);
    public void UpdateUserGold() => ShowGold(Game.Me.Gold);
    public override void UpdateTax() => ShowTax(Room.GetTaxGame(Game.PlayGame.NINEK));

    public void SetTourRoom()
    {
        if (Game.TourInfo is not null)
            ShowTournament();
    }

    /// <summary>Counts down to a tournament's start, less what has passed since the server told.</summary>
    public void TournamentCountdownToStart(float seconds)
    {
        Run(Steps());
        IEnumerable<Wait> Steps()
        {
            for (var left = (int)(seconds - MathF.Floor((float)Clock.Now - Game.TournamentMarkTime)); left > 0; left--)
            {
                ShowCountdown(left);
                yield return Wait.Seconds(1);
            }
        }
    }

    // ---- what the server tells

    public void UpdateTableData(Dictionary<int, int> player_k, int dealer, long max_k) => Model?.UpdateTableData(player_k, dealer, max_k);
    public void TableEndFirstRound(List<long> chips, long maxk) => Model?.EndFirstRound(chips, maxk);
    public void TableGameEnd(Dictionary<int, Game.CardInfo> cards, List<Game.RewardInfo> rewards) => Model?.GameEnd(cards, rewards);
    public void TablePlayerShowCard(int seat, Game.CardInfo card) => Model?.PlayerShowCard(seat, card);
    public void TablePlayerTalk(string cmd, string gender, bool allin) => Model?.PlayerTalk(cmd, gender, allin);

    public int TableCardCount
    {
        get => Model?.CardCount ?? 0;
        set
        {
            if (Model is { } table)
                table.CardCount = value;
        }
    }

    public GamePlayer.GamePlayerData? GetGamePlayerData() => GamePlayerData;

    public void SetPlayerDataCard(Game.CardInfo cards)
    {
        if (GamePlayerData is { } own)
            own.Cards = cards;
    }

    public void ConsoleShowCard(Game.CardInfo cards) => Model?.ConsoleShowCard(cards);

    // ---- the own hand

    /// <summary>To be called by the winner of a game without a showdown, who shows the hand.</summary>
    public void ShowWinCard() => Line?.SendPlayerShowCard();

    public override void HideLoonCardUI()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Game.GetSoundManager().DestroyAudioClipLoop(SoundManager.SoundType.CARD_SWIPE);
        ShowAllCard();
        CloseSqueeze();
    }

    /// <summary>Opens all of the own cards.</summary>
    public void ShowAllCard()
    {
        if (GamePlayerData is not { Cards: { } hand } own)
            return;
        var opened = false;
        for (var i = 0; i < hand.Cards.Count && i < own.CardShowBackup.Length; i++)
        {
            opened |= !own.CardShowBackup[i];
            own.CardShowBackup[i] = true;
        }
        if (opened)
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CARD_OPEN);
        Model?.ShowCard();
    }
}
