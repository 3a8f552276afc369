/*
 * Keeps the betting side of one arena's screen: the odds on the buttons, the strip that announces
 * new odds, the stakes, and the chips that fly when bets are made and paid. The figures are read
 * anew from the arena's data at each call, so that data has to be updated before these methods
 * run. The buttons of the bet bar also remember the odds last shown, which the strip needs as the
 * old ones. In a payout GiveReward gathers the chips in the centre pool, and ShowBetResult then
 * hands them on in timed steps.
 */
using Velmora.Engine;

namespace Velmora.Client;

// Odds, bets and what they bring.
public sealed partial class ArenaUIController
{
    static readonly SkiaSharp.SKColor Negative = new(255, 0, 0);

    readonly BetBar _BetBar;
    readonly Node _CenterPool = new("CenterPool", Place.Centre(160, 80, 0, -140)), _crowd = new("Crowd", Place.Centre(60, 60, 0, 190));
    readonly ArenaNotice _TableStatus = new();
    readonly DetectTextLang _BlueHeadRateText = new(), _RedHeadRateText = new();
    readonly Label _BlueRateText = new(Look.Outlined(20)), _RedRateText = new(Look.Outlined(20));
    /// <summary>
    /// The strip's pending exit, kept so that newer odds can call it off.
    /// </summary>
    Routine? _ratesLeave;

    void LayOutBets()
    {
        // ShowBetResult looks this node up by name to learn what is left in the pool, so the name
        // must stay the same in both places.
        _CenterPool.Add(new Node("container") { new ChipContainer() });
        Node.Add(_CenterPool);
        Node.Add(_crowd);
        Node.Add(new Node("Status", Place.Centre(172, 30, 0, -208).AtFoot()) { _TableStatus });
        Node.Add(new Node("Bets", ArenaLook.Foot) { _BetBar });
        // below the signs that hang from the tabs
        Node.Add(new Node("rates", Place.Centre(416, 52, 0, 149).AtTop())
        {
            new Panel(ArenaLook.Announcement),
            Half(Side.Blue, -102, _BlueHeadRateText, _BlueRateText),
            Half(Side.Red, 102, _RedHeadRateText, _RedRateText),
        });

        static Node Half(Side side, float x, DetectTextLang head, Label rate) => new(side.ToString(), Place.Centre(199, 44, x))
        {
            new Panel(new Surface { Body = ArenaLook.Colour(side).WithOpacity(0.62f), Radius = 16 }),
            new Node("Head", Place.TopBar(22, 1, 6)) { new Label(Look.Outlined(14.5f, 3)), head },
            new Node("Rate", Place.BottomBar(26, 0, 6)) { rate },
        };
    }

    // ---- odds

    public void SetRateText()
    {
        var data = GetArenaData();
        // The first odds of a visit or of a new pair have replaced none.
        if (IsFocus && data.IsSetUp && _BetBar[Side.Blue].Odds.Length > 0)
            DoShowRateUI(data);
        // Must follow DoShowRateUI, which takes the old odds from these buttons; the other way
        // round the strip would show the new odds twice.
        foreach (var side in _BetBar.All)
            side.ShowOdds(ArenaText.Odds(side.Side, data.Rate(side.Side)), data.Rate(side.Side) < 0);
    }

    /// <summary>Old and new odds of the two cocks, for three seconds.</summary>
    void DoShowRateUI(ChickenArenaData data)
    {
        Tell(_BlueHeadRateText, _BlueRateText, Side.Blue, data.CurrentBlueRate, data.CurrentRedRate, "ไก่น้ำเงิน");
        Tell(_RedHeadRateText, _RedRateText, Side.Red, data.CurrentRedRate, data.CurrentBlueRate, "ไก่แดง");
        _ChangeRateAnimator.Play(Clip("play_in"));
        // Without this, odds that change again after two seconds would be taken away one second
        // later by the first timer.
        _ratesLeave?.Stop();
        _ratesLeave = After(3, () => _ChangeRateAnimator.Play(Clip("play_out")));

        void Tell(DetectTextLang head, Label text, Side side, float rate, float other, string name)
        {
            // Odds tell what one chip wins, so the favourite has the lower ones; those below zero are counted the other way round.
            var ahead = rate > 0 && other > 0 ? other - rate : rate - other;
            // With 0.85 against 0.95 both are above zero, so ahead is 0.10 and this side is the
            // favourite. With -0.90 against 0.95 it is -1.85, the underdog. Equal odds leave the
            // bare name.
            head.key_name = ahead > 0 ? name + "เป็นต่อ" : ahead < 0 ? name + "เป็นรอง" : name;
            text.Text = $"{_BetBar[side].Odds} > {ArenaText.Odds(side, rate)}";
            text.Colour = rate < 0 ? Negative : Look.White;
        }
    }

    // ---- bets

    void ShowBets()
    {
        var data = GetArenaData();
        foreach (var side in _BetBar.All)
            side.ShowBets(data.AllBets(side.Side), data.OwnBet(side.Side));
    }

    /// <summary>The server has told the own bets: places that hold something else are filled anew.</summary>
    public void DoShowCurrentBetChip()
    {
        // The piles are filled from the total of all players' bets, not from the own ones.
        foreach (var side in _BetBar.All)
            side.Chips.Fill(GetArenaData().AllBets(side.Side));
        ShowBets();
    }

