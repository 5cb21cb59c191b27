/*
 * Lists the kinds of redemption codes; GENERAL is the default.
 */
namespace Quorvane.Game;

public enum RedemptionCodeType
{
    GENERAL, CONSUMPTION, MIXIN,
}
