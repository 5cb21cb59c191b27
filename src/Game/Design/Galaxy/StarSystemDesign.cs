namespace Quorvane.Game;

/// <summary>A place on the galaxy map.</summary>
[XmlName("StarSystem")]
public partial class StarSystemDesign : QVObject
{
    private Meaning<List<QVRequirementSet>> requirements;

    public int IconSpriteId { get; set; }
    public int StarSystemId { get; set; }
    public string StarSystemTitle { get; set; } = "";
    public string StarSystemDescription { get; set; } = "";
    public int X { get; set; }
    public int Y { get; set; }
    public int Z { get; set; }

    /// <summary>The seconds that a full exploration takes.</summary>
    public int ExplorationDuration { get; set; }
    public string RequirementString { get; set; } = "";

    /// <summary>1 leaves it off the map.</summary>
    public int Flags { get; set; }

    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>The lowest ship level that may travel there; 1 if there is no condition.</summary>
    public int ShipLevel => RequirementSets.SelectMany(static set => set.requirements).OfType<QVRequirement>()
        .Where(static condition => condition.type == RequirementConditionType.ShipLevel)
        .Select(static condition => condition.goal).DefaultIfEmpty(1).Max();

    public bool HasFlags(StarSystemFlags flag) => (Flags & (int)flag) > 0;
}
