using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Either form of the spin wheel: the lobby's and the small one at the tables.</summary>
public interface ISpinWheelScreen
{
    /// <summary>The server has told something new, or money was paid.</summary>
    void Show();
}

// What the wheel pays, and how far the player is. Money paid in the shop opens a tier, each tier brings a free spin.
public partial class UISpinWheel
{
    public const int CHIP_STEP_MAX = 6;
    const int PLUS_SPIN = 2, DIVIDE_SPIN = 3;
    const string Pending = "pending", Disable = "disable";
    const double AnswerSeconds = 5;

    /// <summary>By tier: the money (in baht) that opens it, and the chips that the wheel multiplies.</summary>
    public static readonly int[] ACCPAY_RATE = [0, 50, 300, 700, 1500, 4000, 8900];
    public static readonly long[] CHIP_RETURN = [0, 1_000_000, 12_000_000, 70_000_000, 375_000_000, 2_000_000_000, 7_120_000_000];

    /// <summary>By segment, 0 for none.</summary>
    public static readonly int[] MULT_RATE = [0, 2, 4, 6, 8, 2, 4, 6, 10];

    /// <summary>"pending": a result waits to be accepted; "disable": it stands there, and nothing can be done.</summary>
    public static string State { get; private set; } = "";

    /// <summary>The tier, 1 to 6; above that all are done.</summary>
    public static int ChipState { get; private set; } = 1;

    /// <summary>Spins made in this tier, and the segment that the last one ended on.</summary>
    public static int Spin { get; private set; }
    public static int Result { get; private set; }

    /// <summary>The server has decided the spin that was sent last.</summary>
    public static bool Answered { get; private set; }

    /// <summary>The prize was accepted, and the server has not told yet what comes next.</summary>
    public static bool Taken { get; private set; }

    /// <summary>The number of free spins may have changed.</summary>
    public static event Action? OnChangeRemainCount;

    public static void SetData(string state, int spin, int res, int chip_step)
    {
        // After a lost line it may be told here what became of a spin.
        Answered |= state == Pending && spin > Spin;
        (State, Spin, Result, ChipState, Taken) = (state, spin, res, chip_step, false);
        Tell();
    }

    public static void SetResult(int res)
    {
        (State, Spin, Result, Answered, Taken) = (Pending, Spin + 1, res, true, false);
        Tell();
    }

    internal static void Tell()
    {
        OnChangeRemainCount?.Invoke();
        Scene.Broadcast<ISpinWheelScreen>(static wheel => wheel.Show());
    }

    public static void Forget()
    {
        SetData("", 0, 0, 1);
        Answered = false;
    }

    // ---- what follows from it

    public static bool AllDone => ChipState > CHIP_STEP_MAX;

    /// <summary>The money for this tier was paid.</summary>
    public static bool Reached => ChipState is >= 1 and <= CHIP_STEP_MAX && Game.Me.AccumulatePay >= ACCPAY_RATE[ChipState];

    /// <summary>What is missing for this tier's spin.</summary>
    public static int Missing => AllDone ? 0 : ACCPAY_RATE[ChipState] - Game.Me.AccumulatePay;

    public static bool IsPending => !AllDone && State == Pending;
    public static bool IsDisabled => !AllDone && State == Disable;

    /// <summary>The segment, whatever the server says it is.</summary>
    public static int Segment => Result < MULT_RATE.Length ? Result : 0;

    /// <summary>The prize that waits.</summary>
    public static long rechip => IsPending || IsDisabled ? CHIP_RETURN[ChipState] * MULT_RATE[Segment] : 0;

    /// <summary>What the next spin costs: the first one of a tier is free, and every three cost one more.</summary>
    public static int Gold => IsPending || IsDisabled ? (Spin + PLUS_SPIN) / DIVIDE_SPIN : 0;

    /// <summary>Free spins that are left.</summary>
    public static int remainCount
    {
        get
        {
            var open = 0;
            for (var tier = Math.Max(ChipState, 1); tier <= CHIP_STEP_MAX; tier++)
                if (Game.Me.AccumulatePay >= ACCPAY_RATE[tier])
                    open++;
            return Math.Max(0, State == Pending ? open - 1 : open);
        }
    }

    // ---- what players do

    public static void Ask() => GameNetwork.Line?.RequestProgessiveIapSpinWheel();

    /// <summary>False: it costs more gold than the player has, or there is no connection.</summary>
    public static bool SendSpin()
    {
        if (Game.Me.Gold < Gold)
        {
            Game.ShowDialog("จำนวนโกลด์ของคุณไม่พอ ต้องการเพิ่มโกลด์ไหมคะ", static () => UIShop.Open(Const.MODE_SHOP_GOLD), type: UIDialog.Type.OK_CANCEL);
            return false;
        }
        if (GameNetwork.Line is not { } line)
            return false;
        Answered = false;
        line.SendProgessiveIapSpinWheel(Gold);
        Qel.FirebaseAT.LogEvent("progressive_iap_spin");
        return true;
    }

    /// <summary>A wheel has come to rest. If nobody has said on what, the server is asked, and the player is told when there is no prize.</summary>
    internal static void EndSpin()
    {
        if (Answered)
            return;
        Ask();
        Routine.Start(WaitForWord());

        static IEnumerable<Wait> WaitForWord()
        {
            var (told, late) = (false, Clock.Now + AnswerSeconds);
            OnChangeRemainCount += Told;
            yield return Wait.Until(() => told || Clock.Now > late);
            OnChangeRemainCount -= Told;
            if (!Answered)
                Game.ShowNotify(LangDB._T("ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้ กรุณาลองใหม่"));

            void Told() => told = true;
        }
    }

    /// <summary>Takes the prize. What comes next the server tells at once. 0: there is no connection, or no prize.</summary>
    public static long SendAccept()
    {
        var chips = rechip;
        if (chips == 0 || GameNetwork.Line is not { } line)
            return 0;
        line.SendProgessiveIapAcceptChip(chips);
        line.RequestProgessiveIapSpinWheel();
        Taken = true;
        Qel.FirebaseAT.LogEvent("progressive_iap_acceptchip");
        return chips;
    }
}
