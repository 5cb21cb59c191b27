using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What is open now, and which panel gets a key press.</summary>
public static partial class AlertController
{
    internal static bool IsDisconnected => Made<IDisconnectionPanel>()?.IsOpen() == true;
    private static bool IsAlertOpen => Made<IAlertPanel>()?.IsOpen() == true;
    private static bool IsQuestionOpen => Made<IOptionPanel>()?.IsOpen() == true;
    private static bool IsFeatureLockedShown =>
        Panels.GetValueOrDefault(typeof(IFeatureLockedPanel)) is { IsRunning: true };
    private static bool AreRewardsShown => Panels.GetValueOrDefault(typeof(IRewardsAlertPanel)) is { IsRunning: true };
    private static bool IsBookOpen => Made<IAIItemPanel>()?.IsOpen() == true;
    private static bool AreRepairsOpen => Made<IShipRepairsPanel>()?.IsOpen() == true;
    private static bool IsEscapeMenuOpen => Made<IEscapeMenu>()?.IsOpen() == true;

    /// <summary>Something is open that has to end first: a lost connection, a wait, a download or a purchase.</summary>
    public static bool IsEnforcedAlertOpen() =>
        IsDisconnected || IsWaiting || Made<IAssetDownloadPanel>()?.IsOpen() == true
        || Made<IPracticeStoreDialog>()?.IsOpen() == true;

    /// <summary>Something is open that Escape closes, unless it is an alert that only its button closes.</summary>
    public static bool IsOptionalAlertOpen() =>
        IsAlertOpen || IsQuestionOpen || IsBookOpen || AreRepairsOpen || IsEscapeMenuOpen;

    /// <summary>
    /// Windows that take keys themselves, but aren't counted among the
    /// alerts: one of them asks for digits only while no alert is open.
    /// </summary>
    private static bool IsOtherWindowOpen => IsFeatureLockedShown || AreRewardsShown;

    [PerSession] private static partial long lastKeyFrame { get; set; }

    /// <summary>Takes a press of the key for leaving, if it is meant for this panel.</summary>
    public static bool TakeEscape(Component panel, Key key) => QVSKeyBindings.Leaves(key) && TakeKey(panel);

    /// <summary>
    /// Takes a key press, if it is meant for this panel: only the front one gets it, and only one panel for each press.
    /// The second of two quick presses was meant for what the first has answered, not for what came after it.
    /// </summary>
    public static bool TakeKey(Component panel)
    {
        var (place, clock) = (panel.Object.SiblingIndex, Clock.Current);
        // The key went down before this frame began.
        var isNew = clock.RealNow - Math.Max(lastShown, lastAnswered) < Input.Quick;
        var isCovered = Panels.Values.Any(p => p.IsRunning && p.Object.SiblingIndex > place);
        if (lastKeyFrame == clock.Frame || isCovered || isNew && Input.Current.IsQuick) return false;
        lastKeyFrame = clock.Frame;
        UpdateInputDelayDate();
        return true;
    }

    public static void CloseAllAlertPanels()
    {
        HideDisconnectPanel();
        HideWaitPanel();
        HideOptionPanel();
        HideAlert();
        HideFeatureLockPanel();
        HideEscapeMenu();
        StopAlarm();
    }
}
