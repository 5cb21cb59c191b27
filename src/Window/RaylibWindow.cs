using System.Numerics;
using System.Runtime.InteropServices;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>A window can't be opened here; the message says why.</summary>
public sealed class NoWindowException(string message) : Exception(message);

/// <summary>The real window. A process has at most one at a time.</summary>
public sealed partial class RaylibWindow : IWindow, IDisposable
{
    private const int MinimizedStepMilliseconds = 100, NoPressAndHold = 1;

    /// <summary>
    /// The smallest window fits into half a usual screen, a quarter of one, and an upright one. With a larger minimum
    /// it would reach over the edge there.
    /// </summary>
    private const int MinWidth = 900, MinHeight = 506;

    private static readonly int[] IconSteps = [1, 2, 4];

    private readonly List<Task> saving = [];
    private readonly QuadRenderer renderer;
    private readonly RaylibInput input;
    private readonly string title;
    private DrawList? shown;
    private Color32 background;

    /// <param name="fitsScreen">A small screen makes it smaller.</param>
    public RaylibWindow(string title, int width, int height, bool fitsScreen = false)
    {
        this.title = title;
        // "AlwaysRunWindow" lets a minimised window hear that it should close. A window that is hidden until its first
        // picture never jumps from one size to another.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        using (new DisplayProbe())
        {
            // The library would let the second take the place of the first, without a word.
            if (Raylib.IsWindowReady()) throw new InvalidOperationException("There is already a window.");
            FailureListener.Start();
            Raylib.InitWindow(width, height, title);
            Raylib.SetTraceLogLevel(TraceLogLevel.None);
        }

        Raylib.SetExitKey(KeyboardKey.Null);
        var (maxWidth, maxHeight) = Room;
        if (fitsScreen && (maxWidth < width || maxHeight < height)) SetSize(width, height);
        Raylib.SetWindowMinSize(Math.Min(Math.Min(width, maxWidth), MinWidth),
            Math.Min(Math.Min(height, maxHeight), MinHeight));
        input = new RaylibInput();
        if (OperatingSystem.IsWindows()) SkipTapDelay();
        TargetRate = 60;
        renderer = new QuadRenderer();
    }

    public int Width => Raylib.GetRenderWidth();
    public int Height => Raylib.GetRenderHeight();
    public bool HasFocus => Raylib.IsWindowFocused();
    public bool IsMinimized => Raylib.IsWindowMinimized();
    public string Notice { set => Raylib.SetWindowTitle(value.Length > 0 ? $"{value} - {title}" : title); }
    public bool WantsToClose => Raylib.WindowShouldClose();

    public Key Printed(Key key) => KeyLetters.Printed(key);

    public void ReadInput(InputFrame frame) => input.Read(frame, Height);

    public void Show(DrawList frame, Color32 color)
    {
        shown = frame;
        background = color;
        // A minimised game goes on, but draws nothing.
        var isSeen = !IsMinimized;
        Raylib.BeginDrawing();
        if (isSeen) Draw(frame, color, Width, Height);
        Raylib.EndDrawing();
        if (Raylib.IsWindowHidden()) Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        if (!isSeen) Thread.Sleep(MinimizedStepMilliseconds);
    }

    /// <summary>
    /// Sets the icon in the task bar, in the sizes that systems ask for: pixel art is enlarged by whole steps only.
    /// </summary>
    public unsafe void SetIcon(Sprite sprite)
    {
        var sheet = TextureStore.Unpack(sprite.Texture!.Read()!);
        // Beyond its edges the library would read whatever is there.
        var isWithin = sprite is { X: >= 0, Y: >= 0, Width: > 0, Height: > 0 }
            && sprite.Width <= sheet.Width - sprite.X && sprite.Height <= sheet.Height - sprite.Y;
        if (!isWithin)
        {
            Log.Error($"The icon {sprite.Name} is broken.");
            Raylib.UnloadImage(sheet);
            return;
        }
        var icons = stackalloc Raylib_cs.Image[IconSteps.Length];
        for (var i = 0; i < IconSteps.Length; i++)
        {
            icons[i] = Raylib.ImageFromImage(sheet, new(sprite.X, sprite.Y, sprite.Width, sprite.Height));
            Raylib.ImageFormat(ref icons[i], PixelFormat.UncompressedR8G8B8A8);
            Raylib.ImageResizeNN(ref icons[i], sprite.Width * IconSteps[i], sprite.Height * IconSteps[i]);
        }
        Raylib.SetWindowIcons(icons, IconSteps.Length);
        for (var i = 0; i < IconSteps.Length; i++) Raylib.UnloadImage(icons[i]);
        Raylib.UnloadImage(sheet);
    }

