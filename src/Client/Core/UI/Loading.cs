/*
 * Shows that something is being waited for, as a full-screen block or as a small sign. UILoading
 * keeps one node, made through Templates at the first Show, and afterwards switches it on and off.
 * Both signs draw their dots with Spinner, whose Update works out strength and turn from the clock
 * before Draw uses them.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The full-screen sign that something is being waited for, above everything else.</summary>
public static class UILoading
{
    static Node? ui;

    public static bool IsShown => ui is { Gone: false, Active: true };

    public static void Show()
    {
        // A node that has since been removed is replaced. If the path makes nothing, ui stays null
        // and Show has no effect.
        if (ui is null or { Gone: true })
            ui = Templates.Make("Prefabs/UI/UIWait") is { } node ? Scene.Add(node) : null;
        if (ui is not null)
            (ui.Active, ui.Order) = (true, Layer.Loading);
    }

    public static void Hide()
    {
        if (ui is { Gone: false })
            ui.Active = false;
    }

    /// <summary>
    /// The block works from the start, while the veil waits as long as the spinner does, so a short
    /// wait holds touches without a flicker.
    /// </summary>
    public static Node Template() => new("UIWait")
    {
        new Block(),
        new Holds(),
        new Node("Veil") { new Veil(after: Spinner.Patience) },
        new Node("Spinner", Place.Centre(96, 96)) { new Spinner() },
    };

    /// <summary>The back key doesn't reach what is behind either.</summary>
    sealed class Holds : Component, IBack
    {
        bool IBack.Back() => true;
    }
}

/// <summary>Golden dots that run round. What comes at once needs none: they appear after a moment.</summary>
public sealed class Spinner : Drawing, IUpdate
{
    public const float Patience = 0.3f;
    const float FadeIn = 0.15f;
    const int Dots = 10;

    readonly SKPaint _paint = new() { IsAntialias = true };
    double _since;
    float _turn, _strength;

    /// <summary>
    /// The delay starts anew each time the sign is shown.
    /// </summary>
    protected override void Shown() => (_since, _strength) = (Clock.Time, 0);

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        opacity *= _strength;
        for (var i = 0; i < Dots; i++)
        {
            var (sin, cos) = MathF.SinCos(i / (float)Dots * MathF.Tau);
            // Adding 1 keeps the remainder from going negative: dot 3 at turn 0.5 gives 0.8, hence
            // an alpha factor of about 0.68. The dot the turn has just reached is faintest, the
            // one before it brightest.
            var fresh = (i / (float)Dots - _turn + 1) % 1;
            _paint.Color = Look.GoldLight.WithAlpha((byte)(255 * opacity * (0.12f + 0.88f * fresh * fresh)));
            canvas.DrawCircle(box.MidX + sin * box.Width * 0.4f, box.MidY - cos * box.Width * 0.4f, box.Width * (0.045f + 0.04f * fresh), _paint);
        }
    }

    public void Update()
    {
        // Zero until 0.3 s, half at 0.375 s, full from 0.45 s on.
        Set(ref _strength, (float)Math.Clamp((Clock.Time - _since - Patience) / FadeIn, 0, 1));
        if (_strength > 0)
            Set(ref _turn, (float)(Clock.Time * 1.1 % 1));
    }

    protected override void Destroyed() => _paint.Dispose();
}

/// <summary>The small sign that the driver holds for requests that join a room.</summary>
public sealed class CanvasMiniLoading : Component
{
    readonly float _deleyStart = 0.5f, _durationShow = 1;

    public static Node Template() => new("CanvasMiniLoading") { new CanvasMiniLoading(), new Node("Spinner", Place.Centre(64, 64)) { new Spinner() } };

    public void DoShow(Action? action, bool auto_hide) => action?.Invoke();

    public void DoHide() => Node.Active = false;

    /// <summary>
    /// Waits half a second, then runs the action; with auto_hide the sign goes a second later,
    /// otherwise it stays until DoHide is called.
    /// </summary>
    public IEnumerable<Wait> DoActionAndClose(Action? action, bool auto_hide)
    {
        yield return Wait.Seconds(_deleyStart);
        action?.Invoke();
        if (!auto_hide)
            yield break;
        yield return Wait.Seconds(_durationShow);
        DoHide();
    }
}
