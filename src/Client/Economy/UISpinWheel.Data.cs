using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Either form of the spin wheel: the lobby's and the small one at the tables.</summary>
public interface ISpinWheelScreen
{
    void SetData(string state, int spin, int res, int chip_step);

    /// <summary>The server has decided a spin.</summary>
    void SetResult(int res);
    void OnUpdateAccPay();
}

public partial class UISpinWheel
{
    /// <summary>"pending": a result waits to be accepted; "disable": no spinning.</summary>
    public static string State { get; private set; } = "";

    /// <summary>The tier, 1 to 6; above that all are done.</summary>
    public static int ChipState { get; private set; } = 1;

    /// <summary>Spins made in this tier, and the segment that the last one ended on, 0 for none.</summary>
    public static int Spin { get; private set; }
    public static int Result { get; private set; }

    /// <summary>The number of free spins may have changed.</summary>
    public static event Action? OnChangeRemainCount;

    public static void SetWheel(string state, int spin, int res, int chip_step)
    {
        (State, Spin, Result, ChipState) = (state, spin, res, chip_step);
        OnChangeRemainCount?.Invoke();
        Scene.Broadcast<ISpinWheelScreen>(wheel => wheel.SetData(state, spin, res, chip_step));
    }

    public static void SetWheelResult(int res)
    {
        Result = res;
        Scene.Broadcast<ISpinWheelScreen>(wheel => wheel.SetResult(res));
    }

    public static void Forget() => SetWheel("", 0, 0, 1);
}
