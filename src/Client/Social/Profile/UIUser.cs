/*
 * Shows the own player's figures on a card that Attached builds and UserProfile fills from
 * Game.Me. Between Shown and Hidden, UserProfile listens to the chip and gold updates of Remote,
 * and either one refills the whole card, not just the changed amount. UpdateImage can also be
 * called alone when only the picture has to be drawn anew.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own player's card in the profile: picture, name, level and what he owns.</summary>
public sealed class UIUser : Component, IUserCard
{
    static readonly Surface Way = new() { Body = new SKColor(0x05, 0x02, 0x0f), Rim = Look.Gold, RimWidth = 1.4f, Radius = -0.5f };
    static readonly Surface Gained = new() { Body = Look.Green, Radius = -0.5f, Gloss = 0.6f };
    static readonly Surface VipBody = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.6f, Shadow = 3, ShadowDown = 2 };

    readonly Picture _ornament = new();
    readonly Face _Image = new(5);
    readonly Label _Name = new(Look.Text(24, 700)), _ID = new(Look.Text(15, 600, new(0xc9, 0xb8, 0xf2))), _Level = new(Look.Outlined(16, 3));
    readonly Amount _Chip = Count(), _Coin = Count(), _Gift = Count();
    readonly Pair _Vip = new(Look.Text(17, 800, Look.OnGold), 20, Resources.Icon("crown"), 5) { Tint = Look.OnGold };
    readonly Node _VipFlag = new("Vip", Place.Top(90, 30, 0, 169));
    readonly LevelBar _LevelBar = new(Way, Gained, 3);

    static Amount Count() => new(Look.Text(21, 800, Look.Amount) with { AlignX = AlignX.Right, EvenDigits = true }, static amount => $"{amount:n0}");

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Row));
        Node.Add(new Node("Light", Place.Top(290, 240)) { new Panel(new SoftLight(new(0xb5, 0x8c, 0xff), 0.5f)) });
        Node.Add(new Node("Ornament", Place.Top(236, 236, 0, -6)) { _ornament });
        Node.Add(new Node("Picture", Place.Top(138, 138, 0, 43)) { _Image });
        _VipFlag.Add(new Panel(VipBody));
        _VipFlag.Add(new Node("Text", Place.Centre(10, 26)) { _Vip });
        Node.Add(_VipFlag);
        Node.Add(new Node("Name", Place.Top(170, 40, -14, 210)) { _Name });
        Node.Add(new Node("Edit", Place.Top(42, 42, 98, 209)) { new IconButton(Resources.Icon("edit"), static () => Popups.Here?.Show("CanvasEditName"), margin: 8) });
        Node.Add(new Node("ID", Place.Top(170, 22, -14, 247)) { _ID });
        Node.Add(new Node("Level", Place.Top(240, 26, 0, 281)) { _LevelBar, new Node("Text") { _Level } });
        Node.Add(Owned("Chip", "ชิป", Resources.Sprite("UI/chips/chip5"), _Chip, 0));
        Node.Add(Owned("Gold", "โกลด์", Resources.Sprite("UI/gold/coin"), _Coin, 1));
        Node.Add(Owned("Gift", "ของขวัญ", Resources.Icon("colour/gift"), _Gift, 2));
    }

    /// <summary>
    /// The place is the row, counted from 0: rows start at 328, 392 and 456, and with a height of
    /// 50 they leave 14 between them.
    /// </summary>
    static Node Owned(string name, string label, Sprite? icon, Amount amount, int place) => new(name, Place.Top(240, 50, 0, 328 + place * 64))
    {
        new Panel(Look.Pill), new Node("Icon", Place.Left(38, 38, 8)) { new Picture(icon) },
        new Node("Name", Place.Left(70, 30, 59)) { new Label(Look.Text(17, 600, Look.Quieter) with { AlignX = AlignX.Left }), new DetectTextLang(label) },
        new Node("Amount", Place.Right(118, 34, 17).WithPivot(1, 0.5f)) { amount },
    };

    protected override void Shown()
    {
        // Hidden has to remove exactly what is added here; a handler left behind would be added
        // again at the next showing and run twice for one update.
        Remote.OnUpdateUserChip += UserProfile;
        Remote.OnUpdateUserGold += UserProfile;
        // Updates that came while the card was hidden were not heard, so it is filled at once.
        UserProfile();
    }

    protected override void Hidden()
    {
        Remote.OnUpdateUserChip -= UserProfile;
        Remote.OnUpdateUserGold -= UserProfile;
    }

    public void UpdateImage() => _Image.Show(Game.Me.Image ?? Game.DefaultImage);

    /// <summary>
    /// The gifts are summed from the bag over the items of type 2. A rented one counts as 1
    /// whatever its quantity, another counts at least 1: a rented gift with quantity 7, one with 0
    /// and one with 3 give 1 + 1 + 3 = 5.
    /// </summary>
    public void UserProfile()
    {
        var me = Game.Me;
        UpdateImage();
        // The row is written with two digits, so row 3 asks for vip03.
        _ornament.Sprite = Resources.Sprite($"UI/seat/vip{VIPBenefit.Row(me.VIPLevel):00}");
        _ID.Text = me.LoginType == "fb" ? $"ID {me.UserID} , {Game._LoginData.Id}" : $"ID {me.UserID}";
        _Name.Text = Helper.GetDisplayName();
        _Level.Text = $"LV {me.Level:n0}";
        // The cast keeps the fraction: 30 of 120 gives 0.25, where whole numbers would give 0. A
        // maximum of 0 leaves the bar empty instead of dividing by it.
        _LevelBar.Part = me.EXPMax > 0 ? (float)me.EXP / me.EXPMax : 0;
        _Chip.Show(me.Chip);
        _Coin.Show(me.Gold);
        // No message counts the gifts: those in the bag are meant.
        _Gift.Show(me.Inv.Where(static item => ItemsDB.GetItem(item.ItemID).Type == 2).Sum(static item => item.IsRent ? 1L : Math.Max(1, item.Quantity)));
        _Vip.Text.Text = $"VIP {me.VIPLevel:n0}";
        _VipFlag.Active = me.VIPLevel > 0;
    }
}
