using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>How a window's pictures are made: by a graphics card, or in memory where there is none.</summary>
public enum DrawWith { Best, GraphicsCard, Memory }

public readonly record struct WindowOptions(string Title, int Width = 1280, int Height = 720)
{
    public DrawWith DrawWith { get; init; }
    public bool FullScreen { get; init; }

    /// <summary>A picture's file; it stands for the window in the task bar.</summary>
    public string? Icon { get; init; }

    /// <summary>What is seen for a moment where the window has just grown.</summary>
    public SKColor Ground { get; init; }
}

public enum Cursor { Arrow, Text }

/// <summary>The window cannot be opened; the message says in one line what to do.</summary>
public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>
/// The program's one native window, used from the main thread only (but for <see cref="Wake"/>).
/// A frame: <see cref="PumpEvents"/>, <see cref="BeginFrame"/>, draw, <see cref="EndFrame"/>, <see cref="WaitFrame"/>;
/// with nothing to draw, <see cref="WaitEvent"/> instead.
/// </summary>
public sealed unsafe class Window : IDisposable
{
    const double FrameTime = 1 / 60.0;

    SDL_Window* _Window;
    SDL_GLContextState* _GL;
    GRContext? _Card;
    GRBackendRenderTarget? _Target;
    SKSurface? _Surface;
    SKCanvas? _Canvas;
    nint _SurfacePixels;
    bool _Drawn, _Shown;
    double _LastFrame;
    Cursor _Cursor;
    readonly SDL_Cursor*[] _Cursors = new SDL_Cursor*[2];
    readonly SDL_FingerID[] _Fingers = new SDL_FingerID[10];

    /// <summary>When and where each of the mouse's buttons was last released, and whether it is down only as an echo.</summary>
    readonly (ulong Released, Vector2 At, bool Echoes)[] _Buttons = new (ulong, Vector2, bool)[6];

    public int PixelWidth { get; private set; }
    public int PixelHeight { get; private set; }

    /// <summary>The picture comes from a graphics card.</summary>
    public bool OnCard => _Card != null;

    /// <summary>The card and its version, as the driver tells them.</summary>
    public string CardName { get; private set; } = "";
    public string CardVersion { get; private set; } = "";

