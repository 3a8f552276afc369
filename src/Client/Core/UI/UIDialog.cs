/*
 * Puts a message to the player, runs the action that belongs to the answer and then removes
 * itself. Template builds the nodes; after that SetProperty has to come before ShowDialog, which
 * lays out the buttons by the type stored there. OK and Cancel both end in Answer, which runs its
 * action, if there is one, and closes.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A message over everything else, with OK or with OK and Cancel.</summary>
public sealed class UIDialog : Component
{
    public enum Type { OK, OK_CANCEL }

    readonly Label _Text = new(Look.Message) { Wraps = true };
    readonly GoldButton _ok;
    readonly Node _OKButton = new("OK", Place.Bottom(210, 68, y: 38));
    readonly Node _CancelButton = new("Cancel", Place.Bottom(210, 68, y: 38));
    readonly Node _Window = new("Window", Place.Centre(680, 340));
    Action? _OkAction, _CancelAction;
    Type _Type;

    /// <summary>
    /// The button needs this instance's OkButton, which a field initializer can't refer to, so it
    /// is made here.
    /// </summary>
    UIDialog() => _ok = new("ตกลง", Look.Green, OkButton);

    public static Node Template()
    {
        var dialog = new UIDialog();
        dialog._OKButton.Add(dialog._ok);
        // ReturnKey looks for its button on its own node, so it has to sit beside _ok.
        dialog._OKButton.Add(new ReturnKey());
        dialog._CancelButton.Add(new GoldButton("ยกเลิก", Look.Violet, dialog.CloseButton) { PressableAfter = ReturnKey.Surprise });
        dialog._Window.Add(new WindowFrame());
        dialog._Window.Add(new Node("Text", Place.Inset(44, 40, 44, 128)) { dialog._Text });
        dialog._Window.Add(dialog._OKButton);
        dialog._Window.Add(dialog._CancelButton);
        return new Node("CanvasDialog")
        {
            dialog,
            dialog._Window,
        }.Over(Layer.Messages, dialog.CloseButton);
    }

    public string Text => _Text.Text;

    /// <summary>It has two answers.</summary>
    public bool Asks => _Type == Type.OK_CANCEL;

    /// <summary>
    /// Return waits along with the button, since ReturnKey takes the longer of its own Surprise and
    /// PressableAfter.
    /// </summary>
    public void SetProperty(Action? ok_action, Action? cancel_action, Type type)
    {
        (_OkAction, _CancelAction, _Type) = (ok_action, cancel_action, type);
        // A question isn't answered by the press that asked it.
        _ok.PressableAfter = Asks ? Input.SlowDoubleClick : ReturnKey.Surprise;
    }

    public void ShowDialog(string message, bool rich)
    {
        LangDB.Setup(_Text);
        _Text.Rich = rich;
        _Text.Text = LangDB._T(message);
        // The margins are the sums of the text's insets: 44 + 44 = 88 and 40 + 128 = 168. Two
        // buttons of 210 at 150 either side of the middle span 510, which fits into 610.
        WindowFrame.Fit(_Window, _Text, new(88, 168), narrowest: _Type == Type.OK_CANCEL ? 610 : 440);
        var x = _Type == Type.OK_CANCEL ? 150 : 0;
        _OKButton.X = x;
        _CancelButton.X = -x;
        _CancelButton.Active = _Type == Type.OK_CANCEL;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);
        Node.Active = true;
    }

    public void OkButton() => Answer(_OkAction);

    /// <summary>Cancel, and the back key.</summary>
    public void CloseButton() => Answer(_CancelAction);

    /// <summary>It closes whatever becomes of the step.</summary>
    void Answer(Action? step)
    {
        // The step runs while the dialog still stands. If it throws, the dialog closes all the
        // same and the exception goes on to the caller.
        try
        {
            step?.Invoke();
        }
        finally
        {
            Close();
        }
    }

    /// <summary>
    /// Called directly, it closes without running either action.
    /// </summary>
    public void Close()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Node.Remove();
    }
}
