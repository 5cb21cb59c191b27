/*
 * Narrows a market search for blueprints; All is the default.
 */
namespace Quorvane.Game;

public enum MarketFilterBlueprintType
{
    All, Room, Ship, AI,
}
