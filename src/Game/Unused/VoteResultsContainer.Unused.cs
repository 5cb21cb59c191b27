/*
 * Collects VoteResult records as the items of a VoteResults element.
 */
namespace Quorvane.Game;

[XmlName("VoteResults")]
public sealed class VoteResultsContainer : RecordContainer
{
    [XmlItems] public List<VoteResult> voteResults = [];
}
