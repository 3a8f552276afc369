using Velmora.Engine;

namespace Velmora.Client;

// The windows of the card tables: squeezing the cards, what hands are worth, the last games, and the hints for beginners.
public abstract partial class CardScene : ITableTutorial
{
    /// <summary>The own cards lie closed until the player has opened them.</summary>
    public virtual bool Squeezes => true;

    /// <summary>Lets the player squeeze the own cards open. False: there is nothing to open them with.</summary>
    public bool ShowLoonCardUI(CardSeat seat)
    {
        // A card that still flies when the table is left opens nothing any more.
        if (!Squeezes || Game.GetSceneGame<SceneGame>() != this || Model is not { _GameStart: true, _GameEnded: false } || GamePlayerData is not { Cards: { } hand } own || own != seat.PlayerData
            || _windows.Get<UICardSlider>("CanvasLoonCard") is not { } panel)
            return false;
        _windows.Show("CanvasLoonCard");
        panel.ShowCard(hand, seat);
        Game.GetSoundManager().playAudioClipLoop(SoundManager.SoundType.CARD_SWIPE);
        SoundManager.Click();
        return true;
    }

    // ---- the help window

    /// <summary>What this game's hands are worth, the best first.</summary>
    public abstract IReadOnlyList<UIHelp.Tip> Tips { get; }

    /// <summary>Which of the tips is about this hand; -1 for none.</summary>
    public abstract int TipFor(Game.CardInfo hand);

    /// <summary>What a hand of the last games was, in words. Games without it don't show their last ones.</summary>
    public virtual Func<Game.CardInfo, string>? HandText => null;

    UIHelp? Help => _windows.IsOpen("CanvasHelp") ? _windows.Get<UIHelp>("CanvasHelp") : null;

    public void ShowHelpUI()
    {
        _windows.Open("CanvasHelp");
        Help?.OpenCardScore();
    }

    public void ShowLastMatchUI()
    {
        if (Model is not { LastGameList.Count: > 0 })
        {
            Game.ShowNotify(LangDB._T("ยังไม่มีข้อมูลเกมล่าสุดค่ะ"));
            return;
        }
        _windows.Open("CanvasHelp");
        Help?.OpenLastMatch();
    }

    /// <summary>The open help window points at this hand, if it is the own one.</summary>
    public void SetHighlightScore(CardSeat seat, bool game_end)
    {
        if (seat.PlayerData == GamePlayerData)
            Help?.HighLightScore(game_end);
    }

    /// <summary>The help window no longer points at a hand.</summary>
    public void ClearHighlightScore() => Help?.ClearHighlightScore();

    // ---- hints

    /// <summary>The own seat was filled.</summary>
    public void SetTutorialData(GamePlayer.GamePlayerData own)
    {
        if (Preferences.GetInt(Const.TUTORIAL_STATE) != 1)
            return;
        UITutorial.Open()?.SetPlayerData(own);
        if (GetTablePlayerSeat() == Node.GetBelow<TableView>()?.OwnPlace)
            ShowTutorial(1);
        else
            UITutorial.Close();
    }

    public override void ShowTutorial(int step)
    {
        if (Model is not { IsPlayerSited: true })
            return;
        var tutorial = UITutorial.Open();
        if (step == 1)
            tutorial?.ShowGame01();
        else if (step == 2)
            tutorial?.ShowGame02();
        else if (step == 5)
            tutorial?.ShowGame05();
    }

    public void HideGame01Tutorial() => UITutorial.Close();
    public void HideGame02Tutorial() => UITutorial.Close();
    public void HideGame05Tutorial() => UITutorial.Close();
}
