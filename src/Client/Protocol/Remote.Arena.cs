/*
 * Applies the decoded messages of the chicken and boxing rooms. Chicken state is held in the one
 * ChickenGameData, with an entry per arena: the handlers find theirs through Arena, keep what
 * came, and refresh the screen from Game.GetChickenGame if there is one. Entering a room stores
 * its bet limits, sets the current game and loads the scene where needed. It also sets IsEntering,
 * which DoPlayerSitChicken clears for the chicken room; until then bets are shown as totals and
 * not one by one.
 */
using Velmora.Engine;

namespace Velmora.Client;

// The arenas' state outlives their screens, so that what comes while one is loading is not lost.
public sealed partial class Remote
{
    static ChickenGameData Chickens => ChickenGameData.GetInstance();

    /// <summary>None, with a line in the log, for an arena that the room does not have.</summary>
    static ChickenArenaData? Arena(int arena)
    {
        // The cast makes one comparison do for both ends: -1 turns into 4294967295 and fails just
        // like an index that is too large.
        if ((uint)arena < (uint)Chickens.ArenaData.Length)
            return Chickens.ArenaData[arena];
        Log.Error($"The chicken room has no arena {arena}");
        return null;
    }

    // ---- chicken fight

    /// <summary>A room that is entered again, after a lost line, keeps its screen. Another one's would take bets as large as the last one's.</summary>
    public void DoUserEnterChickenRoom(int min, long max, int arenas)
    {
        // Has to be worked out before the next line overwrites the old limits. The count is capped
        // at FIELD_MAX before it is compared with the array, so a room that announces more arenas
        // than that is not taken for another one at each entry.
        var others = (Chickens.RoomCostMin, Chickens.RoomCostMax) != (min, max) || Chickens.ArenaData.Length != Math.Min(arenas, ChickenGameData.FIELD_MAX);
        (Chickens.RoomCostMin, Chickens.RoomCostMax, Chickens.ArenaCount) = (min, max, arenas);
        Game.CurrentGame = Game.PlayGame.CHICKEN;
        Arrive();
        if (others)
        {
            // A room entered again skips this and keeps its arena data, apart from what the loop
            // below clears.
            Chickens.ResetArenaData();
            Game.SetChickenGame(null);
        }
        // Who is still there is told again, with all bets; who has left meanwhile is not.
        foreach (var arena in Chickens.ArenaData)
        {
            Array.Clear(arena.HilightPlayerData);
            // Only the others' pools go to zero. The player's own stay, because
            // DoPlayerCurrentBetChicken sets them outright.
            arena.OtherBetPoolRed = arena.OtherBetPoolBlue = arena.OtherBetPoolDraw = 0;
        }
        // Set before the scene loads, so that bets told again in the meantime already count as
        // part of entering.
        Chickens.IsEntering = true;
        if (Scene.Name != "GameChickenFight" || others)
            Game.LoadGameScene();
    }

    public void DoGameFieldStateChicken(int arena, int state, int round, int fullTime, int time)
    {
        if (Arena(arena) is not { } data)
            return;
        // Both times arrive in milliseconds and are kept in seconds: 15000 becomes 15. This comes
        // before the look for a screen, so the phase is stored even while none is there.
        data.SetPhase(state, round, fullTime / 1000f, time / 1000f);
        var phase = (ChickenGameData.State)state;
        if (phase == ChickenGameData.State.Begin)
            data.BeginFight();
        // Leaves before IsSetUp is touched, so the set-up is still due when a screen exists and
        // the next Play or Begin comes.
        if (Game.GetChickenGame() is not { } screen)
            return;
        // The "or" belongs to the pattern, so IsSetUp is checked for both phases. Whichever comes
        // first sets the arena up and the other skips it: after Play has done it, Begin goes
        // straight to DoStart. A player who arrives during Begin gets the set-up there.
        if (phase is ChickenGameData.State.Play or ChickenGameData.State.Begin && !data.IsSetUp)
        {
            data.IsSetUp = true;
            screen.DoSetUp(arena);
        }
        if (phase == ChickenGameData.State.Play)
            screen.DoPlay(arena, data.FullTimer, data.Timer);
        else if (phase == ChickenGameData.State.Begin)
            screen.DoStart(arena, data.FullTimer, data.Timer);
        screen.ShowRound(arena, round, data.Timer);
    }

    public void DoGameComponentChicken(int arena, ChickenComponent blue, ChickenComponent red)
    {
        // New components make an earlier set-up stale; clearing IsSetUp lets the next Play or
        // Begin do it again.
        if (Arena(arena) is { } data)
            (data.BlueChickenComponent, data.RedChickenComponent, data.IsSetUp) = (blue, red, false);
    }

