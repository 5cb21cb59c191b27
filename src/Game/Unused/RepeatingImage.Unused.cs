using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// One of two pictures of a background that scrolls to the left without end. Both are equally wide and
/// stand side by side.
/// </summary>
public sealed class RepeatingImage : Component
{
    /// <summary>The speed in units a second.</summary>
    public float scrollSpeed { get; set; }

    protected override void OnFrame()
    {
        var place = Object.LocalPosition;
        place.X -= scrollSpeed * (float)Clock.Current.Delta;
        if (place.X < -Object.Width) place.X += 2 * Object.Width;
        Object.LocalPosition = place;
    }
}
