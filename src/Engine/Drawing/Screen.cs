using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The window's drawable size in pixels, as of this frame.</summary>
public sealed class Screen
{
    private static readonly SessionValue<Screen> Shared = new(() => new Screen());

    public static Screen Current => Shared.Value;

    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;
    public Vector2 Size => new(Width, Height);

    /// <summary>The system's clipboard, where there is a window.</summary>
    public string Clipboard
    {
        get => window?.Clipboard ?? "";
        set
        {
            if (window != null) window.Clipboard = value;
        }
    }

    private IWindow? window;

    /// <summary>Raised after the window changed its size, before anything of the frame runs.</summary>
    public Signal Resized { get; } = new();

    internal void Read(IWindow window)
    {
        this.window = window;
        // A minimised window has no size: keep the last.
        if (window.Width <= 0 || window.Height <= 0 || (Width, Height) == (window.Width, window.Height)) return;
        (Width, Height) = (window.Width, window.Height);
        Resized.Raise();
    }
}
