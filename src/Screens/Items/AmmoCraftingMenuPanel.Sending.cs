using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Sends the queues whole, one request at a time; the newest ones win.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    private bool serverUpdating, hasUnsentChanges;

    private bool IsSending => serverUpdating || canceling;

    public void UpdateMissileQueueToServer()
    {
        if (Room == null) return;
        hasUnsentChanges = true;
        if (serverUpdating) return;
        serverUpdating = true;
        ammoCraftingMenuRushButton.Interactable = false;
        CheckServerUpdate();
    }

    /// <summary>
    /// Sends the room as it is now: something may have been finished while the last answer was on its way.
    /// </summary>
    public void CheckServerUpdate()
    {
        if (!hasUnsentChanges || Room is not { } room)
        {
            serverUpdating = false;
            ammoCraftingMenuRushButton.Interactable = true;
            return;
        }
        hasUnsentChanges = false;
        RoomManager.Instance.BuyMissile(room.RoomId, room.ManufactureString, room.TargetManufactureString,
            room.ManufactureStartDateString, UpdateCraftingComplete);
    }

    /// <summary>A refusal reloads the game, which undoes what was shown early.</summary>
    public void UpdateCraftingComplete(QVServerMessage? error, List<QVMainRoom>? returnedRooms)
    {
        AlertController.HideWaitPanel();
        if (error != null) AlertController.ShowReloadAlert(error.Message);
        else if (this.IsAlive()) CheckServerUpdate();
    }
}
