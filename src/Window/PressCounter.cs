using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvane.Window;

/// <summary>
/// Counts how often mouse buttons went down, which the window library doesn't: it only says which are held, so that a
/// click between two frames would be lost. On Linux this also hears of fingers, of which the library drops all but the
/// first.
/// </summary>
internal sealed unsafe partial class PressCounter : IDisposable
{
    private const int GenericEvent = 35, RawButtonPress = 15, RawButtonRelease = 16, RawTouchBegin = 22,
        RawTouchUpdate = 23, RawTouchEnd = 24, AllMice = 1, Axis = 2, Touch = 8, Direct = 1, SwappedButtons = 23;

    /// <summary>The left, right and middle button, by the numbers that the systems give them.</summary>
    private static readonly int[] Numbers = OperatingSystem.IsWindows() ? [1, 2, 4] : [1, 3, 2];

    private int[] pressed = new int[3];

    /// <summary>What Windows has counted since the last frame, for the next one.</summary>
    private int[] early = new int[3];

    private readonly bool[] isDown = new bool[3];
    private readonly nint display;
    private readonly int extension;

    /// <summary>The value of <see cref="PixelOf"/> for the device that was touched last.</summary>
    private Vector2 pixel;

    public PressCounter()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            display = XOpenDisplay(name: 0);
            // Version 2.0 reports nothing while a button is held, and 2.1 nothing about fingers.
            var (major, minor) = (2, 2);
            if (display == 0 || XQueryExtension(display, "XInputExtension", out extension, out _, out _) == 0
                    || XIQueryVersion(display, ref major, ref minor) != 0)
                return;
            var bits = stackalloc byte[4];
            foreach (var kind in (int[])[RawButtonPress, RawButtonRelease, RawTouchBegin, RawTouchUpdate, RawTouchEnd])
                bits[kind / 8] |= (byte)(1 << kind % 8);
            var wanted = new EventMask { Device = AllMice, Length = 4, Bits = bits };
            _ = XISelectEvents(display, XDefaultRootWindow(display), &wanted, count: 1);
            _ = XFlush(display);
            IsCounting = true;
        }
        catch (DllNotFoundException)
        {
            // Without this library quick double presses may count as one. Everything else works.
        }
    }

    public Fingers Fingers { get; } = new();

    public bool IsCounting { get; private set; } = OperatingSystem.IsWindows();

    /// <summary>
    /// The button went down and hasn't been let go yet. Known on Linux only, where the window may hear of a press much
    /// later.
    /// </summary>
    public bool IsDown(int button) => isDown[button];

    /// <summary>Presses of the left, right and middle button since the last call, wherever the pointer was.</summary>
    public int[] Take()
    {
        if (OperatingSystem.IsWindows())
        {
            // It knows of a press before the window hears where the pointer has moved since, perhaps to a finger.
            (pressed, early) = (early, pressed);
            // The lowest bit reports a press since the last call.
            for (var i = 0; i < early.Length; i++) early[i] = GetAsyncKeyState(Numbers[i]) & 1;
            if (GetSystemMetrics(SwappedButtons) != 0) (early[0], early[1]) = (early[1], early[0]);
            return pressed;
        }
        Array.Clear(pressed);
        if (IsCounting) ReadEvents();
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
            if (news.Type != GenericEvent || news.Extension != extension || XGetEventData(display, &news) == 0)
                continue;
            if (news.Kind >= RawTouchBegin) ReadFinger(news.Kind, news.Press);
            else if (Array.IndexOf(Numbers, news.Press->Number) is >= 0 and var button)
            {
                isDown[button] = news.Kind == RawButtonPress;
                if (isDown[button]) pressed[button]++;
            }
            XFreeEventData(display, &news);
        }
    }

    private void ReadFinger(int kind, Press* press)
    {
        if (kind == RawTouchEnd)
        {
            Fingers.Lift(press->Number);
            return;
        }
        if (kind == RawTouchBegin) pixel = PixelOf(press->Device);
        if (pixel == default) return;
        var place = Fingers[press->Number];
        // An event lists only the values that have changed.
        var value = press->Values;
        if ((press->Told[0] & 1) != 0)
        {
            place.X = (float)*value * pixel.X;
            value++;
        }
        if ((press->Told[0] & 2) != 0) place.Y = (float)*value * pixel.Y;
        Fingers[press->Number] = place;
    }

    /// <summary>
    /// Pixels of the screen for one unit of a touch screen; 0 for a trackpad, whose fingers touch nothing on the
    /// screen.
    /// </summary>
    private Vector2 PixelOf(int device)
    {
        var found = XIQueryDevice(display, device, out _);
        if (found == null) return default;
        var (width, height) = (1d, 1d);
        var isDirect = true;
        for (var i = 0; i < found->Count; i++)
        {
            var axis = found->Parts[i];
            // For this kind of part the number says how the device is touched: directly, as a screen is, or like a pad.
            if (axis->Kind == Touch) isDirect = axis->Number == Direct;
            if (axis->Kind != Axis) continue;
            if (axis->Number == 0) width = axis->Max - axis->Min + 1;
            if (axis->Number == 1) height = axis->Max - axis->Min + 1;
        }
        XIFreeDeviceInfo(found);
        if (!isDirect) return default;
        return new Vector2((float)(XDisplayWidth(display, screen: 0) / width),
            (float)(XDisplayHeight(display, screen: 0) / height));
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

    /// <summary>A press of a button or a finger.</summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct Press
    {
        [FieldOffset(52)] public int Device;
        [FieldOffset(56)] public int Number;
        [FieldOffset(72)] public byte* Told;
        [FieldOffset(80)] public double* Values;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct Device
    {
        [FieldOffset(28)] public int Count;
        [FieldOffset(32)] public DevicePart** Parts;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct DevicePart
    {
        [FieldOffset(0)] public int Kind;
        [FieldOffset(8)] public int Number;
        [FieldOffset(24)] public double Min;
        [FieldOffset(32)] public double Max;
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

    [LibraryImport("libX11.so.6")]
    private static partial int XDisplayWidth(nint display, int screen);

    [LibraryImport("libX11.so.6")]
    private static partial int XDisplayHeight(nint display, int screen);

    [LibraryImport("libXi.so.6")]
    private static partial Device* XIQueryDevice(nint display, int device, out int count);

    [LibraryImport("libXi.so.6")]
    private static partial void XIFreeDeviceInfo(Device* device);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