    public bool Focused => (SDL_GetWindowFlags(_Window) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;

    /// <summary>Some of the window can be seen, or will be with its first frame.</summary>
    public bool Visible => !_Shown || (SDL_GetWindowFlags(_Window) & (SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) == 0;

    public static Window Open(WindowOptions options) => new(options);

    Window(WindowOptions options)
    {
        SDL_SetHint("SDL_APP_NAME", options.Title);
        SDL_SetHint("SDL_FRAMEBUFFER_ACCELERATION", "0");
        SDL_SetHint("SDL_QUIT_ON_LAST_WINDOW_CLOSE", "0");
        SDL_SetHint("SDL_TOUCH_MOUSE_EVENTS", "0");
        SDL_SetHint("SDL_PEN_TOUCH_EVENTS", "0");   // it is a mouse already
        SDL_SetHint("SDL_VIDEO_ALLOW_SCREENSAVER", "1");
        SDL_SetHint("SDL_IME_IMPLEMENTED_UI", "composition");
        SDL_SetHint("SDL_KEYCODE_OPTIONS", "hide_numpad,french_numbers,latin_letters");
        FindDisplay();

        var (width, height) = FirstSize(options);
        if (options.DrawWith == DrawWith.GraphicsCard || options.DrawWith == DrawWith.Best && MayHaveCard())
            OpenOnCard(options, width, height);
        if (_Window == null)
        {
            PreferX11();
            _Window = SDL_CreateWindow(options.Title, width, height, Flags);
        }
        if (_Window == null)
            throw new NoDisplayException($"The window cannot be opened: {SDL_GetError()}");

        FitFrame(options);
        SetIcon(options.Icon);
        SDL_SetWindowMinimumSize(_Window, width / 4, height / 4);
        if (options.FullScreen)
            FullScreen = true;
        SetGround(options.Ground);
        Measure();
    }

    static void FindDisplay()
    {
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            return;
        var orElse = OperatingSystem.IsLinux() ? $", or use a virtual display: xvfb-run -a {Environment.ProcessPath}" : "";
        throw new NoDisplayException($"There is no display to open a window on ({SDL_GetError()}). Log in to a desktop{orElse}");
    }

    const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

    public void Dispose()
    {
        if (_Window == null)
            return;
        foreach (var cursor in _Cursors)
            if (cursor != null)
                SDL_DestroyCursor(cursor);
        DropSurface();
        CloseCard();
        SDL_DestroyWindow(_Window);
        _Window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    // ---- drawing

    /// <summary>The canvas of the next frame. Without a graphics card it still holds the last one.</summary>
    public SKCanvas BeginFrame()
    {
        if (_Card == null)
            TakeWindowSurface();
        else if (_Surface == null)
            TakeCardSurface();
        _Canvas!.Save();
        return _Canvas;
    }

    /// <summary>Shows the frame, of which these parts are new.</summary>
    public void EndFrame(ReadOnlySpan<SKRectI> parts)
    {
        _Canvas!.RestoreToCount(1);
        // Nobody sees an empty window: it opens with its first picture.
        if (!_Shown)
            _Shown = SDL_ShowWindow(_Window);
        if (_Card != null)
        {
            _Card.Flush();
            SDL_GL_SwapWindow(_Window);
        }
        else if (parts.Length > 0)
        {
            Span<SDL_Rect> rects = stackalloc SDL_Rect[parts.Length];
            for (var i = 0; i < parts.Length; i++)
                rects[i] = new() { x = parts[i].Left, y = parts[i].Top, w = parts[i].Width, h = parts[i].Height };
            fixed (SDL_Rect* first = rects)
                SDL_UpdateWindowSurfaceRects(_Window, first, rects.Length);
        }
        _Drawn = true;
    }

    /// <summary>Holds a steady 60 frames a second. Call it once a frame, whether it was drawn or not.</summary>
    public void WaitFrame()
    {
        var now = Now;
        var next = _LastFrame + FrameTime;
        // A screen that has just kept us waiting sets the beat itself; a second beat beside it would drop frames.
        var paced = _Drawn && _Card != null && now > next - FrameTime / 4;
        _Drawn = false;
        if (paced || now >= next + FrameTime)
        {
            _LastFrame = now;
            return;
        }
        if (next > now)
            SDL_DelayNS((ulong)((next - now) * 1e9));
        _LastFrame = next;
    }

    /// <summary>Sleeps until something happens at the window, <see cref="Wake"/> is called or the time is over; then it is false.</summary>
    public bool WaitEvent(double seconds) => SDL_WaitEventTimeout(null, (int)Math.Ceiling(seconds * 1000));

    /// <summary>Ends <see cref="WaitEvent"/>. From any thread.</summary>
    public static void Wake()
    {
        SDL_Event wake = default;
        wake.type = (uint)SDL_EventType.SDL_EVENT_USER;
        SDL_PushEvent(&wake);
    }

    /// <summary>X11 fills new parts of a window by itself, and would clear the rest as well; others leave both to the program.</summary>
    void SetGround(SKColor colour)
    {
        if (SDL_GetCurrentVideoDriver() != "x11")
            return;
        var properties = SDL_GetWindowProperties(_Window);
        var display = SDL_GetPointerProperty(properties, "SDL.window.x11.display", 0);
        var ground = new Attributes { BackgroundPixel = (uint)colour & 0xffffff, BitGravity = 1 };
        XChangeWindowAttributes(display, (nuint)SDL_GetNumberProperty(properties, "SDL.window.x11.window", 0), 1 << 1 | 1 << 4, &ground);
    }

    [StructLayout(LayoutKind.Explicit, Size = 112)]
    struct Attributes
    {
        [FieldOffset(8)] public nuint BackgroundPixel;
        [FieldOffset(32)] public int BitGravity;
    }

    [DllImport("libX11.so.6")]
    static extern int XChangeWindowAttributes(nint display, nuint window, nuint which, Attributes* attributes);

    static double Now => SDL_GetTicksNS() * 1e-9;

    void Measure()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_Window, &width, &height);
        (PixelWidth, PixelHeight) = (width, height);
    }

    /// <summary>The wished size in the system's units, made smaller where the desktop has less room for it and its frame.</summary>
    static (int Width, int Height) FirstSize(WindowOptions options, int frameWidth = 0, int frameHeight = 0)
    {
        var display = SDL_GetPrimaryDisplay();
        var scale = SDL_GetDisplayContentScale(display) is > 0 and var known ? known : 1;
        SDL_Rect room;
        if (SDL_GetDisplayUsableBounds(display, &room) && room.w > 0)
            scale = Math.Min(scale, Math.Min((float)(room.w - frameWidth) / options.Width, (float)(room.h - frameHeight) / options.Height));
        return ((int)(options.Width * scale), (int)(options.Height * scale));
    }

    /// <summary>
    /// Puts the window with its frame into the middle of the desktop. How wide the frame is only shows when there is one; where the
    /// system doesn't say so before the window is seen, it places it itself.
    /// </summary>
    void FitFrame(WindowOptions options)
    {
        int top, left, bottom, right;
        SDL_Rect room;
        if (!SDL_GetWindowBordersSize(_Window, &top, &left, &bottom, &right) || top == 0 || !SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room))
            return;
        var (width, height) = FirstSize(options, left + right, top + bottom);
        SDL_SetWindowSize(_Window, width, height);
        SDL_SetWindowPosition(_Window, room.x + (room.w - width + left - right) / 2, room.y + (room.h - height + top - bottom) / 2);
    }

