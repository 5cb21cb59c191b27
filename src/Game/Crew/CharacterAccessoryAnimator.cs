using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Makes an accessory that floats beside a crew member bob up and down.</summary>
public sealed class CharacterAccessoryAnimator : Component
{
    public float animDistance { get; set; } = 3;

    /// <summary>Seconds up or down.</summary>
    public float animTime { get; set; } = 0.75f;

    /// <summary>Seconds of rest at the bottom.</summary>
    public float interval { get; set; } = 0.2f;

    protected override void OnFrame()
    {
        var at = Clock.Current.Now % (2 * animTime + interval) - interval;
        // Up first, then down.
        var ways = at / animTime;
        var share = Math.Max(0, Math.Min(ways, 2 - ways));
        Object.DrawOffset.Place = new(0, (float)(share * animDistance));
    }
}
