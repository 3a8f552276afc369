using Velmora.Engine;

namespace Velmora.Client;

// One way for every screen to say something to the player.
public static partial class Game
{
    const string NoRoom = "ไม่พบห้องให้เปลี่ยนค่ะ";

    /// <summary>
    /// A message over everything else. It stays when the scene changes; an earlier one stays below. A question goes with the screen that
    /// asks it; who asks for no screen sets <see cref="Node.Stay"/>.
    /// </summary>
    public static Node ShowDialog(string message, Action? onOk = null, Action? onCancel = null, UIDialog.Type type = UIDialog.Type.OK) =>
        Dialog(LangDB._T(message), onOk, onCancel, type, rich: true);

    public static Node ShowDialogError(string message) => ShowDialog(message);

    /// <param name="rich">The text may have colours and sizes. Never for one that holds what a player wrote.</param>
    public static Node Dialog(string message, Action? onOk, Action? onCancel, UIDialog.Type type, bool rich = false)
    {
        Scene.Find("LoadingChangeRoom")?.Remove();
        var node = UIDialog.Template();
        node.Stay = type == UIDialog.Type.OK;
        Scene.Add(node);
        var dialog = node.GetBelow<UIDialog>()!;
        dialog.SetProperty(onOk, onCancel, type);
        dialog.ShowDialog(message, rich);
        return node;
    }

    /// <summary>What asks or offers something goes with its player. What he was only told stays: it may say why he is no longer signed in.</summary>
    static void EndQuestions()
    {
        foreach (var root in Scene.Roots)
            if (root.Order is >= Layer.Above and <= Layer.News || root.Get<UIDialog>() is { Asks: true })
                root.Stay = false;
    }

    /// <summary>A line in the bar at the top. Lines wait for each other.</summary>
    /// <param name="passing">It tells what goes on just now, and gives way to the next line at once.</param>
    public static void ShowNotify(string message, bool passing = false)
    {
        // The server writes Thai, whatever language is chosen here.
        if (message == NoRoom || message == LangDB._T(NoRoom))
            Scene.Find("LoadingChangeRoom")?.Remove();
        UINotifyMsg.DoNotify(message, passing);
    }

    /// <summary>Tells that a tournament begins in so many seconds.</summary>
    public static Node? TourNotify(float seconds)
    {
        var notice = OpenStaying("Prefabs/CanvasTourNotify");
        notice?.GetBelow<UITourNotify>()?.ShowNotify(seconds);
        return notice;
    }

    public static Node? ShowTourResult(int index, int result)
    {
        var popup = OpenStaying("Prefabs/CanvasTourResult");
        popup?.GetBelow<UITourResult>()?.ShowResult(index, result);
        return popup;
    }

    /// <summary>Opens what belongs to no scene; nothing without a template.</summary>
    internal static Node? OpenStaying(string template)
    {
        if (Templates.Make(template) is not { } node)
            return null;
        node.Stay = true;
        return Scene.Add(node);
    }
}
