using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The pig that fills with chips.</summary>
public sealed class PiggyBankData
{
    public long cur_chip, max_chip;

    /// <summary>Seconds until the pig ends.</summary>
    public float time;

    /// <summary>The moment for which chips and time are.</summary>
    public double Counted = Clock.Now;

    /// <summary>Chips that it gains in a second.</summary>
    public int cps;

    /// <summary>A daily payout that the player has not been shown yet.</summary>
    public bool daily_received;
    public long daily_chip;

    public bool Full => max_chip > 0 && cur_chip >= max_chip;
}

/// <summary>The piggy-bank window.</summary>
public interface IPiggyBankWindow
{
    void ShowBreakEffect(long chip);
}

/// <summary>The pig on the lobby's button.</summary>
public interface IPiggyBankButton
{
    void PlayStateRecive(long chip);
    void PigFull(bool full);
}

// What the server says of the pig, wherever the player is.
public partial class PiggyBank
{
    enum PiggybankTier { NONE, LOW, MID, Q_MID, HIGH }

    const long PIGGYBANK_LOW = 282_250_000, PIGGYBANK_MID = 564_500_000, PIGGYBANK_HIGH = 846_750_000;
    const string EndKey = "PiggybankCurrent";

    /// <summary>None until the server has told.</summary>
    static PiggyBankData? _PiggyBankData;

    /// <summary>The window of this lobby, once it has been shown. Until then nothing is told about the pig.</summary>
    static PiggyBank? _UIPiggyBank;
    static PiggybankTier _State;

    /// <summary>What was in a pig that nobody has seen breaking yet.</summary>
    static long _broken;

    /// <summary>What the chips are multiplied with when the pig is broken.</summary>
    public static int PiggyMultiply { get; set; } = 1;

    public static PiggyBankData? Data => _PiggyBankData;

    internal static void Forget() => (_PiggyBankData, PiggyMultiply, _broken) = (null, 1, 0);

    /// <summary>The server has paid. It is seen in the window, now or when that opens next.</summary>
    public static void Broke(long chip)
    {
        _broken = chip;
        Scene.Find<IPiggyBankWindow>()?.ShowBreakEffect(chip);
    }

    public static void NewPiggyBankData(PiggyBankData data) => _PiggyBankData = data;

    public static void UpdatePiggyBank(long chip, long max_chip, float time)
    {
        if (_PiggyBankData is not { } pig)
            return;
        var button = Scene.Find<IPiggyBankButton>();
        button?.PlayStateRecive(chip - pig.cur_chip);
        (pig.cur_chip, pig.max_chip, pig.time, pig.Counted) = (chip, max_chip, time, Clock.Now);
        if (_UIPiggyBank is not { Gone: false })
            return;
        button?.PigFull(pig.Full);
        var end = Clock.Local.AddSeconds(time);
        if (Moments.Of(EndKey) is not { } known)
        {
            Moments.Keep(EndKey, end);
        }
        else if ((end - known).TotalSeconds >= 1)
        {
            Moments.Keep(EndKey, end);
            FirebaseAT.LogEvent("piggybank_create");
        }
        ReportTier(chip);
    }

    /// <summary>How much players leave in their pigs.</summary>
    static void ReportTier(long chip)
    {
        var (tier, text) = chip switch
        {
            <= PIGGYBANK_LOW => (PiggybankTier.LOW, $"0 - {PIGGYBANK_LOW}"),
            <= PIGGYBANK_MID => (PiggybankTier.MID, $"{PIGGYBANK_LOW} - {PIGGYBANK_MID}"),
            <= PIGGYBANK_HIGH => (PiggybankTier.Q_MID, $"{PIGGYBANK_MID} - {PIGGYBANK_HIGH}"),
            _ => (PiggybankTier.HIGH, $"{PIGGYBANK_HIGH} +"),
        };
        if (tier == _State)
            return;
        _State = tier;
        FirebaseAT.SetUserProperty("piggybank_chip", text);
    }

    public static void DailyReceiveData(long chip)
    {
        if (_PiggyBankData is { } pig)
            (pig.daily_received, pig.daily_chip) = (true, chip);
    }

    /// <summary>What came in since yesterday falls into the pig on the lobby's button: for who has just closed the login calendar.</summary>
    public static void DoDailyReceive()
    {
        if (_PiggyBankData is not { daily_received: true } pig)
            return;
        Scene.Find<IPiggyBankButton>()?.PlayStateRecive(pig.daily_chip);
        (pig.daily_received, pig.daily_chip) = (false, 0);
    }

    /// <summary>Hours, minutes and seconds; whole days are told apart.</summary>
    public static string GetTimeText()
    {
        var left = (long)Math.Max(0, _PiggyBankData?.time ?? 0);
        return $"{left / 3_600 % 24:00}:{left / 60 % 60:00}:{left % 60:00}";
    }
}
