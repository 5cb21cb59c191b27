/*
 * Draws an upright bar of twenty segments and turns drags and taps on it into a value between
 * lowest and highest. OnCreated builds the segments and hooks up the pointer; drag and tap work
 * out a wanted value and hand it to Set, which stores it through Value and then raises Changed.
 * Assigning Value directly recolours the bar but raises nothing, so an owner can fill it in
 * quietly. highest has to lie above lowest: equal ends make Step 0, and the division in Value
 * throws.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A value in twenty steps: a drag moves it up and down, a tap sets it.</summary>
public sealed class PaintBar : Component
{
    private const int Steps = 20, PixelsPerStep = 10;
    private const float Unlit = 0.22f;

    private readonly List<Image> segments = [];
    private decimal exact, atStart;

    public SceneObject segmentContainer = null!;
    public PointerEvents surface = null!;

    public float lowest;
    public float highest = 1;

    /// <summary>From the lowest to the highest.</summary>
    public Gradient colours = null!;

    /// <summary>The player moved it.</summary>
    public Signal Changed { get; } = new();

    public float Value
    {
        get => (float)exact;
        set
        {
            exact = Math.Clamp(BattleMath.ToDecimal(value), Min, BattleMath.ToDecimal(highest));
            // Rounds down, so a segment lights only when its whole step is reached: from 0 to 1 a
            // step is 0.05, and 0.37 lights 7 segments.
            var lit = (int)((exact - Min) / Step);
            for (var i = 0; i < segments.Count; i++)
                segments[i].Color = Dimmed(colours.At((i + 0.5f) / Steps), i < lit);
        }
    }

    private decimal Min => BattleMath.ToDecimal(lowest);
    private decimal Step => (BattleMath.ToDecimal(highest) - Min) / Steps;

    protected override void OnCreated()
    {
        for (var i = 0; i < Steps; i++)
        {
            var segment = new SceneObject("Segment", segmentContainer).Add<Image>();
            segment.Sprite = Sprites.Current.Find("white");
            segment.CatchesPointer = false;
            var place = segment.Object;
            place.AnchorMin = new Vector2(0, (float)i / Steps);
            place.AnchorMax = new Vector2(1, (i + 1f) / Steps);
            // One unit less than the anchored slice leaves a gap between neighbours.
            place.SizeDelta = new Vector2(0, -1);
            place.AnchoredPosition = default;
            segments.Add(segment);
        }
        surface.On(PointerKind.BeginDrag).Add(this, _ =>
        {
            HomeScene.mouseDragging = true;
            atStart = exact;
        });
        surface.On(PointerKind.Drag).Add(this, finger =>
        {
            // Measured from the press and added to the value at the start, so repeated events
            // don't add up. Floor rounds downwards: 25 pixels up make 2 steps, but 5 pixels down
            // already take 1 step off.
            var way = BattleMath.ToDecimal(finger.Position.Y - finger.PressPosition.Y);
            Set(atStart + Math.Floor(way / PixelsPerStep) * Step);
        });
        surface.On(PointerKind.EndDrag).Add(this, static _ => HomeScene.mouseDragging = false);
        surface.On(PointerKind.Click).Add(this, finger =>
        {
            var canvas = Canvas.RootOf(Object)!;
            var point = canvas.Object.ToWorldPoint(new(canvas.FromScreen(finger.Position), 0)).AsVector2();
            // Places in the container are measured from its middle.
            var share = segmentContainer.ToLocalPoint(point).Y / segmentContainer.Height + 0.5f;
            // Ceiling includes the touched segment: a share of 0.33 gives 6.6, so 7 steps, which
            // is 0.35 on a bar from 0 to 1.
            Set(Min + Math.Ceiling(BattleMath.ToDecimal(share) * Steps) * Step);
        });
    }

    private static Color Dimmed(Color color, bool isLit) =>
        isLit ? color : new(color.R * Unlit, color.G * Unlit, color.B * Unlit);

    private void Set(decimal wanted)
    {
        Value = (float)wanted;
        Changed.Raise();
    }
}
