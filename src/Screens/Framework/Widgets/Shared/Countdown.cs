using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows the time that is left. With a known length it fills a bar.</summary>
public sealed class Countdown : Component
{
    public Label time = null!;
    public SceneObject bar = null!;
    public Image done = null!;
    public Label timeInBar = null!;

    /// <summary>Null while no time is running.</summary>
    private DateTime? end;
    private TimeSpan length;

    /// <summary>Raised once, when the time is over.</summary>
    public Signal Ended { get; } = new();

    /// <summary>Shows a duration that isn't running.</summary>
    public void Show(TimeSpan duration)
    {
        end = null;
        bar.Active = false;
        time.Text = SharedManager.ConvertTimeToString((int)duration.TotalSeconds);
    }

    /// <param name="whole">How long it takes in all; if given, the bar is shown.</param>
    public void Run(DateTime until, TimeSpan whole = default)
    {
        end = until;
        length = whole;
        bar.Active = whole > TimeSpan.Zero;
        time.Object.Active = !bar.Active;
        ShowTimeLeft(until);
    }

    protected override void OnFrame()
    {
        if (end is { } until) ShowTimeLeft(until);
    }

    private void ShowTimeLeft(DateTime until)
    {
        var left = until - SharedManager.CurrentTime();
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        var text = SharedManager.ConvertTimeToString((int)Math.Ceiling(left.TotalSeconds));
        (bar.Active ? timeInBar : time).Text = text;
        if (bar.Active) done.Fill = (float)(1 - left / length);
        if (left > TimeSpan.Zero) return;
        end = null;
        Ended.Raise();
    }
}
