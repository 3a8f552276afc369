/*
 * Decides which events are logged and which sounds play when the player opens or closes a window.
 * Open and Close look the window up by name through LineOf and read the answers from its Line;
 * Show and Hide, which work without events, don't consult the list. A Line holds fixed settings,
 * but Opened and CloseSound read the current scene, and Opened the current game too, at the moment
 * they are asked. So one window can answer differently in the lobby and at a table.
 */
using static Velmora.Client.SoundManager.SoundType;

namespace Velmora.Client;

// What is special about a window. One with nothing special needs no line.
public sealed partial class Popups
{
    /// <summary>
    /// Each name has to match the template's name exactly: with a typo the window still opens, but
    /// with the defaults. Array.Find takes the first match, so a second line for the same name has
    /// no effect. Leaving out Close or CloseAtTable means CLICK_BACK, while null means silence.
    /// </summary>
    static readonly Line[] Lines =
    [
        new("CanvasHowToPlay", Title: "HowToPlay_Login", Lobby: "HowToPlay_Lobby", Table: "HowToPlayGame{0}", Arena: "HowToPlayGame{0}", Quiet: true),
        new("CanvasRateUs", Quiet: true),
        new("CanvasNews", Lobby: "Open_News", Quiet: true, Close: null),

        // Rooms
        new("CanvasSelectRoom", CloseAtTable: null),
        .. new[] { "CanvasRoom", "CanvasRoomHilo", "CanvasRoomPokdeng", "CanvasRoomTaoPuPla", "CanvasRoomKang", "CanvasRoomChicken", "CanvasRoomBoxing" }
            .Select(static name => new Line(name, Table: "Open_Room_Select_InGame", Arena: "Open_Room_Select_InGame", Close: CLICK, CloseAtTable: CLICK)),

        // Tournaments
        new("CanvasTournament", Lobby: "TournamentRoom"),
        new("CanvasQuickTourRank", Table: "Quick_Tournament_Show_Rank"),
        new("CanvasQuickTournamentRanking", Lobby: "Quick_Tournament_Show_Last_Rank", Table: "Quick_Tournament_Show_Last_Rank"),

        // Arenas
        new("CanvasUIPlayer", Arena: "OtherPlayerGame{0}"),
        new("CanvasChickenCompare", Arena: "ChickenCompareOpen", CloseAtTable: null),
        new("CanvasBoxerStatus", Arena: "boxing_comparable", CloseAtTable: null),
        new("CanvasChickenRecord", CloseAtTable: null),

        // Offers and prizes
        new("CanvasLottoStock", Lobby: "Open_Lotto", Table: "Open_Lotto_Game ", AdInLobby: true, CloseAtTable: CLICK),
        new("CanvasProgressiveIap", Lobby: "Open_ProgressiveIap", AdInLobby: true, Quiet: true),
        new("CanvasProgressiveIapGame", Table: "Open_ProgressiveIap_Game", Quiet: true, CloseAtTable: null),
        new("CanvasPiggyBank", Lobby: "piggybank_open", Quiet: true),
        new("CanvasHotDeal", Lobby: "Open_HotdealPackage", Quiet: true),
        new("CanvasNewbiePackage", Lobby: "Open_NewBiePackage", Table: "Open_NewBiePackage_Game", Arena: "Open_NewBiePackage_Game", CloseAtTable: CLICK),
        new("CanvasFirstPurchase", Table: "B1_Ingameicon", Arena: "B1_Ingameicon", Closed: "B1_Closed", CloseAtTable: CLICK),
        new("CanvasPromotion", Table: "Open_Promotion_Game", Arena: "Open_Promotion_Game"),

        // People
        new("CanvasMessage", Lobby: "Social_Open", Closed: "Social_Close", Quiet: true),
        new("CanvasSocial", Table: "Open_Social_Game", Arena: "Open_Social_Game", CloseAtTable: CLICK),
        new("CanvasRanking", Quiet: true),
        new("CanvasVIPBenefit", Lobby: "Open_VIPBenefit"),
        new("CanvasDonate", Lobby: "Open_Donate"),
    ];

    /// <summary>
    /// Gives a line in any case, so callers needn't test for null. "CanvasFreeChip", for example,
    /// isn't listed: it clicks on opening, logs nothing and closes with CLICK_BACK.
    /// </summary>
    static Line LineOf(string name) => Array.Find(Lines, line => line.Name == name) ?? new(name);

    /// <param name="Title">The events that are logged when the player opens it there; {0} is the game.</param>
    /// <param name="Closed">The event when the player closes it.</param>
    /// <param name="Quiet">Its button doesn't click.</param>
    /// <param name="AdInLobby">An ad may follow it there.</param>
    sealed record Line(
        string Name, string? Title = null, string? Lobby = null, string? Table = null, string? Arena = null, string? Closed = null,
        bool Quiet = false, bool AdInLobby = false, SoundManager.SoundType? Close = CLICK_BACK, SoundManager.SoundType? CloseAtTable = CLICK_BACK)
    {
        /// <summary>
        /// Any scene but these two counts as a table, the arenas too, so CloseAtTable also rules
        /// there.
        /// </summary>
        static bool AtTable => Engine.Scene.Name is not ("Login" or "Lobby");

        /// <summary>
        /// Null keeps the closing silent. "CanvasNews" is silent in the lobby but plays CLICK_BACK
        /// at a table; "CanvasSelectRoom" does the reverse.
        /// </summary>
        public SoundManager.SoundType? CloseSound => AtTable ? CloseAtTable : Close;

        /// <summary>
        /// The scene is tested before the game, so the current game picks between Arena and Table
        /// only outside login and lobby. Null passes through the replacement and Log then skips it.
        /// In NINEK, "HowToPlayGame{0}" becomes "HowToPlayGameNineK"; a name without {0} stays as
        /// it is.
        /// </summary>
        public string? Opened => (Engine.Scene.Name switch
        {
            "Login" => Title,
            "Lobby" => Lobby,
            _ when Game.CurrentGame is Game.PlayGame.CHICKEN or Game.PlayGame.BOXING => Arena,
            _ => Table,
        })?.Replace("{0}", Game.CurrentGame == Game.PlayGame.NINEK ? "NineK" : Helper.CurrentGameToString());
    }
}
