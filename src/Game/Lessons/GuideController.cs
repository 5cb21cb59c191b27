using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Leads the player to a goal with an arrow at the next thing to press.</summary>
public sealed partial class GuideController
{
    private static readonly SessionValue<GuideController> Shared = new(static () => new GuideController());

    private readonly Dictionary<GuideEvent, GuideObject> registeredObjects = [];
    private AchievementDesign? currentAchievementGuide;
    private GuideHandler? currentGuideHandler;
    private GuideCanvas? canvas;

    public static GuideController Instance => Shared.Value;

    /// <summary>The arrow is hidden while the view flies between ship and map.</summary>
    [PerSession] public static partial bool guideDisabled { get; set; }

    /// <summary>What the player should press now.</summary>
    public GuideEvent currentGuideEvent { get; private set; }

    private GuideCanvas Arrow
    {
        get
        {
            if (canvas.OrNull() is { } made) return made;
            canvas = Templates.Current.Get("GuideCanvas").Make<GuideCanvas>();
            World.Current.Keep(canvas.Object);
            return canvas;
        }
    }

    /// <summary>Whether the player's ship allows what an achievement's guide leads to.</summary>
    public static bool CanAchieveGuide(AchievementDesign design) => design.GuideType switch
    {
        GuideType.UpgradeRoom => RoomManager.GetRoomDesignById(design.GuideArgument) is { } room
            && RoomManager.IsRoomUpgradableToLevel(room, design.AchievementGoal),
        GuideType.BuyRoom =>
            RoomManager.GetRoomDesignById(design.GuideArgument) is { } room && RoomManager.IsRoomBuildable(room),
        _ => true,
    };

    public void StartGuide(GuideType type)
    {
        currentAchievementGuide = null;
        currentGuideHandler = new GuideHandler(type);
        ToggleGuideEvent(GuideEvent.None, forceToggle: false);
    }

    /// <summary>Leads to what an achievement asks for.</summary>
    public void StartGuide(AchievementDesign design)
    {
        currentAchievementGuide = design;
        currentGuideHandler = new GuideHandler(design.GuideType);
        if (design.GuideType is GuideType.UpgradeRoom or GuideType.UpgradeCharacter)
            IHomeScene.Current?.playerShipEntity.OrNull()?.AddGuideObjects();
        ToggleGuideEvent(GuideEvent.None, forceToggle: false);
    }

    /// <summary>The player has left what it led to.</summary>
    public void EndGuide()
    {
        currentAchievementGuide = null;
        currentGuideHandler = null;
        currentGuideEvent = GuideEvent.None;
        HideGuide();
    }

    /// <summary>The guide goes on, out of sight.</summary>
    public void HideGuide() => canvas.OrNull()?.ToggleArrow(isShown: false);

    /// <summary>
    /// Called when the player presses something. Only the event that the guide is waiting for counts, unless it is
    /// forced.
    /// </summary>
    public void ToggleGuideEvent(GuideEvent guideEvent, bool forceToggle)
    {
        var counts = forceToggle || guideEvent == GuideEvent.None || guideEvent == currentGuideEvent;
        if (currentGuideHandler == null || !counts) return;
        currentGuideEvent = currentGuideHandler.GetNextEvent(guideEvent);
        HideGuide();
        if (registeredObjects.TryGetValue(currentGuideEvent, out var next)) HandleObjectTarget(next);
    }

    /// <summary>The latest object of a step takes the place of the others.</summary>
    public void RegisterGuideObject(GuideObject thing)
    {
        registeredObjects[thing.GuideEvent] = thing;
        if (currentGuideHandler != null && thing.GuideEvent == currentGuideEvent && !guideDisabled)
            HandleObjectTarget(thing);
    }

    public void DeRegisterGuideObject(GuideObject thing)
    {
        // Another object may already have taken this one's place, and must stay.
        if (registeredObjects.GetValueOrDefault(thing.GuideEvent) == thing) registeredObjects.Remove(thing.GuideEvent);
    }

    /// <summary>Points at something whatever the tutorial does.</summary>
    public void ForceArrowTarget(SceneObject target)
    {
        Arrow.SetArrowTarget(target);
        Arrow.ToggleArrow(isShown: true, force: true);
    }

    /// <summary>The achievement that the player is led to; panels mark what belongs to it when they open.</summary>
    public bool GetCurrentGuideAchievementDesign(
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out AchievementDesign? design)
    {
        design = currentAchievementGuide;
        return design != null;
    }

    /// <summary>Whether this room or crew member is to be improved.</summary>
    public bool LeadsTo(GameEntity? thing)
    {
        if (currentAchievementGuide is not { } goal) return false;
        return thing switch
        {
            RoomEntity room => goal.GuideType == GuideType.UpgradeRoom
                && room.RoomDesign?.RootRoomDesignId == goal.GuideArgument,
            CharacterEntity crew => goal.GuideType == GuideType.UpgradeCharacter
                && crew.Character.CharacterDesignId == goal.GuideArgument,
            _ => false,
        };
    }

    public GuideType GetCurrentGuideType() => currentGuideHandler?.GuideType ?? GuideType.None;

    private void HandleObjectTarget(GuideObject thing)
    {
        if (!thing.IsAlive() || currentAchievementGuide != null && !CanAchieveGuide(currentAchievementGuide)) return;
        Arrow.SetArrowTarget(thing.Object);
        Arrow.ToggleArrow(thing.GuideEvent == currentGuideEvent);
    }
}
