using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVShip
{
    /// <summary>When the last of the rooms that gather gas, minerals or supplies is full; long ago without any.</summary>
    public DateTime CollectorsFullDate => Later.Answer<DateTime>();
}
