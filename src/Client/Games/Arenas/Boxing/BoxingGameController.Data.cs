/*
 * Keeps the room's state in static fields, so it can be filled before a scene exists and read by
 * one that starts later. InitFieldData has to come first, since the per-field updates look their
 * field up with GetFieldData and drop the message when there is none. They then write the field
 * and call the scene through Open, which answers only for the field on the screen. News of the
 * boxers' components and properties also goes out through BoxingEvent, with or without a scene.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The boxing room as the server told it. Each change is stored first, and shown only while the room is on the screen.
/// </summary>
public sealed partial class BoxingGameController
{
    static BoxingFieldData[] _FieldsData = [];

    public static long RoomCostMin, RoomCostMax;

    static GamePlayer.GameChickenPlayerData _PlayerData = new();
    static bool _IsPlayerSit;

    /// <summary>The server tells how everything stands, until it says whether bets are taken: bets of this time have been seen before.</summary>
    public static bool IsEntering;

    /// <summary>
    /// Puts back the fields, the player, the seat and the entering flag; RoomCostMin and
    /// RoomCostMax keep their values.
    /// </summary>
    public static void Forget() => (_FieldsData, _PlayerData, _IsPlayerSit, IsEntering) = ([], new(), false, false);

    /// <summary>The field on the screen.</summary>
    public static int GetCurrentField() => 0;
    public static GamePlayer.GameChickenPlayerData GetPlayerData() => _PlayerData;
    public static bool IsPlayerSit() => _IsPlayerSit;

    /// <summary>What the scene shows. There is always something, even before a room was entered.</summary>
    public static BoxingFieldData Field => _FieldsData is [var shown, ..] ? shown : Nothing;
    /// <summary>
    /// One shared instance that Forget does not replace, so Field is for reading only until
    /// InitFieldData has made real fields.
    /// </summary>
    static readonly BoxingFieldData Nothing = new();

    /// <summary>The scene, while it stands and shows this field.</summary>
    static IBoxingScreen? Open(int fieldId) => fieldId == GetCurrentField() ? Game.GetBoxingGame() : null;

    /// <summary>None, with a line in the log, for a field that the room does not have.</summary>
    public static BoxingFieldData? GetFieldData(int fieldId)
    {
        // The cast turns a negative id into a huge number, so one comparison rejects both ends: -1
        // becomes 4294967295.
        if ((uint)fieldId < (uint)_FieldsData.Length)
            return _FieldsData[fieldId];
        Log.Error($"The boxing room has no field {fieldId}");
        return null;
    }

    /// <summary>
    /// Each field gets an object of its own, and whatever was stored before is dropped. A count of
    /// 0 leaves Field on Nothing.
    /// </summary>
    public static void InitFieldData(int arenaCount) => _FieldsData = [.. Enumerable.Range(0, arenaCount).Select(static _ => new BoxingFieldData())];

    public static void UpdateFieldStateBoxing(int fieldId, int state, int round, int fullTime, int time)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        // Times come in milliseconds and are kept in seconds: 15000 and 14200 go in as 15 and
        // 14.2. The branches below read the phase stored here; one that is neither Play nor Begin
        // is stored without a call to the scene.
        field.SetPhase((BoxingFieldData.GameState)state, round, fullTime / 1000f, time / 1000f);
        if (field.state == BoxingFieldData.GameState.Play)
        {
            Open(fieldId)?.DoPlay(fieldId, field.fullTime, field.remainTime);
        }
        else if (field.state == BoxingFieldData.GameState.Begin)
        {
            // Nobody has bet on the new fight yet, whether or not it is seen.
            field.blueBetPool.player_bet_chip = field.redBetPool.player_bet_chip = field.drawBetPool.player_bet_chip = 0;
            Open(fieldId)?.DoStart(fieldId, field.fullTime, field.remainTime);
        }
    }

    public static void UpdateComponentsBoxing(int fieldId, BoxerComponents red, BoxerComponents blue)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.redBoxer.components, field.blueBoxer.components) = (red, blue);
        Open(fieldId)?.CaptureBoxer();
        // Raised outside Open, so listeners hear it for whichever field has changed.
        BoxingEvent.UpdateBoxerComoponents();
    }

    public static void UpdateBoxingData(int fieldId, BoxerData red, BoxerData blue)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.redBoxer.data, field.blueBoxer.data) = (red, blue);
        Open(fieldId)?.DoUpdateBoxingData();
    }

    /// <summary>The chips that a boxer has earned come in another message, and stay.</summary>
    public static void UpdatePropertiesBoxing(int fieldId, BoxerPropoties red, BoxerPropoties blue)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        // Carried over before the new objects replace the old, or the earnings would be lost: with
        // 500 stored, the incoming object is set to 500 whatever it held. Without earlier
        // properties it starts at 0.
        red.total_gain_chip = field.redBoxer.propoties?.total_gain_chip ?? 0;
        blue.total_gain_chip = field.blueBoxer.propoties?.total_gain_chip ?? 0;
        (field.redBoxer.propoties, field.blueBoxer.propoties) = (red, blue);
        BoxingEvent.UpdateBoxerPropertiesBoxing();
    }

    /// <summary>
    /// May come before the properties themselves. Empty ones are made then, and
    /// UpdatePropertiesBoxing later takes the earnings over from them.
    /// </summary>
    public static void UpdateTotalGainChip(int fieldId, int redID, long redChip, int blueID, long blueChip)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.redBoxer.id, field.blueBoxer.id) = (redID, blueID);
        (field.redBoxer.propoties ??= new()).total_gain_chip = redChip;
        (field.blueBoxer.propoties ??= new()).total_gain_chip = blueChip;
        BoxingEvent.UpdateBoxerPropertiesBoxing();
    }

    public static void UpdateHP(int fieldId, int redHP, int blueHP)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.redBoxer.hp, field.blueBoxer.hp) = (redHP, blueHP);
        Open(fieldId)?.DoUpdateHP();
    }

    /// <summary>
    /// Ends the entering phase whether bets are open or closed; from then on DoPlayerBet shows each
    /// bet as it comes.
    /// </summary>
    public static void UpdateBetState(int fieldId, bool betState)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.betState, IsEntering) = (betState, false);
        Open(fieldId)?.UpdateBetPool();
    }

    public static void DoUpdateBetRate(int fieldId, float rateRed, float rateBlue, float rateDraw)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.redBetPool.rate, field.blueBetPool.rate, field.drawBetPool.rate) = (rateRed, rateBlue, rateDraw);
        Open(fieldId)?.UpdateBetPool();
    }

    /// <summary>
    /// The order here is red, draw, blue, while DoUpdateBetRate takes red, blue, draw. The types
    /// are alike, so the compiler would not notice a swap.
    /// </summary>
    public static void DoCurrentBet(int fieldId, long redBet, long drawBet, long blueBet)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.redBetPool.all_bet_chip, field.drawBetPool.all_bet_chip, field.blueBetPool.all_bet_chip) = (redBet, drawBet, blueBet);
        Open(fieldId)?.UpdateBetPool();
    }

    public static void DoPlayerBet(int userId, int fieldId, long betChip, Side betColor)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        // Booked before the scene is called, since both ways below redraw the totals. While
        // entering they are only redrawn; afterwards PlayerBet also lets chips fly. A side without
        // a pool books nothing.
        field.Pool(betColor)?.UpdateBetChip(userId, betChip);
        if (IsEntering)
            Open(fieldId)?.UpdateBetPool();
        else
            Open(fieldId)?.PlayerBet(userId, fieldId, betChip, betColor);
    }

    public static void DoUpdatePlayerChip(long chip)
    {
        // Belongs to the player and not to a field, so the scene is asked directly. The bet panel
        // takes its Balance from this value.
        _PlayerData.UserChip = chip;
        Game.GetBoxingGame()?.UpdatePlayerChip();
    }

    public static void DoSit()
    {
        // Set before the scene is told, because the bet panel asks IsPlayerSit() whenever it is
        // redrawn.
        _IsPlayerSit = true;
        Game.GetBoxingGame()?.DoPlayerSit();
    }

    public static void DoStand()
    {
        _IsPlayerSit = false;
        Game.GetBoxingGame()?.DoPlayerStand();
    }

    /// <summary>The newcomer takes the place, and the income that is shown there until the next one is told.</summary>
    public static void UpdateHilightPlayer(int fieldId, GamePlayer.GameChickenPlayerData player)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        // A reference into the array, so the assignment below fills the seat itself. Seat must be
        // a valid index. If the seat's last holder had an income of 300, the newcomer shows 300;
        // in an empty seat he keeps his own.
        ref var place = ref field.hilightPlayerData[player.Seat];
        player.Income = place?.Income ?? player.Income;
        place = player;
        Open(fieldId)?.DoUpdateHilightPlayer();
    }

    public static void UpdateHilightPlayerIncome(int fieldId, int seat, long chip)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        // An income for an empty seat is dropped. GiftRewardChip later pays out to seats whose
        // income is above 0.
        if (field.hilightPlayerData[seat] is { } player)
            player.Income = chip;
        Open(fieldId)?.DoUpdateHilightPlayer();
    }

    public static void DoRemoveHilightPlayer(int fieldId, int seat)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        // Null marks the seat as empty, so the next player there inherits no income.
        field.hilightPlayerData[seat] = null;
        Open(fieldId)?.DoUpdateHilightPlayer();
    }

    /// <summary>
    /// ShowResult takes the difference of the two, so they must be stored before it runs: an income
    /// of 1500 on bets of 1000 is told as 500 won.
    /// </summary>
    public static void UpdatePlayerIncome(int fieldId, long income, long totalBetChip)
    {
        if (GetFieldData(fieldId) is not { } field)
            return;
        (field.playerIncome, field.totalPlayerBetChip) = (income, totalBetChip);
        Open(fieldId)?.DoUpdateHilightPlayer();
    }

    /// <summary>
    /// Replaces the whole list and does not call the scene.
    /// </summary>
    public static void DoGameMoveListBoxing(int fieldId, List<MoveData> moveList)
    {
        if (GetFieldData(fieldId) is { } field)
            field.MoveList = moveList;
    }
}
