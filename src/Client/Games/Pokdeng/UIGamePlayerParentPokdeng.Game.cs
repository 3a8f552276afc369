/*
 * Plays the deal and the payout of the table. The model calls in; what must wait goes through
 * Model.Later, so a payout is a chain of timed steps, each relying on the chips the step before
 * has left in the bet places. The King seat has two faces: with a player in it the base class
 * draws its cards, otherwise they go to _DealerCard, and the card methods here make that choice
 * anew on each call.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// The deal, and how bets are won and lost.
public sealed partial class UIGamePlayerParentPokdeng
{
    /// <summary>The dealer turns her cards over after the others.</summary>
    const float DealerShowsAfter = 1;

    /// <summary>Winnings land beside the bet, towards the middle.</summary>
    const float Beside = 66;

    // ---- cards

    public void DealCard() => Model.Later(1, () =>
    {
        // Asked when the second is over, not when the deal was ordered, so that a change in
        // between still counts.
        if (!StopsDeal())
            Deal(0, Game.GetRoom()?.Data.StartHand ?? 2);
    });

    /// <summary>Who plays, and the house.</summary>
    protected override bool IsDealt(int seat) => base.IsDealt(seat) || seat == King && Player(King) is null;

    protected override void ThrowCard(int idx, int seat, bool sounds)
    {
        if (seat == King && Player(King) is null)
            ThrowCard(_DealerCard.HandOnScreen, UIDealerPokdengCard.CardSize, sounds, () =>
            {
                // The card lands some time after it was thrown. If the game has ended by then, a
                // back would cover a face and hide the score.
                if (!Model._GameEnded)
                    _DealerCard.ShowCardBack(idx);
            });
        else
            base.ThrowCard(idx, seat, sounds);
    }

    public void DealOneCard(int seat)
    {
        // Places count from 0, so this is the card that Fan lays in the middle.
        const int third = 2;
        if (StopsDeal() || !IsDealt(seat))
            return;
        // While catching up nothing flies: the whole hand of three backs is laid down at once.
        if (TableScene.CatchesUp)
            ShowBacks(seat, third + 1);
        else
            ThrowCard(third, seat, sounds: false);
    }

    public override void ShowBacks(int seat, int count)
    {
        if (seat == King && Player(King) is null)
            _DealerCard.ShowBacks(count);
        else
            base.ShowBacks(seat, count);
    }

    public override void ShowOpenCardEffect(int seat)
    {
        if (seat == King && Player(King) is null)
            _DealerCard.ShowDealerCardEffect();
        else
            base.ShowOpenCardEffect(seat);
    }

    public void ShowDealerCard(Game.CardInfo info) => Model.Later(DealerShowsAfter, () => _DealerCard.ShowDealerCardEnd(info));

    // ---- chips

    public void ShowEndGame(List<Game.RewardInfo> win_data)
    {
        var won = win_data.Where(static row => row.Chip > 0).ToList();
        Model.Later(2, () => LostToDealer(win_data));
        Model.Later(2.8f, () => DealerToWin(won));
        // Bets begin to shake 0.2 s after the winnings have set off from the bank.
        Model.Later(3, () =>
        {
            foreach (var row in won)
                if (Player(row.Seat) is { } winner && !Waits(row.Seat))
                    winner._ChipShake = true;
        });
        Model.Later(3.6f, () => RewardToPlayer(win_data));
        Model.Later(4.8f, () => ShowResultPokdeng(win_data));
    }

    /// <summary>Also the bets of those who have stood up meanwhile.</summary>
    void LostToDealer(List<Game.RewardInfo> win_data)
    {
        // A row of -500 or no row at all sends the bet to the bank; a row of 0 or more leaves it
        // lying for RewardToPlayer. The king has no bet of his own, so the loop stops before his
        // seat.
        for (var seat = 0; seat < King; seat++)
            if (BetOf(seat) > 0 && win_data.Find(row => row.Seat == seat) is not { Chip: >= 0 })
                Send(seat, Bank);
    }

    void DealerToWin(List<Game.RewardInfo> won)
    {
        foreach (var row in won.Where(static row => row.Seat is >= 0 and < King))
        {
            var spot = BetPlace(row.Seat);
            // Winnings join the bet under the same node, so that Send later carries both home. A
            // spot right of the middle gets them 66 to its left, any other 66 to its right.
            Helper.MakeChipStack(row.Chip, ChipFlight.FromDealer, spot.Find("img")!, Bank, spot.ScreenPosition + new Vector2(spot.X > 0 ? -Beside : Beside, BetUp));
        }
        if (won.Count > 0)
            Sound.playAudioClip(SoundManager.SoundType.CHIP_RAISE);
    }

    void RewardToPlayer(List<Game.RewardInfo> win_data)
    {
        // A result of 0 takes its bare bet back to the player, never to the clock. Losers are left
        // out, since their chips went to the bank at 2 s.
        foreach (var row in win_data.Where(static row => row.Seat is >= 0 and < King && row.Chip >= 0))
            if (row.Chip > 0 && row.Seat == OwnSeat && Race is { } clock)
                Send(row.Seat, clock.ScreenPosition, clock);
            else
                Send(row.Seat, FaceOf(row.Seat));
    }

    /// <summary>In a race for points the own winnings go to its clock.</summary>
    Node? Race => TableScene.TournamentIsOpen && TableScene.Node.GetBelow<QuickTournamentBTN>()?.Button is { Shown: true } clock ? clock : null;

    /// <summary>All that lies before a seat flies off.</summary>
    void Send(int seat, Vector2 to, Node? over = null)
    {
        var spot = BetPlace(seat);
        var piles = spot.Find("img")!.Children;
        // Moving a pile to its new parent takes it out of this list, so index 0 is the next one
        // each time and the loop ends.
        while (piles.Count > 0)
        {
            var pile = piles[0];
            pile.SetParent(over ?? Above, keepPlaceOnScreen: true);
            pile.FlyTo(to, 0.8f).Arc(30);
            // The flight lasts 0.8 s and the fade runs from 0.7 to 0.85 s, so a pile is invisible
            // before it is removed at 1 s.
            pile.FadeTo(0, 0.15f).After(0.7f);
            pile.Remove(1);
        }
        spot.Active = false;
    }

    void ShowResultPokdeng(List<Game.RewardInfo> win_data)
    {
        var played = win_data.Where(row => !Waits(row.Seat)).ToList();
        foreach (var row in played)
            Pokdeng(row.Seat)?.ShowResult(row.Chip);
        // Onlookers, and players without a row of their own, get no sound and no pose; neither
        // does a result of 0.
        if (!Seated || played.Find(row => row.Seat == OwnSeat) is not { } own)
            return;
        if (own.Chip > 0)
        {
            Sound.playAudioClip(SoundManager.SoundType.SEAT_WON);
            Croupier?.Pose("cheer", 2);
        }
        else if (own.Chip < 0)
        {
            Croupier?.Pose("console", 2);
        }
    }

    public override void ClearData()
    {
        base.ClearData();
        _DealerCard.ClearData();
    }
}
