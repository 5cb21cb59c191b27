using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The background, repeated side by side: it scrolls past while the crew walks on.</summary>
public sealed class AdventureBackground : Component
{
    private const float UnitsPerSecond = 320;

    /// <summary>
    /// A wave is a third of the picture further on: what stands out in it, such as
    /// a door, is seen between the parties or beside them, never behind their bars.
    /// </summary>
    private const int WavesInPicture = 3;

    private float gone, left;
    private Action? stopped;

    /// <summary>How fast the battle goes; 1 is its usual speed.</summary>
    [NotCopied] public float Speed { get; set; } = 1;

    private float Stretch => Math.Max(1, pictures[0].Object.Width) / WavesInPicture;

    public List<Image> pictures = [];

    public void Show(SpriteDesign? sprite)
    {
        foreach (var picture in pictures) picture.SetImageSprite(sprite);
        gone = -Stretch;
        Place();
    }

    /// <summary>Moves on to the place where the next wave waits, and calls back there.</summary>
    public void GoOn(float battleSpeed, Action arrived)
    {
        Speed = battleSpeed;
        left += Stretch;
        stopped = arrived;
    }

    protected override void OnFrame()
    {
        if (left <= 0) return;
        var step = Math.Min(left, (float)Clock.Current.Delta * UnitsPerSecond * Speed);
        gone += step;
        left -= step;
        Place();
        if (left <= 0) stopped?.Invoke();
    }

    private void Place()
    {
        var width = Math.Max(1, pictures[0].Object.Width);
        for (var i = 0; i < pictures.Count; i++)
            pictures[i].Object.AnchoredPosition =
                pictures[i].Object.AnchoredPosition with { X = (i - pictures.Count / 2) * width - gone % width };
    }
}
