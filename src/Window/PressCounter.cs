using System.Runtime.InteropServices;

namespace Quorvane.Window;

/// <summary>
/// Counts how often mouse buttons went down, which the window library doesn't: it only tells which are held, so that a click
/// between two frames would be lost.
/// </summary>
internal sealed unsafe partial class PressCounter : IDisposable
{
    private const int GenericEvent = 35, RawButtonPress = 15, RawButtonRelease = 16, AllMice = 1, SwappedButtons = 23;

    /// <summary>Left, right and middle, by the numbers that the systems give them.</summary>
    private static readonly int[] Numbers = OperatingSystem.IsWindows() ? [1, 2, 4] : [1, 3, 2];

    private readonly int[] pressed = new int[3];
    private readonly bool[] isDown = new bool[3];
    private readonly nint display;
    private readonly int extension;

    public PressCounter()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            display = XOpenDisplay(0);
            // Older versions tell nothing while a button is held.
            var (major, minor) = (2, 2);
            if (display == 0 || XQueryExtension(display, "XInputExtension", out extension, out _, out _) == 0 || XIQueryVersion(display, ref major, ref minor) != 0) return;
            var bits = stackalloc byte[] { 0, 1 << (RawButtonPress - 8), 1 << (RawButtonRelease - 16) };
            var wanted = new EventMask { Device = AllMice, Length = 3, Bits = bits };
            _ = XISelectEvents(display, XDefaultRootWindow(display), &wanted, 1);
            _ = XFlush(display);
            IsCounting = true;
        }
        catch (DllNotFoundException)
        {
            // Common clicks are told all the same.
        }
    }

    public bool IsCounting { get; private set; } = OperatingSystem.IsWindows();

    /// <summary>It went down and wasn't let go yet. Known on Linux only, where the window may hear of a press much later.</summary>
    public bool IsDown(int button) => isDown[button];

    /// <summary>Presses of the left, right and middle button since the last call, wherever the pointer was.</summary>
    public int[] Take()
    {
        Array.Clear(pressed);
        if (OperatingSystem.IsWindows())
        {
            for (var i = 0; i < pressed.Length; i++) pressed[i] = GetAsyncKeyState(Numbers[i]) & 1;
            if (GetSystemMetrics(SwappedButtons) != 0) (pressed[0], pressed[1]) = (pressed[1], pressed[0]);
        }
        else if (IsCounting) ReadEvents();
        return pressed;
    }

    public void Dispose()
    {
        if (display != 0) _ = XCloseDisplay(display);
        IsCounting = false;
    }

    private void ReadEvents()
    {
        var news = new Event();
        while (XPending(display) > 0)
        {
            _ = XNextEvent(display, &news);
            if (news.Type != GenericEvent || news.Extension != extension || XGetEventData(display, &news) == 0) continue;
            if (news.Kind is RawButtonPress or RawButtonRelease && Array.IndexOf(Numbers, news.Press->Button) is >= 0 and var button)
            {
                isDown[button] = news.Kind == RawButtonPress;
                if (isDown[button]) pressed[button]++;
            }
            XFreeEventData(display, &news);
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device, Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public Press* Press;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct Press
    {
        [FieldOffset(56)] public int Button;
    }

    [LibraryImport("user32.dll")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32.dll")]
    private static partial int GetSystemMetrics(int what);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int code, out int events, out int errors);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, Event* into);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, Event* of);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, Event* of);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
