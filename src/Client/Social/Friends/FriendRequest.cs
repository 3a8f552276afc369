using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Somebody wants to be a friend. The player is asked in the lobby, as soon as nothing else is open there: about the newest request, and
/// only while it stands in the list.
/// </summary>
static class FriendRequest
{
    static Routine? _waits;

    public static void Come(string username, string name)
    {
        _waits?.Stop();
        _waits = Routine.Start(Ask(username, name));
    }

    public static void Forget() => _waits?.Stop();

    static IEnumerable<Wait> Ask(string username, string name)
    {
        yield return Routine.Start(SceneLobby.UntilFree());
        if (Find(username) is not { user_id: var player })
            yield break;
        var text = string.Format(LangDB._T("{0} ต้องการเป็นเพื่อนกับคุณ\nตกลงไหม?"), name);
        var dialog = Game.Dialog(text, () => Answer(player, true), () => Answer(player, false), UIDialog.Type.OK_CANCEL);
        dialog.Name = "FriendRequestDialog";
        Routine.Start(dialog.GetBelow<UIDialog>(), Follow(dialog, username));
    }

    /// <summary>Who takes his request back takes the question with him.</summary>
    static IEnumerable<Wait> Follow(Node dialog, string username)
    {
        yield return Wait.Until(() => Find(username) is null);
        dialog.Remove();
    }

    static Friend.Data? Find(string username) => FriendInvite._RequestList.Values.FirstOrDefault(player => player.username == username);

    /// <summary>With his number: by now somebody else may have asked, too.</summary>
    static void Answer(int player, bool accept) => GameNetwork.Line?.SendFriendAcceptV2(accept, player);
}
