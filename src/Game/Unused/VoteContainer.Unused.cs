/*
 * Collects Vote records as the items of a Votes element.
 */
namespace Quorvane.Game;

[XmlName("Votes")]
public sealed class VoteContainer : RecordContainer
{
    [XmlItems] public List<Vote> votes = [];
}
