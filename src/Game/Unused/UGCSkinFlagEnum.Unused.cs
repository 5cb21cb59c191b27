/*
 * Numbers the states of a skin from Draft, 0, to MigratedToDesign, 4.
 */
namespace Quorvane.Game;

public enum UGCSkinFlagEnum
{
    Draft, Review, Approved, Block, MigratedToDesign,
}
