/*
 * Holds the items of a Skins element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("Skins")]
public sealed class SkinDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<Skin> skinDesigns = [];
}
