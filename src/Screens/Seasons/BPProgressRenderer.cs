using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>The line that runs past all cards, bright as far as the player has come.</summary>
public sealed class BPProgressRenderer : Component
{
    private const float Upper = -212, Lower = -222;
    private const double Delay = 0.4;

    /// <summary>Logs the line's steps, to find a fault in it.</summary>
    public bool SHOW_DEBUG_LOG;

    public Polyline shadow = null!;
    public Polyline backLineRenderer = null!;
    public Polyline frontLineRenderer = null!;

    /// <summary>Shown only while the line grows.</summary>
    public Polyline outline = null!;
    public SceneObject head = null!;

    /// <summary>Where the player stands.</summary>
    public SceneObject currentPointEffect = null!;

    private readonly List<Vector2> renderPoints = [];
    private float progress;
    private int passed;

    /// <summary>Raised with the index of a card when the growing line reaches its point.</summary>
    [NotCopied] public Signal<int> OnCardPassThroughDelegate { get; } = new();

    /// <summary>The first point is the start; every other one is below its card.</summary>
    public void UpdateUI(int dataSize)
    {
        renderPoints.Clear();
        renderPoints.Add(new Vector2(0, (Upper + Lower) / 2));
        for (var card = 0; card < dataSize; card++)
            renderPoints.Add(new Vector2(BPCardScrollViewController.CardSize * (card + 0.5f),
                card % 2 == 0 ? Upper : Lower));
        shadow.SetPoints([.. renderPoints]);
        backLineRenderer.SetPoints([.. renderPoints]);
    }

    /// <param name="reached">How many cards, and a share of the way to the next.</param>
    public void SetProgress(float reached, double seconds = 0)
    {
        ShowGrowth(seconds > 0 && reached > progress);
        if (seconds > 0)
        {
            Tweens.Current.Animate(this, "progress", () => progress, Show, reached, seconds, Delay)
                .Then(() => ShowGrowth(isGrowing: false));
            return;
        }
        passed = (int)reached;
        Show(reached);
    }

    private void ShowGrowth(bool isGrowing)
    {
        outline.Object.Active = isGrowing;
        head.Active = isGrowing;
        currentPointEffect.Active = !isGrowing;
    }

    private void Show(float reached)
    {
        progress = Math.Clamp(reached, 0, renderPoints.Count - 1);
        var (whole, rest) = ((int)progress, progress - (int)progress);
        var end = rest > 0 ? Vector2.Lerp(renderPoints[whole], renderPoints[whole + 1], rest) : renderPoints[whole];
        if (SHOW_DEBUG_LOG) Log.Warning($"BPProgresAnimate: [{end.X},{end.Y}] after {whole} cards");
        Vector2[] way = [.. renderPoints.Take(whole + 1), end];
        frontLineRenderer.SetPoints(way);
        outline.SetPoints(way);
        currentPointEffect.LocalPosition = new Vector3(end, 0);
        head.LocalPosition = new Vector3(end, 0);
        for (; passed < whole; passed++) OnCardPassThroughDelegate.Raise(passed);
    }
}
