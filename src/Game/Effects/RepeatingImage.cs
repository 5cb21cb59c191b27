using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One picture of a background that scrolls to the left without end; its neighbour is as wide and stands beside it.</summary>
public sealed class RepeatingImage : Component
{
    /// <summary>In units a second.</summary>
    public float scrollSpeed { get; set; }

    protected override void OnFrame()
    {
        var place = Object.LocalPosition;
        place.X -= scrollSpeed * (float)Clock.Current.Delta;
        if (place.X < -Object.Width) place.X += 2 * Object.Width;
        Object.LocalPosition = place;
    }
}
