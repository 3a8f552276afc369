/*
 * Asks for the chip rankings and stores each answer in the Game list that belongs to it. Most
 * answers pass through RecvRanking, which reads the players with ReadRanking, checks the end of
 * the frame, replaces the list and then tells _Remote, so the new list is in place before anything
 * reacts to it. The overall ranking goes to _Remote directly, together with its two times.
 */
namespace Velmora.Client;

// The weekly rankings by chips: three questions, one answer for each list.
public sealed partial class Packet
{
    public void SendUserRequestAllMaximumChip() => Send(PacketId.CS_USER_REQUEST_MAXIMUM_CHIP);
    public void SendUserRequestGameMaximumChip() => Send(PacketId.CS_USER_REQUEST_GAME_MAXIMUM_CHIP);
    public void SendUserRequestGameMaximumChipPast7() => Send(PacketId.CS_USER_REQUEST_GAME_MAXIMUM_CHIP_PAST7);

    // ---- down

    static List<User.UserEntry> ReadRanking(PacketReader r)
    {
        // Read into a list first, because the VIP levels aren't part of the entries but follow in
        // a block after the last one.
        var count = r.ReadUInt8();
        var list = r.ReadList(count, static r => new User.UserEntry
        {
            UserID = r.ReadUInt32(), LoginType = r.ReadString(), UserName = r.ReadString(),
            FirstName = r.ReadLine(), MiddleName = r.ReadLine(), LastName = r.ReadLine(), Chip = r.ReadUInt64(),
        });
        // Levels are matched to players by position alone: for two players the wire holds entry A,
        // entry B, level A, level B. Sorting or filtering the list before this loop would give
        // players the wrong level.
        foreach (var player in list)
            player.VIPLevel = r.ReadUInt8();
        return list;
    }

    void RecvUserResponeCachetimeMaximumChip(PacketReader r)
    {
        // Read only to move past it; the value wanted here is the second one. Without this call
        // the time would be taken from the wrong four bytes and the end check would come too
        // early.
        r.ReadUInt32();
        var time = r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoUserResponeCachetimeMaximumChip(time);
    }

    void RecvUserResponeAllMaximumChip(PacketReader r)
    {
        var (cache_time, time, list) = (r.ReadUInt32(), r.ReadUInt32(), ReadRanking(r));
        r.VerifyReadEnd();
        _Remote.DoUserResponeAllMaximumChip(cache_time, time, list);
    }

    // The last answer to a question redraws the open ranking; the others only let it ask again later.
    void RecvUserResponeNineKMaximumChip(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_NineK);
    void RecvUserResponeHiloMaximumChip(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Hilo);
    void RecvUserResponePokdengMaximumChip(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Pokdeng);
    void RecvUserResponeTaopuplaMaximumChip(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Taopupla);
    void RecvUserResponeKangMaximumChip(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Kang);
    /// <summary>
    /// Sets both flags, unlike the answers above, which leave them at false.
    /// </summary>
    void RecvUserResponeChickenMaximumChip(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Chicken, true, true);
    void RecvUserResponeTournamentPokdeng(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Tournament_Pokdeng, true, true);
    void RecvUserResponeAllMaximumChipPast7(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_All_Past7);
    void RecvUserResponeNineKMaximumChipPast7(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_NineK_Past7);
    void RecvUserResponeHiloMaximumChipPast7(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Hilo_Past7);
    void RecvUserResponePokdengMaximumChipPast7(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Pokdeng_Past7);
    void RecvUserResponeTaopuplaMaximumChipPast7(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Taopupla_Past7);
    void RecvUserResponeKangMaximumChipPast7(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Kang_Past7);
    /// <summary>
    /// Asks for the ranking to be shown but leaves requestReady false; among the past-7 answers
    /// only this one sets a flag.
    /// </summary>
    void RecvUserResponeChickenMaximumChipPast7(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Chicken_Past7, false, true);
    void RecvUserResponeTournamentPassPokdeng(PacketReader r) => RecvRanking(r, ref Game.Ranking_UserData_Tournament_Pass_Pokdeng, true, true);

    /// <summary>
    /// The list comes by ref so that one method can fill any of the Game fields. The field gets a
    /// new list and the old one isn't changed, so code still holding the old one sees no update.
    /// </summary>
    void RecvRanking(PacketReader r, ref List<User.UserEntry>? list, bool requestReady = false, bool showRanking = false)
    {
        var read = ReadRanking(r);
        r.VerifyReadEnd();
        list = read;
        _Remote.DoUserResponeMaximumChip(requestReady, showRanking);
    }
}
