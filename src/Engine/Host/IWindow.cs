using System.Numerics;
using System.Text;

namespace Quorvane.Engine;

/// <summary>The wall between the engine and the windowing library. Tests use <see cref="HeadlessWindow"/>.</summary>
public interface IWindow
{
    int Width { get; }
    int Height { get; }
    bool HasFocus { get; }
    bool IsMinimized { get; }
    bool WantsToClose { get; }
    string Clipboard { get; set; }

    WindowMode Mode { get; }

    /// <summary>A window that no screen would show whole is moved to the middle of one.</summary>
    WindowPlace Place { get; set; }

    /// <summary>The resolutions that the screen can show; the last is its own.</summary>
    IReadOnlyList<Resolution> Resolutions { get; }

    /// <summary>The most frames a second; 0 sets no limit.</summary>
    int TargetRate { get; set; }

    /// <summary>A hidden pointer is also held: it moves without limits, for cameras that are turned with it.</summary>
    bool HidesPointer { get; set; }

    /// <summary>Keeps the screen on while there is no input.</summary>
    bool KeepsAwake { get; set; }

    /// <summary>Shown before the window's name in its title, until it is set to an empty text.</summary>
    string Notice { set; }

    /// <summary>Brings the window in front of other programs, as far as the system allows it.</summary>
    void BringToFront() { }

    /// <summary>Changes the window's mode. Without a size it keeps its own.</summary>
    void SetMode(WindowMode mode, int width = 0, int height = 0);

    /// <summary>
    /// Hands an address to the system's browser or mail program; <see cref="Screen.OpenAddress"/> checks it first.
    /// </summary>
    bool OpenAddress(Uri address);

    /// <summary>
    /// Keys are places, named as on an American keyboard. This is
    /// the key whose letter the player's keyboard has at that place.
    /// </summary>
    Key Printed(Key key) => key;

    /// <summary>Collects what the player did since the last call.</summary>
    void ReadInput(InputFrame input);

    /// <summary>Draws and shows one frame, then waits so as not to exceed the target rate.</summary>
    void Show(DrawList frame, Color32 background);

    /// <summary>Frees the textures that are neither persistent nor drawn in the last frame.</summary>
    void FreeTextures();

    /// <summary>Saves the last shown frame as PNG.</summary>
    void SavePicture(string path);
}

/// <summary>Input of one frame. Places are window pixels from the lower left, y upwards.</summary>
public sealed class InputFrame
{
    public Vector2 Pointer;
    public bool PointerPresent;
    /// <summary>Bit n is mouse button n: left, right, middle.</summary>
    public int ButtonsHeld;
    /// <summary>Notches of the wheel, up is positive.</summary>
    public float Wheel;
    public readonly List<Key> KeysDown = [];
    public readonly List<Key> KeysUp = [];
    /// <summary>Keys that are held long enough to count again, for text fields.</summary>
    public readonly List<Key> KeysRepeated = [];
    public readonly List<Rune> Typed = [];
    public readonly List<TouchPoint> Touches = [];

    /// <summary>Forgets what has happened. The pointer and the held buttons stay until they are read again.</summary>
    public void Clear()
    {
        Wheel = 0;
        KeysDown.Clear();
        KeysUp.Clear();
        KeysRepeated.Clear();
        Typed.Clear();
        Touches.Clear();
    }
}

public readonly record struct TouchPoint(int Finger, Vector2 Position);

/// <summary>A window that shows nothing: for tests, the server and replays.</summary>
public sealed class HeadlessWindow(int width = 1280, int height = 720) : IWindow
{
    private WindowPlace place;

    public int Width { get; set; } = width;
    public int Height { get; set; } = height;
    public bool HasFocus { get; set; } = true;
    public bool IsMinimized { get; set; }
    public bool WantsToClose { get; set; }
    public string Clipboard { get; set; } = "";
    public WindowMode Mode { get; private set; } = WindowMode.Windowed;

    public WindowPlace Place
    {
        get => place with { Width = Width, Height = Height };
        set
        {
            place = value;
            Width = value.Width;
            Height = value.Height;
        }
    }

    public IReadOnlyList<Resolution> Resolutions { get; set; } = [new(1280, 720, 60), new(1920, 1080, 60)];
    public int TargetRate { get; set; } = 60;
    public bool HidesPointer { get; set; }
    public bool KeepsAwake { get; set; }
    public string Notice { get; set; } = "";

    /// <summary>The addresses that were opened.</summary>
    public List<Uri> Opened { get; } = [];

    /// <summary>Fills in the input of the next frame, for tests.</summary>
    public Action<InputFrame>? Input { get; set; }

    /// <summary>The last frame's quads, to be looked at by tests.</summary>
    public DrawList? Shown { get; private set; }

    public void ReadInput(InputFrame input) => Input?.Invoke(input);
    public void Show(DrawList frame, Color32 background) => Shown = frame;
    public void FreeTextures() { }
    public void SavePicture(string path) { }

    public void SetMode(WindowMode mode, int width = 0, int height = 0)
    {
        Mode = mode;
        if (width > 0 && height > 0)
        {
            Width = width;
            Height = height;
        }
    }

    public bool OpenAddress(Uri address)
    {
        Opened.Add(address);
        return true;
    }
}
