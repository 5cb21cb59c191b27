/*
 * Narrows a market search for cosmetics; All is the default.
 */
namespace Quorvane.Game;

public enum MarketFilterCosmeticType
{
    All, Sticker, Room, Ship,
}
