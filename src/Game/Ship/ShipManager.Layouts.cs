using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Arrangements of rooms that the player keeps on the server.</summary>
public partial class ShipManager
{
    /// <summary>By ship design, then by their own ids, in the order in which they came.</summary>
    private readonly Dictionary<int, OrderedDictionary<int, ShipLayout>> shipLayouts = [];

    [PerSession] public static partial bool shipLayoutsDownloaded { get; set; }

    public void DownloadShipLayouts(Action<QVServerMessage?>? end) =>
        Call("/ShipService/ListShipLayouts").LostUnnamed().With("shipId", PlayerShip?.ShipId ?? 0).Token()
            .Retry(times: 1).ReadList<ShipLayout>("ShipLayouts", layouts =>
        {
            shipLayouts.Clear();
            layouts.ForEach(AddShipLayoutToDict);
            shipLayoutsDownloaded = true;
        }).Send(end);

    /// <summary>Puts the saved arrangement on the ship; the game then restarts.</summary>
    public void GetShipLayout(int shipLayoutId, Action<QVServerMessage?>? end) =>
        Call("/ShipService/GetShipLayout2").LostInShort().With("shipLayoutId", shipLayoutId).Token().Send(end);

    /// <param name="shipLayoutId">0 for a new one.</param>
    public void SaveShipLayout(int shipLayoutId, string shipLayoutName, Action<QVServerMessage?>? end) =>
        Call("/ShipService/SaveShipLayout").LostInShort().With("shipLayoutId", shipLayoutId)
            .Field("shipId", PlayerShip?.ShipId ?? 0).Field("shipLayoutName", shipLayoutName)
            .Token().Read<ShipLayout>("ShipLayout", AddShipLayoutToDict).Send(end);

    public void AddShipLayoutToDict(ShipLayout layout)
    {
        if (!shipLayouts.TryGetValue(layout.ShipDesignId, out var own))
        {
            own = [];
            shipLayouts[layout.ShipDesignId] = own;
        }
        own[layout.ShipLayoutId] = layout;
    }

    public List<ShipLayout> GetShipLayoutsForShipDesignId(int shipDesignId) =>
        shipLayouts.TryGetValue(shipDesignId, out var own) ? [.. own.Values] : [];
}
