using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a phase or a result announces, on a plaque in the colour of whom it is about.</summary>
/// <param name="size">Of the letters.</param>
public sealed class Plaque(float size = 34) : Component
{
    readonly Picture _body = new(Resources.Sprite("UI/arena/plaque_red"));
    readonly DetectTextLang _text = new();
    readonly Label _label = new(Look.Title with { Size = size });

    public static Place Place(float x, float y, float size = 1) => Engine.Place.Centre(388 * size, 100 * size, x, y);

    protected override void Attached()
    {
        Node.Add(_body);
        Node.Add(new Node("Text", new Place(new(0.13f, 0.16f), new(0.87f, 0.64f), new(0.5f), default, default)) { _label, _text });
    }

    /// <param name="colour">"red", "blue" or "green".</param>
    public void Show(string colour, string key, params string[] args)
    {
        _body.Sprite = Resources.Sprite("UI/arena/plaque_" + colour);
        _text.Setarg(key, args);
    }
}
