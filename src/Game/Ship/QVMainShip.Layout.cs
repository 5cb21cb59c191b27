namespace Quorvane.Game;

public partial class QVMainShip
{
    /// <summary>What speaks against putting a saved layout on the ship now; none when nothing does.</summary>
    public string? LayoutObstacle(DateTime now) => UpgradeShipDesignId != 0 ? "Ship is currently under construction."
        : QVMainCharacters.Any(static crew => !crew.IsAvailable)
            ? "You have crew on this ship that are currently unavailable due to Prestige merging. Try again when the merge is complete."
        : QVMainCharacters.Any(crew => crew.TrainingEndDate > now)
            ? "You have crew on this ship that are currently training. Try again when the training is complete."
        : QVMainRooms.Any(static room => room.ConstructionTimeRemaining > 0)
            ? "You have rooms currently under construction. Try again when the construction is complete."
        : null;

    /// <summary>Why the fleet can't lend the player any more crew.</summary>
    public string? BorrowObstacle =>
        QVMainCharacters.Count(static guest => guest is { IsBorrowedCrew: true, DeploymentExpired: false })
            < QVMainRooms.Where(static room => room is { RoomType: RoomType.Council, RoomStatus: RoomStatus.Normal })
                    .Sum(static room => room.RoomDesign!.Capacity)
                ? null
            : "You can't borrow anymore Crew from your Fleet as you have reached maximum capacity for this room!";
}
