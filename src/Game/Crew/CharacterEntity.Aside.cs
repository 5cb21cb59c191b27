using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Several crew members may stand in one place in a room. All must be visible.</summary>
public partial class CharacterEntity
{
    /// <summary>Half the width of a level label: any less, and two would read as one number.</summary>
    private const float Aside = 5.5f;
    private const double AsideSeconds = 0.15;

    [NotState] private float aside;

    /// <summary>Crew that only walks past doesn't make way.</summary>
    protected virtual bool IsStanding => walk == null || walk.HasEnded;

    /// <summary>Draws the figure side by side with all others in its place, in the order in which they came.</summary>
    protected void StandBeside<T>(List<T> others) where T : CharacterEntity
    {
        var place = PlaceAmong(others) * Aside;
        if (place == aside) return;
        aside = place;
        // A guest's emblem goes on its outer side. Between two figures it would cover the other's level.
        if (allianceIcon.IsAlive())
        {
            var emblem = allianceIcon.AnchoredPosition;
            allianceIcon.AnchoredPosition = emblem with { X = MathF.CopySign(emblem.X, place > 0 ? 1 : -1) };
        }
        SlideTo(place);
    }

    /// <summary>
    /// A separate method: inside the check above, which runs in each frame, the two functions would be allocated each
    /// time.
    /// </summary>
    private void SlideTo(float place)
    {
        var drawn = Object.DrawOffset;
        Tweens.Current.Animate(Object, "aside", () => drawn.Place, at => drawn.Place = at, new(place, 0), AsideSeconds);
    }

    /// <summary>The number of figures on its left, minus those on its right.</summary>
    private int PlaceAmong<T>(List<T> others) where T : CharacterEntity
    {
        if (!IsStanding || currentGrid == null) return 0;
        var (place, side) = (0, 1);
        foreach (var other in others)
        {
            if (other == this) side = -1;
            else if (other.IsAlive && other.IsStanding && other.currentGrid == currentGrid) place += side;
        }
        return place;
    }
}
