using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Buttons of which one bets an amount. Pressed first it opens a slider with steps and quick amounts, pressed again it sends what that
/// says. What can be bet, each game says.
/// </summary>
public abstract class RaisePanel : CmdPanel, IBack
{
    static readonly float[] Quick = [0.10f, 0.25f, 0.33f, 0.50f, 0.75f];
    static readonly Surface QuickBody = new() { Body = Look.Violet, Rim = Look.Gold, RimWidth = 2, Radius = 11, Gloss = 0.7f, Shadow = 2, ShadowDown = 2 };
    static readonly Surface Groove = new() { Body = new SKColor(0x0a, 0x05, 0x20), Rim = new SKColor(0x8f, 0x6a, 0xd8, 150), RimWidth = 1.5f, Radius = 7 };
    static readonly Surface Way = new() { Body = Gradient.Down((0, "#7dea8e"), (1, "#2fb457")), Radius = 5 };
    static readonly Surface AllInBody = new() { Body = Look.Gold, Radius = -0.32f, Gloss = 0.8f, Glow = new SKColor(0xff, 0xd7, 0x5e, 200) };

    readonly string _word;
    readonly Place _place;
    readonly Label[] _Raises = new Label[Quick.Length];
    readonly Node _AllIn = new("AllIn") { Active = false, Touchable = false };
    readonly Slider _SliderRaise;
    long _Raise = 1;
    float _scroll;
    double _pressedAt, _countedAt;

    /// <param name="word">What stands on the button, before the amount.</param>
    protected RaisePanel(string word, Place place)
    {
        (_word, _place) = (word, place);
        _BtnRaise = new(word, Look.Green, PressRaise, 26);
        _SliderRaise = new(changed: CalSliderRaise)
        {
            Handle = new("Handle", Place.Centre(42, 42)) { new Picture(Resources.Sprite("UI/chips/chip1")) },
            Filled = new("Filled") { new Panel(Way) },
        };
    }

    protected GoldButton _BtnRaise { get; }

    /// <summary>The slider with its buttons; hidden until the raise button is pressed.</summary>
    public Node UIRaise { get; } = new("UIRaise", Place.BottomRight(276, 351, 12, 78)) { Active = false };

    public long Raise => _Raise;
    public Slider Slider => _SliderRaise;

    // ---- what each game says

    /// <summary>The smallest amount and the largest, at this moment. The largest may be the smaller one: then there is no choice.</summary>
    protected abstract (long Min, long Max) Limits { get; }

    /// <summary>What the slider's place from 0 to 1 stands for.</summary>
    protected abstract long RaiseAt(float part);
    protected abstract long CalQuickRaise(float part);

    /// <summary>How far plus and minus go.</summary>
    protected abstract float Step { get; }

    /// <summary>It takes the player's last chip.</summary>
    protected abstract bool IsAll(long raise);

    /// <summary>More cannot be bet.</summary>
    protected virtual bool IsMost(long raise) => IsAll(raise);
    protected abstract void Send(long raise);

    /// <summary>The player has pressed a button that plays.</summary>
    protected abstract void Acts();
    protected virtual void Opened() { }
    protected virtual void Closed() { }
    protected virtual void Stepped() { }

    protected override void Attached()
    {
        Node.Add(UIRaise);
        Node.Add(new Node("Raise", _place) { _BtnRaise, _AllIn });
        _AllIn.Add(new Panel(AllInBody));
        _AllIn.Add(new Node("Text", Place.Inset(8, 0, 8, 0)) { new Label(Look.Text(25, 800, Look.OnGold)), new DetectTextLang("หมดหน้าตัก") });

        UIRaise.Add(new Panel(new Elbow()));
        // The corner beside them is somebody's seat.
        UIRaise.Add(new Node("Upright", Place.TopRight(Elbow.Wide, UIRaise.Height)) { new Block() });
        UIRaise.Add(new Node("Foot", Place.BottomBar(Elbow.Foot)) { new Block() });
        UIRaise.Add(new Node("Plus", Place.TopRight(34, 34, 9, 12)) { new GlossyButton(QuickBody, PlusButton) { Face = { new Node("Sign", Place.Inset(6, 6, 6, 6)) { new Picture(Resources.Icon("plus")) } } } });
        UIRaise.Add(new Node("Minus", Place.TopRight(34, 34, 9, 268)) { new GlossyButton(QuickBody, NegativeButton) { Face = { new Node("Sign", Place.Inset(6, 6, 6, 6)) { new Picture(Resources.Icon("minus")) } } } });
        UIRaise.Add(new Node("Slider", Place.TopRight(16, 173, 18, 69))
        {
            new Panel(Groove),
            new Node("Way", Place.Inset(3, 3, 3, 3)) { _SliderRaise.Filled! },
            _SliderRaise.Handle!,
            _SliderRaise,
        });
        for (var i = 0; i < Quick.Length; i++)
        {
            var part = Quick[i];
            _Raises[i] = new(Look.Text(18, 800)) { MinSize = 13 };
            // Two beside the minus, three below it.
            UIRaise.Add(new Node("Quick" + (i + 1), i < 2 ? Place.BottomLeft(105, 36, 7 + i * 111, 48) : Place.BottomLeft(84, 36, 7 + (i - 2) * 89, 7))
            {
                new GlossyButton(QuickBody, () => QuickRaise(part)) { Face = { new Node("Text", Place.Inset(8, 0, 8, 0)) { _Raises[i] } } },
            });
        }
    }

    protected override void Shown()
    {
        base.Shown();
        ShowRaise("");
    }

