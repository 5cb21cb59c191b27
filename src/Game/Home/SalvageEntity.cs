using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crate with the salvage of a room.</summary>
public partial class SalvageEntity : Component
{
    [NotCopied] public RoomMainEntity? room { get; set; }

    /// <summary>
    /// Opens the crate, and the goods fly out. Only with <paramref name="updateItems"/> are they added to the stock,
    /// here and on the server.
    /// </summary>
    public void CollectSalvage(bool updateItems)
    {
        if (room.OrNull() is not { QVMainRoom: { } record } owner || record.SalvageItems is not { Count: > 0 } goods)
            return;
        SoundManager.Instance.PlaySound("collect.ogg");
        record.SalvageString = "";
        owner.resourceObject = null;
        Get<ItemMainEntity>()!.FlyAway();
        if (!updateItems) return;
        foreach (var good in goods.Where(static good => good.resourceType == CurrencyType.Item))
        {
            // The server has made the stack with the crate, so it only grows here.
            if (ShipManager.Instance.PlayerShip?.GetItemByItemDesignId(good.resourceId) is { } stack)
                stack.Quantity += good.quantity;
        }
        RoomManager.Instance.CollectSalvage(record.RoomId, static error =>
        {
            if (error != null) AlertController.ShowReloadAlert(error.Message);
            else GameController.CurrentUIManager?.UpdateAllResourcePanels();
        });
    }
}
