using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Switches among the preferences, and what is set once at the start.</summary>
public partial class Configuration
{
    /// <summary>
    /// The switches and their defaults. They are written at every start, so that the file shows all of them.
    /// </summary>
    private static readonly (string Key, int Start)[] Switches =
    [
        ("TestMode", 0), ("UseMultiThreading", 0), ("StartTutorialFromBeginning", 0), ("ShowAds", 1), ("UITestMode", 0),
        ("enableLogging", 0), ("disableUnionDownload", 0), ("BattleOptimizerEnabled", 1), ("GraphicsOptimizer", 0),
    ];

    public bool TestMode { get; set; }
    public bool StartTutorialFromBeginning { get; private set; }

    /// <summary>Whether design tables are fetched one by one.</summary>
    public static bool disableUnionDownload => Preferences.Current.GetInt("disableUnionDownload") != 0;
    public static bool mobileUITestMode => Preferences.Current.GetInt("UITestMode") != 0;
    public static bool enableLogging => Preferences.Current.GetInt("enableLogging") != 0;

    protected override void OnCreated()
    {
        var preferences = Preferences.Current;
        foreach (var (key, start) in Switches) preferences.SetInt(key, preferences.GetInt(key, start));
        preferences.Save();
        TestMode = Is("TestMode");
        StartTutorialFromBeginning = preferences.GetInt("StartTutorialFromBeginning") != 0;
        zoomSensitivity = preferences.GetFloat("ZoomSensitivity", 1);

        PCConfiguration.RecordOriginalResolution();
        Screen.Current.Window.TargetRate = preferences.GetInt("TargetFPS", DefaultFrameRate);
        // Numbers and dates in texts, files and addresses must look the same on every machine.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
    }
}
