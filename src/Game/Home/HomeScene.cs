using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Values that outlive the home scene: how it opens next time, and what was last chosen in it.</summary>
public static partial class HomeScene
{
    public const string Name = nameof(GameSceneName.MainScene);

    [PerSession] public static partial MainSceneState currentMainSceneState { get; set; }

    /// <summary>The next start opens on the map, which uncovers the screen itself.</summary>
    [PerSession] public static partial bool returnToGalaxyView { get; set; }

    /// <summary>The next start opens the shop at its weapons.</summary>
    [PerSession] public static partial bool seeksWeapon { get; set; }

    /// <summary>
    /// The next start opens the panel from which the player went to a battle, or to look at another ship.
    /// </summary>
    [PerSession] public static partial Action? wayBack { get; set; }

    /// <summary>The next start shows the ship at rest.</summary>
    [PerSession] public static partial bool noWarpAnimation { get; set; }

    /// <summary>The next start asks the server for the player's data: a battle or a scan may have changed it.</summary>
    [PerSession] public static partial bool refreshOnReturn { get; set; }

    [PerSession] public static partial bool selectionMenuOpened { get; set; }

    /// <summary>The player drags something, so the camera stands still.</summary>
    [PerSession] public static partial bool mouseDragging { get; set; }

    /// <summary>A room hangs on the pointer until the player has placed it.</summary>
    [PerSession] public static partial bool mouseAttached { get; set; }

    /// <summary>The room that was selected last, even if it isn't any more.</summary>
    [PerSession] public static partial RoomEntity? selectedRoom { get; set; }

    /// <summary>
    /// The number of collected goods that are flying to their
    /// counter. Until they arrive, the counters aren't refreshed.
    /// </summary>
    [PerSession] public static partial int animatingResources { get; set; }

    /// <summary>
    /// Whether items, rooms and crew have changed elsewhere: the inventory then refreshes their list before it opens.
    /// </summary>
    [PerSession] public static partial bool itemInventoryUpdated { get; set; }
    [PerSession] public static partial bool roomInventoryUpdated { get; set; }
    [PerSession] public static partial bool characterInventoryUpdated { get; set; }

    /// <summary>Opens the panel from which the player left, if there is one.</summary>
    public static void GoBack()
    {
        var way = wayBack;
        wayBack = null;
        way?.Invoke();
    }

    /// <summary>Forgets all values, since another player's home opens as a new one.</summary>
    public static void Forget()
    {
        currentMainSceneState = default;
        selectedRoom = null;
        wayBack = null;
        animatingResources = 0;
        returnToGalaxyView = false;
        seeksWeapon = false;
        noWarpAnimation = false;
        refreshOnReturn = false;
        selectionMenuOpened = false;
        mouseDragging = false;
        mouseAttached = false;
        itemInventoryUpdated = false;
        roomInventoryUpdated = false;
        characterInventoryUpdated = false;
        GuideController.Instance.EndGuide();
    }
}
