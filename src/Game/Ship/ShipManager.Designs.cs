/*
 * Looks up ship designs by id or by the design they follow from, and finds the largest value of a
 * stat over all designs. Nothing is kept here: each call reads DesignTables.ShipDesigns as it is
 * then. The maxima go through Highest, which takes the stat as a function.
 */
namespace Quorvane.Game;

public partial class ShipManager
{
    public static ShipDesign? GetShipDesignById(int id) => DesignTables.ShipDesigns.Find(id);
    public static List<ShipDesign> GetShipDesignList() => [.. DesignTables.ShipDesigns.All];

    /// <summary>The next step of the chain.</summary>
    public static ShipDesign? GetUpgradeShipDesignFromShipDesignId(int id) =>
        DesignTables.ShipDesigns.All.FirstOrDefault(design => design.RequiredShipDesignId == id);
    /// <summary>
    /// The first match in table order, or null; further designs that name the same id are passed
    /// over.
    /// </summary>
    public static ShipDesign? GetUnlockFromShipDesignFromShipDesignId(int id) =>
        DesignTables.ShipDesigns.All.FirstOrDefault(design => design.UnlockFromShipDesignId == id);

    public static int HighestLevelForShipDesigns => (int)Highest(static design => design.ShipLevel);

    // These are the full scales of the shipyard's bars.
    public static int GetHighestShipDesignMineralCapacity() => (int)Highest(static design => design.MineralCapacity);
    public static int GetHighestShipDesignGasCapacity() => (int)Highest(static design => design.GasCapacity);
    public static int GetHighestShipDesignType1Grids() => (int)Highest(static design => design.TotalType1Grids);
    public static int GetHighestShipDesignType2Grids() => (int)Highest(static design => design.TotalType2Grids);
    public static double GetHighestShipDesignHp() => Highest(static design => design.Hp);
    public static int GetHighestShipDesignAttacks() => (int)Highest(static design => design.Attacks);
    public static int GetHighestShipDesignLives() => (int)Highest(static design => design.Lives);

    /// <summary>
    /// The appended 0 keeps Max from throwing on an empty table and is also the floor: values 3 and
    /// 7 give 7, no designs give 0. Callers that cast to int cut off a fraction.
    /// </summary>
    private static double Highest(Func<ShipDesign, double> value) =>
        DesignTables.ShipDesigns.All.Select(value).Append(0).Max();
}
