using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Somebody's picture among other players, and what happens to it: a lucky item beside it, what an emote leaves on it, experience.</summary>
public abstract class PlayerWidget : UIGamePlayerChild
{
    /// <summary>The catalogue's slot of lucky items, the only ones that show.</summary>
    const int LuckySlot = 1;

    readonly Picture _LuckyItemBG = new(), _LuckyItem = new();

    public Node Item { get; } = new("Item", Place.Centre(46, 46)) { Active = false };

    protected Picture LastEffect { get; } = new();
    protected bool IsMe => PlayerData.UserID == Game.Me.UserID;

    protected void AddItem(float margin, Action clicked)
    {
        Item.Add(_LuckyItemBG);
        Item.Add(new Node("Icon", Place.Inset(margin, margin, margin, margin)) { _LuckyItem });
        Item.Add(new Button(clicked));
        Node.Add(Item);
    }

    // ---- things

    public void EquipItem(int item_id)
    {
        if (!ItemsDB.IsExist(item_id))
            return;
        var slot = ItemsDB.GetItem(item_id).Slot;
        if (PlayerData.ListEquip.Find(e => e.Slot == slot) is { } worn)
            worn.ItemID = item_id;
        else
            PlayerData.ListEquip.Add(new() { ItemID = item_id, Slot = slot });
        if (slot == LuckySlot)
            ShowLucky(ItemsDB.GetIcon(item_id));
    }

    public void UnEquipItem(int item_id)
    {
        if (!ItemsDB.IsExist(item_id))
            return;
        var slot = ItemsDB.GetItem(item_id).Slot;
        if (PlayerData.ListEquip.Find(e => e.Slot == slot && e.ItemID == item_id) is { } worn)
            worn.ItemID = 0;
        if (slot == LuckySlot && PlayerData.ListEquip.Exists(static e => e.Slot == LuckySlot))
            ShowLucky(null);
    }

    /// <summary>None: an empty place for one, which only the own player sees, for it leads to the shop.</summary>
    protected void ShowLucky(Sprite? icon)
    {
        Item.Active = icon is not null || IsMe;
        _LuckyItem.Sprite = icon;
        _LuckyItemBG.Sprite = Resources.Sprite(icon is null ? "UI/seat/lucky0" : "UI/seat/lucky1");
    }

    /// <summary>What an emote leaves on the player's picture, until the next one.</summary>
    public void EmotionLastEffect(int emo_id)
    {
        if (Emotes.Find(emo_id) is { } emote)
            LangDB._TImage(emote.Stays, emote.Stays?.Name ?? "", null, picture => LastEffect.Sprite = picture);
    }

    /// <summary>The emote is still on its way. It doesn't mark who has taken the place meanwhile.</summary>
    public void CoEmotionLastEffect(int emo_id)
    {
        var user = PlayerData.UserID;
        After(2, () =>
        {
            if (PlayerData.UserID == user)
                EmotionLastEffect(emo_id);
        });
    }

    // ---- experience

    public void UpdateExp(int exp)
    {
        if (exp <= 0)
            return;
        var effect = Rising("effect_exp", 120, 44);
        effect.Add(new Node("Star", Place.Left(40, 40)) { new Picture(Resources.Sprite("UI/effect/exp")) });
        effect.Add(new Node("Text", Place.Inset(42, 0, 0, 0)) { new Label(Look.Outlined(24, 4, Look.Amount) with { AlignX = AlignX.Left }, exp.ToString()) });
        effect.MoveBy(0, 60, 1.5f).With(Eases.InOutExpo);
        effect.FadeTo(0, 0.4f).After(1.4f);
        effect.Remove(1.8f);
    }

    public void UpdateLevel()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_LVUP);
        var effect = Rising("effect_level", 170, 120);
        effect.Add(new Picture(Resources.Sprite("UI/effect/level")));
        effect.Scale = new(0.3f);
        effect.ScaleTo(1, 0.5f).With(Eases.OutBack);
        effect.FadeTo(0, 0.4f).After(1.8f);
        effect.Remove(2.2f);
    }

    /// <summary>A place for something that rises from the player.</summary>
    protected abstract Node Rising(string name, float width, float height);
}
