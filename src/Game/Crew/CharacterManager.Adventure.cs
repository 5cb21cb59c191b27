/*
 * Builds adventure figures from a ship's crew records: one method picks the members and passes
 * each to the other, which makes the figure from a template under the given parent and wires its
 * pointer events.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The figures of adventures.</summary>
public sealed partial class CharacterManager
{
    /// <summary>All of a ship's crew that can go: aboard, hatched, and not lent away.</summary>
    public List<CharacterAdventureEntity> InitializeAdventureCrew(QVShip ship, SceneObject inventory,
        Action<SceneObject, PointerKind, PointerEvent>? del)
    {
        var crew = new List<CharacterAdventureEntity>();
        // Borrowed crew passes whatever DeploymentExpired says; the others need it to be true.
        // OfType skips null and records that aren't QVBattleCharacter.
        foreach (var member in ship.Characters.OfType<QVBattleCharacter>().Where(static member =>
            member is { RoomId: not 0, IsAvailable: true } && (member.IsBorrowedCrew || member.DeploymentExpired)))
        {
            var figure = CreateAdventureCrew(inventory, member, del, deathDel: null, showsStats: false);
            // CreateAdventureCrew takes no team, so it is set on the figure that comes back.
            figure.adventureTeam = CharacterAdventureEntity.PlayerTeam;
            crew.Add(figure);
        }
        return crew;
    }

    public CharacterAdventureEntity CreateAdventureCrew(SceneObject parent, QVBattleCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del, Action<CharacterAdventureEntity>? deathDel,
        bool showsStats)
    {
        var figure = Templates.Current.Get("CharacterPrefabAdventure").Make<CharacterAdventureEntity>(parent);
        Set(figure, ship: null, room: null, crew, del: null);
        // Drags are left to the list that the figure is in.
        if (del != null)
        {
            // The container takes the pointer, but del is given the figure's root object. With a
            // null del nothing is attached here.
            foreach (var kind in (ReadOnlySpan<PointerKind>)[PointerKind.Down, PointerKind.Up, PointerKind.Click])
                SharedManager.SetEventTrigger(figure.container, kind, data => del(figure.Object, kind, data));
        }
        // Written to the object directly: a Position of (0, 0) would draw it at y = 2, since
        // LocalPosition adds 2.
        figure.Object.LocalPosition = default;
        figure.showsStats = showsStats;
        figure.characterDeathDelegate = deathDel;
        figure.LeaveBattle();
        return figure;
    }
}
