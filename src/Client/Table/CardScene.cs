using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the scenes of NineK, Pokdeng and Kang share: the own hand and how it is opened, the invitation to sit, tournaments.</summary>
public abstract partial class CardScene : SceneGame, ICardScene
{
    const float InviteAfter = 3;
    const string Countdown = "TournamentCountdown";

    CardTable? Cards => (CardTable?)_Table;

    /// <summary>The own seat was filled: for the beginners' hints.</summary>
    public virtual void SetTutorialData(GamePlayer.GamePlayerData own) { }

    /// <summary>The help window no longer points at a hand.</summary>
    public virtual void ClearHighlightScore() { }

    // ---- once the table stands

    /// <summary>The last part of every card game's start.</summary>
    protected void Begin()
    {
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

    public abstract void UpdateUserGold();

    /// <summary>Shows how far the ladder is, at a tournament's table.</summary>
    public virtual void SetTourRoom()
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

    // ---- the own hand

    public int TableCardCount
    {
        get => Cards?.CardCount ?? 0;
        set
        {
            if (Cards is { } table)
                table.CardCount = value;
        }
    }

    public GamePlayer.GamePlayerData? GetGamePlayerData() => GamePlayerData;

    public void SetPlayerDataCard(Game.CardInfo cards)
    {
        if (GamePlayerData is { } own)
            own.Cards = cards;
    }

    public void ConsoleShowCard(Game.CardInfo cards) => Cards?.ConsoleShowCard(cards);
    public void TablePlayerShowCard(int seat, Game.CardInfo card) => Cards?.PlayerShowCard(seat, card);

    /// <summary>Who won without a showdown shows the hand after all.</summary>
    public void ShowWinCard() => Line?.SendPlayerShowCard();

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
        Cards?.ShowCard();
    }
}
