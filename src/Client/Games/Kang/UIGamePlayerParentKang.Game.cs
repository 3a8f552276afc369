/*
 * Shows throws, claims and results on the Kang table. A throw becomes a group under _thrown, which
 * stays until ClearData; claims and ends put amounts and signs under _marks, one node per seat
 * that follows the seat's position. ShowEndGame puts up the signs at once and the amounts after
 * ResultsAfter, and in between a sign at another player's seat moves from _marks to the seat's own
 * node under the name "Aside". Clearing a seat therefore has to look in both places, and the names
 * "Result", "Aside" and "Halo" are how later calls find these nodes again.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// Discards, claims, and the end of a game.
public sealed partial class UIGamePlayerParentKang
{
    /// <summary>
    /// The values index _ListAction, so both must keep the same order: DOOD is 2 and picks the
    /// third entry, "dood".
    /// </summary>
    public enum EndGameKangAction { KANG_WIN, KANG_LOSE, DOOD, DONDOOD, KNOCK, SPECIAL }

    const float ResultsAfter = 3, ClaimShown = 2;

    /// <summary>Its cards lie clear of the stake that is written above them.</summary>
    static readonly Vector2 Heap = new(116, -4);
    static readonly SKColor Won = new(0xff, 0xeb, 0x04);

    /// <summary>The pictures of the ends, and what they are called.</summary>
    static readonly (string Picture, string Name)[] _ListAction =
        [("kang_win", "แคง!"), ("kang_lose", "แคงแพ้"), ("dood", "ดูด"), ("dondood", "โดนดูด"), ("knock", "น็อก"), ("special", "ไพ่พิเศษ")];

    // ---- discards

    public void PlayerDiscard(int seat, List<int> cards)
    {
        // Takes the halos off earlier throws before the new group is added, so that the newest
        // alone glows.
        CloseDiscard();
        var player = Kang(seat);
        var group = new Node("DiscardCardsKang", Place.Centre(0, 0));
        _thrown.Add(group);
        _shade.Active = true;
        for (var i = 0; i < cards.Count; i++)
        {
            // Cards stand 25 apart around the group's middle: three of them lie at -25, 0 and 25,
            // a single one at 0.
            group.Add(new Node("card", Place.Centre(UIHand.Width * PileCard, UIHand.Height * PileCard, 25 * i - 12.5f * (cards.Count - 1)))
            {
                new Picture(Helper.LoadCard(cards[i])), new Node("Halo") { new Panel(Halo.Gold) },
            });
        }
        // Each seat has a side of the heap, so that one sees who threw what.
        var from = Slots[seat].Node.Position;
        // 40 from Heap towards the thrower, then shifted by -10 to 9 on each axis, since the upper
        // bound of Next is exclusive.
        var to = Heap + Vector2.Normalize(from - Heap) * 40 + new Vector2(Random.Shared.Next(-10, 10), Random.Shared.Next(-10, 10));
        // The group's upper side points along the throw: a throw straight along +Y has an angle of
        // 90, which gives a turn of 0 before the random part.
        var turn = MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI - 90 + Random.Shared.Next(-10, 10);
        // While catching up, or with nobody in the seat, the group lies at its end position at
        // once, without flight or sound. The hand still has to shrink, or its count would be wrong
        // afterwards.
        if (TableScene.CatchesUp || player is null)
        {
            (group.Position, group.Rotation) = (to, turn);
            player?.DiscardHand(cards.Count);
            return;
        }
        // Own cards start from the average of their places in the hand, so this is read before
        // DiscardHand changes the hand. Others' cards start from the hand as a whole.
        group.ScreenPosition = player.IsOwn ? cards.Aggregate(default(Vector2), (sum, card) => sum + player.PlaceOf(card)) / cards.Count : player.HandOnScreen;
        // Makes the group begin at the size the cards had in the hand: 90 / 66, about 1.36, for
        // the own one and 42 / 66, about 0.64, for others.
        group.Scale = new(player.CardSize / PileCard);
        group.ScaleTo(1, 0.5f).With(Eases.OutCubic);
        group.RotateTo(turn, 0.6f).With(Eases.OutCubic);
        group.MoveTo(to, 1.5f);
        // The selection holds places, not cards, and places mean something else once cards have
        // left.
        if (player.IsOwn)
            Select([]);
        player.DiscardHand(cards.Count);
        Sound.playAudioClip(SoundManager.SoundType.CARD_GABLE);
    }

    /// <summary>
    /// Removes the halos but leaves the cards lying. Calling it again does nothing, as Find then
    /// returns null.
    /// </summary>
    public void CloseDiscard()
    {
        foreach (var group in _thrown.Children)
            foreach (var card in group.Children)
                card.Find("Halo")?.Remove();
    }

    public void PlayerShowLai(int seat, int hua_seat, int chip)
    {
        if (TableScene.CatchesUp)
            return;
        // The claimer gains what hua_seat loses. The cast comes before the minus, so that even the
        // lowest int can be negated.
        Node?[] amounts = [ShowResult(seat, chip), ShowResult(hua_seat, -(long)chip)];
        foreach (var amount in amounts)
            amount?.Remove(ClaimShown);
    }

    /// <summary>What a seat has won or lost. None for a seat that the table doesn't have.</summary>
    Node? ShowResult(int seat, long chip)
    {
        // As uint a negative seat becomes a huge number, so one comparison rejects both -1 and a
        // seat past the end.
        if ((uint)seat >= (uint)_marks.Length)
            return null;
        // A seat keeps one amount at a time. The old one must go at once, because LayOutMarks
        // looks the node up by name.
        _marks[seat].Find("Result")?.RemoveNow();
        var size = IsBottom(Slots[seat].Node.Position) ? 34 : 30;
        // Zero counts as a gain here: it gets the plus sign and the Won colour.
        var text = new Node("Result", Place.Centre(220, 46)) { new Label(Look.Outlined(size, 6, chip >= 0 ? Won : SKColors.White), (chip >= 0 ? "+" : "") + Helper.ChipText(chip)) };
        _marks[seat].Add(text);
        LayOutMarks(seat, Slots[seat].Node.Position);
        text.Scale = new(0.4f);
        text.ScaleTo(1, 0.35f).With(Eases.OutBack);
        return text;
    }

    /// <summary>
    /// Runs whenever a seat is laid out and after a new amount is added. The amount's position is
    /// relative to _marks, the sign's to the seat's node.
    /// </summary>
    void LayOutMarks(int seat, Vector2 at)
    {
        _marks[seat].Position = at;
        if (_marks[seat].Find("Result") is { } result)
            result.Position = ResultAt(at);
        if (Slots[seat].Node.Find("Aside") is { } sign)
            sign.Position = AsideAt(at);
    }

    /// <summary>Where the sign of an end hides neither the hand nor its points.</summary>
    static Vector2 AsideAt(Vector2 seat) => seat.Y > 0 ? new(104 * Inwards(seat), 34) : new(0, 134);

    // ---- the end

    public void ShowEndGame(List<Game.RewardInfo> win_data, int kang_seat, int end_state, int lai_seat)
    {
        CloseDiscard();
        if (kang_seat < 0)
            return;
        if (win_data.Find(row => row.Seat == kang_seat) is { } row)
        {
            // State 0 is split by the caller's own chips: above zero is KANG_WIN, zero or less
            // KANG_LOSE. A state without a case, such as 3, shows no sign.
            EndGameKangAction? end = end_state switch
            {
                0 => row.Chip > 0 ? EndGameKangAction.KANG_WIN : EndGameKangAction.KANG_LOSE,
                1 => EndGameKangAction.DOOD,
                2 => EndGameKangAction.KNOCK,
                4 => EndGameKangAction.SPECIAL,
                _ => null,
            };
            if (end is { } action)
                MakeEffect(action, kang_seat);
            if (end_state == 1 && lai_seat >= 0)
                MakeEffect(EndGameKangAction.DONDOOD, lai_seat);
        }
        // The first row is taken for the winner, so the order of win_data matters; without a gain
        // there nobody is applauded.
        if (win_data.Count > 0 && win_data[0].Chip > 0)
            Applaud(win_data[0].Seat);
        Model.Later(ResultsAfter, () =>
        {
            // Waits and Player are asked when the delay is over, so they answer for whoever sits
            // there by then.
            foreach (var reward in win_data.Where(row => !Waits(row.Seat)))
            {
                ShowResult(reward.Seat, reward.Chip);
                if (reward.Chip > 0 && Player(reward.Seat) is { } winner)
                    winner._ChipShake = true;
            }
        });
    }

    void Applaud(int winner)
    {
        // Sound and cheer are for the player's own win; the crown below goes to any winner who
        // still has a widget.
        if (Seated && winner == OwnSeat)
        {
            Sound.playAudioClip(SoundManager.SoundType.SEAT_WON);
            Croupier?.Pose("cheer", 2.6f);
        }
        if (Player(winner) is { } widget)
            WinnerEffect.Crown(widget.Honours, 6);
    }

    /// <summary>The sign of an end: large over the own hand; at others' seats it makes room for their hand after a moment.</summary>
    void MakeEffect(EndGameKangAction action, int seat)
    {
        if ((uint)seat >= (uint)Slots.Count)
            return;
        var (picture, name) = _ListAction[(int)action];
        var sign = new Node("EndEffect", Place.Centre(248, 180))
        {
            new Picture(Resources.Sprite($"UI/effect/{picture}")),
            new Node("Front", Place.Centre(180, 44, 0, -48)) { new Picture(Resources.Sprite($"UI/effect/{picture}_front")), new Node("Text", Place.Centre(130, 36, 0, 1)) { new Label(Look.Outlined(25, 5), LangDB._T(name)) } },
        };
        _marks[seat].Add(sign);
        sign.ToBack();
        var at = Slots[seat].Node.Position;
        var own = Seated && seat == OwnSeat;
        // Relative to the seat. Inwards turns the side offset towards the middle: +172 for a seat
        // on the left, -172 on the right.
        sign.Position = own ? new(260, 162) : at.Y > 0 ? new(0, -126) : new(172 * Inwards(at), -10);
        sign.Scale = new(0.6f);
        sign.ScaleTo(own ? 1.12f : 0.86f, 0.5f).With(Eases.OutBack);
        if (own)
            return;
        // Starts at 2.4 and moves for 0.5, so the sign is aside at 2.9, just before the amounts
        // appear at 3.
        Model.Later(ResultsAfter - 0.6f, () =>
        {
            // The marks may have been cleared during the delay, and the sign with them.
            if (sign.Gone)
                return;
            // Under this name LayOutMarks keeps it in place and ClearMarks finds it, now that it
            // leaves _marks.
            sign.Name = "Aside";
            // Behind the player's words.
            sign.SetParent(Slots[seat].Node);
            sign.ToBack();
            sign.ScaleTo(0.5f, 0.5f).With(Eases.InOutCubic);
            sign.MoveTo(AsideAt(at), 0.5f).With(Eases.InOutCubic);
        });
    }

    public override void ClearData()
    {
        base.ClearData();
        SetCardCount(FullDeck);
        _thrown.RemoveChildrenNow();
        _shade.Active = false;
        for (var seat = 0; seat < _marks.Length; seat++)
            ClearMarks(seat);
    }

    void ClearMarks(int seat)
    {
        // Drops amounts and signs still in _marks; a sign that has moved to the seat's node needs
        // the separate removal below.
        _marks[seat].RemoveChildrenNow();
        Slots[seat].Node.Find("Aside")?.RemoveNow();
    }
}
