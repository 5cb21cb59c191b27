using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Moves rooms on the player's ship, stores them and gives them
/// other designs. The calls to the server are the caller's.
/// </summary>
public partial class RoomManager
{
    /// <param name="unassignGrids">Off for two rooms that change places: each takes the other's cells.</param>
    public static void MoveRoomToGrid(SceneObject? room, Grid? grid, ShipMainEntity? shipEntity, bool playSmokeAnim,
        bool unassignGrids)
    {
        if (grid == null || !shipEntity.IsAlive() || !room.IsAlive()
                || room.Get<RoomEntity>() is not { Room: { } record, RoomDesign: { } design } entity)
            return;
        room.SetParent(shipEntity.roomLayer, keepPlace: false);
        if (room.Get<PointerEvents>() is { } events) events.Enabled = true;
        room.Size = RoomFrame.SizeOf(design);
        room.LocalScale = System.Numerics.Vector3.One;
        if (unassignGrids) Free(shipEntity, record, design, entity);

        record.Row = grid.row;
        record.Column = grid.column;
        entity.Position = grid.LocalPosition;
        room.LocalPosition = entity.LocalPosition.ConvertToVector3();
        RoomParts.Follow(entity);
        if (entity.exterior.IsAlive()) entity.exterior.Active = true;
        Occupy(shipEntity, record, design, entity);

        var main = entity as RoomMainEntity;
        main?.CheckRoomResources();
        entity.RefreshImage();
        entity.CheckNotifications();
        if (main?.QVMainRoom?.ManufactureTimeRemaining is > 0 and var remaining)
            entity.DelayedNotificationCheck((float)remaining);
        if (playSmokeAnim) entity.CreateBuildSmokeParticles();
        if (design.RoomType == RoomType.Lift) shipEntity.BuildLift();
        entity.UpdateSurroundingGrids();
        foreach (var member in entity.friendlyCharactersInRoom.ToArray())
        {
            CharacterManager.Instance.ResetCrewPosition(member, shipEntity, doNotRandomize: true);
            member.InitializeAnimation();
        }
    }

    /// <summary>Takes a room off the ship; its scene object is left to the caller.</summary>
    public static void StoreRoom(RoomMainEntity roomEntity, ShipEntity shipEntity)
    {
        if (roomEntity.Room is not { RoomDesign: { } design } room) return;
        roomEntity.CollectResources(animate: false, notifyServer: false, updateResources: true, checkCapacity: true);
        Free(shipEntity, room, design, roomEntity);
        room.RoomStatus = RoomStatus.Inventory;
        room.Row = QVRoom.NoPlace;
        room.Column = QVRoom.NoPlace;
        roomEntity.CheckNotifications();
        foreach (var member in roomEntity.friendlyCharactersInRoom.ToArray()) CharacterManager.StoreCharacter(member);
        // Crew that was hired a moment ago has its bed here, but no figure yet.
        foreach (var member in shipEntity.QVShip.Characters.Where(member => member.RoomId == room.RoomId))
            member.RoomId = 0;
        if (design.RoomType == RoomType.Hull) shipEntity.QVShip.ClearBonusHpCache();
        if (design.RoomType == RoomType.Lift) shipEntity.BuildLift();
        if (design.RoomType == RoomType.Engine) shipEntity.CreateOrRefreshThrusters();
        if (roomEntity.exterior.IsAlive()) roomEntity.exterior.Active = false;
    }

    /// <summary>Removes a room from the ship as if it had never been there.</summary>
    public static void TakeAway(RoomMainEntity entity, ShipEntity ship)
    {
        StoreRoom(entity, ship);
        if (entity.QVMainRoom is { } room) (ship.QVShip as QVMainShip)?.RemoveRoom(room);
        RemoveObject(ship, entity);
    }

    public static void RemoveObject(ShipEntity ship, RoomEntity entity)
    {
        ship.roomEntities.Remove(entity);
        entity.DestroyAll();
        entity.Object.Destroy();
    }

