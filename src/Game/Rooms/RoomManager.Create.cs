using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Puts rooms on ships, as scene objects.</summary>
public partial class RoomManager
{
    /// <summary>Puts a room on a ship view: one of the home scene, or one of a battle.</summary>
    /// <param name="constructing">Begins a construction, if the design takes time.</param>
    public RoomEntity CreateRoom(bool battleEntity, ShipEntity shipEntity, QVRoom qvRoom, RoomDesign roomDesign,
        RoomButtonClickDelegate? del, bool constructing, bool createSmoke, bool isMainSceneEntity)
    {
        var look = LookOf(roomDesign, qvRoom.CurrentSkin, shipEntity.QVShip);
        var thing = Templates.Current.Get("RoomObjectNew").Make(shipEntity.roomLayer);
        thing.Size = RoomFrame.SizeOf(roomDesign);
        RoomEntity entity = battleEntity ? BattleRooms.AddTo(thing, roomDesign.RoomType) : thing.Add<RoomMainEntity>();
        entity.shipEntity = shipEntity;
        entity.moduleContainer = thing.Children[0];
        entity.Room = qvRoom;
        entity.isMainSceneEntity = isMainSceneEntity;
        entity.Wear(look);
        qvRoom.SystemPower = roomDesign.MaxSystemPower;
        qvRoom.PowerGenerated = roomDesign.MaxPowerGenerated;
        qvRoom.constructing = constructing && roomDesign.ConstructionTime > 0
            || qvRoom.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading;
        if (roomDesign.IsSingleGrid)
        {
            qvRoom.constructing = false;
            qvRoom.RoomStatus = RoomStatus.Normal;
        }

        entity.UpdateSurroundingGrids();
        entity.Position = RoomEntity.FirstCell(shipEntity, qvRoom, roomDesign)?.LocalPosition ?? new(0, 0);
        thing.LocalPosition = entity.LocalPosition.ConvertToVector3();
        thing.Name = $"{shipEntity.Object.Name}{roomDesign.RoomName}-{qvRoom.RoomId}";
        AddRoomEventTriggers(thing, del);
        RoomParts.Add(entity, roomDesign);
        if (qvRoom.constructing)
        {
            qvRoom.UpgradeToRoomDesign =
                qvRoom.RoomStatus == RoomStatus.Upgrading ? GetRoomDesignById(qvRoom.UpgradeRoomDesignId) : roomDesign;
            qvRoom.UpgradeRoomDesignId = qvRoom.UpgradeToRoomDesign?.RoomDesignId ?? 0;
            if (isMainSceneEntity && entity is RoomMainEntity main) main.StartRoomConstructionTimer();
        }

        Occupy(shipEntity, qvRoom, roomDesign, entity);
        entity.RefreshImage();
        if (qvRoom.constructing && createSmoke) entity.CreateBuildSmokeParticles();
        if (roomDesign.RoomType == RoomType.Hull) shipEntity.QVShip.ClearBonusHpCache();
        entity.ArrangeModules();
        entity.CheckNotifications();
        if (qvRoom is QVMainRoom { ManufactureTimeRemaining: > 0 and var remaining })
            entity.DelayedNotificationCheck((float)remaining);
        shipEntity.roomEntities.Add(entity);
        if (roomDesign.RoomType == RoomType.Lift) shipEntity.BuildLift();
        return entity;
    }

    /// <summary>Puts all rooms of a ship on its view, stored ones into the inventory if there is one.</summary>
    public void CreateRendererRooms(bool isBattle, ShipEntity? shipEntity, ShipEntity.ShipDelegate? del,
        RoomButtonClickDelegate? buttonDel, SceneObject? roomInventory, bool createSmoke, bool isMainSceneEntity)
    {
        if (!shipEntity.IsAlive()) return;
        foreach (var room in shipEntity.QVShip.Rooms.ToArray())
        {
            // The construction may have ended while no scene showed the room.
            if (room is QVMainRoom { HasConstruction: true, ConstructionTimeRemaining: <= 0 } own)
                own.FinishConstruction(SharedManager.CurrentTime());
            // A room whose design the tables no longer hold gets an empty
            // one. Without it the other rooms wouldn't be made either.
            var design = room.RoomDesign ?? new RoomDesign(room.RoomDesignId);
            if (room.RoomStatus != RoomStatus.Inventory)
            {
                var constructing = room.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading
                    && CurrentPlayer.Instance.User?.UserType != UserType.Mission;
                CreateRoom(isBattle, shipEntity, room, design, buttonDel, constructing, createSmoke, isMainSceneEntity);
            }
            else if (roomInventory.IsAlive())
                CreateRoomInInventory(shipEntity, room, design, buttonDel, roomInventory, setAsFirstSibling: false);
        }
        shipEntity.SortRoomsSiblingOrder();
        del?.Invoke(shipEntity);
    }

