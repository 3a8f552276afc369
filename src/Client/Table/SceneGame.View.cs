using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// What the tables of all games show around the board: the room, the way out, and what the player has.
public abstract partial class SceneGame
{
    const float CurtainTime = 2.6f;

    static readonly Surface CurtainBody = new() { Body = Gradient.Down((0, "#f03a2476"), (0.5f, "#f02a1859"), (1, "#f01c1043")), Rim = Look.Gold, RimWidth = 3, Radius = 0, Hairline = 6, Shadow = 8 };

    static readonly Surface SmallPrint = new() { Body = new SKColor(0x12, 0x0a, 0x2c, 0xe0), Rim = new SKColor(0xf2, 0xc1, 0x4e, 90), RimWidth = 1, Radius = -0.5f };

    readonly Label _TxtChip = new(Look.Counter), _TxtGold = new(Look.Text(16, 800, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true });
    readonly Label _TaxLabel = new(Look.Text(13, 600, Look.Quieter) with { AlignX = AlignX.Right }), _RoomTong = new(Look.Text(17, 700, Look.OnFelt) with { Outline = 3, OutlineColour = new(0, 0, 0, 140) });
    readonly Node _BtnStand = new("BtnStand", Place.TopLeft(50, 50, 18, 78)), _BtnChangeRoom = new("BtnChangeRoom", Place.TopLeft(50, 50, 18, 78));

    /// <summary>The scene of a table, from the pictures in its game's bundle.</summary>
    /// <param name="behind">What stands behind the table's seats, such as the dealer.</param>
    protected Node Build(string bundle, TableView table, params Node[] behind)
    {
        var control = new Node("TableControl");
        foreach (var node in behind)
            control.Add(node);
        control.Add(new Node("Table") { new Node("GamePlayers") { table } });
        return new("CanvasMain")
        {
            new Node("Room") { Surroundings(bundle) },
            control,
            new Node("Near") { Near(bundle) },
            Corners(table),
            this,
            new SwipeController(60),
        };
    }

    static Backdrop Surroundings(string bundle) => new(Picture(bundle, "table/far"), Picture(bundle, "table/table")) { Ground = new(0x1d, 0x12, 0x40), Growing = 1 };
    static Backdrop Near(string bundle) => new(Picture(bundle, "table/near"));

    /// <summary>The large pictures, for who makes them ready before the table opens.</summary>
    public static Backdrop[] Scenery(string bundle) => [Surroundings(bundle), Near(bundle)];

    static Sprite? Picture(string bundle, string name) => Game._BundleLoader?.IsReady() == true ? Game._BundleLoader.Load<Sprite>(bundle, name) : null;

    /// <summary>The smallest bet, written on the cloth.</summary>
    protected Node RoomTong(Place place) => new("RoomTong", place) { _RoomTong };

    /// <summary>What the player has, and the ways out of here.</summary>
    Node Corners(TableView table)
    {
        _BtnStand.Add(new IconButton(Resources.Icon("stand"), table.SendStand));
        _BtnChangeRoom.Add(new IconButton(Resources.Icon("refresh"), UIChangeGame.ChangeRoom));
        _BtnStand.Active = false;
        TipButton.Clicked += SendPlayerTip;
        (TipButton.Text.BestFit, TipButton.Text.MinSize) = (true, 10);
        return new Node("HUD")
        {
            new Node("Chips", Place.TopRight(222, 46, 16, 15))
            {
                new Panel(Look.Pill),
                new Node("Chip", Place.Left(34, 34, 8)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
                new Node("Text", Place.Inset(46, 0, 46, 0)) { _TxtChip },
            },
            new Node("SmallPrint", Place.TopRight(220, 24, 16, 66)) { new Panel(SmallPrint) },
            new Node("Gold", Place.TopRight(96, 24, 132, 66))
            {
                new Node("Coin", Place.Left(22, 22)) { new Picture(Resources.Sprite("UI/effect/win_coin1")) }, new Node("Text", Place.Inset(28, 0, 0, 0)) { _TxtGold },
                new Node("Shop", Place.Inset(-6, -10, -6, -10)) { new Button(static () => UIShop.Open(Const.MODE_SHOP_GOLD)) },
            },
            new Node("Tax", Place.TopRight(110, 20, 27, 68)) { _TaxLabel },
            _BtnStand,
            _BtnChangeRoom,
        };
    }

    public virtual void UpdateUserChip()
    {
        _TxtChip.Text = Game.UpdateUserChip(Game.Me.Chip);
        RefreshKings();
    }

    public void UpdateUserGold() => _TxtGold.Text = Game.UpdateUserChip(Game.Me.Gold);
    public virtual void UpdateTax() => _TaxLabel.Text = string.Format(LangDB._T("เก็บภาษี : {0}%"), Room.GetTaxGame(Game.CurrentGame).ToString(TaxFormat));

    /// <summary>As few digits as say it.</summary>
    protected virtual string TaxFormat => "";

    /// <summary>The smallest bet, and the tip, which is as large.</summary>
    public void UpdateRoomTongText()
    {
        var cost = Helper.ChipText(Game.GetRoom()?.Data.Cost ?? 0);
        _RoomTong.Text = string.Format(LangDB._T("เดิมพันขั้นต่ำ : {0}"), cost);
        TipButton.Text.Text = $"{LangDB._T("ทิป")} {cost}";
    }

    /// <summary>Who sits can stand up, who stands can go to another table.</summary>
    public void ShowStandButton(bool seated)
    {
        _BtnStand.Active = seated;
        _BtnChangeRoom.Active = !seated;
    }

    /// <summary>A ladder says itself when its players change tables.</summary>
    protected void HideWaysOut() => _BtnStand.Active = _BtnChangeRoom.Active = false;

    /// <summary>A banner over the table tells that the quick tournament has begun, or that it is over.</summary>
    void ShowCurtain(bool tournament)
    {
        var text = tournament ? "เปิดการแข่งขันแล้ว" : "ปิดการแข่งขันแล้ว";
        var curtain = new Node("Curtain", new Place(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(0, 20), new(20, 112)))
        {
            new Panel(CurtainBody),
            new Node("Cup", Place.Centre(84, 84, -250)) { new Picture(Resources.Icon("colour/cup")) },
            new Node("Text", Place.Centre(520, 90, 30)) { new Label(Look.Title with { Size = 46 }, LangDB._T(text)) },
        };
        curtain.Touchable = false;
        Node.Add(curtain);
        curtain.Scale = new(1, 0);
        curtain.ScaleTo(1, 0.35f).With(Eases.OutBack);
        curtain.ScaleTo(new System.Numerics.Vector2(1, 0), 0.25f).With(Eases.InQuad).After(CurtainTime - 0.25f);
        curtain.Remove(CurtainTime);
    }
}
