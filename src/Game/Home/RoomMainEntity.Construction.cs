using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The scaffold, countdown and end of a construction.</summary>
public partial class RoomMainEntity
{
    /// <summary>
    /// The seconds until a countdown's next number. It changes when its own second is over, so that it shows the same
    /// as the bar of the selected room.
    /// </summary>
    private double UntilNextLook =>
        Room is { constructing: true, ConstructionTimeRemaining: > 0 and var left } ? left - Math.Ceiling(left) + 1 : 1;

    public void StartRoomConstructionTimer()
    {
        if (!timerText.IsAlive() || !IsAtWork) return;
        timerText.Active = true;
        // A new room has no id before it is paid for, so there can be no reminder of it.
        if (!Room!.Locked) RoomManager.RemindOfConstruction(Room);
        if (Room.constructing) WatchConstruction();
    }

    public void StopRoomConstructionTimer()
    {
        if (timerText.IsAlive()) timerText.Active = false;
        if (IsAtWork) RoomManager.RemindOfConstruction(Room!);
    }

    /// <summary>
    /// Ends a construction. The room becomes what was planned; after a cancelled upgrade it is as before.
    /// </summary>
    public void ConstructionFinished(bool canceled)
    {
        if (QVMainRoom is not { } room || shipEntity.OrNull() is not { } ship) return;
        SoundManager.Instance.PlaySound("constructionComplete.ogg");
        var now = SharedManager.CurrentTime();
        if (canceled) room.CancelConstruction(now);
        // A room that the server sent as finished is already working.
        else if (room.HasConstruction) room.FinishConstruction(now);
        if (room.RoomDesign is not { } design) return;
        RoomManager.ReplaceRoomNew(ship.QVShip, this, design, constructing: false, isMainSceneEntity,
            room.CurrentSkinId);
        GameController.CurrentUIManager?.UpdateUI();
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
        foreach (var step in (TutorialStep[])[TutorialStep.WaitConstruction, TutorialStep.WaitBedroomUpgrade])
            TutorialManager.StepComplete(step);
        if (canceled) return;
        hasNews = true;
        ShowNews();
        if (design.RootRoomDesignId == TutorialManager.CommandCenter) TutorialManager.StartAITutorial();
    }

    private void WatchConstruction()
    {
        var remaining = Room!.ConstructionTimeRemaining;
        if (remaining <= 0)
        {
            // A locked room is waiting for the server, which ends the construction or hears of it only now.
            if (Room.Locked) return;
            StopRoomConstructionTimer();
            ConstructionFinished(canceled: false);
            return;
        }
        if (timerText.OrNull()?.Get<Label>() is { } label)
            label.Text = SharedManager.ConvertTimeToString((int)Math.Ceiling(remaining));
    }
}