    /// <summary>Shows only the rooms' outer parts on the hull, on a canvas.</summary>
    /// <param name="createExteriorOnly">If off, nothing is shown at all.</param>
    /// <param name="buttonDel">Not used: outer parts can't be pressed.</param>
    /// <param name="persistSprites">Not used: the pictures are kept in any case, for the next battle.</param>
    public void CreateCanvasRooms(ShipEntity? shipEntity, ShipEntity.ShipDelegate? del,
        RoomButtonClickDelegate? buttonDel, bool createExteriorOnly, bool persistSprites)
    {
        if (!shipEntity.IsAlive()) return;
        foreach (var room in shipEntity.QVShip.Rooms.Where(static room => room.RoomStatus != RoomStatus.Inventory)
            .ToArray())
        {
            if (createExteriorOnly && room.RoomDesign is { } design)
                CreateRoomExteriorOnly(shipEntity, room, design, persistSprites: true);
        }
        shipEntity.SortRoomsSiblingOrder();
        del?.Invoke(shipEntity);
    }

    public static SceneObject? CreateRoomExteriorOnly(ShipEntity shipEntity, QVRoom qvRoom, RoomDesign roomDesign,
        bool persistSprites)
    {
        SpriteDesign? sprite = null;
        var set = qvRoom.CurrentSkin?.SkinSetId ?? 0;
        if (SkinnedDesign(qvRoom.CurrentSkin, roomDesign) is { } skinned)
            GetRoomSpritesExteriorOnly(set, skinned, shipEntity.QVShip, ref sprite);
        if (sprite == null) GetRoomSpritesExteriorOnly(set, roomDesign.RoomDesignId, shipEntity.QVShip, ref sprite);
        if (sprite == null) return null;
        if (persistSprites && sprite.ImageQvFile is { } file) file.ShouldPersistTextureData = true;
        var exterior = new SceneObject($"{shipEntity.Object.Name}{roomDesign.RoomName}-{qvRoom.RoomId}-Exterior",
            shipEntity.exteriorWeaponsLayer);
        var image = exterior.Add<Image>();
        image.CatchesPointer = false;
        image.Material = shipEntity.QVShip.LightingMaterial;
        image.SetImageSprite(sprite);
        if (RoomEntity.FirstCell(shipEntity, qvRoom, roomDesign) is { } cell)
        {
            var toCenter = (RoomFrame.SizeOf(roomDesign) - new Vector2((float)Grid.GRID_WIDTH)) / 2;
            exterior.LocalPosition = new Vector3(cell.localPos.X + toCenter.X, cell.localPos.Y - toCenter.Y, 0);
        }
        return exterior;
    }

    /// <summary>
    /// A room that is shown on the ship while its purchase is under way. Until the server gives it an id, it has one of
    /// 0 or below, derived from its cell.
    /// </summary>
    public RoomMainEntity? CreateFakeRoom(ShipMainEntity shipEntity, int roomDesignID, int row, int column,
        RoomButtonClickDelegate? buttonDel)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship || GetRoomDesignById(roomDesignID) is not { } design)
            return null;
        var isMission = CurrentPlayer.Instance.User?.UserType == UserType.Mission;
        var now = SharedManager.CurrentTime();
        var room = new QVMainRoom
        {
            RoomId = -Math.Abs(column + 256 * row), Row = row, Column = column, Locked = !isMission,
            RoomDesignId = roomDesignID, ShipId = ship.ShipId,
            ConstructionStartDate = now, ManufactureStartDate = now, RoomStatus = RoomStatus.Building,
        };
        ship.AddRoom(room);
        return CreateRoom(battleEntity: false, shipEntity, room, design, buttonDel, constructing: !isMission,
            createSmoke: true, isMainSceneEntity: true) as RoomMainEntity;
    }

    /// <summary>Tells each cell that a room covers which room is there now.</summary>
    public static void Occupy(ShipEntity ship, QVRoom room, RoomDesign design, RoomEntity? entity)
    {
        foreach (var cell in RoomEntity.CellsOf(ship, room, design)) cell.RoomEntity = entity;
    }

    /// <summary>How a room looks on the ship.</summary>
    public static RoomLook LookOf(RoomDesign design, Skin? skin, QVShip ship)
    {
        var look = new RoomLook();
        var skins = DesignTables.SkinDesigns.All.Where(static known => known.SkinType == SkinType.RoomSkin).ToList();
        var set = skin?.SkinSetId ?? 0;
        var skinned = SkinnedDesign(skin, design);
        if (skinned is { } first) GetRoomSprites(skins, set, first, ship, look, ignoreActivateSprites: false);
        GetRoomSprites(skins, set, design.RoomDesignId, ship, look, ignoreActivateSprites: skinned != null);
        look.interiorSprite ??= design.InteriorSprite;
        return look;
    }

    /// <summary>The design that a skin was made for, if that is the room's own or one it was upgraded from.</summary>
    private static int? SkinnedDesign(Skin? skin, RoomDesign design) =>
        skin is { ReferenceId: not 0 and var reference } && CheckIfRoomDesignIsAParent(reference, design)
            ? reference
            : null;

    public static void AddRoomEventTriggers(SceneObject room, RoomButtonClickDelegate? del)
    {
        if (del == null) return;
        room.GetOrAdd<ButtonData>().buttonType = ButtonType.Room;
        foreach (var kind in (PointerKind[])
        [
            PointerKind.Click, PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag, PointerKind.Enter,
            PointerKind.Exit, PointerKind.Scroll
        ])
            SharedManager.SetEventTrigger(room, kind, data => del(room, kind, data));
    }
}
