using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A table's view that has a seat to offer.</summary>
public interface IBuyInTable
{
    void SendSit(long buyin, bool auto_chipin);
    void ClearPlayerSit();
}

/// <summary>How many chips to bring to the table, asked when the player taps a free seat.</summary>
public sealed class UIChipIn : Component, IClosing, IUpdate
{
    readonly Label _TxtChip = new(Look.Counter), _TxtMin = new(Look.Text(18, 700, Look.Quieter) with { AlignX = AlignX.Left }), _TxtMax = new(Look.Text(18, 700, Look.Quieter) with { AlignX = AlignX.Right });
    readonly TextField _TxtChipField = new(Look.Text(34, 800, Look.Amount) with { EvenDigits = true }) { Margin = 66, MarksAll = true, LeavesKeys = true };
    readonly Node _field = new("Field", Place.Centre(300, 64, 0, 74));
    readonly SliderLook _Slider;
    readonly Node _OK = new("OK", Place.Centre(240, 66, 0, -154));
    readonly Switch _Toggle = new(true, static _ => Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR));
    long _Chip;
    bool _writes;

    /// <summary>Run once after the player has closed the window.</summary>
    public Action? CloseCallback { get; private set; }

    public long Chip => _Chip;
    public TextField Field => _TxtChipField;
    public Slider Slider => _Slider.Slider;

    UIChipIn()
    {
        _Slider = new(changed: _ => CalSliderChip());
        _TxtChipField.Edit.WholeNumber = true;
        _TxtChipField.Edit.MaxLength = 15;
        _TxtChipField.Ended += _ => OnEndEditInputField();
        _TxtChipField.Changed += _ => _writes = true;
        _OK.Add(new GoldButton("ตกลง", Look.Green, OKButton, 30) { PressableAfter = Input.SlowDoubleClick });
        _OK.Add(new ReturnKey());
    }

    public static Node Template()
    {
        var window = new UIChipIn();
        window._field.Add(window._TxtChipField);
        window._field.Add(new Node("Chip", Place.Left(40, 40, 14)) { new Picture(Resources.Sprite("UI/chips/chip20")) });
        return new Node("CanvasChipIn")
        {
            new Node("Window", Place.Centre(640, 440))
            {
                new WindowFrame("นำชิปเข้าโต๊ะ", closes: true),
                new Node("Balance", Place.Centre(230, 42, 0, 138)) { new Panel(Look.Pill), new Node("Chip", Place.Left(30, 30, 7)) { new Picture(Resources.Sprite("UI/chips/chip5")) }, new Node("Text", Place.Inset(42, 0, 16, 0)) { window._TxtChip } },
                new Node("Minus", Place.Centre(58, 58, -206, 74)) { new IconButton(Resources.Icon("minus"), window.NegativeButton, margin: 15) },
                window._field,
                new Node("Plus", Place.Centre(58, 58, 206, 74)) { new IconButton(Resources.Icon("plus"), window.PlusButton, margin: 15) },
                new Node("Slider", Place.Centre(500, 22, 0, 4)) { window._Slider },
                new Node("Min", Place.Centre(240, 28, -130, -32)) { window._TxtMin },
                new Node("Max", Place.Centre(240, 28, 130, -32)) { window._TxtMax },
                new Node("Auto", Place.Centre(250, 44, 0, -82))
                {
                    new Node("Text", Place.Inset(0, 0, 92, 0)) { new Label(Look.Text(20, 600, Look.Quiet) with { AlignX = AlignX.Right }), new DetectTextLang("เติมชิปอัตโนมัติ") },
                    new Node("Switch", Place.Right(70, 36, 10)) { window._Toggle },
                },
                window._OK,
                window,
            },
        };
    }

    // ---- what may be brought

    static Room.RoomData RoomData => Game.GetRoom()?.Data ?? new();
    static long CalMinChip => RoomData.CostMin;
    static long CalMaxChip => Math.Min(RoomData.CostMax, Game.Me.Chip);
    static long Middle => (RoomData.CostMin + RoomData.CostMax) / 2;
    static long CalDefaultChip => Math.Min(Game.Me.Chip, Middle);

    protected override void Shown()
    {
        _Chip = CalDefaultChip;
        Write($"{_Chip:n0}");
        ShowBounds();
        CalSliderValue(Middle);
        Remote.OnUpdateUserChip += Follow;
        UITutorial.Open()?.ShowGame06();
    }

    /// <summary>What is typed while the window is open is the amount; who was writing elsewhere goes on there.</summary>
    public void Update()
    {
        if (!Input.Writing && Input.Hit(_field.ScreenMiddle) == _TxtChipField)
            _TxtChipField.Focus();
    }

    void ShowBounds() =>
        (_TxtMin.Text, _TxtMax.Text, _TxtChip.Text) = (Game.UpdateUserChip(CalMinChip), Game.UpdateUserChip(CalMaxChip), Game.UpdateUserChip(Game.Me.Chip));

    /// <summary>The balance has changed. What the player has chosen stays as long as he can pay it, and what he is writing is his.</summary>
    void Follow()
    {
        ShowBounds();
        var chosen = _Chip;
        Take(chosen);
        if (_Chip != chosen && !_writes)
            Write($"{_Chip:n0}");
    }

    protected override void Hidden()
    {
        Remote.OnUpdateUserChip -= Follow;
        UITutorial.Find()?.HideGame06Tuto();
        UITutorial.Close();
        CloseCallback = null;
    }

    public void SetupCloseAction(Action action) => CloseCallback = action;

    // ---- choosing

    void Write(string amount)
    {
        _TxtChipField.Text = amount;
        _TxtChipField.Edit.SelectAll();
        _writes = false;
    }

    void CalSliderChip()
    {
        var (min, max) = (CalMinChip, CalMaxChip);
        _Chip = Math.Min(max, min + (long)((max - min) * (double)Slider.Value));
        if (_Chip >= 1_000_000_000)
            _field.Width = 360;
        Write($"{_Chip:n0}");
    }

    /// <summary>Moves the slider to an amount, and takes what the slider then says.</summary>
    void CalSliderValue(float value)
    {
        float min = CalMinChip, max = CalMaxChip;
        if (min != max)
            Slider.SetSilently((value - min) / (max - min));
        CalSliderChip();
    }

    /// <summary>Takes what was written. False: it can't be brought, and the player hasn't seen yet what can.</summary>
    bool OnEndEditInputField()
    {
        if (!_writes)
            return true;
        var digits = string.Concat(_TxtChipField.Text.Where(char.IsAsciiDigit));
        var written = digits.Length > 0 ? long.Parse(digits) : -1;
        if (written >= 0)
            Take(written);
        Write($"{_Chip}");
        if (_Chip == written)
            return true;
        // For another amount the button appears anew: the press that has just begun isn't for it.
        _OK.Active = false;
        _OK.Active = true;
        return false;
    }

    /// <summary>An amount within what may be brought, and the slider's place for it.</summary>
    void Take(long amount)
    {
        _Chip = Math.Min(Math.Max(amount, CalMinChip), CalMaxChip);
        if (CalMaxChip != CalMinChip)
            Slider.SetSilently((float)(_Chip - CalMinChip) / (CalMaxChip - CalMinChip));
    }

    public void PlusButton() => StepBy(0.1f);
    public void NegativeButton() => StepBy(-0.1f);

    void StepBy(float part)
    {
        SoundManager.Click();
        CalSliderValue(_Chip + part * CalMaxChip);
    }

    // ---- and sitting down, or not

    public void OKButton()
    {
        SoundManager.Click();
        if (!OnEndEditInputField())
            return;
        Input.Focus = null;
        Popups.Here?.Hide(Node);
        Scene.Find<IBuyInTable>()?.SendSit(_Chip, _Toggle.On);
    }

    bool IClosing.Closing()
    {
        Input.Focus = null;
        Scene.Find<IBuyInTable>()?.ClearPlayerSit();
        CloseCallback?.Invoke();
        return true;
    }
}
