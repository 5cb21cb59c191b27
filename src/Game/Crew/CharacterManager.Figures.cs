using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

public partial class CharacterManager
{
    /// <summary>Puts a crew member on a ship, into a room if one is given.</summary>
    public SceneObject CreateCrew(EntityCategory category, ShipEntity? ship, RoomEntity? room, QVCharacter crew, Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats) =>
        category == EntityCategory.Battle ? CreateBattleCharacter(ship, room, crew, del).Object : Later.Answer(new SceneObject("Crew", ship.OrNone()?.characterLayer));

    /// <summary>One that fights, also when it is made in the course of a battle. It enters its room when the battle is prepared.</summary>
    public CharacterBattleEntity CreateBattleCharacter(ShipEntity? ship, RoomEntity? room, QVCharacter crew, Action<SceneObject, PointerKind, PointerEvent>? del)
    {
        var figure = Templates.Current.Get("CharacterPrefabBattle").Make<CharacterBattleEntity>(ship.OrNone()?.characterLayer);
        figure.Object.Name = $"{crew.CharacterName}-{crew.CharacterId.ToString(CultureInfo.InvariantCulture)}";
        figure.SetCharacterEntity(ship, room, crew);
        if (del != null) figure.container.Get<PointerEvents>()?.AddEventTrigger(PointerKind.Click, data => del(figure.Object, PointerKind.Click, data));
        if (ship.IsAlive() && !ship.characterEntities.Contains(figure)) ship.characterEntities.Add(figure);
        return figure;
    }

    /// <summary>A crew member in a menu or a list.</summary>
    public SceneObject CreateNonStandardCrew(ShipEntity? ship, SceneObject parent, QVCharacter crew, Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats) =>
        Later.Answer(new SceneObject("Crew", parent));
}
