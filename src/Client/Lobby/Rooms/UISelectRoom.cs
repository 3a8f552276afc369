/*
 * Lets the player choose between three-card and two-card NineK before the list of rooms opens.
 * Template builds the window with one large button for each kind, its cards fanned out by Fan.
 * Either button ends in Choose, which stores the kind in Game.RoomCardMode and swaps this window
 * for the one with the rooms.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The two kinds of NineK rooms: three cards for everybody, two cards for masters.</summary>
public sealed class UISelectRoom : Component
{
    readonly Label _TxtChip = new(Look.Counter);

    public static Node Template()
    {
        var choice = new UISelectRoom();
        return new Node("CanvasSelectRoom")
        {
            choice,
            new Node("Window", Place.Centre(820, 500, 0, -10))
            {
                new WindowFrame("NineK", closes: true),
                RoomHead.Chips(choice._TxtChip, choice.UpdateChip),
                new Node("Basic", Place.Centre(350, 320, -186, -44)) { MakeKind("ห้องทั่วไป", "3 ใบเก", Look.Jade, [32, 45, 50], choice.BasicRoomButton) },
                UINextTimeTournament.Banner(Game.PlayGame.NINEK, Place.Bottom(460, 86, 0, -94)),
                new Node("Master", Place.Centre(350, 320, 186, -44)) { MakeKind("ห้องมาสเตอร์", "2 ใบเก", Look.Amethyst, [35, 51], choice.MasterRoomButton) },
            },
        };
    }

    static GlossyButton MakeKind(string name, string hand, Gradient colour, int[] cards, Action clicked)
    {
        var kind = new GlossyButton(Look.Tile(colour), clicked);
        kind.Face.Add(new Node("Rays", Place.Inset(4, 4, 4, 4)) { new Panel(Rays.Middle) });
        kind.Face.Add(new Node("Cards", Place.Top(220, 170, 0, 24)) { Fan(cards) });
        kind.Face.Add(new Node("Name", Place.BottomBar(50, 62, 12)) { new Label(Look.Outlined(32, 5)), new DetectTextLang(name) });
        kind.Face.Add(new Node("Hand", Place.BottomBar(40, 22, 12)) { new Label(Look.Outlined(24, 4, Look.Amount)), new DetectTextLang(hand) });
        return kind;
    }

    /// <summary>Cards in a hand, 146 high.</summary>
    public static Node Fan(int[] cards)
    {
        var fan = new Node("Fan");
        for (var i = 0; i < cards.Length; i++)
        {
            // Distance from the middle of the hand. Three cards give -1, 0 and 1: shifted by -52,
            // 0 and 52 and turned by 12, 0 and -12. Two give -0.5 and 0.5, so 26 to each side and
            // half the turn.
            var side = i - (cards.Length - 1) / 2f;
            fan.Add(new Node("Card", Place.Centre(104, 146, side * 52, -MathF.Abs(side) * 8)) { new Picture(Resources.Sprite($"UI/cards/card{cards[i]:00}")) });
            fan.Children[i].Rotation = -side * 12;
        }
        return fan;
    }

    /// <summary>
    /// Handed to RoomHead.Chips, which runs it when the window is shown and on each change of chips
    /// until it is hidden.
    /// </summary>
    public void UpdateChip() => _TxtChip.Text = Game.UpdateUserChip(Game.Me.Chip);

    public void BasicRoomButton() => Choose(Const.ROOM_3_9);
    public void MasterRoomButton() => Choose(Const.ROOM_2_9);

    static void Choose(int card_mode)
    {
        // Must be set before the rooms open, because that window reads it for its stakes and
        // heading as soon as it is shown.
        Game.RoomCardMode = card_mode;
        Popups.Here?.Hide("CanvasSelectRoom");
        Popups.Here?.Open("CanvasRoom");
    }
}
