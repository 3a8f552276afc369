/*
 * Builds the window about one other player and sends what is thrown or given from it. Template
 * makes the node tree, Attached fills two pages that lie in the same place, and ShowEmotes lets
 * one of them be seen at a time. Shown empties the window at an opening, so SetData has to come
 * after it, or the player is lost again. Throws and chips go to the arena if the scene has one,
 * otherwise to the table game, and the window then closes.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Another player of the table or arena: the record, things to throw, chips to give, and the ways to make a friend of somebody or to have
/// peace from him.
/// </summary>
public sealed class UIPlayerInfo : Component, IUpdate
{
    /// <summary>
    /// FreeEmotes counts places in _ListEmotion, not emote ids: places 0 to 15 are free, and id 1,
    /// at place 16, is the first that can be locked.
    /// </summary>
    const int FreeEmotes = 16, Columns = 9;

    /// <summary>What the piles of chips are worth, in stakes of the table.</summary>
    public static readonly int[] Gifts = [1, 2, 5, 10, 20];

    /// <summary>Which emote each button throws: the free ones first, then by the VIP level that they need.</summary>
    static readonly int[] _ListEmotion =
        [0, 2, 9, 12, 13, 14, 15, 20, 23, 27, 28, 29, 30, 32, 33, 34, 1, 5, 8, 3, 6, 4, 10, 7, 11, 31, 22, 21, 24, 26, 19, 18, 25, 16, 17, 35];

    readonly ProfileCard _card = new();
    /// <summary>
    /// Emote buttons, then gift buttons. Update reads the state of the first for all of them, so
    /// they must be switched together.
    /// </summary>
    readonly List<GlossyButton> _throws = [];
    /// <summary>
    /// Indexed by place in _ListEmotion, which is also what Helper.EmoVIPLevel takes.
    /// </summary>
    readonly (Picture Picture, Label Lock)[] _emotes = new (Picture, Label)[_ListEmotion.Length];
    readonly Node _Emotion = new("Emotion", Place.Inset(338, 76, 26, 30)), _History = new("History", Place.Inset(338, 76, 26, 30)) { Active = false };
    readonly GoldButton _Stat, _Friend;
    readonly IconButton _MuteImage;
    readonly Label[] _statistics = new Label[13];
    readonly Label[] _prices = Array.ConvertAll(Gifts, static _ => new Label(Look.Outlined(17, 3, Look.Amount)));
    /// <summary>
    /// Null from Shown until SetData. Meanwhile the arena gets -1 as the target, and the friend and
    /// mute buttons do nothing.
    /// </summary>
    User.UserEntry? _PlayerInfoEntry;
    /// <summary>
    /// The viewer's own level, read when the emotes come up; a level gained while they are open
    /// counts from the next ShowEmotes(true).
    /// </summary>
    int _VIPLevel = -1;
    bool _Muted;

    /// <summary>
    /// The buttons call instance methods, which a field initialiser can't refer to, so they are
    /// made here.
    /// </summary>
    UIPlayerInfo()
    {
        _Stat = new("", Look.Violet, SwitchMode, 19, Resources.Icon("ranking")) { Rests = true };
        _Friend = new("เพิ่มเพื่อน", Look.Green, AddFriend, 19, Resources.Icon("friends")) { IsFinal = true };
        _MuteImage = new(Resources.Icon("unmute"), MuteAndUnMute, margin: 10);
    }

    /// <summary>
    /// The component sits on the outer node, so Close(Node) shuts the whole canvas, not just the
    /// inner window.
    /// </summary>
    public static Node Template()
    {
        var info = new UIPlayerInfo();
        return new Node("CanvasPlayerInfo")
        {
            new Node("Window", Place.Centre(1040, 590, 0, -8))
            {
                new WindowFrame("ข้อมูลผู้เล่น", closes: true),
                new Node("Card", Place.TopLeft(ProfileCard.Width, ProfileCard.Height, 34, 50)) { info._card },
                new Node("Friend", Place.BottomLeft(206, 54, 34, 96)) { info._Friend },
                new Node("Mute", Place.BottomLeft(62, 54, 252, 96)) { info._MuteImage },
                new Node("Stat", Place.BottomLeft(280, 54, 34, 30)) { info._Stat },
                info._Emotion,
                info._History,
            },
            info,
        };
    }

    protected override void Attached()
    {
        // The 36 emotes in 9 columns make four rows: 4 × 78 and three gaps of 4 are 324, which
        // fits into 348. A fifth row would not.
        var emotes = new Node("Emotes", Place.TopBar(348)) { new Panel(Look.Well), new Rows { Columns = Columns, Gap = 4, Margin = (12, 10, 0, 0), KeepSize = true } };
        for (var i = 0; i < _ListEmotion.Length; i++)
        {
            var id = _ListEmotion[i];
            var (picture, locked) = _emotes[i] = (new(Resources.Sprite($"UI/emote/fly{id:00}")), new(Look.Outlined(14, 3, Look.Amount)));
            var button = new GlossyButton(Look.Row, () => SendUseEmotion(id)) { IsFinal = true, Face = { new Node("Picture", Place.Inset(7, 8, 7, 16)) { picture }, new Node("Text", Place.BottomBar(20, 1)) { locked } } };
            emotes.Add(new Node("Emote" + id, Place.Centre(68, 78)) { button });
            _throws.Add(button);
        }
        _Emotion.Add(emotes);
        var gifts = new Node("Gifts", Place.BottomBar(116)) { new Panel(Look.Well), new Rows { Columns = 0, Gap = 10, Margin = (12, 10, 0, 0), KeepSize = true } };
        for (var i = 0; i < Gifts.Length; i++)
        {
            // A for loop has one i for all its rounds. Captured directly, it would be 5 at any
            // press, and SendChip turns 5 away.
            var idx = i;
            var button = new GlossyButton(Look.Row, () => SendChip(idx))
            {
                IsFinal = true,
                Face =
                {
                    new Node("Picture", Place.Inset(20, 4, 20, 24)) { new Picture(Resources.Sprite($"UI/chips/gift{i}")) },
                    new Node("Price", Place.BottomBar(26, 2, 4)) { _prices[i] },
                },
            };
            gifts.Add(new Node("Gift" + i, Place.Centre(122, 96)) { button });
            _throws.Add(button);
        }
        _Emotion.Add(gifts);

        // The order must match the values in SetData, and the count the length of _statistics:
        // rows and numbers meet by index alone.
        string[] names = ["อันดับ", "เกียรติยศ", "จำนวนที่ชนะ", "ชิปสูงสุด", "ชนะสูงสุด", "จำนวนที่เล่น", "ตอง", "เรียงสี", "เซียน", "เรียง", "สี", "ถ้วยเงิน", "ถ้วยทอง"];
        _History.Add(new Rows { Columns = 2, Gap = 8, KeepSize = true });
        for (var i = 0; i < names.Length; i++)
        {
            _statistics[i] = new(Look.Text(20, 800, Look.Amount) with { AlignX = AlignX.Right });
            _History.Add(new Node("Row" + i, Place.Centre(334, 59))
            {
                new Panel(Look.Row),
                new Node("Name", Place.Inset(16, 0, 160, 0)) { new Label(Look.Text(18, 600, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang(names[i]) },
                new Node("Value", Place.Inset(150, 0, 16, 0)) { _statistics[i] },
            });
        }
    }

    // ---- the record

    protected override void Shown()
    {
        // The arena's stake goes before the room's cost, and without either the prices are those
        // of a stake of 0. A stake of 500 gives 500, 1000, 2500, 5000 and 10000.
        var stake = Scene.Find<ArenaScene>()?.Stake ?? Game.GetRoom()?.Data.Cost ?? 0;
        for (var i = 0; i < Gifts.Length; i++)
            _prices[i].Text = Helper.ChipText(Gifts[i] * stake);
        _PlayerInfoEntry = null;
        _card.Clear();
        ShowEmotes(true);
    }

    public void SetData(User.UserEntry player)
    {
        _PlayerInfoEntry = player;
        _card.Show(player);
        // A player with a BotIdx other than 0, or one who is a friend already, can't be asked.
        if (Game.GetUser() is { } me)
            _Friend.Enabled = player.BotIdx == 0 && !me.Friend.IsFriend(player.UserID);
        // Read anew for the player shown; from here on MuteAndUnMute flips this copy itself.
        _Muted = Game.Me.MutedUser.ContainsKey(player.UserID);
        ShowMuted();
        long[] values =
        [
            player.Rank, player.Honor, player.GameWin, player.HighChip, player.HighWinChip, player.PlayCount, player.ScoreTong, player.ScoreStraightFlush,
            player.ScoreXian, player.ScoreStraight, player.ScoreFlush, player.TrophySilver, player.TrophyGold,
        ];
        for (var i = 0; i < values.Length; i++)
            _statistics[i].Text = $"{values[i]:n0}";
    }

    public void SwitchMode()
    {
        SoundManager.Click();
        ShowEmotes(!_Emotion.Active);
    }

    /// <summary>
    /// The button names the page that a press leads to, not the one in view. Its face must hold an
    /// "Icon" node with a picture, or this throws.
    /// </summary>
    void ShowEmotes(bool emotes)
    {
        if (emotes)
            VipEmotion(Game.Me.VIPLevel);
        (_Emotion.Active, _History.Active) = (emotes, !emotes);
        _Stat.Text.Text = LangDB._T(emotes ? "ดูสถิติ" : "ของเล่น");
        _Stat.Face.Find("Icon")!.Get<Picture>()!.Sprite = Resources.Icon(emotes ? "ranking" : "smile");
    }

    // ---- things to throw

    /// <summary>Who is shown may go at any moment, or say yes to a friendship.</summary>
    public void Update()
    {
        // Update just turns the friend button off; SetData is what turns it on again for the next
        // player.
        if (_PlayerInfoEntry is { } player && Game.GetUser()?.Friend.IsFriend(player.UserID) == true)
            _Friend.Enabled = false;
        // Away from a table game, or while it has no model, throwing is allowed; otherwise the
        // table's ReachesShown decides. The buttons are touched only when that changes.
        var reaches = Game.GetSceneGame<SceneGame>() is not { Model: { } table } || table.ReachesShown;
        if (_throws[0].Enabled != reaches)
            _throws.ForEach(button => button.Enabled = reaches);
    }

    /// <summary>
    /// A locked emote is dimmed and labelled but can still be pressed, and SendUseEmotion then
    /// tells the level. If a place needs 3 and the level is 2, it gets alpha 128 and "VIP3".
    /// </summary>
    void VipEmotion(int level)
    {
        _VIPLevel = level;
        for (var i = 0; i < _emotes.Length; i++)
        {
            var needed = Helper.EmoVIPLevel(i);
            var free = i < FreeEmotes || level >= needed;
            _emotes[i].Picture.Tint = SKColors.White.WithAlpha((byte)(free ? 255 : 128));
            _emotes[i].Lock.Text = free || needed <= 0 ? "" : $"VIP{needed}";
        }
    }

    /// <summary>What players of this level can throw, and those below it can't.</summary>
    public static List<int> EmotesFrom(int level) => [.. _ListEmotion.Where(emo => VIPLevelForEmotion(emo) == level)];

    /// <summary>
    /// Turns the id into its place first: id 1 stands at place 16, so the level is that of place
    /// 16. An unknown id gives 0.
    /// </summary>
    public static int VIPLevelForEmotion(int emo_id) => Array.IndexOf(_ListEmotion, emo_id) is >= 0 and var place ? Helper.EmoVIPLevel(place) : 0;

    /// <summary>
    /// The list is asked too, because an unknown id needs level 0 and would pass by level alone.
    /// </summary>
    bool CheckVIPEmotion(int emo_id) => _ListEmotion.Contains(emo_id) && _VIPLevel >= VIPLevelForEmotion(emo_id);

    /// <summary>
    /// The arena is told whom it is meant for; the table game gets the emote id alone.
    /// </summary>
    public void SendUseEmotion(int emo_id)
    {
        if (!CheckVIPEmotion(emo_id))
        {
            Game.ShowNotify(string.Format(LangDB._T("ต้องการ VIP {0} จึงจะใช้งานได้ค่ะ"), VIPLevelForEmotion(emo_id)));
            return;
        }
        if (Scene.Find<ArenaScene>() is { } arena)
            arena.SendPlayerEmotion(emo_id, _PlayerInfoEntry?.UserID ?? -1);
        else
            Game.GetSceneGame<SceneGame>()?.SendTablePlayerEmotion(emo_id);
        Popups.Here?.Close(Node);
    }

    public void SendChip(int idx)
    {
        // As uint a negative index becomes huge, so one comparison covers both ends. What is sent
        // on is the index of the pile, not its worth.
        if ((uint)idx >= (uint)Gifts.Length)
            return;
        if (Scene.Find<ArenaScene>() is { } arena)
            arena.SendChip(idx, _PlayerInfoEntry?.UserID ?? -1);
        else
            Game.GetSceneGame<SceneGame>()?.SendTablePlayerChip(idx);
        Popups.Here?.Close(Node);
    }

    // ---- friends, and peace

    public void AddFriend()
    {
        SoundManager.Click();
        if (Game.GetUser() is not { } me || _PlayerInfoEntry is not { } player)
            return;
        // A full list is reported before friendship is looked at; for somebody who is a friend
        // already, nothing is sent or said.
        if (me.Data.FriendCount >= me.Data.FriendMax)
            Game.ShowNotify(LangDB._T("จำนวนเพื่อนของคุณเต็มแล้ว"));
        else if (!me.Friend.IsFriend(player.UserID))
        {
            me.Friend.DoRequest(player.UserID);
            // The answer may take its time.
            Game.ShowNotify(LangDB._T("ส่งคำขอเป็นเพื่อนแล้วค่ะ"), passing: true);
        }
    }

    public void MuteAndUnMute()
    {
        if (_PlayerInfoEntry is not { } player)
            return;
        // The text is chosen before the flip, since it depends on the state being left. The
        // sending below goes by the new state.
        Game.ShowDialog(_Muted ? "ยกเลิกการบล็อกผู้เล่น" : "คุณจะไม่เห็นสติกเกอร์และไอเทมแกล้ง\nจากผู้เล่นคนนี้อีกในระหว่างที่บล็อกอยู่");
        _Muted = !_Muted;
        ShowMuted();
        if (GameNetwork.Line is not { } line)
            return;
        if (_Muted)
            line.SendMute(player.UserID);
        else
            line.SendUnMute(player.UserID);
    }

    void ShowMuted() => _MuteImage.Icon.Sprite = Resources.Icon(_Muted ? "mute" : "unmute");
}
