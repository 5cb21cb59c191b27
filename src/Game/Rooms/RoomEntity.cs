using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The scene object that shows one room of a ship.</summary>
public partial class RoomEntity : GameEntity
{
    public SceneObject? moduleContainer, frame, frameBarContainer, statusIconContainer, logo, text, exterior, timerText,
        notification, quantityText;
    public SceneObject? overlay, overlayIcon, notificationText, threeDText, roomTargetingOverlay, minRangeMarker,
        maxRangeMarker;

    /// <summary>The door at the back of the room, over its picture, and the one in front, on the frame.</summary>
    public SceneObject?[] door = new SceneObject?[2];

    /// <summary>The room's lamp, for players who have lighting switched on.</summary>
    public Image? roomLight;
    public RoomProgressBar? progressBar;
    public List<SceneObject> hpBars = [], tempHpBars = [];

    /// <summary>The design to show if there is no record of a room, as on a card of the inventory.</summary>
    public RoomDesign? inventoryRoomDesign;

    /// <summary>
    /// The crew members who belong in it. Code that moves one must update the list. Rooms in battle have another list
    /// of this name.
    /// </summary>
    public List<CharacterEntity> friendlyCharactersInRoom = [];
    public List<ModuleEntity> modules = [];

    /// <summary>The cells that it covers; for one outside the ship, the ship's nearest cell.</summary>
    public List<Grid> surroundingGrids = [];

    /// <summary>The cells of the ship that it covers.</summary>
    public List<Grid> occupiedGrids = [];
    public QVAnimation? interiorAnim, exteriorAnim, interiorActivateAnim, exteriorActivateAnim, interiorDestroyedAnim,
        exteriorDestroyedAnim;
    public SpriteDesign? interiorSprite, exteriorSprite, interiorDestroyedSprite, exteriorDestroyedSprite;

    /// <summary>What is in the room to be collected.</summary>
    public SceneObject? resourceObject;

    /// <summary>Off in battles and for opponents' ships: there no construction or production is shown.</summary>
    public bool isMainSceneEntity = true;

    public QVRoom? Room { get; set; }
    public RoomDesign? RoomDesign => Room == null ? inventoryRoomDesign : Room.RoomDesign;

    /// <summary>Fires at what comes near; its range is shown around it.</summary>
    public bool HasTargetMode => RoomDesign?.RoomType == RoomType.AntiCraft;

    /// <summary>Checks again what the room has to report.</summary>
    public virtual void CheckNotifications() { }
}
