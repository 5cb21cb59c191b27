using System.Numerics;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>There is no way to open a window here; the message says why.</summary>
public sealed class NoWindowException(string message) : Exception(message);

public enum WindowMode { FullScreen = 0, Borderless = 1, Windowed = 3 }

/// <summary>The real window.</summary>
public sealed class RaylibWindow : IWindow, IDisposable
{
    private readonly QuadRenderer renderer;
    private readonly RaylibInput input = new();
    private DrawList? shown;
    private Color32 background;
    private int targetRate = 60;

    public RaylibWindow(string title, int width, int height, bool hidden = false)
    {
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")) &&
            string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")))
            throw new NoWindowException("There is no display to open a window on.");

        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | (hidden ? ConfigFlags.HiddenWindow : 0));
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) throw new NoWindowException("The window can't be opened: no OpenGL 3.3 driver answers.");

        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(800, 450);
        Raylib.SetTargetFPS(targetRate);
        renderer = new QuadRenderer();
    }

    public int Width => Raylib.GetRenderWidth();
    public int Height => Raylib.GetRenderHeight();
    public bool HasFocus => Raylib.IsWindowFocused();
    public bool IsMinimised => Raylib.IsWindowMinimized();
    public bool WantsToClose => Raylib.WindowShouldClose();

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    /// <summary>Frames a second that are never exceeded.</summary>
    public int TargetRate
    {
        get => targetRate;
        set => Raylib.SetTargetFPS(targetRate = value);
    }

    public void ReadInput(InputFrame frame) => input.Read(frame, Height);

    public void Show(DrawList frame, Color32 color)
    {
        (shown, background) = (frame, color);
        Raylib.BeginDrawing();
        Draw();
        Raylib.EndDrawing();
    }

    public void FreeTextures() => renderer.FreeTextures();

    public unsafe void SavePicture(string path)
    {
        if (shown == null) return;
        // What was shown is gone from the back buffer: draw it there once more.
        Draw();
        Rlgl.DrawRenderBatchActive();
        var pixels = Rlgl.ReadScreenPixels(Width, Height);
        var image = new Raylib_cs.Image { Data = pixels, Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        for (var i = 3; i < Width * Height * 4; i += 4) pixels[i] = 255;
        var saved = Raylib.ExportImage(image, path);
        Raylib.UnloadImage(image);
        if (!saved) throw new IOException($"The picture can't be written to {path}.");
    }

    public void SetMode(WindowMode mode, int width = 0, int height = 0)
    {
        if (Raylib.IsWindowState(ConfigFlags.FullscreenMode)) Raylib.ToggleFullscreen();
        if (Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode)) Raylib.ToggleBorderlessWindowed();
        if (width > 0 && height > 0) Raylib.SetWindowSize(width, height);
        if (mode == WindowMode.FullScreen) Raylib.ToggleFullscreen();
        else if (mode == WindowMode.Borderless) Raylib.ToggleBorderlessWindowed();
    }

    /// <summary>The monitor's size and rate, and the usual smaller sizes that fit it; the last is the default.</summary>
    public static IReadOnlyList<(int Width, int Height, int Rate)> Resolutions
    {
        get
        {
            var monitor = Raylib.GetCurrentMonitor();
            var (width, height, rate) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor), Raylib.GetMonitorRefreshRate(monitor));
            (int, int)[] usual = [(1200, 675), (1280, 720), (1366, 768), (1600, 900), (1920, 1080), (2560, 1440), (3840, 2160)];
            return [.. usual.Where(s => s.Item1 < width && s.Item2 < height).Select(s => (s.Item1, s.Item2, rate)), (width, height, rate)];
        }
    }

    public void Dispose()
    {
        renderer.Dispose();
        Raylib.CloseWindow();
    }

    private void Draw()
    {
        Raylib.ClearBackground(new Raylib_cs.Color(background.R, background.G, background.B, (byte)255));
        Rlgl.DrawRenderBatchActive();
        renderer.Draw(shown!, new Vector2(Width, Height));
    }
}
