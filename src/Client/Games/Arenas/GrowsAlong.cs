using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What belongs to a backdrop grows with it in high windows, but not beyond their width.</summary>
public sealed class GrowsAlong(float most = float.MaxValue) : Component
{
    protected override void Created()
    {
        Screen.Resized += Fit;
        Fit();
    }

    protected override void Destroyed() => Screen.Resized -= Fit;

    public static float By(float most) => MathF.Min(Backdrop.Growth, most);

    void Fit() => Node.Scale = new(By(most));
}
