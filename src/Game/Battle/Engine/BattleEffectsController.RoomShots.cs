/*
 * Fires missiles from weapon rooms: it settles the target, takes a missile from the pool that fits
 * its flight, fills it in, and registers it with the frame controller under the next number. The
 * target comes first, because a volley may have no room left and then nothing may be taken or
 * counted. Shots of one volley know of each other through the firing room's list of targeted
 * entities. PickRandom and Without also serve the squadrons that carriers launch.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shots of weapon rooms.</summary>
public sealed partial class BattleEffectsController
{
    /// <summary>Fires a missile from a room. Null if the volley has hit each room that it may.</summary>
    public MissileEntity? AttackFromRoomWithMissile(WeaponRoomEntity firingRoom, GameEntity target,
        MissileDesign missileDesign, int shotInVolley, int maxVolley, Skin? missileSkin, double damageMod)
    {
        if (target.shipEntity is ShipBattleEntity targetShip)
        {
            // Runs before the choice below, so the beam points at the target that was passed in.
            // It also has to precede the early return: the last shot's call is what ends a looping
            // beam, even if that shot fires nothing.
            SetVolleyAnimationForRoom(firingRoom, target, missileDesign, shotInVolley, maxVolley, missileSkin);
            if (target is RoomBattleEntity aimed)
            {
                // A living forced target rules out any choice. Otherwise the first shot of a
                // longer volley hits the aimed room, and the choice begins with the second; a
                // volley of one chooses at once.
                if (!firingRoom.ForcedTargetRoom.IsAlive() && (shotInVolley > 1 || maxVolley == 1))
                {
                    if (ChooseRoom(firingRoom.targetedEntities, aimed, targetShip, missileDesign, shotInVolley)
                            is not { } chosen)
                        return null;
                    target = chosen;
                }
                else firingRoom.targetedEntities.Clear();
                firingRoom.targetedEntities.Add(target);
            }
        }

        var missile = TakeMissile(missileDesign, isRoomShot: true);
        var frames = Frames;
        missile.shotInVolley = shotInVolley;
        // Set before ShowMissile, which puts the number into the object's name. The counter moves
        // on further down.
        missile.Id = frames.missileId;
        missile.InBattle = true;
        missile.missileDesign = missileDesign;
        missile.firingRoom = firingRoom;
        missile.shipEntity = firingRoom.shipEntity;
        missile.Position.Set(firingRoom.Position.x, firingRoom.Position.y);
        missile.missileSkin = missileSkin;
        missile.bonusDamage = damageMod;
        ShowMissile(missile, missileDesign, missileSkin, firingRoom.Object,
            firingRoom.exterior.OrNull() ?? firingRoom.Object);
        missile.heading = HeadingTo(firingRoom.PositionInWorld.x, target.PositionInWorld.x);
        SetTarget(missile, target);
        frames.missileId++;
        frames.missileObjects.Add(missile);

        var from = firingRoom.PositionInWorld;
        // A blast of type All without a radius is meant for the whole ship, so its path runs
        // through the ship's position and not to the room. Fired from x 0 at a ship at x 200 on
        // the same height, it ends at x 300.
        var through = missileDesign is { ExplosionType: ExplosionType.All, ExplosionRadius: 0 }
            ? target.shipEntity as ShipBattleEntity
            : null;
        missile.ShootFrom(from, through == null ? target.PositionInWorld : BeyondCenter(from, through));
        if (!frames.isUnseen)
            missile.ShipBattleEntity?.ShipReport?.AddNewMissileReport(missile.Id, firingRoom.Id, firingCraftId: 0);
        return missile;
    }

    /// <summary>
    /// Chooses a shot's target room by how the missile explodes. Null ends a volley that hits each room once.
    /// </summary>
    private static RoomBattleEntity? ChooseRoom(List<GameEntity> targeted, RoomBattleEntity aimed,
        ShipBattleEntity ship, MissileDesign design, int shot)
    {
        if (design.ExplosionType is not (ExplosionType.Random or ExplosionType.RandomUnique
                or ExplosionType.RandomOnce))
            return aimed;
        // A radius of 1 or more limits the choice to rooms around the aimed one; below that, each
        // room with hit points is a candidate.
        var rooms = design.ExplosionRadius >= 1
            ? ship.GetRoomsWithinRadiusOfPosition(aimed, design.ExplosionRadius, getAllTargets: true)
            : ship.RoomEntitiesWithHp;
        if (design.ExplosionType == ExplosionType.Random) return PickRandom(rooms, shot, index: shot) ?? aimed;
        // Gets the list before Without reads it. On false the caller returns null as well, and no
        // missile leaves the pool.
        if (!TryContinueVolley(design.ExplosionType, targeted, rooms.Count)) return null;
        return PickRandom(Without(rooms, targeted), shot) ?? aimed;
    }

    /// <param name="index">
    /// Some shots of rooms and craft give one and others don't. Making them alike would change what they hit.
    /// </param>
    private static T? PickRandom<T>(List<T> list, int id, int index = 0) where T : class =>
        list.Count == 0
            ? null
            : BattleFrameController.At(list, Frames.GetRandomNumberWithCurrentFrame(list.Count, id, index));

    /// <summary>
    /// Keeps the order of the rooms, which matters because PickRandom draws a position in the list:
    /// another order would give another target for the same number. The result is empty if all were
    /// targeted.
    /// </summary>
    private static List<RoomBattleEntity> Without(List<RoomBattleEntity> rooms, List<GameEntity> targeted)
    {
        var free = Frames.Lists.Rooms.New();
        foreach (var room in rooms)
        {
            if (!targeted.Contains(room)) free.Add(room);
        }
        return free;
    }

    /// <summary>
    /// Sets the type together with the one field that belongs to it. Null or another kind of entity
    /// changes nothing.
    /// </summary>
    private static void SetTarget(MissileEntity missile, GameEntity? target)
    {
        switch (target)
        {
            case CraftInterface craft: (missile.targetType, missile.targetCraft) = (TargetType.Craft, craft); break;
            case RoomBattleEntity room: (missile.targetType, missile.targetRoom) = (TargetType.SingleRoom, room); break;
        }
    }

    /// <summary>
    /// Takes a missile from the pool for its way of flying. Only missiles from rooms can swing back first.
    /// </summary>
    private MissileEntity TakeMissile(MissileDesign design, bool isRoomShot)
    {
        var missile = PoolOf(design.FlightType, isRoomShot).Take().Get<MissileEntity>()!;
        // Has to come before the caller fills in the missile, or it could undo values of the new
        // shot.
        missile.Renew();
        return missile;
    }

    /// <summary>
    /// Goes by the missile's class, since the flight type alone doesn't tell the pool: a Homing
    /// missile comes from the scatter pool if a room fired it, and from the rocket pool otherwise.
    /// A new pool needs a case both here and in the overload below.
    /// </summary>
    public BattlePool PoolOf(MissileEntity missile) =>
        missile switch { LaserMissileEntity => laserPool, ScatterMissileEntity => scatterPool, _ => rocketPool };

    private BattlePool PoolOf(FlightType flight, bool isRoomShot) => flight switch
    {
        FlightType.Immediate => laserPool,
        FlightType.Homing when isRoomShot => scatterPool,
        _ => rocketPool,
    };

    private static void ShowMissile(MissileEntity missile, MissileDesign design, Skin? skin, SceneObject by,
        SceneObject at)
    {
        var thing = missile.Object;
        thing.LocalScale = Vector3.One;
        thing.Position = at.Position;
        if (Frames.isUnseen) return;
        thing.Name = string.Create(CultureInfo.InvariantCulture, $"{by.Name}-{design.MissileDesignName}-{missile.Id}");
        // Without a picture in the design, the object keeps its size and image, even if a skin has
        // one.
        if (design.Sprite is not { } sprite) return;
        thing.Size = new Vector2(sprite.Width, sprite.Height);
        if (thing.Get<Image>() is { } image) image.Sprite = (skin?.Sprite ?? sprite).EngineSprite;
    }
}
