/*
 * Holds a list of season designs under the XML name SeasonDesigns.
 */
namespace Quorvane.Game;

[XmlName("SeasonDesigns")]
public sealed class SeasonDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<SeasonDesign> seasonDesigns = [];
}
