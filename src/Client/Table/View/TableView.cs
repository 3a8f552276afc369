using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// What the tables of all games share: who sits where, the ring that turns the own seat to the player, sitting down and standing up, and
/// what flies from seat to seat. Each game says where its places are and what a seat looks like.
/// </summary>
public abstract class TableView : Component, ITableView, IBuyInTable, IUpdate
{
    const float TurnTime = 0.9f, Faded = 150 / 255f;

    readonly SeatSlot[] _slots;
    readonly Vector2[] _places;
    readonly int _ring;

    /// <summary>The slots of those who are seen, by seat.</summary>
    readonly Dictionary<int, SeatSlot> _taken = [];
    float _shift, _turnedFrom, _turnedTo;
    double _turnedSince = double.NegativeInfinity;
    bool _stands;

    /// <summary>The seat that was chosen for the buy-in; -1 for none.</summary>
    int _PlayerSit = -1;

    /// <param name="places">The places of seats 0 and up. A seat beyond them has none: its player is seen elsewhere, or not at all.</param>
    /// <param name="ring">So many of them turn until the own seat is at the bottom; 0 where the own player has a place apart.</param>
    protected TableView(Vector2[] places, int ring)
    {
        (_places, _ring) = (places, ring);
        _slots = new SeatSlot[places.Length];
    }

    /// <summary>The own seat ends up at this place of the ring, at the bottom.</summary>
    public int OwnPlace => _ring / 2;
    protected Vector2 Bottom => _places[OwnPlace];

    public Table Model { get; set; } = null!;

    protected SceneGame TableScene => Model._SceneGame;

    /// <summary>Below the seats, on the table; and above them, for all that flies.</summary>
    public Node Below { get; } = new("Below");
    public Node Above { get; } = new("Above") { Touchable = false };

    /// <summary>What players throw and give each other belongs to no game.</summary>
    const string Gesture = "Gesture";

    /// <summary>All that flies of a game goes with it.</summary>
    protected void ClearAbove()
    {
        foreach (var flies in Above.Children.Where(static node => node.Tag != Gesture).ToArray())
            flies.RemoveNow();
    }

    /// <summary>Where the dealer takes tips and answers from.</summary>
    protected abstract Vector2 DealerSeat { get; }

    /// <summary>She stands behind the table, which is not this node's; dice tables have none.</summary>
    public Dealer? Croupier { get; set; }

    protected IReadOnlyList<SeatSlot> Slots => _slots;
    protected static SoundManager Sound => Game.GetSoundManager();
    protected static int Cost => Game.GetRoom()?.Data.Cost ?? 0;
    protected int OwnSeat => Model.GetPlayerSeat();
    protected bool Seated => TableScene.GamePlayerData is not null;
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

    /// <summary>A widget of this game's seats.</summary>
    public abstract SeatWidget NewPlayer();

    /// <summary>The one for this player, where not all seats look the same.</summary>
    protected virtual SeatWidget NewPlayer(int seat, GamePlayer.GamePlayerData player) => NewPlayer();

    /// <summary>Where a player is seen. None: the table has no place for this seat.</summary>
    protected virtual SeatSlot? SlotFor(int seat, GamePlayer.GamePlayerData player) => (uint)seat < (uint)_slots.Length ? _slots[seat] : null;

    public virtual ISeatView? Seat(int seat) => Player(seat);
    protected SeatWidget? Player(int seat) => _taken.GetValueOrDefault(seat)?.Player;

    public virtual void MakePlayer(int seat, GamePlayer.GamePlayerData player)
    {
        if (SlotFor(seat, player) is not { } slot)
            return;
        var widget = NewPlayer(seat, player);
        widget.Table = this;
        _taken[seat] = slot;
        slot.Take(widget);
        widget.SetData(player);
        if (!_stands && player.LastEffect >= 0)
            widget.EmotionLastEffect(player.LastEffect);
        if (!_stands)
            return;
        widget.Node.Scale = new(0.6f);
        widget.Node.ScaleTo(1, 0.35f).With(Eases.OutBack);
    }

