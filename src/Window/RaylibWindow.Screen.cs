using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

public sealed partial class RaylibWindow
{
    private static readonly (int Width, int Height)[] UsualSizes =
    [
        (1200, 675), (1280, 720), (1366, 768), (1600, 900), (1920, 1080), (2560, 1440), (3840, 2160)
    ];

    /// <summary>Pixels of the screen's height that are left to the system's bars.</summary>
    private const int Bars = 80;

    private int targetRate;
    private (int Width, int Height) beforeFullScreen;
    private WakeLock? wakeLock;

    public int TargetRate
    {
        get => targetRate;
        set
        {
            targetRate = value;
            Raylib.SetTargetFPS(value);
        }
    }

    /// <summary>
    /// The graphics driver, for the log: what goes wrong for one player alone is often its fault. It
    /// needs an open window.
    /// </summary>
    public static unsafe string Driver
    {
        get
        {
            const int renderer = 0x1F01, version = 0x1F02;
            var library = "libGL.so.1";
            if (OperatingSystem.IsWindows()) library = "opengl32";
            if (OperatingSystem.IsMacOS()) library = "/System/Library/Frameworks/OpenGL.framework/OpenGL";
            if (!NativeLibrary.TryLoad(library, out var driver)
                    || !NativeLibrary.TryGetExport(driver, "glGetString", out var ask))
                return "unknown";
            return $"{Said(renderer)}, OpenGL {Said(version)}";

            string? Said(int what) => Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)ask)(what));
        }
    }

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public bool HidesPointer
    {
        get => Raylib.IsCursorHidden();
        set
        {
            if (value) Raylib.DisableCursor();
            else Raylib.EnableCursor();
        }
    }

    public bool KeepsAwake
    {
        get => wakeLock != null;
        set
        {
            if (value == KeepsAwake) return;
            wakeLock?.Dispose();
            wakeLock = value ? new WakeLock() : null;
        }
    }

    public WindowMode Mode
    {
        get
        {
            if (Raylib.IsWindowState(ConfigFlags.FullscreenMode)) return WindowMode.FullScreen;
            return Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode) ? WindowMode.Borderless : WindowMode.Windowed;
        }
    }

    public WindowPlace Place
    {
        get
        {
            var corner = Raylib.GetWindowPosition();
            return new((int)corner.X, (int)corner.Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight(),
                Raylib.IsWindowMaximized());
        }
        set
        {
            if (Enumerable.Range(0, Raylib.GetMonitorCount()).Any(monitor => IsWithin(value, monitor)))
            {
                Raylib.SetWindowSize(value.Width, value.Height);
                Raylib.SetWindowPosition(value.X, value.Y);
            }
            else SetSize(value.Width, value.Height);
            if (value.IsMaximized) Raylib.MaximizeWindow();
        }
    }

    public IReadOnlyList<Resolution> Resolutions
    {
        get
        {
            var monitor = Raylib.GetCurrentMonitor();
            // The monitor's size has changed with the full screen, so the one before it counts.
            var (width, height) = Mode == WindowMode.FullScreen
                ? beforeFullScreen
                : (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
            // Virtual screens have no refresh rate.
            var rate = Raylib.GetMonitorRefreshRate(monitor) is > 0 and var reported ? reported : 60;
            return [.. UsualSizes.Where(s => s.Width < width && s.Height < height)
                .Select(s => new Resolution(s.Width, s.Height, rate)), new(width, height, rate)];
        }
    }

    public void BringToFront()
    {
        if (IsMinimized) Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    public void SetMode(WindowMode mode, int width = 0, int height = 0)
    {
        if (Mode == WindowMode.FullScreen) Raylib.ToggleFullscreen();
        if (Mode == WindowMode.Borderless) Raylib.ToggleBorderlessWindowed();
        var monitor = Raylib.GetCurrentMonitor();
        beforeFullScreen = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (width > 0 && height > 0)
        {
            if (mode == WindowMode.Windowed) SetSize(width, height);
            // The size may have been chosen on a larger screen. On Linux a full screen larger than the desktop ends the
            // program.
            else Raylib.SetWindowSize(Math.Min(width, beforeFullScreen.Width),
                Math.Min(height, beforeFullScreen.Height));
        }
        if (mode == WindowMode.FullScreen) Raylib.ToggleFullscreen();
        else if (mode == WindowMode.Borderless)
        {
            Raylib.ToggleBorderlessWindowed();
            // The library puts a borderless window above all other programs.
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
        }
    }

    /// <summary>
    /// Places the window in the middle of its screen, or over all of it: one that grew in place would reach over the
    /// edge.
    /// </summary>
    private static void SetSize(int width, int height)
    {
        var corner = Raylib.GetMonitorPosition(Raylib.GetCurrentMonitor());
        var (maxWidth, maxHeight) = Room;
        var (shownWidth, shownHeight) = (Math.Min(width, maxWidth), Math.Min(height, maxHeight));
        if (Raylib.IsWindowMaximized()) Raylib.RestoreWindow();
        Raylib.SetWindowSize(shownWidth, shownHeight);
        Raylib.SetWindowPosition((int)corner.X + (maxWidth - shownWidth) / 2,
            (int)corner.Y + (maxHeight + Bars - shownHeight) / 2);
        // Task bars and docks leave less room than the screen has, and only the system knows how much.
        if (width > maxWidth || height > maxHeight) Raylib.MaximizeWindow();
    }

    private static bool IsWithin(WindowPlace place, int monitor)
    {
        var corner = Raylib.GetMonitorPosition(monitor);
        return place.X >= corner.X && place.X + place.Width <= corner.X + Raylib.GetMonitorWidth(monitor)
            && place.Y >= corner.Y && place.Y + place.Height <= corner.Y + Raylib.GetMonitorHeight(monitor);
    }

    /// <summary>The space that the screen has for a window between the bars of the system.</summary>
    private static (int Width, int Height) Room
    {
        get
        {
            var monitor = Raylib.GetCurrentMonitor();
            return (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor) - Bars);
        }
    }

    public bool OpenAddress(Uri address)
    {
        try
        {
            using var program = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception e)
        {
            Log.Warning($"No program can open {address.AbsoluteUri}: {e.Message}");
            return false;
        }
    }
}
