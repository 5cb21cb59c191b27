/*
 * Holds a ship design's id and level, both 0 until set.
 */
namespace Quorvane.Game;

public partial class ShipDesign : QVObject
{
    public int ShipDesignId { get; set; }
    public int ShipLevel { get; set; }
}
