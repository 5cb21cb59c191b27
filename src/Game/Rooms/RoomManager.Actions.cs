/*
 * Sends the player's edits of room rules to the server and hands the outcome back through
 * callbacks. Creating and pasting read rules from the reply and pass them on through `take`;
 * editing, moving and deleting read none, so the caller brings a `change` that updates the game's
 * record. Only the download writes into the ship's rooms here. An end callback that gets null as
 * its message has been told of success.
 */
namespace Quorvane.Game;

/// <summary>
/// Calls about the rules by which rooms act on their own. The record changes once the server has agreed, even if the
/// panel is gone by then.
/// </summary>
public partial class RoomManager
{
    /// <summary>Adds the rules that the ship's rooms lack; those that they hold stay as they are.</summary>
    public void DownloadRoomActions(DownloadDelegate? del, int shipId) =>
        Call("/RoomService/ListAllRoomActionsOfShip", "ListAllRoomActionsOfShip").With("shipId", shipId).Token()
            .Read<QVRoomAction>("RoomAction", static rule =>
            {
                // Without a player ship the list is empty and the rule is dropped.
                var rooms = ShipManager.Instance.PlayerShip?.Rooms.Where(room => room.RoomId == rule.RoomId) ?? [];
                // The test for a held rule is part of the search. If room 3 already holds rule 7,
                // no room matches, the result is null and nothing is added, so a repeated download
                // makes no duplicates.
                rooms.FirstOrDefault(room => !room.RoomActions.Exists(held => held.RoomActionId == rule.RoomActionId))
                    ?.RoomActions.Add(rule);
            }).Send(del);

    public void CreateRoomAction(int roomId, int roomActionIndex, int actionTypeId, int conditionTypeId,
        Action<QVServerMessage?, QVRoomAction?>? endAction, Action<QVRoomAction>? take = null)
    {
        // Shared by both callbacks below: the reader fills it, the end callback passes it on. It
        // stays null if no rule was read.
        QVRoomAction? made = null;
        Call("/RoomService/CreateRoomAction").With("roomId", roomId).With("roomActionIndex", roomActionIndex)
            .With("actionTypeId", actionTypeId).With("conditionTypeId", conditionTypeId).Post().Token()
            .Read<QVRoomAction>("RoomAction", rule =>
            {
                made = rule;
                take?.Invoke(rule);
            })
            .Send(message => endAction?.Invoke(message, made));
    }

    /// <summary>
    /// Neither the room nor the rule's place is sent, only its two types.
    /// </summary>
    public void EditRoomAction(int roomActionId, int actionTypeId, int conditionTypeId,
        Action<QVServerMessage?>? endAction, Action? change = null) =>
            Call("/RoomService/EditRoomAction").With("roomActionId", roomActionId).With("actionTypeId", actionTypeId)
                .With("conditionTypeId", conditionTypeId).Post().Token().Then(change).Send(endAction);

    public void MoveRoomAction(int roomActionId, int newIndex, Action<QVServerMessage?>? endAction,
        Action? change = null) =>
            Call("/RoomService/MoveRoomAction").With("roomActionId", roomActionId).With("newIndex", newIndex).Post()
                .Token().Then(change).Send(endAction);

    public void DeleteRoomAction(int roomActionId, Action<QVServerMessage?>? endAction, Action? change = null) =>
        Call("/RoomService/DeleteRoomAction").With("roomActionId", roomActionId).Post().Token().Then(change)
            .Send(endAction);

    /// <summary>
    /// Takes a room's id, unlike DeleteRoomAction, which takes a rule's.
    /// </summary>
    public void DeleteAllRoomActions(int roomId, Action<QVServerMessage?>? endAction, Action? change = null) =>
        Call("/RoomService/DeleteRoomActions").With("roomId", roomId).Post().Token().Then(change).Send(endAction);

    /// <summary>Copies the rules of one room to another, whose new list comes back.</summary>
    public void PasteRoomActions(int roomId, int toRoomId, Action<QVServerMessage?, List<QVRoomAction>?>? endAction,
        Action<List<QVRoomAction>>? take = null)
    {
        // Gathers the rules one by one, so that `take` gets the whole list in a single call. On
        // success without rules both callbacks get an empty list; on failure `endAction` gets null
        // instead.
        var copied = new List<QVRoomAction>();
        Call("/RoomService/CopyRoomActions").With("roomId", roomId).With("toRoomId", toRoomId).Post().Token()
            .Read<QVRoomAction>("RoomAction", copied.Add).Then(() => take?.Invoke(copied))
            .Send(message => endAction?.Invoke(message, message == null ? copied : null));
    }
}
