using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A field that people write into. Its surface is up to the component's owner; text, caret, selection and what the input
/// method is putting together are drawn here.
/// </summary>
public class WritingField : Touchable, ITyping, IUpdate
{
    const double Blink = 0.53;
    const float CaretWidth = 2;

    static string _clipboard = "";

    readonly Writing _writing;
    bool _caretShown, _marked;
    double _caretSince, _pressed = -1;
    Vector2 _pressedAt;

    public WritingField(TextStyle style, string placeholder = "")
    {
        Edit = new(style with { AlignX = AlignX.Left });
        Placeholder = new(style with { AlignX = AlignX.Left, Weight = 500, Colour = style.Colour.WithAlpha(120) }, placeholder);
        _writing = new(this);
        Edit.Changed += () =>
        {
            _caretSince = Clock.Now;
            _writing.Changed();
            Changed?.Invoke(Edit.Text);
        };
    }

    /// <summary>Limits, filter and the text itself.</summary>
    public TextEdit Edit { get; }

    /// <summary>What it says while it is empty.</summary>
    public Label Placeholder { get; }

    /// <summary>After each change, by hand or by code. The text may be set again from in here.</summary>
    public event Action<string>? Changed;

    /// <summary>When Return was pressed or the focus went away.</summary>
    public event Action<string>? Ended;

    /// <summary>Return was pressed.</summary>
    public event Action? Submitted;

    public event Action<bool>? Focused;

    /// <summary>Where Tab leads, and Return where nothing else is made of it.</summary>
    public WritingField? Next
    {
        get;
        set
        {
            field = value;
            if (value is not null)
                value.Previous = this;
        }
    }

    /// <summary>Where Tab leads with Shift.</summary>
    public WritingField? Previous { get; private set; }

    public bool Enabled { get; set; } = true;
    public string Text { get => Edit.Text; set => Edit.Text = value; }
    public bool Masked { get => Edit.Masked; set => Edit.Masked = value; }
    public bool HasFocus => Input.Focus == this;
    public override bool WantsDrag => true;

    /// <summary>Room between the edges and the text.</summary>
    public float Margin { get; init; } = 16;

    /// <summary>Room below several lines, for what else the field says there.</summary>
    public float Foot { get; init; }

    /// <summary>A text that has room stands in the middle, for amounts and codes.</summary>
    public bool Centred { get; init; }

    /// <summary>Several lines, which begin at the top and wrap at the edge.</summary>
    public bool Multiline
    {
        get => Edit.Multiline;
        init
        {
            Edit.Multiline = value;
            Edit.Style = Edit.Style with { AlignY = value ? AlignY.Top : AlignY.Middle };
            Placeholder.Style = Placeholder.Style with { AlignY = Edit.Style.AlignY };
        }
    }

    /// <summary>For amounts: all is marked at first, so that what is typed takes its place instead of ending up between its digits.</summary>
    public bool MarksAll { get; init; }

    /// <summary>Return and Escape are not for the field, but for its window or what lies over that.</summary>
    public bool LeavesKeys { get; init; }

    /// <summary>In seconds from when it appears: an earlier Return was meant for what lay there before.</summary>
    public float TakesReturnAfter { get; init; }

    public void Focus() => Input.Focus = Enabled && !Gone ? this : Input.Focus;

    protected internal override void Attached()
    {
        if (Centred)
            Placeholder.Style = Placeholder.Style with { AlignX = AlignX.Centre };
        var place = Multiline ? Place.Inset(Margin, Margin / 2, Margin, MathF.Max(Margin / 2, Foot)) : Place.Inset(Margin, 2, Margin, 2);
        Node.Add(new Node("Placeholder", place) { Placeholder });
        Node.Add(new Node("Text", place) { Clips = true }.Holding(_writing));
    }

    public void Update()
    {
        Placeholder.Node.Active = Edit.Text.Length == 0 && !Edit.Composing;
        var shown = HasFocus && (Clock.Now - _caretSince) % (2 * Blink) < Blink;
        if (shown == _caretShown)
            return;
        _caretShown = shown;
        _writing.Changed();
    }

    // ---- touches

    protected internal override void Press(Pointer pointer)
    {
        if (!Enabled)
            return;
        // It may have the focus without having been touched.
        var comes = !HasFocus || MarksAll && !_marked && Edit.AllSelected;
        Focus();
        // Into a code that is complete, nothing else could be typed.
        _marked = comes && (MarksAll || Edit.Code && Text.Length == Edit.MaxLength);
        if (_marked)
        {
            Edit.SelectAll();
            _writing.Changed();
        }
        else
        {
            Point(pointer, false);
        }
        if (Clock.FrameBegan - _pressed < Input.DoubleClick && PressSeries.IsSamePlace(pointer.Position, _pressedAt))
            Edit.SelectWord();
        (_pressed, _pressedAt) = (Clock.Time, pointer.Position);
    }

    protected internal override void Drag(Pointer pointer)
    {
        if (!_marked)
            Point(pointer, true);
    }

    void Point(Pointer pointer, bool select)
    {
        var box = _writing.Node.Box;
        var at = _writing.Node.FromScreen(pointer.Position);
        var start = _writing.Origin(box);
        Edit.PointAt(at.X - start.X, -at.Y - start.Y, select);
        _writing.Changed();
    }

    // ---- keys

