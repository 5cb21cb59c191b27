using Quorvane.Engine;

namespace Quorvane.Game;

public partial class CharacterManager
{
    /// <summary>Puts a crew member on a ship, into a room if one is given.</summary>
    public SceneObject CreateCrew(EntityCategory category, ShipEntity? ship, RoomEntity? room, QVCharacter crew, Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats) =>
        Later.Answer(new SceneObject("Crew", ship.OrNone()?.characterLayer));

    /// <summary>One that fights, also when it is made in the course of a battle.</summary>
    public CharacterBattleEntity CreateBattleCharacter(ShipEntity? ship, RoomEntity? room, QVCharacter crew, Action<SceneObject, PointerKind, PointerEvent>? del) =>
        Later.Answer<CharacterBattleEntity>();

    /// <summary>A crew member in a menu or a list.</summary>
    public SceneObject CreateNonStandardCrew(ShipEntity? ship, SceneObject parent, QVCharacter crew, Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats) =>
        Later.Answer(new SceneObject("Crew", parent));
}
