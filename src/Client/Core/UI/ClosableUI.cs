/*
 * Opens, fills and closes windows that are built from templates. DialogBuilder.NewUIObject makes
 * the window through Templates, adds it to the scene and passes it to a callback, which calls
 * Setup on the window's component. Each Template method creates the component first and puts that
 * component's own controls into the node tree, so Setup can write to its fields without searching.
 * Setup adds click handlers and is meant to run once for each window, as a second call would make
 * the clicks act twice. The terms window is no ClosableUI, so it has its own sound and closing,
 * and NewUIObject turns it away.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A window that is made from a template when it is asked for, and gone when it is closed.</summary>
public abstract class ClosableUI : Component
{
    Action? _onCloseAction;

    /// <summary>
    /// This is the child that Layer.Over adds to a window, so a template has to end in Over before
    /// the blocking background can be switched.
    /// </summary>
    protected Node _blockBackground => Node.Find("Block")!;

    protected override void Created() => Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);

    public void AddOnCloseAction(Action? action) => _onCloseAction += action;
    public void EnableBlockingBackground() => _blockBackground.Active = true;
    public void DisableBlockingBackground() => _blockBackground.Active = false;

    /// <summary>Of several with the same order the last one is in front.</summary>
    public void SetSortingOrder(int order)
    {
        // Orders count from Layer.Above: 3 becomes 63. An order of 940 would reach Layer.News.
        Node.Root.Order = Layer.Above + order;
        Node.Root.ToFront();
    }

    /// <summary>
    /// The window is removed before the close actions run, so an action that opens another window
    /// does not find this one still in place.
    /// </summary>
    public void DoClose()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Node.Root.Remove();
        _onCloseAction?.Invoke();
    }
}

/// <summary>Closes the window that its button is part of.</summary>
public sealed class UICloseButton : Component
{
    /// <summary>
    /// It hooks itself to the Button beside it, so it must share a node with one; without a button,
    /// only a direct call to CloseUI closes the window.
    /// </summary>
    protected override void Started()
    {
        if (Get<Button>() is { } button)
            button.Clicked += CloseUI;
    }

    /// <summary>
    /// Unlike DoClose, this plays no sound and runs no close actions.
    /// </summary>
    public void CloseUI() => Node.Root.Remove();
}

/// <summary>Makes such windows.</summary>
public static partial class DialogBuilder
{
    /// <summary>Opens the window behind a template path; without one, nothing happens.</summary>
    public static void NewUIObject(string template, Action<Node>? callback)
    {
        // A blank path, an unregistered one and a window without a ClosableUI are all dropped
        // here, before anything is added to the scene; the callback is not called then.
        if (string.IsNullOrWhiteSpace(template) || Templates.Make(template) is not { } window || window.Get<ClosableUI>() is null)
            return;
        Scene.Add(window);
        callback?.Invoke(window);
    }

    /// <summary>
    /// The path and the type asked for in the callback belong together: if the template carried
    /// another component, the window would open but stay without its texts and handlers.
    /// </summary>
    public static void NewDialogChoice(UIDialogChoice.Param param, int sort_order, bool enable_blocking_background) =>
        NewUIObject("Prefabs/UI/DialogChoice", window => window.Get<UIDialogChoice>()?.Setup(param, sort_order, enable_blocking_background));

    /// <summary>
    /// Notices opened this way block what is behind them, as the last argument is fixed to true.
    /// </summary>
    public static void NewDialogNotice(string title, string content, string confirm_button_text, Action? on_confirm, int sorting_order) =>
        NewUIObject("Prefabs/UI/DialogNotice", window =>
            window.Get<UIDialogNotice>()?.Setup(title, content, confirm_button_text, on_confirm, sorting_order, true));
}

/// <summary>A question with two answers.</summary>
public sealed class UIDialogChoice : ClosableUI
{
    /// <summary>
    /// The dialog itself is handed to onConfirm, because confirming does not close it: the callback
    /// decides whether to call DoClose.
    /// </summary>
    public record struct Param(string title, string content, string confirmText, Action<ClosableUI>? onConfirm, string cancelText, Action? onCancel, bool warns = false);

    readonly WindowFrame _frame = new("\u00a0");
    readonly Label _contentText = new(Look.Message) { Wraps = true, Rich = true };
    readonly GoldButton _confirmButton = new("", Look.Green), _warningButton = new("", Look.Red), _cancelButton = new("", Look.Violet);
    /// <summary>
    /// This node starts empty; Setup puts either the green or the red button into it.
    /// </summary>
    readonly Node _confirm = new("Confirm", Place.Bottom(230, 68, 140, 40));

    /// <summary>
    /// The back key is tied to DoClose, so it counts as cancelling.
    /// </summary>
    public static Node Template()
    {
        var dialog = new UIDialogChoice();
        return new Node("DialogChoice")
        {
            dialog,
            new Node("Window", Place.Centre(680, 380))
            {
                dialog._frame,
                new Node("Text", Place.Inset(44, 56, 44, 130)) { dialog._contentText },
                dialog._confirm,
                new Node("Cancel", Place.Bottom(230, 68, -140, 40)) { dialog._cancelButton },
            },
        }.Over(Layer.Above, dialog.DoClose);
    }

    public void Setup(Param param, int sort_order, bool enable_blocking_background)
    {
        _blockBackground.Active = enable_blocking_background;
        _frame.Title.Text = param.title;
        _contentText.Text = param.content;
        // What can't be undone is red.
        var confirm = param.warns ? _warningButton : _confirmButton;
        _confirm.Add(confirm);
        confirm.Clicked += SoundManager.Click;
        // Only the button chosen above gets handlers; the other one is never put into the window.
        confirm.Clicked += () => param.onConfirm?.Invoke(this);
        confirm.Text.Text = param.confirmText;
        _cancelButton.Clicked += DoClose;
        // Hung on closing rather than on the button, onCancel is reached by the cancel button and
        // the back key alike, both through DoClose.
        AddOnCloseAction(param.onCancel);
        _cancelButton.Text.Text = param.cancelText;
        // The margins repeat the insets of the text in Template: 44 + 44 = 88 across and 56 + 130
        // = 186 down. Change both together.
        WindowFrame.Fit(_contentText.Node.Parent!, _contentText, new(88, 186), narrowest: 590);
        SetSortingOrder(sort_order);
    }
}

/// <summary>Something to know, with one button.</summary>
public sealed class UIDialogNotice : ClosableUI
{
    readonly WindowFrame _frame = new("\u00a0");
    readonly Label _content = new(Look.Message) { Wraps = true, Rich = true };
    readonly GoldButton _confirmButton = new("", Look.Green);

    /// <summary>
    /// Here the back key is given the confirm button's Click instead of DoClose, since a notice has
    /// just one answer.
    /// </summary>
    public static Node Template()
    {
        var dialog = new UIDialogNotice();
        return new Node("DialogNotice")
        {
            dialog,
            new Node("Window", Place.Centre(680, 380))
            {
                dialog._frame,
                new Node("Text", Place.Inset(44, 56, 44, 130)) { dialog._content },
                new Node("Confirm", Place.Bottom(230, 68, y: 40)) { dialog._confirmButton },
            },
        }.Over(Layer.Above, dialog._confirmButton.Click);
    }

    public void Setup(string header, string content, string confirm_button_text, Action? on_confirm, int sorting_order, bool enable_blocking_background)
    {
        _frame.Title.Text = header;
        _content.Text = content;
        _confirmButton.Text.Text = confirm_button_text;
        WindowFrame.Fit(_content.Node.Parent!, _content, new(88, 186), narrowest: 480);
        // The action runs while the notice is still open, and closing follows; if the action
        // throws, DoClose is not reached.
        _confirmButton.Clicked += () =>
        {
            on_confirm?.Invoke();
            DoClose();
        };
        SetSortingOrder(sorting_order);
        _blockBackground.Active = enable_blocking_background;
    }
}

/// <summary>The terms that a player accepts before the first sign-in.</summary>
public sealed class UIDialogTermOfService : Component
{
    readonly GoldButton _confirmButton = new("ยอมรับ", Look.Green), _cancelButton = new("ยกเลิก", Look.Violet);
    readonly GoldButton _policyButton = new("นโยบายความเป็นส่วนตัว", Look.Blue, size: 20), _termOfService = new("ข้อกำหนดการใช้งาน", Look.Blue, size: 20);
    /// <summary>
    /// It sits on the Cancel node and so closes the window on cancelling; confirming calls its
    /// CloseUI directly.
    /// </summary>
    readonly UICloseButton _close = new();

    public static Node Template()
    {
        var dialog = new UIDialogTermOfService();
        return new Node("CanvasTermOfServiceDialog")
        {
            dialog,
            new Node("Window", Place.Centre(760, 460))
            {
                new WindowFrame("ข้อตกลง"),
                new Node("Text", Place.Inset(50, 60, 50, 230))
                {
                    new Label(Look.Message, "กรุณาอ่านและยอมรับข้อกำหนดการใช้งาน\nและนโยบายความเป็นส่วนตัว ก่อนเข้าเล่นเกม") { Wraps = true },
                },
                new Node("Terms", Place.Centre(320, 58, -170, -40)) { dialog._termOfService },
                new Node("Policy", Place.Centre(320, 58, 170, -40)) { dialog._policyButton },
                new Node("Confirm", Place.Centre(240, 70, 140, -150)) { dialog._confirmButton },
                new Node("Cancel", Place.Centre(240, 70, -140, -150)) { dialog._cancelButton, dialog._close },
            },
        }.Over(Layer.Phone, static () => { });   // nothing else before these are answered
    }

    /// <summary>
    /// The opening sound is played here because ClosableUI.Created, which does it for other
    /// windows, is not inherited. Any of the four actions may be null.
    /// </summary>
    public void Setup(Action? on_confirm, Action? on_cancel, Action? on_policy, Action? on_term_of_service)
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);
        foreach (var button in new[] { _confirmButton, _cancelButton, _policyButton, _termOfService })
            button.Clicked += SoundManager.Click;
        _confirmButton.Clicked += () =>
        {
            on_confirm?.Invoke();
            _close.CloseUI();
        };
        _cancelButton.Clicked += on_cancel;
        // The policy and terms buttons only run their actions; the window stays open for an
        // answer.
        _policyButton.Clicked += on_policy;
        _termOfService.Clicked += on_term_of_service;
    }
}
