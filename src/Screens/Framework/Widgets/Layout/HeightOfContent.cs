using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Makes a frame as high as what its column holds, lists included, and at most as high as the window allows.
/// </summary>
public sealed class HeightOfContent : Component
{
    /// <summary>The room that a <c>TallBench</c> leaves free above and below.</summary>
    private const float Margins = 38;

    public float least = 90;

    private (Vector2 Window, float MaxHeight) room;

    private float MaxHeight => Math.Max(least, Canvas.RootOf(Object)!.Object.Height - Margins);

    protected override void OnStart() => Measure();

    /// <summary>Letters change size with the window.</summary>
    protected override void OnLateFrame()
    {
        if (room == (Screen.Current.Size, MaxHeight)) Fit();
        else Measure();
    }

    /// <summary>
    /// Begins with the greatest height: in a frame that is too low, texts would make do with the room that there is.
    /// </summary>
    private void Measure()
    {
        room = (Screen.Current.Size, MaxHeight);
        Object.Height = MaxHeight;
        Fit();
    }

    private void Fit()
    {
        var column = Object.GetBelow<Column>()!;
        var body = column.Object;
        var height = Object.Height - body.Height + column.Padding.Vertical - column.Gap;
        foreach (var child in body.Children)
        {
            if (child.Active && child.Get<LayoutElement>() is not { Ignore: true }) height += child.Height + column.Gap;
        }
        // A list scrolls in whatever room it has. The panel is to be high enough for the list to show everything.
        foreach (var area in body.GetAll<ScrollArea>(includeInactive: false))
            height += area.ContentObject.Height - area.Object.Height;
        Object.Height = Math.Clamp(MathF.Ceiling(height), least, MaxHeight);
    }
}
