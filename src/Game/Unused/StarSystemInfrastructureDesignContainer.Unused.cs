/*
 * Holds the items of a StarSystemInfrastructureDesigns element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("StarSystemInfrastructureDesigns")]
public sealed class StarSystemInfrastructureDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<StarSystemInfrastructureDesign> starSystemInfrastructureDesigns = [];
}
