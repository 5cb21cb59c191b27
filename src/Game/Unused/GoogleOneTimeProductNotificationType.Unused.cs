/*
 * Tells a purchase from a cancellation; numbers start at 1, so an unset 0 is neither.
 */
namespace Quorvane.Game;

public enum GoogleOneTimeProductNotificationType
{
    ONE_TIME_PRODUCT_PURCHASED = 1, ONE_TIME_PRODUCT_CANCELED = 2,
}
