/*
 * Tells how far a casino match is; None is the default value.
 */
namespace Quorvane.Game;

public enum CasinoMatchStatus
{
    None, Playing, Finalised,
}