    public void DoGameMoveListChicken(int arena, List<MoveData> moves)
    {
        // Only stored; no screen is told.
        if (Arena(arena) is { } data)
            data.MoveList = moves;
    }

    public void DoUpdateBetStateChicken(int arena, bool open)
    {
        if (Arena(arena) is not { } data)
            return;
        data.BetState = open;
        Game.GetChickenGame()?.DoBetState(arena);
    }

    public void DoUpdateBetRateChicken(int arena, float red, float blue, float draw)
    {
        if (Arena(arena) is not { } data)
            return;
        // SetPoolRate takes blue, draw, red, while this method gets red, blue, draw. All are
        // floats, so the compiler would not notice a swap.
        data.SetPoolRate(blue, draw, red);
        Game.GetChickenGame()?.DoRateText(arena);
    }

    public void DoUpdateHPChicken(int arena, int red, int blue)
    {
        if (Arena(arena) is not { } data)
            return;
        (data.RedHP, data.BlueHP) = (red, blue);
        Game.GetChickenGame()?.DoSetGaugeToCurrentHP(arena);
    }

    public void DoUpdateResultChicken(int arena, Side side)
    {
        if (Arena(arena) is not { } data)
            return;
        // Income and stake were stored by DoUpdatePlayerIncomeChicken, so that message has to come
        // before this one. A stake of 500 with an income of 950 counts as 450 won, with an income
        // of 0 as 500 lost; without a stake no game is counted.
        data.WinResult = side;
        // A bet that is still open when the player leaves has brought nothing yet.
        if (data.TotalPlayerBetChip > 0)
            Game.CountGame(data.PlayerIncome - data.TotalPlayerBetChip);
        if (Game.GetChickenGame() is { } screen)
        {
            screen.DoGiveReward(arena);
            // A record needs a gain or a loss and both descriptions, since the names come from
            // them. A stake of 500 that returns 500 leaves none.
            if (data.PlayerIncome != data.TotalPlayerBetChip && data is { BlueChickenDescription: { } blue, RedChickenDescription: { } red })
                screen.InsertRecord(new()
                {
                    fieldID = arena,
                    blueName = $"{blue.Prefix}{blue.FirstName} {blue.LastName}",
                    redName = $"{red.Prefix}{red.FirstName} {red.LastName}",
                    date = Clock.Local.ToString("dd/MM/yyyy h:mm tt"),
                    value = data.PlayerIncome - data.TotalPlayerBetChip,
                    winColor = side,
                });
        }
        // Cleared with or without a screen, so that the next fight is set up anew.
        data.IsSetUp = false;
    }

    public void DoUpdateHilightPlayer(int arena, GamePlayer.GameChickenPlayerData player)
    {
        if (Arena(arena) is not { } data)
            return;
        data.UpdateHilightPlayer(player);
        Game.GetChickenGame()?.DoUpdateHilightUI(arena);
    }

    public void DoUpdateHilightPlayerIncome(int arena, int seat, long income)
    {
        // The income is only stored; unlike a change of player, it does not redraw the seats.
        if (Arena(arena) is { } data)
            data.UpdateHilightPlayerIncome(seat, income);
    }

    public void DoGameRemoveHilightPlayerChicken(int arena, int seat)
    {
        if (Arena(arena) is not { } data)
            return;
        data.RemoveHilightPlayer(seat);
        Game.GetChickenGame()?.DoUpdateHilightUI(arena);
    }

    /// <summary>
    /// This message, the words and the properties each store their own part and then call
    /// UpdateFighters, so the screen has to cope with parts that have not come yet.
    /// </summary>
    public void DoGameChickenData(int arena, ChickenDescription red, ChickenDescription blue)
    {
        if (Arena(arena) is not { } data)
            return;
        (data.RedChickenDescription, data.BlueChickenDescription) = (red, blue);
        Game.GetChickenGame()?.UpdateFighters(arena);
    }

    public void DoGameWordsChicken(int arena, string red, string blue)
    {
        if (Arena(arena) is not { } data)
            return;
        (data.RedChickenWords, data.BlueChickenWords) = (red, blue);
        Game.GetChickenGame()?.UpdateFighters(arena);
    }

    public void DoGamePropertiesChicken(int arena, ChickenProperties red, ChickenProperties blue)
    {
        if (Arena(arena) is not { } data)
            return;
        (data.RedChickenProperties, data.BlueChickenProperties) = (red, blue);
        Game.GetChickenGame()?.UpdateFighters(arena);
    }

