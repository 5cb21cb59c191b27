namespace Quorvane.Game;

/// <summary>A ship with its rooms, crew and items.</summary>
[XmlName("Ship")]
public partial class QVShip : QVObject
{
    public int ShipId { get; set; }
}
