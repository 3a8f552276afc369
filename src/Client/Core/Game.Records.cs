namespace Velmora.Client;

public static partial class Game
{
    /// <summary>A seat's hand: card codes 0 to 51, 52 for a back, and the hand's kind as the server numbers it.</summary>
    public sealed class CardInfo
    {
        public List<int> Cards = [];
        public int CardType;
    }

    public sealed class RewardInfo
    {
        public int Seat;
        public long Chip;
    }

    public sealed class TournamentConfig
    {
        public int tour_id, tour_max, tour_strike_chip;
    }

    public sealed class TournamentInfo
    {
        public int id, next_tong, round_progress;
    }

    public sealed class TournamentData
    {
        public int ID, Win, End;
    }

    public enum HotChipType { SMALL, BIG, MAX }

    /// <summary>The running hot deal. Mode 0: none; 1: three deals; 2: three deals with names; 3: nine tiles.</summary>
    public sealed class HotChipData
    {
        public Dictionary<string, int> dealNameList = [];
        public List<int> dealHotList = [];
        public int deal1, deal2, deal3, time, remainPurchase;
        public List<int> purchasedIndex = [];
        public int mode;

        /// <summary>When the server said how many seconds were left.</summary>
        public double Told = Engine.Clock.Now;
        public float Left => Math.Max(0, time - (float)(Engine.Clock.Now - Told));

        /// <summary>Paid for since then: slots, or tiles.</summary>
        public readonly HashSet<int> Bought = [];
    }
}
