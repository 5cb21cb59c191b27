/*
 * Names what an enhancement improves: first the basic stats and abilities, then the skills and
 * their effects. Names that differ only by an ending, such as RoomDamageBoost and
 * RoomDamageBoostInstance, are separate values, so a switch must handle each of them.
 */
namespace Quorvane.Game;

public enum EnhancementType
{
    None, Hp, Attack, Pilot, Repair, Weapon, Science, Engine, Stamina, Ability, FireResistance, SharpShooterSkill,
    InstantKillSkill, ResurrectSkill, FreezeAttackSkill, EmpSkill, BloodThirstSkill, MedicalSkill, StaminaRegenSkill,
    DamageReductionSkill, DamageReductionTimeSkill, FireSkill, PreventStatusSkill, PreventDamageSkill, SpawnModuleSkill,
    SpawnCrewSkill, GainItemSkill, CastAbilitySkill, CastAssignedAbilitySkill, MoveSpeedBoost, ApplyArmorSkill,
    ReduceRoomStatusSkill, ReduceCrewStatusSkill, RepairModuleSkill, ReduceActionCooldown, RefreshAbility, DirectDamage,
    Cloak, RoomDamageBoost, RoomDamageBoostInstance, ReduceFutureDamage, ReduceFutureDamageInstance, DestroyModules,
    ReflectDamage, ReflectDamageInstance, DamageReductionSkillAll, DamageReductionTimeSkillAll, CloakAttack, EMPModules,
}
