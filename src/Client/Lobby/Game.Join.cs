using Velmora.Engine;

namespace Velmora.Client;

// The way from the lobby into a room, and back. These only ask: the scene changes when the server's room entry arrives.
public static partial class Game
{
    public const double JoinGuard = 2;

    static double _JoiningUntil;

    /// <summary>A join was asked for: further ones are ignored for two seconds, or until it is refused or the lobby opens again.</summary>
    public static bool enterGame_Joining
    {
        get => Clock.Now < _JoiningUntil;
        set => _JoiningUntil = value ? Clock.Now + JoinGuard : 0;
    }

    /// <summary>Sits down wherever the server thinks best.</summary>
    public static void GoToLoadGameSceneByGameChoose(PlayGame game)
    {
        if (enterGame_Joining)
            return;
        SoundManager.Click();
        CurrentGame = game;
        if (GameNetwork.Line is not { } line)
            return;
        if (game == PlayGame.CHICKEN)
            line.SendUserQuickJoinChickenRoom(game);
        else if (game == PlayGame.BOXING)
            line.SendUserQuickJoinBoxingRoom();
        else
            line.SendUserQuickJoinGameFallback(game);
        enterGame_Joining = true;
        Qel.FirebaseAT.LogEvent("game_choose");
        Qel.FirebaseAT.LogEvent((game == PlayGame.CHICKEN ? "cockfight" : game.ToString().ToLowerInvariant()) + "_game_choose_quick");
    }

    /// <summary>Joins a room of the current game: by the place of its stake among all, or an arena by the stake itself.</summary>
    public static void GoToLoadGameSceneByChooseRoom(int room, long min_cost)
    {
        if (enterGame_Joining)
            return;
        SoundManager.Click();
        (enterGame_RoomNumber, enterGame_RoomDataMinCost) = (room, min_cost);
        if (GameNetwork.Line is not { } line || room > RoomPlayers(CurrentGame, RoomCardMode).Count)
            return;
        if (CurrentGame == PlayGame.BOXING)
            line.SendRequestJoinRoomBoxing(min_cost, CurrentGame);
        else if (CurrentGame == PlayGame.CHICKEN)
            line.SendRequestJoinRoomChicken(min_cost, CurrentGame);
        else
            line.SendUserQuickJoinGame(CurrentGame, room, CurrentGame == PlayGame.NINEK ? RoomCardMode : 0);
        enterGame_Joining = true;
        Qel.FirebaseAT.LogEvent("join_game");
        if (!IsDoLogin)
            return;
        IsDoLogin = false;
        Qel.FirebaseAT.LogEvent("daily_b_join_game");
    }

    /// <summary>The stakes of a game with their players, as the server last told; NineK has them for each of its modes.</summary>
    public static List<Room.PlayerCountData> RoomPlayers(PlayGame game, int card_mode) => (game, card_mode) switch
    {
        (PlayGame.NINEK, 0) => CardsPlayer3,
        (PlayGame.NINEK, 1) => CardsPlayer2,
        (PlayGame.NINEK, 2) => CardsPlayer3_5,
        (PlayGame.NINEK, 3) => CardsPlayer2_5,
        (PlayGame.HILO, _) => HiloPlayer,
        (PlayGame.POKDENG, _) => PokdengPlayer,
        (PlayGame.TAOPUPLA, _) => TaoPuPlaPlayer,
        (PlayGame.KANG, _) => KangPlayer,
        _ => [],
    };

    /// <summary>
    /// Asks for a room now when the lobby is open. At a table the player leaves first, and the lobby asks as soon as it stands.
    /// </summary>
    public static void JoinFromLobby(Action join, Action leave)
    {
        if (Scene.Name == "Lobby")
        {
            join();
            return;
        }
        // Kept without a way out, the wish would come true at some later visit of the lobby. But who is on his way there already may change it.
        var canLeave = GameNetwork.Line is not null;
        if (canLeave || SceneLobby.HasLoadedAction)
            SceneLobby.SetLoadedAction(join);
        if (canLeave)
            leave();
    }

    /// <summary>To the table of a friend, unless it is this one.</summary>
    /// <param name="asked">The server has been asked for the way.</param>
    public static void FollowFriend(int user_id, Action? asked = null)
    {
        if (GetSceneGame<SceneGame>() is not { Model: { } table } scene)
            Follow();
        else if (!Array.Exists(table.GetPlayers(), player => player?.UserID == user_id))
            scene.AskToLeave(Follow);

        void Follow()
        {
            GameNetwork.Line?.SendFriendFollow(user_id);
            asked?.Invoke();
        }
    }

    /// <summary>Back to the lobby: the server's answer leads there. The dealer says goodbye.</summary>
    public static void LeaveRoom()
    {
        if (GameNetwork.Line is not { } line)
            return;
        GetSoundManager().playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_BYE_1, false, 3, 0);
        line.SendUserLeaveRoom();
    }
}
