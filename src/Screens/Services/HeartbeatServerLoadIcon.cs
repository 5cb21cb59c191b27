/*
 * Compares the time since the last heartbeat with twice the heartbeat interval in each frame.
 * Beyond that it calls Show and now and then restarts the heartbeat; otherwise it calls Hide. The
 * isActive flag lets both act only on a change, so a running fade isn't started afresh every
 * frame.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shown in red when there has been no heartbeat for too long. It then restarts the heartbeat.</summary>
public sealed class HeartbeatServerLoadIcon : Component
{
    private const double FadeTime = 0.5;
    private const int heartbeatCheckInterval = 2 * Heartbeat.HEARTBEAT_INTERVAL;

    private bool isActive;
    private bool connectionProblems;
    private DateTime lastHeartbeatRestartAttempt;

    public void Show(bool isDisconnected)
    {
        if (isActive) return;
        isActive = true;
        Fade(isDisconnected ? new Color(1, 0, 0) : Color.White, 1);
    }

    public void Hide()
    {
        // Hide refuses while the connection is in trouble, so OnFrame has to update
        // connectionProblems before calling it.
        if (!isActive || connectionProblems) return;
        isActive = false;
        Fade(Color.White, 0);
    }

    public void SetActiveState(bool state) => Object.Active = state;

    protected override void OnCreated()
    {
        lastHeartbeatRestartAttempt = Clock.Current.MonotonicUtc;
        Get<Image>()!.Alpha = 0;
    }

    protected override void OnEnabled()
    {
        // With a good heartbeat the next frame hides it again.
        if (AlertController.numberOfServerLoadQueued > 0) Show(isDisconnected: false);
    }

    protected override void OnFrame()
    {
        var now = Clock.Current.MonotonicUtc;
        connectionProblems = (now - Heartbeat.lastHeartbeatTime).TotalSeconds > heartbeatCheckInterval;
        if (!connectionProblems)
        {
            Hide();
            return;
        }
        Show(isDisconnected: true);
        // Restarts are more than one check interval apart, counted at first from OnCreated, and
        // wait while focus is lost.
        if (Heartbeat.lostFocus || (now - lastHeartbeatRestartAttempt).TotalSeconds <= heartbeatCheckInterval) return;
        lastHeartbeatRestartAttempt = now;
        Heartbeat.Instance.ReinitializeHeartbeat();
    }

    private void Fade(Color tint, float alpha)
    {
        var image = Get<Image>()!;
        // Keeping the present alpha changes the tint at once and leaves only the opacity to fade.
        image.Color = tint with { A = image.Alpha };
        image.FadeTo(alpha, FadeTime).FollowsRealTime = true;
    }
}
