using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The pig that fills with chips.</summary>
public sealed class PiggyBankData
{
    public long cur_chip, max_chip;

    /// <summary>Seconds until the pig ends.</summary>
    public float time;

    /// <summary>Chips that it gains in a second.</summary>
    public int cps;

    /// <summary>A daily payout that the player has not been shown yet.</summary>
    public bool daily_received;
    public long daily_chip;
}

/// <summary>The piggy-bank window.</summary>
public interface IPiggyBankWindow
{
    /// <summary>Chips, size of the pig and times.</summary>
    void UpdateObject();
    void ShowBreakEffect(long chip);
}

/// <summary>The pig on the lobby's button.</summary>
public interface IPiggyBankButton
{
    void PlayStateRecive(long chip);
}

public partial class PiggyBank
{
    /// <summary>None until the server has told.</summary>
    static PiggyBankData? _PiggyBankData;

    /// <summary>What the chips are multiplied with when the pig is broken.</summary>
    public static int PiggyMultiply { get; set; } = 1;

    public static PiggyBankData? Data => _PiggyBankData;

    public static void Forget() => _PiggyBankData = null;

    public static void NewPiggyBankData(PiggyBankData data)
    {
        _PiggyBankData = data;
        Scene.Find<IPiggyBankWindow>()?.UpdateObject();
    }

    public static void UpdatePiggyBank(long chip, long max_chip, float time)
    {
        if (_PiggyBankData is not { } pig)
            return;
        Scene.Find<IPiggyBankButton>()?.PlayStateRecive(chip - pig.cur_chip);
        (pig.cur_chip, pig.max_chip, pig.time) = (chip, max_chip, time);
        Scene.Find<IPiggyBankWindow>()?.UpdateObject();
    }

    public static void DailyReceiveData(long chip)
    {
        if (_PiggyBankData is { } pig)
            (pig.daily_received, pig.daily_chip) = (true, chip);
    }
}
