namespace Quorvane.Game;

/// <summary>A player's progress in exploring a star system.</summary>
[XmlName("UserStarSystem")]
public partial class QVUserStarSystem : QVObject
{
    public int UserStarSystemId { get; set; }
    public int UserId { get; set; }
    public int StarSystemId { get; set; }

    /// <summary>
    /// The explored part from 0 to 100, as it was when the ship last arrived or left; 100 once the player has paid to
    /// finish exploring.
    /// </summary>
    public int ExplorationPercentage { get; set; }
}
