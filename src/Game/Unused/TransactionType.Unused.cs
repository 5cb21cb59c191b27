/*
 * Numbers the kinds of transaction from None, 0, to RegionalAds, 5.
 */
namespace Quorvane.Game;

public enum TransactionType
{
    None, MoPub, Engine, Tapjoy, Admob, RegionalAds,
}
