using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How good the connection is. It greets the player once after each visit of the title screen.</summary>
public sealed class UIWifi : Component, IUpdate
{
    static readonly Sprite?[] _ListSprite = [.. Enumerable.Range(0, 4).Select(static i => Resources.Icon("signal" + i))];
    static readonly Surface Light = new() { Body = SKColors.Transparent, Radius = -0.5f, Glow = Look.GoldLight };

    readonly Picture _Img = new();

    public static bool ShowAnim { get; set; }

    protected override void Attached() => Node.Add(_Img);

    public void Update() => _Img.Sprite = _ListSprite[StepOf(GameNetwork.GetPing().GetSignalStrange())];

    public static int StepOf(float signal) => signal > 0.75f ? 3 : signal > 0.5f ? 2 : signal > 0.25f ? 1 : 0;

    public static void TryShowAnim()
    {
        if (!ShowAnim)
            return;
        ShowAnim = false;
        if (Scene.Name == "Lobby" && Scene.Find<UIWifi>() is { } icon)
            icon.After(0.5f, icon.DoAnim);
    }

    /// <summary>The sign jumps up in a light that fades.</summary>
    void DoAnim()
    {
        var light = new Node("WifiStart") { new Panel(Light) };
        Node.Add(light);
        light.ScaleTo(1.8f, 0.9f);
        light.FadeTo(0, 0.9f).Then(light.Remove);
        Node.Scale = new(1.4f);
        Node.ScaleTo(1, 0.6f).With(Eases.OutBack);
    }
}
