/*
 * Narrows a market search for consumables; All is the default.
 */
namespace Quorvane.Game;

public enum MarketFilterConsumableType
{
    All, SpeedUps, Immunity, Training, Xp, Situation, Other,
}
