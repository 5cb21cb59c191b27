namespace Quorvane.Game;

/// <summary>An arrangement of rooms that a player saved under a name.</summary>
public class ShipLayout : QVObject
{
    public int ShipLayoutId { get; set; }
    public int ShipId { get; set; }
    public int ShipDesignId { get; set; }
    public string Xml { get; set; } = "";
    public string ShipLayoutName { get; set; } = "";
    public ShipLayoutType ShipLayoutType { get; set; }
    public bool HasLabRoom { get; set; }
}
