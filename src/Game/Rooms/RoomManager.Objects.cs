using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Makes the scene objects that show rooms.</summary>
public partial class RoomManager
{
    /// <summary>What a room's scene object hears of the pointer.</summary>
    public delegate void RoomButtonClickDelegate(SceneObject button, PointerKind type, PointerEvent data);

    /// <summary>Puts a room on a ship view: one of the home scene, or one of a battle.</summary>
    public RoomEntity CreateRoom(bool battleEntity, ShipEntity shipEntity, QVRoom qvRoom, RoomDesign roomDesign, RoomButtonClickDelegate? del,
        bool constructing, bool createSmoke, bool isMainSceneEntity) => Later.Answer<RoomEntity>();

    /// <summary>Puts all rooms of a ship on its view, stored ones into the inventory if there is one.</summary>
    public void CreateRendererRooms(bool isBattle, ShipEntity? shipEntity, ShipEntity.ShipDelegate? del, RoomButtonClickDelegate? buttonDel,
        SceneObject? roomInventory, bool createSmoke, bool isMainSceneEntity) => Later.Answer(del);

    /// <summary>Makes the card of a stored room, or counts it on the card that is there.</summary>
    public void CreateRoomInInventory(ShipEntity shipEntity, QVRoom thisQVRoom, RoomDesign roomDesign, RoomButtonClickDelegate? del,
        SceneObject roomInventory, bool setAsFirstSibling) => Later.Answer();

    /// <summary>A room's look for menus, the shop and the ghost on the pointer.</summary>
    public RoomPrefab CreateRoomPrefab(RoomDesign thisRoomDesign, QVShip qvShip, bool ghostRoom, Skin? skin, bool isUI, bool useHsbMaterial) => Later.Answer(new RoomPrefab());
}
