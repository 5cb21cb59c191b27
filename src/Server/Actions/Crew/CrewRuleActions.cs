/*
 * Routes the calls for a crew member's action rules to one shared rule book. Each method only
 * passes its call on, so what differs for crew is set in the arguments of that book. The routes
 * that change rules ask for the canEditAI right, while listing names none.
 */
using Quorvane.Game;

namespace Quorvane.Server;

internal static class CrewRuleActions
{
    /// <summary>
    /// Crews.Named finds the owner of the rules by the call's characterId and refuses an id that
    /// isn't among the ship's crew. A new rule takes that member's id and a fresh id from the
    /// world.
    /// </summary>
    public static readonly RuleBook<QVMainCharacter, QVCharacterAction> Book =
        new("character", static ship => ship.QVMainCharacters, Crews.Named, static member => member.CharacterActions,
            static (ask, member) => new QVCharacterAction
            {
                CharacterId = member.CharacterId, CharacterActionId = ask.World.NextId<QVCharacterAction>()
            },
            static rule => rule.CharacterActionId, static (rule, place) => rule.CharacterActionIndex = place);

    [Action("/CharacterService/ListCharacterActionsByShipId")]
    public static Reply List(Ask ask) => Book.List(ask);

    [Action("/CharacterService/CreateCharacterAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Create(Ask ask) => Book.Create(ask);

    [Action("/CharacterService/EditCharacterAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Edit(Ask ask) => Book.Edit(ask);

    [Action("/CharacterService/MoveCharacterAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Move(Ask ask) => Book.Move(ask);

    [Action("/CharacterService/DeleteCharacterAction", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Delete(Ask ask) => Book.Delete(ask);

    [Action("/CharacterService/DeleteCharacterActions", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply DeleteAll(Ask ask) => Book.DeleteAll(ask);

    [Action("/CharacterService/CopyCharacterActions", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply Copy(Ask ask) => Book.Copy(ask);
}
