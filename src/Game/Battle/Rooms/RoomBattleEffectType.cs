/*
 * Names the kinds of room effect, with None as the default value.
 */
namespace Quorvane.Game;

public enum RoomBattleEffectType { None = 0, Explosion }
