using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A pill with a box to tick.</summary>
public sealed class Choice : Toggle
{
    static readonly Surface Plain = Look.Pill, Chosen = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.8f, Shadow = 5 };
    static readonly Surface Box = new() { Body = Look.Dark, Rim = Look.Gold, RimWidth = 2, Radius = 8 };

    readonly Panel _panel = new(Plain);
    readonly Node _tick = new("Tick", Place.Inset(2, 2, 2, 2)) { new Picture(Resources.Icon("check")) };

    public Label Text { get; }

    readonly string _text;

    public Choice(string text, Action<Choice> changed)
    {
        _text = text;
        Text = new(Look.Text(19, 800, Look.Quiet), text);
        Rests = true;
        Changed += _ => changed(this);
        Switched += _ => Refresh();
    }

    protected override void Attached()
    {
        Node.Add(_panel);
        Node.Add(new Node("Box", Place.Left(28, 28, 11)) { new Panel(Box), _tick });
        Node.Add(new Node("Text", Place.Inset(44, 0, 14, 0)) { Text, new Word(_text) });
        Refresh();
    }

    /// <summary>It fades in until it takes a press.</summary>
    protected override void Shown()
    {
        if (PressableAfter == 0)
            return;
        Node.Opacity = 0.4f;
        Node.FadeTo(1, PressableAfter).With(Eases.InCubic);
    }

    void Refresh()
    {
        _panel.Material = On ? Chosen : Plain;
        Text.Colour = On ? Look.OnGold : Look.Quiet;
        _tick.Active = On;
    }
}
