namespace Quorvane.Game;

public partial class MissileDesign : QVObject
{
    public int MissileDesignId { get; set; }
}
