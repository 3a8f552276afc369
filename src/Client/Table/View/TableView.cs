using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// What the tables with a ring of seats share: who sits where, the ring that turns the own seat to the player, and what flies from seat
/// to seat. Each game says where its places are and what a seat looks like.
/// </summary>
public abstract class TableView : Component, ITableView, IUpdate
{
    /// <summary>The own seat ends up at this place of the ring, at the bottom.</summary>
    public const int OwnPlace = 4;

    const float TurnTime = 0.9f, Faded = 150 / 255f;

    readonly SeatSlot[] _slots;
    readonly Vector2[] _places;
    float _shift, _turnedFrom, _turnedTo;
    double _turnedSince = double.NegativeInfinity;
    bool _stands;

    protected TableView(Vector2[] places)
    {
        _places = places;
        _slots = new SeatSlot[places.Length];
    }

    /// <summary>Below the seats, on the table; and above them, for all that flies.</summary>
    public Node Below { get; } = new("Below");
    public Node Above { get; } = new("Above") { Touchable = false };

    /// <summary>Where the dealer takes tips and answers from.</summary>
    protected abstract Vector2 DealerSeat { get; }
    protected virtual Dealer? Dealer => null;

    protected IReadOnlyList<SeatSlot> Slots => _slots;
    protected static SceneGame? TableScene => Game.GetSceneGame<SceneGame>();
    protected int OwnSeat => TableScene?.GetTablePlayerSeat() ?? -1;
    protected bool Seated => TableScene?.GamePlayerData is not null;
    protected int MaxSeat { get; private set; } = 9;

    protected override void Attached()
    {
        Node.Add(Below);
        var seats = new Node("Seats");
        Node.Add(seats);
        for (var seat = 0; seat < _slots.Length; seat++)
        {
            var slot = SeatSlot.Make(seat, SeatAction);
            seats.Add(slot);
            _slots[seat] = slot.Get<SeatSlot>()!;
            slot.Position = _places[seat];
        }
        Node.Add(Above);
    }

    // ---- who sits where

    protected abstract SeatWidget NewPlayer();
    protected abstract void SeatAction(int seat);

    public ISeatView? Seat(int seat) => Player(seat);
    protected SeatWidget? Player(int seat) => (uint)seat < (uint)_slots.Length ? _slots[seat].Player : null;

    public void MakePlayer(int seat, GamePlayer.GamePlayerData player)
    {
        if ((uint)seat >= (uint)_slots.Length)
            return;
        var widget = NewPlayer();
        _slots[seat].Take(widget);
        widget.SetData(player);
        if (!_stands && player.LastEffect >= 0)
            widget.EmotionLastEffect(player.LastEffect);
        if (!_stands)
            return;
        widget.Node.Scale = new(0.6f);
        widget.Node.ScaleTo(1, 0.35f).With(Eases.OutBack);
    }

    public void RemovePlayer(int seat) => _slots[seat].Leave();

    /// <summary>A room for five uses every other place.</summary>
    public void SetRoomSeat(int max_seat)
    {
        MaxSeat = max_seat;
        if (max_seat == 5)
            for (var seat = 1; seat < _slots.Length; seat += 2)
                _slots[seat].Node.Active = false;
    }

    int Step => MaxSeat == 5 ? 2 : 1;

    public virtual void UpdateSeatObject()
    {
        _stands = true;
        var own = OwnSeat;
        for (var seat = 0; seat < _slots.Length; seat += Step)
        {
            var slot = _slots[seat];
            var taken = slot.Player is not null;
            slot.Node.Active = taken || own < 0;
            slot.Invites = !taken && own < 0;
            LayOut(seat, slot.Node.Position);
        }
    }

    /// <summary>Puts what belongs to a seat to the sides that are free where it is now.</summary>
    protected abstract void LayOut(int seat, Vector2 at);

    /// <summary>How much of the way to such a side is gone in this frame: all of it, except while the ring turns.</summary>
    protected float Pace => _shift == _turnedTo ? 1 : 1 - MathF.Exp(-14 * Clock.Delta);

    public abstract void ClearPlayerSit();
    public abstract void ShowStand();
    public abstract void HideStand();

    public void FadeEmtrySit()
    {
        foreach (var slot in _slots)
            if (slot.Player is not null)
                slot.Shade = Faded;
    }

    public void ShowEmtrySit()
    {
        foreach (var slot in _slots)
            if (slot.Player is null)
                slot.Shade = 1;
    }

    public void ShowStandSit(int seat, int player) => _slots[seat].Shade = player < 0 || player == seat ? 1 : Faded;

    // ---- the ring

