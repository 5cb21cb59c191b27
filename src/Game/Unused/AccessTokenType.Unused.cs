/*
 * Tells two kinds of token apart; ACCESS is 0 and so the default.
 */
namespace Quorvane.Game;

public enum AccessTokenType
{
    ACCESS, PUBLIC,
}
