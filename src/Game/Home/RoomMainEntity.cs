using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A room of the home scene. Once a second it updates everything that changes with time, always from dates.
/// </summary>
public partial class RoomMainEntity : RoomEntity
{
    private const float SparkleSeconds = 3.5f;
    private const int KindsOfSparks = 5;

    public QVMainRoom? QVMainRoom => Room as QVMainRoom;

    /// <summary>Whether the room works. Rooms of other ships are only shown.</summary>
    private bool IsAtWork => isMainSceneEntity && Room != null && shipEntity.IsAlive();

    /// <summary>Whether a construction or research has ended here that the player hasn't seen yet.</summary>
    private bool hasNews;

    protected override void OnEnabled() => Run(Watch());

    protected override ModuleEntity CreateModule(Template modulePrefab, QVItem module) =>
        modulePrefab.Make(moduleContainer, active: false).Add<ModuleMainEntity>();

    private IEnumerator<Wait> Watch()
    {
        yield return Wait.Frame;
        while (true)
        {
            if (IsAtWork) Look();
            yield return Wait.Seconds(UntilNextLook);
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
        ShowNews();
        TutorialTips.FollowRoom(Room);
        if (RoomDesign?.IsAmmoRoom == true) QVMainRoom?.UpdateManufactureQueue();
        CheckNotifications();
    }

    /// <summary>Lets the room sparkle as crew does at a new level, once no panel covers the ship.</summary>
    private void ShowNews()
    {
        if (!hasNews || MenuPanelController.IsMenuPanelOpen || !AlertController.IsInputAvailable
                || TutorialTips.showingTip)
            return;
        hasNews = false;
        TutorialTips.DelayTips(SparkleSeconds);
        for (var picture = 1; picture <= KindsOfSparks; picture++)
        {
            var sparks = CharacterEntity.Sparks(Object, picture);
            sparks.MaxCount = 12;
            sparks.Rate = 6;
            // Each kind has a part of the room's width, side by side.
            var x = Object.Rect.X + Object.Width * (picture - 0.5f) / KindsOfSparks;
            var y = Object.Rect.Center.Y - 5 + Random.Shared.NextSingle() * 10;
            sparks.Object.Position = Object.ToWorldPoint(new(x, y, 0));
            sparks.Object.GetOrAdd<TimedLife>().lifetime = SparkleSeconds;
        }
    }
}
