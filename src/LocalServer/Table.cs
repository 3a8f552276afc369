namespace Velmora.LocalServer;

public enum PlayGame { NINEK, HILO, POKDENG, TAOPUPLA, KANG, CHICKEN, BOXING }

/// <summary>What is fixed about a table. StakeIndex counts the game's stakes from the smallest; Mode is NineK's kind of room.</summary>
public sealed record Table(PlayGame Game, int StakeIndex, int Mode, long Cost, long Minimum, long Maximum, int SeatCount, int StartHand)
{
    /// <summary>What the client's own dialog proposes.</summary>
    public long UsualBuyIn => (Minimum + Maximum) / 2;
}
