using System.Runtime.InteropServices;

namespace Quorvane.Window;

/// <summary>
/// Keeps the screen from going dark while there is no input. Where the system can't be asked, its own setting applies.
/// </summary>
internal sealed partial class WakeLock : IDisposable
{
    private const uint Continuous = 0x80000000, DisplayRequired = 2;

    private readonly nint display;

    public WakeLock()
    {
        try
        {
            if (OperatingSystem.IsWindows()) _ = SetThreadExecutionState(Continuous | DisplayRequired);
            if (!OperatingSystem.IsLinux()) return;
            display = XOpenDisplay(name: null);
            if (display == 0 || XScreenSaverQueryExtension(display, out _, out _) == 0) return;
            XScreenSaverSuspend(display, suspends: 1);
            _ = XFlush(display);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    /// <summary>Lets the screen go dark again. Under X11 that comes with the end of the connection.</summary>
    public void Dispose()
    {
        if (OperatingSystem.IsWindows()) _ = SetThreadExecutionState(Continuous);
        if (display != 0) _ = XCloseDisplay(display);
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libXss.so.1")]
    private static partial int XScreenSaverQueryExtension(nint display, out int events, out int errors);

    [LibraryImport("libXss.so.1")]
    private static partial void XScreenSaverSuspend(nint display, int suspends);
}
