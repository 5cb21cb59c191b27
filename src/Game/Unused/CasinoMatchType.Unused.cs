/*
 * Names the game of a casino match; None is the default value.
 */
namespace Quorvane.Game;

public enum CasinoMatchType
{
    None, CasinoWar, Poker, BlackJack,
}
