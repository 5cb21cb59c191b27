using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What ships, rooms, crew and items ask of the home scene.</summary>
public interface IHomeScene
{
    /// <summary>None in every other scene.</summary>
    static IHomeScene? Current => GameController.CurrentSceneController is IGalaxyScene map ? map.Home : GameController.CurrentSceneController as IHomeScene;

    /// <summary>None until it is built.</summary>
    ShipMainEntity? playerShipEntity { get; }

    /// <summary>All is built.</summary>
    bool gameReady { get; }

    /// <summary>The player looks for the place of a room.</summary>
    bool IsPlacingRoom { get; }

    /// <summary>The cards of stored rooms, under "design id-skin id".</summary>
    Dictionary<string, RoomUIEntity> dictRoomInventory { get; }

    /// <summary>Crew has come or gone, so other collections may be complete.</summary>
    void CheckCharacterCollections();

    /// <summary>Collects everything that lies ready in any room.</summary>
    void CollectAllResources();

    /// <summary>Shows how they fly from there to their counter.</summary>
    void GoodsCollected(Image goods, ItemType type);

    void RoomInputEvent(SceneObject button, PointerKind type, PointerEvent data);
    void CrewInputEvent(SceneObject button, PointerKind type, PointerEvent data);
    void ModuleInputEvent(SceneObject button, PointerKind type, PointerEvent data);
}
