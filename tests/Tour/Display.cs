/*
 * Runs a virtual X server and works it from outside: input is faked through the XTest extension
 * and pictures are read from the root window. The constructor starts the server and connects to
 * it, and whatever is to appear on it must be started with its name. Mouse and key steps end in
 * the same pause, which hands the events to the server and leaves the game time for a frame.
 * Closing a window goes another way, as a message to the window itself. Disposing ends the
 * connection first and the server after it.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velmora.Tests.Tour;

/// <summary>A screen that nobody sees, with mouse and keyboard, from the outside: like a person before it.</summary>
sealed unsafe class Display : IDisposable
{
    /// <summary>
    /// The keysym of the left Shift key; it is turned into a keycode where it is needed.
    /// </summary>
    const int Shift = 0xffe1;

    /// <summary>
    /// With -displayfd 1 the server picks a free display number itself and writes it to standard
    /// output, so several can run side by side. The depth of 24 bits is what Photograph counts on.
    /// </summary>
    readonly Process _screen = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x720x24 -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true })!;
    readonly nint _display;

    /// <summary>What programs find it by.</summary>
    public string Name { get; }

    public Display()
    {
        // Blocks until the server has written its number, which it does once it takes connections:
        // 99 gives ":99". If it ends early there is no line, and opening the display fails below.
        Name = ":" + _screen.StandardOutput.ReadLine();
        _display = XOpenDisplay(Name);
        if (_display == 0)
            throw new InvalidOperationException("The virtual display does not start: try Xvfb :9");
    }

    public void Dispose()
    {
        // Must come before the kill: Xlib ends the whole process when it finds its connection
        // broken.
        XCloseDisplay(_display);
        _screen.Kill();
        _screen.Dispose();
    }

    /// <summary>
    /// Three steps with a pause after each, so a press takes at least 90 ms.
    /// </summary>
    public void Press(int x, int y)
    {
        Move(x, y);
        Button(true);
        Button(false);
    }

    /// <summary>Turns the mouse's wheel towards the player, so many clicks, or away from him.</summary>
    public void Turn(int x, int y, int clicks)
    {
        Move(x, y);
        for (var click = 0; click < Math.Abs(clicks); click++)
        {
            // X knows the wheel as buttons: 5 turns down, 4 turns up. Clicks of -2 thus press
            // button 4 twice, and 0 only moves the mouse.
            var wheel = clicks > 0 ? 5 : 4;
            XTestFakeButtonEvent(_display, wheel, true, 0);
            XTestFakeButtonEvent(_display, wheel, false, 0);
            Pause();
        }
    }

    public void Move(int x, int y)
    {
        // Screen -1 means the one the pointer is on; x and y are pixels from its upper left
        // corner.
        XTestFakeMotionEvent(_display, -1, x, y, 0);
        Pause();
    }

    /// <summary>
    /// Down and up are separate so that a caller can move in between and drag.
    /// </summary>
    public void Button(bool down)
    {
        XTestFakeButtonEvent(_display, 1, down, 0);
        Pause();
    }

    public void Type(string text)
    {
        // Up to 255 a letter's keysym is its own code; beyond that it is the Unicode value with
        // 0x1000000 set, so U+0E01 becomes 0x1000E01.
        foreach (var letter in text)
            Strike(letter < 256 ? letter : 0x1000000 | letter);
    }

    public void Return() => Strike(0xff0d);
    public void Escape() => Strike(0xff1b);

    void Strike(int symbol)
    {
        var key = XKeysymToKeycode(_display, symbol);
        if (key == 0)
            throw new ArgumentException($"The keyboard has no key for {symbol:x}");
        // Level 0 is what the key gives without Shift. For "A" the key gives "a" there, so Shift
        // is held around the stroke.
        var shifted = XkbKeycodeToKeysym(_display, key, 0, 0) != symbol;
        if (shifted)
            XTestFakeKeyEvent(_display, XKeysymToKeycode(_display, Shift), true, 0);
        XTestFakeKeyEvent(_display, key, true, 0);
        XTestFakeKeyEvent(_display, key, false, 0);
        if (shifted)
            XTestFakeKeyEvent(_display, XKeysymToKeycode(_display, Shift), false, 0);
        Pause();
    }

    /// <summary>No finger is faster, and the game sees each step in a frame of its own.</summary>
    void Pause()
    {
        // Sends what Xlib still holds in its buffer and waits until the server has handled it;
        // without this the sleep could pass before the event was even sent.
        XSync(_display, false);
        Thread.Sleep(30);
    }

    /// <summary>The button that closes a window sends it this message.</summary>
    public void CloseWindow()
    {
        // Type 33 is a ClientMessage, and format 32 says that the data are long words, the first
        // of which names the protocol.
        var message = new ClientMessage
        {
            Type = 33, Window = FindWindow(XDefaultRootWindow(_display)), Format = 32,
            MessageType = XInternAtom(_display, "WM_PROTOCOLS", false), Data = XInternAtom(_display, "WM_DELETE_WINDOW", false),
        };
        XSendEvent(_display, message.Window, false, 0, &message);
        XSync(_display, false);
    }

    /// <summary>The first one that can be closed.</summary>
    nint FindWindow(nint parent)
    {
        // Looks only at direct children of the root, which suffices as long as no window manager
        // puts frames around them.
        XQueryTree(_display, parent, out _, out _, out var children, out var count);
        for (var i = 0; i < count; i++)
            if (XGetWMProtocols(_display, children[i], out var protocols, out _) != 0)
            {
                XFree(protocols);
                return children[i];
            }
        throw new InvalidOperationException("There is no window");
    }

    /// <summary>What a camera before the screen would see.</summary>
    public void Photograph(string file)
    {
        // Plane mask -1 takes all planes, and format 2 (ZPixmap) gives whole pixels instead of
        // separate bit planes.
        var image = XGetImage(_display, XDefaultRootWindow(_display), 0, 0, XDisplayWidth(_display, 0), XDisplayHeight(_display, 0), -1, 2);
        // At depth 24 a pixel fills four bytes: blue, green, red and an unused one, hence Opaque.
        // The pixels are copied, so Xlib's memory can be freed afterwards.
        using (var picture = SKImage.FromPixelCopy(new SKImageInfo(image->Width, image->Height, SKColorType.Bgra8888, SKAlphaType.Opaque), image->Data, image->BytesPerLine))
        using (var png = picture.Encode(SKEncodedImageFormat.Png, 100))
        using (var stream = File.Create(file))
            png.SaveTo(stream);
        // Pixels and header are separate allocations; the pixels go first because their address
        // lies in the header.
        XFree(image->Data);
        XFree((nint)image);
    }

    /// <summary>
    /// Mirrors the beginning of Xlib's XImage, so order and types must stay. It is only read
    /// through Xlib's pointer, so later fields can be left out.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Image
    {
        public int Width, Height, Offset, Format;
        public nint Data;
        public int ByteOrder, Unit, BitOrder, Pad, Depth, BytesPerLine;
    }

    /// <summary>
    /// Has the full size of an XEvent on 64 bits, 24 longs of 8 bytes, because Xlib takes a pointer
    /// to the whole union.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct ClientMessage
    {
        public int Type;
        public nint Serial;
        public int SentByProgram;
        public nint Display, Window, MessageType;
        public int Format;
        public nint Data;
    }

    const string X = "libX11.so.6", Test = "libXtst.so.6";
    [DllImport(X)] static extern nint XOpenDisplay(string? name);
    [DllImport(X)] static extern int XCloseDisplay(nint display);
    /// <summary>
    /// A bool is marshalled as four bytes, which fits Xlib's Bool, an int.
    /// </summary>
    [DllImport(X)] static extern int XSync(nint display, bool discard);
    [DllImport(X)] static extern int XFree(nint data);
    [DllImport(X)] static extern nint XDefaultRootWindow(nint display);
    [DllImport(X)] static extern int XDisplayWidth(nint display, int screen);
    [DllImport(X)] static extern int XDisplayHeight(nint display, int screen);
    [DllImport(X)] static extern Image* XGetImage(nint display, nint window, int x, int y, int width, int height, nint planes, int format);
    [DllImport(X)] static extern byte XKeysymToKeycode(nint display, nint symbol);
    [DllImport(X)] static extern nint XkbKeycodeToKeysym(nint display, byte key, int group, int level);
    [DllImport(X)] static extern nint XInternAtom(nint display, string name, bool onlyIfExists);
    [DllImport(X)] static extern int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out int count);
    [DllImport(X)] static extern int XGetWMProtocols(nint display, nint window, out nint protocols, out int count);
    [DllImport(X)] static extern int XSendEvent(nint display, nint window, bool propagate, nint mask, ClientMessage* message);
    [DllImport(Test)] static extern int XTestFakeMotionEvent(nint display, int screen, int x, int y, nint delay);
    [DllImport(Test)] static extern int XTestFakeButtonEvent(nint display, int button, bool down, nint delay);
    [DllImport(Test)] static extern int XTestFakeKeyEvent(nint display, int key, bool down, nint delay);
}
