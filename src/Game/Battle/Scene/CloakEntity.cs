using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fades a cloaked ship, so that the sky behind it is seen.</summary>
public sealed class CloakEntity : Component
{
    private const float OwnShimmer = 0.5f, EnemyShimmer = 0.12f;

    /// <summary>The player still has to see whom to send about.</summary>
    public bool IsOwn { get; set; }

    /// <summary>0 for a ship in full sight, 1 for one that is gone.</summary>
    public void EnableCloak(float rate) => Show(rate);
    public void DisableCloak(float rate) => Show(rate);

    private void Show(float rate) => Object.GetOrAdd<OpacityGroup>().Alpha = 1 - rate * (1 - (IsOwn ? OwnShimmer : EnemyShimmer));
}
