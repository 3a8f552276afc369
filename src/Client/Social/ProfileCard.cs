/*
 * Builds the card's nodes once, in Attached, and then fills the same labels and pictures again for
 * whichever player is given to Show, or empties them in Clear. The field _player remembers whose
 * record is on the card, because a portrait may come after Show has returned: the callback in
 * PictureOf compares the two before it touches the picture. Attached ends with Clear, so a record
 * shown before that would be wiped.
 */
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Who somebody is: picture, name, id, level, chips, gold and VIP level. Blank until a record comes.</summary>
public sealed class ProfileCard : Component
{
    public const float Width = 280, Height = 330;

    static readonly Surface Ring = new() { Body = Look.PanelBody, Rim = Look.Gold, RimWidth = 5, Radius = -0.5f, Shadow = 6 };
    static readonly Surface Way = new() { Body = Look.Dark, Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f };
    static readonly Surface Gained = new() { Body = Look.Green, Radius = -0.5f, Gloss = 0.5f };
    static readonly Surface VipBody = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.7f, Shadow = 3, ShadowDown = 2 };

    readonly Picture _Image = new() { Round = true };
    readonly Label _Name = new(Look.Text(23, 800)), _ID = new(Look.Text(15, 600, Look.Quieter)), _Level = new(Look.Text(15, 800));
    readonly Label _Chip = new(Look.Counter), _Coin = new(Look.Counter), _Vip = new(Look.Text(15, 800, Look.OnGold));
    readonly Node _VipFlag = new("Vip", Place.Top(74, 26, 0, 108));
    readonly LevelBar _LevelBar = new(Way, Gained, 3);
    User.UserEntry? _player;

    protected override void Attached()
    {
        _VipFlag.Add(new Panel(VipBody));
        _VipFlag.Add(new Node("Text", Place.Inset(6, 0, 6, 0)) { _Vip });
        Node.Add(new Node("Picture", Place.Top(122, 122)) { new Panel(Ring), new Node("Face", Place.Inset(5, 5, 5, 5)) { _Image } });
        Node.Add(_VipFlag);
        Node.Add(new Node("Name", Place.TopBar(36, 136)) { _Name });
        Node.Add(new Node("ID", Place.TopBar(22, 170)) { _ID });
        Node.Add(new Node("Level", Place.TopBar(24, 200, 20)) { _LevelBar, new Node("Text") { _Level } });
        Node.Add(Counter("Chip", "UI/chips/chip5", _Chip, 236));
        Node.Add(Counter("Gold", "UI/effect/win_coin1", _Coin, 284));
        Clear();
    }

    static Node Counter(string name, string icon, Label text, float y) => new(name, Place.TopBar(40, y, 20))
    {
        new Panel(Look.Pill), new Node("Icon", Place.Left(30, 30, 6)) { new Picture(Resources.Sprite(icon)) }, new Node("Text", Place.Inset(42, 0, 14, 0)) { text },
    };

    /// <summary>
    /// Dropping _player also shuts out a portrait still on its way, whose callback no longer finds
    /// its own player here.
    /// </summary>
    public void Clear()
    {
        _player = null;
        _Image.Sprite = null;
        _Name.Text = _ID.Text = _Level.Text = _Chip.Text = _Coin.Text = _Vip.Text = "";
        _VipFlag.Active = false;
        _LevelBar.Part = 0;
    }

    public void Show(User.UserEntry player)
    {
        _player = player;
        _Name.Text = Helper.NameOf(player);
        _ID.Text = $"ID {player.UserID}";
        _Level.Text = $"Lv. {player.Level:n0}";
        _Chip.Text = $"{player.Chip:n0}";
        _Coin.Text = $"{player.Gold:n0}";
        _Vip.Text = $"VIP {player.VIPLevel:n0}";
        _VipFlag.Active = player.VIPLevel > 0;
        // The cast before the division keeps the fraction: 30 of 120 fills a quarter. An EXPMax of
        // zero gives no share to work out, so the bar stays empty.
        _LevelBar.Part = player.EXPMax > 0 ? (float)player.EXP / player.EXPMax : 0;
        _Image.Sprite = player.Image = PictureOf(player);
    }

    /// <summary>
    /// A bot's icon comes before all else. A player without an address keeps the picture already in
    /// the record, or gets the default; with an address, the default fills in where the request has
    /// nothing to return yet.
    /// </summary>
    Sprite? PictureOf(User.UserEntry player)
    {
        if (player.BotIdx != 0)
            return BotDB.GetIcon(player.BotIdx, true);
        if (UIGamePlayerChild.AddressOf(player.LoginType, player.UserName, player.line_url) is not { } address)
            return player.Image ?? Game.DefaultImage;
        return UIGamePlayerChild.Portrait(ImageManager.RequestImage(address, picture =>
        {
            player.Image = UIGamePlayerChild.Portrait(picture);
            // The record keeps its portrait in any case, but a card that is gone or holds somebody
            // else by now is left alone.
            if (!Gone && _player == player)
                _Image.Sprite = player.Image;
        })) ?? Game.DefaultImage;
    }
}
