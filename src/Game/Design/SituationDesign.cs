/*
 * Holds the id of a situation design, 0 until set.
 */
namespace Quorvane.Game;

public partial class SituationDesign : QVObject
{
    public int SituationDesignId { get; set; }
}
