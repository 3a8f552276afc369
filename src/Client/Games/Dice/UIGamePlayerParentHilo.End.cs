using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// The end of a round: the dice are shown, the bank takes what was lost, and pays. All amounts here are for the eye; the server has told the real ones.
public partial class UIGamePlayerParentHilo
{
    int[] _DiceFace = [];

    /// <summary>How often a field that has won pays a stake.</summary>
    public float DiceTypeMapBonus(int type, int[] dice) =>
        _fields[type].Pays is [var always] ? always : _fields[type].Pays.ElementAtOrDefault(Matches(type, dice) - 1);

    /// <summary>For a field with several odds: which of them, from 1 on.</summary>
    protected virtual int Matches(int type, int[] dice) => (TableHilo.DICETYPE)type switch
    {
        TableHilo.DICETYPE.FACES123 => dice.Order().SequenceEqual([1, 2, 3]) ? 2 : 1,
        TableHilo.DICETYPE.FACES456 => dice.Order().SequenceEqual([4, 5, 6]) ? 2 : 1,
        var face => dice.Count(die => die == face - TableHilo.DICETYPE.FACES1 + 1),
    };

    /// <summary>Where lost chips go.</summary>
    protected virtual Vector2 Collects => Bank;

    /// <summary>Where winnings come from: the dealer, or the king while there is one.</summary>
    protected Vector2 Bank => Dice.KingState ? FaceOf(TableHilo.KingsSeat) : DealerSeat;

    public void ShowEndGame(List<int> slot_right, int[] dice_face)
    {
        _DiceFace = dice_face;
        _rim.Say("เปิดลูกเต๋า");
        _dome.Open();
        if (dice_face.Length > 0)
            UIOpenDice.Show(Above, _dice + "large", dice_face, Dice.VerdictOf(dice_face));
        Model.Later(0.6f, static () => Sound.playAudioClip(SoundManager.SoundType.SEAT_POINT_OTHER));
        Model.Later(2, () =>
        {
            for (var type = 0; type < _fields.Length; type++)
                _fields[type].Show(slot_right.Contains(type) ? DiceField.Light.Won : DiceField.Light.Lost);
        });
        Model.Later(3, () =>
        {
            _dome.Close(dice_face);
            _rim.Say("จ่ายชิป");
        });
        Model.Later(4, () =>
        {
            for (var type = 0; type < _fields.Length; type++)
                if (!slot_right.Contains(type))
                    TweenLost(_fields[type]);
        });
    }

    void TweenLost(DiceField field)
    {
        foreach (var seat in field.Seats.ToArray())
            Lose(field.Take(seat, Above));
        if (field.Price.Take(Above) is { } price)
            Lose(price);
    }

    void Lose(Node chips)
    {
        chips.FlyTo(Collects + new Vector2(Random.Shared.Next(-15, 15), Random.Shared.Next(-15, 15)), 1).Arc(30).Then(ChipSound);
        chips.ScaleTo(0.8f, 1);
        chips.FadeTo(0, 0.3f).After(1);
        chips.Remove(1.5f);
    }

    public void TweenWin(List<TableHilo.RewardData> win_data) => Model.Later(6, () =>
    {
        foreach (var won in win_data)
            foreach (var (seat, bets) in won.seats)
                if (_fields[won.dice_type].HasSeat(seat))
                    MakeTangReturnChip(_fields[won.dice_type], seat, bets.Sum(bet => (long)(bet * DiceTypeMapBonus(won.dice_type, _DiceFace))));
    });

    /// <summary>The winnings of a seat fly to its chips on the field, and all go home together.</summary>
    void MakeTangReturnChip(DiceField field, int seat, long amount)
    {
        var chips = DiceChips.OfWin(amount);
        if (chips is { Count: 0 })
            return;
        if (chips is null)
            Return(field, seat, 0, 0, pile: true);
        else
            for (var i = 0; i < chips.Count; i++)
                Return(field, seat, chips[i], i);
        Above.Add(ChipTrail.Make(Bank, field.Node.ToScreen(field.Spot(true)), 40, 1.1f));
        Model.Later(Flight + 0.5f, () => GoHome(field, seat));
    }

    /// <summary>They leave one after the other and arrive together.</summary>
    void Return(DiceField field, int seat, long chip, int place, bool pile = false)
    {
        var sprite = pile ? DiceChips.Pile : DiceChips.Picture(chip);
        var (spot, turn, delay) = (field.Spot(pile), Random.Shared.Next(-30, 30), 0.035f * place);
        var flies = field.Make(sprite, pile);
        Above.Add(flies);
        flies.ScreenPosition = Bank;
        flies.RotateTo(turn + 360, Flight - delay).With(Eases.OutQuart).After(delay);
        flies.FlyTo(field.Node.ToScreen(spot), Flight - delay).With(Eases.OutQuart).Arc(40).After(delay).Then(() =>
        {
            ChipSound();
            flies.Remove();
            field.Lay(seat, sprite, spot, turn, pile);
            Priced(seat, field, chip);
        });
        Sink(flies, field);
    }

    void GoHome(DiceField field, int seat)
    {
        // For the balance, which the server tells when the chips are home.
        if (Player(seat) is { } winner)
            winner._ChipShake = true;
        var chips = field.Take(seat, Above);
        Above.Add(ChipTrail.Make(chips.ScreenPosition, FaceOf(seat), 40, 0.8f));
        chips.ToFront();
        chips.FlyTo(FaceOf(seat), 1.2f).Arc(40).Then(ChipSound);
        chips.FadeTo(0, 0.3f).After(1.2f);
        chips.Remove(1.5f);
        Model.Later(1.5f, field.Price.Clear);
    }

    public void ShowResult(long chip) => DiceBanners.Result(Above, chip, Model.IsKing || Model.Staked > 0);

    public void ShowHistory()
    {
        Dice.ShowHistory();
        // What was shown lies there already.
        if ((_DiceFace.Length == 0 || Dice.CatchesUp) && Model.Rolls is [var last, ..])
            _dome.Close(_DiceFace = last);
    }
}
