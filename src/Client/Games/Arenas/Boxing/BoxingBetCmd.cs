/*
 * Runs the player's own betting: a tap on a side in Pools goes through ChangeColor, which opens or
 * closes the amount panel, and DoBet sends the amount for the remembered side. UpdateObject
 * redraws from BoxingGameController.Field and drops the choice once bets are closed or the player
 * stands. The scene calls ShowWinner and then TakeChips after a fight, and ShowWinner(None) before
 * the next one.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Bets on the fight: a side is chosen at the foot, an amount on the panel that comes up then.</summary>
public sealed class BoxingBetCmd : ArenaBetPanel
{
    const string ChooseSide = "เริ่มลงเดิมพันโดยเลือกฝั่งที่ขอบสนามก่อน...";

    readonly ArenaNotice _notice = new();
    Side selected_color;
    /// <summary>
    /// Set once the piles have been paid out; it empties the drawn piles while the totals beside
    /// them stay.
    /// </summary>
    bool _paid;

    public BoxingBetCmd()
    {
        Pools = new(ChangeColor);
        Notification.Add(_notice);
        // The lambda reads RoomCostMax at each call, so a limit told after construction still
        // counts. With a maximum of 1000, a total of 1999 gives 0, 2000 gives 1 and 5000 gives 2.
        foreach (var pool in Pools.All)
            pool.Chips.PileOf = static total => total <= 0 ? -1 : total < 2 * BoxingGameController.RoomCostMax ? 0 : total < 5 * BoxingGameController.RoomCostMax ? 1 : 2;
    }

    /// <summary>The last result is still shown.</summary>
    public bool HasWinner { get; private set; }

    /// <summary>The three sides.</summary>
    public BetBar Pools { get; }

    /// <summary>What to do next, on the ring's apron.</summary>
    public Node Notification { get; } = new("Notice", Engine.Place.Centre(388, 34, 0, -192).AtFoot());

    protected override long RoomMin => BoxingGameController.RoomCostMin;
    protected override long RoomMax => BoxingGameController.RoomCostMax;
    protected override long Balance => BoxingGameController.GetPlayerData().UserChip;

    static BoxingFieldData Field => BoxingGameController.Field;

    // ---- the side

    /// <summary>None closes the panel; so does everything for who stands.</summary>
    public void ChangeColor(Side color)
    {
        if (!BoxingGameController.IsPlayerSit())
        {
            HideBetCmd();
            return;
        }
        // Stored before the panel opens, because ShowBetCmd ends in UpdateObject, which marks the
        // buttons by it.
        selected_color = color;
        foreach (var pool in Pools.All)
            pool.Selected = pool.Side == color && Field.betState;
        if (color == Side.None)
        {
            HideBetCmd();
        }
        else
        {
            ShowSide(color);
            ShowBetCmd();
        }
    }

    public override void PutAway() => ChangeColor(Side.None);

    void ShowBetCmd()
    {
        if (IsOpen)
            return;
        SlideIn();
        UpdateBetAmount();
        UpdateObject();
    }

    void HideBetCmd()
    {
        // UpdateObject below may call ChangeColor(None) and so come back here. This return ends
        // that circle, which relies on SlideOut having cleared IsOpen.
        if (!IsOpen)
            return;
        SlideOut();
        UpdateObject();
    }

    // ---- what is known

    public void UpdateObject()
    {
        if (!Field.betState || !BoxingGameController.IsPlayerSit())
            ChangeColor(Side.None);
        foreach (var pool in Pools.All)
            UpdateBetPool(pool);
        UpdateNotiText();
    }

    void UpdateBetPool(BetBarButton button)
    {
        var pool = Field.Pool(button.Side)!;
        (button.Open, button.Standing) = (Field.betState, !BoxingGameController.IsPlayerSit());
        button.Selected = Field.betState && selected_color == button.Side;
        button.ShowOdds(ArenaText.Odds(button.Side, pool.rate), pool.rate < 0);
        button.ShowBets(pool.all_bet_chip, pool.player_bet_chip);
        button.Chips.Fill(_paid ? 0 : pool.all_bet_chip);
    }

    public void UpdateNotiText()
    {
        _notice.Say(Field.currentRound == 3 ? LastRound : ChooseSide, Field.betState);
        Notification.Width = Field.currentRound == 3 ? 440 : 388;
        // Depends on IsOpen, which is why opening and closing the panel both end in UpdateObject.
        Notification.Active = !HasWinner && !IsOpen && BoxingGameController.IsPlayerSit();
    }

    /// <summary>The result takes the notice's place until the next fight.</summary>
    public void ShowWinner(Side winner)
    {
        (Pools.Winner, HasWinner, _paid) = (winner, winner != Side.None, false);
        UpdateNotiText();
    }

    /// <summary>The chips have left their sides.</summary>
    public void TakeChips()
    {
        _paid = true;
        UpdateObject();
    }

    // ---- the bet

    public override void DoBetHalf()
    {
        Qel.FirebaseAT.LogEvent("boxing_bet_shotcut", ("percent", 50));
        base.DoBetHalf();
    }

    public override void DoBet10Percent()
    {
        Qel.FirebaseAT.LogEvent("boxing_bet_shotcut", ("percent", 10));
        base.DoBet10Percent();
    }

    protected override void DoBet()
    {
        // The amount has no side to go to without a choice. Totals are not touched here; they
        // change when BoxingGameController.DoPlayerBet or DoCurrentBet is called.
        if (selected_color == Side.None)
            return;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CHIP_TOPOT);
        Qel.FirebaseAT.LogEvent("boxing_bet", ("round", Field.currentRound));
        GameNetwork.Line?.SendPlayerBetBoxing(BoxingGameController.GetCurrentField(), BetAmount, selected_color);
    }
}
