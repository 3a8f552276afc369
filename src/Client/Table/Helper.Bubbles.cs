using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// What players say, as it shows at their seats.
public static partial class Helper
{
    const float BubbleTime = 4;

    static readonly Surface BubbleBody = new() { Body = Gradient.Down((0, "#ffffff"), (1, "#e9e2f7")), Radius = 14, Shadow = 4, ShadowDown = 4 };

    /// <summary>
    /// Words in a bubble that rises from one height of the parent to another; one that sinks points upwards. What players type is shown
    /// as they typed it.
    /// </summary>
    /// <param name="beside">So far to the right or left of the parent's middle it begins, where there is no room above; 0: right above or below.</param>
    public static Node MakeChatBubble(string text, Node parent, float from, float to, float beside = 0)
    {
        const float widest = 210, margin = 18;
        var label = new Label(Look.Text(18, 700, new(0x2a, 0x18, 0x59)), text) { Wraps = true };
        var words = new Node("Text", Place.Centre(widest, 76)) { label };
        var below = to < from;
        var tail = new Node("Tail", below ? Place.Top(24, 16, -14, 3) : Place.Bottom(24, 16, -14, -13)) { new BubbleTail() };
        if (below)
            tail.Scale = new(1, -1);
        var bubble = new Node("ChatBubble", Place.Centre(80, 44, 0, from)) { tail, new Node("Body") { new Panel(BubbleBody) }, words };
        parent.Add(bubble);
        bubble.Resize(new(MathF.Min(widest, label.TextWidth) + 2 * margin, MathF.Max(42, label.TextHeight + 8)));
        if (beside != 0)
        {
            var side = MathF.Sign(beside);
            bubble.X = beside + side * bubble.Size.X / 2;
            // Level with the picture it points sideways.
            if (MathF.Abs(to - SeatWidget.FaceHeight) < SeatWidget.FaceSize / 2)
                (tail.Place, tail.Rotation) = (Place.Centre(24, 16, -side * (bubble.Size.X / 2 + 5)), -side * 90);
            else
                tail.X = -side * (bubble.Size.X / 2 - 20);
        }
        // At the screen's edge, where the buttons are, it moves aside and leaves its tail.
        const float edge = 76;
        var beyond = MathF.Max(0, MathF.Abs(bubble.ScreenPosition.X) + bubble.Size.X / 2 + edge - Screen.Width / 2) * MathF.Sign(bubble.ScreenPosition.X);
        bubble.X -= beyond;
        tail.X += beyond;
        bubble.Opacity = 0;
        bubble.FadeTo(1, 1);
        bubble.MoveTo(bubble.X, to, 1);
        bubble.Remove(BubbleTime);
        return bubble;
    }

    /// <summary>A sticker over the player's picture, in the chosen language.</summary>
    public static void MakeChatStricker(Sprite sticker, Node parent, Action<Node>? made = null)
    {
        var onPicture = parent.Find("pic");
        var node = new Node("ChatSticker", Place.Centre(sticker.Size.X, sticker.Size.Y, 0, onPicture is null ? 10 : 0));
        (onPicture ?? parent).Add(node);
        node.Remove(BubbleTime);
        LangDB._TImage(sticker, sticker.Name, null, found =>
        {
            if (node.Gone || found is null)
                return;
            node.Resize(found.Size);
            node.Add(new Picture(found));
            node.Scale = new(0.1f);
            node.ScaleTo(onPicture is null ? 1 : 0.6f, 0.5f).With(Eases.OutBack);
            made?.Invoke(node);
        });
    }

    /// <summary>A moving face over the player's picture.</summary>
    public static Node MakeChatEmotion(Node emotion, Node parent, Vector2 pos = default)
    {
        var onPicture = parent.Find("pic");
        (onPicture ?? parent).Add(emotion);
        emotion.LocalPosition = onPicture is null ? pos : default;
        emotion.Scale = new(onPicture is null ? 1 : 0.8f);
        emotion.Remove(BubbleTime);
        return emotion;
    }

    /// <summary>The VIP level that unlocks the emote at this place of the player pop-up's list.</summary>
    public static int EmoVIPLevel(int idx) => idx switch
    {
        <= 15 => 0,
        <= 18 => 1,
        <= 24 => (idx - 15) / 2,
        <= 34 => idx - 20,
        _ => 15,
    };
}
