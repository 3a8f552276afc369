/*
 * Drives a scripted table by direct calls and simulated input until the panel, window or bubble
 * that a trial is named after is on view. Standing, Talk and Info do their work at once, while
 * Turn, Ahead, Squeeze, Hint and Bubbles register a step with After, which looks its panel up when
 * it runs and not when it is registered. The helpers write to static state such as Game.Me,
 * Storage, Preferences and Input, so each sets the values it relies on itself. The tables and
 * their players come from TableTrials.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;
using static Velmora.Trials.TableTrials;

namespace Velmora.Trials;

/// <summary>What opens over a table: the panels of the own turn, the squeezed cards, windows, chat and the pop-ups about players.</summary>
static class PanelTrials
{
    /// <summary>
    /// The number that ends an entry lies past the latest step of its action: Turn acts at 10.6 and
    /// its trials have 12, Squeeze acts at 9 and has 10. Whoever moves a step in a helper must
    /// check these numbers too; "panel/squeeze all open" leaves only 0.6 after its taps.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("panel/turn", () => Turn(static _ => { }), 12),
        new("panel/turn by keys", () => Turn(static _ => Input.KeyDown(Key.Right)), 12),
        new("panel/raise", () => Turn(static cmd => cmd.SendRaise()), 12),
        new("panel/raise more", () => Turn(static cmd => { cmd.SendRaise(); cmd.Slider.Value = 0.45f; }), 12),
        new("panel/highest raise", () => Turn(static cmd => { Scene.Find<SceneGameNineK>()!.Model!.TableMaxK = 26_649; cmd.SendRaise(); cmd.Slider.Value = 1; }), 12),
        new("panel/all in", () => Turn(static cmd => { cmd.SendRaise(); cmd.Slider.Value = 1; }), 12),
        new("panel/ahead", () => Ahead(0), 10),
        new("panel/ahead of a bet", () => Ahead(300), 10),
        new("panel/buy-in", () => Standing(static _ => Popups.Here!.Open("CanvasChipIn")), 1.5f),
        new("panel/squeeze", () => Squeeze(3), 10),
        new("panel/squeeze pulled", () => Squeeze(3, pull: new(-90, 70)), 10),
        new("panel/squeeze sideways", () => Squeeze(3, pull: new(-84, 6)), 10),
        new("panel/squeeze one open", () => Squeeze(3, taps: 1), 10),
        new("panel/squeeze all open", () => Squeeze(3, taps: 3), 9.6f),
        new("panel/squeeze two cards", () => Squeeze(2), 10),
        new("panel/squeeze in turn", () => { Squeeze(3, taps: 1); Scene.Find<SceneGameNineK>()!.After(9, static () => Scene.Find<SceneGameNineK>()!.TableChangeTurn(new() { Seat = Own, Wait_t = 12, CurWait_t = 3 })); }, 10),
        new("panel/leave", () => { var table = Played(); table.After(11, table.LeaveRoom); }, 12),
        new("panel/menu", () => Standing(static _ => Popups.Here!.Open("CanvasOptions")), 1.5f),
        new("panel/table full", () => Standing(static _ => Scene.Add(UIChangeGame.Template())), 1.5f),
        new("panel/hands", () => { var table = Played(); table.After(10.5f, table.ShowHelpUI); }, 11.5f),
        new("panel/last game", () => { Showdown(); var table = Scene.Find<SceneGameNineK>()!; table.After(12, table.ShowLastMatchUI); }, 13),
        new("panel/hint seat", () => Hint(static hint => { hint.SetPlayerData(Player(Own)); hint.ShowGame01(); }), 10),
        new("panel/hint bet", () => Hint(static hint => hint.ShowGame02()), 10),
        new("panel/hint raise", () => Turn(static cmd => { Game.Me.Level = 1; cmd.SendRaise(); }), 12),
        new("panel/hint confirm", () => Turn(static cmd => { Game.Me.Level = 1; cmd.SendRaise(); cmd.PlusButton(); }), 12),
        new("panel/hint buy-in", () => Standing(static table => { Game.Me.Level = 1; Popups.Here!.Open("CanvasChipIn"); }), 3.5f),
        new("chat/talk", () => Talk(0), 3),
        new("chat/empty", () => Standing(static table => table.OpenChat()), 1.5f),
        new("chat/stickers", () => Talk(1), 3),
        new("chat/emotions", () => Talk(2), 3),
        new("chat/folded", () => { Talk(0); Scene.Find<UIChat>()!.MoreButton(); }, 3),
        new("chat/bubbles", Bubbles, 2.5f),
        new("player/emotes", () => Info(9), 2),
        new("player/vip 15", () => Info(15), 2),
        new("player/statistics", () => { Info(0); Scene.Find<UIPlayerInfo>()!.SwitchMode(); }, 2),
        new("player/waiting", () => Standing(static _ => Popups.Here!.Open("CanvasPlayerInfo")), 1.5f),
        new("player/friend", () =>
        {
            // The friend window is shown without a table, so the scene gets a node of its own that
            // holds the Popups. It has to be added before Popups.Here is used.
            Scene.Add(new Node("Scene") { new Popups() });
            Popups.Here!.Show("CanvasFriendInfo")!.GetBelow<UIFriendInfo>()!.Show(Someone());
        }),
    ];

    static void Standing(Action<SceneGameNineK> then)
    {
        var table = Enter([0, 1, 3, 4, 6]);
        // Set before the action runs, so an action can still choose another level, as "panel/hint
        // buy-in" does with 1.
        Game.Me.Level = 12;
        then(table);
    }

    /// <summary>
    /// Brings up the command panel of the own turn and hands it to the action, which may press its
    /// buttons or move its slider.
    /// </summary>
    static void Turn(Action<UIPlayCmd> then)
    {
        var table = Played();
        // Holds until the step at 10.6. The hint trials set level 1 inside that step, before
        // SendRaise, and so override this 12.
        Game.Me.Level = 12;
        table.After(10.6f, () =>
        {
            // ShowCmdUI comes first because the next line takes it for granted that a UIPlayCmd is
            // in the scene.
            Scene.Find<UIGamePlayerParent>()!.ShowCmdUI();
            then(Scene.Find<UIPlayCmd>()!);
        });
    }

    /// <summary>
    /// Gives the turn to seat 6, so that the own player sees what can be chosen ahead of his turn.
    /// With a bet of 300, seat 5 has put that in just before; with 0 nobody bets in this step.
    /// </summary>
    static void Ahead(long bet)
    {
        Storage.GetInstance().LoonCard = false;
        var table = Enter(Everybody);
        Begin(table);
        table.After(9, () =>
        {
            if (bet > 0)
                table.TableUpdatePlayerKChip(5, bet);
            table.TableChangeTurn(new() { Seat = 6, Wait_t = 12 });
        });
    }

    /// <summary>
    /// Taps the first cards one by one, from 1 up to taps, then starts a pull on card 2 if one is
    /// given. Without taps and pull the cards are left as they were dealt.
    /// </summary>
    static void Squeeze(int cards, int taps = 0, Vector2? pull = null)
    {
        // Chosen before the table is entered and the game begins, so the whole deal runs with this
        // setting. Ahead sets the opposite, since Storage keeps its value from one trial to the
        // next.
        Storage.GetInstance().LoonCard = true;
        var table = Enter(Everybody, hand: cards);
        Begin(table);
        table.After(9, () =>
        {
            for (var card = 1; card <= taps; card++)
                Touch(Middle(card));
            if (pull is not { } way)
                return;
            var from = Middle(2);
            // The pointer goes down and moves but is not released, so the card is still held when
            // the trial is looked at. The pull is added to a first move of 11 to the right: for
            // (-90, 70) the pointer ends 79 to the left of the middle of card 2, with 70 added to
            // Y.
            Input.PointerDown(from.X, from.Y);
            Input.PointerMove(from.X + 11, from.Y);
            Input.PointerMove(from.X + 11 + way.X, from.Y + way.Y);
        });

        // Asks for the position at the moment of the touch, so a card that an earlier tap has
        // moved is found where it is now. The card's node must exist by then.
        static Vector2 Middle(int card) => Scene.Find($"CanvasLoonCard/Mat/Card{card}")!.ScreenPosition;
    }

    static void Touch(Vector2 at)
    {
        Input.PointerDown(at.X, at.Y);
        Input.PointerUp(at.X, at.Y);
    }

    static void Hint(Action<UITutorial> show)
    {
        // Stays at 1 while the table is played and the hint is opened and shown; only then does
        // the step write 7. Setting 7 earlier would change what UITutorial.Open finds.
        Preferences.Set("tutorial", 1);
        var table = Played();
        table.After(9, () =>
        {
            show(UITutorial.Open()!);
            Preferences.Set("tutorial", 7);
        });
    }

    static void Talk(int tab)
    {
        // Writes 20 entries before the chat is opened: six lines in three rounds, one from the
        // system and one sticker. The lines mix short and long texts, and one player's text
        // carries a size tag, to be compared with the colour tag in the system's line.
        var table = Enter(Everybody);
        (int Seat, string Text)[] lines =
        [
            (0, "สวัสดีค่ะทุกคน"), (4, "มาเลยๆ ตานี้ผมไม่หมอบแล้ว"), (6, "Good luck! <size=300>ใหญ่มาก</size>"), (Own, "ขอให้ได้ตองนะครับ"),
            (7, "เมื่อกี้ใครเกทับเยอะขนาดนั้น ใจหายหมดเลย ถ้าไม่ได้ไพ่ดีนี่หมดตัวแน่นอน"), (3, "555"),
        ];
        // A sender's number is 900 plus the seat, so seat 4 speaks as 904, but the own seat speaks
        // as Me.
        for (var round = 0; round < 3; round++)
            foreach (var (seat, text) in lines)
                table.ChatText(seat == Own ? Me : 900 + seat, Player(seat).FirstName, 1, text, UIChat.ChatType.NORMAL);
        table.ChatText(0, "ระบบ", 2, "<color=#8ff09a>ภูผา ชนะ 1.25M ชิป ที่ห้อง 100!</color>", UIChat.ChatType.NORMAL);
        table.ChatText(901, "เก่งกล้า", 1, "s006", UIChat.ChatType.STRICKER);
        table.OpenChat();
        // Tabs are changed after OpenChat, because the UIChat looked up here has to be in the
        // scene.
        Scene.Find<UIChat>()!.ChangeChatTab(tab);
    }

    static void Bubbles()
    {
        var table = Enter(Everybody);
        // All six speak in the same step, so their bubbles stand side by side: three texts, a
        // sticker and two emotions. The trial's number, 2.5, leaves them 1.5.
        table.After(1, () =>
        {
            table.ChatText(900, "", 1, "ตามแน่นอน!", UIChat.ChatType.NORMAL);
            table.ChatText(903, "", 1, "s003", UIChat.ChatType.STRICKER);
            table.ChatText(905, "", 1, "ใครจะสู้ก็เข้ามาได้เลยนะ วันนี้ดวงดีมาก", UIChat.ChatType.NORMAL);
            table.ChatText(906, "", 1, "e501", UIChat.ChatType.EMOTION);
            table.ChatText(Me, "", 1, "ขอดูหน่อย", UIChat.ChatType.NORMAL);
            table.ChatText(908, "", 1, "e504", UIChat.ChatType.EMOTION);
        });
    }

    /// <summary>
    /// Builds a new entry on each call, so a window that changes its entry does not affect the next
    /// trial.
    /// </summary>
    static User.UserEntry Someone() => new()
    {
        UserID = 900417, FirstName = "มะลิ", LastName = "ใจดี", Level = 23, EXP = 640, EXPMax = 1000, Chip = 12_480_500, Gold = 320, VIPLevel = 4, Rank = 118, Honor = 42,
        GameWin = 1_204, HighChip = 88_000_000, HighWinChip = 6_450_000, PlayCount = 5_210, ScoreTong = 12, ScoreStraightFlush = 9, ScoreXian = 31, ScoreStraight = 140,
        ScoreFlush = 355, TrophySilver = 3, TrophyGold = 1, Image = Resources.Sprite("UI/Char/face10"),
    };

    static void Info(int vip)
    {
        Enter(Everybody);
        Game.Me.VIPLevel = vip;
        // SeatAction opens the window for the player in seat 5, and SetData then replaces what it
        // shows with the fuller entry of Someone. The other way round there would be no
        // UIPlayerInfo to find.
        Scene.Find<UIGamePlayerParent>()!.SeatAction(5);
        Scene.Find<UIPlayerInfo>()!.SetData(Someone());
    }
}
