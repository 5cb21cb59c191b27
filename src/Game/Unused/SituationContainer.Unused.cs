/*
 * Holds the items of a Situations element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("Situations")]
public sealed class SituationContainer : RecordContainer
{
    [XmlItems] public List<Situation> situations = [];
}
