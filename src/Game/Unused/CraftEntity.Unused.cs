namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class CraftEntity
{
    public bool IsSlowed => SlowCount > 0;

    /// <summary>
    /// A factor for the power that the carrier has left. It comes from settings that only this device has, so steps use
    /// 1: the server must get the same result when it judges the battle.
    /// </summary>
    public decimal PowerModifiers
    {
        get
        {
            if (SourceRoomEntity is not { Room: { } record } carrier || carrier.MaxHp == 0) return 1;
            var min = FeatureManager.minCraftReloadPowerMod;
            var max = FeatureManager.maxCraftReloadPowerMod;
            return max == min
                ? BattleMath.ToDecimal((double)min)
                : BattleMath.ToDecimal(record.AssignedPower / (carrier.MaxHp / 100) * (max - min) + min);
        }
    }

    /// <summary>The nearest room in range of the same kind as the target.</summary>
    public RoomBattleEntity? GetAlternateTarget()
    {
        if (targetRoom is not { ShipBattleEntity: { } ship } room) return null;
        var design = room.RoomDesign;
        RoomBattleEntity? nearest = null;
        var best = double.MaxValue;
        foreach (var other in ship.GetRoomEntitiesWithPowerByCategoryAndRoomType(
            design?.CategoryType ?? CategoryType.None, design?.RoomType ?? RoomType.None, includeDestroyedRoom: true,
                callerID: Id, excludedRoomId: 0, ignoreMaxHp: false))
        {
            var distance = Vector2Double.Distance(Position, other.PositionInWorld);
            if (distance <= Design.AttackRange && distance < best)
            {
                nearest = other;
                best = distance;
            }
        }
        return nearest;
    }

    /// <summary>Shows a pulse over the whole squadron. In battles each craft shows its own.</summary>
    public void PlayBlockerPulseAnimation()
    {
        if (Frames.frameSkipping) return;
        SoundManager.Instance.PlaySound("ShieldImpact.ogg", Object.Position, isGlobal: false);
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("ECMDronePulse"),
            "AnimationObjectNew", Object.Position, Object).Name = Object.Name + "-PulseAnim";
    }
}
