/*
 * Lays a lamp and a line of text on a dark strip, and Say sets both in one call so that they can't
 * disagree.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A line before the ring, with a lamp: green while bets are taken.</summary>
public sealed class ArenaNotice : Component
{
    static readonly Surface Open = new() { Body = new SkiaSharp.SKColor(0x5f, 0xe0, 0x7a), Radius = -0.5f }, Closed = new() { Body = new SkiaSharp.SKColor(0xff, 0x7a, 0x6b), Radius = -0.5f };

    readonly Panel _lamp = new(Open);
    readonly DetectTextLang _text = new();

    protected override void Attached()
    {
        Node.Add(new Panel(ArenaLook.Notice));
        Node.Add(new Node("Lamp", Place.Left(12, 12, 13)) { _lamp });
        Node.Add(new Node("Text", Place.Inset(30, 0, 10, 0)) { new Label(Look.Text(15.5f, 700)), _text });
    }

    /// <summary>
    /// Only the lamp depends on the flag; the key is shown as given, so the caller must pick one
    /// that fits the state.
    /// </summary>
    public void Say(string key, bool open) => (_lamp.Material, _text.key_name) = (open ? Open : Closed, key);
}
