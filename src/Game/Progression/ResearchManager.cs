using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Research, and all calls about it.</summary>
public partial class ResearchManager : SingletonManager<ResearchManager>
{
    public static ResearchDesign? GetResearchDesignById(int id) => DesignTables.ResearchDesigns.Find(id);
    public static List<ResearchDesign> GetResearchDesigns() => [.. DesignTables.ResearchDesigns.All];

    /// <summary>The next step of a chain.</summary>
    public static ResearchDesign? GetNextResearchDesign(int id) => DesignTables.ResearchDesigns.All.FirstOrDefault(d => d.RequiredResearchDesignId == id);

    /// <summary>Of the player's completed research of a type the one of the highest level.</summary>
    public static QVResearch? GetHighestCompletedResearchOfType(ResearchDesignType type) =>
        Completed(design => design.ResearchDesignType == type).MaxBy(static research => research.ResearchDesign!.Level);

    /// <summary>How far the player has come in a line of research.</summary>
    public static QVResearch? GetHighestCompletedResearchOfSameRootDesignId(int rootResearchDesignId) =>
        Completed(design => design.RootResearchDesignId == rootResearchDesignId).MaxBy(static research => research.ResearchDesignId);

    /// <summary>The research under way.</summary>
    /// <param name="getFirstResearchIfNull">Also one that isn't.</param>
    public static QVResearch? GetCurrentResearch(bool getFirstResearchIfNull) =>
        Designs.All<QVResearch>().FirstOrDefault(static research => research.ResearchState == ResearchState.Researching) ?? (getFirstResearchIfNull ? Designs.All<QVResearch>().FirstOrDefault() : null);

    /// <summary>How many rooms may be under construction at once.</summary>
    public static int GetMaxConstructionLimit() => Completed(static design => design.ResearchDesignType == ResearchDesignType.ConcurrentConstruction)
        .Select(static research => research.ResearchDesign!.Argument).Append(CurrentPlayer.Instance.IsAtStarbase ? 1 : 2).Max();

    private static IEnumerable<QVResearch> Completed(Predicate<ResearchDesign> wanted) => Designs.All<QVResearch>()
        .Where(research => research.ResearchState == ResearchState.Completed && research.ResearchDesign is { } design && wanted(design));
}
