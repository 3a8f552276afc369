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

    void Fit() => Node.Scale = new(MathF.Min(Backdrop.Growth, most));
}
