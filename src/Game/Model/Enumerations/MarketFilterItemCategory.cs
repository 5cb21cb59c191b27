/*
 * Names the broad market categories, with All as the default.
 */
namespace Quorvane.Game;

public enum MarketFilterItemCategory
{
    All, Equipment, Resources, Consumables, Rewards, Modules, Cosmetics, Blueprints,
}
