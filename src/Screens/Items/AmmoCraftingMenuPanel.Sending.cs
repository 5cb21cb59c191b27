using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The queues travel whole, one request at a time; the newest ones win.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    private bool serverUpdating;
    private (string Queue, string Targets)? nextUpdate;

    private bool IsSending => serverUpdating || canceling;

    public void UpdateMissileQueueToServer()
    {
        if (Room is not { } room) return;
        nextUpdate = (room.ManufactureString, room.TargetManufactureString);
        if (serverUpdating) return;
        serverUpdating = true;
        ammoCraftingMenuRushButton.Interactable = false;
        CheckServerUpdate();
    }

    public void CheckServerUpdate()
    {
        if (nextUpdate is not { } next || Room is not { } room)
        {
            serverUpdating = false;
            ammoCraftingMenuRushButton.Interactable = true;
            return;
        }
        nextUpdate = null;
        RoomManager.Instance.BuyMissile(room.RoomId, next.Queue, next.Targets, room.ManufactureStartDateString, UpdateCraftingComplete);
    }

    /// <summary>A refusal reloads the game, which undoes what was shown early.</summary>
    public void UpdateCraftingComplete(QVServerMessage? error, List<QVMainRoom>? returnedRooms)
    {
        AlertController.HideWaitPanel();
        if (error != null)
            AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true, closeAction: static () => GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.LoadingScene)));
        else if (this.IsAlive()) CheckServerUpdate();
    }
}
