namespace Quorvane.Game;

/// <summary>A fleet of players.</summary>
[XmlName("Alliance")]
public partial class QVAlliance : QVObject
{
    public int AllianceId { get; set; }
    public string AllianceName { get; set; } = "";
    public int AllianceSpriteId { get; set; }
    public int DivisionDesignId { get; set; }
    public int Score { get; set; }
    public int Credits { get; set; }

    /// <summary>Who logs in for the fleet's starbase; 0 while it has none.</summary>
    public int AllianceShipUserId { get; set; }
}
