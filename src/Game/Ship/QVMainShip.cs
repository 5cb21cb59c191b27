using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's own ship.</summary>
[XmlName("Ship")]
public partial class QVMainShip : QVShip
{
    /// <summary>Puts an item aboard; one that is there already takes the new total.</summary>
    public void AddItemToShip(QVItem item) => Later.Answer();
}
