using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The home scene, as ships, rooms, crew and items use it.</summary>
public interface IHomeScene
{
    /// <summary>The home scene; null in every other scene.</summary>
    static IHomeScene? Current => GameController.CurrentSceneController is IGalaxyScene map
        ? map.Home
        : GameController.CurrentSceneController as IHomeScene;

    /// <summary>The player's ship; null until it is built.</summary>
    ShipMainEntity? playerShipEntity { get; }

    /// <summary>Whether the whole scene is built.</summary>
    bool gameReady { get; }

    /// <summary>Whether the player is choosing the place of a room.</summary>
    bool IsPlacingRoom { get; }

    /// <summary>The cards of stored rooms, under "design id-skin id".</summary>
    Dictionary<string, RoomUIEntity> dictRoomInventory { get; }

    /// <summary>Checks the collections of the crew after members have come or gone.</summary>
    void CheckCharacterCollections();

    /// <summary>Collects everything that is ready in any room.</summary>
    void CollectAllResources();

    /// <summary>Shows goods that fly from their place to their counter.</summary>
    void GoodsCollected(Image goods, ItemType type);

    void RoomInputEvent(SceneObject button, PointerKind type, PointerEvent data);
    void CrewInputEvent(SceneObject button, PointerKind type, PointerEvent data);
    void ModuleInputEvent(SceneObject button, PointerKind type, PointerEvent data);
}
