/*
 * Plays the chip movements of a game as a chain of delayed steps on Model.Later. A new game runs
 * from Shuffled through TweenChipToK and TweenKToTong to CardDeal, with a second between the
 * steps. ShowEndRound gathers the bets and lays out the piles of the first round, and ShowEndGame
 * gathers again and hands over to ChipReward, which sends each winner his pile. The steps share
 * the heap _pot and its label _potTotal, and the delays depend on each other: change one and the
 * next step starts before its chips have arrived.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// The course of a game: antes, the end of a round, the payout.
public sealed partial class UIGamePlayerParent
{
    /// <summary>
    /// Five places in the upper row, from left to right, then three in the lower one. RewardPos
    /// picks by index from this list, so its order counts: four piles take 1, 2, 3 and 6, which is
    /// three above and one below the middle.
    /// </summary>
    static readonly Vector2[] _RewardPos =
    [
        new(-190, 62), new(-100, 62), new(0, 62), new(100, 62), new(190, 62), new(-100, -22), new(0, -22), new(100, -22),
    ];

    /// <summary>Places around the pot for so many piles, the main winner's first.</summary>
    public static int[] RewardPos(int count) => count switch
    {
        1 => [2],
        2 => [1, 2],
        3 => [1, 2, 3],
        4 => [1, 2, 3, 6],
        5 => [1, 2, 3, 5, 6],
        6 => [1, 2, 3, 5, 6, 7],
        7 => [0, 1, 2, 3, 5, 6, 7],
        8 => [0, 1, 2, 3, 4, 5, 6, 7],
        _ => [],
    };

    /// <summary>Those for whom there is no place lie on the pot.</summary>
    static Vector2 RewardPlace(int number, int count) => RewardPos(Math.Min(count, _RewardPos.Length)) is var places && number < places.Length ? _RewardPos[places[number]] : Middle;

    // ---- a new game

    protected override void Shuffled(List<Table.PlayersTong> player_tong) => Model.Later(1.5f, () => TweenChipToK(player_tong));

    /// <summary>The antes go from the players to their places on the table.</summary>
    void TweenChipToK(List<Table.PlayersTong> player_tong)
    {
        // Asked again in each step of the deal, since every step runs after a delay in which the
        // game may have changed.
        if (StopsDeal())
            return;
        Sound.playAudioClip(SoundManager.SoundType.CHIP_STACK);
        var antes = new List<(int Seat, long Chip)>();
        for (var seat = 0; seat < Slots.Count; seat++)
        {
            if (!Plays(Player(seat)))
                continue;
            // A seat that isn't in the list is taken to have paid the room's cost.
            var ante = player_tong.Find(t => t.seat == seat)?.tong ?? Cost;
            antes.Add((seat, ante));
            var pile = Flies(Helper.MakeChipStack(ante, ChipFlight.Bet, Above, FaceOf(seat), BetPlace(seat).ScreenPosition));
            ShowAnte(seat, ante);
            Model.Later(1, () => Landed(pile));
        }
        // The same second that the piles need to reach their places. The amounts travel on in
        // antes, with their seats.
        Model.Later(1, () => TweenKToTong(antes, player_tong));
    }

    /// <summary>A bet may have come already: then that stays.</summary>
    void ShowAnte(int seat, long ante)
    {
        if (BetOf(seat) == 0)
            ShowBet(seat, ante);
    }

    /// <summary>From there into the pot.</summary>
    void TweenKToTong(List<(int Seat, long Chip)> antes, List<Table.PlayersTong> player_tong)
    {
        Sound.playAudioClip(SoundManager.SoundType.CHIP_STACK_END);
        if (StopsDeal())
            return;
        foreach (var (seat, ante) in antes)
        {
            ToPot(ante, BetPlace(seat).ScreenPosition);
            ShowAnte(seat, 0);
        }
        if (antes.Count > 0)
            Routine.Start(Helper.HelperSound(SoundManager.SoundType.CHIP_TOPOT, 0.4f));
        // Empties the very list that Shuffled was given, so whoever still holds it finds nothing
        // there afterwards. The amounts needed here are in antes.
        player_tong.Clear();
        Model.Later(1, CardDeal);
    }

    /// <summary>Chips that fly into the pot, and become part of it.</summary>
    void ToPot(long chip, Vector2 from)
    {
        var pile = Flies(Helper.MakeChipStack(chip, ChipFlight.ToPot, Above, from, Middle));
        Model.Later(1, () => Landed(pile));
    }

    // ---- the deal

    void CardDeal()
    {
        if (StopsDeal())
            return;
        CalTong();
        // Starts with the first card and goes up to the room's starting hand, or three cards where
        // no room is known. Where that is fewer than three, ShowEndRound deals the rest.
        Deal(0, Game.GetRoom()?.Data.StartHand ?? 3);
    }

    // ---- who comes in the middle

    public override void EnterRoom()
    {
        base.EnterRoom();
        // Rebuilds the heap without any flight: one pile of the room's cost for each player in the
        // game, then one with what is left. With three players, a cost of 20 and 100 in the pot,
        // that is three piles of 20 and one of 40.
        var playing = Slots.Count(static slot => Plays(slot.Player));
        CalTong();
        _pot.Clear();
        for (var i = 0; i < playing && Model.Data.Tong > 0; i++)
            LieInPot(Cost);
        LieInPot(Model.Data.Tong - (long)playing * Cost);
    }

    void LieInPot(long chip)
    {
        // The remainder from EnterRoom may be zero or negative, and then nothing is laid.
        if (chip <= 0)
            return;
        Helper.MakeChipStack(chip, ChipFlight.InPot, Above, Middle, Middle).RemoveNow();
    }

    // ---- the end of a round, and of a game

    /// <summary>All bets fly into the pot.</summary>
    void VistualChipToTong()
    {
        // Remembers whether any bet was there, so that the sound isn't played for a round without
        // bets.
        var moved = false;
        for (var seat = 0; seat < Slots.Count; seat++)
        {
            if (BetOf(seat) is not (> 0 and var bet))
                continue;
            moved = true;
            // The bet was read in the test above, before the next two lines set the seat's chips
            // and amount to zero.
            ToPot(bet, BetPlace(seat).ScreenPosition);
            MakeKChip(seat, 0);
            ShowBet(seat, 0);
        }
        if (moved)
            Routine.Start(Helper.HelperSound(SoundManager.SoundType.CHIP_TOPOT, 0.4f));
    }

    public void ShowEndRound(List<long> chips)
    {
        VistualChipToTong();
        // Just when the bets from VistualChipToTong have finished their flight of one second. Half
        // a second later the heap gives way to the piles.
        Model.Later(1, _pot.Gather);
        Model.Later(1.5f, () =>
        {
            _pot.Clear();
            for (var i = 0; i < chips.Count; i++)
            {
                var at = RewardPlace(i, chips.Count);
                var pile = Helper.MakeChipStack(chips[i], ChipFlight.FirstRound, Below, at, at);
                pile.Scale = new(0.4f);
                pile.ScaleTo(1, 0.3f).With(Eases.OutBack);
            }
            // The third card, for those who hold two.
            Deal(2, 3);
        });
    }

    public void ShowEndGame(List<Game.RewardInfo> win_data)
    {
        VistualChipToTong();
        // The last bets come down among these chips, where the amounts would lie on them.
        foreach (var pile in Scene.FindTag(Helper.FirstRoundChips))
            pile.Find("chip")!.Active = false;
        // The last bets land now. The piles of the first round go in the same step, so that all
        // chips seem to be drawn into one heap.
        Model.Later(1, () =>
        {
            _pot.Gather();
            foreach (var pile in Scene.FindTag(Helper.FirstRoundChips))
                pile.RemoveNow();
        });
        Model.Later(TableNineK.Payouts.Gathered, () => ChipReward(win_data));
    }

    void ChipReward(List<Game.RewardInfo> win_data)
    {
        _pot.Clear();
        _potTotal.Active = false;
        var payouts = TableNineK.Payouts.In(Cost);
        for (var k = 0; k < win_data.Count; k++)
        {
            var (seat, chip) = (win_data[k].Seat, win_data[k].Chip);
            // Cast to uint, a negative seat becomes a huge number, so one comparison rejects both
            // ends. A skipped winner still uses up his place and his turn, because k counts on.
            if ((uint)seat >= (uint)Slots.Count)
                continue;
            var at = RewardPlace(k, win_data.Count);
            // Seconds from now, when the pot has gathered. In a room of cost 20 the third winner's
            // pile leaves at 5.6 + 2 * 2 = 9.6, elsewhere at 2.6 + 2 = 4.6. TableNineK clears the
            // table by the same formula, so both must keep to Payouts.
            var leaves = payouts.Leaves(k);
            var pile = Helper.MakeChipStack(chip, ChipFlight.Payout, Above, at, FaceOf(seat), leaves - 0.1f, payouts.Each);
            Model.Later(leaves, () =>
            {
                if (pile.Find("chip") is { } label)
                    label.Active = false;
                // The seat may have emptied, or been taken by somebody who waits for the next
                // game, while the pile lay there.
                if (Player(seat) is { } player && !Waits(seat))
                    player._ChipShake = true;
            });
            Routine.Start(Helper.HelperSound(SoundManager.SoundType.CHIP_TAKE, leaves + 0.3f, seat == OwnSeat));
        }
        // The main winner comes first in the list, and is celebrated shortly after his pile has
        // left.
        if (win_data.Count > 0)
            Celebrate(win_data[0].Seat, payouts.First + 0.8f);
    }

    public override void ClearData()
    {
        base.ClearData();
        // A game can be cleared before ShowEndGame has taken these piles away, so they are removed
        // here as well.
        foreach (var pile in Scene.FindTag(Helper.FirstRoundChips))
            pile.RemoveNow();
        _pot.Clear();
        _potTotal.Active = false;
    }
}
