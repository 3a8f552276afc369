/*
 * Shows the player from Game.Me, with chips read from the balance function, not from his data.
 * Attached builds the nodes and then fills them through UpdateUIUserData, which is to be called
 * again when his data changes; UpdateUserChip alone is enough for a new balance. PlayChipAnimation
 * looks for this component on the parent of a chip's place to tell the player's own chips, so
 * places for his chips belong directly under this node.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own player at the foot of an arena: picture, name, the balance of this room, lucky item, and what flew last.</summary>
/// <param name="balance">The chips as the room counts them.</param>
public sealed class UIGamePlayerFighting(Func<long> balance) : PlayerWidget
{
    const float Radius = 44;

    static readonly Surface Ring = new() { Body = Look.Gold, Radius = -0.5f, Shadow = 5 };

    readonly Picture _UserImage = new() { Round = true };
    readonly Label _UserName = new(Look.Text(18, 700) with { AlignX = AlignX.Left }), _UserChip = new(Look.Text(18, 800, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true }) { MinSize = 10 };
    bool _full = true;

    public static Place Place => Engine.Place.Centre(260, 110, -506, -295).AtFoot();

    public override GamePlayer.GamePlayerData PlayerData { get; set; } = new();

    protected override void Attached()
    {
        // The gold disc is 88 wide and the face inset by 4 on each side, so 80 of it is picture
        // and a rim of 4 shows.
        Node.Add(new Node("BG", Engine.Place.Centre(2 * Radius, 2 * Radius, -76)) { new Panel(Ring), new Node("Face", Engine.Place.Inset(4, 4, 4, 4)) { _UserImage } });
        Node.Add(new Node("LastEffect", Engine.Place.Centre(150, 150, -76)) { LastEffect });
        Node.Add(new Node("Name", Engine.Place.Centre(146, 28, 54, 22)) { _UserName });
        Node.Add(new Node("Chips", Engine.Place.Centre(150, 34, 51, -12))
        {
            new Panel(ArenaLook.Pit),
            new Node("Chip", Engine.Place.Left(28, 28, 3)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
            new Node("Text", Engine.Place.Inset(38, 0, 8, 0)) { _UserChip },
            new Button(SwitchChips),
        });
        Item.Place = Engine.Place.Centre(38, 38, -96, -30);
        AddItem(5, static () => UIShop.Open(Const.MODE_SHOP_GIFT));
        // Where stickers show, as at a seat.
        Node.Add(new Node("pic", Engine.Place.Centre(0, 0, -76)));
        UpdateUIUserData();
    }

    /// <summary>
    /// PlayerData gets a list of its own, so changes to it leave the one in Game.Me alone. The
    /// lucky item is reset before the equipment is gone through, and the loop runs over a copy, so
    /// EquipItem may change the list meanwhile.
    /// </summary>
    public void UpdateUIUserData()
    {
        var me = Game.Me;
        PlayerData = new() { UserID = me.UserID, ListEquip = [.. me.Equ] };
        _UserName.Text = me.FirstName;
        UpdateUserChip();
        _UserImage.Sprite = me.Image ?? Game.DefaultImage;
        ShowLucky(null);
        foreach (var item in PlayerData.ListEquip.ToArray())
            EquipItem(item.ItemID);
    }

    /// <summary>In full where there is room for it; a touch makes it short.</summary>
    public void UpdateUserChip() => _UserChip.Text = _full ? $"{balance():n0}" : ChipsOf(balance());

    void SwitchChips()
    {
        // The choice outlasts balance changes, as UpdateUserChip reads it each time.
        _full = !_full;
        UpdateUserChip();
    }

    protected override Node Rising(string name, float width, float height)
    {
        // Placed 50 off the middle of the whole widget, not over the face at -76.
        var effect = new Node(name, Engine.Place.Centre(width, height, 0, 50));
        Node.Add(effect);
        return effect;
    }
}
