/*
 * Describes one ship that can be built, with its cost, time and requirements. The ship's design is
 * looked up by id, and the requirements are parsed from their string when asked for.
 */
namespace Quorvane.Game;

/// <summary>A ship that a star system can manufacture.</summary>
public class ShipBuildDesign : QVObject
{
    /// <summary>
    /// Must not become readonly: it is a value type, and calls would then work on a copy.
    /// </summary>
    private Meaning<List<QVRequirementSet>> requirements;

    public int ShipBuildDesignId { get; set; }
    public int ShipId { get; set; } = 1;
    [NotXml] public int? StarSystemId { get; set; }
    public int ShipDesignId { get; set; }
    public int Space { get; set; } = 1;

    /// <summary>The building time in seconds.</summary>
    public int BuildTime { get; set; }
    public string CostString { get; set; } = "";
    public string RequirementString { get; set; } = "";

    public ShipDesign? ShipDesign => Designs.Find<ShipDesign>(ShipDesignId);
    /// <summary>
    /// Passes the current RequirementString at each read, so a changed string is taken into
    /// account.
    /// </summary>
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
}
