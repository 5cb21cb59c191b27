/*
 * Holds the items of a StarSystemDetails element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("StarSystemDetails")]
public sealed class StarSystemDetailContainer : RecordContainer
{
    [XmlItems] public List<StarSystemDetail> starSystemDetails = [];
}
