/*
 * Fills the friends, gifts and messages with made-up people and opens the windows that show them,
 * without a server. People comes first in each trial: it builds the lobby, resets the messages and
 * sends every list through the same static update methods. Mails and Talk build on its friends, so
 * they follow, and only then is a window opened. Choose, Press and Select let a moment pass before
 * they look for a node and click it.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The window with friends, messages and gifts, and the greeting after the sign-in.</summary>
public static class SocialTrials
{
    /// <summary>
    /// With five friends their user ids are 2 to 6, so partner 2, whom the thread trials press,
    /// mute and talk to, is among them. Forget comes after People, which has just initialised the
    /// friends.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("social/friends", () => { People(); UISocial.OpenFriends(); }),
        new("social/friends fullest", () => { People(50); UISocial.OpenFriends(); }),
        new("social/friends emptiest", () => { People(0); UISocial.OpenFriends(); }),
        new("social/friends waiting", () => { People(0); Friend.Forget(); UISocial.OpenFriends(); }),
        new("social/requests", () => { People(); Page("คำขอเป็นเพื่อน"); }),
        new("social/recommended", () => { People(); Page("เพื่อนแนะนำ"); }),
        new("social/blocked", () => { People(); Page("ผู้เล่นที่บล็อก"); }),
        new("social/gifts", () => { People(); Tab("ของขวัญ"); }),
        new("social/gifts emptiest", () => { People(0); Tab("ของขวัญ"); FriendGift.OnUpdateList([]); }),
        new("mail/inbox", () => { People(); Mails(); Open(); Select(1); }),
        new("mail/inbox fullest", () => { People(50); Mails(60); Open(); }),
        new("mail/inbox emptiest", () => { People(0); Mails(0); Open(); }),
        new("mail/thread", () => { People(); Mails(); Talk(); Open(); Press("2"); }),
        new("mail/thread long", () => { People(); Mails(); Talk(40); Open(); Press("2"); }),
        new("mail/thread blocked", () => { People(); Mails(); Talk(); Game.Me.MutedUser[2] = true; Open(); Press("2"); }),
        new("greeting/gifts", () => { People(); Greet(); }, 2.5f),
        new("greeting/send", () => { People(); FriendGift.OnUpdateList([]); Greet(known: true); }, 2.5f),
        new("greeting/add", () => { People(0); Recommended(); Greet(known: true); }, 2.5f),
    ];

    /// <summary>
    /// The face is the number in the picture's file name. The last entry is there for the limits: a
    /// very long surname and more chips than an int can hold.
    /// </summary>
    static readonly (string First, string Last, int Face, long Chip, bool Online)[] Names =
    [
        ("ภูผา", "", 5, 2_480_000, true), ("มะลิ", "ใจดี", 10, 12_480_500, true), ("สมชาย", "แซ่ตั้ง", 1, 8_912_040, true), ("น้ำหวาน", "ศรีสุข", 2, 640_000, true),
        ("ฟ้าใส", "วงศ์ทอง", 4, 1_275_300, false), ("โอ๊ต", "ลาดพร้าว", 7, 98_450, false), ("พี่เก่ง", "สายฟ้า", 9, 3_905_000, true), ("อามีนา", "", 11, 2_150_640, true),
        ("ลุงหมาน", "", 12, 780_200, false), ("เจ๊แดง", "", 6, 98_450_200, true), ("ลุงชัย", "ผู้ใหญ่ยิ่งกว่าฟ้ากว้างไกลเหนือทุกคน", 3, 76_120_000_000, false),
    ];

    /// <summary>Somebody of these, or another one of the same kind.</summary>
    public static Friend.Data Person(int id)
    {
        // After the eleventh the names start again: id 11 looks like id 0 but has user_id 12, so
        // the ids stay unique.
        var (first, last, face, chip, online) = Names[id % Names.Length];
        var address = $"https://example.test/face{face:00}.png";
        // The picture is put into the cache beforehand, under a key made from the same address
        // that goes into line_url.
        CacheImage.Set("www_" + ImageManager.StableHash(address), Resources.Sprite($"UI/Char/face{face:00}")!);
        return new()
        {
            user_id = id + 1, first_name = first, last_name = last, chip = chip, level = 12, status = online ? Friend.Status.ONLINE : Friend.Status.OFFLINE,
            line_url = address, login_type = "ln", sended_chip = id % 4 == 2,
        };
    }

    /// <summary>
    /// The keys are one higher than the numbers asked for: Some(6, 2) gives the users 7 and 8.
    /// </summary>
    static Dictionary<int, Friend.Data> Some(int from, int count) => Enumerable.Range(from, count).Select(Person).ToDictionary(static one => one.user_id);

    /// <summary>The lobby, and a player with so many friends.</summary>
    public static void People(int friends = 5)
    {
        LobbyTrials.Lobby();
        Game.ResetMessage();
        (Game.Me.FriendMax, Game.Me.FriendCount) = (50, friends);
        Game.GetUser()!.Friend.Init(Some(1, friends));
        UIFriend.OnFriendState(friends == 0 ? 0 : 2, 1);
        // Two at most, and none without friends. By default the invitations hold the users 7 and 8
        // and then 9 and 10, the blocked list 10 and 11.
        FriendInvite.OnUpdateList(Some(6, Math.Min(friends, 2)), Some(8, Math.Min(friends, 2)));
        FriendBlock.OnUpdateList(Some(9, Math.Min(friends, 2)));
        FriendRecommended.OnUpdateList(friends == 0 ? [] : Some(6, 5));
        var gifts = new Dictionary<int, FriendGift.Data>();
        for (var i = 0; i < Math.Min(friends, 5); i++)
        {
            var from = Person(i);
            // The first gift differs: user 0, online, ten times the chips. Each gift is sent an
            // hour earlier than the one before and ends 80 minutes sooner, so 360, 280, 200, 120
            // and 40 minutes are left. A sixth would already have expired, which is why the loop
            // stops at five.
            gifts[i] = new()
            {
                index = i, user_id = i == 0 ? 0 : from.user_id, first_name = from.first_name, last_name = from.last_name, line_url = from.line_url, login_type = "ln",
                status = i == 0 ? Friend.Status.ONLINE : from.status, recieve_chip = i == 0 ? 500_000 : 50_000,
                send_date = Clock.Local.AddHours(-i), expire_date = Clock.Local.AddHours(6).AddMinutes(-80 * i),
            };
        }
        FriendGift.OnUpdateList(gifts);
    }

    /// <summary>
    /// For use after People(0), which leaves this list empty.
    /// </summary>
    static void Recommended() => FriendRecommended.OnUpdateList(Some(7, 5));

    static void Open() => Popups.Here!.Open("CanvasMessage");

    static void Page(string tab)
    {
        UISocial.OpenFriends();
        Choose(tab);
    }

    static void Tab(string tab)
    {
        Open();
        Choose(tab);
    }

    /// <summary>
    /// The text must equal the label of a tab, in the language that is set. The search walks the
    /// whole window without stopping, so the last match is the one clicked; with no match there is
    /// nothing to click.
    /// </summary>
    static void Choose(string text)
    {
        Loop.Pass(0.1);
        Toggle? found = null;
        Look(Scene.Find("CanvasMessage")!);
        found!.Click();

        void Look(Node node)
        {
            if (node.Get<Toggle>() is { } toggle && node.GetBelow<Label>()?.Text == text)
                found = toggle;
            foreach (var child in node.Children)
                Look(child);
        }
    }

    /// <summary>
    /// The partner is found by node name, which for the threads here is the user id.
    /// </summary>
    static void Press(string partner)
    {
        Loop.Pass(0.1);
        Scene.Find("CanvasMessage")!.FindBelow("Partners")!.FindBelow(partner)!.Get<Toggle>()!.Click();
    }

    /// <summary>
    /// Counts from 0: Select(1) ticks the second row of the inbox.
    /// </summary>
    static void Select(int mail)
    {
        Loop.Pass(0.1);
        Scene.Find("CanvasMessage")!.FindBelow("Inbox")!.FindBelow("Content")!.Children[mail].GetBelow<CheckBox>()!.Click();
    }

    /// <summary>
    /// The controller is reset and an earlier window removed, so that DoOpen starts afresh. Without
    /// known, the gifts from People are declared ready; with it, an empty list is sent instead. The
    /// recommended friends become ready only half a second after the gifts.
    /// </summary>
    static void Greet(bool known = false)
    {
        UISocialLoginController.Reset();
        Scene.Find("CanvasSocialLogin")?.RemoveNow();
        UISocialLoginController.DoOpen();
        if (!known)
            FriendGift.IsReady = true;
        else
            FriendGift.OnUpdateList([]);
        Loop.Pass(0.5);
        FriendRecommended.IsReady = true;
    }

    /// <summary>
    /// Each round adds the same six kinds of mail: 1 gives 6, 60 gives 360, 0 an empty inbox.
    /// </summary>
    public static void Mails(int more = 1)
    {
        List<MsgEntry> mails = [];
        for (var i = 0; i < more; i++)
            mails.AddRange(
            [
                new() { Type = "iap", Source = "newbie_package", Chip = 417_000_000, Gold = 50, Time = "24/12/2026 08:00", items = { [377] = 1, [401] = 5 } },
                new() { Type = "auto_buyin", Source = "taopupla", Chip = 50_000, Time = "25/12/2026 16:02" },
                new() { Type = "game_result", Source = "hilo", Chip = -1500, Time = "25/12/2026 17:31" },
                new() { Type = "game_result", Source = "ninek", Chip = 1_250_000, Time = "25/12/2026 18:05" },
                new() { Type = "system", Source = "gift_friend", Chip = 50_000, Time = "25/12/2026 19:42", Unread = true },
                new() { Type = "normal", Text = "ปิดปรับปรุงระบบคืนนี้ 02.00 - 04.00 น. แล้วกลับมาสนุกกันต่อนะคะ", Time = "25/12/2026 20:15", Unread = true },
            ]);
        // Numbered only once the list is complete, so that repeated rounds do not share an id.
        for (var i = 0; i < mails.Count; i++)
            mails[i].Msg_id = i + 1;
        Game.GameMessage.SysMsg = mails;
        // One entry for each friend, which is why People must have run; of the default five, the
        // first and the last get true.
        Game.GameMessage.UserList = Game.GetUser()!.Friend._Friends.Keys.ToDictionary(static id => id, static id => id is 2 or 6);
    }

    /// <summary>
    /// Three messages for each round, so 40 gives 120, all between the users 2 and 7. User 2 must
    /// be a friend already, because the last line marks that entry as inviting.
    /// </summary>
    static void Talk(int more = 1)
    {
        List<UserMsgEntry> talk = [];
        for (var i = 0; i < more; i++)
            talk.AddRange(
            [
                new() { From_id = 2, To_id = 7, Text = "เมื่อคืนชนะเยอะเลยนะ ยินดีด้วย!", Time = "25/12/2026 19:20" },
                new() { From_id = 7, To_id = 2, Text = "ได้ตองพอดีเลย โชคดีสุด ๆ 😂🙏", Time = "25/12/2026 19:21" },
                new() { From_id = 2, To_id = 7, Text = "คืนนี้มาเล่นเก้าเกด้วยกันไหม เรานั่งรออยู่ที่ห้องมาสเตอร์นะ มีเพื่อนใหม่อีกสองคนด้วย ชวนใครมาอีกก็ได้เลยนะ", Time = "25/12/2026 19:38" },
            ]);
        for (var i = 0; i < talk.Count; i++)
            talk[i].Msg_id = i + 1;
        Game.GameMessage.UserMsg[2] = talk;
        Game.GetUser()!.Friend.Get(2)!.inviting = true;
    }
}
