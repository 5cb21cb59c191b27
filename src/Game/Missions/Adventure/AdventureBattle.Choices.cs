/*
 * Picks one action for a figure and starts it. GiveCharacterRandomCommand tries the options in a
 * fixed order: wait, strike the weakest in basic mode, defend, charge, cast, and finally strike at
 * random. Charging and casting belong together across turns, since only a figure that is already
 * charged gets to cast. The coin tosses and random picks share the battle's random generator, so
 * changing the order of the tests also changes later choices.
 */
namespace Quorvane.Game;

/// <summary>The computer's choices for its figures.</summary>
public sealed partial class AdventureBattle
{
    /// <summary>In basic mode figures only attack the weakest enemy.</summary>
    public void GiveCharacterRandomCommand(CharacterAdventureEntity figure, bool basicCommandsMode)
    {
        // The sides are seen from the figure, and its own side includes itself, so defending needs
        // a companion. Nobody on that side may be defending already or have more hit points: of
        // two figures with 80 and 60, only the first may defend, and then only if the coin agrees.
        var (own, opponents) = figure.IsOnPlayerSide
            ? (LivingPlayerCharacters(), LivingEnemyCharacters())
            : (LivingEnemyCharacters(), LivingPlayerCharacters());
        // Must come first: the strikes below rely on at least one opponent to pick a victim.
        if (opponents.Count == 0) Wait(figure);
        else if (basicCommandsMode) Strike(figure, Vulnerable(opponents).MinBy(static other => other.Hp)!);
        else if (own.Count > 1 && !own.Exists(static other => other.defending)
                && !own.Exists(other => other.Hp > figure.Hp) && TossCoin())
            SetCharacterToDefend(figure);
        else if (!figure.charged && CanCharge(figure) && figure.Character.CharacterDesign!.SpecialAbilityArgument != 0
                && opponents.Count > 1 && TossCoin())
            Charge(figure);
        else if (figure.charged && TargetOf(figure, own, opponents) is { } target)
        {
            CastCharacterAbility(figure, target);
            stage.UpdateTargetCrewInfoDisplay(target);
        }
        else Strike(figure, PickRandom(Vulnerable(opponents))!);
    }

    /// <summary>
    /// A missing design fails the pattern too, so the caller may read the design's ability argument
    /// after this test.
    /// </summary>
    public static bool CanCharge(CharacterAdventureEntity figure) =>
        figure.Character is
        {
            Level: >= CharacterManager.SuperPowerLevel,
            CharacterDesign.SpecialAbilityType: not SpecialAbilityType.None
        };

    public void Charge(CharacterAdventureEntity figure)
    {
        figure.AdventureChargeAction();
        CharacterActionDone(figure);
    }

    public void Wait(CharacterAdventureEntity figure)
    {
        figure.AdventureWaitAction();
        CharacterActionDone(figure);
    }

    /// <summary>
    /// Null means that casting isn't worthwhile, and the caller strikes instead: a healer with 100
    /// of 100 hit points gets null. Types that aren't listed, such as SelfDestruct, end there as
    /// well. For abilities that affect a whole side, the pick doesn't limit who is affected.
    /// </summary>
    private CharacterAdventureEntity? TargetOf(CharacterAdventureEntity figure, List<CharacterAdventureEntity> own,
        List<CharacterAdventureEntity> opponents) =>
            figure.Character.CharacterDesign!.SpecialAbilityType switch
            {
                SpecialAbilityType.DeductReload or SpecialAbilityType.DamageToRoom
                    or SpecialAbilityType.DamageToSameRoomCharacters or SpecialAbilityType.DamageToCurrentEnemy
                    or SpecialAbilityType.SetFire
                    or SpecialAbilityType.Freeze or SpecialAbilityType.FireWalk or SpecialAbilityType.PoisonRoom
                    or SpecialAbilityType.XmasExplosion => PickRandom(opponents),
                SpecialAbilityType.AddReload or SpecialAbilityType.ProtectRoom
                    or SpecialAbilityType.RemoveDebuffsFromSameRoomCharacters => PickRandom(own),
                SpecialAbilityType.Invulnerability or SpecialAbilityType.Bloodlust => figure,
                SpecialAbilityType.HealSelfHp when figure.Hp < figure.MaxHp => figure,
                SpecialAbilityType.HealSameRoomCharacters when own.Exists(static other => other.Hp < other.MaxHp) =>
                    PickRandom(own),
                _ => null,
            };

    private void Strike(CharacterAdventureEntity figure, CharacterAdventureEntity victim)
    {
        MoveCharacterToAttackTarget(figure, victim, figure.AdventureAttackAction);
        stage.UpdateTargetCrewInfoDisplay(victim);
    }

    /// <summary>
    /// Falls back to the full list when everyone is invulnerable, so the result is empty only if
    /// the given list is.
    /// </summary>
    private static List<CharacterAdventureEntity> Vulnerable(List<CharacterAdventureEntity> all) =>
        all.FindAll(static figure => !figure.IsInvulnerable) is { Count: > 0 } some ? some : all;

    /// <summary>
    /// The upper bound of Next is exclusive, so three figures give an index from 0 to 2; an empty
    /// list gives null, which TargetOf passes on.
    /// </summary>
    private CharacterAdventureEntity? PickRandom(List<CharacterAdventureEntity> some) =>
        some.Count == 0 ? null : some[random.Next(some.Count)];

    private bool TossCoin() => random.Next(2) == 1;
}
