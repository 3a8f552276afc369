/*
 * Builds a console window at the bottom of the screen, sends what is typed there as a chat message
 * and shows the text handed to it. Template wires one instance into its own node tree;
 * SceneLobby.GMCmdText finds that instance and calls Show, only while the window is open.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Where game masters type commands. Only the server opens it.</summary>
public sealed class UIGMCmd : Component
{
    const int ConsoleMode = 255;

    readonly Label ReturnText = new(Look.Body with { AlignX = AlignX.Left, AlignY = AlignY.Top }) { Wraps = true };
    readonly TextField InputField = new(Look.Text(20), "/help");

    public static Node Template()
    {
        var console = new UIGMCmd();
        console.InputField.Submitted += console.SendText;
        return new Node("CanvasGMCmd")
        {
            console,
            new Node("bg", Place.Bottom(900, 320, 0, 20))
            {
                new Panel(Look.Window),
                new Block(),
                new Node("ReturnText", Place.Inset(30, 26, 90, 96)) { console.ReturnText },
                new Node("InputField", Place.BottomLeft(650, 52, 28, 26)) { console.InputField },
                new Node("Send", Place.BottomRight(170, 52, 28, 26)) { new GoldButton("ส่ง", Look.Green, console.SendText) },
                new Node("Close", Place.At(1, 1, 54, 54, -12, -12)) { new CloseButton(() => Popups.Here?.Hide(console.Node)) },
            },
        };
    }

    public void Show(string text) => ReturnText.Text = text;

    /// <summary>
    /// The button and the field's Submitted event both end here. An empty field sends nothing, and
    /// without a Line nothing is sent either.
    /// </summary>
    void SendText()
    {
        if (InputField.Text.Length > 0)
            GameNetwork.Line?.SendChat(ConsoleMode, InputField.Text, UIChat.ChatType.NORMAL, 0);
    }
}
