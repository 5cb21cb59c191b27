namespace Quorvane.Game;

public partial class QVMainShip
{
    /// <summary>What speaks against putting a saved layout on the ship now; none when nothing does.</summary>
    public string? LayoutObstacle(DateTime now) => UpgradeShipDesignId != 0 ? "Ship is currently under construction."
        : QVMainCharacters.Any(static crew => !crew.IsAvailable)
            ? "You have crew on this ship that are currently unavailable due to Prestige merging. Try again when the merge is complete."
        : QVMainCharacters.Any(crew => crew.TrainingEndDate > now) ? "You have crew on this ship that are currently training. Try again when the training is complete."
        : QVMainRooms.Any(static room => room.ConstructionTimeRemaining > 0) ? "You have rooms currently under construction. Try again when the construction is complete."
        : null;
}
