using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The own turn: fold, check or call, raise. The raise button opens the slider first, and sends what it says when it is pressed again.
/// </summary>
public sealed class UIPlayCmd : CmdPanel
{
    const float Step = 10;

    static readonly float[] Quick = [0.10f, 0.25f, 0.33f, 0.50f, 0.75f];
    static readonly Surface QuickBody = new() { Body = Look.Violet, Rim = Look.Gold, RimWidth = 2, Radius = 11, Gloss = 0.7f, Shadow = 2, ShadowDown = 2 };
    static readonly Surface Groove = new() { Body = new SKColor(0x0a, 0x05, 0x20), Rim = new SKColor(0x8f, 0x6a, 0xd8, 150), RimWidth = 1.5f, Radius = 7 };
    static readonly Surface Way = new() { Body = Gradient.Down((0, "#7dea8e"), (1, "#2fb457")), Radius = 5 };
    static readonly Surface AllInBody = new() { Body = Look.Gold, Radius = -0.32f, Gloss = 0.8f, Glow = new SKColor(0xff, 0xd7, 0x5e, 200) };

    readonly GoldButton _ButtonFold, _ButtonCheck, _ButtonCall, _BtnRaise;
    readonly Node _check, _call;
    readonly Label[] _Raises = new Label[Quick.Length];
    readonly Node _AllIn = new("AllIn") { Active = false, Touchable = false };
    readonly Slider _SliderRaise;
    long _Raise = 1;
    float _scroll;

    public UIPlayCmd()
    {
        _ButtonFold = new("หมอบ", Look.Red, SendFold, 26);
        _ButtonCheck = new("ผ่าน", Look.Blue, SendCheck, 26);
        _ButtonCall = new("ตาม", Look.Blue, SendCall, 26);
        _BtnRaise = new("เพิ่ม", Look.Green, SendRaise, 26);
        _check = new("Check", Place.BottomRight(166, 56, 231, 12)) { _ButtonCheck };
        _call = new("Call", Place.BottomRight(166, 56, 231, 12)) { _ButtonCall };
        _SliderRaise = new(changed: CalSliderRaise)
        {
            Handle = new("Handle", Place.Centre(42, 42)) { new Picture(Resources.Sprite("UI/chips/chip1")) },
            Filled = new("Filled") { new Panel(Way) },
        };
    }

    /// <summary>The slider with its buttons; hidden until the raise button is pressed.</summary>
    public Node UIRaise { get; } = new("UIRaise", Place.BottomRight(276, 351, 12, 78)) { Active = false };

    public long Raise => _Raise;
    public Slider Slider => _SliderRaise;

    protected override void Attached()
    {
        Node.Add(UIRaise);
        Node.Add(new Node("Fold", Place.BottomRight(146, 56, 407, 12)) { _ButtonFold });
        Node.Add(_check);
        Node.Add(_call);
        Node.Add(new Node("Raise", Place.BottomRight(204, 56, 17, 12)) { _BtnRaise, _AllIn });
        _AllIn.Add(new Panel(AllInBody));
        _AllIn.Add(new Node("Text", Place.Inset(8, 0, 8, 0)) { new Label(Look.Text(25, 800, Look.OnGold)), new DetectTextLang("หมดหน้าตัก") });

        UIRaise.Add(new Panel(new Elbow()));
        UIRaise.Add(new Block());
        UIRaise.Add(new Node("Plus", Place.TopRight(34, 34, 9, 12)) { new GlossyButton(QuickBody, PlusButton) { Face = { new Node("Sign", Place.Inset(6, 6, 6, 6)) { new Picture(Resources.Icon("plus")) } } } });
        UIRaise.Add(new Node("Minus", Place.TopRight(34, 34, 9, 266)) { new GlossyButton(QuickBody, NegativeButton) { Face = { new Node("Sign", Place.Inset(6, 6, 6, 6)) { new Picture(Resources.Icon("minus")) } } } });
        UIRaise.Add(new Node("Slider", Place.TopRight(16, 178, 18, 67))
        {
            new Panel(Groove),
            new Node("Way", Place.Inset(3, 3, 3, 3)) { _SliderRaise.Filled! },
            _SliderRaise.Handle!,
            _SliderRaise,
        });
        for (var i = 0; i < Quick.Length; i++)
        {
            var part = Quick[i];
            _Raises[i] = new(Look.Text(13, 800)) { MinSize = 11 };
            UIRaise.Add(new Node("Quick" + (i + 1), Place.BottomLeft(50, 36, 7 + i * 53, 8))
            {
                new GlossyButton(QuickBody, () => QuickRaise(part)) { Face = { new Node("Text", Place.Inset(2, 0, 2, 0)) { _Raises[i] } } },
            });
        }
    }