    public virtual void RemovePlayer(int seat)
    {
        if (_taken.Remove(seat, out var slot))
            slot.Leave();
    }

    /// <summary>A free place shows, and invites to sit down.</summary>
    protected virtual bool Invites(int seat) => OwnSeat < 0;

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
        for (var seat = 0; seat < _slots.Length; seat += Step)
        {
            var slot = _slots[seat];
            var taken = slot.Player is not null;
            slot.Node.Active = taken || Invites(seat);
            slot.Invites = !taken && Invites(seat);
            LayOut(seat, slot.Node.Position);
        }
    }

    /// <summary>Puts what belongs to a seat to the sides that are free where it is now.</summary>
    protected abstract void LayOut(int seat, Vector2 at);

    /// <summary>How much of the way to such a side is gone in this frame: all of it, except while the ring turns.</summary>
    protected float Pace => _shift == _turnedTo ? 1 : 1 - MathF.Exp(-14 * Clock.Delta);

    // ---- sitting down and standing up

    /// <summary>A touch on a seat: sits down there, or tells about who sits there.</summary>
    public void SeatAction(int seat)
    {
        if (Model.CanSit(seat))
        {
            ChooseSeat(seat);
        }
        else if (Model.IsPlayerSited && seat == OwnSeat)
        {
            TableScene.ProfileButton();
        }
        else if (Model.PlayerAt(seat) is not null)
        {
            Model.PlayerInfoSeat = seat;
            Model.SendRequestPlayerInfo();
            Popups.Here?.Open("CanvasPlayerInfo");
        }
    }

    /// <summary>Asks how many chips to bring there. Who has too few to choose from brings all of them.</summary>
    protected void ChooseSeat(int seat)
    {
        _PlayerSit = seat;
        if (Game.Me.Chip < LeastBuyIn)
        {
            TableScene.SendSit(seat, Game.Me.Chip, true);
            return;
        }
        Popups.Here?.Open("CanvasChipIn");
    }

    protected virtual long LeastBuyIn => Game.GetRoom()?.Data.CostMin ?? 0;

    /// <summary>Sits down on the chosen seat, if it is still free.</summary>
    public void SendSit(long buyin, bool auto_chipin)
    {
        if (Model.CanSit(_PlayerSit))
        {
            Model.SendSit(_PlayerSit, buyin, auto_chipin);
            if (_PlayerSit == OwnPlace)
                TableScene.ShowTutorial(1);
        }
        else if (_PlayerSit >= 0)
        {
            Game.ShowNotify(LangDB._T("มีคนนั่งแล้วจ้า"));
        }
        _PlayerSit = -1;
    }

    public void ClearPlayerSit() => _PlayerSit = -1;

    /// <summary>Who plays is asked first.</summary>
    public virtual void SendStand()
    {
        Sound.playAudioClip(SoundManager.SoundType.CLICK_BACK);
        if (Model.GetTablePlayerData() is { Status: not GamePlayer.GamePlayerStatus.PLAY })
            Model.SendStand();
        else
            Model.AskToGo(Const.TXT_STAND, () =>
            {
                if (!Gone)
                    Model.SendStand();
            });
    }

    public virtual void ShowStand()
    {
        if (Game.TournamentIndex <= 0)
            TableScene.ShowStandButton(true);
    }

    public virtual void HideStand()
    {
        if (Game.TournamentIndex <= 0)
        {
            TableScene.ShowStandButton(false);
            TableScene.ShowTutorial(5);
        }
        _PlayerSit = -1;
    }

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

    public void ShowStandSit(int seat, int player)
    {
        if ((uint)seat < (uint)_slots.Length)
            _slots[seat].Shade = player < 0 || player == seat ? 1 : Faded;
    }

    protected void Fade(int seat)
    {
        if ((uint)seat < (uint)_slots.Length)
            _slots[seat].Shade = Faded;
    }

    // ---- the ring

    /// <summary>Turns the ring until this seat is at the bottom, or back. A table that is only just being set stands there at once.</summary>
    public void SlotsAnimation(int seat, bool sit)
    {
        if (_ring == 0)
            return;
        var to = sit && seat < _ring ? OwnPlace - seat : 0;
        // The short way round.
        while (to - _shift > _ring / 2f)
            to -= _ring;
        while (to - _shift < -_ring / 2f)
            to += _ring;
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
        // So slow is the end that it may be reached some milliseconds early.
        var ends = part >= 1 || _shift == _turnedTo;
        if (ends)
            _shift = _turnedTo %= _ring;
        for (var seat = 0; seat < _ring; seat++)
        {
            _slots[seat].Node.Position = At(seat + _shift);
            LayOut(seat, _slots[seat].Node.Position);
        }
        if (ends)
            UpdateSeatObject();
    }

    /// <summary>A place between places, on a smooth curve through all of them.</summary>
    protected Vector2 At(float place)
    {
        var whole = (int)MathF.Floor(place);
        var t = place - whole;
        var (a, b, c, d) = (Place(whole - 1), Place(whole), Place(whole + 1), Place(whole + 2));
        return t == 0 ? b : 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);

        Vector2 Place(int place) => _places[(place % _ring + _ring) % _ring];
    }

    /// <summary>Where a seat is, or will be once the ring stands still.</summary>
    protected Vector2 PlaceOf(int seat) => seat < _ring ? At(seat + _turnedTo) : _places[Math.Min(seat, _places.Length - 1)];

    /// <summary>A player takes long: the dealer knocks on the table.</summary>
    public void Hurry()
    {
        Croupier?.Pose("point", 1.6f);
        Routine.Start(Helper.HelperSound(SoundManager.SoundType.DEALER_KNOCK, 0.3f));
    }

    // ---- what players do besides

    protected Vector2 FaceOf(int seat) => PointOf(seat) ?? DealerSeat;

    /// <summary>Where that which flies from or to a seat begins and ends; none for a seat that doesn't exist.</summary>
    protected virtual Vector2? PointOf(int seat) =>
        (_taken.GetValueOrDefault(seat) ?? ((uint)seat < (uint)_slots.Length ? _slots[seat] : null))?.Node.ToScreen(new(0, SeatWidget.FaceHeight));

    public void EquipItem(int seat, int item_id) => Player(seat)?.EquipItem(item_id);
    public void UnEquipItem(int seat, int item_id) => Player(seat)?.UnEquipItem(item_id);

    public void PlayEmotion(int emo_id, int seat, int other_seat)
    {
        if (Emotes.Find(emo_id) is not { } emote || PointOf(seat) is not { } from || PointOf(other_seat) is not { } to)
            return;
        Emotes.Throw(emote, Above, from, to).Tag = Gesture;
        Player(other_seat)?.CoEmotionLastEffect(emo_id);
    }

    /// <summary>The dealer answers a player who was kind to her.</summary>
    public void DealerEmotion(int seat, int emo)
    {
        var id = DealerEmotionMapper(emo);
        if (Emotes.Find(id) is not { } emote || PointOf(seat) is not { } to)
            return;
        Croupier?.React(emo);
        Emotes.Throw(emote, Above, DealerSeat, to, turns: false).Tag = Gesture;
        Player(seat)?.CoEmotionLastEffect(id);
    }

    public static int DealerEmotionMapper(int emo) => emo switch { 1 => 14, 2 => 15, _ => 10 };

    public void PlayChip(int idx, int seat, int other_seat)
    {
        if (PointOf(seat) is { } from && PointOf(other_seat) is { } to)
            Emotes.Give(idx, Above, from, to)?.Tag = Gesture;
    }

    public void PlayTip(int seat, int cost)
    {
        if (PointOf(seat) is not { } from)
            return;
        var tip = Helper.MakeChipStack(cost, ChipFlight.Tip, Above, from, DealerSeat);
        tip.Tag = Gesture;
        tip.Remove(2);
        After(1.2f, () =>
        {
            Sound.playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_TIP_1, true, 3, 0);
            Croupier?.React(1);
        });
    }

    public abstract void ClearData();
}
