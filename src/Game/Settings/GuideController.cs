using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The arrow that leads the player to the next button.</summary>
public sealed partial class GuideController
{
    private static readonly SessionValue<GuideController> Shared = new(static () => new GuideController());

    public static GuideController Instance => Shared.Value;

    public void HideGuide() => Later.Answer();

    /// <summary>Whether the player's ship allows what an achievement's guide leads to.</summary>
    public static bool CanAchieveGuide(AchievementDesign design) => design.GuideType switch
    {
        GuideType.UpgradeRoom => RoomManager.GetRoomDesignById(design.GuideArgument) is { } room && RoomManager.IsRoomUpgradableToLevel(room, design.AchievementGoal),
        GuideType.BuyRoom => RoomManager.GetRoomDesignById(design.GuideArgument) is { } room && RoomManager.IsRoomBuildable(room),
        _ => true,
    };

    /// <summary>Leads to what an achievement asks for.</summary>
    public void StartGuide(AchievementDesign design) => Later.Answer();

    /// <summary>The player has left what it led to.</summary>
    public void EndGuide() => Later.Answer();
}
