namespace Quorvane.Game;

/// <summary>
/// Finds rooms, crew, craft and missiles. The lists are lent: they are good until the step ends, and
/// must not be changed.
/// </summary>
public partial class ShipBattleEntity
{
    private static readonly List<RoomBattleEntity> NoRooms = [];

    private List<RoomBattleEntity>? roomEntitiesByTypeNone;

    /// <summary>
    /// Shots of the ship's rooms and craft that are on their way. Those of anti-craft rooms aren't among them.
    /// </summary>
    public List<MissileEntity> deployedMissiles { get; } = new(64);

    /// <summary>Dead crew that can be brought back, in the order of their deaths.</summary>
    public LinkedList<CharacterBattleEntity> revivableCrews { get; } = [];

    private int androidCount;

    /// <summary>
    /// Rooms of a category and type (None for any), without the excluded one. <paramref name="callerID"/> isn't used.
    /// </summary>
    public List<RoomBattleEntity> GetRoomEntitiesWithPowerByCategoryAndRoomType(
        CategoryType categoryType, RoomType roomType, bool includeDestroyedRoom, int callerID, int excludedRoomId,
        bool ignoreMaxHp)
    {
        var found = Frames.Lists.Rooms.New();
        foreach (var room in roomType == RoomType.None ? Rooms : GetRoomEntitiesByType(roomType))
        {
            if (excludedRoomId != 0 && room.Room?.RoomId == excludedRoomId) continue;
            if (room.IsOf(categoryType, roomType, includeDestroyedRoom, ignoreMaxHp)) found.Add(room);
        }
        return found;
    }

    /// <summary>
    /// All rooms of a type, whatever <paramref name="includeNoHp"/> says. It counts only for None, and there the first
    /// call decides: later ones get the same list.
    /// </summary>
    public List<RoomBattleEntity> GetRoomEntitiesByType(RoomType roomType, bool includeNoHp = true)
    {
        if (roomType != RoomType.None) return allRoomsInBattleByTypeDictionary.GetValueOrDefault(roomType, NoRooms);
        return roomEntitiesByTypeNone ??= includeNoHp
            ? [.. Rooms]
            : Rooms.FindAll(static r => r.Room is { MaxHp: > 0 });
    }

    public List<RoomBattleEntity> RoomEntitiesWithHp
    {
        get
        {
            var found = Frames.Lists.Rooms.New();
            foreach (var room in Rooms)
            {
                if (room.Room is { MaxHp: > 0 }) found.Add(room);
            }
            return found;
        }
    }

    public List<RoomBattleEntity> TargetableRoomEntities
    {
        get
        {
            var found = Frames.Lists.Rooms.New();
            foreach (var room in Rooms)
            {
                if (room.RoomDesign is { IsSingleGrid: false }) found.Add(room);
            }
            return found;
        }
    }

    /// <summary>The rooms within a radius, each once, in the order of their first cells.</summary>
    public List<RoomBattleEntity> GetRoomsWithinRadiusOfPosition(GameEntity target, int radius, bool getAllTargets)
    {
        var found = Frames.Lists.Rooms.New();
        foreach (var cell in CellsAround(target, radius))
        {
            if (cell.RoomEntity is RoomBattleEntity room && !found.Contains(room)
                    && (getAllTargets || room.Room is { MaxHp: > 0 }))
                found.Add(room);
        }
        return found;
    }

    /// <summary>The cells within a radius, for rooms with several rows. The list is lent until the step ends.</summary>
    public List<Grid> CellsAround(GameEntity target, double radius)
    {
        var found = Frames.Lists.Cells.New();
        FindGridsWithinRadiusOfPosition(target, radius, found);
        return found;
    }

    /// <summary>
    /// The squadrons that are out, each followed by those that it has spawned. 0 stands for any design.
    /// </summary>
    public List<CraftEntity> GetDeployedCraftsFromShip(int rootCraftDesignId = 0)
    {
        var found = Frames.Lists.Crafts.New();
        foreach (var room in GetRoomEntitiesByType(RoomType.Carrier))
        {
            if (room is not CarrierRoomEntity carrier) continue;
            foreach (var craft in carrier.crafts)
            {
                if (!Matches(craft, rootCraftDesignId)) continue;
                found.Add(craft);
                foreach (var child in craft.childCrafts)
                {
                    if (Matches(child, rootCraftDesignId)) found.Add(child);
                }
            }
        }
        return found;
    }

    public int GetMaxCraftsForShip() =>
        GetRoomEntitiesByType(RoomType.Carrier).OfType<CarrierRoomEntity>().Sum(static r => r.MaxDeploy);

    /// <summary>Rockets on their way that can still be led astray.</summary>
    /// <param name="rootMissileDesignId">Isn't used: rockets of all designs count.</param>
    public List<MissileEntity> GetDeployedEvadableMissilesFromShip(int rootMissileDesignId = 0)
    {
        var found = Frames.Lists.Missiles.New();
        foreach (var missile in deployedMissiles)
        {
            if (!missile.missed && missile.missileDesign is
                {
                    MissileType: MissileType.Rocket,
                    FlightType: FlightType.Linear or FlightType.Homing
                })
                found.Add(missile);
        }
        return found;
    }

    public void HandleRemovedMissile(MissileEntity missile) => deployedMissiles.Remove(missile);

    /// <summary>Gives an android its id. Each side has a range of its own.</summary>
    public void RegisterAndroidCharacter(QVBattleCharacter record)
    {
        record.CharacterId = (IsAttacker ? 2_000_000_000 : 2_100_000_000) + androidCount;
        androidCount++;
    }

    private static bool Matches(CraftEntity craft, int rootCraftDesignId) =>
        craft.IsAlive && (rootCraftDesignId == 0 || craft.QVCraft.CraftDesign?.RootCraftDesignId == rootCraftDesignId);
}