    public void FreeTextures() => renderer.FreeTextures();

    /// <summary>
    /// Draws the last picture once more, off-screen, and saves it: the shown one is gone, and a covered window has no
    /// pixels.
    /// </summary>
    public void SavePicture(string path)
    {
        if (shown != null) SavePicture(path, shown, background, Width, Height);
    }

    /// <summary>Saves a frame that was never shown, in any size.</summary>
    /// <param name="waits">
    /// Whether the call ends only when the file is written. Otherwise that happens in the background, and
    /// <see cref="FinishPictures"/> waits for it.
    /// </param>
    public void SavePicture(string path, DrawList frame, Color32 color, int width, int height, bool waits = true)
    {
        var image = Read(frame, color, width, height);
        var saved = Task.Run(() => Write(image, path));
        if (waits) saved.Wait();
        else saving.Add(saved);
    }

    /// <summary>The pixels of a frame that was never shown, from the upper left.</summary>
    public unsafe Color32[] ReadPixels(DrawList frame, Color32 color, int width, int height)
    {
        var image = Read(frame, color, width, height);
        var pixels = new ReadOnlySpan<Color32>(image.Data, width * height).ToArray();
        Raylib.UnloadImage(image);
        return pixels;
    }

    private unsafe Raylib_cs.Image Read(DrawList frame, Color32 color, int width, int height)
    {
        var offscreen = Raylib.LoadRenderTexture(width, height);
        Rlgl.EnableFramebuffer(offscreen.Id);
        Rlgl.Viewport(0, 0, width, height);
        Draw(frame, color, width, height);
        Rlgl.Viewport(0, 0, Width, Height);
        var image = new Raylib_cs.Image
        {
            Data = Rlgl.ReadScreenPixels(width, height), Width = width, Height = height, Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        Rlgl.DisableFramebuffer();
        Raylib.UnloadRenderTexture(offscreen);
        return image;
    }

    /// <summary>Waits until all pictures are written.</summary>
    public void FinishPictures()
    {
        Task.WaitAll(saving);
        saving.Clear();
    }

    private static unsafe void Write(Raylib_cs.Image image, string path)
    {
        int size;
        fixed (byte* kind = ".png\0"u8)
        {
            var file = Raylib.ExportImageToMemory(image, (sbyte*)kind, &size);
            Raylib.UnloadImage(image);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            using var stream = File.Create(path);
            stream.Write(new ReadOnlySpan<byte>(file, size));
            Raylib.MemFree(file);
        }
    }

    public void Dispose()
    {
        FinishPictures();
        KeepsAwake = false;
        input.Dispose();
        renderer.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>
    /// Windows would wait to see whether a finger stays, to make it a right click, and report a tap only once it is
    /// gone.
    /// </summary>
    private static unsafe void SkipTapDelay() =>
        SetPropW((nint)Raylib.GetWindowHandle(), "MicrosoftTabletPenServiceProperty", NoPressAndHold);

    private void Draw(DrawList frame, Color32 color, int width, int height)
    {
        Rlgl.ClearColor(color.R, color.G, color.B, a: 255);
        Rlgl.ClearScreenBuffers();
        renderer.Draw(frame, new Vector2(width, height));
    }

    [LibraryImport("user32.dll", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int SetPropW(nint window, string name, nint value);
}
