using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The passive ability of a collection at work. Most effects need a condition, and only then a use is spent. It is
/// spent before anybody is hurt, or two crew members who reflect each other's blows would never end.
/// </summary>
internal readonly partial struct PassiveAbility(CharacterBattleEntity crew, CollectionDesign design, double argument,
    CharacterBattleEntity? targetCharacter, RoomBattleEntity room)
{
    private const int Endless = 9999999;

    /// <summary>The ability's strength, and the number from its design.</summary>
    private readonly double value = crew.Character.collectionBonus.enhancementValue;
    private readonly int option = design.Argument;

    private int Whole => BattleMath.ToInt(value);
    private BattleFrameController Frames => crew.Frames;

    /// <summary>
    /// The enemy that the ability hurts: the one that the event is about, or another one in the same room.
    /// </summary>
    [LivesWithOwner]
    private CharacterBattleEntity? Enemy =>
        targetCharacter != null && targetCharacter.OwnerId != crew.OwnerId ? targetCharacter : crew.AttackableEnemy;

    /// <summary>
    /// The friend that the ability helps: the one that the event is about, or the crew member itself.
    /// </summary>
    [LivesWithOwner]
    private CharacterBattleEntity Friend =>
        targetCharacter != null && targetCharacter.OwnerId == crew.OwnerId ? targetCharacter : crew;

    /// <summary>
    /// Uses the ability if it can do something, and says whether it did. Some effects change the value of the event.
    /// </summary>
    public bool Use(ref double returnValue) => design.EnhancementType switch
    {
        >= EnhancementType.Hp and <= EnhancementType.FireResistance => Strengthen(),
        EnhancementType.SharpShooterSkill => Enemy is { } enemy && Strike(enemy, value * crew.Character.Attack / 100),
        EnhancementType.InstantKillSkill => Enemy is { } enemy && Strike(enemy, enemy.MaxHp * value / 100),
        EnhancementType.DirectDamage => Enemy is { } enemy && Hurt(enemy, value),
        EnhancementType.ReflectDamage => Reflect(hits: option, percent: value),
        EnhancementType.ReflectDamageInstance => Reflect(hits: value, percent: option),
        EnhancementType.FreezeAttackSkill => Freeze(),
        EnhancementType.ResurrectSkill => Revive(),
        EnhancementType.BloodThirstSkill => Drink(),
        EnhancementType.MedicalSkill => Nurse(),
        EnhancementType.StaminaRegenSkill => Refresh(),
        EnhancementType.DamageReductionSkill => Guard(Friend, percent: value, frames: option),
        EnhancementType.DamageReductionTimeSkill => Guard(Friend, percent: option, frames: Whole),
        EnhancementType.DamageReductionSkillAll => GuardAll(percent: value, frames: option),
        EnhancementType.DamageReductionTimeSkillAll => GuardAll(percent: option, frames: Whole),
        EnhancementType.PreventStatusSkill => PreventStatus(),
        EnhancementType.PreventDamageSkill =>
            Soften(ref returnValue, left: argument - value, hits: option, direct: Whole, percent: 0),
        EnhancementType.ReduceFutureDamage =>
            Soften(ref returnValue, left: (1 - value / 100) * argument, hits: option, direct: 0, percent: value),
        EnhancementType.ReduceFutureDamageInstance =>
            Soften(ref returnValue, left: (1 - option / 100.0) * argument, hits: Whole, direct: 0, percent: option),
        EnhancementType.ReduceCrewStatusSkill => Relieve(ref returnValue),
        EnhancementType.SpawnCrewSkill => Summon(),
        EnhancementType.GainItemSkill => GainItem(),
        EnhancementType.CastAbilitySkill => Cast((SpecialAbilityType)option),
        EnhancementType.CastAssignedAbilitySkill => Cast(crew.Character.CharacterDesign?.SpecialAbilityType ?? default),
        EnhancementType.RefreshAbility => Recharge(),
        EnhancementType.MoveSpeedBoost => Hasten(),
        EnhancementType.ReduceActionCooldown => Hurry(),
        EnhancementType.Cloak => Hide(frames: Whole, percent: option),
        EnhancementType.CloakAttack => Hide(frames: option < 1 ? Endless : option, percent: value),
        _ => UseOnRoom(),
    };

    /// <summary>Spends a use, and shows the ability at work.</summary>
    private void Activate()
    {
        crew.SpendPassiveUse();
        ShowTrigger();
    }

    private void ShowTrigger()
    {
        if (Frames.frameSkipping || design.TriggerAnimation is not { } animation) return;
        AnimationManager.CreateAnimationObject(animation, "AnimationObjectNew", crew.MiddlePlace, crew.container);
    }

    private void ShowGain(CharacterBattleEntity member, string name)
    {
        if (!Frames.frameSkipping)
            member.ShowText(string.Create(LocalizationStringExtension.NumberCulture, $"+{value:0.#}{name}"));
    }
}
