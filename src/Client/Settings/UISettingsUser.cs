/*
 * Shows the signed-in player's picture, name, id and VIP badge: Attached builds the node tree, and
 * Shown fills it from Game.Me at each showing, so a changed profile appears when the panel is next
 * opened.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Who is signed in: picture, name, number and VIP level.</summary>
public sealed class UISettingsUser : Component
{
    static readonly Surface Ring = new() { Body = Look.Gold, Radius = -0.5f, Shadow = 5 };
    static readonly Surface Flag = new() { Body = Look.Gold, Radius = -0.5f };

    readonly Picture _Image = new() { Round = true };
    readonly Label _Name = new(Look.Text(22, 800)), _ID = new(Look.Text(17, 600, Look.Quieter)), _Vip = new(Look.Text(15, 800, Look.OnGold));
    readonly Node _VipFlag = new("VipFlag", Place.Top(86, 26, 0, 84));

    protected override void Attached()
    {
        _VipFlag.Add(new Panel(Flag));
        _VipFlag.Add(new Node("Crown", Place.Left(16, 16, 8)) { new Picture(Resources.Icon("crown")) { Tint = new(0x8a, 0x53, 0x10) } });
        _VipFlag.Add(new Node("Text", Place.Inset(26, 0, 6, 1)) { _Vip });
        Node.Add(new Panel(Look.Well));
        Node.Add(new Node("Middle", Place.Centre(300, 182))
        {
            new Node("Ring", Place.Top(96, 96, 0, 2)) { new Panel(Ring), new Node("Image", Place.Inset(4, 4, 4, 4)) { _Image } },
            _VipFlag,
            new Node("Name", Place.Bottom(300, 34, 0, 28)) { _Name },
            new Node("ID", Place.Bottom(300, 28, 0, 2)) { _ID },
        });
    }

    protected override void Shown()
    {
        var me = Game.Me;
        // A player without a picture of his own gets the game's default one.
        _Image.Sprite = me.Image ?? Game.DefaultImage;
        _Name.Text = Helper.GetDisplayName();
        _ID.Text = $"ID: {me.UserID}";
        DoVipFlag();
    }

    /// <summary>
    /// Refreshes the badge alone, apart from the rest of the panel. Level 0 hides the whole flag,
    /// ribbon and crown included; level 3 gives "VIP 3", and n0 adds group separators from a
    /// thousand up.
    /// </summary>
    public void DoVipFlag()
    {
        _Vip.Text = $"VIP {Game.Me.VIPLevel:n0}";
        _VipFlag.Active = Game.Me.VIPLevel > 0;
    }
}
