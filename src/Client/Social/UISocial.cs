using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Everything with other people in one window: messages, friends, and the gifts that they send.</summary>
public sealed class UISocial : Component
{
    public const float Side = 224;

    /// <summary>Where a tab has its page, beside its own column.</summary>
    public static readonly Place Page = Place.Inset(Side + 16, 0, 0, 0);

    readonly ToggleGroup _group = new();
    readonly Tab _MessageToggle, _FriendToggle, _GiftToggle;
    readonly UIMessageController _messages = new();
    readonly Node _Message, _Friend = Content("Friend", new UIFriend()), _Gift = Content("Gift", new FriendGift());

    /// <summary>What was logged since the window was opened.</summary>
    readonly HashSet<string> _logged = [];

    UISocial()
    {
        _Message = Content("Message", _messages);
        _MessageToggle = new("ข้อความ", _group, on => _Message.Active = on, size: 23, icon: Resources.Icon("colour/mail"));
        _FriendToggle = new("เพื่อน", _group, on => Toggle(_Friend, on, "Social_Toggle_Friend"), size: 23, icon: Resources.Icon("colour/friends"));
        _GiftToggle = new("ของขวัญ", _group, on => Toggle(_Gift, on, "Social_Toggle_Gift"), size: 23, icon: Resources.Icon("colour/gift"));
    }

    static Node Content(string name, Component content) => new Node(name, Place.Inset(30, 112, 30, 28)) { Active = false }.Holding(content);

    public static Node Template()
    {
        var social = new UISocial();
        var window = new Node("Window", Place.Centre(1080, 616, 0, -40))
        {
            new WindowFrame("โซเชียล", titleWidth: 230, closes: true),
            new Node("Chips", RimBalance.On(46)) { new RimBalance(gold: false) },
            new Node("Gold", RimBalance.On(-60)) { new RimBalance(gold: true) },
        };
        const float width = 1000 / 3f;
        var x = 30f;
        foreach (var tab in new[] { social._MessageToggle, social._FriendToggle, social._GiftToggle })
        {
            window.Add(new Node("Tab", Place.TopLeft(width, 50, x, 48)) { tab });
            x += width + 10;
        }
        window.Add(social._Message);
        window.Add(social._Friend);
        window.Add(social._Gift);
        return new("CanvasMessage")
        {
            social,
            new SocialEvents("Social_Gift_Recieve_All", "Social_Gift_Recieve", "Social_Friend_Send_All", "Social_Friend_Send_Chip_Friend",
                "Social_Friend_Recommended_Add_Friend_All", "Social_Friend_Recommended_Add_Friend"),
            window,
            social._messages.Hostess,
        };
    }

    protected override void Shown()
    {
        _MessageToggle.On = true;
        ClearTrackState();
    }

    /// <summary>Each page is logged anew.</summary>
    public void ClearTrackState() => _logged.Clear();

    /// <summary>Opens it for somebody who wants to see his friends.</summary>
    public static void OpenFriends()
    {
        Popups.Here?.Open("CanvasMessage");
        if (Scene.Find<UISocial>() is { } social)
            social._FriendToggle.On = true;
    }

    /// <summary>After a lost line the table comes anew. What the player was reading opens there again.</summary>
    public static void GoOnAtTable()
    {
        if (Scene.Find<UISocial>() is { } open)
            Routine.Start(Reopen(open._messages.Partner, open._FriendToggle.On, open._GiftToggle.On));

        static IEnumerable<Wait> Reopen(int? partner, bool friends, bool gifts)
        {
            yield return Wait.Frame;
            yield return Wait.Until(static () => Scene.Next is null && Scene.Name != "LoadGameScene");
            if (Scene.Name is "Login" or "Lobby" || Popups.Here?.Show("CanvasSocial")?.GetBelow<UISocial>() is not { } social)
                yield break;
            if (partner is { } friend)
                social.Chat(friend);
            else if (friends || gifts)
                (friends ? social._FriendToggle : social._GiftToggle).On = true;
        }
    }

    void Toggle(Node content, bool on, string name)
    {
        if (on)
            LogOnce(name, inApp: true);
        content.Active = on;
    }

    /// <summary>Logs that a page was looked at, once for each opening of the window.</summary>
    public void LogOnce(string name, bool inApp = false)
    {
        if (!_logged.Add(name))
            return;
        Qel.FirebaseAT.LogEvent(name);
        if (inApp)
            FBManager.LogAppEvent(name);
    }

    /// <summary>Leads to the talk with a friend; a new one begins if there is none yet.</summary>
    public void Chat(int user_id)
    {
        _MessageToggle.On = true;
        _messages.Begin(user_id);
    }
}