    /// <summary>Begins or ends the change of a room to another design or skin.</summary>
    public static void ReplaceRoomNew(QVShip qvShip, RoomMainEntity thisRoomEntity, RoomDesign? replacingRoomDesign,
        bool constructing, bool isMainSceneEntity, int skinId)
    {
        if (replacingRoomDesign is not { } design || thisRoomEntity.Room is not { } room) return;
        var looks = new RoomDesignSpriteHelper();
        looks.SetRoomDesignSprites(qvShip, thisRoomEntity, design, skinId);
        room.constructing = constructing && design is { ConstructionTime: > 0, IsSingleGrid: false }
            && CurrentPlayer.Instance.User?.UserType != UserType.Mission;
        if (room.constructing) Begin(room, design, skinId);
        else
        {
            room.SystemPower = design.MaxSystemPower;
            room.PowerGenerated = design.MaxPowerGenerated;
            room.RoomDesignId = design.RoomDesignId;
            room.UpgradeRoomDesignId = 0;
            room.UpgradeToRoomDesign = null;
            room.MissileDesign = GetMissileDesignById(design.MissileDesignId);
            thisRoomEntity.interiorSprite = looks.interiorSprite;
            thisRoomEntity.interiorAnim = looks.interiorAnim;
            thisRoomEntity.Object.Name = design.RoomName + room.RoomId;
            if (room.RoomStatus != RoomStatus.Inventory) room.RoomStatus = RoomStatus.Normal;
            if (design.RoomType == RoomType.Hull) qvShip.ClearBonusHpCache();
            // A change that takes no time starts the room's work now. A construction that has ended has already started
            // it.
            if (constructing && !design.IsSingleGrid)
                thisRoomEntity.QVMainRoom?.BeginProduction(SharedManager.CurrentTime());
        }
        if (design.RoomType == RoomType.Engine) thisRoomEntity.shipEntity.OrNull()?.CreateOrRefreshThrusters();
        if (design.RoomType == RoomType.Lift) thisRoomEntity.shipEntity.OrNull()?.BuildLift();
        thisRoomEntity.UpdateSurroundingGrids();
        RoomParts.Refresh(thisRoomEntity);
        thisRoomEntity.RefreshImage();
        if (room.constructing)
        {
            if (isMainSceneEntity) thisRoomEntity.StartRoomConstructionTimer();
            thisRoomEntity.StopProgressBarCoroutine(hide: true);
            thisRoomEntity.StopResourceGeneration();
        }
        else
        {
            thisRoomEntity.StopRoomConstructionTimer();
            if (room.RoomStatus != RoomStatus.Inventory) thisRoomEntity.CheckRoomResources();
        }
        thisRoomEntity.CheckNotifications();
        if (thisRoomEntity.QVMainRoom?.ManufactureTimeRemaining is > 0 and var remaining)
            thisRoomEntity.DelayedNotificationCheck((float)remaining);
        thisRoomEntity.ArrangeModules();
    }

    /// <summary>Frees a room's cells, except those that another room has taken by now.</summary>
    private static void Free(ShipEntity ship, QVRoom room, RoomDesign design, RoomEntity entity)
    {
        foreach (var cell in RoomEntity.CellsOf(ship, room, design))
        {
            if (cell.RoomEntity == entity) cell.RoomEntity = null;
        }
    }

    private static void Begin(QVRoom room, RoomDesign design, int skinId)
    {
        var spared = skinId != room.PreviousSkinId
            ? SparedForSkin(room, design, SettingsManager.Instance.settings)
            : Spared(room, design);
        room.ConstructionStartDate = SharedManager.CurrentTime().AddSeconds(-spared);
        room.UpgradeRoomDesignId = design.RoomDesignId;
        room.UpgradeToRoomDesign = design;
        room.RoomStatus = RoomStatus.Upgrading;
    }

    /// <summary>The seconds of a construction that a change within a level saves: it takes an hour at most.</summary>
    public static int Spared(QVRoom room, RoomDesign design) =>
        room.Level == design.Level ? Math.Max(0, design.ConstructionTime - QVRoom.ROOM_SWITCH_TIME) : 0;

    /// <summary>The seconds that a new skin saves. It takes only one if the rules let it come at once.</summary>
    public static int SparedForSkin(QVRoom room, RoomDesign design, Setting rules) =>
        room.Level == design.Level && rules.IsFlagEnabled(SettingFlags.SwitchRoomSkinInstantly)
            ? Math.Max(0, design.ConstructionTime - 1)
            : Spared(room, design);
}
