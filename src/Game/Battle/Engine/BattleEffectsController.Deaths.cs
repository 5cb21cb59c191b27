namespace Quorvane.Game;

/// <summary>Removes destroyed craft. They are used again, so everything that aims at one must let go of it.</summary>
public sealed partial class BattleEffectsController
{
    public void CraftPartDie(CraftPartEntity craft)
    {
        var enemy = EnemyOf(craft);
        foreach (var room in enemy.GetRoomEntitiesByType(RoomType.AntiCraft))
        {
            if (room is AntiCraftRoomEntity guard && ReferenceEquals(guard.targetCraft, craft))
                guard.targetCraft = null;
        }
        // Shots of other rooms notice by themselves. Those of anti-craft rooms find the next craft by the lost one.
        foreach (var room in enemy.GetRoomEntitiesByType(RoomType.Missile))
        {
            if (room is not MissileRoomEntity launcher) continue;
            foreach (var missile in launcher.deployedMissiles)
            {
                if (ReferenceEquals(missile.targetCraft, craft)) missile.targetCraft = null;
            }
        }
        foreach (var squadron in enemy.GetDeployedCraftsFromShip())
        {
            foreach (var hunter in squadron.craftParts) hunter.Forget(craft);
        }
    }

    public void CraftDie(CraftEntity squadron)
    {
        foreach (var room in ((ShipBattleEntity)squadron.shipEntity!).GetRoomEntitiesByType(RoomType.Carrier))
            (room as CarrierRoomEntity)?.crafts.Remove(squadron);
        foreach (var room in EnemyOf(squadron).GetRoomEntitiesByType(RoomType.AntiCraft))
        {
            if (room is AntiCraftRoomEntity guard && guard.targetCraft?.HostEntity == squadron)
                guard.targetCraft = null;
        }
        Frames.RemoveFromObjectRegister(squadron);
    }

    private static ShipBattleEntity EnemyOf(GameEntity craft) => Frames.EnemyOf((ShipBattleEntity)craft.shipEntity!);
}
