/*
 * Lets the player type a number and hands the text on to confirm a deletion. Template builds the
 * window; Setup then writes the text and connects the buttons, once per window, because its
 * handlers are added to those already there. Whether the number is right is decided by the
 * onSubmit callback, not here.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Asks for the player's own number before an account is deleted.</summary>
public sealed class UIDialogConfirmDeleteAccount : ClosableUI
{
    readonly Label _contentText = new(Look.Message with { LineHeight = 1.5f }) { Wraps = true };
    readonly TextField _userIdInputField = new(Look.Text(26, 700), "ID") { Edit = { WholeNumber = true } };
    readonly GoldButton _submitButton = new("ลบบัญชี", Look.Red), _cancelButton = new("ยกเลิก", Look.Violet);

    public static Node Template()
    {
        var dialog = new UIDialogConfirmDeleteAccount();
        return new Node("DialogConfirmDeleteAccount")
        {
            dialog,
            new Node("Window", Place.Centre(680, 420))
            {
                new WindowFrame("ลบบัญชี"),
                new Node("Question", Place.Inset(44, 54, 44, 226)) { dialog._contentText },
                new Node("ID", Place.Centre(360, 64, 0, -24)) { dialog._userIdInputField },
                new Node("Submit", Place.Centre(230, 68, 140, -132)) { dialog._submitButton },
                new Node("Cancel", Place.Centre(230, 68, -140, -132)) { dialog._cancelButton },
            },
        }.Over(Layer.Above, dialog.DoClose);
    }

    public void Setup(int userId, Action<string> onSubmit, int sortingOrder)
    {
        LangDB.Setup(_contentText);
        _contentText.Text = LangDB._T("ID ของคุณ: {user_id}\nพิมพ์ ID เพื่อยืนยันการลบบัญชี").Replace("{user_id}", userId.ToString());
        _submitButton.Clicked += SoundManager.Click;
        // Reads the field at the moment of the click and leaves the dialog open, so that the
        // callback can turn down a wrong number and the player can type again.
        _submitButton.Clicked += () => onSubmit(_userIdInputField.Text);
        _cancelButton.Clicked += DoClose;
        _userIdInputField.Changed += _ => UpdateSubmitButton();
        // Nothing has been typed yet, so no change has set the button: this gives it its first
        // state, disabled while the field is empty.
        UpdateSubmitButton();
        SetSortingOrder(sortingOrder);
        _userIdInputField.Focus();
    }

    void UpdateSubmitButton() => _submitButton.Enabled = _userIdInputField.Text.Length > 0;
}
