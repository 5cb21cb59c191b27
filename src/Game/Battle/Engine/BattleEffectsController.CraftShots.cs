/*
 * Launches shots from craft and from the support station. Both methods settle the target first,
 * then fill in a missile, number it and add it to the frame controller's missiles, which makes it
 * part of the battle; looks and sound come on top. A craft remembers in targetedEntities what it
 * has aimed at, and ChooseTarget and TryContinueVolley use that list to spread a volley over
 * different targets. They return null when the volley is over.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shots of craft, and of the support station.</summary>
public sealed partial class BattleEffectsController
{
    /// <summary>Fires a craft's shot. Null if the volley has hit each target that it may.</summary>
    /// <param name="craftSkinId">Isn't used: the squadron's item names the skin.</param>
    public MissileEntity? AttackFromCraft(CraftPartEntity firingCraft, GameEntity? target, MissileDesign missileDesign,
        int shotInVolley, int craftSkinId, double bonusDamage, double hitDamageMod)
    {
        // The first shot of a longer volley forgets the last one and goes to the given target
        // without a draw. A design with a volley of 1 doesn't clear the list, so its shots draw
        // each time and remember targets from one shot to the next.
        if (shotInVolley <= 1 && missileDesign.Volley != 1) firingCraft.targetedEntities.Clear();
        else if (target != null)
        {
            target = ChooseTarget(firingCraft, target, missileDesign, shotInVolley);
            if (target == null) return null;
        }
        // Remembered before the shot flies, so the next draw already leaves this target out.
        if (target != null) firingCraft.targetedEntities.Add(target);

        var (frames, host) = (Frames, firingCraft.hostEntity);
        var missile = TakeMissile(missileDesign, isRoomShot: false);
        // The number is raised only further down, after the missile has taken it.
        missile.Id = frames.missileId;
        missile.missileDesign = missileDesign;
        missile.shipEntity = host.shipEntity;
        missile.firingCraft = firingCraft;
        missile.bonusDamage = bonusDamage;
        missile.hitDamageMod = hitDamageMod;
        missile.isFriendly = host.QVCraft.CraftDesign?.CraftAttackType == CraftAttackType.Repair;
        if (host.item?.Skin is { } worn)
        {
            // The craft's skin set may have a skin for its shots, too.
            var root = missileDesign.RootMissileDesign ?? missileDesign;
            missile.missileSkin = UserManager.GetSkinBySkinSetIdAndSpriteId(SpriteType.None, worn.SkinSetId,
                root.SpriteId, root.MissileDesignId, raceId: 0);
        }
        ShowMissile(missile, missileDesign, missile.missileSkin, firingCraft.Object, firingCraft.Object);

        var from = firingCraft.Position;
        missile.Position.Set(from.x, from.y);
        // Without a target the shot is aimed at its own starting point.
        var aim = target?.PositionInWorld ?? from;
        // A shot that hits everything is aimed past the ship's center instead of at the one
        // target, which is still set on the missile.
        if (missileDesign.ExplosionType == ExplosionType.All && target?.shipEntity is ShipBattleEntity ship)
            aim = BeyondCenter(from, ship);
        missile.ShootFrom(from, aim);
        SetTarget(missile, target);
        missile.InBattle = true;
        missile.heading = HeadingTo(from.x, target?.PositionInWorld.x ?? aim.x);
        frames.missileId++;
        frames.missileObjects.Add(missile);
        // The report is left out for unseen battles; the missile itself is the same.
        if (!frames.isUnseen)
            missile.ShipBattleEntity?.ShipReport?.AddNewMissileReport(missile.Id, firingRoomId: 0, host.Id);
        return missile;
    }

    /// <summary>Fires a shot of the support station. Null if there is no room to aim at.</summary>
    public StationMissileEntity? AttackFromStationWithMissile(StationEntity station, ShipBattleEntity targetShip,
        MissileDesign missileDesign)
    {
        var frames = Frames;
        // Asked before a missile is taken from the pool, so none has to be given back when no room
        // has health left.
        if (PickRandom(targetShip.RoomEntitiesWithHp, frames.stationMissileId) is not { } room) return null;
        var thing = stationMissilePool.Take();
        var missile = thing.Get<StationMissileEntity>()!;
        missile.stationEntity = station;
        missile.missileDesign = missileDesign;
        missile.targetShipEntity = targetShip;
        missile.targetRoom = room;
        missile.Id = frames.stationMissileId;
        missile.InBattle = true;
        // Fired in frame 100 with a speed of 30, the shot arrives in frame 129.
        missile.startFrame = frames.currentFrame;
        // A station's shot flies as many frames as its speed says, the present one included.
        missile.arrivalFrame = frames.currentFrame + missileDesign.Speed - 1;
        thing.Position = station.Object.Position;
        missile.Appear();
        frames.stationMissileId++;
        frames.missileObjects.Add(missile);
        LightShot(missile.attachedLight, missileDesign.Metadata?.FlightTintColor ?? Color.White);
        // By now the missile is numbered and listed, so an unseen battle runs on the same missiles
        // and only saves the name and picture.
        if (frames.isUnseen) return missile;
        thing.Name = $"{station.Object.Name}-{missileDesign.MissileDesignName}-{missile.Id}";
        if (missileDesign.Sprite is { } sprite) thing.Size = new(sprite.Width, sprite.Height);
        if (thing.Get<Image>() is { } image) image.Sprite = missileDesign.Sprite?.EngineSprite;
        // While frames are skipped the picture is still set, and just the sound is left out.
        if (frames.frameSkipping) return missile;
        // A design without a sound of its own gets one by its type, a rocket's or a laser's.
        if (missileDesign.LaunchSoundFileId >= 1)
            SoundManager.Instance.PlaySound(missileDesign.LaunchSoundFileId, thing.Position, isGlobal: false);
        else SoundManager.Instance.PlaySound(
            missileDesign.MissileType == MissileType.Rocket ? "missileLaunch.ogg" : "laser.ogg", thing.Position,
            isGlobal: false);
        return missile;
    }

    /// <summary>Chooses the target of a craft's next shot. Null ends a volley that hits each target once.</summary>
    private static GameEntity? ChooseTarget(CraftPartEntity craft, GameEntity target, MissileDesign design, int shot)
    {
        var (type, targeted) = (design.ExplosionType, craft.targetedEntities);
        // For all other explosion types the given target stands.
        if (type is not (ExplosionType.Random or ExplosionType.RandomUnique or ExplosionType.RandomOnce)) return target;
        GameEntity? drawn;
        if (target is RoomBattleEntity aimed && target.shipEntity is ShipBattleEntity ship)
        {
            // Random draws from every room with health and ignores the radius. The other two keep
            // to the rooms around the aimed one if the design has a radius of at least 1.
            var rooms = type != ExplosionType.Random && design.ExplosionRadius >= 1
                ? ship.GetRoomsWithinRadiusOfPosition(aimed, design.ExplosionRadius, getAllTargets: true)
                : ship.RoomEntitiesWithHp;
            if (type != ExplosionType.Random && !TryContinueVolley(type, targeted, rooms.Count)) return null;
            // Random may hit the same room twice; the others draw only from rooms that aren't in
            // the list yet.
            drawn = type == ExplosionType.Random
                ? PickRandom(rooms, shot)
                : PickRandom(Without(rooms, targeted), shot, index: shot);
        }
        else if (target is CraftInterface)
        {
            if (type != ExplosionType.Random && !TryContinueVolley(type, targeted, craft.targetCraftArray.Count))
                return null;
            var free = Frames.Lists.CraftTargets.New();
            foreach (var other in craft.targetCraftArray)
            {
                // Craft must be alive and belong to a ship. Those hit before are left out, except
                // for Random.
                if (other is GameEntity { shipEntity: not null } entity && other.IsAlive
                        && (type == ExplosionType.Random || !targeted.Contains(entity)))
                    free.Add(other);
            }
            drawn = PickRandom(free, shot) as GameEntity;
        }
        else return target;
        // If nothing was left to draw from, the shot goes to the given target rather than being
        // lost.
        return drawn ?? target;
    }

    /// <summary>
    /// Continues a volley that hits each target once. With none left it starts again with all of them; false if it ends
    /// instead.
    /// </summary>
    internal static bool TryContinueVolley(ExplosionType type, List<GameEntity> targeted, int targets)
    {
        // With 3 targets and 2 of them hit, the volley goes on. With all 3 hit, RandomOnce ends
        // it, and RandomUnique empties the list and starts over.
        if (targeted.Count < targets) return true;
        if (type == ExplosionType.RandomOnce) return false;
        // This is the caller's own list, so the craft forgets its targets, too.
        targeted.Clear();
        return true;
    }
}
