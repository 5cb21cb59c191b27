namespace Quorvane.Game;

/// <summary>Research, and all calls about it.</summary>
public partial class ResearchManager : SingletonManager<ResearchManager>
{
    public static ResearchDesign? GetResearchDesignById(int id) => DesignTables.ResearchDesigns.Find(id);
    public static List<ResearchDesign> GetResearchDesigns() => [.. DesignTables.ResearchDesigns.All];

    /// <summary>The next step of a chain.</summary>
    public static ResearchDesign? GetNextResearchDesign(int id) => DesignTables.ResearchDesigns.All.FirstOrDefault(d => d.RequiredResearchDesignId == id);
}