    public void DoBetState()
    {
        // The sign follows the bet state in any case; the bet panel is told only if this arena has
        // it.
        var open = GetArenaData().BetState;
        _TableStatus.Say(open ? "เปิดรับเดิมพัน" : "ปิดลงเดิมพัน", open);
        if (open)
        {
            _BetBar.EnableAllButton();
            _BetBar.ShowFlashing();
            // The hint appears only while the tutorial is not marked as done, and not in the third
            // round.
            _BetBar.Hint = !Storage.GetInstance().ChickenTutorial && GetArenaData().CurrentRound <= 2;
            if (HasBetPanel)
                _room.GetBetCMD().OpenTabNotification(ChickenBetCmd.ChooseSide);
        }
        else
        {
            _BetBar.DisableAllButton();
            HideTutorial();
            if (HasBetPanel)
                _room.GetBetCMD().DisableBetCmd();
        }
    }

    /// <summary>Who stands may only look.</summary>
    public bool Standing { set => _BetBar.Standing = value; }

    void SelectedBet(Side side)
    {
        // Somebody who stands, or an arena without the bet panel, gets no click, no selection and
        // no sound.
        if (ChickenGameData.GetInstance().IsPlayerStand || !HasBetPanel)
            return;
        SoundManager.Click();
        _BetBar.Select(side);
        _room.GetBetCMD().SelectSide(side);
        // One choice is enough to end the hint, so it goes in all arenas and not just in this one.
        foreach (var arena in _room.arenaUI)
            arena.HideTutorial();
    }

    void HideTutorial() => _BetBar.Hint = false;

    /// <summary>A bet of the own player, or of somebody beside the ring, that counts by now.</summary>
    public void DoBet(int userId, Side side, long chip)
    {
        // Chips fly from the own player's place or from a slot beside the ring. For anybody else
        // nothing flies; only the figures and the popup tell of the bet.
        var button = _BetBar[side];
        if (userId == Game.Me.UserID)
        {
            PlayChipAnimation.GetInstance()?.MoveChip(_room.GetUIPlayer(), button.Node, chip, 0.8f);
        }
        else if (_HilightSlotController.PlaceOf(userId) is >= 0 and var place)
        {
            // PlaceOf gives a negative number for a player without a slot, so here the index is at
            // least 0.
            var slot = _HilightSlotController.GetSlot()[place];
            slot.PlayerPlayChip(button.Node, chip);
            slot.ShowBet(chip, side);
        }
        ShowBets();
        After(0.7f, () => ChipPopup(chip, button.Node));
    }

    /// <summary>
    /// The text rises for one second, starts to fade at 0.7 and is gone at 1.0, just when the node
    /// is removed.
    /// </summary>
    static void ChipPopup(long chip, Node side)
    {
        var popup = new Node("ChipPopup", Place.Centre(160, 44, 85, 30)) { new Label(Look.Outlined(26, 5, Look.Amount), "+" + Helper.ChipText(chip)) };
        side.Add(popup);
        popup.MoveBy(0, 26, 1).With(Eases.OutQuad);
        popup.FadeTo(0, 0.3f).After(0.7f);
        popup.Remove(1);
    }

    // ---- the payout

    /// <summary>All that lies on the sides goes to the middle, and from there to the winners.</summary>
    public void GiveReward()
    {
        // Without the chip animation the whole payout display is left out, the results in the
        // slots included.
        if (PlayChipAnimation.GetInstance() is not { } chips)
            return;
        foreach (var side in _BetBar.All)
        {
            chips.MoveChip(side.Node, _CenterPool, side.Chips.TotalChip, 1);
            // The total goes to 0 because the pile has left, while the own bet stays readable
            // beside the result.
            side.ShowBets(0, GetArenaData().OwnBet(side.Side));
        }
        Run(ShowBetResult(chips));
    }

    /// <summary>
    /// Winners are paid after two seconds, and a second later the rest goes to the crowd.
    /// </summary>
    IEnumerable<Wait> ShowBetResult(PlayChipAnimation chips)
    {
        yield return Wait.Seconds(2);
        var data = GetArenaData();
        if (data.PlayerIncome > 0)
            chips.MoveChip(_CenterPool, _room.GetUIPlayer(), data.PlayerIncome, 1);
        // The same index is used for the data and the slots, so both have to keep the players in
        // one order.
        for (var i = 0; i < data.HilightPlayerData.Length; i++)
            if (data.HilightPlayerData[i] is { } player)
            {
                var slot = _HilightSlotController.GetSlot()[i];
                slot.ShowResult(player.Income);
                // The own player may also have a slot, but his chips have been sent to his own
                // place above; here they would fly twice.
                if (player.UserID != Game.Me.UserID)
                    slot.DoChipReturnToHilight(_CenterPool, player.Income);
            }
        yield return Wait.Seconds(1);
        // Read only now, so the crowd gets what the container holds after the winners' turn.
        chips.MoveChip(_CenterPool, _crowd, _CenterPool.Find("container")!.Get<ChipContainer>()!.TotalChip, 1);
    }

    // ---- the players beside the ring

    public void DoUpdateHilightUI() => _HilightSlotController.MakeUpdateUI(GetArenaData().HilightPlayerData, ChickenGameData.GetInstance().PlayerData.UserChip);
}
