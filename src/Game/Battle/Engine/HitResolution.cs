namespace Quorvane.Game;

/// <summary>
/// The effects of a shot that hits. Rooms take their turns in a fixed order: what happens in one may affect the next.
/// </summary>
public static class HitResolution
{
    private static BattleController Battle => BattleController.Instance!;

    /// <summary>Lets a shot take effect on its target, and ends its flight.</summary>
    /// <param name="hitShield">The shield takes the hit.</param>
    /// <param name="destroy">The shot's object isn't needed any more.</param>
    /// <param name="removeRegister">The shot gets no further turn.</param>
    /// <param name="checkPierce">A shot that pierces shields also hits the room behind.</param>
    public static void MissileHit(this BattleFrameController frames, MissileEntity missile, bool hitShield,
        bool destroy, bool removeRegister, bool checkPierce)
    {
        var report = missile.MissileReport;
        ShipBattleEntity? hitShip = null;
        if (missile.targetType == TargetType.Craft)
        {
            if (missile.targetCraft is { } craft)
            {
                if (report != null) report.hitTarget = true;
                craft.HitByMissile(missile);
                frames.RemoveFromObjectRegister(missile);
                missile.RemoveAndCleanup(destroy);
                return;
            }
            if (report != null) report.missed = true;
        }
        else if ((missile.isFriendly || !frames.EnemyOf(missile.ShipBattleEntity!).Cloaking)
            && missile.targetRoom?.ShipBattleEntity is { } ship)
        {
            hitShip = ship;
            var design = missile.missileDesign!;
            if (hitShield)
            {
                ship.ShieldDamage(missile.ShieldDamage);
                if (!frames.frameSkipping)
                    Battle.effects.ShowShieldDamageText(missile.StrikePlace, missile.ShieldDamage / 100.0);
                if (report != null) report.hitShield = true;
                if (checkPierce && design.MissileEffect == MissileEffect.Pierce)
                {
                    missile.maxDamage = design.MissileEffectArgument;
                    MissileHitPassShield(frames, missile, design, ship);
                }
            }
            else MissileHitPassShield(frames, missile, design, ship);
        }
        else if (report != null) report.missed = true;

        if (removeRegister) frames.RemoveFromObjectRegister(missile);
        missile.RemoveAndCleanup(destroy);
        if (hitShip != null) Battle.Hud.UpdateStatusUI(hitShip);
    }

    public static void MissileHitPassShield(BattleFrameController frames, MissileEntity missile, MissileDesign design,
        ShipBattleEntity hitShip)
    {
        var target = missile.targetRoom!;
        if (!frames.frameSkipping)
        {
            var damage =
                Math.Min(missile.SystemDamage + missile.DirectSystemDamage + missile.HullDamage, missile.maxDamage);
            var shake = missile.CombinedDamageMod * 2 * damage;
            if (shake > 0) hitShip.ShipShake((int)Math.Min(shake, 100));
        }
        if (missile.MissileReport is { } report) report.hitTarget = true;
        if (design.ExplosionType == ExplosionType.All)
        {
            foreach (var room in RoomsInBlast(frames, hitShip, target, design.ExplosionRadius))
            {
                if (room.RoomDesign?.Rows > 1) DamageRoomWithMissile(frames, missile, room, hitShip);
            }
            return;
        }
        DamageRoomWithMissile(frames, missile, target, hitShip);
        if (missile.SystemDamage + missile.DirectSystemDamage > 0 || missile.HullDamage > 0)
            Battle.effects.RoomBlast(missile, frames.currentFrame);
        ShowBrokenRoomTip(frames, target, hitShip);
    }

    /// <summary>
    /// Damages a room. A blast with a radius is shared among the cells around its target instead: each room there takes
    /// the part that falls on its own cells.
    /// </summary>
    public static void DamageRoomWithMissile(BattleFrameController frames, MissileEntity missile,
        RoomBattleEntity targetRoom, ShipBattleEntity hitShip)
    {
        var design = missile.missileDesign!;
        if (design.ExplosionType != ExplosionType.Radius)
        {
            targetRoom.AffectedByMissile(design, missile.CombinedDamageMod);
            DamageRoom(targetRoom, hitShip, missile, design.ExplosionType, missile.SystemDamage,
                missile.CharacterDamage, missile.DirectSystemDamage, missile.HullDamage);
            return;
        }
        var cells = hitShip.CellsAround(missile.targetRoom!, design.ExplosionRadius);
        if (cells.Count == 0) return;
        var system = Share(missile.SystemDamage);
        var character = Share(missile.CharacterDamage);
        var direct = Share(missile.DirectSystemDamage);
        var hull = Share(missile.HullDamage);
        var hit = frames.Lists.Rooms.New();
        foreach (var cell in cells)
        {
            if (cell.RoomEntity is RoomBattleEntity room && !hit.Contains(room)) hit.Add(room);
        }
        foreach (var room in hit)
        {
            var covered = 0;
            foreach (var cell in cells)
            {
                if (cell.RoomEntity == room) covered++;
            }
            room.AffectedByMissile(design, missile.CombinedDamageMod);
            DamageRoom(room, hitShip, missile, design.ExplosionType, system * covered, character * covered,
                direct * covered, hull * covered);
        }

        int Share(int value) => Math.Min(value / cells.Count, missile.maxDamage);
    }

