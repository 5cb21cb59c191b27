namespace Quorvane.Game;

/// <summary>A target for shots at craft: a squadron or one of its craft.</summary>
public interface CraftInterface
{
    int Id { get; }
    bool IsAlive { get; }
    Vector2Double Position { get; }

    /// <summary>The squadron to which the target belongs.</summary>
    CraftEntity HostEntity { get; }
    void HitByMissile(MissileEntity missile);
}
