using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lets an accessory that floats beside a crew member rise and sink.</summary>
public sealed class CharacterAccessoryAnimator : Component
{
    public float animDistance { get; set; } = 3;

    /// <summary>Seconds for one way.</summary>
    public float animTime { get; set; } = 0.75f;

    /// <summary>Seconds that it rests below.</summary>
    public float interval { get; set; } = 0.2f;

    protected override void OnFrame()
    {
        var at = Clock.Current.Now % (2 * animTime + interval) - interval;
        // Up on the first way, down on the second.
        var ways = at / animTime;
        var share = Math.Max(0, Math.Min(ways, 2 - ways));
        Object.DrawOffset.Place = new(0, (float)(share * animDistance));
    }
}
