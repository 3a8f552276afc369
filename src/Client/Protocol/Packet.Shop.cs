namespace Velmora.Client;

// The server's shop, free chips, and the daily bonuses.
public sealed partial class Packet
{
    /// <summary>Tab and row of <see cref="Game.ShopData"/>.</summary>
    public void SendUserBuyItem(int tab, int index)
    {
        var w = BeginSend(PacketId.CS_USER_BUY_ITEM);
        w.WriteUInt8(tab + 1);
        w.WriteUInt8(index + 1);
        EndSend();
    }

    public void SendUserUseItem(int item_id)
    {
        BeginSend(PacketId.CS_USER_USE_ITEM).WriteUInt16(item_id);
        EndSend();
    }

    public void SendUserFreeChip() => Send(PacketId.CS_USER_FREE_CHIP);
    public void SendBankruptHelper() => Send(PacketId.CS_USER_BANKRUPT_HELPER);
    public void SendDailyBonusReceive() => Send(PacketId.CS_DAILY_BONUS_RECEIVE);

    public void SendEventCode(string code)
    {
        BeginSend(PacketId.CS_EVENT_CODE).WriteString(code);
        EndSend();
    }

    public void SendLoginBonusReceive() => Send(PacketId.CS_LOGIN_BONUS_RECEIVE);
    public void SendDailyBonusShared() => Send(PacketId.CS_DAILY_BONUS_SHARED);

    public void SendDailyBonusReceiveEX(int bonus)
    {
        BeginSend(PacketId.CS_DAILY_BONUS_RECEIVE_EX).WriteUInt8(bonus);
        EndSend();
    }

    public void SendRequestHotChip() => Send(PacketId.CS_REQUEST_HOT_CHIP);

    /// <summary>A deal of the window with three was bought.</summary>
    public void SendHotChipDeal(int idx, int set = 2)
    {
        var w = BeginSend(PacketId.CS_HOT_CHIP_DEAL);
        w.WriteUInt8(idx + 1);
        w.WriteUInt8(set);
        EndSend();
    }

    /// <summary>A tile of the window with nine was bought. It goes without the + 1.</summary>
    public void SendHotChipDealV3(int index)
    {
        BeginSend(PacketId.CS_HOT_CHIP_DEAL_V3).WriteUInt8(index);
        EndSend();
    }

    public void SendDailyAdsComplete() => Send(PacketId.CS_DAILY_BONUS_END_ADS);
    public void SendDailySuperChipComplete() => Send(PacketId.CS_DAILY_BONUS_SUPERCHIP);

    /// <summary>How many of our other games are on this device, and their names with commas between.</summary>
    public void SendCrossGameBonus(int bonus, string cross_game)
    {
        var w = BeginSend(PacketId.CS_USER_CROSS_GAME_BONUS);
        w.WriteUInt8(bonus);
        w.WriteString(cross_game);
        EndSend();
    }

    // ---- down

    void RecvFreeChip(PacketReader r)
    {
        var (count, max) = (r.ReadUInt8(), r.ReadUInt8());
        r.VerifyReadEnd();
        _Remote.DoFreechip(count, max);
    }

    void RecvShopData(PacketReader r)
    {
        var tabs = r.ReadList(r.ReadUInt8(), static r => r.ReadList(r.ReadUInt8(), ReadShopItem));
        r.VerifyReadEnd();
        Game.ShopData = tabs;
    }

    static Shop.ShopData ReadShopItem(PacketReader r)
    {
        var item = new Shop.ShopData
        {
            ItemID = r.ReadUInt16(), Quantity = r.ReadUInt32(), Gold = r.ReadUInt32(), Chip = r.ReadUInt32(), Fake = r.ReadUInt32(),
            Lock = r.ReadBool(), Recommend = r.ReadBool(), New = r.ReadBool(), Limit = r.ReadUInt16(),
        };
        if (r.ReadBool())
            item.ItemEntry_ = new() { Name = r.ReadString(), Desc = r.ReadString(), Icon = r.ReadString() };
        if (r.ReadBool())
            item.LvReq = r.ReadUInt8();
        if (r.ReadBool())
            item.Rent = r.ReadUInt8();
        return item;
    }

    void RecvDailyBonusData(PacketReader r)
    {
        var (reward, unselect, total) = (r.ReadString(), r.ReadString(), (uint)r.ReadUInt32());
        var (ads, superchip) = (r.ReadUInt8() != 0, r.ReadUInt8() != 0);
        r.VerifyReadEnd();
        DailyController.SetData(reward, unselect, total, ads, superchip);
    }

    void RecvDailyBonusReward(PacketReader r)
    {
        r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoDailyBonusReward();
    }

    void RecvLoginBonusData(PacketReader r)
    {
        var days = r.ReadList(r.ReadUInt8(), static r => r.ReadList(r.ReadUInt8(), static r =>
            new LoginBonus.LoginBonusData { ItemID = r.ReadUInt32(), Quantity = r.ReadUInt32(), Rent = r.ReadUInt8() }));
        var (today, receivable) = (r.ReadUInt8(), r.ReadBool());
        r.VerifyReadEnd();
        _Remote.DoLoginBonusData(days, today, receivable);
    }

    void RecvLoginBonusRecieve(PacketReader r)
    {
        r.VerifyReadEnd();
        _Remote.DoLoginBonusRecieve();
    }

    void RecvDailyBonusNotify(PacketReader r)
    {
        var minutes = r.ReadUInt16();
        r.VerifyReadEnd();
        _Remote.DoDailyBonusNotify(minutes);
    }

    void RecvDailyBonusSuperChipComplete(PacketReader r)
    {
        var success = r.ReadUInt8();
        r.VerifyReadEnd();
        _Remote.DoDailyBonusSuperChipComplete(success);
    }

    void RecvShowHotChip(PacketReader r)
    {
        var (deal1, deal2, deal3, time) = (r.ReadUInt8(), r.ReadUInt8(), r.ReadUInt8(), r.ReadUInt16());
        r.VerifyReadEnd();
        Game.SetHotChip(deal1, deal2, deal3, time);
    }

    void RecvShowHotChipV2(PacketReader r)
    {
        var deals = r.ReadList(r.ReadUInt8(), static r => r.ReadString());
        var (deal1, deal2, deal3, time) = (r.ReadUInt8(), r.ReadUInt8(), r.ReadUInt8(), r.ReadUInt16());
        r.VerifyReadEnd();
        var names = new Dictionary<string, int>();
        for (var i = 0; i < deals.Count; i++)
            names[deals[i]] = i;
        Game.SetHotChip(names, [.. new int[deals.Count]], deal1, deal2, deal3, time);
    }

    void RecvShowHotChipV3(PacketReader r)
    {
        var (left, bought, time) = (r.ReadUInt8(), r.ReadList(r.ReadUInt8(), static r => r.ReadUInt8()), r.ReadUInt16());
        r.VerifyReadEnd();
        Game.SetHotChip(left, bought, time);
    }
}
