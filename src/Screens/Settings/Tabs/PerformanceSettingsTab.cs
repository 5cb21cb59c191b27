/*
 * Combines settings saved at once (optimizer, shake, frame rate) with lighting and window choices
 * that wait in clonedHashMap. When these are applied, the panel previews them, then either commits
 * them or shows the saved ones again. PCConfiguration supplies the window's values and puts them
 * into effect. OnFrame keeps both dictionaries in step with a window that was resized by hand.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Whatever takes time to draw, and the window. Lighting and window are tried first.</summary>
public sealed class PerformanceSettingsTab : SerializableSettingTab
{
    private const string LightingMode = "lightingMode";
    private const int LowRate = 30, HighRate = 60;

    public SettingRow optimizer = null!, shake = null!, rate = null!, lighting = null!, window = null!,
        resolution = null!;

    public override bool IsTriedFirst => true;

    /// <summary>
    /// The dictionary holds the mode as a boxed int, so it is unboxed as one before it becomes a
    /// WindowMode.
    /// </summary>
    private WindowMode Mode => (WindowMode)(int)clonedHashMap[PCConfiguration.WindowModeKey];
    private (int, int) Size => ((int)clonedHashMap[PCConfiguration.ResolutionWidthKey],
        (int)clonedHashMap[PCConfiguration.ResolutionHeightKey]);

    private bool IsWindowPending => IsPending(PCConfiguration.WindowModeKey)
        || IsPending(PCConfiguration.ResolutionWidthKey) || IsPending(PCConfiguration.ResolutionHeightKey);

    /// <summary>Stored as its opposite: 1 switches it off.</summary>
    public void ToggleBattleOptimizer() => Save("BattleOptimizerEnabled", Configuration.BattleOptimizerEnabled ? 1 : 0);
    public void ToggleBattleShake() => Save("BattleShakeEnabled", Configuration.BattleShakeEnabled ? 0 : 1);

    public void ToggleFPS()
    {
        // Switches to the rate not in use, 30 to 60 or 60 to 30. The window gets it first, and the
        // number itself is then saved.
        Screen.Current.Window.TargetRate = Configuration.LowerFPSEnabled ? HighRate : LowRate;
        Save("TargetFPS", Screen.Current.Window.TargetRate);
    }

    /// <summary>Forgets the player's choices for the window, which gets its default size and mode again.</summary>
    public void ToggleGraphicsOptimizer()
    {
        PCConfiguration.SetResolution();
        Save("GraphicsOptimizerEnabled", 1);
        // Has to follow SetResolution, so that the new window values are read. Both dictionaries
        // are replaced, so a waiting lighting choice is dropped too; the panel is told separately
        // below, as reloading doesn't report it.
        OnHashMapInitialize();
        PendingChangesDelegate?.Invoke(false);
    }

    public void ToggleLightingMode()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SetBufferVariable(LightingMode, !(bool)clonedHashMap[LightingMode]);
    }

    /// <summary>
    /// Goes from windowed to borderless to full screen and back. It starts from the waiting mode,
    /// not the window's real one, so repeated clicks move on before anything is applied.
    /// </summary>
    public void ToggleFullscreenMode() => Choose(PCConfiguration.Usual(Mode switch
    {
        WindowMode.Borderless => WindowMode.FullScreen,
        WindowMode.Windowed => WindowMode.Borderless,
        _ => WindowMode.Windowed,
    }));

    /// <summary>The next larger size; after the largest, the smallest.</summary>
    public void ToggleResolution()
    {
        var sizes = Screen.Current.Window.Resolutions;
        // Width is compared first, then height: after 1280 x 720 comes 1280 x 800, then 1920 x
        // 1080. This relies on a list in ascending order. The list can't be empty, since sizes[0]
        // is evaluated even when a larger size exists.
        var next = sizes.FirstOrDefault(size => (size.Width, size.Height).CompareTo(Size) > 0, sizes[0]);
        Choose(new Dictionary<string, object>
        {
            [PCConfiguration.ResolutionWidthKey] = next.Width, [PCConfiguration.ResolutionHeightKey] = next.Height
        });
    }

    public override void OnHashMapInitialize()
    {
        // Filled before the base call, which copies it and redraws rows that need the lighting and
        // window keys.
        originalHashMap = new(PCConfiguration.Current) { [LightingMode] = Configuration.LightingSettingEnabled };
        base.OnHashMapInitialize();
    }

    public override void UpdateButtonStates()
    {
        optimizer.Show(Configuration.BattleOptimizerEnabled);
        shake.Show(Configuration.BattleShakeEnabled);
        rate.Show($"{(Configuration.LowerFPSEnabled ? LowRate : HighRate)}");
        lighting.Object.Active = FeatureManager.enableLighting;
        lighting.Show((bool)clonedHashMap[LightingMode], IsPending(LightingMode));
        window.Show((Mode switch
        {
            WindowMode.FullScreen => "Fullscreen",
            WindowMode.Borderless => "Borderless",
            _ => "Windowed",
        }).Translate(), IsPending(PCConfiguration.WindowModeKey));
        var (width, height) = Size;
        resolution.Show($"{width} x {height}",
            IsPending(PCConfiguration.ResolutionWidthKey) || IsPending(PCConfiguration.ResolutionHeightKey));
        // A window without a border always fills the screen, so its size can't be chosen.
        resolution.state.Interactable = Mode != WindowMode.Borderless;
        base.UpdateButtonStates();
    }

    /// <summary>The player may have resized the window by hand: that counts, unless a choice is pending here.</summary>
    protected override void OnFrame()
    {
        var now = Screen.Current.Window;
        // During a trial the window differs from what is saved, but the choice is still pending
        // then, so the trial isn't taken for a resize by hand. A waiting lighting choice doesn't
        // hold this up.
        if (IsWindowPending || (now.Mode, (now.Width, now.Height)) == (Mode, Size)) return;
        foreach (var (key, value) in PCConfiguration.Current)
        {
            // Both dictionaries get the value; in one alone, the resize would look like a change
            // to apply.
            clonedHashMap[key] = value;
            originalHashMap[key] = value;
        }
        UpdateButtonStates();
    }

    /// <summary>
    /// Serves both ways: given the waiting values it starts a trial, given the saved ones it ends
    /// it.
    /// </summary>
    protected override void OnHashMapPreviewApply(IReadOnlyDictionary<string, object> hashMap) =>
        PCConfiguration.ApplyGraphicSettings(hashMap);

    protected override void OnHashMapApply(IReadOnlyDictionary<string, object> hashMap)
    {
        PCConfiguration.Save(hashMap);
        var isLit = (bool)hashMap[LightingMode];
        // Compared before the new value is stored, since afterwards the two might already agree
        // and the reload below would be left out.
        var isLightNew = isLit != Configuration.LightingSettingEnabled;
        Preferences.Current.SetInt("LightingModeEnabled", isLit ? 1 : 0);
        base.OnHashMapApply(hashMap);
        if (isLightNew) GameController.ReloadGame(stationLogin: UserManager.stationLogin, resetFeatureManager: false);
    }

    private void Choose(Dictionary<string, object> choice)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Each key redraws the rows, so on the way from 1280 x 720 to 1920 x 1080 they may briefly
        // hold 1920 x 720. The window itself isn't touched.
        foreach (var (key, value) in choice) SetBufferVariable(key, value);
    }
}
