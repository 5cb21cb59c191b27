namespace Quorvane.Game;

public partial class ShipManager
{
    public static ShipDesign? GetShipDesignById(int id) => DesignTables.ShipDesigns.Find(id);
}
