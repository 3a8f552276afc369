/*
 * Asks for the player's record, decodes it, and decodes the smaller messages that change parts of
 * it afterwards. ReadDataUser puts the record together from ReadPerson, ReadStatistics, the
 * inventory, ReadEquipment and some single fields, in wire order; RecvUserUpdateInfo shares
 * ReadStatistics with it. The handlers finish reading and call VerifyReadEnd before they pass
 * values to the remote, to Game or to the user from Game.GetUser. Those that go to the user do
 * nothing while there is none.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The signed-in player's record: whole after the sign-in, then field by field.
public sealed partial class Packet
{
    public void SendUserInfo() => Send(PacketId.CS_USER_INFO);

    public void SendUserFirstNameChange(string new_name)
    {
        BeginSend(PacketId.CS_USER_FIRST_NAME_CHANGE).WriteString(new_name);
        EndSend();
    }

    // ---- down

    void RecvUserData(PacketReader r)
    {
        var record = ReadDataUser(r);
        r.VerifyReadEnd();
        _Remote.DoUserData(record);
    }

    /// <summary>What every record of a player begins with.</summary>
    static User.UserEntry ReadPerson(PacketReader r) => new()
    {
        LoginType = r.ReadString(), UserID = r.ReadUInt32(), UserName = r.ReadString(),
        FirstName = r.ReadLine(), MiddleName = r.ReadLine(), LastName = r.ReadLine(),
        Chip = r.ReadUInt64(), Gold = r.ReadUInt32(),
        Level = r.ReadUInt8(), EXP = r.ReadUInt32(), EXPMax = r.ReadUInt32(),
    };

    /// <summary>
    /// Does not call VerifyReadEnd, so a caller may read on behind the record and has to make that
    /// check itself, as RecvUserData does.
    /// </summary>
    public static User.UserEntry ReadDataUser(PacketReader r)
    {
        var u = ReadPerson(r);
        ReadStatistics(r, u);
        u.Inv = r.ReadList(r.ReadUInt8(), static r =>
        {
            var item = new User.InventoryData { ItemID = r.ReadUInt16(), Quantity = r.ReadUInt32() };
            // Seconds of rent that are left, signed. With 3600 the item is rented and expires an
            // hour from now; with zero or less IsRent and ExpireTime keep their defaults.
            var rent = r.ReadInt32();
            if (rent > 0)
                (item.IsRent, item.ExpireTime) = (true, Clock.Local.AddSeconds(rent));
            return item;
        });
        u.Equ = ReadEquipment(r);
        u.FriendMax = r.ReadUInt16();
        u.FriendCount = r.ReadUInt16();
        u.TrophySilver = r.ReadUInt32();
        u.TrophyGold = r.ReadUInt32();
        u.VIPLevel = r.ReadUInt8();
        u.VIPExp = r.ReadUInt32();
        u.FirstNameChange = r.ReadUInt8();
        u.AccumulatePay = r.ReadUInt32();
        return u;
    }

    /// <summary>
    /// Fills an entry that it is given, because ReadDataUser already has one from ReadPerson while
    /// RecvUserUpdateInfo brings a blank one. Two messages depend on this order and these widths,
    /// so a change here alters both.
    /// </summary>
    static void ReadStatistics(PacketReader r, User.UserEntry u)
    {
        u.Rank = r.ReadUInt32();
        u.Honor = r.ReadUInt32();
        u.GameWin = r.ReadUInt32();
        u.ScoreTong = r.ReadUInt32();
        u.ScoreStraightFlush = r.ReadUInt32();
        u.ScoreXian = r.ReadUInt32();
        u.ScoreStraight = r.ReadUInt32();
        u.ScoreFlush = r.ReadUInt32();
        u.HighChip = r.ReadUInt64();
        u.HighWinChip = r.ReadUInt64();
        u.PlayCount = r.ReadUInt32();
    }

    /// <summary>
    /// The slot is read with ReadIndex, as in the two equipment messages below, so slot numbers
    /// from all three mean the same.
    /// </summary>
    static List<User.EquipmentData> ReadEquipment(PacketReader r) =>
        r.ReadList(r.ReadUInt8(), static r => new User.EquipmentData { ItemID = r.ReadUInt16(), Slot = r.ReadIndex() });

    void RecvUserFirstLogin(PacketReader r)
    {
        r.VerifyReadEnd();
        _Remote.DoUserFirstLogin();
    }

    void RecvUserFirstNameChange(PacketReader r)
    {
        var (count, first, middle, last) = (r.ReadUInt8(), r.ReadLine(), r.ReadLine(), r.ReadLine());
        r.VerifyReadEnd();
        _Remote.DoUserFirstNameChange(count, first, middle, last);
    }

    void RecvUserUpdateChip(PacketReader r)
    {
        var chip = r.ReadUInt64();
        r.VerifyReadEnd();
        _Remote.DoUserUpdateChip(chip);
    }

    void RecvUserUpdateGold(PacketReader r)
    {
        var gold = r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoUserUpdateGold(gold);
    }

    void RecvUserUpdateInfo(PacketReader r)
    {
        // Only a carrier: the statistics and the two trophy counts are filled, while name, chips,
        // inventory and the rest keep their defaults. The handler may take over just those fields;
        // using the entry as the player's record would wipe the others.
        var info = new User.UserEntry();
        ReadStatistics(r, info);
        info.TrophySilver = r.ReadInt32();
        info.TrophyGold = r.ReadInt32();
        r.VerifyReadEnd();
        _Remote.DoUserUpdateInfo(info);
    }

    void RecvUserUpdateVIP(PacketReader r)
    {
        var (level, exp) = (r.ReadUInt8(), r.ReadInt32());
        r.VerifyReadEnd();
        _Remote.DoUserUpdateVIP(level, exp);
    }

    void RecvUserUpdateVIPV2(PacketReader r)
    {
        // Begins with the same level and exp as RecvUserUpdateVIP and adds three more signed
        // numbers.
        var (level, exp, next, win, winMax) = (r.ReadUInt8(), r.ReadInt32(), r.ReadInt32(), r.ReadInt32(), r.ReadInt32());
        r.VerifyReadEnd();
        _Remote.DoUserUpdateVIPV2(level, exp, next, win, winMax);
    }

    void RecvUserUpdateAccPay(PacketReader r)
    {
        var pay = r.ReadInt32();
        r.VerifyReadEnd();
        _Remote.DoUserUpdateAccPay(pay);
    }

    void RecvUserUpdateAccPayTime(PacketReader r)
    {
        var seconds = r.ReadInt32();
        r.VerifyReadEnd();
        // The seconds left are turned into a point in local time on arrival: 90 received at
        // 12:00:00 gives 12:01:30.
        Game.ProgessiveIAP_Time_Left = Clock.Local.AddSeconds(seconds);
    }

    void RecvUserGames(PacketReader r)
    {
        // The sum is read as signed, so a loss can arrive as a negative number; the count of games
        // is unsigned.
        var (won, games) = (r.ReadInt64(), r.ReadUInt32());
        r.VerifyReadEnd();
        Game.CompareGames(won, games);
    }

    void RecvUserUpdateInventory(PacketReader r)
    {
        // The seconds are passed on as they came, whereas ReadDataUser turns them into an expiry
        // time at once. Quantity is signed here and unsigned there.
        var (item, quantity, seconds) = (r.ReadUInt16(), r.ReadInt32(), r.ReadInt32());
        r.VerifyReadEnd();
        Game.GetUser()?.UserUpdateInventory(item, quantity, seconds);
    }

    void RecvUserUpdateEquipment(PacketReader r)
    {
        var (item, slot) = (r.ReadUInt16(), r.ReadIndex());
        r.VerifyReadEnd();
        Game.GetUser()?.UserUpdateEquipment(item, slot);
    }

    void RecvUserRemoveEquipment(PacketReader r)
    {
        var (item, slot) = (r.ReadUInt16(), r.ReadIndex());
        r.VerifyReadEnd();
        Game.GetUser()?.UserRemoveEquipment(item, slot);
    }

    void RecvUserUpdateExp(PacketReader r)
    {
        // The 32-bit sum comes first; exp has a single byte and so ends at 255.
        var (sum_exp, exp) = (r.ReadUInt32(), r.ReadUInt8());
        r.VerifyReadEnd();
        Game.GetUser()?.UserUpdateExp(sum_exp, exp);
    }

    void RecvUserUpdateExpMax(PacketReader r)
    {
        var exp = r.ReadUInt32();
        r.VerifyReadEnd();
        Game.GetUser()?.UserUpdateExpMax(exp);
    }

    void RecvUserUpdateLevel(PacketReader r)
    {
        var level = r.ReadUInt8();
        r.VerifyReadEnd();
        Game.GetUser()?.UserUpdateLevel(level);
    }
}
