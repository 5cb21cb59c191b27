namespace Quorvane.Game;

public partial class GalaxyManager
{
    public static StarSystemDesign? GetStarSystemDesignById(int id) => DesignTables.StarSystems.Find(id);

    /// <summary>The link from one system to another. Some lead in one direction only.</summary>
    public static StarSystemLinkDesign? GetStarSystemLinkDesignByNodes(int from, int to) =>
        DesignTables.StarSystemLinks.All.FirstOrDefault(l => (l.FromStarSystemId, l.ToStarSystemId) == (from, to))
        ?? DesignTables.StarSystemLinks.All.FirstOrDefault(l => l.IsTwoWay
            && (l.FromStarSystemId, l.ToStarSystemId) == (to, from));
}
