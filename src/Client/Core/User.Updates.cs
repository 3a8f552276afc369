/*
 * Writes changes to the signed-in player into Data and passes many of them on to what is on
 * screen. A table is asked for first and the chicken game only when there is none; with neither,
 * the record changes all the same. Item changes also go to the scene's IInventoryView, if it has
 * one.
 */
using Velmora.Engine;

namespace Velmora.Client;

// What the server changes about the signed-in player, and who is shown it.
public sealed partial class User
{
    /// <summary>
    /// Copies ranks, scores and trophies only, field by field into the existing record, so whoever
    /// holds Data sees the change. Chips, gold, level and items stay as they were.
    /// </summary>
    public void UserUpdateInfo(UserEntry from)
    {
        var me = Data;
        (me.Rank, me.Honor, me.GameWin, me.PlayCount) = (from.Rank, from.Honor, from.GameWin, from.PlayCount);
        (me.HighChip, me.HighWinChip) = (from.HighChip, from.HighWinChip);
        (me.ScoreTong, me.ScoreStraightFlush, me.ScoreXian) = (from.ScoreTong, from.ScoreStraightFlush, from.ScoreXian);
        (me.ScoreStraight, me.ScoreFlush) = (from.ScoreStraight, from.ScoreFlush);
        (me.TrophySilver, me.TrophyGold) = (from.TrophySilver, from.TrophyGold);
    }

    /// <summary>
    /// The total is stored, while the view gets the second number. It is told first, so Data.EXP
    /// still holds the old total during that call.
    /// </summary>
    public void UserUpdateExp(int sum_exp, int exp)
    {
        if (Game.GetSceneGame() is { } table)
            table.UpdateTableExp(exp);
        else
            Game.GetChickenGame()?.DoUpdateEXP(exp);
        Data.EXP = sum_exp;
    }

    public void UserUpdateExpMax(int exp) => Data.EXPMax = exp;

    public void UserUpdateLevel(int level)
    {
        if (Game.GetSceneGame() is { } table)
            table.UpdateTableLevel();
        else
            Game.GetChickenGame()?.DoUpdateLevel();
        // Has to be compared before Data.Level is overwritten. From 5 to 6 shares; 6 again
        // doesn't, nor does a jump from 5 to 7, as 7 isn't divisible by 3.
        var rises = level > Data.Level;
        Data.Level = level;
        MarkTutorial();
        if (rises && level % 3 == 0)
            FBManager.AutoShareLevelUp();
    }

    public void UserUpdateFriendMax(int max) => Data.FriendMax = max;

    /// <summary>At which level the tutorial goes on, and from which on it is over.</summary>
    void MarkTutorial()
    {
        // Levels 1, 2 and 4 to 6 leave the stored state alone. The constructor calls this too, so
        // each sign-in applies it.
        if (Data.Level == 3)
            Preferences.Set(Const.TUTORIAL_STATE, 5);
        else if (Data.Level > 6)
            Preferences.Set(Const.TUTORIAL_STATE, 7);
    }

    // ---- items

    public void UserUpdateInventory(int item_id, int quantity, int seconds)
    {
        var item = Data.Inv.Find(i => i.ItemID == item_id);
        if (item is null)
        {
            item = new() { ItemID = item_id, Quantity = quantity };
            Data.Inv.Add(item);
        }
        else if (quantity <= 0 || seconds <= 0 && item.IsRent)
        {
            // && binds before ||: an item goes when none is left, or when it is rented and has no
            // time left. An owned item that comes with 0 seconds stays.
            Data.Inv.Remove(item);
        }
        item.Quantity = quantity;
        // Counted from the local clock at this moment. With 0 seconds, IsRent and ExpireTime keep
        // their values.
        if (seconds > 0)
            (item.IsRent, item.ExpireTime) = (true, Clock.Local.AddSeconds(seconds));
        Scene.Find<IInventoryView>()?.UserInventory();
    }

    public void UserUpdateEquipment(int item_id, int slot)
    {
        // Overwriting the slot's entry keeps it to one item for each slot.
        if (Data.Equ.Find(e => e.Slot == slot) is { } worn)
            worn.ItemID = item_id;
        else
            Data.Equ.Add(new() { ItemID = item_id, Slot = slot });
        // A negative seat means that nobody at the table is told.
        if (Game.GetSceneGame() is not { } table)
            Game.GetChickenGame()?.EquipOwn(item_id);
        else if (table.GetTablePlayerSeat() is >= 0 and var seat)
            table.RecvPlayerChangeEquipment(seat, item_id);
        Scene.Find<IInventoryView>()?.UserInventory();
    }

    /// <summary>The slot stays, empty.</summary>
    public void UserRemoveEquipment(int item_id, int slot)
    {
        // Both must match: if item 7 has already given way to 9 in this slot, a removal of 7
        // leaves 9 on.
        if (Data.Equ.Find(e => e.Slot == slot && e.ItemID == item_id) is { } worn)
            worn.ItemID = 0;
        if (Game.GetSceneGame() is not { } table)
            Game.GetChickenGame()?.UnEquipOwn(item_id);
        else if (table.GetTablePlayerSeat() is >= 0 and var seat)
            table.RecvPlayerUnEquipment(seat, item_id);
        Scene.Find<IInventoryView>()?.UserInventory();
    }
}
