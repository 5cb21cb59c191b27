namespace Quorvane.Game;

/// <summary>A target for shots at crafts: a squadron or one of its crafts.</summary>
public interface CraftInterface
{
    int Id { get; }
    bool IsAlive { get; }
    Vector2Double Position { get; }

    /// <summary>The squadron to which the target belongs.</summary>
    CraftEntity HostEntity { get; }
    void HitByMissile(MissileEntity missile);
}
