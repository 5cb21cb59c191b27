/*
 * Names the events that can set off a collection's effect. None is 0 and Constant 1; the rest
 * follow by position.
 */
namespace Quorvane.Game;

public enum CollectionTriggerType
{
    None, Constant, DamageTaken, Kill, Death, AttackCrew, AttackRoom, AttackAny, Stun, Walk, AllyDeath, EnemyDeath,
    EnemyEncounter, Repair, HealingReceived, AbilityUsed, ChangeRoom, Teleport, RoomDestruction, Idle, Start,
    TakeFireDamage, TakeCrewDamage, TakeDamageFromRoom, FriendlyAbilityUsed, EnemyAbilityUsed, ModuleTrigger,
    CrewAction, Poison,
}
