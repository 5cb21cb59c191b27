using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Everything that the game says to or asks the player in between: alerts, questions, waits, notifications, fades.
/// There is one panel of each kind, on a canvas over all scenes; showing another text replaces the one that is open.
/// </summary>
public static partial class AlertController
{
    private const double InputDelay = 0.5;

    [PerSession] private static partial AlertCanvas? Canvas { get; set; }

    [PerSession(From = nameof(NewPanels))] private static partial Dictionary<Type, Component> Panels { get; }

    /// <summary>When a key last answered or closed something; at first long enough ago.</summary>
    [PerSession(Start = -1d)] private static partial double lastAnswered { get; set; }

    /// <summary>When something was last put in front.</summary>
    [PerSession(Start = -1d)] private static partial double lastShown { get; set; }

    /// <summary>The settings while they are open over the intro scene.</summary>
    [PerSession] public static partial SceneObject? settingsPanel { get; set; }

    /// <summary>
    /// The last alert wants Escape to do nothing. That holds until another one is shown, even once it is closed, and
    /// for the panels of rewards and locked features, too.
    /// </summary>
    [PerSession] public static partial bool blockShortcuts { get; set; }

    public static bool IsAnyAlertOpen => IsEnforcedAlertOpen() || IsOptionalAlertOpen();

    /// <summary>
    /// Makes one key press or tap act only once: false while something is open, and right after a key answered it.
    /// </summary>
    public static bool IsInputAvailable =>
        !IsAnyAlertOpen && !IsOtherWindowOpen && Clock.Current.Steady - lastAnswered > InputDelay;

    public static void UpdateInputDelayDate() => lastAnswered = Clock.Current.Steady;

    public static void SetupAlertCanvas()
    {
        if (Canvas.IsAlive()) return;
        Canvas = Templates.Current.Get("Alert Canvas").Make<AlertCanvas>();
        World.Current.Keep(Canvas.Object);
    }

    public static void ShowGreyScreen()
    {
        SetupAlertCanvas();
        Canvas!.ShowScreenBlocker();
    }

    /// <summary>Takes the taps at once, but gets dark only during a longer wait.</summary>
    private static void DarkenForWait()
    {
        SetupAlertCanvas();
        Canvas!.ShowScreenBlocker(SharedManager.Unnoticed);
    }

    /// <summary>
    /// Lights the screen up once no panel is waiting for the player: one may have been in front of another.
    /// </summary>
    public static void HideGreyScreen()
    {
        SetupAlertCanvas();
        DarkenBehindFront();
        if (!IsAnyAlertOpen && !IsOtherWindowOpen) Canvas!.HideScreenBlocker();
    }

    /// <summary>
    /// The dark screen is right behind the front window: neither over it nor behind those waiting for it.
    /// </summary>
    private static void DarkenBehindFront()
    {
        var dark = Canvas!.greyScreen;
        dark.SetFirst();
        var open = Panels.Values.Where(static panel => panel.IsAlive() && panel.IsRunning
            && (panel is not IDisconnectionPanel || IsDisconnected));
        if (open.MaxBy(static panel => panel.Object.SiblingIndex) is { } front)
            dark.SiblingIndex = front.Object.SiblingIndex - 1;
    }

    /// <summary>Puts a panel in front of all others. It is made when it is first needed.</summary>
    private static T BringForward<T>(string template, bool overGreyScreen = true) where T : class
    {
        SetupAlertCanvas();
        if (Made<T>() is not { } panel)
        {
            panel = Templates.Current.Get(template).Make<T>(Canvas!.Object, active: false);
            Panels[typeof(T)] = (Component)(object)panel;
        }
        if (overGreyScreen) Canvas!.greyScreen.SetLast();
        Panels[typeof(T)].Object.SetLast();
        // A text field behind the panel would go on taking the keys.
        PointerRouter.Current.Selected = null;
        // The key or click that has opened the panel must not answer it, too.
        lastKeyFrame = Clock.Current.Frame;
        lastShown = Clock.Current.Steady;
        if (overGreyScreen && panel is IWaitPanel or IAssetDownloadPanel) DarkenForWait();
        else if (overGreyScreen) ShowGreyScreen();
        return panel;
    }

    /// <summary>Null before the panel is first shown, and once it is destroyed.</summary>
    private static T? Made<T>() where T : class => Panels.GetValueOrDefault(typeof(T)).OrNull() as T;

    private static void Play(string sound) => SoundManager.Instance.PlaySound(sound);

    private static Dictionary<Type, Component> NewPanels() => [];
}
