/*
 * Calls that tell a boxing screen of phases, bets, health and results, by field where it matters,
 * on top of those of IArenaScreen.
 */
namespace Velmora.Client;

public interface IBoxingScreen : IArenaScreen
{
    void DoStart(int fieldId, float fullTime, float waitTime);
    void DoPlay(int fieldId, float fullTime, float remainTime);
    void CaptureBoxer();
    void DoUpdateBoxingData();
    void DoUpdateHP();
    void UpdateBetPool();
    void PlayerBet(int userId, int fieldId, long betChip, Side betColor);
    void UpdatePlayerChip();
    void DoUpdateHilightPlayer();
    void ShowResult(int fieldId, Side winColor);
}
