using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Somebody's picture in a golden ring.</summary>
public sealed class Face(float rim = 3) : Component
{
    /// <summary>Each takes milliseconds: the faces of a long list come one after the other, those in sight first.</summary>
    const int MostInAFrame = 4;

    static readonly Surface Ring = new() { Body = Look.Gold, Radius = -0.5f, Shadow = 3, ShadowDown = 3 };

    /// <summary>Those of the scene that is open.</summary>
    static readonly Dictionary<ImageManager.ImageData, Sprite> Known = [];
    static (long Frame, int Count) _made;

    readonly Picture _picture = new(fit: PictureFit.Stretch) { Round = true };
    ImageManager.ImageData? _address;

    static Face() => Scene.Loaded += static _ => Known.Clear();

    protected override void Attached()
    {
        Node.Add(new Panel(Ring));
        Node.Add(new Node("Face", Place.Inset(rim, rim, rim, rim)) { _picture });
    }

    /// <summary>One of the game's own.</summary>
    public void Show(Sprite? picture) => (_address, _picture.Sprite) = (null, picture);

    /// <summary>That of another player: from LINE when he has one there, else from Facebook. It is asked for once.</summary>
    public void Show(string login_type, string username, string line_url)
    {
        var address = AddressOf(login_type, username, line_url);
        if (address is not null && address == _address)
            return;
        _address = address;
        _picture.Sprite = address is null ? Game.DefaultImage : Known.GetValueOrDefault(address, Game.DefaultImage!);
        if (address is not null && !Known.ContainsKey(address))
            Routine.Start(Load(address));
    }

    public void Show(Friend.Data player) => Show(player.login_type, player.username, player.line_url);

    IEnumerable<Wait> Load(ImageManager.ImageData address)
    {
        while (IsBusy())
            yield return Wait.Frame;
        if (!Gone && _address == address && ImageManager.RequestImage(address, Keep, default_null: true) is { } picture)
            Keep(picture);

        void Keep(Sprite picture)
        {
            Known[address] = UIGamePlayerChild.Portrait(picture);
            if (!Gone && _address == address)
                _picture.Sprite = Known[address];
        }
    }

    static bool IsBusy()
    {
        if (_made.Frame != Clock.Frame)
            _made = (Clock.Frame, 0);
        return _made.Count++ >= MostInAFrame;
    }

    /// <summary>Others choose these addresses: only the web's own are followed.</summary>
    public static ImageManager.ImageData? AddressOf(string login_type, string username, string line_url) =>
        UIGamePlayerChild.AddressOf("ln", "", line_url) ?? (login_type == "fb" ? UIGamePlayerChild.AddressOf(login_type, username, "") : null);
}
