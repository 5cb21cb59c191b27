/*
 * Reads a Users element into a list of QVUser records.
 */
namespace Quorvane.Game;

[XmlName("Users")]
public sealed class UserContainer : RecordContainer
{
    [XmlItems] public List<QVUser> users = [];
}
