using System.Globalization;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The player's tickets on one number in one draw. A draw is named by its time in Unix seconds.</summary>
public sealed class LottoBuyHistory
{
    public int number, amount, round;

    /// <summary>The prize was collected.</summary>
    public bool recieved;
    public bool win;

    /// <summary>Just bought, and not shown yet.</summary>
    public bool newbuy;
}

/// <summary>A past draw.</summary>
public sealed class LottoRewardHistory
{
    public int round, number;
}

public sealed class LottoTopUser
{
    public string login_type = "", username = "", line_url = "", first_name = "", last_name = "";
    public long total_chip;
}

/// <summary>The lotto screen.</summary>
public interface ILottoScreen
{
    void OnUpdateBuyHistory();
    void OnUpdateRewardHistory();
    void ShowConfirmBuy(int number, int amount, long chip);
    void BuyComplete(int number, int amount);
    void ShowConfirmRecieve(int number, int amount, long chip, int round);
    void ShowRecieveComplete(long chip);

    /// <summary>The server has said something else, perhaps in place of a price: the same can be asked again at once.</summary>
    void Refused();
}

// What the server has told of the lotto, whether or not its window is open.
public partial class UILotto
{
    /// <summary>The draw that comes next, and until when tickets for it are sold.</summary>
    public static int currentRound, canBuyUntil;

    /// <summary>The running draw's number so far, and when the next one comes.</summary>
    public static int _CurrentNumber, _RefreshTime;
    public static List<int> popular_number = [];
    public static List<LottoTopUser> _TopPlayer = [];

    /// <summary>What was just bought stands in front until the server sends them anew.</summary>
    public static List<LottoBuyHistory> _LottoBuyHistory = [];
    public static List<LottoRewardHistory> _LottoRewardHistory = [];

    /// <summary>The player wants to be told about draws.</summary>
    public static bool Recv_Noti = true;

    public static event Action? OnUpdateRecommendedNumber;

    /// <summary>Tickets bought for the draw that comes next.</summary>
    static long _BuyCount => _LottoBuyHistory.Where(static ticket => ticket.round == currentRound).Sum(static ticket => (long)ticket.amount);

    public static void UpdateBuyHistory(List<LottoBuyHistory> history)
    {
        _LottoBuyHistory = history;
        Scene.Find<ILottoScreen>()?.OnUpdateBuyHistory();
    }

    public static void UpdateRewardHistory(int round, int until, List<LottoRewardHistory> history, bool recv_noti)
    {
        (currentRound, canBuyUntil, _LottoRewardHistory, Recv_Noti) = (round, until, history, recv_noti);
        Scene.Find<ILottoScreen>()?.OnUpdateRewardHistory();
    }

    public static void UpdateRecommendedNumber(List<int> popular, int currentNumber, int nextTime, List<LottoTopUser> top_player)
    {
        (popular_number, _CurrentNumber, _RefreshTime, _TopPlayer) = (popular, currentNumber, nextTime, top_player);
        OnUpdateRecommendedNumber?.Invoke();
    }

    /// <summary>The tickets. The draws are the same for everybody.</summary>
    public static void Forget() => (_LottoBuyHistory, Recv_Noti) = ([], true);

    /// <summary>The day of a draw, where the player is.</summary>
    public static string DateOf(int round) => LocalTime(round, "dd/MM/yyyy");

    static string LocalTime(int moment, string format) => DateTimeOffset.FromUnixTimeSeconds(moment).LocalDateTime.ToString(format, CultureInfo.InvariantCulture);

    public static string TitleOf(int round) => string.Format(LangDB._T("งวดประจำวันที่ {0}/{1}/{2}"), (object[])DateOf(round).Split('/'));
}
