namespace Quorvane.Game;

/// <summary>A ship that belongs to the world, not to a player.</summary>
[XmlName("NPCShip")]
public class QVNPCShip : QVObject
{
    private Meaning<List<QVResourceGroup>> stock;

    [OrNoDate] public DateTime AvailabilityStartDate { get; set; }
    [OrNoDate] public DateTime AvailabilityEndDate { get; set; }
    public int Hp { get; set; }
    public int FleetId { get; set; }
    public string StockString { get; set; } = "";

    public List<QVResourceGroup> Stock =>
        stock.Of(StockString, static text => SharedManager.ParseRewardStrings(text).ToList())!;
}
