using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fades a cloaked ship, so that the sky behind it shows through.</summary>
public sealed class CloakEntity : Component
{
    private const float OwnShimmer = 0.5f, EnemyShimmer = 0.12f;

    /// <summary>
    /// True for the player's own ship. It fades less, since the player still gives orders to its crew.
    /// </summary>
    public bool IsOwn { get; set; }

    /// <summary>Shows a cloak that closes. At 0 the ship is seen in full, at 1 it is faint.</summary>
    public void EnableCloak(float rate) => Show(rate);

    /// <summary>Shows a cloak that opens, by the same measure: from 1 to 0.</summary>
    public void DisableCloak(float rate) => Show(rate);

    private void Show(float rate) =>
        Object.GetOrAdd<OpacityGroup>().Alpha = 1 - rate * (1 - (IsOwn ? OwnShimmer : EnemyShimmer));
}
