using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A button that shows the seconds until it can be pressed.</summary>
internal static class OkButton
{
    /// <summary>Counts real seconds, even while the game stands still.</summary>
    /// <returns>The task that counts; null if the button can be pressed at once.</returns>
    public static GameTask? CountDown(this Component panel, Button button, Label text, float seconds, string afterwards)
    {
        text.Text = afterwards;
        button.Interactable = seconds <= 0;
        return seconds > 0 ? panel.Run(Count(button, text, seconds, afterwards)) : null;
    }

    private static IEnumerator<Wait> Count(Button button, Label text, float seconds, string afterwards)
    {
        var end = Clock.Current.Steady + seconds;
        for (double left = seconds; left > 0; left = end - Clock.Current.Steady)
        {
            text.Text = $"{Math.Ceiling(left)}";
            yield return Wait.Frame;
        }
        text.Text = afterwards;
        button.Interactable = true;
    }
}
