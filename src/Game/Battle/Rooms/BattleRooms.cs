/*
 * Maps room types to factories that attach the matching component to a room's scene object. AddTo
 * is the entry point: it runs the factory found in the table, or attaches a plain RoomBattleEntity
 * if there is none.
 */
using System.Collections.Frozen;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Chooses the component for a room in a battle, by the room's type.</summary>
public static class BattleRooms
{
    /// <summary>
    /// Built once and never changed afterwards. Several types may share a component, but a type
    /// listed twice would silently keep its last entry.
    /// </summary>
    private static readonly FrozenDictionary<RoomType, Func<SceneObject, RoomBattleEntity>> ByType =
        new Dictionary<RoomType, Func<SceneObject, RoomBattleEntity>>
        {
            [RoomType.Laser] = Make<WeaponRoomEntity>, [RoomType.StationMissile] = Make<WeaponRoomEntity>,
            [RoomType.SuperWeapon] = Make<WeaponRoomEntity>,
            [RoomType.Missile] = Make<MissileRoomEntity>, [RoomType.Cannon] = Make<MissileRoomEntity>,
            [RoomType.Carrier] = Make<CarrierRoomEntity>,
            [RoomType.AntiCraft] = Make<AntiCraftRoomEntity>, [RoomType.Hacker] = Make<HackerRoomEntity>,
            [RoomType.Shield] = Make<ShieldRoomEntity>, [RoomType.Engine] = Make<EngineRoomEntity>,
            [RoomType.Stealth] = Make<CloakingRoomEntity>,
            [RoomType.Radar] = Make<RadarRoomEntity>, [RoomType.Medical] = Make<MedicalRoomEntity>,
            [RoomType.Reviver] = Make<ReviverRoomEntity>,
            [RoomType.Android] = Make<AndroidRoomEntity>, [RoomType.Teleport] = Make<TeleportRoomEntity>,
            [RoomType.AntiTeleport] = Make<AntiTeleportRoomEntity>,
            [RoomType.Trap] = Make<TrapRoomEntity>, [RoomType.Reactor] = Make<ReactorRoomEntity>,
            [RoomType.Booster] = Make<BoosterRoomEntity>, [RoomType.Debuffer] = Make<DebufferRoomEntity>,
        }.ToFrozenDictionary();

    /// <summary>
    /// A Cannon gets a MissileRoomEntity, for example. A type missing from the table raises no
    /// error, so a new room type without an entry gets only the basic behaviour.
    /// </summary>
    public static RoomBattleEntity AddTo(SceneObject room, RoomType type) =>
        ByType.TryGetValue(type, out var add) ? add(room) : room.Add<RoomBattleEntity>();

    /// <summary>
    /// Gives the table one method for each component class; its result T is accepted where a
    /// RoomBattleEntity is expected.
    /// </summary>
    private static T Make<T>(SceneObject room) where T : RoomBattleEntity, new() => room.Add<T>();
}