    /// <summary>On Windows the program's own icon is the window's, too, in the right size for each place.</summary>
    void SetIcon(string? file)
    {
        using var picture = file == null || OperatingSystem.IsWindows() ? null : SKImage.FromEncodedData(file);
        if (picture == null)
            return;
        const int Size = 128;
        using var icon = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        picture.ScalePixels(icon.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        var surface = SDL_CreateSurfaceFrom(Size, Size, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(_Window, surface);
        SDL_DestroySurface(surface);
    }

    // ---- with a graphics card

    /// <summary>Loading OpenGL only to learn that it computes on the processor costs a tenth of a second.</summary>
    static bool MayHaveCard() =>
        !OperatingSystem.IsLinux()
        || File.Exists("/dev/nvidiactl") || File.Exists("/dev/dxg")
        || Directory.Exists("/dev/dri") && Directory.EnumerateFiles("/dev/dri", "render*").Any();

    void OpenOnCard(WindowOptions options, int width, int height)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        _Window = SDL_CreateWindow(options.Title, width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (_Window == null)
            return;
        _GL = SDL_GL_CreateContext(_Window);
        if (_GL != null)
            (CardName, CardVersion) = (DriverText(0x1F01), DriverText(0x1F02));
        if (_GL != null && (options.DrawWith == DrawWith.GraphicsCard || !ComputesOnProcessor(CardName)))
        {
            // Under X11 Skia takes any "egl" function it gets as a sign of EGL, and crashes.
            using var functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
            _Card = functions == null ? null : GRContext.CreateGl(functions);
        }
        if (_Card != null)
        {
            FollowScreen();
            return;
        }
        CloseCard();
        SDL_DestroyWindow(_Window);
        _Window = null;
    }

    void CloseCard()
    {
        _Card?.Dispose();
        _Card = null;
        if (_GL != null)
            SDL_GL_DestroyContext(_GL);
        _GL = null;
    }

    /// <summary>What OpenGL says of itself: 0x1F01 who draws, 0x1F02 in which version.</summary>
    static string DriverText(uint what)
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        return getString == null ? "" : Marshal.PtrToStringUTF8((nint)getString(what)) ?? "";
    }

    static bool ComputesOnProcessor(string name) =>
        name == "" || name.Contains("llvmpipe") || name.Contains("softpipe") || name.Contains("Software") || name.Contains("SwiftShader")
        || name.Contains("GDI Generic") || name.Contains("Basic Render");

    /// <summary>A card waits for its screen (vsync): on one of 144 pictures a second for every second of them.</summary>
    void FollowScreen()
    {
        if (_Card == null)
            return;
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_Window));
        var rate = mode == null || mode->refresh_rate <= 0 ? 60 : mode->refresh_rate;
        SDL_GL_SetSwapInterval(Math.Max(1, (int)MathF.Round(rate / 60)));
    }

    void TakeCardSurface()
    {
        const uint Rgba8 = 0x8058;
        _Target = new GRBackendRenderTarget(PixelWidth, PixelHeight, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        _Surface = SKSurface.Create(_Card!, _Target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException("The graphics card gives no picture to draw on.");
        _Canvas = _Surface.Canvas;
    }

    // ---- without one

    /// <summary>
    /// On Wayland a picture from memory goes to the window through OpenGL, and without a card that costs ten times as much as all the rest.
    /// On a scaled screen the window stays there nevertheless: one of X11 would be blurred. So it does for who has chosen Wayland himself.
    /// </summary>
    static void PreferX11()
    {
        if (SDL_GetCurrentVideoDriver() != "wayland")
            return;
        var mode = SDL_GetDesktopDisplayMode(SDL_GetPrimaryDisplay());
        if (mode != null && mode->pixel_density > 1 || !SDL_SetHintWithPriority("SDL_VIDEO_DRIVER", "x11,wayland", SDL_HintPriority.SDL_HINT_DEFAULT))
            return;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        FindDisplay();
    }

    void TakeWindowSurface()
    {
        var surface = SDL_GetWindowSurface(_Window);
        if (surface == null)
            throw new InvalidOperationException($"The window gives no picture to draw on: {SDL_GetError()}");
        if (_Surface != null && surface->pixels == _SurfacePixels)
            return;
        DropSurface();
        (PixelWidth, PixelHeight) = (surface->w, surface->h);
        var colours = surface->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
            var other => throw new InvalidOperationException($"The screen's colours ({other}) are not supported; set it to 24 bits."),
        };
        _Surface = SKSurface.Create(new SKImageInfo(surface->w, surface->h, colours, SKAlphaType.Opaque), surface->pixels, surface->pitch);
        _SurfacePixels = surface->pixels;
        _Canvas = _Surface.Canvas;
    }

    void DropSurface()
    {
        _Surface?.Dispose();
        _Target?.Dispose();
        (_Surface, _Target, _Canvas) = (null, null, null);
    }

    // ---- what happens at the window

    /// <summary>Adds what happened since the last call. F11 is dealt with here and not passed on.</summary>
    public void PumpEvents(List<InputEvent> events)
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            if (Read(e) is { } input)
                events.Add(input);
    }

    InputEvent? Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when e.key.key == SDL_Keycode.SDLK_F11:
                if (e.key.down && !e.key.repeat)
                    FullScreen = !FullScreen;
                return null;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                return new InputEvent(InputKind.KeyDown)
                {
                    Key = KeyOf(e.key.key, e.key.scancode),
                    Modifiers = ModifiersOf(e.key.mod) | (e.key.repeat ? KeyModifiers.Repeat : 0),
                };
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                return new InputEvent(InputKind.Text) { Text = e.text.GetText() };
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                return new InputEvent(InputKind.Composition)
                {
                    Text = e.edit.GetText() ?? "",
                    Caret = Math.Max(0, e.edit.start) + Math.Max(0, e.edit.length),
                };

            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                return Mouse(InputKind.PointerMove, e.motion.x, e.motion.y);
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                if (e.button.button is not (SDL_BUTTON_LEFT or SDL_BUTTON_RIGHT) || IsEcho(e.button))
                    return null;
                return Mouse(e.button.down ? InputKind.PointerDown : InputKind.PointerUp, e.button.x, e.button.y) with { Right = e.button.button == SDL_BUTTON_RIGHT };
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // "Flipped" only tells that the player has chosen so: lists follow his fingers, as everywhere on his desktop.
                return Mouse(InputKind.Wheel, e.wheel.mouse_x, e.wheel.mouse_y) with { Wheel = e.wheel.y };
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                return new InputEvent(InputKind.PointerGone);

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                return Finger(InputKind.PointerDown, e.tfinger);
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                return Finger(InputKind.PointerMove, e.tfinger);
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                return Finger(InputKind.PointerUp, e.tfinger);
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                return Finger(InputKind.PointerGone, e.tfinger);

            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                DropSurface();
                Measure();
                return new InputEvent(InputKind.Resize);
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
            case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                FollowScreen();
                return null;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                return new InputEvent(InputKind.Redraw);
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                return new InputEvent(InputKind.Minimised);
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
            case SDL_EventType.SDL_EVENT_QUIT:
                return new InputEvent(InputKind.Close);
            default:
                return null;
        }
    }

    /// <summary>
    /// Under some window managers a very short click arrives twice, on a busy machine 20 ms apart. No hand presses again so soon; but after a
    /// long frame all clicks that waited have the same time, and only their places tell them apart.
    /// </summary>
    bool IsEcho(in SDL_MouseButtonEvent e)
    {
        const ulong Quickest = 25_000_000;
        const float SamePlace = 10;
        var at = new Vector2(e.x, e.y);
        ref var button = ref _Buttons[e.button];
        if (e.down)
            button.Echoes = button.Released > 0 && e.timestamp < button.Released + Quickest && Vector2.Distance(at, button.At) < SamePlace;
        else if (!button.Echoes)
            (button.Released, button.At) = (e.timestamp, at);
        return button.Echoes;
    }

    float Density => SDL_GetWindowPixelDensity(_Window) is > 0 and var density ? density : 1;

    InputEvent Mouse(InputKind kind, float x, float y) =>
        new(kind) { X = x * Density, Y = y * Density };

    InputEvent? Finger(InputKind kind, in SDL_TouchFingerEvent e)
    {
        var slot = Array.IndexOf(_Fingers, e.fingerID);
        if (slot < 0 && kind == InputKind.PointerDown)
            slot = Array.IndexOf(_Fingers, default);
        if (slot < 0)
            return null;
        _Fingers[slot] = kind is InputKind.PointerUp or InputKind.PointerGone ? default : e.fingerID;
        return new InputEvent(kind)
        {
            Pointer = slot + 1,
            X = e.x * PixelWidth,
            Y = e.y * PixelHeight,
        };
    }

    /// <summary>Keys by what they do; letters and digits by their Latin meaning, also on a Thai keyboard.</summary>
    internal static Key KeyOf(SDL_Keycode key, SDL_Scancode place) => key switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(key - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(key - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(key - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Return,
        SDL_Keycode.SDLK_TAB or SDL_Keycode.SDLK_LEFT_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_INSERT => Key.Insert,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_PLUS or SDL_Keycode.SDLK_EQUALS => Key.Plus,
        SDL_Keycode.SDLK_MINUS => Key.Minus,
        // Another script's letter: what the key would be on a Latin keyboard.
        _ => place switch
        {
            >= SDL_Scancode.SDL_SCANCODE_A and <= SDL_Scancode.SDL_SCANCODE_Z => Key.A + (int)(place - SDL_Scancode.SDL_SCANCODE_A),
            >= SDL_Scancode.SDL_SCANCODE_1 and <= SDL_Scancode.SDL_SCANCODE_9 => Key.D1 + (int)(place - SDL_Scancode.SDL_SCANCODE_1),
            SDL_Scancode.SDL_SCANCODE_0 => Key.D0,
            _ => Key.None,
        },
    };

    static KeyModifiers ModifiersOf(SDL_Keymod mod) =>
        ((mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
        // Command does on a Mac what Control does elsewhere.
        | ((mod & (OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL)) != 0 ? KeyModifiers.Control : 0)
        | ((mod & SDL_Keymod.SDL_KMOD_LCTRL) != 0 ? KeyModifiers.LeftControl : 0)
        | ((mod & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0)
        | ((mod & SDL_Keymod.SDL_KMOD_LALT) != 0 ? KeyModifiers.LeftAlt : 0);

    // ---- what the window can do

    public bool FullScreen
    {
        get => (SDL_GetWindowFlags(_Window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(_Window, value);
    }

    /// <summary>The screen neither dims nor sleeps, however long nobody touches anything.</summary>
    public bool StaysAwake
    {
        get => !SDL_ScreenSaverEnabled();
        set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }

    /// <summary>Makes the window's entry in the task bar blink until the player looks. Nothing happens when the window is in front.</summary>
    public void RequestAttention()
    {
        if (!Focused)
            SDL_FlashWindow(_Window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>
    /// While on, typed text arrives as Text and Composition events. <paramref name="field"/> is the text field in canvas pixels:
    /// the input method opens its list of words there.
    /// </summary>
    public void TextInput(bool on, SKRect field)
    {
        if (!on)
        {
            SDL_StopTextInput(_Window);
            return;
        }
        var density = Density;
        var area = new SDL_Rect { x = (int)(field.Left / density), y = (int)(field.Top / density), w = (int)(field.Width / density), h = (int)(field.Height / density) };
        SDL_SetTextInputArea(_Window, &area, 0);
        if (!SDL_TextInputActive(_Window))
            SDL_StartTextInput(_Window);
    }

    public Cursor Cursor
    {
        get => _Cursor;
        set
        {
            if (_Cursor == value)
                return;
            _Cursor = value;
            ref var cursor = ref _Cursors[(int)value];
            if (cursor == null)
                cursor = SDL_CreateSystemCursor(value == Cursor.Text ? SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT : SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT);
            SDL_SetCursor(cursor);
        }
    }
}
