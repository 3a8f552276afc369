using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The state of a run: who plays, where, and what the server said last. Messages write it, screens read it when they open.
/// Its other files hold one subject each. Main thread only.
/// </summary>
public static partial class Game
{
    public enum PlayGame { NINEK, HILO, POKDENG, TAOPUPLA, KANG, CHICKEN, BOXING }

    public const int GameCount = 7;

    public const string ProductName = "Velmora";

    /// <summary>The version that the server and the settings page are told.</summary>
    public static string BundleVersion { get; set; } = PluginInfo.BundleVersion;

    // ---- where the player is

    public static PlayGame CurrentGame { get; set; } = PlayGame.HILO;

    static ITableScene? _SceneGame;
    static IChickenScreen? _ChickenGameController;
    static IBoxingScreen? _BoxingGameController;

    /// <summary>The open card or dice table; it registers itself when it is created.</summary>
    public static ITableScene? GetSceneGame() => Standing(_SceneGame);

    /// <summary>The open table, if it is one of this game.</summary>
    public static T? GetSceneGame<T>() where T : class => Standing(_SceneGame) as T;

    public static void SetSceneGame(ITableScene? scene) => _SceneGame = scene;

    /// <summary>For a table that closes: by then the next one may stand here.</summary>
    public static void LeaveSceneGame(ITableScene scene)
    {
        if (_SceneGame == scene)
            _SceneGame = null;
    }

    public static IChickenScreen? GetChickenGame() => Standing(_ChickenGameController);
    public static void SetChickenGame(IChickenScreen? screen) => _ChickenGameController = screen;

    public static IBoxingScreen? GetBoxingGame() => Standing(_BoxingGameController);
    public static void SetBoxingGame(IBoxingScreen? screen) => _BoxingGameController = screen;

    /// <summary>The background that the lobby shows.</summary>
    public static Node? CurBg { get; set; }

    static T? Standing<T>(T? screen) where T : class => screen is Component { Gone: true } ? null : screen;

    // ---- who plays

    static User? _User;
    static Sprite? _PlayerImg;

    /// <summary>The signed-in player; none before the server has sent the record.</summary>
    public static User? GetUser() => _User;

    /// <summary>The signed-in player's record, or a guest's before the sign-in: for screens that only read.</summary>
    public static User.UserEntry Me => _User?.Data ?? new();

    public static void NewUser(User.UserEntry record) => _User = new User(record);

    /// <summary>The own picture. Setting it shows it everywhere.</summary>
    public static Sprite? PlayerImage
    {
        get => _PlayerImg;
        set
        {
            _PlayerImg = value;
            UpdateConsoleImage();
        }
    }

    /// <summary>A balance as counters show it: in full as long as it fits, then in short.</summary>
    public static string UpdateUserChip(long chip) => chip > 99_999_999 ? Helper.ChipText(chip) : $"{chip:n0}";

    /// <summary>What a player without a picture looks like.</summary>
    public static Sprite? DefaultImage { get; set; }

    /// <summary>Where a player's picture can be had; none for one who has no picture anywhere.</summary>
    public static Qel.ImageManager.ImageData? CreateImageData(string login_type, string data) =>
        data == "" ? null
        : login_type == "fb" ? new Qel.ImageManager.FBImageData(data)
        : login_type == "ln" ? new Qel.ImageManager.LineImageData(data)
        : null;

    internal static void LoadDefaultImages()
    {
        DefaultImage ??= Resources.Sprite("UI/Facebook/user100x100");
        Qel.ImageManager.Setup(DefaultImage, Resources.Sprite("UI/user_gc100x100"), Resources.Sprite("UI/user_gpgs100x100"));
    }

    public static void UpdateConsoleImage()
    {
        if (_User is not { } user)
            return;
        user.Data.Image = _PlayerImg ?? user.Data.Image;
        // For the Play button of the next start.
        if (_PlayerImg is not null && _PlayerImg != DefaultImage)
            Qel.CacheImage.Set(Preferences.GetString(Const.LOGGEDIN_USERNAME), _PlayerImg);
        Scene.Broadcast<IUserCard>(c => c.UpdateImage());
    }

    // ---- the current room

    static Room? _Room;

    public static Room? GetRoom() => _Room;
    public static void NewRoom(Room.RoomData record) => _Room = new Room(record);

    // ---- mail and news

    public static GameMessage GameMessage { get; } = new();
    public static GameNews GameNews { get; } = new();

    public static void ResetMessage() => GameMessage.Reset();

    /// <summary>The news pages were shown in this visit of the lobby.</summary>
    public static bool AlreadyShowNews { get; set; }
}
