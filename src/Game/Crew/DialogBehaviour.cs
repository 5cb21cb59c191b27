using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Says a sentence for a moment. A new one takes the place of the last, and covers what others say.</summary>
public sealed partial class DialogBehaviour : Component
{
    /// <summary>The minimum number of pixels for a unit of the bubble: smaller letters can't be read.</summary>
    private const float MinPixels = 2;

    private const float MaxWidth = 90, Padding = 10;

    private GameTask? hiding;

    /// <summary>The distance between the bubble and its owner's middle, while the window has room for that.</summary>
    private float aside;

    public Label text = null!;

    /// <summary>The latest bubble is in front of the others, and all are in front of bars and buttons.</summary>
    [PerSession(Start = 3)] private static partial int frontOrder { get; set; }

    public void ShowDialogAtPosition(Vector3 position, string message, double duration)
    {
        Object.Position = position;
        aside = Object.AnchoredPosition.X;
        ShowDialogWithDuration(message, duration);
    }

    public void ShowDialogWithDuration(string message, double duration)
    {
        Object.Active = true;
        text.Text = message.Translate();
        Object.Width = Math.Min(MaxWidth, text.WidthOf(text.Text) + Padding);
        frontOrder++;
        Object.Get<SortingGroup>()!.SortingOrder = frontOrder;
        hiding?.Stop();
        hiding = Run(HideAfter(duration));
    }

    public void Hide() => Object.Active = false;

    /// <summary>
    /// The bubble stays large enough to be read from afar, and within the window when its speaker is at the edge.
    /// </summary>
    protected override void OnLateFrame()
    {
        if (!Camera.Main.IsAlive()) return;
        var seen = Camera.Main.SeenSize(0).X;
        var from = Object.Parent!.Position.X + aside - Camera.Main.Object.Position.X;
        var scale = Math.Max(1, MinPixels * seen / Screen.Current.Width);
        var free = Math.Max(0, seen - Object.Width * scale) / 2;
        Object.LocalScale = new(scale, scale, 1);
        // A bubble whose speaker is out of sight stays with it.
        var isOutside = MathF.Abs(from) > seen / 2;
        var inwards = isOutside ? 0 : Math.Clamp(from, -free, free) - from;
        Object.AnchoredPosition = Object.AnchoredPosition with { X = aside + inwards };
    }

    private IEnumerator<Wait> HideAfter(double duration)
    {
        yield return Wait.Seconds(duration);
        Hide();
    }
}
