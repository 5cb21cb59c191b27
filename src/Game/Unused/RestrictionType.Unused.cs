/*
 * Names kinds of restriction; None is 0 and so what an unset field holds.
 */
namespace Quorvane.Game;

public enum RestrictionType
{
    None, PublicChat, Market, Account, IAP, ToBeReviewed,
}
