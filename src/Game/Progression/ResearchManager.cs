namespace Quorvane.Game;

/// <summary>Research, and all calls about it.</summary>
public partial class ResearchManager : SingletonManager<ResearchManager>
{
    public static ResearchDesign? GetResearchDesignById(int id) => DesignTables.ResearchDesigns.Find(id);
    public static List<ResearchDesign> GetResearchDesigns() => [.. DesignTables.ResearchDesigns.All];

    /// <summary>The next step of a chain.</summary>
    public static ResearchDesign? GetNextResearchDesign(int id) => DesignTables.ResearchDesigns.All.FirstOrDefault(d => d.RequiredResearchDesignId == id);

    /// <summary>The furthest that the player has completed of a kind.</summary>
    public static QVResearch? GetHighestCompletedResearchOfType(ResearchDesignType type) => Designs.All<QVResearch>()
        .Where(research => research.ResearchState == ResearchState.Completed && research.ResearchDesign?.ResearchDesignType == type)
        .MaxBy(static research => research.ResearchDesign!.Level);

    /// <summary>What that research is worth; 0 without one.</summary>
    public static int ArgumentOf(ResearchDesignType type) => GetHighestCompletedResearchOfType(type)?.ResearchDesign!.Argument ?? 0;
}
