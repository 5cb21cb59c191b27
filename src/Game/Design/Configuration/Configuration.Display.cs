using Quorvane.Engine;

namespace Quorvane.Game;

public partial class Configuration
{
    private const int FewProcessors = 4;
    private const long LittleMemory = 2048L * 1024 * 1024;

    /// <summary>The window has the input focus.</summary>
    [PerSession(Start = true)] public static partial bool HasFocus { get; set; }

    public bool disableMouseInput;

    public bool MouseInputEnabled => Input.Current.HasPointer && !disableMouseInput;

    public static bool IsLowPerformanceDevice =>
        Environment.ProcessorCount <= FewProcessors || GC.GetGCMemoryInfo().TotalAvailableMemoryBytes <= LittleMemory;

    /// <summary>Gives the window the mode and size that the player chose; without a choice it stays as the program opened it.</summary>
    public static void SetResolution()
    {
        var (window, preferences) = (Screen.Current.Window, Preferences.Current);
        if (!preferences.HasKey("WindowMode")) return;
        var mode = (WindowMode)preferences.GetInt("WindowMode");
        if (!Enum.IsDefined(mode)) return;
        var (width, height) = (preferences.GetInt("WindowResolutionWidth", window.Width), preferences.GetInt("WindowResolutionHeight", window.Height));
        if ((mode, width, height) != (window.Mode, window.Width, window.Height)) window.SetMode(mode, width, height);
    }

    protected override void OnFocus(bool focus) => HasFocus = focus;
}