    public void FocusChanged(bool focused)
    {
        _caretSince = Clock.Now;
        _marked = false;
        if (focused && MarksAll)
            Edit.SelectAll();
        _writing.Changed();
        // Whoever goes on elsewhere, to the button that sends it, has written what the input method was still putting together.
        if (Edit.Composing)
            Type(Edit.Composition);
        Edit.Compose("", 0);
        if (WindowLoop.Window is { } window)
        {
            var corner = Node.ToScreen(new(Node.Box.Left, -Node.Box.Top));
            var pixel = (corner - new Vector2(-Screen.Width / 2, Screen.Height / 2)) * new Vector2(1, -1) * Screen.Scale;
            window.TextInput(focused, SKRect.Create(pixel.X, pixel.Y, Node.Size.X * Screen.Scale, Node.Size.Y * Screen.Scale));
        }
        Focused?.Invoke(focused);
        if (!focused)
            Ended?.Invoke(Text);
    }

    public void Type(string text)
    {
        if (Enabled)
            Edit.Insert(text);
    }

    public void Compose(string text, int caret)
    {
        Edit.Compose(text, caret);
        _writing.Changed();
    }

    public bool KeyDown(Key key, KeyModifiers modifiers)
    {
        if (LeavesKeys && key is Key.Return or Key.Escape)
            return false;
        var select = (modifiers & KeyModifiers.Shift) != 0;
        var word = (modifiers & KeyModifiers.Control) != 0;
        _caretSince = Clock.Now;
        _writing.Changed();
        switch (key)
        {
            case Key.Left: Edit.Left(select, word); break;
            case Key.Right: Edit.Right(select, word); break;
            case Key.Up when Edit.Multiline: Edit.Up(select); break;
            case Key.Down when Edit.Multiline: Edit.Down(select); break;
            case Key.Home: Edit.Home(select, word); break;
            case Key.End: Edit.End(select, word); break;
            case Key.Backspace: Edit.Backspace(word); break;
            case Key.Delete: Edit.Delete(word); break;
            case Key.A when word: Edit.SelectAll(); break;
            case Key.C when word: Clipboard = Edit.Copy(); break;
            case Key.X when word: Clipboard = Edit.Cut(); break;
            case Key.V when word: Edit.Insert(Clipboard); break;
            case Key.Tab:
                if ((select ? Previous : Next) is { } other)
                {
                    other.Focus();
                    other.Edit.SelectAll();
                }
                break;
            // Whoever presses it means what has opened over the field, or what stood there before.
            case Key.Return when Input.Hit(Node.ScreenMiddle) != this || Clock.FrameBegan - Node.ShownAt < TakesReturnAfter || !Input.ReturnMeans(Node.ShownAt):
                break;
            case Key.Return when Edit.Multiline && !word:
                Edit.Insert("\n");
                break;
            // Held down it says nothing twice.
            case Key.Return when (modifiers & KeyModifiers.Repeat) != 0:
                break;
            case Key.Return:
                if (Submitted is { } submitted)
                    submitted();
                else
                    Next?.Focus();
                break;
            case Key.Escape:
                Input.Focus = null;
                // With nothing written there is only the screen to leave.
                return Text.Length > 0;
            default:
                // Letters arrive as text; they must not be taken for a screen's keys meanwhile.
                return true;
        }
        return true;
    }

    /// <summary>The system's, or one of our own where there is no window.</summary>
    public static string Clipboard
    {
        get => WindowLoop.Window?.Clipboard ?? _clipboard;
        set
        {
            if (value.Length == 0)
                return;
            _clipboard = value;
            if (WindowLoop.Window is { } window)
                window.Clipboard = value;
        }
    }

    sealed class Writing(WritingField field) : Drawing
    {
        readonly SKPaint _paint = new() { IsAntialias = true };

        /// <summary>Where the layout is drawn, from the pivot.</summary>
        public SKPoint Origin(SKRect box)
        {
            var edit = field.Edit;
            var width = box.Width - CaretWidth;   // it shows behind a line that fills the field, too
            if (edit.Multiline && edit.WrapWidth != width)
                edit.WrapWidth = width;
            var shift = edit.Shift(width, box.Height);
            if (field.Centred)
                shift.X += MathF.Max(0, (box.Width - edit.Layout.Width) / 2);
            return new(box.Left + shift.X, (edit.Multiline ? box.Top : box.MidY) + shift.Y);
        }

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            var edit = field.Edit;
            var at = Origin(box);
            if (field.HasFocus && (edit.HasSelection || edit.Composing))
            {
                _paint.Color = new SKColor(0xff, 0xd7, 0x5e, (byte)((edit.Composing ? 50 : 90) * opacity));
                foreach (var part in edit.SelectionBoxes)
                    canvas.DrawRect(part.Left + at.X, part.Top + at.Y, part.Width, part.Height, _paint);
            }
            edit.Layout.Draw(canvas, at.X, at.Y, opacity);
            if (!field._caretShown)
                return;
            var caret = edit.CaretBox;
            _paint.Color = new SKColor(0xff, 0xd7, 0x5e, (byte)(255 * opacity));
            canvas.DrawRect(caret.Left + at.X, caret.Top + at.Y, CaretWidth, caret.Height, _paint);
        }

        protected internal override void Destroyed() => _paint.Dispose();
    }
}
