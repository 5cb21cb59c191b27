/*
 * Carries out a figure's special ability in two stages. CastCharacterAbility starts the caster's
 * animation and the cut-in, and after a delay PerformCharacterAbility applies the effect selected
 * by the caster's ability type. Cases that break share one ending, which counts down the caster's
 * effects and reports the action as done; cases that return see to their ending themselves.
 * Lasting effects are laid on figures as AdventureAbilityModifiers, while DoPassiveAbility renews
 * the burning caused by a fire walker.
 */
namespace Quorvane.Game;

/// <summary>The special abilities in an adventure.</summary>
public sealed partial class AdventureBattle
{
    /// <summary>
    /// MinFactor keeps the factor on received damage above zero: with an ABL of 150, 1 - 150 / 100
    /// would be -0.5 and turn damage into its opposite, so 0.01 is used.
    /// </summary>
    private const double CutInSeconds = 2, MinFactor = 0.01;
    private const int ModifierTurns = 3;

    public void CastCharacterAbility(CharacterAdventureEntity caster, CharacterAdventureEntity target)
    {
        caster.AdventureAbilityAction();
        stage.DisplayAbilityAnimationScreen(caster);
        // The target is fixed before the pause, but the lists of living friends and opponents are
        // only built when it ends.
        stage.After(CutInSeconds, () => PerformCharacterAbility(caster, target));
    }

