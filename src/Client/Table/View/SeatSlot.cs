using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A place at the table, free or taken. A touch on it goes to the table.</summary>
public sealed class SeatSlot(Action touched) : Button(touched)
{
    const float Rises = 9;

    readonly Node _free = new("Free", Place.Centre(86, 86, 0, SeatWidget.FaceHeight)) { new Picture(Resources.Sprite("UI/seat/free")) };
    readonly Node _arrow = new("arrow_sit", Place.Bottom(52, 56)) { new Picture(Resources.Sprite("UI/seat/sit")) };

    /// <summary>All of the arrow's way: a touch counts wherever it is just then.</summary>
    readonly Node _invitation = new("Invitation", Place.Centre(52, 56 + Rises, 0, SeatWidget.FaceHeight + 64 + Rises / 2));

    /// <summary>Where the dealer's sign lies when this seat deals.</summary>
    public Node DealerPos { get; } = new("DealerPos", Place.Centre(0, 0));

    public SeatWidget? Player { get; private set; }

    /// <summary>Named as other screens know it: from Slot1 on.</summary>
    public static Node Make(int seat, Action<int> touched) => new("Slot" + (seat + 1), Place.Centre(132, 130)) { new SeatSlot(() => touched(seat)) };

    protected override void Attached()
    {
        Node.Add(_free);
        Node.Add(_invitation);
        Node.Add(DealerPos);
        _invitation.Add(_arrow);
        _arrow.MoveBy(0, Rises, 0.55f).With(Eases.InOutSine).PingPong();
    }

    protected override bool Covers(Vector2 screenPoint) => base.Covers(screenPoint) || _invitation.Shown && _invitation.Contains(screenPoint);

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
    public bool Invites { set => _invitation.Active = value; }

    /// <summary>How strongly a free seat shows.</summary>
    public float Shade { set => _free.Opacity = value; }
}
