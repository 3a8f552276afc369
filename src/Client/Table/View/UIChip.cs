/*
 * Text and pill hang under one node whose width follows the text. Setting the text measures it
 * anew and resizes that node, and the pill, inset by a negative margin, stretches along.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The amount below a pile of chips: a dark pill as wide as its text.</summary>
public sealed class UIChip : Component
{
    static readonly Surface Pill = new() { Body = Gradient.Down((0, "#d9140a2e"), (1, "#e60e0624")), Radius = -0.5f };

    static readonly Surface Own = Pill.With(rim: Look.Gold);

    readonly Panel _pill = new(Pill);
    readonly Label _text = new(Look.Text(16, 800, Look.Amount) with { EvenDigits = true }) { BestFit = false };

    public static Node Make(string name, string text = "", float x = 0, float y = 0)
    {
        var chip = new UIChip();
        // The chip joins its node before the text is set, because the setter resizes that node.
        var node = new Node(name, Place.Centre(40, 26, x, y)) { chip };
        chip.Text = text;
        return node;
    }

    public string Text
    {
        get => _text.Text;
        set
        {
            _text.Text = value;
            UpdateWidth();
        }
    }

    /// <summary>The own amount has a golden rim.</summary>
    public bool IsOwn { set => _pill.Material = value ? Own : Pill; }

    protected override void Attached()
    {
        Node.Add(new Node("Pill", Place.Inset(-6, 1, -6, 1)) { _pill });
        Node.Add(new Node("Text") { _text });
    }

    /// <summary>
    /// A text 40 wide gives a node of 48 and, with 6 more at either side, a pill of 60.
    /// </summary>
    public void UpdateWidth() => Node.Resize(new(_text.TextWidth + 8, 26));
}
