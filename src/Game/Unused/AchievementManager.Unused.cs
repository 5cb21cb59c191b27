namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class AchievementManager
{
    public void ParseAchievement(string xml) => Take(QVObject.Deserialize<QVAchievement>(xml));

    /// <summary>Loads the achievements that the device has kept. False if there are none.</summary>
    public bool LoadAchievements() => Call("/AchievementService/ListAchievementsOfAUser").Kept("Achievements").Load();

    public static AchievementDesign? GetAchievementDesignById(int id) => DesignTables.AchievementDesigns.Find(id);

    /// <summary>One record for each chain, the open ones first.</summary>
    public static List<QVAchievement> GetActiveAchievements() =>
    [
        .. GetAchievementList().OrderBy(static record => record.AchievementDesignId)
            .GroupBy(static record => record.AchievementDesign?.RootAchievementDesignId)
            .Select(static chain => chain.FirstOrDefault(static record => !record.Collected) ?? chain.Last())
            .OrderBy(static record => record.Collected).ThenBy(static record => record.AchievementDesign?.OrderIndex),
    ];

    public static List<AchievementDesign> SortAchievementDesignsByOrderIndex(IEnumerable<AchievementDesign> designs,
        bool sortByGuideType) =>
            [.. designs.OrderBy(design => sortByGuideType && design.GuideType == GuideType.None)
                .ThenBy(static design => design.OrderIndex)];
}
