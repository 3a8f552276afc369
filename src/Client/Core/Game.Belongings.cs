namespace Velmora.Client;

// What belongs to the player who is signed in, and is forgotten with him. A subject that keeps something has a line here.
public static partial class Game
{
    static readonly Action[] Belongings =
    [
        ForgetResult, ResetMessage, ResetHotChip, ResetOncePurchase, ClearLobby,
        Friend.Forget, FriendRequest.Forget, FriendInvite.Forget, FriendRecommended.Forget, FriendBlock.Forget, FriendGift.Forget, UIFriend.Forget,
        UILotto.Forget, UISpinWheel.Forget, PiggyBank.Forget, DailyController.Forget, UILoginBonus.Forget,
        PaidNews.Forget, HotDeals.Forget, UIBankrupt.Forget, ForgetRanking,
        Tournament.Forget, UITourLobby.Forget, ForgetTournaments, SceneGameData.Forget, ChickenGameData.Forget, BoxingGameController.Forget, FBManager.Forget,
        static () => DebugMenuController.ActiveDebug(false),
    ];

    /// <summary>Another player signs in. Who only lost the line keeps everything.</summary>
    public static void Forget()
    {
        foreach (var forget in Belongings)
            forget();
        _User = null;
    }

    static void ClearLobby()
    {
        (_Room, AlreadyShowNews, IsStandLeaveRoom) = (null, false, false);
        SceneLobby.Forget();
    }

    static void ForgetTournaments()
    {
        LeaveTournament();
        TournamentDataList = [];
        (CallbackTourTrophy, CallbackEnterLobby) = (null, null);
    }
}
