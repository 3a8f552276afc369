/*
 * Builds the chat's window and moves it: in and out at the left, folded down to the field or
 * opened to its full height. The constructor makes the controls and ties them to their handlers,
 * Template puts the parts under one node, and Attached fills them with the log, the stickers and
 * the emotions. ChangeChatTab makes one of these three views active and the others not.
 * _more.Active tells whether the window is unfolded, _Block.Active whether it is open.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The chat's window: three tabs over one field to write into.
public sealed partial class UIChat
{
    /// <summary>The own seat beside it stays free.</summary>
    const float Width = 548, Folded = 84, Margin = 14;
    const float WidestText = 430;

    static readonly Surface Body = new() { Body = Gradient.Down((0, "#fa352270"), (1, "#fa160c36")), Rim = Look.Gold, RimWidth = 3, Radius = 24, Shadow = 10, ShadowDown = 6 };

    readonly TalkField _InputText = new(Look.Text(20, 600), LangDB._T("พิมพ์ข้อความ..."));
    readonly ChatLog _ChatLog = new();
    readonly Node _logView = new("Log", Place.Inset(6, 6, 6, 6));
    readonly Node _StrickerList = new("Stickers", Place.Inset(6, 6, 6, 6)), _EmotionList = new("Emotions", Place.Inset(6, 6, 6, 6));
    /// <summary>
    /// The inset of 76 at the foot of _more keeps the row of fold button, field and send button
    /// free, which reaches up to 14 + 52 = 66.
    /// </summary>
    readonly Node _window = new("Window", Place.BottomLeft(Width, 500, Margin, Margin)), _more = new("More", Place.Inset(14, 14, 14, 76));
    readonly Node _Block = new("Block") { Active = false };
    readonly Tab _ChatAll, _Stricker, _Emotion;
    readonly Switch _ChannelNormal = new(true), _ChannelSystem = new(true);
    readonly IconButton _MoreImage;
    readonly Node _Silence = EmptyList.Make("friends", "ยังเงียบอยู่เลย ทักทายเพื่อนร่วมโต๊ะกันค่ะ");
    ScrollArea? _scroll;

    UIChat()
    {
        var tabs = new ToggleGroup();
        _ChatAll = new("แชท", tabs, on => Choose(on, 0), on: true, size: 20);
        _Stricker = new("สติกเกอร์", tabs, on => Choose(on, 1), size: 20);
        _Emotion = new("อีโมชั่น", tabs, on => Choose(on, 2), size: 20);
        _ChannelNormal.Changed += _ => ChatFilter();
        _ChannelSystem.Changed += _ => ChatFilter();
        // It comes to lie where the talk is opened.
        _MoreImage = new(Resources.Icon("down"), MoreButton, margin: 12) { PressableAfter = Input.SlowDoubleClick, Rests = true };
        _InputText.Edit.MaxWidth = WidestText;
        _InputText.Submitted += SendText;
    }

    public static Node Template()
    {
        var chat = new UIChat();
        return new Node("CanvasChat") { chat._Block, chat._window, chat }.OnTop(Layer.Chat);
    }

    protected override void Attached()
    {
        _Block.Add(new Block { Clicked = HideChatInput });
        _window.Add(new Panel(Body));
        // Without an action: it catches presses on the window that would otherwise reach _Block
        // behind it and close the chat.
        _window.Add(new Block());
        _window.Add(_more);
        _window.Add(new Node("Fold", Place.BottomLeft(52, 52, 14, 14)) { _MoreImage });
        // Spans 74 to 482 of the 548, between the fold button, which ends at 66, and the send
        // button, which starts at 488.
        _window.Add(new Node("Input", Place.BottomLeft(Width - 140, 52, 74, 14)) { _InputText });
        _window.Add(new Node("Send", Place.BottomRight(46, 52, 14, 14)) { new IconButton(Resources.Icon("next"), SendText, Look.Green, 9) });

        _more.Add(new Node("Tabs", Place.TopBar(46)) { new Rows { Columns = 0, Gap = 8, KeepSize = true } });
        foreach (var (tab, name, width) in new[] { (_ChatAll, "Chat", 128f), (_Stricker, "Stickers", 150f), (_Emotion, "Emotions", 150f) })
            _more.Find("Tabs")!.Add(new Node(name, Place.Centre(width, 46)) { tab });
        _more.Add(new Node("Close", Place.TopRight(46, 46)) { new IconButton(Resources.Icon("close"), HideChatInput, Look.Red, 11) });

        var well = new Node("Well", Place.Inset(0, 56, 0, 0)) { new Panel(Look.Well), _logView, _StrickerList, _EmotionList };
        _more.Add(well);
        var log = new Node("Text") { _ChatLog };
        var list = ScrollList.Make(log, 6);
        // Leaves 40 at the foot for the two switches, which reach up to 34.
        list.Place = Place.Inset(8, 6, 6, 40);
        _scroll = list.GetBelow<ScrollArea>();
        _logView.Add(list);
        _logView.Add(_Silence);
        _logView.Add(Channel("Normal", "ผู้เล่น", _ChannelNormal, 12));
        _logView.Add(Channel("System", "ระบบ", _ChannelSystem, 176));

        _StrickerList.Add(new Rows { Columns = 5, Gap = 8, Margin = (10, 12, 0, 0), KeepSize = true });
        for (var number = 1; number <= Captions.Length; number++)
        {
            // Sticker 7 gives s007. It is declared inside the loop so that each button sends its
            // own code; number is shared by all turns and would have its final value by the time
            // of a press.
            var code = $"s{number:000}";
            _StrickerList.Add(new Node(code, Place.Centre(90, 134))
            {
                new GlossyButton(Look.Row, () => SendStricker(code))
                {
                    Face =
                    {
                        new Node("Picture", Place.Top(82, 82, 0, 10)) { new Picture(Sticker(number)) },
                        new Node("Text", Place.BottomBar(30, 3, 4)) { new Label(Look.Text(15, 700, Look.Quiet), StrickTextMapper(number)) },
                    },
                },
            });
        }
        _EmotionList.Add(new Rows { Columns = 4, Gap = 8, Margin = (10, 12, 0, 0), KeepSize = true });
        for (var number = FirstEmotion; number < FirstEmotion + EmotionCount; number++)
        {
            var code = $"e{number}";
            var face = Emotion(number)!;
            face.Place = Place.Centre(102, 102);
            _EmotionList.Add(new Node(code, Place.Centre(114, 134)) { new GlossyButton(Look.Row, () => SendEmotion(code)) { Face = { face } } });
        }
        // Matches _ChatAll, the tab that starts as on.
        _StrickerList.Active = _EmotionList.Active = false;
    }

    static Node Channel(string name, string text, Switch channel, float x) => new(name, Place.BottomLeft(158, 30, x, 4))
    {
        new Node("Switch", Place.Left(54, 26)) { channel },
        new Node("Text", Place.Inset(64, 0, 0, 0)) { new Label(Look.Text(16, 700, Look.Quieter) with { AlignX = AlignX.Left }), new DetectTextLang(text) },
    };

    // ---- tabs

    void Choose(bool on, int tab)
    {
        // Only the tab that goes on chooses the view; a report of going off is passed over.
        if (on)
            ChangeChatTab(tab);
    }

    /// <summary>
    /// The tab is set silently, as the change would otherwise come back through Choose into this
    /// method. Numbers outside 0 to 2 are ignored.
    /// </summary>
    public void ChangeChatTab(int tab)
    {
        if (tab is < 0 or > 2)
            return;
        (tab switch { 0 => _ChatAll, 1 => _Stricker, _ => _Emotion }).SetSilently(true);
        _logView.Active = tab == 0;
        _StrickerList.Active = tab == 1;
        _EmotionList.Active = tab == 2;
        if (tab == 0)
            ShowNewest();
    }

    /// <summary>
    /// Scrolls to the end, but only while the log is visible. Coming back to it by its tab or by
    /// unfolding calls this again, so the newest lines are in view then, too.
    /// </summary>
    void ShowNewest()
    {
        _Silence.Active = _ChatLog.Count == 0;
        if (_logView.Shown && _scroll is { } scroll)
            scroll.Part = 1;
    }

    // ---- the field alone, or all of it

    public void MoreButton() => ShowMore(!_more.Active);

    /// <summary>Arenas and dice boards have the own player at their foot: there the window stands on it.</summary>
    static float Floor => Scene.Find("OwnFoot") is { } foot ? foot.ToScreen(new(0, -foot.Box.Top)).Y + Screen.Height / 2 + 6 : Margin;

    /// <summary>
    /// Unfolded, the window is 500 high or as much as fits: a screen height of 720 and a Floor of
    /// 14 leave 580, so 500; a Floor of 200 leaves 394. Folded, 84 hold just the lower row.
    /// ShowNewest comes last, as it needs the log visible.
    /// </summary>
    void ShowMore(bool show)
    {
        _more.Active = show;
        // The buttons in the upper corner stay free, too.
        _window.Height = show ? Math.Min(500, Screen.Height - Floor - 126) : Folded;
        _MoreImage.Icon.Sprite = Resources.Icon(show ? "down" : "up");
        ShowNewest();
    }

    void SlideIn()
    {
        _Block.Active = true;
        // A slide out still under way has to end first, or its last step would switch off the chat
        // that has just been opened.
        _window.StopMotion();
        (_window.X, _window.Y) = (-Width, Floor);
        _window.MoveTo(Margin, Floor, 0.3f).With(Eases.OutCubic);
    }

    /// <summary>What was written stays for the next time.</summary>
    public void HideChatInput()
    {
        // The block doubles as the mark of being open. It goes off at once, so a second call
        // during the slide does nothing, and presses beside the window get through again before it
        // is gone.
        if (!_Block.Active)
            return;
        _Block.Active = false;
        _window.StopMotion();
        _window.MoveTo(-Width - 30, Floor, 0.2f).With(Eases.InCubic).Then(() => Node.Root.Active = false);
    }
}
