namespace Quorvane.Game;

/// <summary>Why a saved layout can't be put on the ship, and why no more crew can be borrowed.</summary>
public partial class QVMainShip
{
    /// <summary>Why a saved layout can't be put on the ship now; null if it can.</summary>
    public string? LayoutObstacle(DateTime now)
    {
        if (UpgradeShipDesignId != 0) return "Ship is currently under construction.";
        if (QVMainCharacters.Any(static crew => !crew.IsAvailable))
            return "You have crew on this ship that are currently unavailable due to Prestige merging. Try again when the merge is complete.";
        if (QVMainCharacters.Any(crew => crew.TrainingEndDate > now))
            return "You have crew on this ship that are currently training. Try again when the training is complete.";
        return QVMainRooms.Any(static room => room.ConstructionTimeRemaining > 0)
            ? "You have rooms currently under construction. Try again when the construction is complete."
            : null;
    }

    /// <summary>Why the fleet can't lend the player any more crew.</summary>
    public string? BorrowObstacle
    {
        get
        {
            var guests = QVMainCharacters.Count(static member =>
                member is { IsBorrowedCrew: true, DeploymentExpired: false });
            var places = QVMainRooms
                .Where(static room => room is { RoomType: RoomType.Council, RoomStatus: RoomStatus.Normal })
                .Sum(static room => room.RoomDesign!.Capacity);
            return guests < places
                ? null
                : "You can't borrow anymore Crew from your Fleet as you have reached maximum capacity for this room!";
        }
    }
}
