/*
 * Keeps None, the default, apart from Draw, so an unset outcome isn't taken for a tie.
 */
namespace Quorvane.Game;

public enum Outcome
{
    None, Win, Draw, Loss,
}
