namespace Velmora.Client;

// The weekly rankings by chips, first place first. None until the server has sent them.
public static partial class Game
{
    public static List<User.UserEntry>?
        Ranking_UserDataAll, Ranking_UserData_NineK, Ranking_UserData_Hilo, Ranking_UserData_Pokdeng,
        Ranking_UserData_Taopupla, Ranking_UserData_Kang, Ranking_UserData_Chicken,
        Ranking_UserData_Tournament_Pokdeng,
        Ranking_UserData_All_Past7, Ranking_UserData_NineK_Past7, Ranking_UserData_Hilo_Past7,
        Ranking_UserData_Pokdeng_Past7, Ranking_UserData_Taopupla_Past7, Ranking_UserData_Kang_Past7,
        Ranking_UserData_Chicken_Past7, Ranking_UserData_Tournament_Pass_Pokdeng;

    /// <summary>When the overall list, and the lists by game, may be asked for again.</summary>
    public static DateTime Ranking_AllMaxChip_NextUpdate, Ranking_AllGame_NextUpdate;

    /// <summary>All but the tournament before the last, which no new week takes away.</summary>
    public static void ClearRanking() =>
        Ranking_UserDataAll = Ranking_UserData_NineK = Ranking_UserData_Hilo = Ranking_UserData_Pokdeng = Ranking_UserData_Taopupla =
        Ranking_UserData_Kang = Ranking_UserData_Chicken = Ranking_UserData_Tournament_Pokdeng = Ranking_UserData_All_Past7 =
        Ranking_UserData_NineK_Past7 = Ranking_UserData_Hilo_Past7 = Ranking_UserData_Pokdeng_Past7 = Ranking_UserData_Taopupla_Past7 =
        Ranking_UserData_Kang_Past7 = Ranking_UserData_Chicken_Past7 = null;

    /// <summary>Each group of VIP levels has rankings of its own.</summary>
    internal static void ForgetRanking()
    {
        ClearRanking();
        Ranking_UserData_Tournament_Pass_Pokdeng = null;
        Ranking_AllMaxChip_NextUpdate = Ranking_AllGame_NextUpdate = default;
    }
}
