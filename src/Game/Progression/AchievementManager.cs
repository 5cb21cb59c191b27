namespace Quorvane.Game;

/// <summary>
/// Long goals in steps. The player has a record for each step that was opened. The server uses the same methods.
/// </summary>
public sealed partial class AchievementManager : SingletonManager<AchievementManager>
{
    /// <summary>
    /// The achievement to which the arrow leads during the lessons, even if it has no guide of its own.
    /// </summary>
    private const int FirstGuided = 4;

    public static List<AchievementDesign> GetAchievementDesignList() => [.. DesignTables.AchievementDesigns.All];
    public static List<QVAchievement> GetAchievementList() => [.. Designs.All<QVAchievement>()];
    public static QVAchievement? GetAchievementWithAchievementDesignId(int designId) =>
        Designs.Find<QVAchievement>(designId);
    public static List<AchievementDesign> GetRootAchievementDesigns() =>
        GetAchievementDesignList().FindAll(static design => design.ParentAchievementDesignId == 0);

    public static AchievementDesign? GetNextAchievementDesign(int designId) =>
        DesignTables.AchievementDesigns.All.Where(design => design.ParentAchievementDesignId == designId)
            .MinBy(static design => design.AchievementDesignId);

    /// <summary>
    /// The present step of each chain: the first that isn't collected, otherwise the last. Chains that were never
    /// advanced come first.
    /// </summary>
    public static List<AchievementDesign> GetLowestAchievementDesigns() =>
        [.. GetRootAchievementDesigns().Select(static root => (Root: root, Step: StepOf(root)))
            .OrderBy(static chain => chain.Root != chain.Step).Select(static chain => chain.Step)];

    /// <summary>The achievements that are shown. Hidden ones appear once they are reached.</summary>
    public static List<QVAchievement> GetAvailableAchievements() =>
        [.. GetLowestAchievementDesigns()
            .Select(static design => GetAchievementWithAchievementDesignId(design.AchievementDesignId))
            .OfType<QVAchievement>().Where(static record => !record.AchievementDesign!.IsHidden || record.IsReached)];

    /// <summary>The number of achievements that are reached and whose rewards can be collected.</summary>
    public static int GetNumberOfCollectableAchievements() =>
        GetAvailableAchievements().Count(static record => record.IsCollectable);

    /// <summary>The achievements that the player can work on now. Those that can be collected come first.</summary>
    public static List<QVAchievement> GetAvailableAchievableAchievements() =>
        SortAchievementsByOrderIndex(GetAvailableAchievements().Where(static record =>
            GuideController.CanAchieveGuide(record.AchievementDesign!) || record.IsReached), sortByCompletion: true);

    /// <summary>The achievement to which the guide's arrow leads; null if there is none.</summary>
    public static QVAchievement? GetNextGuidedAchievement()
    {
        var first = UserManager.stationLogin ? null : GetAvailableAchievableAchievements().FirstOrDefault();
        return first?.AchievementDesign is { } design && (design.GuideType != GuideType.None
                || TutorialManager.tutorialing && design.AchievementDesignId == FirstGuided)
            ? first
            : null;
    }

    public static List<QVAchievement> SortAchievementsByOrderIndex(IEnumerable<QVAchievement> achievements,
        bool sortByCompletion) =>
            [.. achievements.OrderBy(record => sortByCompletion && !record.IsCollectable)
                .ThenBy(record => sortByCompletion && record.Collected)
                .ThenBy(static record => record.AchievementDesign?.OrderIndex)];

    private static AchievementDesign StepOf(AchievementDesign root) =>
        Chain.From(root,
            static step => GetAchievementWithAchievementDesignId(step.AchievementDesignId)?.Collected == true
                ? GetNextAchievementDesign(step.AchievementDesignId)
                : null).Last();
}
