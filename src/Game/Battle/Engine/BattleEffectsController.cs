using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Makes every shot and every craft that enters a battle, and keeps the objects for them.</summary>
public sealed partial class BattleEffectsController : Component
{
    public static BattleEffectsController? Instance => BattleController.CurrentBattleEffectsController;

    /// <summary>
    /// The maximum number of idle shots or squadrons that are kept of each kind: more volleys will come.
    /// </summary>
    private const int MaxIdle = 64;

    /// <summary>
    /// The numbers of shots that are made ahead of an unseen battle, and of craft for each squadron.
    /// </summary>
    private const int PooledLasers = 12, PooledRockets = 24, PooledScatters = 8, PooledParts = 3;

    /// <summary>The pools of shots: one for each way of flying.</summary>
    public readonly BattlePool laserPool =
        new("Pools/Laser", static () => Field.frontLayer, new(-10000, -10000, 0), maxIdle: MaxIdle);
    public readonly BattlePool rocketPool =
        new("Pools/Rocket", static () => Field.frontLayer, new(-10000, -10000, 0), maxIdle: MaxIdle);
    public readonly BattlePool scatterPool =
        new("Pools/Scatter", static () => Field.frontLayer, new(-10000, -10000, 0), maxIdle: MaxIdle);
    public readonly BattlePool stationMissilePool =
        new("Pools/StationMissile", static () => Field.stationLayer, new(-10050, -10000, 0));
    public readonly BattlePool craftPool =
        new("Pools/Craft", static () => Field.frontLayer, new(-10100, -10000, 0), maxIdle: MaxIdle);
    public readonly BattlePool effectPool = new("Pools/Effect", static () => Field.frontLayer, new(-10150, -10000, 0));
    public readonly BattlePool laserBeamPool =
        new("Pools/LaserBeam", static () => Field.frontLayer, new(-10150, -10000, 0), "LaserBeam");
    public readonly BattlePool laserExplosionPool =
        new("Pools/LaserExplosion", static () => Field.frontLayer, new(-10150, -10000, 0), "Explosion");
    public readonly BattlePool flashLightObjectsPool =
        new("Pools/LightFlash", static () => Field.frontLayer, new(-10100, -10000, 0));
    public readonly BattlePool damageTextPool =
        new("Pools/DamageText", static () => Field.frontLayer, new(99999, 99999, 0));
    public readonly BattlePool roomDamageEffectPool =
        new("Pools/RoomDamageEffect", static () => Field.frontLayer, new(99999, 99999, 0));

    private static BattleField Field => BattleController.Instance!.field;
    private static BattleFrameController Frames => BattleController.CurrentBattleFrameController!;

    /// <summary>Whether damage is shown as text. The server can switch it off, and so can the player.</summary>
    private static bool ShowsTexts => FeatureManager.showDamageText && Configuration.BattleShowingDamageText;

    /// <summary>Makes objects ahead of a battle that is shown, so that firing makes none.</summary>
    public void InitMemoryPoolingNew()
    {
        foreach (var pool in (BattlePool[])
            [
                laserPool, rocketPool, scatterPool, stationMissilePool, craftPool, effectPool, laserBeamPool,
                laserExplosionPool
            ])
            pool.Fill();
        if (Configuration.LightingFeatureEnabled) flashLightObjectsPool.Fill();
        if (ShowsTexts) damageTextPool.Fill();
        roomDamageEffectPool.Fill();
    }

    /// <summary>Makes the objects that steps need most, ahead of a battle that isn't shown.</summary>
    public void PrepareUnseen()
    {
        laserPool.Fill(PooledLasers);
        rocketPool.Fill(PooledRockets);
        scatterPool.Fill(PooledScatters);
        var squadrons =
            Field.attackingShipEntity.GetMaxCraftsForShip() + Field.defendingShipEntity.GetMaxCraftsForShip();
        // Some craft launch others, and a destroyed one isn't free again at once: the pool needs more than can fly.
        craftPool.Fill(Math.Min(squadrons * 4, MaxIdle),
            static made => made.Get<CraftEntity>()!.MakeParts(PooledParts));
    }

    /// <summary>The direction to a target: 0 to the right, 180 to the left.</summary>
    private static float HeadingTo(double from, double to) => from < to ? 0 : 180;

    /// <summary>The end of a shot at the whole ship: it flies through the ship and half as far again.</summary>
    private static Vector2Double BeyondCenter(Vector2Double from, ShipBattleEntity ship)
    {
        float x = (float)from.x, y = (float)from.y, dx = (float)ship.Position.x - x, dy = (float)ship.Position.y - y;
        var length = MathF.Sqrt(dx * dx + dy * dy);
        var (ux, uy) = length > 0.00001f ? (dx / length, dy / length) : (0, 0);
        return new(x + length * ux * 1.5f, y + length * uy * 1.5f);
    }
}
