/*
 * Holds QVFriend records under the XML name Friends, starting with none.
 */
namespace Quorvane.Game;

[XmlName("Friends")]
public sealed class FriendContainer : RecordContainer
{
    [XmlItems] public List<QVFriend> friends = [];
}
