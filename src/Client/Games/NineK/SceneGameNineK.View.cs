/*
 * Builds the node tree of a NineK table and keeps its corner texts and buttons up to date.
 * Template creates the scene, the dealer and the table view, ties them together and returns the
 * finished canvas; Corners fills the scene's own label and button nodes and connects their clicks.
 * The update methods then only write to those same nodes, so they need no lookup in the tree.
 * Background pictures come from the "game_ninek" bundle through Picture, which may return null.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The table's picture: room, dealer, seats, and what stands in the corners.
public sealed partial class SceneGameNineK
{
    /// <summary>Where the table's edge hides the dealer, and where she stands behind it.</summary>
    const float TableEdge = 184, DealerFoot = 121, DealerSize = 0.96f;

    static readonly Surface DealerSign = new() { Body = Look.Plaque, Rim = Look.Gold, RimWidth = 2, Radius = 9, Gloss = 0.4f, Shadow = 4, ShadowDown = 3 };

    readonly Label _TxtChip = new(Look.Counter), _TxtGold = new(Look.Text(16, 800, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true });
    readonly Label _TaxLabel = new(Look.Text(13, 600, Look.Quieter) with { AlignX = AlignX.Right }), _RoomTong = new(Look.Text(17, 700, Look.OnFelt));
    /// <summary>
    /// Both buttons have the same place, so at most one may be active at a time; ShowStandButton
    /// switches between them.
    /// </summary>
    readonly Node _BtnStand = new("BtnStand", Place.TopLeft(50, 50, 18, 78)), _BtnChangeRoom = new("BtnChangeRoom", Place.TopLeft(50, 50, 18, 78));

    /// <summary>
    /// The scene is made first because its label and button fields become parts of the tree, and it
    /// is itself added as the canvas's last child. Each call builds a new scene with new nodes.
    /// </summary>
    public static IEnumerable<Node> Template()
    {
        var scene = new SceneGameNineK();
        // The table's edge as seen from the dealer's foot, in her own unscaled measure: (184 -
        // 121) / 0.96 is about 65.6. Dividing undoes the scale that her node gets below, so the
        // three constants must be changed together with this in mind.
        var croupier = new Dealer((TableEdge - DealerFoot) / DealerSize);
        var table = new UIGamePlayerParent { Croupier = croupier };
        var dealer = new Node("Dealer", Place.Centre(0, 0, 0, DealerFoot)) { croupier };
        dealer.Scale = new(DealerSize);
        return
        [
            new Node("CanvasMain")
            {
                // Children are listed from back to front: the room, the table with its dealer, the
                // near scenery over them, and the corners on top.
                new Node("Room") { Surroundings() },
                new Node("TableControl")
                {
                    dealer,
                    new Node("RoomTong", Place.Centre(360, 28, 0, 104)) { scene._RoomTong },
                    new Node("Sign", Place.Centre(96, 30, -114, 161)) { new Panel(DealerSign), new Node("Text", Place.Inset(8, 0, 8, 0)) { new Label(Look.Text(15, 800), "ดีลเลอร์"), new DetectTextLang("ดีลเลอร์") } },
                    new Node("Tip", Place.Centre(88, 32, 114, 161)) { scene.TipButton },
                    new Node("Table") { new Node("GamePlayers") { table } },
                },
                new Node("Near") { Near() },
                scene.Corners(table),
                scene,
            },
        ];
    }

    /// <summary>
    /// Makes a new Backdrop on each call, so those from Scenery and those in the tree are different
    /// objects that load the same pictures.
    /// </summary>
    static Backdrop Surroundings() => new(Picture("table/far"), Picture("table/table")) { Ground = new(0x1d, 0x12, 0x40), Growing = 1 };
    static Backdrop Near() => new(Picture("table/near"));

    /// <summary>The large pictures, for who makes them ready before the table opens.</summary>
    public static Backdrop[] Scenery() => [Surroundings(), Near()];

    /// <summary>
    /// Comparing with true also covers a missing loader: null is not true, so both "no loader" and
    /// "not ready" give null instead of a failing load.
    /// </summary>
    static Sprite? Picture(string name) => Game._BundleLoader?.IsReady() == true ? Game._BundleLoader.Load<Sprite>("game_ninek", name) : null;

    /// <summary>What the player has, and the ways out of here.</summary>
    Node Corners(UIGamePlayerParent table)
    {
        _BtnStand.Add(new IconButton(Resources.Icon("stand"), table.SendStand));
        _BtnChangeRoom.Add(new IconButton(Resources.Icon("refresh"), UIChangeGame.ChangeRoom));
        // Nobody is seated at the start, so the button for changing rooms is the one that shows
        // until ShowStandButton says otherwise.
        _BtnStand.Active = false;
        // Subscribed once per scene, as Template calls Corners once for each scene it makes; a
        // second call would send every tip twice.
        TipButton.Clicked += SendPlayerTip;
        return new Node("HUD")
        {
            new Node("Chips", Place.TopRight(222, 46, 16, 15))
            {
                new Panel(Look.Pill),
                new Node("Chip", Place.Left(34, 34, 8)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
                new Node("Text", Place.Inset(46, 0, 46, 0)) { _TxtChip },
            },
            new Node("Gold", Place.TopRight(96, 24, 132, 64))
            {
                new Node("Coin", Place.Left(22, 22)) { new Picture(Resources.Sprite("UI/effect/win_coin1")) }, new Node("Text", Place.Inset(28, 0, 0, 0)) { _TxtGold },
            },
            new Node("Tax", Place.TopRight(200, 20, 24, 66)) { _TaxLabel },
            _BtnStand,
            _BtnChangeRoom,
        };
    }

    // ---- what the model and the server tell

    /// <summary>The smallest bet.</summary>
    public void UpdateRoomTongText() =>
        _RoomTong.Text = string.Format(LangDB._T("เดิมพันขั้นต่ำ : {0}"), Helper.ChipText(Game.GetRoom()?.Data.Cost ?? 0));

    /// <summary>The ladder raises the bets, and says itself when its players change tables.</summary>
    public override void SetTourRoom()
    {
        // The text is written after the base call and with or without a ladder. The buttons are
        // hidden only if TourInfo is set; otherwise they stay as they were.
        base.SetTourRoom();
        UpdateRoomTongText();
        if (Game.TourInfo is not null)
            _BtnStand.Active = _BtnChangeRoom.Active = false;
    }

    /// <summary>
    /// Game.UpdateUserChip returns the text for an amount, which is why the gold below goes through
    /// it too.
    /// </summary>
    public override void UpdateUserChip() => _TxtChip.Text = Game.UpdateUserChip(Game.Me.Chip);
    public override void UpdateUserGold() => _TxtGold.Text = Game.UpdateUserChip(Game.Me.Gold);
    /// <summary>
    /// The rate is formatted with two decimals before it enters the translated text, so 2.5 reads
    /// 2.50% and translations need only a plain {0}.
    /// </summary>
    public override void UpdateTax() => _TaxLabel.Text = string.Format(LangDB._T("เก็บภาษี : {0}%"), $"{Room.GetTaxGame(Game.PlayGame.NINEK):f2}");

    /// <summary>Who sits can stand up, who stands can go to another table.</summary>
    public void ShowStandButton(bool seated)
    {
        // The two values are opposites, so exactly one button is left in the shared place.
        _BtnStand.Active = seated;
        _BtnChangeRoom.Active = !seated;
    }
}
