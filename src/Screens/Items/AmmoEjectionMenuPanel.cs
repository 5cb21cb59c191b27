/*
 * Discards stored ammunition and lowers the room's target along with it, in a single request. Open
 * stores the room, item and callback in static state before the panel is opened, and Send reads
 * the room from there.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Throws ammunition away. The room won't rebuild it.</summary>
public sealed partial class AmmoEjectionMenuPanel : EjectionMenuPanel
{
    /// <summary>The room whose target number follows the ejection.</summary>
    [PerSession] public static partial RoomMainEntity? SelectedRoomEntity { get; set; }

    public static void Open(RoomMainEntity room, QVMainItem item, Action closed)
    {
        SelectedRoomEntity = room;
        SelectedQvItem = item;
        // Cleared so that no action from an earlier opening is carried over.
        ejectAction = null;
        closeAction = closed;
        MenuPanelController.OpenMenuPanel(nameof(AmmoEjectionMenuPanel),
            GameController.CurrentSceneController?.GetMenuPanel());
    }

    protected override void Send(QVMainItem item, int remaining)
    {
        // Without a room and its design there is no target to adjust, so the plain ejection is
        // sent.
        if (SelectedRoomEntity.OrNull()?.QVMainRoom is not { RoomDesign: { } design } room)
        {
            base.Send(item, remaining);
            return;
        }
        var targets = room.TargetManufactureItemQueue;
        var queued = ShipManager.Instance.PlayerShip?.GetTotalManufactureQueueCountForItem(item.ItemDesignId,
            design.ItemRank, design.RoomType, design.ManufactureType) ?? 0;
        // Discard is given stock and queue together, as queued units also count towards the
        // target. The targets are put back before their string is read for the request.
        AmmoTargets.Discard(targets, item.ItemDesignId, discardAmount, item.Quantity + queued);
        room.TargetManufactureItemQueue = targets;
        ItemManager.Instance.DeleteAmmo(item.ItemId, remaining, room.RoomId, room.TargetManufactureString,
            (error, items) => DiscardComplete(item.ItemDesign, error, items));
    }
}
