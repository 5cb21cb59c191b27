/*
 * Names what a guide leads to, from None (0) to StartGuide (7).
 */
namespace Quorvane.Game;

public enum GuideType
{
    None, BuyRoom, BuyCharacter, UpgradeRoom, UpgradeCharacter, BuyShip, PVP, StartGuide,
}