    /// <summary>
    /// Damages the crew in a room, the room itself and the hull, which also takes what the room can't. Behind a
    /// breached or invulnerable room the hull takes nothing.
    /// </summary>
    public static void DamageRoom(RoomBattleEntity targetRoom, ShipBattleEntity hitShip, GameEntity source,
        ExplosionType explosionType, int system, int character, int direct, int hull)
    {
        if (character > 0) targetRoom.CharactersTakeDamage(source, character);
        // Rooms that can't break, such as corridors, don't pass a ship-wide blast on.
        var counts = explosionType != ExplosionType.All || targetRoom.MaxHp > 0;
        var passed = counts ? targetRoom.TakeDamage(system, direct, ignoreModules: false) : 0;
        targetRoom.UpdateRoomStatusOverlay();
        if (!targetRoom.CanFunction) return;
        var defense = targetRoom.TotalDefenceBonus + 100;
        if (counts && defense != 0) passed += hull * 100 / defense;
        if (passed > 0) hitShip.TakeDamage(passed);
    }

    public static void StationMissileHit(this BattleFrameController frames, StationMissileEntity missile)
    {
        var design = missile.missileDesign!;
        var room = missile.targetRoom!;
        var ship = missile.targetShipEntity!;
        // Evasion comes first: it draws its number even if a cloak hides the ship.
        if (missile.ShouldDodge() || ship.Cloaking) ShowMiss(frames, missile);
        else
        {
            if (!frames.frameSkipping && missile.SystemDamage + missile.DirectSystemDamage + missile.HullDamage > 0)
                ship.ShipShake(shakeRatePercent: 100);
            if (design.ExplosionType == ExplosionType.All)
            {
                foreach (var hit in RoomsInBlast(frames, ship, room, design.ExplosionRadius))
                {
                    if (hit.RoomDesign?.Rows > 1) DamageRoomWithStationMissile(missile, hit, ship);
                }
            }
            else
            {
                DamageRoomWithStationMissile(missile, room, ship);
                if (!frames.frameSkipping) Battle.effects.RoomBlast(missile, frames.currentFrame);
                ShowBrokenRoomTip(frames, room, ship);
            }
            ship.CreateStationMissileExplosion(missile);
        }
        frames.RemoveFromObjectRegister(missile);
        missile.ResetMissile();
        Battle.Hud.UpdateStatusUI(ship);
    }

    /// <summary>
    /// Damages a room. A blast with a radius is shared among the cells around its target instead: each room there is
    /// hit once for each of its cells.
    /// </summary>
    public static void DamageRoomWithStationMissile(StationMissileEntity missile, RoomBattleEntity targetRoom,
        ShipBattleEntity hitShip)
    {
        var design = missile.missileDesign!;
        if (design.ExplosionType != ExplosionType.Radius)
        {
            Strike(targetRoom, parts: 1);
            return;
        }
        var cells = hitShip.CellsAround(missile.targetRoom!, design.ExplosionRadius);
        foreach (var cell in cells)
        {
            if (cell.RoomEntity is RoomBattleEntity room) Strike(room, parts: cells.Count);
        }

        void Strike(RoomBattleEntity room, int parts)
        {
            room.AffectedByMissile(design, damageMod: 1);
            DamageRoom(room, hitShip, missile, design.ExplosionType, missile.SystemDamage / parts,
                missile.CharacterDamage / parts, missile.DirectSystemDamage / parts, missile.HullDamage / parts);
        }
    }

    /// <summary>The rooms around a target, or all of the ship's if the blast has no radius.</summary>
    private static List<RoomBattleEntity> RoomsInBlast(BattleFrameController frames, ShipBattleEntity ship,
        RoomBattleEntity target, int radius) =>
            frames.Lists.Rooms.Copy(radius < 1
                ? ship.Rooms
                : ship.GetRoomsWithinRadiusOfPosition(target, radius, getAllTargets: true));

    private static void ShowMiss(BattleFrameController frames, StationMissileEntity missile)
    {
        if (!frames.frameSkipping && Battle.effects.CreateMissText(missile.Object) is { } text)
            text.Object.Name = missile.Object.Name + "MissText";
    }

    /// <summary>Shows a tip about a destroyed room to a player who can do something about it.</summary>
    private static void ShowBrokenRoomTip(BattleFrameController frames, RoomBattleEntity room, ShipBattleEntity ship)
    {
        if (!frames.isUnseen && !frames.IsRerun && room is { Hp: <= 0, MaxHp: > 0 }
                && frames.CurrentBattle is { TakesOrders: true })
            TutorialTips.ShowTip(
                ship.OwnerId == CurrentPlayer.Instance.Id ? TutorialTip.RepairReactor : TutorialTip.HullDamage);
    }
}
