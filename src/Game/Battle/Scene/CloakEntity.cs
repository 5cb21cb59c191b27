using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fades a cloaked ship, so that the sky behind it is seen.</summary>
public sealed class CloakEntity : Component
{
    private const float OwnShimmer = 0.5f, EnemyShimmer = 0.12f;

    /// <summary>
    /// True for the player's own ship. It fades less, since the player still gives orders to its crew.
    /// </summary>
    public bool IsOwn { get; set; }

    /// <summary>Fades the ship: 0 shows it in full, and 1 hides it.</summary>
    public void EnableCloak(float rate) => Show(rate);
    public void DisableCloak(float rate) => Show(rate);

    private void Show(float rate) =>
        Object.GetOrAdd<OpacityGroup>().Alpha = 1 - rate * (1 - (IsOwn ? OwnShimmer : EnemyShimmer));
}