    /// <summary>
    /// The amounts are totals that replace the old pools, so the same message twice changes
    /// nothing.
    /// </summary>
    public void DoPlayerCurrentBetChicken(int arena, long red, long draw, long blue)
    {
        if (Arena(arena) is not { } data)
            return;
        (data.PlayerBetPoolRed, data.PlayerBetPoolDraw, data.PlayerBetPoolBlue) = (red, draw, blue);
        Game.GetChickenGame()?.DoCurrentBetChicken(arena);
    }

    /// <summary>Who isn't beside the ring is neither counted nor seen.</summary>
    public void DoPlayerBetChicken(int user_id, int arena, long chips, Side side)
    {
        if (Arena(arena) is not { } data)
            return;
        // Without a signed-in user the right side is null and the comparison false, so the bet is
        // treated as somebody else's and needs a seat.
        var own = user_id == Game.GetUser()?.Data.UserID;
        if (!own && data.GetSeatByUserId(user_id) < 0)
            return;
        if (own)
            Game.GetChickenGame()?.UpdateBetCount(arena);
        data.AddBet(side, chips, own);
        // While entering, the bets are those already placed, so only the totals are redrawn.
        // Afterwards each one is shown as a bet of its own.
        if (Chickens.IsEntering)
            Game.GetChickenGame()?.DoCurrentBetChicken(arena);
        else
            Game.GetChickenGame()?.DoBet(arena, user_id, side, chips);
    }

    /// <summary>
    /// Kept for DoUpdateResultChicken, which takes the gain from these two; no screen is told.
    /// </summary>
    public void DoUpdatePlayerIncomeChicken(int arena, long income, long total_bet)
    {
        if (Arena(arena) is { } data)
            (data.PlayerIncome, data.TotalPlayerBetChip) = (income, total_bet);
    }

    /// <summary>
    /// Sitting and standing both end the entering, and they do so before the screen is told.
    /// </summary>
    public void DoPlayerSitChicken(bool sits)
    {
        (Chickens.IsSit, Chickens.IsEntering) = (sits, false);
        if (sits)
            Game.GetChickenGame()?.DoPlayerSit();
        else
            Game.GetChickenGame()?.DoPlayerStand();
    }

    public void DoPlayerUpdateChipChicken(long chips)
    {
        Chickens.PlayerData.UserChip = chips;
        Game.GetChickenGame()?.DoUpdateUserChip(chips);
    }

    public void DoUserRoomListChicken(List<RoomData> rooms) => ShowRooms(Scene.Find<IChickenRoomChooser>(), rooms);
    public void DoUserRoomListBoxing(List<RoomData> rooms) => ShowRooms(Scene.Find<IBoxingRoomChooser>(), rooms);

    /// <summary>
    /// The chooser is emptied first, so the list replaces what it showed and an empty list leaves
    /// it empty. The null check is needed because chooser.InsertRoom cannot be bound to a missing
    /// chooser.
    /// </summary>
    static void ShowRooms(IArenaRoomChooser? chooser, List<RoomData> rooms)
    {
        chooser?.ClearRoom();
        if (chooser is not null)
            rooms.ForEach(chooser.InsertRoom);
    }

    // ---- boxing, where it differs

    public void DoUserEnterBoxingRoom(int min, long max, int fields)
    {
        // Compared before the next line overwrites the limits. Only these decide whether it is
        // another room; the number of fields does not, unlike in the chicken room.
        var isOther = (BoxingGameController.RoomCostMin, BoxingGameController.RoomCostMax) != (min, max);
        (BoxingGameController.RoomCostMin, BoxingGameController.RoomCostMax) = (min, max);
        // Runs at each entry, also when the same room is entered again.
        BoxingGameController.InitFieldData(fields);
        BoxingGameController.IsEntering = true;
        Game.CurrentGame = Game.PlayGame.BOXING;
        Arrive();
        if (isOther)
            Game.SetBoxingGame(null);
        if (Scene.Name != "GameBoxing" || isOther)
            Game.LoadGameScene();
    }

    public void DoUpdateResultBoxing(int field, Side side)
    {
        // Nothing is stored here: a result for a field that is unknown or not the current one is
        // passed over.
        if (BoxingGameController.GetFieldData(field) is not null && field == BoxingGameController.GetCurrentField())
            Game.GetBoxingGame()?.ShowResult(field, side);
    }

    public void DoUpdateBoxingRank(List<BoxerRanking.BoxerStat> boxers)
    {
        // Stored wherever the player is; only the redraw below depends on the lobby.
        BoxerRanking._BoxerStat = boxers;
        if (Scene.Name == "Lobby")
            Scene.Find<IBoxerRanking>()?.UpdateObject();
    }
}
