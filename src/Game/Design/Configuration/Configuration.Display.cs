using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The window's focus, the mouse, and whether the device is a weak one.</summary>
public partial class Configuration
{
    private const int FewProcessors = 4;
    private const long LittleMemory = 2048L * 1024 * 1024;

    /// <summary>Whether the window has the input focus.</summary>
    [PerSession(Start = true)] public static partial bool HasFocus { get; set; }

    public bool disableMouseInput;

    public bool MouseInputEnabled => Input.Current.HasPointer && !disableMouseInput;

    public static bool IsLowPerformanceDevice =>
        Environment.ProcessorCount <= FewProcessors || GC.GetGCMemoryInfo().TotalAvailableMemoryBytes <= LittleMemory;

    protected override void OnFocus(bool focus) => HasFocus = focus;
}
