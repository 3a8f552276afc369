/*
 * Shows a friend's profile card in a popup window and can end the friendship. Template builds the
 * window once around a private instance, and Show fills it for a player. Delete only arms the
 * window by swapping itself for the confirm button, and that one closes the popup and removes the
 * friend.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A friend's record. To end the friendship takes two presses.</summary>
public sealed class UIFriendInfo : Component, IFriendInfo
{
    readonly ProfileCard _card = new();
    readonly GoldButton _delete, _confirm;
    readonly Node _DeleteButton = new("Delete", Place.Bottom(220, 58, 0, 28)), _ConfirmButton = new("Confirm", Place.Bottom(220, 58, 0, 28));
    User.UserEntry? _PlayerInfoEntry;

    UIFriendInfo()
    {
        _delete = new("ลบเพื่อน", Look.Violet, () => Arm(true), 22, Resources.Icon("trash"));
        // It appears exactly where the delete button was, so it takes presses only after a delay;
        // otherwise a double click on delete would confirm as well.
        _confirm = new("ยืนยัน", Look.Red, DeleteFriend, 22, Resources.Icon("trash")) { PressableAfter = Input.SlowDoubleClick };
    }

    public static Node Template()
    {
        var info = new UIFriendInfo();
        info._DeleteButton.Add(info._delete);
        info._ConfirmButton.Add(info._confirm);
        info.Arm(false);
        return new Node("CanvasFriendInfo")
        {
            new Node("Window", Place.Centre(420, 500))
            {
                new WindowFrame("เพื่อน", titleWidth: 200, closes: true),
                new Node("Card", Place.Top(ProfileCard.Width, ProfileCard.Height, 0, 56)) { info._card },
                info._DeleteButton,
                info._ConfirmButton,
            },
            info,
        };
    }

    public void Show(User.UserEntry player)
    {
        // A window left armed for one friend must not open armed for the next.
        Arm(false);
        _PlayerInfoEntry = player;
        _card.Show(player);
    }

    void Arm(bool armed) => (_DeleteButton.Active, _ConfirmButton.Active) = (!armed, armed);

    void DeleteFriend()
    {
        Popups.Here?.Hide(Node);
        // The entry is null until Show has run; then the press only closes the window.
        if (_PlayerInfoEntry is { } friend)
            Game.GetUser()?.Friend.DoRemove(friend.UserID);
    }
}
