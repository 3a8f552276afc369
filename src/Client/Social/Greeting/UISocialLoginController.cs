using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The last of the windows that greet a player: first the gifts that came, then chips for the friends, or new friends for who has
/// none. Each step is a page of the friends' hub with one button for all. At its end the lobby begins.
/// </summary>
public sealed partial class UISocialLoginController : Component, IBack
{
    /// <summary>The second step was reached since the last sign-in.</summary>
    internal static bool alreadyopen;

    /// <summary>The button for all was pressed: the page that is shown does its part first.</summary>
    public static event Action? OnAllButtonPress;

    int CountAddFriend, _listed;
    bool _ended;

    /// <summary>There was something to show.</summary>
    public bool IsSeen => Node.Opacity > 0;

    /// <summary>Whoever has seen it already, or can't, is in the lobby at once.</summary>
    public static void DoOpen()
    {
        if (Scene.Find("CanvasSocialLogin") is not null)
            return;
        if (alreadyopen || Templates.Make("Prefabs/CanvasSocialLogin") is not { } greeting)
        {
            SceneLobby.EnterLobby();
            return;
        }
        Scene.Add(greeting);
    }

    public static void Reset() => alreadyopen = false;

    protected override void Shown()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);
        SocialEvents.Log("Social_Login_Show");
        ShowSkip(1);
        Run(OpenAcceptGiftPage());
    }

    protected override void Hidden() => Unsubscribe();

    void Unsubscribe()
    {
        OnAllButtonPress -= AfterAcceptGiftPage;
        FriendGift.OnUpdateGiftList -= CheckGiftList;
        Friend.OnUpdateFriendList -= CheckSendAll;
        FriendRecommended.OnAddFriendAll -= EnterLobby;
        FriendRecommendedObject.OnAddFriend -= CheckAddFriend;
    }

    // ---- first: what came

    IEnumerable<Wait> OpenAcceptGiftPage()
    {
        ShowStep(_AcceptGiftPage, "เพื่อนๆ ส่งของขวัญให้คุณ", "รับทั้งหมด", hostess: 2);
        // Without gifts, and with nothing left to send, it only passes by, and nobody needs to see it.
        Node.Opacity = 0;
        var late = After(Spinner.Patience, ComeIn);
        // The page is shown after this window, and only then forgets the empty list of an earlier day.
        yield return Wait.Frame;
        yield return Wait.Until(static () => FriendGift.IsReady);
        late.Stop();
        if (FriendGift._GiftList.Count > 0)
            ComeIn();
        Ready();
        OnAllButtonPress += AfterAcceptGiftPage;
        FriendGift.OnUpdateGiftList += CheckGiftList;
        CheckGiftList();
    }

    void ComeIn() => Node.FadeTo(1, 0.15f).With(Eases.Linear);

    void CheckGiftList()
    {
        if (_AcceptGiftPage.Shown && FriendGift._GiftList.Count == 0)
            AfterAcceptGiftPage();
    }

    void AfterAcceptGiftPage()
    {
        Unsubscribe();
        ShowSkip(1);
        Run(OpenNextPage());
    }

    // ---- then: chips for friends, or new friends

    IEnumerable<Wait> OpenNextPage()
    {
        ShowStep(null);
        var late = After(Spinner.Patience, ComeIn);
        yield return Wait.Until(static () => Friend.IsReady);
        late.Stop();
        var friends = Game.GetUser()?.Friend._Friends.Count ?? 0;
        if (friends > 0 && HaveAll(friends))
        {
            alreadyopen = true;
            EnterLobby();
            yield break;
        }
        ComeIn();
        if (friends > 0)
        {
            Friend.OnUpdateFriendList += CheckSendAll;
            ShowStep(_SendGiftPage, "ส่งชิปให้เพื่อนๆ กันค่ะ", "ส่งทั้งหมด", hostess: 1);
        }
        else
        {
            FriendRecommended.OnAddFriendAll += EnterLobby;
            FriendRecommendedObject.OnAddFriend += CheckAddFriend;
            ShowStep(_AddFriendPage, "มาหาเพื่อนใหม่กันค่ะ", "เพิ่มเพื่อนทั้งหมด", hostess: 3);
            ShowSkip(0);
            yield return Wait.Until(static () => FriendRecommended.IsReady);
            _listed = FriendRecommended._RecommendedList.Count;
        }
        Ready();
        alreadyopen = true;
    }

    /// <summary>Everybody has got his chips, or nobody can get more today.</summary>
    static bool HaveAll(int friends) => UIFriend._FriendState.send_chip_count >= Math.Min(friends, Game.Me.FriendMax);

    void CheckSendAll(Dictionary<int, Friend.Data> friends)
    {
        if (_SendGiftPage.Shown && HaveAll(friends.Count))
            EnterLobby();
    }

    /// <summary>The list gets shorter with each new friend; all who stood in it count.</summary>
    void CheckAddFriend()
    {
        if (++CountAddFriend >= Math.Max(_listed, FriendRecommended._RecommendedList.Count))
            EnterLobby();
    }

    // ---- the end

    void OnClickAll()
    {
        SoundManager.Click();
        OnAllButtonPress?.Invoke();
    }

    void OnClickSkip()
    {
        SoundManager.Click();
        SocialEvents.Log("Social_Login_Skip_Add_Friend");
        EnterLobby();
    }

    /// <summary>The back key is the skip button, as soon as there is one.</summary>
    bool IBack.Back()
    {
        if (_ButtonSkip.Active && !_ended)
            OnClickSkip();
        return true;
    }

    void EnterLobby()
    {
        if (_ended)
            return;
        _ended = true;
        StopAll();
        Unsubscribe();
        SceneLobby.EnterLobby();
        if (Game.FirstPurchasePackage && Scene.Find<SceneLobby>() is { } lobby)
        {
            Qel.FirebaseAT.LogEvent("B1_Pushup");
            lobby.OpenFirstPurchase();
        }
        Run(Close());
    }

    IEnumerable<Wait> Close()
    {
        yield return Wait.Seconds(0.05f);
        SocialEvents.Log("lobby_view");
        Node.Touchable = false;
        Node.FadeTo(0, 0.2f).Then(() =>
        {
            Node.Remove();
            Veil.SeeBehind();   // a window may have opened already
        });
    }
}
