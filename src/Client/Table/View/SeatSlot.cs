using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A place at the table, free or taken. A touch on it goes to the table.</summary>
public sealed class SeatSlot : Component
{
    readonly Node _free = new("Free", Place.Centre(86, 86, 0, SeatWidget.FaceHeight)) { new Picture(Resources.Sprite("UI/seat/free")) };
    readonly Node _arrow = new("arrow_sit", Place.Centre(52, 56, 0, SeatWidget.FaceHeight + 64)) { new Picture(Resources.Sprite("UI/seat/sit")) };

    /// <summary>Where the dealer's sign lies when this seat deals.</summary>
    public Node DealerPos { get; } = new("DealerPos", Place.Centre(0, 0));

    public SeatWidget? Player { get; private set; }

    /// <summary>Named as other screens know it: from Slot1 on.</summary>
    public static Node Make(int seat, Action<int> touched) => new("Slot" + (seat + 1), Place.Centre(132, 130))
    {
        new SeatSlot(), new Button(() => touched(seat)),
    };

    protected override void Attached()
    {
        Node.Add(_free);
        Node.Add(_arrow);
        Node.Add(DealerPos);
        _arrow.MoveBy(0, 9, 0.55f).With(Eases.InOutSine).PingPong();
    }

    public void Take(SeatWidget player)
    {
        Player = player;
        Node.Add(new Node("player") { player });
        _free.Active = false;
    }

    public void Leave()
    {
        Player?.Node.RemoveNow();
        Player = null;
        _free.Active = true;
    }

    /// <summary>The arrow invites to sit down.</summary>
    public bool Invites { set => _arrow.Active = value; }

    /// <summary>How strongly a free seat shows.</summary>
    public float Shade { set => _free.Opacity = value; }
}
