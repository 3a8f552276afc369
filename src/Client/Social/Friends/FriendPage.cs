using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// One of the lists with other players. It shows what is known when it opens, asks for news, and follows them. The greeting after
/// the sign-in has some of them as its steps: there they are lists only, and one button below does what theirs do.
/// </summary>
public abstract class FriendPage(bool greeting) : Component
{
    const float FootHeight = 62;

    protected bool Greeting => greeting;

    /// <summary>Adds the list, and the bar below it with what it has to say and its button for all.</summary>
    protected void AddList<T>(LiveList<T> list, SignButton? all = null, float buttonWidth = 244, params Node[] foot)
    {
        var hasFoot = !greeting && all is not null;
        Node.Add(new Node("List", Place.Inset(0, 0, 0, hasFoot ? FootHeight + 10 : 0)) { list });
        if (!hasFoot)
            return;
        var bar = new Node("Foot", Place.BottomBar(FootHeight)) { new Panel(Look.Well) };
        foreach (var part in foot)
            bar.Add(part);
        bar.Add(new Node("All", Place.Right(buttonWidth, 54, 6)) { all! });
        Node.Add(bar);
    }

    /// <summary>A line in the bar with figures in gold.</summary>
    protected static Node Counter(DetectTextLang text, float x, float width, string? icon = null)
    {
        var counter = new Node("Counter", Place.Left(width, 40, x));
        if (icon is not null)
            counter.Add(new Node("Icon", Place.Left(30, 30)) { new Picture(Resources.Sprite(icon)) { Tint = Look.Quieter } });
        counter.Add(new Node("Text", Place.Inset(icon is null ? 0 : 38, 0, 0, 0)) { new Label(Look.Text(18, 600, Look.Quiet) with { AlignX = AlignX.Left }) { Rich = true }, text });
        return counter;
    }

    protected static void Count(DetectTextLang text, string key, int count, int most) => text.Setarg(key, $"<color=#ffd75e><b>{count}", $"{most}</b></color>");
}
