using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Several may stand on one place of a room. All are to be seen.</summary>
public partial class CharacterEntity
{
    private const float Aside = 5;
    private const double AsideSeconds = 0.15;

    [NotState] private bool isAside;

    /// <summary>Who only walks past doesn't make way.</summary>
    protected virtual bool IsStanding => walk is not { HasEnded: false };

    /// <summary>Drawn beside who stood on its place before it.</summary>
    protected void StandBeside<T>(List<T> others) where T : CharacterEntity
    {
        var isShared = SharesPlace(others);
        if (isAside != isShared) MoveAside(isShared);
    }

    private bool SharesPlace<T>(List<T> others) where T : CharacterEntity
    {
        if (!IsStanding || currentGrid == null) return false;
        foreach (var other in others)
        {
            if (other == this) return false;
            if (other.IsAlive && other.IsStanding && other.currentGrid == currentGrid) return true;
        }
        return false;
    }

    private void MoveAside(bool moves)
    {
        isAside = moves;
        var drawn = Object.DrawOffset;
        Tweens.Current.Lead(Object, "aside", () => drawn.Place, place => drawn.Place = place, new Vector2(moves ? Aside : 0, 0), AsideSeconds);
    }
}
