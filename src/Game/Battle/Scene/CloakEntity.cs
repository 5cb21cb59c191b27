using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shows the sky behind a cloaked ship in front of it.</summary>
public sealed class CloakEntity : Component
{
    public Image OuterCloak { get; set; } = null!;
    public Image InnerCloak { get; set; } = null!;

    /// <summary>0 for a ship in full sight, 1 for one that is gone.</summary>
    public void EnableCloak(float rate) => Show(rate);
    public void DisableCloak(float rate) => Show(rate);

    private void Show(float rate)
    {
        OuterCloak.Alpha = InnerCloak.Alpha = rate;
        Object.Active = rate > 0;
    }
}