    public void PerformCharacterAbility(CharacterAdventureEntity caster, CharacterAdventureEntity target)
    {
        var type = caster.Character.CharacterDesign!.SpecialAbilityType;
        var stats = caster.Character.currentStats;
        // Counts and durations need whole numbers, so the fraction is cut off: 12.9 gives 12.
        // Factors and damage keep using the exact power.
        var (power, whole) = (stats.ABL, (int)stats.ABL);
        var own =
            battleCharacterEntities.FindAll(figure => figure.IsAlive && figure.adventureTeam == caster.adventureTeam);
        var others =
            battleCharacterEntities.FindAll(figure => figure.IsAlive && figure.adventureTeam != caster.adventureTeam);
        // Only fire and frost are limited to these; explosions and room poison go through all
        // living opponents.
        var open = others.FindAll(static figure => !figure.IsInvulnerable && !figure.IsPhaseShifted);
        switch (type)
        {
            // Returns without ending the turn here, just as Strike does after starting the same
            // kind of move.
            case SpecialAbilityType.DamageToCurrentEnemy:
                MoveCharacterToAttackTarget(caster, target, caster.AdventureCriticalAttackAction);
                return;
            case SpecialAbilityType.SelfDestruct:
                Explode();
                CharacterActionDone(caster);
                caster.Hp = 0;
                return;
            // Heals the target, not the caster; the two are the same when the computer plays,
            // because TargetOf picks the figure itself.
            case SpecialAbilityType.HealSelfHp:
                target.Heal(stats.BigABL);
                stage.UpdateTargetCrewInfoDisplay(target);
                break;
            case SpecialAbilityType.HealSameRoomCharacters:
                own.ForEach(figure => figure.Heal(stats.BigABL / 2));
                break;
            case SpecialAbilityType.AddReload:
                // After an ability a turn counts effects down twice. The first time comes before this effect
                // begins, so that a caster who has it loses only one turn of it.
                caster.TurnEnd();
                target.AddAbilityModifier(new()
                {
                    abilityType = type, positive = true, turnsLeft = ModifierTurns, speedModifier = 1 + power / 100
                });
                stage.UpdateTargetCrewInfoDisplay(target);
                CharacterActionDone(caster);
                return;
            // If the guard fails, no case matches: the target is spared, but the caster's turn is
            // still used up below. An ABL of 35 adds (int)3.5 = 3 frames, one below 10 adds none.
            case SpecialAbilityType.DeductReload when !target.IsInvulnerable && !target.IsPhaseShifted:
                target.AddAbilityModifier(
                    new() { abilityType = type, turnsLeft = ModifierTurns, frameModifier = (int)(power / 10) });
                stage.UpdateTargetCrewInfoDisplay(target);
                break;
            // Cleansing takes away only effects that aren't positive, so the new protection must
            // be marked positive to outlast later cleansing. An ABL of 20 gives 0.8, a fifth less
            // damage.
            case SpecialAbilityType.HealRoomHp:
                own.ForEach(Cleanse);
                own.ForEach(figure => figure.AddAbilityModifier(new()
                {
                    abilityType = type, positive = true, turnsLeft = ModifierTurns,
                    defenseModifier = Math.Max(MinFactor, 1 - power / 100)
                }));
                own.ForEach(stage.UpdateTargetCrewInfoDisplay);
                break;
            case SpecialAbilityType.DamageToRoom:
                target.AddAbilityModifier(new()
                {
                    abilityType = type, turnsLeft = ModifierTurns,
                    defenseModifier = Math.Max(MinFactor, 1 + power / 100)
                });
                stage.UpdateTargetCrewInfoDisplay(target);
                break;
            case SpecialAbilityType.DamageToSameRoomCharacters or SpecialAbilityType.XmasExplosion:
                Explode();
                break;
            case SpecialAbilityType.SetFire:
                open.ForEach(figure => figure.SetOnFire(whole));
                break;
            case SpecialAbilityType.Freeze:
                open.ForEach(figure => figure.Freeze(whole));
                break;
            // Lays no fire itself: DoPassiveAbility does that for as long as firewalkActivated is
            // set.
            case SpecialAbilityType.FireWalk:
                caster.AdventureChargeAction();
                break;
            // The longer protection wins and nothing is added up: 3 left and a new 2 stay 3.
            case SpecialAbilityType.Invulnerability:
                target.PhaseShiftCount = Math.Max(target.PhaseShiftCount, whole);
                break;
            case SpecialAbilityType.ProtectRoom:
                foreach (var friend in own.Where(figure => figure != caster))
                    friend.InvulnerableCount = Math.Max(friend.InvulnerableCount, whole);
                break;
            // Here ABL is the duration in frames; the speed doubles whatever its value.
            case SpecialAbilityType.Bloodlust:
                target.AddAbilityModifier(new()
                {
                    abilityType = type, positive = true, useFramesDuration = true, framesRemaining = whole,
                    speedModifier = 2
                });
                break;
            case SpecialAbilityType.PoisonRoom:
                others.ForEach(figure => figure.Poison(whole));
                break;
            case SpecialAbilityType.RemoveDebuffsFromSameRoomCharacters:
                own.ForEach(Cleanse);
                own.ForEach(stage.UpdateTargetCrewInfoDisplay);
                break;
            case SpecialAbilityType.PoisonCrew:
                target.Poison(whole);
                break;
        }
        // Runs after the effect was laid, so a caster who is among the receivers, as in
        // HealRoomHp, has this countdown applied to the new effect too.
        caster.TurnEnd();
        CharacterActionDone(caster);

        // Each living opponent takes half the power, not a share of it: an ABL of 30 deals 15 to
        // each, before defence.
        void Explode() => others.ForEach(figure =>
        {
            figure.PlayBeside("Skill_Explosion", "ExplosionAbilityEffect");
            caster.DealDamage(figure, power / 2, ignoreDefense: false);
        });

        void Cleanse(CharacterAdventureEntity figure)
        {
            figure.ClearAbilityModifiers(positive: false);
            figure.ReduceAllDebuffs(whole);
        }
    }

    /// <summary>
    /// While a figure walks in fire, makes all figures, friends and itself included, burn at the end of each of their
    /// turns.
    /// </summary>
    public void DoPassiveAbility(CharacterAdventureEntity figure)
    {
        if (!figure.firewalkActivated
                || figure.Character.CharacterDesign?.SpecialAbilityType != SpecialAbilityType.FireWalk)
            return;
        // The effect lasts one turn, so it has to be laid anew to keep burning. ABL counts as
        // hundredths here: 150 costs 1.5 hit points.
        foreach (var other in battleCharacterEntities)
            other.AddAbilityModifier(new()
            {
                abilityType = SpecialAbilityType.FireWalk, turnsLeft = 1,
                damageReceived = figure.Character.currentStats.ABL
            });
    }
}
