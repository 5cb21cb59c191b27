namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class ResearchManager
{
    /// <summary>Loads the research that the device has kept. False if there is none.</summary>
    public bool LoadResearches() => Call("/ResearchService/ListAllResearches")
        .ReadList<QVResearch>("Researches", TakeAll).Kept("Researches").Load();

    /// <summary>The next step of a chain.</summary>
    public static ResearchDesign? GetNextResearchDesign(int id) =>
        GetResearchDesigns().Find(design => design.RequiredResearchDesignId == id);

    public static ResearchDesign? GetHighestResearchDesignOfType(ResearchDesignType type) =>
        GetResearchDesigns().Where(design => design.ResearchDesignType == type).MaxBy(static design => design.Level);

    public static List<QVResearch> GetAllCompletedResearchOfType(ResearchDesignType type) =>
        [.. Completed(design => design.ResearchDesignType == type)];

    public static bool HasAvailableResearch(int currentLabLevel) =>
        GetResearchDesigns().Exists(design => AvailableForResearch(design, currentLabLevel));

    /// <summary>The effect of research on the storage for items.</summary>
    /// <param name="bonusModifier">A factor in percent; 100 without research.</param>
    public static void GetStorageResearchBonuses(out int bonusModifier, out int bonusIncrease)
    {
        bonusModifier = 100
            + (GetHighestCompletedResearchOfType(ResearchDesignType.StorageModifier)?.ResearchDesign!.Argument ?? 0);
        bonusIncrease =
            GetHighestCompletedResearchOfType(ResearchDesignType.StorageIncrease)?.ResearchDesign!.Argument ?? 0;
    }
}
