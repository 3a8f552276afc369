using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the scenes of NineK, Pokdeng and Kang share: the own hand and how it is opened, the invitation to sit, tournaments.</summary>
public abstract partial class CardScene : SceneGame, ICardScene
{
    const float InviteAfter = 3;
    const string Countdown = "TournamentCountdown";

    Routine? _countdown;

    /// <summary>The model, for the table's panels: bets, dealer, last games, and what the player does.</summary>
    public new CardTable? Model => (CardTable?)_Table;

    /// <summary>Makes this game's model for the view below this node, if there is one.</summary>
    protected abstract CardTable NewTable();

    // ---- once the table stands

    protected override void OnStart()
    {
        var table = NewTable();
        _Table = table;
        Qel.FirebaseAT.LogEvent($"{table.EventName}_game_view");
        table.Open(SceneGameData.TablePlayer);
        UpdateRoomTongText();
        Node.GetBelow<Dealer>()?.Pose("greet", 2);
        UpdateUserChip();
        UpdateUserGold();
        After(InviteAfter, Invite);
        SetTourRoom();
        if (Pending.HasKey(Countdown))
            Pending.Call(Countdown, this);
    }

    void Invite()
    {
        if (_Table is { IsPlayerSited: false })
            Game.GetSoundManager().playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_INVITE_1, false, 3, 0);
    }

    /// <summary>Shows how far the ladder is, at a tournament's table. It raises the bets, too.</summary>
    public void SetTourRoom()
    {
        UpdateRoomTongText();
        if (Game.TourInfo is null)
            return;
        ShowTournament();
        HideWaysOut();
    }

    /// <summary>Counts down to a tournament's start, in place of an earlier countdown, less what has passed since the server told.</summary>
    public void TournamentCountdownToStart(float seconds)
    {
        _countdown?.Stop();
        _countdown = Run(Steps());
        IEnumerable<Wait> Steps()
        {
            for (var left = (int)(seconds - MathF.Floor((float)Clock.Now - Game.TournamentMarkTime)); left > 0; left--)
            {
                ShowCountdown(left);
                yield return Wait.Seconds(1);
            }
        }
    }

    // ---- the own hand

    public int HandSize => Model?.HandSize ?? 0;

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
    public void TablePlayerShowCard(int seat, Game.CardInfo card) => Model?.PlayerShowCard(seat, card);

    /// <summary>Who won without a showdown shows the hand after all.</summary>
    public void ShowWinCard() => GameNetwork.Line?.SendPlayerShowCard();

    /// <summary>Closes the panel in which cards are squeezed open, and opens those that are left.</summary>
    public void HideLoonCardUI()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        EndSqueeze();
        _windows.Hide("CanvasLoonCard");
    }

    /// <summary>The player gives up squeezing: all own cards lie open.</summary>
    public void EndSqueeze()
    {
        Game.GetSoundManager().DestroyAudioClipLoop(SoundManager.SoundType.CARD_SWIPE);
        ShowAllCard();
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
