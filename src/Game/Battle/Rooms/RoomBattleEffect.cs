using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What a crew member's ability has left in a room, and when it goes off.</summary>
[StepState]
public sealed record RoomBattleEffect(int frame, RoomBattleEffectType type, double value, CharacterBattleEntity sourceCharacter, SceneObject? attachedObj);
