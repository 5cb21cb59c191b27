/*
 * Holds the items of a UserChallengeLadders element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("UserChallengeLadders")]
public sealed class UserChallengeLadderContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserChallengeLadder> userChallengeLadders = [];
}
