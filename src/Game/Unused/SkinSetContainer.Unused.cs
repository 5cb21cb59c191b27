/*
 * Holds the items of a SkinSets element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("SkinSets")]
public sealed class SkinSetContainer : DesignAbstractContainer
{
    [XmlItems] public List<SkinSet> skinSets = [];
}
