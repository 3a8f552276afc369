/*
 * Shows bets travelling to their fields and hands them over there. TweenPlayerTang splits an
 * amount into chips, or one pile, and sends each through Throw, which flies a node through Above,
 * lets Sink move it under the field and lays it at the end. MakeChipOnTable lays bets at once,
 * without flight. A dice_type is the index into _fields throughout, and ClearData empties the
 * board.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// Bets fly to their fields. What lies there is the field's.
public partial class UIGamePlayerParentHilo
{
    const float Flight = 1.5f, SwallowedAfter = 0.8f;

    /// <summary>Where the own bets leave from.</summary>
    protected virtual Vector2 OwnPoint => FaceOf(OwnSeat);

    /// <summary>The chip that is chosen in the foot.</summary>
    protected Vector2 ChosenChip => _foot.Chosen;

    public void PlayerTang(int type) => Model.PlayerTang(type, _foot.Tang);

    /// <summary>A field answers the pointer while a touch bets on it.</summary>
    void Answer(DiceField field, Button touch)
    {
        // Scale and highlight both fall back to normal once TangAllow is false, even if the button
        // is still held.
        var open = Model.TangAllow;
        field.Pointed = open && touch.Hovered;
        field.Node.ScaleTo(open && touch.Held ? 0.96f : 1, 0.1f);
    }

    public void TooFewChips()
    {
        // Without an own seat the shake is skipped, but the warning still appears.
        Player(OwnSeat)?.Node.Find("Plate")?.Shake(9, 0, 0.4f);
        _line.Warn("ชิปที่โต๊ะไม่พอ");
    }

    public void TableNewGame()
    {
        Sound.playAudioClip(SoundManager.SoundType.SEAT_POINT_MATCH);
        DiceBanners.Start(Above);
        _rim.Say("เตรียมวางเดิมพัน");
        Model.Later(1.8f, _dome.Tumble);
        Model.Later(2.3f, static () => Sound.playAudioClip(SoundManager.SoundType.HILO_DICE_SHAKE));
    }

    public void SetCountDown(int time)
    {
        // Tumble is called here as well as 1.8 s after TableNewGame, so a countdown that comes
        // without that start still moves the dome.
        _dome.Tumble();
        _rim.SetCountDown(time);
        // TangAllow may have changed while the pointer stayed still, so each field is asked again.
        foreach (var field in _fields)
            Answer(field, field.Get<Button>()!);
    }

    public void TweenPlayerTang(int seat, long chip, int dice_type)
    {
        var own = seat == OwnSeat;
        Sound.playAudioClip(own ? SoundManager.getSound(SoundManager.SoundType.CHIP_STACK) : SoundManager.getSound("chip_lay"), Sound.ChipsVolume(own));
        var from = own ? OwnPoint : FaceOf(seat);
        // Null from OfBet means the amount goes as one pile carrying the whole sum; otherwise each
        // chip carries its own value, so the price is told the bet piece by piece.
        if (DiceChips.OfBet(chip) is not { } chips)
            Throw(seat, chip, dice_type, from, pile: true);
        else
            foreach (var one in chips)
                Throw(seat, one, dice_type, from);
    }

    /// <summary>One chip or one pile on its way.</summary>
    void Throw(int seat, long chip, int dice_type, Vector2 from, bool pile = false)
    {
        var field = _fields[dice_type];
        var sprite = pile ? DiceChips.Pile : DiceChips.Picture(chip);
        // Spot and turn are chosen before the flight and used again by Lay, so the chip that lies
        // there matches the one that landed.
        var spot = field.Spot(pile);
        var turn = pile ? 0 : Random.Shared.Next(-30, 30);
        var flies = field.Make(sprite, pile);
        Above.Add(flies);
        flies.ScreenPosition = from;
        flies.Rotation = turn - 200;
        flies.RotateTo(turn, Flight);
        flies.FlyTo(field.Node.ToScreen(spot), Flight).Arc(36).Then(() =>
        {
            flies.Remove();
            field.Lay(seat, sprite, spot, turn, pile);
        });
        Sink(flies, field);
        // When Expect refuses the chip, only the seat is joined to the field. The chip fades from
        // 0.6 s to 0.8 s and is removed then, before its 1.5 s flight would end.
        if (!field.Expect(pile))
        {
            field.Join(seat);
            flies.FadeTo(0, 0.2f).After(SwallowedAfter - 0.2f);
            flies.Remove(SwallowedAfter);
        }
        Priced(seat, field, chip);
        // At 1.6 s, just after this chip has landed, so the change to a pile doesn't come while it
        // is still in the air.
        if (field.IsFull)
            Model.Later(Flight + 0.1f, field.ChangeAllChipToChipPile);
    }

    /// <summary>At the end of its way a chip slides over the field, below what is written on it.</summary>
    void Sink(Node chip, DiceField field) => After(Flight * 0.4f, () =>
    {
        // This runs 0.6 s into the flight, and the chip may have been removed by then.
        if (chip.Gone)
            return;
        chip.SetParent(field.Node, keepPlaceOnScreen: true);
        field.Price.Node.ToFront();
    });

    /// <summary>
    /// Throw calls this at departure, Return only when the winnings land.
    /// </summary>
    void Priced(int seat, DiceField field, long chip)
    {
        if (seat == OwnSeat)
            field.Price.TangChip(chip);
    }

    public void MakeChipOnTable(List<TableHilo.DownData> down)
    {
        foreach (var one in down)
            foreach (var (seat, chips) in one.seats)
                foreach (var chip in chips)
                {
                    var field = _fields[one.dice_type];
                    field.Expect(false);
                    field.Lay(seat, DiceChips.Picture(chip), field.Spot(false), Random.Shared.Next(-30, 30));
                }
        ShowOwnBets(down);
        // Nothing flies here, so full fields change to a pile at once.
        foreach (var field in _fields)
            if (field.IsFull)
                field.ChangeAllChipToChipPile();
    }

    public void ShowOwnBets(List<TableHilo.DownData> down)
    {
        foreach (var one in down)
            foreach (var chip in one.seats.GetValueOrDefault(OwnSeat, []))
                _fields[one.dice_type].Price.TangChip(chip);
    }

    public override void ClearData()
    {
        ClearAbove();
        foreach (var field in _fields)
            field.Clear();
        for (var seat = 0; seat < TableHilo.Seats; seat++)
            Player(seat)?.ClearData();
    }

    /// <summary>Everybody's chips move together. Without a stake in the round they are the others'.</summary>
    void ChipSound() => Sound.playAudioClip(SoundManager.SoundType.CHIP_STACK, Sound.ChipsVolume(Model.IsKing || Model.Staked > 0));
}
