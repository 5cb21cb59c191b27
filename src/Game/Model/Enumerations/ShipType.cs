/*
 * Classifies ships. Both is 3, which equals Player | Alliance, although these aren't flags.
 */
namespace Quorvane.Game;

public enum ShipType
{
    None, Player, Alliance, Both, Template,
}