    protected override void Shown()
    {
        _BtnRaise.Enabled = Stakes.Now.CanRaise;
        ShowRaise("");
        Node.Y = -90;
        Node.MoveTo(0, 0, 0.3f).With(Eases.OutBack);
    }

    protected override void Hidden() => UITutorial.Find()?.HideRaiseTuto();

    /// <summary>Nobody has bet: there is nothing to call.</summary>
    public override void Offer()
    {
        var stakes = Stakes.Now;
        _check.Active = stakes.Raise == 0;
        _call.Active = stakes.Raise != 0;
        _ButtonCall.Text.Text = $"{LangDB._T("ตาม")} {Helper.ChipText(stakes.GetMaxAutoCall)}";
    }

    static TableNineK? Table => Game.GetSceneGame<SceneGameNineK>()?.Model;

    static void Sound(SoundManager.SoundType sound) => Game.GetSoundManager().playAudioClip(sound);

    static void Acts() => Qel.FirebaseAT.LogEvent("ninek_game_player_action");

    public void SendFold() => Send(static table => table.SendFold());
    public void SendCheck() => Send(static table => table.SendCheck());
    public void SendCall() => Send(static table => table.SendCall());

    static void Send(Action<TableNineK> send)
    {
        Sound(SoundManager.SoundType.CLICK);
        if (Table is { } table)
            send(table);
        Acts();
    }

    // ---- raising

    public void SendRaise()
    {
        Sound(SoundManager.SoundType.CLICK);
        if (UIRaise.Active)
        {
            Table?.SendRaise(_Raise);
            UITutorial.Find()?.HideGame04Tuto();
        }
        else
        {
            UITutorial.Open()?.ShowGame03(UIRaise.Find("Slider"));
            SetQuickButton();
            UIRaise.Active = true;
            UIRaise.Opacity = 0;
            UIRaise.FadeTo(1, 0.2f);
            SliderRaiseStart();
        }
        Acts();
    }

    void SetQuickButton()
    {
        var stakes = Stakes.Now;
        if (!stakes.CanRaise)
            return;
        for (var i = 0; i < Quick.Length; i++)
            _Raises[i].Text = Helper.ChipText(stakes.CalQuickRaise(Quick[i]));
    }

    void SliderRaiseStart()
    {
        _Raise = Stakes.Now.CalMinRaise;
        _scroll = 0;
        _SliderRaise.SetSilently(0);
        ShowRaise($"{_Raise:n0}");
    }

    void ShowRaise(string amount) => _BtnRaise.Text.Text = amount.Length > 0 ? $"{LangDB._T("เพิ่ม")} {amount}" : LangDB._T("เพิ่ม");

    void CalSliderRaise(float value)
    {
        Sound(value > _scroll ? SoundManager.SoundType.CHIP_STEP_UP : SoundManager.SoundType.CHIP_STEP_DOWN);
        _scroll = value;
        var stakes = Stakes.Now;
        _Raise = stakes.RaiseAt(value);
        var all = _Raise == stakes.Chip || _Raise == stakes.Max;
        if (all)
            Sound(SoundManager.SoundType.CHIP_STEP_MAX);
        else
            ShowRaise($"{_Raise:n0}");
        if (_AllIn.Active == all)
            return;
        _AllIn.Active = all;
        _AllIn.StopMotion();
        _AllIn.Scale = new(0.8f);
        _AllIn.ScaleTo(1, 0.3f).With(Eases.OutBack);
    }

    void QuickRaise(float part)
    {
        SetSliderRaise(Stakes.Now.CalQuickRaise(part));
        SendRaise();
    }

    public void PlusButton() => StepBy(Step);
    public void NegativeButton() => StepBy(-Step);

    void StepBy(float step)
    {
        Sound(SoundManager.SoundType.CLICK);
        SetSliderRaise(_Raise + step);
        _BtnRaise.Face.ShakeScale(0.06f, 0.3f);
        UITutorial.Open()?.ShowGame04(_BtnRaise.Node);
    }

    void SetSliderRaise(float raise)
    {
        var stakes = Stakes.Now;
        float min = stakes.CalMinRaise, max = stakes.CalMaxRaise;
        if (max > min)
            _SliderRaise.Value = (Math.Clamp(raise, min, max) - min) / (max - min);
    }

    /// <summary>A narrow panel up the right edge that turns to the left at its foot.</summary>
    sealed class Elbow : Material
    {
        const float Wide = 52, Round = 14;

        public override float Margin => 12;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            using var upright = new SKPathBuilder();
            upright.AddRoundRect(new SKRoundRect(new(box.Right - Wide, box.Top, box.Right, box.Bottom), Round + 8));
            using var foot = new SKPathBuilder();
            foot.AddRoundRect(new SKRoundRect(new(box.Left, box.Bottom - Wide, box.Right, box.Bottom), Round));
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
