/*
 * Links one star system to an InfrastructureDesign by id and holds the building's highest level
 * there; the design is looked up at each read.
 */
namespace Quorvane.Game;

public class StarSystemInfrastructureDesign : QVObject
{
    public int StarSystemInfrastructureDesignId { get; set; }
    public int InfrastructureDesignId { get; set; }
    public int StarSystemId { get; set; }
    public int MaxInfrastructureLevel { get; set; } = 1;

    public InfrastructureDesign? InfrastructureDesign => Designs.Find<InfrastructureDesign>(InfrastructureDesignId);
}
