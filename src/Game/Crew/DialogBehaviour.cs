using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Says a sentence for a moment. A new one takes the place of the last.</summary>
public sealed class DialogBehaviour : Component
{
    private GameTask? hiding;

    public Label text { get; set; } = null!;

    public void ShowDialogAtPosition(Vector3 position, string message, double duration)
    {
        Object.Position = position;
        ShowDialogWithDuration(message, duration);
    }

    public void ShowDialogWithDuration(string message, double duration)
    {
        Object.Active = true;
        text.Text = message.Translate();
        hiding?.Stop();
        hiding = Run(HideAfter(duration));
    }

    public void Hide() => Object.Active = false;

    private IEnumerator<Wait> HideAfter(double duration)
    {
        yield return Wait.Seconds(duration);
        Hide();
    }
}
