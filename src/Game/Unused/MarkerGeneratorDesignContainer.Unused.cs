/*
 * Ties the XML name StarSystemMarkerGenerators to a list that starts empty, not null.
 */
namespace Quorvane.Game;

[XmlName("StarSystemMarkerGenerators")]
public sealed class MarkerGeneratorDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<StarSystemMarkerGenerator> markerGeneratorDesigns = [];
}
