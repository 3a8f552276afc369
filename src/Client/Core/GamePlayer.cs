using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Players as a table or an arena sees them.</summary>
public static class GamePlayer
{
    public enum GamePlayerStatus { WAIT, PLAY, FOLD }

    /// <summary>One seated player at a card or dice table.</summary>
    public sealed class GamePlayerData
    {
        public int UserID;

        /// <summary>The account name; for Facebook players the id that their picture is found by.</summary>
        public string UserName = "";
        public string FirstName = "", LastName = "";
        public Sprite? Image;
        public long Chip;
        public GamePlayerStatus Status;

        /// <summary>The hand, none until cards are dealt.</summary>
        public Game.CardInfo? Cards;

        /// <summary>Which of the cards lie face up; made anew with every hand.</summary>
        public bool[] CardShowBackup = new bool[3];
        public bool HasOpened(int card) => card < CardShowBackup.Length && CardShowBackup[card];

        public string LoginType = "";
        public int LastEffect;

        /// <summary>0 for a person, else the look of a computer player.</summary>
        public int BotIdx;
        public List<User.EquipmentData> ListEquip = [];
        public string LineUrl = "";
        public int Vip;
    }

    /// <summary>A player in the chicken arena.</summary>
    public sealed class GameChickenPlayerData
    {
        public int Seat;
        public string LoginMode = "";
        public int UserID;
        public string UserName = "", FirstName = "", MiddleName = "", LastName = "";
        public long UserChip;
        public int UserLevel;
        public Sprite? Image;

        /// <summary>-1 when the server gave none.</summary>
        public long Income = -1;
        public List<User.EquipmentData> ListEquip = [];
        public int Vip;
        public string LineUrl = "";
    }
}
