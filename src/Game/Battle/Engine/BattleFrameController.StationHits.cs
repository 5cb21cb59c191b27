/*
 * Resolves the arrival of a support station's shot. StationMissileHit decides between miss and
 * hit, picks the rooms by explosion type and lets DamageRoomWithStationMissile share out the
 * damage. Hit or miss, the missile then leaves the turns and is reset. What is only seen is left
 * out while frameSkipping is set, but damage never depends on it.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Hits by the support station. Its shots pass through shields.</summary>
public sealed partial class BattleFrameController
{
    /// <summary>
    /// The missile must have its design, target room and target ship set.
    /// </summary>
    public void StationMissileHit(StationMissileEntity missile)
    {
        var design = missile.missileDesign!;
        var room = missile.targetRoom!;
        var ship = missile.targetShipEntity!;
        if (missile.ShouldDodge() || ship.Cloaking) ShowMiss(missile);
        else
        {
            var strength = Math.Max(0.1, missile.SystemDamage + missile.DirectSystemDamage + missile.HullDamage);
            // Shakes from a strength of 0.5 on, as 2 * 0.5 reaches 1. That gives 50, and from
            // strength 1 on the shake stays at 100.
            if (!frameSkipping && Math.Floor(2 * strength) >= 1) ship.ShipShake((int)Math.Min(strength * 100, 100));
            if (design.ExplosionType == ExplosionType.All)
            {
                foreach (var hit in Lists.Rooms.Copy(design.ExplosionRadius < 1
                    ? ship.Rooms
                    : ship.GetRoomsWithinRadiusOfPosition(room, design.ExplosionRadius, true)))
                {
                    // Rooms of a single row, or without a design, are spared. The others each take
                    // the full damage.
                    if (hit.RoomDesign?.Rows > 1) DamageRoomWithStationMissile(missile, hit, ship);
                }
            }
            else
            {
                DamageRoomWithStationMissile(missile, room, ship);
                if (!frameSkipping) Battle.effects.RoomBlast(missile, currentFrame);
                TellBrokenRoom(room, ship);
            }
            ship.CreateStationMissileExplosion(missile);
        }
        // Also moves missileIterator back by one, so the walk doesn't pass over the missile that
        // moves up.
        RemoveFromObjectRegister(missile);
        missile.ResetMissile();
        Battle.Hud.UpdateStatusUI(ship);
    }

    /// <summary>Damages a room once for each of its cells.</summary>
    public void DamageRoomWithStationMissile(StationMissileEntity missile, RoomBattleEntity targetRoom,
        ShipBattleEntity hitShip)
    {
        var design = missile.missileDesign!;
        if (design.ExplosionType != ExplosionType.Radius)
        {
            Strike(targetRoom, 1);
            return;
        }
        // Centred on the missile's own target. Cells without a room use up their share: with
        // damage 12 over 6 cells, a room on 2 of them is struck twice for 2, and empty cells lose
        // theirs.
        var cells = hitShip.CellsAround(missile.targetRoom!, design.ExplosionRadius);
        foreach (var cell in cells)
        {
            if (cell.RoomEntity is RoomBattleEntity room) Strike(room, cells.Count);
        }

        void Strike(RoomBattleEntity room, int share)
        {
            room.AffectedByMissile(design, 1);
            DamageRoom(room, hitShip, missile, design.ExplosionType, missile.SystemDamage / share,
                missile.CharacterDamage / share, missile.DirectSystemDamage / share, missile.HullDamage / share);
        }
    }

    private void ShowMiss(StationMissileEntity missile)
    {
        if (!frameSkipping && Battle.effects.CreateMissText(missile.Object) is { } text)
            text.Object.Name = missile.Object.Name + "MissText";
    }
}
