using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The window's mode and size: as they are, and as the player chose them.</summary>
public static partial class PCConfiguration
{
    public const string WindowModeKey = "WindowMode";
    public const string ResolutionWidthKey = "WindowResolutionWidth";
    public const string ResolutionHeightKey = "WindowResolutionHeight";

    private static IWindow Window => Screen.Current.Window;

    /// <summary>The window as it is now, by the keys under which a choice is stored.</summary>
    public static Dictionary<string, object> Current => Map(Window.Mode, Window.Width, Window.Height);

    /// <summary>What choosing another mode brings: a small window's size would be too little for the whole screen.</summary>
    public static Dictionary<string, object> Usual(WindowMode mode)
    {
        var sizes = Window.Resolutions;
        var size = mode == WindowMode.Windowed && sizes.Count > 1 ? sizes[^2] : sizes[^1];
        return mode == Window.Mode ? Current : Map(mode, size.Width, size.Height);
    }

    /// <summary>As the program opened it.</summary>
    [PerSession] private static partial IReadOnlyDictionary<string, object>? original { get; set; }

    /// <summary>The window as it is now is what "default" means from here on.</summary>
    public static void RecordOriginalResolution() => original = Current;

    /// <summary>Forgets what the player has chosen.</summary>
    public static void SetResolution()
    {
        Log.Warning("Setting to default resolution...");
        foreach (var key in Current.Keys) Preferences.Current.DeleteKey(key);
        if (original != null) ApplyGraphicSettings(original);
    }

    /// <summary>Without a choice the window stays as the program opened it.</summary>
    public static void ApplyGraphicSettings()
    {
        original ??= Current;
        if (!Preferences.Current.HasKey(WindowModeKey)) return;
        var map = Current;
        foreach (var (key, value) in map.ToList()) map[key] = Preferences.Current.GetInt(key, Number(value));
        ApplyGraphicSettings(map);
    }

    public static void ApplyGraphicSettings(IReadOnlyDictionary<string, object> hashMap)
    {
        var (mode, width, height) = ((WindowMode)Number(hashMap[WindowModeKey]), Number(hashMap[ResolutionWidthKey]), Number(hashMap[ResolutionHeightKey]));
        if (!Enum.IsDefined(mode) || (mode, width, height) == (Window.Mode, Window.Width, Window.Height)) return;
        Window.SetMode(mode, width, height);
        Log.Info($"Changed screen resolution to: {width} x {height}, {mode}");
    }

    public static void Save(IReadOnlyDictionary<string, object> hashMap)
    {
        foreach (var key in (string[])[WindowModeKey, ResolutionWidthKey, ResolutionHeightKey]) Preferences.Current.SetInt(key, Number(hashMap[key]));
    }

    private static Dictionary<string, object> Map(WindowMode mode, int width, int height) =>
        new() { [WindowModeKey] = (int)mode, [ResolutionWidthKey] = width, [ResolutionHeightKey] = height };

    private static int Number(object value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);
}
