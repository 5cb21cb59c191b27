/*
 * Loads the rules of crew members and sends the player's changes to them. The download attaches
 * each rule to its owner in the local crew, so the crew must be loaded first. The editing methods
 * leave the records alone and take two callbacks instead: change or take updates the records from
 * within the reply's handling, and endAction reports the outcome through Send.
 */
using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>
/// The rules by which crew members act on their own. The record changes once the server has agreed, even if the panel
/// is gone by then.
/// </summary>
public partial class CharacterManager
{
    /// <summary>
    /// The flag is set from the root of the reply and not per rule, so a ship without any rules
    /// also counts as downloaded.
    /// </summary>
    public void DownloadCharacterActions(SimpleManager.DownloadDelegate? done, int shipId) =>
        Call("/CharacterService/ListCharacterActionsByShipId", "ListCharacterActionsByShipId").With("shipId", shipId)
            .Token()
            .Read<QVCharacterAction>("CharacterAction", rule =>
            {
                // A rule whose owner is not known is skipped, and so is one that the owner already
                // holds, which makes repeated downloads harmless. If 3 and 4 are held and the
                // reply has 4 and 5, only 5 is added and the held 4 stays as it was.
                if (GetCharacterByID(rule.CharacterId) is { } owner
                    && !owner.CharacterActions.Exists(held => held.CharacterActionId == rule.CharacterActionId))
                    owner.CharacterActions.Add(rule);
            })
            .Root(static _ => downloaded = true).Send(done);

    public void CreateCharacterAction(int characterId, int characterActionIndex, int actionTypeId, int conditionTypeId,
        Action<QVServerMessage?, QVCharacterAction?>? endAction, Action<QVCharacterAction>? take = null)
    {
        // If the request succeeds but no rule came back, this is still null and the callback gets
        // the unknown-error message. A null message therefore guarantees a rule.
        QVCharacterAction? made = null;
        Call("/CharacterService/CreateCharacterAction").With("characterId", characterId)
            .With("characterActionIndex", characterActionIndex)
            .With("actionTypeId", actionTypeId).With("conditionTypeId", conditionTypeId).Token().Post()
            .Read<QVCharacterAction>("CharacterAction", rule =>
            {
                made = rule;
                take?.Invoke(rule);
            })
            .Send(failure => endAction?.Invoke(
                failure ?? (made == null ? new QVServerMessage(QVServerMessage.Unknown.Translate()) : null), made));
    }

    /// <summary>
    /// The new values are not written to any record here; change has to do that, and may be null if
    /// there is nothing to update.
    /// </summary>
    public void EditCharacterAction(int characterActionId, int actionTypeId, int conditionTypeId,
        Action<QVServerMessage?>? endAction, Action? change = null) =>
            Rule("/CharacterService/EditCharacterAction", characterActionId).With("actionTypeId", actionTypeId)
                .With("conditionTypeId", conditionTypeId).Token().Post().Then(change).Send(endAction);

    /// <summary>
    /// Only the moved rule's new index is sent. Renumbering the local rules is left to change.
    /// </summary>
    public void MoveCharacterAction(int characterActionId, int newIndex, Action<QVServerMessage?>? endAction,
        Action? change = null) =>
            Rule("/CharacterService/MoveCharacterAction", characterActionId).With("newIndex", newIndex).Token().Post()
                .Then(change).Send(endAction);

    public void DeleteCharacterAction(int characterActionId, Action<QVServerMessage?>? endAction,
        Action? change = null) =>
            Rule("/CharacterService/DeleteCharacterAction", characterActionId).Token().Post().Then(change)
                .Send(endAction);

    /// <summary>
    /// Goes through Named, which already adds the token and the post, unlike Rule.
    /// </summary>
    public void DeleteAllCharacterActions(int characterId, Action<QVServerMessage?>? endAction,
        Action? change = null) =>
            Named("/CharacterService/DeleteCharacterActions", characterId).Then(change).Send(endAction);

    /// <summary>Replaces the second crew member's rules with the first one's.</summary>
    public void PasteCharacterActions(int characterId, int toCharacterId,
        Action<QVServerMessage?, List<QVCharacterAction>?>? endAction, Action<List<QVCharacterAction>>? take = null)
    {
        // Collects the rules one by one, so take runs once with the whole list. If the first
        // member has no rules the list is empty, not null, and take must then clear the second
        // one's rules. Both callbacks get this same list object.
        var pasted = new List<QVCharacterAction>();
        Call("/CharacterService/CopyCharacterActions").With("characterId", characterId)
            .With("toCharacterId", toCharacterId).Token().Post()
            .Read<QVCharacterAction>("CharacterAction", pasted.Add).Then(() => take?.Invoke(pasted))
            .Send(failure => endAction?.Invoke(failure, failure == null ? pasted : null));
    }

    /// <summary>
    /// Adds neither token nor post; callers do so after their own parameters. The action is the
    /// calling method's name.
    /// </summary>
    private ServerCall Rule(string path, int characterActionId, [CallerMemberName] string action = "") =>
        Call(path, action).With("characterActionId", characterActionId);
}
