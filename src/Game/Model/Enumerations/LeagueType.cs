/*
 * Tells standard leagues from legendary ones; the default value is Standard.
 */
namespace Quorvane.Game;

public enum LeagueType
{
    Standard, Legendary,
}
