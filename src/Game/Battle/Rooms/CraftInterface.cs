namespace Quorvane.Game;

/// <summary>What a shot at crafts can aim at: a squadron or one of its crafts.</summary>
public interface CraftInterface
{
    int Id { get; }
    bool IsAlive { get; }
    Vector2Double Position { get; }

    /// <summary>The squadron.</summary>
    CraftEntity HostEntity { get; }
    void HitByMissile(MissileEntity missile);
}
