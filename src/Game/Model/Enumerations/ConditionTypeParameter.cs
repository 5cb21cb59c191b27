/*
 * Names the quantities and states that a condition can test, such as Hp, counts, ranges and status
 * lengths. Values follow position, so a member put in the middle renumbers those after it.
 */
namespace Quorvane.Game;

public enum ConditionTypeParameter
{
    None, Hp, Shield, Count, FriendlyCount, EnemyCount, CloakingDuration, SystemDamage, HullDamage, StunLength,
    EMPLength, CharacterDamage, FireLength, BreachChance, Speed, DirectSystemDamage, ShieldDamage, Cost, ReloadTime,
    CooldownTime, OrderIndex, DeployCount, MaxHp, ShipPower, Stamina, Invulnerability, Disable, Stats, Progress,
    Special, Evasion, Healing, Type, PowerProduced, PowerReduced, DamageResistance, MinRange, MaxRange, Category, Ammo,
    Arrived, OnAnotherShip, InCombat, InQueue, PoisonLength, SlowLength, HackLength, WeakenLength, BreakLength,
}
