using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own player at the foot of an arena: picture, name, the balance of this room, lucky item, and what flew last.</summary>
/// <param name="balance">The chips as the room counts them.</param>
public sealed class UIGamePlayerFighting(Func<long> balance) : UIGamePlayerChild
{
    const int LuckySlot = 1;
    const float Radius = 44;

    static readonly Surface Ring = new() { Body = Look.Gold, Radius = -0.5f, Shadow = 5 };

    readonly Picture _UserImage = new() { Round = true }, _LuckyItemBG = new(), _LuckyItem = new(), _LastEffect = new();
    readonly Label _UserName = new(Look.Text(18, 700) with { AlignX = AlignX.Left }), _UserChip = new(Look.Text(18, 800, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true });
    readonly Node _lucky = new("Item", Place.Centre(38, 38, -96, -30)) { Active = false };
    bool _full = true;

    public static Place Place => Engine.Place.Centre(260, 110, -506, -295);

    public override GamePlayer.GamePlayerData PlayerData { get; set; } = new();

    protected override void Attached()
    {
        Node.Add(new Node("BG", Engine.Place.Centre(2 * Radius, 2 * Radius, -76)) { new Panel(Ring), new Node("Face", Engine.Place.Inset(4, 4, 4, 4)) { _UserImage } });
        Node.Add(new Node("LastEffect", Engine.Place.Centre(150, 150, -76)) { _LastEffect });
        Node.Add(new Node("Name", Engine.Place.Centre(146, 28, 54, 22)) { _UserName });
        Node.Add(new Node("Chips", Engine.Place.Centre(150, 34, 51, -12))
        {
            new Panel(ArenaLook.Pit),
            new Node("Chip", Engine.Place.Left(28, 28, 3)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
            new Node("Text", Engine.Place.Inset(38, 0, 8, 0)) { _UserChip },
            new Button(SwitchChips),
        });
        _lucky.Add(_LuckyItemBG);
        _lucky.Add(new Node("Icon", Engine.Place.Inset(5, 5, 5, 5)) { _LuckyItem });
        _lucky.Add(new Button(static () => UIShop.Open(Const.MODE_SHOP_GIFT)));
        Node.Add(_lucky);
        UpdateUIUserData();
    }

    public void UpdateUIUserData()
    {
        var me = Game.Me;
        PlayerData = new() { UserID = me.UserID, ListEquip = [.. me.Equ] };
        _UserName.Text = me.FirstName;
        UpdateUserChip();
        _UserImage.Sprite = me.Image ?? Game.DefaultImage;
        foreach (var item in PlayerData.ListEquip.ToArray())
            EquipItem(item.ItemID);
    }

    /// <summary>In full where there is room for it; a touch makes it short.</summary>
    public void UpdateUserChip() => _UserChip.Text = _full ? $"{balance():n0}" : ChipsOf(balance());

    void SwitchChips()
    {
        _full = !_full;
        UpdateUserChip();
    }

    // ---- things at the picture

    public void EquipItem(int item_id) => Wear(item_id, item_id);
    public void UnEquipItem(int item_id) => Wear(item_id, 0);

    void Wear(int item_id, int worn)
    {
        if (!ItemsDB.IsExist(item_id))
            return;
        var slot = ItemsDB.GetItem(item_id).Slot;
        if (PlayerData.ListEquip.Find(e => e.Slot == slot) is { } there)
            there.ItemID = worn;
        else if (worn != 0)
            PlayerData.ListEquip.Add(new() { ItemID = worn, Slot = slot });
        if (slot != LuckySlot)
            return;
        _lucky.Active = true;
        _LuckyItem.Sprite = worn == 0 ? null : ItemsDB.GetIcon(worn);
        _LuckyItemBG.Sprite = Resources.Sprite(worn == 0 ? "UI/seat/lucky0" : "UI/seat/lucky1");
    }

    public void EmotionLastEffect(int emo_id) => After(2, () =>
    {
        if (Emotes.Find(emo_id) is { } emote)
            LangDB._TImage(emote.Stays, emote.Stays?.Name ?? "", null, picture => _LastEffect.Sprite = picture);
    });

    // ---- experience

    public void UpdateExp(int exp)
    {
        if (exp <= 0)
            return;
        var effect = new Node("effect_exp", Engine.Place.Centre(120, 44, 0, 50))
        {
            new Node("Star", Engine.Place.Left(40, 40)) { new Picture(Resources.Sprite("UI/effect/exp")) },
            new Node("Text", Engine.Place.Inset(42, 0, 0, 0)) { new Label(Look.Outlined(24, 4, Look.Amount) with { AlignX = AlignX.Left }, exp.ToString()) },
        };
        Node.Add(effect);
        effect.MoveBy(0, 60, 1.5f).With(Eases.InOutExpo);
        effect.FadeTo(0, 0.4f).After(1.4f);
        effect.Remove(1.8f);
    }

    public void UpdateLevel()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_LVUP);
        var effect = new Node("effect_level", Engine.Place.Centre(170, 120, 0, 60)) { new Picture(Resources.Sprite("UI/effect/level")) };
        Node.Add(effect);
        effect.Scale = new(0.3f);
        effect.ScaleTo(1, 0.5f).With(Eases.OutBack);
        effect.FadeTo(0, 0.4f).After(1.8f);
        effect.Remove(2.2f);
    }
}
