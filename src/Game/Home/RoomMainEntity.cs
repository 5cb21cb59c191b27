using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A room of the home scene. Once a second it looks at what time has changed, always reckoned from dates.</summary>
public partial class RoomMainEntity : RoomEntity
{
    public QVMainRoom? QVMainRoom => Room as QVMainRoom;

    /// <summary>Rooms of other ships, and on the map, only stand there.</summary>
    private bool IsAtWork => isMainSceneEntity && Room != null && shipEntity.IsAlive();

    protected override void OnEnabled() => Run(Watch());

    protected override ModuleEntity CreateModule(Template modulePrefab, QVItem module) => modulePrefab.Make(moduleContainer, active: false).Add<ModuleMainEntity>();

    private IEnumerator<Wait> Watch()
    {
        yield return Wait.Frame;
        while (true)
        {
            if (IsAtWork) Look();
            yield return Wait.Seconds(1);
        }
    }

    private void Look()
    {
        if (Room!.constructing) WatchConstruction();
        else
        {
            WatchProduction();
            SetRoomAnimationFrame();
        }
        TutorialManager.FollowRoom(Room);
        if (RoomDesign?.IsAmmoRoom == true) QVMainRoom?.UpdateManufactureQueue();
        CheckNotifications();
    }
}
