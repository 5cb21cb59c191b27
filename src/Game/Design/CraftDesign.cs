namespace Quorvane.Game;

public partial class CraftDesign : QVObject
{
    public int CraftDesignId { get; set; }
}
