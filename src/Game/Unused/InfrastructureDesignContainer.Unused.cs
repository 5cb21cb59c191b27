/*
 * Ties the XML name InfrastructureDesigns to a list that starts empty, not null.
 */
namespace Quorvane.Game;

[XmlName("InfrastructureDesigns")]
public sealed class InfrastructureDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<InfrastructureDesign> infrastructureDesigns = [];
}
