/*
 * Tells whether a purchase concerns VIP; None is the default.
 */
namespace Quorvane.Game;

public enum PurchaseVIPStatus
{
    None, VIP,
}
