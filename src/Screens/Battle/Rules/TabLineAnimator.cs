using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Arrows that run from one step of the rule editor to the next, and take on its colour on the way.</summary>
public sealed class TabLineAnimator : Component
{
    public List<Image> lineArrows = [];

    /// <summary>Seconds from the first place to the last.</summary>
    public float animTime = 2;

    private float[] places = [];
    private float[] progress = [];
    private bool isRunning;

    [NotCopied] public Color startColor { get; set; } = Color.White;

    /// <summary>
    /// The arrows turn towards this colour on their way, and in the second half towards the target colour.
    /// </summary>
    [NotCopied] public Color midColor { get; set; } = Color.White;

    [NotCopied] public Color targetColor { get; set; } = Color.White;

    public void BeginAnimation()
    {
        isRunning = true;
        for (var i = 0; i < progress.Length; i++) progress[i] = animTime / progress.Length * i;
        Place();
    }

    /// <summary>All arrows back to their places.</summary>
    public void StopAnimation()
    {
        isRunning = false;
        for (var i = 0; i < places.Length; i++) Place(i, places[i]);
    }

    protected override void OnCreated()
    {
        places = [.. lineArrows.Select(static arrow => arrow.Object.AnchoredPosition.X)];
        progress = new float[places.Length];
    }

    protected override void OnFrame()
    {
        if (!isRunning) return;
        for (var i = 0; i < progress.Length; i++)
            progress[i] = progress[i] >= animTime ? 0 : progress[i] + (float)Clock.Current.Delta;
        Place();
    }

    private void Place()
    {
        for (var i = 0; i < progress.Length; i++)
            Place(i, places[0] + (places[^1] - places[0]) * Math.Clamp(progress[i] / animTime, 0, 1));
    }

    private void Place(int arrow, float x)
    {
        var thing = lineArrows[arrow].Object;
        thing.AnchoredPosition = thing.AnchoredPosition with { X = x };
        var way = (x - places[0]) / (places[^1] - places[0]);
        lineArrows[arrow].Color =
            Color.Lerp(Color.Lerp(startColor, midColor, way), targetColor, Math.Max(0, way - 0.5f) * 2);
    }
}
