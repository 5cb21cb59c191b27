using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One craft of a squadron.</summary>
public partial class CraftPartEntity : GameEntity, CraftInterface
{
    [LivesWithOwner] public CraftEntity hostEntity { get; set; } = null!;
    public CraftEntity HostEntity => hostEntity;

    /// <summary>Those of the volley that is under way.</summary>
    [LivesWithOwner] public List<GameEntity> targetedEntities { get; } = [];

    /// <summary>Enemy crafts in range.</summary>
    [LivesWithOwner] public List<CraftInterface> targetCraftArray { get; } = [];

    public void HitByMissile(MissileEntity missile) => Later.Answer();
}
