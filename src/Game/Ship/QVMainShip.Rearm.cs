namespace Quorvane.Game;

public partial class QVMainShip
{
    public bool IsRearmAvailable() => new RearmPlan(this).HasCost;

    /// <summary>Whether there is something to rearm, or rooms at work that only have to be waited for.</summary>
    public bool IsFullRearmAvailable() => QVMainRooms.Any(IsAtWork) || IsRearmAvailable();

    /// <summary>Builds ammunition, or regains charges.</summary>
    private static bool IsAtWork(QVMainRoom room)
    {
        if (room.RoomStatus != RoomStatus.Normal) return false;
        if (room.ManufactureItemQueue.Count > 0) return true;
        return room.RoomDesign is { ManufactureType: ItemType.Capacity } design
            && Production.Charges(room, SharedManager.CurrentTime()) < design.Capacity;
    }

    public string? RearmObstacle => IsFullRearmAvailable() ? null : "You have nothing to rearm!";

    /// <summary>Whether a room can take one more of it into its queue.</summary>
    public bool AmmoHasManufactureSpace(ItemDesign itemDesign) => MakersOf(itemDesign)
        .Any(room => room.RoomDesign!.ManufactureCapacity - room.ManufactureSpaceUsed >= itemDesign.ItemSpace);

    /// <summary>The rooms that build such ammunition.</summary>
    public IEnumerable<QVMainRoom> MakersOf(ItemDesign ammunition) =>
        QVMainRooms.Where(room => IsWorking(room) && Holds(room.RoomDesign!, ammunition.ItemType, ammunition.Rank));
}
