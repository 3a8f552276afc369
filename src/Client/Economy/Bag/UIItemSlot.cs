/*
 * Builds the slots of the bag as nodes: Of makes one for an owned thing, Shop makes the one that
 * opens the shop at a page. The constructor prepares the picture from the data, and Attached puts
 * the button, the plate and the mark of what is worn around it. A counted thing gets its text
 * there once, while a rented one gets it from Update, which Created calls first. A touch ends in
 * SendUse, which asks the server and changes nothing in the slot itself.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A thing in the bag: its picture, and how many there are or how long it stays. A touch uses it.</summary>
public sealed class UIItemSlot : Component, IUpdate
{
    static readonly SKColor Rented = new(0x9f, 0xe0, 0xff), Over = new(0xff, 0x9c, 0x8e);
    static readonly Surface Normal = new() { Body = Look.Row.Body, Rim = Look.Row.Rim, RimWidth = 1.2f, Radius = 18 };
    static readonly Surface Worn = new() { Body = Look.Amethyst, Rim = Look.Gold, RimWidth = 3.5f, Radius = 18, Glow = Look.GoldLight };
    static readonly Surface Plate = new() { Body = new SKColor(0x0e, 0x07, 0x26, 184), Radius = -0.5f };
    static readonly Surface Tick = new() { Body = Look.Green, Rim = Look.Gold, RimWidth = 2.6f, Radius = -0.5f };

    readonly User.InventoryData _Data;
    readonly Label _Text = new(Look.Text(16, 700));
    readonly Picture _clock = new(Resources.Icon("clock"));
    readonly Node _Icon;
    /// <summary>
    /// The whole second last written out. No clock reading matches -1, so the first Update of a
    /// rented thing goes through.
    /// </summary>
    long _second = -1;
    double _asked = -1;

    UIItemSlot(User.InventoryData data)
    {
        _Data = data;
        _Icon = new("Icon", Place.Top(88, 88, 0, 14)) { new Picture(ItemsDB.GetIcon(data.ItemID)) };
    }

    static Node Slot(string name) => new(name, Place.Centre(110, 148));

    public static Node Of(string name, User.InventoryData data) => Slot(name).Holding(new UIItemSlot(data));

    /// <summary>The place behind the last thing: it leads to more of its kind.</summary>
    public static Node Shop(int page)
    {
        var button = new GlossyButton(new() { Body = new SKColor(0x16, 0x0c, 0x36, 153), Radius = 18 }, () => UIShop.Open(page));
        button.Face.Add(new Node("Rim") { new Dashes() });
        button.Face.Add(new Node("Icon", Place.Top(70, 70, 0, 21)) { new Picture(Resources.Icon("colour/shop")) });
        button.Face.Add(new Node("Plus", Place.Top(28, 28, 28, 68)) { new Panel(Tick), new Node("Sign", Place.Inset(5, 5, 5, 5)) { new Picture(Resources.Icon("plus")) } });
        button.Face.Add(new Node("Text", Place.BottomBar(26, 8, 8)) { new Label(Look.Text(17, 700, Look.OnFelt)), new DetectTextLang("ร้านค้า") });
        return Slot("shop").Holding(button);
    }

    protected override void Attached()
    {
        // Looked up once and by ItemID: a change in what is worn shows when the slot is built
        // anew, and two slots of the same item are both marked.
        var worn = Game.Me.Equ.Exists(e => e.ItemID == _Data.ItemID);
        var button = new GlossyButton(worn ? Worn : Normal, SendUse);
        button.Face.Add(_Icon);
        button.Face.Add(new Node("Plate", Place.BottomBar(26, 8, 8))
        {
            new Panel(Plate), new Node("Clock", Place.Left(20, 20, 6)) { _clock }, new Node("Text", Place.Inset(_Data.IsRent ? 25 : 4, 0, 4, 0)) { _Text },
        });
        if (worn)
            button.Face.Add(new Node("Worn", Place.TopRight(30, 30, -3, -3)) { new Panel(Tick), new Node("Sign", Place.Inset(4, 4, 4, 4)) { new Picture(Resources.Icon("check")) } });
        Node.Add(button);
        // The text of a rented thing comes from Update, so its clock stays.
        if (_Data.IsRent)
            return;
        // The picture has a node only since the plate was built above, so this cannot move further
        // up.
        _clock.Node.Active = false;
        _Text.Text = string.Format(LangDB._T("{0} ชิ้น"), $"{_Data.Quantity:n0}");
    }

    /// <summary>What is rented counts down, and fades when its time is over.</summary>
    public void Update()
    {
        // Rewrites the text at most once a second, however often it is called.
        if (!_Data.IsRent || _second == (long)Clock.Now)
            return;
        _second = (long)Clock.Now;
        // The very moment of expiry counts as over.
        var over = _Data.ExpireTime <= Clock.Local;
        _Text.Text = Helper.TimeLeft(_Data.ExpireTime);
        _Text.Colour = _clock.Tint = over ? Over : Rented;
        _Icon.Opacity = over ? 0.45f : 1;
    }

    protected override void Created() => Update();

    void SendUse()
    {
        // Type 3 gets a notice, type 2 and type 1 with subtype 1 or 2 are sent, and whatever else
        // is touched gives no answer.
        switch (ItemsDB.GetItem(_Data.ItemID))
        {
            case { Type: 3 }:
                Game.ShowNotify(LangDB._T("ไอเทมชิ้นนี้ไม่สามารถกดใช้ได้ค่ะ"));
                break;
            case { Type: 2 } or { Type: 1, SubType: 1 or 2 }:
                SoundManager.Click();
                // The second half of a double click would take off what the first one puts on.
                if (Clock.FrameBegan - _asked > Input.DoubleClick && GameNetwork.Line is { } line)
                {
                    // Noted only when there is a line to send on, so a touch without connection
                    // does not hold back the next one.
                    _asked = Clock.Time;
                    line.SendUserUseItem(_Data.ItemID);
                }
                break;
        }
    }

    /// <summary>A rim that says: here is room for more.</summary>
    sealed class Dashes : Drawing
    {
        readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeWidth = 2, PathEffect = SKPathEffect.CreateDash([7, 6], 0) };

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            // Follows the opacity of the node: 178 at full, 89 at half.
            _paint.Color = Look.GoldLight.WithAlpha((byte)(178 * opacity));
            // Half the stroke of 2 lies outside its path, so the path moves in by 1 to stay within
            // the box.
            canvas.DrawRoundRect(SKRect.Inflate(box, -1, -1), 18, 18, _paint);
        }

        protected override void Destroyed()
        {
            _paint.PathEffect?.Dispose();
            _paint.Dispose();
        }
    }
}
