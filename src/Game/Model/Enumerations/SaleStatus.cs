/*
 * Lists the states of a sale, including two that are pending.
 */
namespace Quorvane.Game;

public enum SaleStatus
{
    Unknown, Listed, Sold, Expired, PurchasePending, ExpiryPending,
}
