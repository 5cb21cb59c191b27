using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Calls about what rooms hold and produce. Most confirm what the game has already shown; a refusal reloads it.
/// </summary>
public partial class RoomManager
{
    /// <summary>Hears which rooms and items a rearming has changed.</summary>
    public delegate void RearmCompleteDelegate(List<QVMainRoom> returnedRooms, List<QVMainItem> returnedItems);

    public RearmCompleteDelegate? rearmCompleteDelegate;

    /// <summary>
    /// Fills a room for its price. A room that charges by itself is filled at once for premium currency.
    /// </summary>
    public void RefillRoom(QVRoom room)
    {
        var call = Call("/RoomService/Refill2").With("roomId", room.RoomId)
            .Checked(room.RoomId, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Post().Token();
        (RoomPrices.Refill(room) is { } price
                ? call.Costs(price)
                : call.Rushes(RoomPrices.SecondsToRecharge(room, SharedManager.CurrentTime()), Haste.Charges))
            .Send(AlertController.ReloadOnFailure);
    }

    /// <summary>Reports how much was taken out of a room, and when.</summary>
    public void CollectResources(int roomId, int amount, DateTime collectDate) =>
        Call("/RoomService/CollectResources3").With("roomId", roomId).With("amount", amount)
            .With("collectDate", collectDate)
            .With("checksum",
                    $"{collectDate.FormatStringInvariantCulture()}{roomId}{amount}{Configuration.ChecksumKey}".OskwellEncryptString())
            .Post().Token()
            .Read<QVMainItem>("Item", static item => ShipManager.Instance.PlayerShip?.AddItemToShip(item))
            .Send(AlertController.ReloadOnFailure);

    /// <summary>
    /// Empties all rooms of a kind of resource; "None" is every kind. A room may have gathered something that isn't
    /// shown yet: the server says which ones it has emptied.
    /// </summary>
    public void CollectAllResources(string itemType, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/CollectAllResources").With("itemType", itemType)
            .With("collectDate", SharedManager.CurrentTime()).Post().Token()
            .Read<QVUser>("User", UserManager.Instance.TakeBalances)
            .Read<QVMainItem>("Item", static item => ShipManager.Instance.PlayerShip?.AddItemToShip(item))
            .Read<QVMainRoom>("Room", TakeDates)
            // Collecting missiles also brings what is in the crates.
            .Then(itemType is nameof(ItemType.None) or nameof(ItemType.Missile) ? EmptyCrates : null)
            .Send(endAction);

    /// <summary>Empties all crates, even those that aren't shown, as in a room that is being upgraded.</summary>
    private static void EmptyCrates()
    {
        foreach (var room in ShipManager.Instance.PlayerShip?.QVMainRooms ?? []) room.SalvageString = "";
    }

    public void CollectSalvage(int roomId, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/CollectSalvageItems", "CollectSalvageItems").With("roomId", roomId).Post().Token()
            .Read<QVMainItem>("Item", static item => ShipManager.Instance.PlayerShip?.AddItemToShip(item))
            .Send(endAction);

    public void SetRoomPriority(int roomId, int priority, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/SetRoomPriority").With("roomId", roomId).With("priority", priority).Post().Token()
            .Send(endAction);

    public void SetTargetManufactureString(int roomId, string targetItemDesignString,
        Action<QVServerMessage?>? endAction = null) =>
            Call("/RoomService/SetTargetManufactureString").With("roomId", roomId)
                .With("targetItemDesignString", targetItemDesignString).Post().Token().Send(endAction);

    /// <summary>Fills one kind of ammunition up to its targets.</summary>
    public void RebuildAmmo(AmmoCategory ammoCategory, QVSDownloadCompletionHandler? endAction)
    {
        var (rooms, items) = (new List<QVMainRoom>(), new List<QVMainItem>());
        Call("/RoomService/RebuildAmmo3").Shared().With("ammoCategory", ammoCategory)
            .Checked(ammoCategory, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Post().Token()
            .Costs(ShipManager.Instance.PlayerShip is { } ship ? new RearmPlan(ship).Price(ammoCategory) : null)
            .ReadList<QVMainRoom>("Rooms", rooms.AddRange).Read<QVMainItem>("Item", items.Add)
            .Then(() => TakeRefilled(rooms, items))
            .Failed(AlertController.ReloadOnFailure).Send(endAction);
    }

    /// <summary>
    /// Rooms were refilled or their modules repaired. Items come first: the rooms find their modules among them.
    /// </summary>
    public void TakeRefilled(List<QVMainRoom> rooms, IEnumerable<QVItem> items)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        // The server's queues leave out ammunition that it has counted as finished, so that is finished here first.
        ship.FinishAmmunition();
        var newItems = items.Select(ship.AddItemToShip).OfType<QVMainItem>().ToList();
        var newRooms = new List<QVMainRoom>();
        foreach (var room in rooms)
        {
            if (ship.GetRoomByRoomId(room.RoomId) is not QVMainRoom own) continue;
            own.CapacityUsed = room.CapacityUsed;
            own.ModuleItemIdsString = room.ModuleItemIdsString;
            own.ManufactureString = room.ManufactureString;
            own.ManufactureStartDate = room.ManufactureStartDate;
            newRooms.Add(own);
        }
        IHomeScene.Current?.playerShipEntity.OrNull()?.UpdateShipRooms();
        rearmCompleteDelegate?.Invoke(newRooms, newItems);
    }
}
