/*
 * Offers a move to another table of the same stake, and covers the screen while the move is under
 * way. The green button runs ChangeRoom, which asks first, then sends the request, removes the
 * offer and puts up the LoadingChangeRoom cover. Both windows watch their own end in Update: the
 * offer goes once the player sits or a seat is free, the cover once the line is gone.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The way to another table of the same stake: the question, and the invitation as long as no seat is free.</summary>
public sealed class UIChangeGame : Component, IUpdate
{
    public static Node Template()
    {
        var prompt = new UIChangeGame();
        var card = new Node("Window", Place.Centre(480, 150, 0, -30))
        {
            new Panel(Look.Window),
            new Node("Text", Place.TopBar(56, 20, 20)) { new Label(Look.Text(22, 700)), new DetectTextLang("โต๊ะนี้เต็มแล้ว") },
            new Node("Change", Place.Bottom(240, 56, 0, 22)) { new GoldButton("เปลี่ยนโต๊ะ", Look.Green, ChangeRoom, 24) },
            new Node("Close", Place.At(1, 1, 46, 46, -8, -8)) { new CloseButton(prompt.Close) },
        };
        return new Node("UIChangeRoom") { prompt, card }.OnTop(Layer.Signs);
    }

    public static void ChangeRoom()
    {
        SoundManager.Click();
        Game.ShowDialog(Const.TXT_STAND_CHANGE_ROOM, static () =>
        {
            // Looked up when the player confirms, not when the dialog opens: if the line is lost
            // in between, nothing is sent and the offer stays.
            if (GameNetwork.Line is not { } line)
                return;
            line.SendUserChangeRoom();
            // Found by name, which must match the one given in Template.
            Scene.Find("UIChangeRoom")?.Remove();
            if (Scene.Find("LoadingChangeRoom") is null)
                Scene.Add(LoadingChangeRoom.Template());
        }, type: UIDialog.Type.OK_CANCEL);
    }

    public void Close() => Node.Remove();

    public void Update()
    {
        // Seat 0 counts as free; a negative number means there is none.
        if (Game.GetSceneGame<SceneGame>()?.Model is { } table && (table.IsPlayerSited || table.GetEmptySeatFirst() >= 0))
            Close();
    }
}

/// <summary>Covers the table until the next one is there. Whatever else comes first takes it away, and so does time.</summary>
public sealed class LoadingChangeRoom : Component, IUpdate
{
    const float Longest = 10;

    public static Node Template() => new Node("LoadingChangeRoom")
    {
        new LoadingChangeRoom(),
        new Panel(Look.Veil),
        new Block(),
        new Node("Spinner", Place.Centre(96, 96, 0, 30)) { new Spinner() },
        new Node("Text", Place.Centre(600, 40, 0, -50)) { new Label(Look.Text(24, 700)), new DetectTextLang("กำลังหาโต๊ะใหม่...") },
    }.OnTop(Layer.Above);

    protected override void Shown() => After(Longest, Node.Remove);

    public void Update()
    {
        if (GameNetwork.Line is null)
            Node.Remove();
    }
}
