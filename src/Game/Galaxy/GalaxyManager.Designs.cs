namespace Quorvane.Game;

public partial class GalaxyManager
{
    public static StarSystemDesign? GetStarSystemDesignById(int id) => DesignTables.StarSystems.Find(id);

    /// <summary>No world has any: what circles a star are its missions.</summary>
    public static List<PlanetDesign> GetPlanetDesignList() => [.. Designs.All<PlanetDesign>()];
    public static PlanetDesign? GetPlanetDesignById(int id) => GetPlanetDesignList().Find(planet => planet.PlanetId == id);

    /// <summary>The way from one system to another; some lead in one direction only.</summary>
    public static StarSystemLinkDesign? GetStarSystemLinkDesignByNodes(int from, int to) =>
        DesignTables.StarSystemLinks.All.FirstOrDefault(l => (l.FromStarSystemId, l.ToStarSystemId) == (from, to))
        ?? DesignTables.StarSystemLinks.All.FirstOrDefault(l => l.IsTwoWay && (l.FromStarSystemId, l.ToStarSystemId) == (to, from));
}