    /// <summary>An amount that is being chosen stays as far as it can still be bet.</summary>
    public override void Offer()
    {
        if (!UIRaise.Active)
            return;
        var (min, max) = Limits;
        if (max < min)
        {
            Back();
            return;
        }
        SetQuickButton();
        _SliderRaise.SetSilently(PartOf(_Raise));
        _scroll = _SliderRaise.Value;
        Choose(Math.Clamp(_Raise, min, max));
    }

    protected static void Sound(SoundManager.SoundType sound) => Game.GetSoundManager().playAudioClip(sound);

    /// <summary>A quick series of presses opens the slider and bets nothing: nobody has seen the amount yet. Who goes on for two seconds has.</summary>
    void PressRaise()
    {
        var counts = !UIRaise.Active || Clock.FrameBegan - _pressedAt >= Input.SlowDoubleClick || Clock.FrameBegan - _countedAt >= 2;
        _pressedAt = Clock.Time;
        if (!counts)
            return;
        _countedAt = Clock.Time;
        SendRaise();
    }

    public void SendRaise()
    {
        Sound(SoundManager.SoundType.CLICK);
        if (UIRaise.Active)
        {
            Send(_Raise);
        }
        else
        {
            SetQuickButton();
            UIRaise.Active = true;
            UIRaise.Opacity = 0;
            UIRaise.FadeTo(1, 0.2f);
            SliderRaiseStart();
            Opened();
        }
        Acts();
    }

    /// <summary>The slider closes, and nothing is bet.</summary>
    public bool Back()
    {
        if (!UIRaise.Active)
            return false;
        Sound(SoundManager.SoundType.CLICK_BACK);
        UIRaise.Active = _AllIn.Active = false;
        ShowRaise("");
        Closed();
        return true;
    }

    void SetQuickButton()
    {
        if (Limits.Max < Limits.Min)
            return;
        for (var i = 0; i < Quick.Length; i++)
            _Raises[i].Text = Helper.ChipText(RaiseAt(PartOf(CalQuickRaise(Quick[i]))));
    }

    void SliderRaiseStart()
    {
        _Raise = Limits.Min;
        _scroll = 0;
        _SliderRaise.SetSilently(0);
        ShowRaise($"{_Raise:n0}");
    }

    void ShowRaise(string amount) => _BtnRaise.Text.Text = amount.Length > 0 ? $"{LangDB._T(_word)} {amount}" : LangDB._T(_word);

    void CalSliderRaise(float value)
    {
        Sound(value > _scroll ? SoundManager.SoundType.CHIP_STEP_UP : SoundManager.SoundType.CHIP_STEP_DOWN);
        _scroll = value;
        _pressedAt = double.NegativeInfinity;   // who chooses an amount sees it
        Choose(RaiseAt(value));
        if (IsMost(_Raise))
            Sound(SoundManager.SoundType.CHIP_STEP_MAX);
    }

    void Choose(long raise)
    {
        _Raise = raise;
        var all = IsAll(raise);
        if (!all)
            ShowRaise($"{raise:n0}");
        if (_AllIn.Active == all)
            return;
        _AllIn.Active = all;
        _AllIn.StopMotion();
        _AllIn.Scale = new(0.8f);
        _AllIn.ScaleTo(1, 0.3f).With(Eases.OutBack);
    }

    void QuickRaise(float part)
    {
        SetSliderRaise(CalQuickRaise(part));
        SendRaise();
    }

    public void PlusButton() => StepBy(Step);
    public void NegativeButton() => StepBy(-Step);

    void StepBy(float step)
    {
        Sound(SoundManager.SoundType.CLICK);
        SetSliderRaise(_Raise + step);
        _BtnRaise.Face.ShakeScale(0.06f, 0.3f);
        Stepped();
    }

    void SetSliderRaise(float raise) => _SliderRaise.Value = PartOf(raise);

    /// <summary>Where on the slider an amount stands, or the nearest to it that can be bet.</summary>
    float PartOf(float raise)
    {
        var (min, max) = ((float)Limits.Min, (float)Limits.Max);
        return max > min ? (Math.Clamp(raise, min, max) - min) / (max - min) : _SliderRaise.Value;
    }

    /// <summary>A narrow panel up the right edge that turns to the left at its foot.</summary>
    sealed class Elbow : Material
    {
        public const float Wide = 52, Foot = 91;
        const float Round = 14;

        public override float Margin => 12;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            using var upright = new SKPathBuilder();
            upright.AddRoundRect(new SKRoundRect(new(box.Right - Wide, box.Top, box.Right, box.Bottom), Round + 8));
            using var foot = new SKPathBuilder();
            foot.AddRoundRect(new SKRoundRect(new(box.Left, box.Bottom - Foot, box.Right, box.Bottom), Round));
            using var a = upright.Detach();
            using var b = foot.Detach();
            using var shape = a.Op(b, SKPathOp.Union);
            using var paint = new SKPaint { IsAntialias = true };
            using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4))
            {
                (paint.MaskFilter, paint.Color) = (blur, new(0, 0, 0, 130));
                canvas.DrawPath(shape, paint);
                paint.MaskFilter = null;
            }
            paint.Color = new(0x16, 0x0c, 0x36, 235);
            canvas.DrawPath(shape, paint);
            using var gold = Look.Gold.Shader(box);
            (paint.Style, paint.StrokeWidth, paint.Color, paint.Shader) = (SKPaintStyle.Stroke, 2, SKColors.Black, gold);
            canvas.DrawPath(shape, paint);
        }
    }
}