    /// <summary>Turns the ring until this seat is at the bottom, or back. A table that is only just being set stands there at once.</summary>
    public void SlotsAnimation(int seat, bool sit)
    {
        var to = sit ? OwnPlace - seat : 0;
        // The short way round.
        while (to - _shift > _places.Length / 2f)
            to -= _places.Length;
        while (to - _shift < -_places.Length / 2f)
            to += _places.Length;
        (_turnedFrom, _turnedTo, _turnedSince) = (_shift, to, Clock.Time);
        if (!_stands || Game.TournamentIndex > 0)
            _turnedSince -= TurnTime;
        Update();
    }

    public void Update()
    {
        if (_shift == _turnedTo)
            return;
        var part = Math.Clamp((float)((Clock.Time - _turnedSince) / TurnTime), 0, 1);
        _shift = _turnedFrom + (_turnedTo - _turnedFrom) * Eases.InOutCubic(part);
        if (part >= 1)
            _shift = _turnedTo %= _places.Length;
        for (var seat = 0; seat < _slots.Length; seat++)
        {
            _slots[seat].Node.Position = At(seat + _shift);
            LayOut(seat, _slots[seat].Node.Position);
        }
        if (part >= 1)
            UpdateSeatObject();
    }

    /// <summary>A place between places, on a smooth curve through all of them.</summary>
    protected Vector2 At(float place)
    {
        var whole = (int)MathF.Floor(place);
        var t = place - whole;
        var (a, b, c, d) = (Place(whole - 1), Place(whole), Place(whole + 1), Place(whole + 2));
        return t == 0 ? b : 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);

        Vector2 Place(int place) => _places[(place % _places.Length + _places.Length) % _places.Length];
    }

    /// <summary>A player takes long: the dealer knocks on the table.</summary>
    public void Hurry()
    {
        Dealer?.Pose("point", 1.6f);
        Routine.Start(Helper.HelperSound(SoundManager.SoundType.DEALER_KNOCK, 0.3f));
    }

    // ---- what players do besides

    protected Vector2 FaceOf(int seat) => _slots[seat].Node.ToScreen(new(0, SeatWidget.FaceHeight));

    public void EquipItem(int seat, int item_id) => Player(seat)?.EquipItem(item_id);
    public void UnEquipItem(int seat, int item_id) => Player(seat)?.UnEquipItem(item_id);

    public void PlayEmotion(int emo_id, int seat, int other_seat)
    {
        if (Emotes.Find(emo_id) is not { } emote || (uint)seat >= (uint)_slots.Length || (uint)other_seat >= (uint)_slots.Length)
            return;
        Emotes.Throw(emote, Above, FaceOf(seat), FaceOf(other_seat));
        Player(other_seat)?.CoEmotionLastEffect(emo_id);
    }

    /// <summary>The dealer answers a player who was kind to her.</summary>
    public void DealerEmotion(int seat, int emo)
    {
        var id = DealerEmotionMapper(emo);
        if (Emotes.Find(id) is not { } emote || (uint)seat >= (uint)_slots.Length)
            return;
        Dealer?.React(emo);
        Emotes.Throw(emote, Above, DealerSeat, FaceOf(seat), turns: false);
        Player(seat)?.CoEmotionLastEffect(id);
    }

    public static int DealerEmotionMapper(int emo) => emo switch { 1 => 14, 2 => 15, _ => 10 };

    public void PlayChip(int idx, int seat, int other_seat)
    {
        const int gifts = 5;
        if (idx is < 0 or >= gifts || (uint)seat >= (uint)_slots.Length || (uint)other_seat >= (uint)_slots.Length)
            return;
        var gift = new Node("SendChip", Place.Centre(100, 100)) { new Picture(Resources.Sprite($"UI/chips/gift{idx}")) };
        Above.Add(gift);
        gift.ScreenPosition = FaceOf(seat);
        gift.Scale = new(0.4f);
        gift.ScaleTo(0.9f, 0.5f).With(Eases.OutBack);
        gift.FlyTo(FaceOf(other_seat), 2.5f).With(Eases.InOutExpo).Arc(60);
        gift.Remove(2.5f);
    }

    public void PlayTip(int seat, int cost)
    {
        if ((uint)seat >= (uint)_slots.Length)
            return;
        Helper.MakeChipStack(cost, ChipFlight.Tip, Above, FaceOf(seat), DealerSeat).Remove(2);
        After(1.2f, () =>
        {
            Game.GetSoundManager().playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_TIP_1, true, 3, 0);
            Dealer?.React(1);
        });
    }

    public abstract void ClearData();
}
