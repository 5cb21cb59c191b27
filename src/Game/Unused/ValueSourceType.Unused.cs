/*
 * Tells value sources apart; an unset value is Db, not Invalid.
 */
namespace Quorvane.Game;

public enum ValueSourceType
{
    Db, GoogleSheets, Invalid,
}
