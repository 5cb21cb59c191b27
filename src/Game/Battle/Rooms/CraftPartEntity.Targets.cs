namespace Quorvane.Game;

/// <summary>The choice of a craft's targets. In a tie, the first one is chosen.</summary>
public partial class CraftPartEntity
{
    private const double Tired = 0.25;

    /// <summary>
    /// The nearest craft of a ship. All of its craft in range are put into <see cref="targetCraftArray"/>.
    /// </summary>
    public CraftEntity? GetNearestCraftBelongingToShip(ShipBattleEntity targetShip)
    {
        targetCraftArray.Clear();
        CraftEntity? nearest = null;
        float range = Design.AttackRange, best = range;
        foreach (var craft in Frames.GetCandidateTargetCraftOfTargetShip(targetShip))
        {
            if (craft.OwnerId == OwnerId) continue;
            var distance = SingleDistance(craft.Position);
            if (range < distance) continue;
            targetCraftArray.Add(craft);
            if (best > distance)
            {
                nearest = craft;
                best = distance;
            }
        }
        return nearest;
    }

    /// <summary>Forgets a craft that is gone. Its object may come back as another craft.</summary>
    public void Forget(CraftPartEntity craft)
    {
        if (lastTarget == craft) lastTarget = null;
    }

    private GameEntity? ChooseTarget(CraftAttackType type)
    {
        var (aim, enemy) = (hostEntity.targetRoom, Ship.enemyShipEntity);
        switch (type)
        {
            case CraftAttackType.Repair: return ChooseDamaged();
            case CraftAttackType.Kamikaze or CraftAttackType.Bomber: return aim;
            case CraftAttackType.Fighter:
                if (IsStillValid() && !IsAnotherRoom(lastTarget, aim)) return lastTarget;
                return NearCraft(enemy) ?? (GameEntity?)aim;
        }
        if (aim != null)
        {
            if (IsStillValid()) return IsAnotherRoom(lastTarget, aim) ? aim : lastTarget;
            if (hostEntity.states == CraftStates.Attack && aim.CanBeTargeted
                    && hostEntity.IsInAttackRange(aim.PositionInWorld))
                return aim;
        }
        return NearCraft(enemy) ?? (GameEntity?)aim;
    }

    private static bool IsAnotherRoom(GameEntity? target, RoomBattleEntity? room) =>
        target is RoomBattleEntity && target.Id != room?.Id;

    private bool IsStillValid() => lastTarget is { } last && last.OwnerId != OwnerId
        && (last is RoomBattleEntity || last.IsAlive) && hostEntity.IsInAttackRange(last.PositionInWorld);

    /// <summary>The enemy squadron that is nearest to the craft, if its own squadron has it in range, too.</summary>
    private CraftEntity? NearCraft(ShipBattleEntity enemy) =>
        GetNearestCraftBelongingToShip(enemy) is { } near
        && Vector2Double.Distance(hostEntity.Position, near.PositionInWorld) <= Design.AttackRange
            ? near
            : null;

    private RoomBattleEntity? ChooseDamaged()
    {
        if (lastTarget is RoomBattleEntity last && last.Hp < last.MaxHp) return last;
        RoomBattleEntity? nearest = null;
        var best = double.MaxValue;
        foreach (var room in Ship.TargetableRoomEntities)
        {
            if (room.Hp >= room.MaxHp || room.InvulnerableCount > 0) continue;
            var distance = Vector2Double.Distance(hostEntity.Position, room.PositionInWorld);
            if (distance < best)
            {
                nearest = room;
                best = distance;
            }
        }
        return nearest;
    }

    /// <summary>Chooses a squadron on its way to the enemy, to bring it to the beacon.</summary>
    private CraftEntity? ChooseFetched()
    {
        foreach (var craft in Ship.GetDeployedCraftsFromShip())
        {
            if (craft != hostEntity && !craft.beaconTeleported && craft.states == CraftStates.Fly
                    && craft.QVCraft.CraftDesign?.CraftPathingType != CraftPathingType.Defend
                    && craft.IsBehind(hostEntity))
                return craft;
        }
        return null;
    }

    /// <summary>Chooses a damaged squadron of its own ship, to call it home.</summary>
    private CraftEntity? ChooseRecalled()
    {
        targetCraftArray.Clear();
        CraftInterface? choice = null;
        float range = Design.AttackRange, best = range;
        foreach (var craft in Frames.GetCandidateTargetCraftOfTargetShip(Ship))
        {
            if (craft == hostEntity || craft.SourceRoomEntity == null || craft.QVCraft.Hp >= craft.MaxHp * Tired
                    || craft.QVCraft.CraftDesign?.CraftAttackType == CraftAttackType.Kamikaze)
                continue;
            var distance = SingleDistance(craft.Position);
            if (distance > range) continue;
            if (best > distance)
            {
                best = distance;
                choice = craft;
            }
            if (craft.craftParts.Count == 0)
            {
                targetCraftArray.Add(craft);
                continue;
            }
            // From here on the choice is a single craft, whose id is its number in the squadron. A later squadron with
            // the same id replaces it, however far away it is.
            if (choice != null && choice.Id == craft.Id) choice = craft.craftParts[0];
            foreach (var part in craft.craftParts) targetCraftArray.Add(part);
        }
        return choice?.HostEntity;
    }

    private float SingleDistance(Vector2Double other)
    {
        float dx = (float)PositionInWorld.x - (float)other.x, dy = (float)PositionInWorld.y - (float)other.y;
        return MathF.Sqrt(dx * dx + dy * dy);
    }
}
