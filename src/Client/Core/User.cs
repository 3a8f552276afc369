using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The signed-in player. Every sign-in, also after a lost connection, makes a new one.</summary>
public sealed partial class User
{
    /// <summary>A player's record: the own one, another player's profile, or a row of a ranking.</summary>
    public sealed class UserEntry
    {
        public string LoginType = "";
        public int UserID;
        public string UserName = "", FirstName = "Guest", MiddleName = "", LastName = "User";
        public Sprite? Image;
        public long Chip;
        public int Gold;
        public int Level = 1, EXP, EXPMax = 10;
        public int Rank, Honor, GameWin;
        public long HighChip, HighWinChip;
        public int PlayCount, ScoreTong, ScoreStraightFlush, ScoreXian, ScoreStraight, ScoreFlush;
        public int TrophySilver, TrophyGold;
        public int Gift;
        public int FriendMax = 5, FriendCount;
        public int VIPLevel, VIPExp, VIPExpNextLevel, VIPWinExp, VIPWinExpMax;
        public int AccumulatePay;
        public int BotIdx;
        public int FirstNameChange;
        public string line_url = "";

        public List<InventoryData> Inv = [];

        /// <summary>What is worn, at most one thing for each slot.</summary>
        public List<EquipmentData> Equ = [];
        public Dictionary<int, bool> MutedUser = [];

        public bool newbieNotify = true, firstPurchaseNotify = true, hotdealNotify = true, chipFreeNotify;

        public bool isBindLorvanta { get; private set; }
        public bool isBindApple { get; private set; }
        public bool isBindLine { get; private set; }

        public void SetBindStatus(bool lorvanta, bool apple, bool line) =>
            (isBindLorvanta, isBindApple, isBindLine) = (lorvanta, apple, line);
    }

    public sealed class InventoryData
    {
        public int ItemID, Quantity;

        /// <summary>Local time; counts only for what is rented.</summary>
        public DateTime ExpireTime;
        public bool IsRent;
    }

    /// <summary>Item 0 means that the slot is empty.</summary>
    public sealed class EquipmentData
    {
        public int ItemID, Slot;
    }

    /// <summary>A row of the donation history or ranking. Its id has one byte on the wire: it finds nobody.</summary>
    public sealed class DonateData
    {
        public int user_id;
        public string login_type = "", username = "", line_url = "", first_name = "", last_name = "";
        public long chip;
        public string message = "", date = "";
    }

    public User(UserEntry record)
    {
        Data = record;
        MarkTutorial();
    }

    public UserEntry Data { get; }

    public Friend Friend { get; set; } = new();

    /// <summary>Somebody was muted or heard again.</summary>
    public event Action? OnUpdateMuteList;

    public void InvokeOnUpdateMuteList() => OnUpdateMuteList?.Invoke();
}
