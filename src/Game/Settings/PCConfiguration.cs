using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The window's mode and size: as they are, and as the player chose them.</summary>
public static partial class PCConfiguration
{
    public const string WindowModeKey = "WindowMode";
    public const string ResolutionWidthKey = "WindowResolutionWidth";
    public const string ResolutionHeightKey = "WindowResolutionHeight";

    private const string XKey = "WindowX", YKey = "WindowY", MaximizedKey = "WindowMaximised";

    /// <summary>The place of a window that isn't on any screen.</summary>
    private const int Nowhere = int.MinValue;

    private static IWindow Window => Screen.Current.Window;

    /// <summary>The window as it is now, by the keys under which a choice is stored.</summary>
    public static Dictionary<string, object> Current => Map(Window.Mode, Window.Width, Window.Height);

    /// <summary>
    /// The mode and size after choosing another mode: a small window's size would be too little for the whole screen.
    /// </summary>
    public static Dictionary<string, object> Usual(WindowMode mode) => mode == Window.Mode ? Current : Largest(mode);

    /// <summary>The window that "default" means.</summary>
    [PerSession] private static partial IReadOnlyDictionary<string, object>? original { get; set; }

    /// <summary>Makes "default" mean the window as it is now, unless that was settled when the window opened.</summary>
    public static void RecordOriginalResolution() => original ??= Current;

    /// <summary>Forgets what the player has chosen, and goes back to the default window.</summary>
    public static void SetResolution()
    {
        Log.Warning("Setting to default resolution...");
        foreach (var key in Current.Keys) Preferences.Current.DeleteKey(key);
        if (original != null) ApplyGraphicSettings(original);
    }

    /// <summary>
    /// Opens the window as it was left. The first time, it is the largest that leaves some of the screen free.
    /// </summary>
    public static void ApplyGraphicSettings()
    {
        var stored = Preferences.Current;
        original = Largest(WindowMode.Windowed);
        var map =
            original.ToDictionary(static pair => pair.Key, pair => (object)stored.GetInt(pair.Key, Number(pair.Value)));
        // A stranger's template can store a window without a size, and that would end the program at each start.
        if (Math.Min(Number(map[ResolutionWidthKey]), Number(map[ResolutionHeightKey])) <= 0) map = new(original);
        if ((WindowMode)Number(map[WindowModeKey]) != WindowMode.Windowed) ApplyGraphicSettings(map);
        else Window.Place = new(stored.GetInt(XKey, Nowhere), stored.GetInt(YKey, Nowhere),
            Number(map[ResolutionWidthKey]), Number(map[ResolutionHeightKey]), stored.GetInt(MaximizedKey) != 0);
    }

    /// <summary>Keeps the window as it is now for the next start of the game.</summary>
    public static void Keep()
    {
        // Other window modes are stored by the settings, once the player has seen that they work.
        if (Window.IsMinimized || Window.Mode != WindowMode.Windowed) return;
        var place = Window.Place;
        var stored = Preferences.Current;
        stored.SetInt(MaximizedKey, place.IsMaximized ? 1 : 0);
        // A maximised window doesn't reveal the size that it would shrink to, so the stored one stays.
        if (place.IsMaximized) return;
        Save(Map(WindowMode.Windowed, place.Width, place.Height));
        stored.SetInt(XKey, place.X);
        stored.SetInt(YKey, place.Y);
    }

    public static void ApplyGraphicSettings(IReadOnlyDictionary<string, object> hashMap)
    {
        var mode = (WindowMode)Number(hashMap[WindowModeKey]);
        var width = Number(hashMap[ResolutionWidthKey]);
        var height = Number(hashMap[ResolutionHeightKey]);
        if (!Enum.IsDefined(mode) || (mode, width, height) == (Window.Mode, Window.Width, Window.Height)) return;
        Window.SetMode(mode, width, height);
        Log.Info($"Changed screen resolution to: {width} x {height}, {mode}");
    }

    public static void Save(IReadOnlyDictionary<string, object> hashMap)
    {
        foreach (var key in (string[])[WindowModeKey, ResolutionWidthKey, ResolutionHeightKey])
            Preferences.Current.SetInt(key, Number(hashMap[key]));
    }

    private static Dictionary<string, object> Largest(WindowMode mode)
    {
        var sizes = Window.Resolutions;
        var size = mode == WindowMode.Windowed && sizes.Count > 1 ? sizes[^2] : sizes[^1];
        return Map(mode, size.Width, size.Height);
    }

    private static Dictionary<string, object> Map(WindowMode mode, int width, int height) =>
        new() { [WindowModeKey] = (int)mode, [ResolutionWidthKey] = width, [ResolutionHeightKey] = height };

    private static int Number(object value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);
}
