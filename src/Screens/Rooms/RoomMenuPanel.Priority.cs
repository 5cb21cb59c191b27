/*
 * Lets the player step or type the selected room's priority and sends the server the value it
 * settles on. Both ways end in SetPriority, which changes the room at once and restarts a quiet
 * period. RefreshCurrentView, or CloseMenu if the panel closes earlier, then calls
 * UpdateServerPriorityChange. ShowPriority has to run first, because it stores in lastPriority the
 * value that changes are compared with.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Which rooms run first in battle. The server hears of it when the player has stopped changing it.</summary>
public sealed partial class RoomMenuPanel
{
    public const int MAX_ROOM_PRIORITY = QVRoom.MaxPriority;
    private const double QuietSeconds = 1;

    public SceneObject roomMenuSelectedRoomPriorityPanel = null!;
    public InputField roomMenuSelectedRoomPriorityInputField = null!;

    private int lastPriority;
    private double quietSince;
    private bool isPending;

    public void RoomPriorityInfoButtonClicked() => Explain("Room Priority",
        "This value determines the order that this room will run in battle compared to other rooms. A lower value indicates higher priority.");

    public void ChangeRoomPriority(int change)
    {
        // A priority of 0 is shown as 1 and counts as 1 here, so one step up from it gives 2.
        if (Room is { } room) SetPriority(room, Math.Max(1, room.Priority) + change);
    }

    /// <summary>Takes a priority that the player has typed.</summary>
    public void PriorityInputChanged()
    {
        if (Room is not { } room) return;
        // Text that is no whole number, or too large for an int, keeps the present priority, which
        // SetPriority writes back into the field.
        SetPriority(room, int.TryParse(roomMenuSelectedRoomPriorityInputField.Text, NumberStyles.AllowLeadingSign,
                CultureInfo.InvariantCulture, out var typed)
            ? typed
            : room.Priority);
    }

    public override void RefreshCurrentView()
    {
        // Each change moves quietSince on, so a run of quick presses goes out as one call.
        if (isPending && Clock.Current.RealNow - quietSince >= QuietSeconds) UpdateServerPriorityChange();
    }

    private void ShowPriority(QVRoom room, RoomDesign design)
    {
        lastPriority = room.Priority;
        roomMenuSelectedRoomPriorityPanel.Active = design.IsBattleRoom
            && ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.RoomPriority) != null;
        UpdateInputFieldText(room);
    }

    private void UpdateInputFieldText(QVRoom room) =>
        roomMenuSelectedRoomPriorityInputField.SetSilently(
            Math.Clamp(room.Priority, 1, MAX_ROOM_PRIORITY).ToString(CultureInfo.InvariantCulture));

    private void SetPriority(QVRoom room, int priority)
    {
        if (UserManager.RequirePermission(static may => may.canEditAI))
            room.Priority = Math.Clamp(priority, 1, MAX_ROOM_PRIORITY);
        // Runs without the permission too, so that a refused entry gives way to the room's own
        // value.
        UpdateInputFieldText(room);
        isPending = true;
        quietSince = Clock.Current.RealNow;
    }

    private void UpdateServerPriorityChange()
    {
        if (!isPending || Room is not { } room) return;
        isPending = false;
        // A change from 3 to 4 and back to 3 ends here without a call.
        if (room.Priority == lastPriority) return;
        lastPriority = room.Priority;
        RoomManager.Instance.SetRoomPriority(room.RoomId, room.Priority, static error =>
        {
            if (error != null) AlertController.ShowRefusal(error);
        });
    }
}
