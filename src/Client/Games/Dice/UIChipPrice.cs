using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own total on a field, in a dark pill as wide as its text.</summary>
public sealed class UIChipPrice : Component
{
    static readonly Surface Pill = new() { Body = new SKColor(0x0c, 0x05, 0x20, 240), Rim = Look.Amount, RimWidth = 1.5f, Radius = -0.5f };

    readonly Label _Text = new(Look.Text(14.5f, 800, Look.Amount) with { EvenDigits = true }) { BestFit = false };
    long _TotalChip;

    protected override void Attached()
    {
        Node.Add(new Panel(Pill));
        Node.Add(new Node("Text") { _Text });
        Node.Active = false;
    }

    public void TangChip(long chip)
    {
        _TotalChip += chip;
        _Text.Text = Helper.ChipText(_TotalChip);
        Node.Width = _Text.TextWidth + 17;
        Node.Active = true;
        Beat();
    }

    public void Beat()
    {
        Node.Scale = new(1.3f);
        Node.ScaleTo(1, 0.35f).With(Eases.OutCubic);
    }

    public void Clear()
    {
        _TotalChip = 0;
        Node.Active = false;
    }

    /// <summary>A picture of it that can fly, above where it was; here it is gone.</summary>
    public Node? Take(Node above)
    {
        if (!Node.Active)
            return null;
        var flies = new Node("UIChip", Place.Centre(Node.Width, Node.Height)) { new Panel(Pill), new Node("Text") { new Label(_Text.Style, _Text.Text) { BestFit = false } } };
        above.Add(flies);
        flies.ScreenPosition = Node.ScreenPosition;
        Clear();
        return flies;
    }
}
