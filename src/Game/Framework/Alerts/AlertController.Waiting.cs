using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class AlertController
{
    /// <summary>
    /// The calls that were sent while the player is waiting: one of their callbacks is to end the wait.
    /// </summary>
    [PerSession(From = nameof(NoCalls))] private static partial HashSet<ServerCall> Awaited { get; }

    /// <summary>A panel that was to end the wait is gone.</summary>
    [PerSession] private static partial bool isWaitOrphaned { get; set; }

    [PerSession] private static partial long waitBegan { get; set; }

    /// <summary>
    /// The call that the player is waiting for: the first one sent in the frame in which the wait began. Without one
    /// the wait is for something else, and goes on while calls come and go.
    /// </summary>
    [PerSession] private static partial ServerCall? AwaitedFirst { get; set; }

    /// <summary>The loading indicator is shown instead of the wait panel.</summary>
    [PerSession] private static partial bool isBusyShown { get; set; }

    private static bool IsWaiting => Made<IWaitPanel>()?.IsOpen() == true;

    /// <summary>Whether the player can do nothing until an answer has come.</summary>
    internal static bool IsBlocking => IsWaiting || isBusyShown;

    /// <summary>
    /// Blocks everything until <see cref="HideWaitPanel"/>, or until the answer has come for a panel that has since
    /// been closed.
    /// </summary>
    public static void ShowWaitPanel(string message, bool showLoadIcon = true)
    {
        waitBegan = Clock.Current.Frame;
        AwaitedFirst = null;
        BringForward<IWaitPanel>("MenuPrefabs/WaitPanel").ShowWaitPanel(message, showLoadIcon);
    }

    public static void HideWaitPanel()
    {
        Awaited.Clear();
        isWaitOrphaned = false;
        AwaitedFirst = null;
        if (Made<IWaitPanel>() is not { } panel) return;
        panel.HideWaitPanel();
        HideGreyScreen();
    }

    internal static void WaitOn(ServerCall call)
    {
        if (IsWaiting || isBusyShown) Awaited.Add(call);
        if (IsWaiting && waitBegan == Clock.Current.Frame) AwaitedFirst ??= call;
    }

    /// <summary>
    /// The callback has run, or its owner was gone. Another call may still need the wait. A wait that nobody ends would
    /// lock the player out for good.
    /// </summary>
    internal static void Answered(ServerCall call, bool isHeard)
    {
        if (!Awaited.Remove(call)) return;
        isWaitOrphaned |= !isHeard;
        if (Awaited.Count > 0) return;
        // A wait for something other than calls goes on, unless the panel that was to end it is gone.
        if (!isWaitOrphaned && AwaitedFirst == null) return;
        if (!isWaitOrphaned) Log.Error($"The wait for {AwaitedFirst} was never ended.");
        if (isBusyShown) ToggleStaticLoadingIndicator(shouldShow: false);
        HideWaitPanel();
    }

    /// <summary>Running requests that want the scene's load icon shown.</summary>
    [PerSession] public static partial int numberOfServerLoadQueued { get; private set; }

    public static void ShowServerLoadIcon()
    {
        numberOfServerLoadQueued++;
        if (GameController.CurrentUIManager?.GetServerLoadIcon() is not { } icon) return;
        icon.SetActiveState(true);
        icon.Show();
    }

    public static void HideServerLoadIcon()
    {
        if (numberOfServerLoadQueued > 0) numberOfServerLoadQueued--;
        if (numberOfServerLoadQueued > 0 || GameController.CurrentUIManager?.GetServerLoadIcon() is not { } icon)
            return;
        // It is fading out, so it must still be shown.
        icon.SetActiveState(true);
        icon.Hide();
    }

    public static void ResetServerLoadQueue() => numberOfServerLoadQueued = 0;

    private static HashSet<ServerCall> NoCalls() => [];
}
