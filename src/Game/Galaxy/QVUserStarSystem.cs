namespace Quorvane.Game;

/// <summary>How far a player has explored a star system.</summary>
[XmlName("UserStarSystem")]
public partial class QVUserStarSystem : QVObject
{
    public int UserStarSystemId { get; set; }
    public int UserId { get; set; }
    public int StarSystemId { get; set; }

    /// <summary>0 to 100, as it was when the ship last arrived or left.</summary>
    public int ExplorationPercentage { get; set; }
}
