/*
 * Describes a group of ships in a garrison; StarSystemDetail reads lists of these from JSON,
 * without the looked-up design.
 */
namespace Quorvane.Game;

public class ShipGarrisonInfo
{
    public int ShipId { get; set; }
    public int UserId { get; set; }
    public int ShipDesignId { get; set; }
    public string ShipName { get; set; } = "";
    public int Quantity { get; set; }
    public int PowerScore { get; set; }

    [System.Text.Json.Serialization.JsonIgnore] public ShipDesign? ShipDesign => Designs.Find<ShipDesign>(ShipDesignId);
}
