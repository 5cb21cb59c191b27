using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The shield, in hundredths. A charged shield drone takes the next hit in its place.</summary>
public partial class ShipBattleEntity
{
    private const double OutlineFactor = 0.5 * 1.2;

    /// <summary>The shield's size relative to the ship's: it is drawn where shots stop.</summary>
    public const float ShieldReach = (float)(2 * OutlineFactor);

    private const int HitLookFrames = 10;

    /// <summary>The shield beyond what the shield rooms hold. The next restoration replaces it.</summary>
    public double overchargedShields { get; private set; }

    public double AvailableShield => Shield + overchargedShields;
    public double MaxShield => SumOfShields(includeDestroyed: true);

    /// <summary>The shield that the working shield rooms can hold.</summary>
    public double ShieldCapacity => SumOfShields(includeDestroyed: false);

    /// <summary>
    /// The point of the last hit on the shield. Callers get this very object, and the next call overwrites it.
    /// </summary>
    [NotState] private readonly Vector2Double shieldHit = new(0, 0);

    private int shieldRecoverCounter;
    private bool isWhiteShield;

    public bool HasDroneShields => ChargedDrone != null;

    [LivesWithOwner]
    private CraftEntity? ChargedDrone
    {
        get
        {
            foreach (var craft in GetDeployedCraftsFromShip())
            {
                if (craft.QVCraft is { CraftDesign.CraftAttackType: CraftAttackType.Shield, Progress: >= 1 })
                    return craft;
            }
            return null;
        }
    }

    public void ShieldDamage(double amount)
    {
        if (ChargedDrone is { } drone)
        {
            drone.QVCraft.Progress = 0;
            drone.TakeDamage(amount);
            if (ShipReport is { } report) report.shieldDamage += amount;
        }
        else
        {
            if (ShipReport is { } report) report.shieldDamage += Math.Min(AvailableShield, amount);
            if (overchargedShields > 0)
            {
                var over = overchargedShields;
                overchargedShields = Math.Max(0, over - amount);
                amount = Math.Max(0, amount - over);
            }
            Shield = Math.Max(0, Shield - amount);
        }
        ShieldHit();
        CheckShieldStatus();
    }

    public void RegenerateShields(int shieldRegen, int overcharge)
    {
        var full = ShieldCapacity;
        overchargedShields = Math.Min(Math.Max(Shield + shieldRegen - full, 0), overcharge);
        Shield = Math.Min(full, Shield + shieldRegen);
        BattleController.Instance!.Hud.UpdateStatusUI(this);
        CheckShieldStatus();
        QVSDebug.LogWarning($"{Object.Name} restored shields by {shieldRegen} with {overcharge} Overcharge");
    }

    /// <summary>Limits the shield to what the rooms can hold, and shows it while there is one.</summary>
    public void CheckShieldStatus()
    {
        Shield = Math.Min(Shield, ShieldCapacity);
        var stands = Shield > 0 || HasDroneShields;
        if (!stands) Shield = 0;
        shipShield.Active = stands;
    }

    public void ShieldGeneratorDestroyed()
    {
        var left = ShieldCapacity;
        if (Shield > left)
        {
            Shield = left;
            if (left <= 0) overchargedShields = 0;
            BattleController.Instance!.Hud.UpdateStatusUI(this);
            if (!Frames.frameSkipping)
                SoundManager.Instance.PlaySound("PowerDown.ogg", Object.Position, isGlobal: false);
        }
        CheckShieldStatus();
    }

    /// <summary>Whether a point lies within the shield: an ellipse a fifth wider and higher than the ship.</summary>
    public bool IsPointInShield(double pointX, double pointY)
    {
        double a = Width * OutlineFactor, b = Height * OutlineFactor, dx = pointX - Position.x,
            dy = pointY - Position.y;
        return dx * dx / (a * a) + dy * dy / (b * b) < 1;
    }

    /// <summary>
    /// The point where a shot from <paramref name="start"/> meets the shield; its target if it doesn't.
    /// </summary>
    public Vector2Double GetShieldHitPosition(Vector2Double target, Vector2Double start)
    {
        var hit = shieldHit;
        hit.Set(target.x, target.y);
        if (AvailableShield <= 0) return hit;
        if (IsPointInShield(start.x, start.y))
        {
            // A beam from within ends a third of the way to its target.
            var inside = Vector2Double.MoveTowards(start, target, Vector2Double.Distance(start, target) / 3);
            hit.Set(inside.x, inside.y);
            return hit;
        }
        var step = start.x < target.x ? 1 : -1;
        var rise = (start.y - target.y) / (start.x - target.x) * step;
        var width = BattleController.Instance!.field.Width;
        for (var i = 0; i < width; i++)
        {
            double x = start.x + i * step, y = start.y + rise * i;
            if (!IsPointInShield(x, y)) continue;
            hit.Set(x, y);
            break;
        }
        return hit;
    }

    private double SumOfShields(bool includeDestroyed)
    {
        var sum = 0;
        foreach (var room in GetRoomEntitiesByType(RoomType.Shield))
        {
            if (room.Room is { RoomStatus: RoomStatus.Normal } record && (includeDestroyed || record.Hp > 0))
                sum += room.RoomDesign!.Capacity * 100;
        }
        return sum;
    }

    private void FadeShieldHit()
    {
        shieldRecoverCounter--;
        if (shieldRecoverCounter <= 0 && isWhiteShield) RecoverShield();
    }
}
