using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Counts down to a date on the server's clock.</summary>
public sealed class Timer : Component
{
    private const double RefreshTime = 0.3;

    public Label timerText = null!;
    public bool deactivateOnEnd;

    private DateTime endDate;
    private bool started;
    private double _timeElapse;
    private Action? endAction;

    /// <summary>A timer that was to vanish at its end first runs the end action that was set before.</summary>
    public void SetTimer(DateTime newEndDate, bool deactivate, Action? newEndAction)
    {
        if (deactivateOnEnd) endAction?.Invoke();
        endDate = newEndDate;
        deactivateOnEnd = deactivate;
        endAction = newEndAction;
    }

    public void StartTimer()
    {
        started = true;
        timerText.Object.Active = true;
    }

    public void StopTimer(bool runEndAction)
    {
        QVSDebug.LogWarning($"{Object.Name} timer stopped");
        endDate = SharedManager.CurrentTime();
        if (runEndAction) endAction?.Invoke();
        started = false;
        if (!deactivateOnEnd) return;
        timerText.Object.Active = false;
        Object.Active = false;
        Enabled = false;
    }

    /// <summary>Seconds; negative after the end.</summary>
    public double GetTimeRemaining() => (endDate - SharedManager.CurrentTime()).TotalSeconds;

    protected override void OnLateFrame()
    {
        _timeElapse += Clock.Current.Delta;
        if (_timeElapse <= RefreshTime) return;
        _timeElapse = 0;
        if (!started) return;
        var left = GetTimeRemaining();
        if (left > 0) timerText.Text = SharedManager.ConvertTimeToString((int)left);
        else StopTimer(runEndAction: true);
    }
}
