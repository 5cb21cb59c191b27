using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>An effect that a crew member's ability has left in a room, and the frame in which it goes off.</summary>
[StepState]
public sealed record RoomBattleEffect(int frame, RoomBattleEffectType type, double value,
    CharacterBattleEntity sourceCharacter, SceneObject? attachedObj);
