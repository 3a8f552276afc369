namespace Velmora.Client;

// The panel in which the own cards are squeezed open.
public abstract partial class CardScene
{
    partial void CloseSqueeze() => Close(_CanvasLoonCard);
    protected override void EndSqueeze() => HideLoonCardUI();
}
