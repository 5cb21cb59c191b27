using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// Attacks, fire and death. Hit points and damage by fire are in hundredths. <see cref="DealDamage"/> takes whole
/// points.
/// </summary>
public partial class CharacterAdventureEntity
{
    private const double SwingSeconds = 0.2, AttackSeconds = 0.5, FireDamage = 50;
    private const int FireTick = 20;
    private const float TargetDistance = 56;

    /// <summary>The frames for which the figure still burns; below it, those since the last damage.</summary>
    public int fireLength { get; set; }
    public int fireCounter { get; private set; }

    public void DealDamage(CharacterAdventureEntity attacked, double damageDealt, bool ignoreDefense)
    {
        var damage = attacked.defending && !ignoreDefense ? damageDealt / 2 : damageDealt;
        var amount = attacked.damageReceivedModifier * (damageDealtModifier * damage * 100);
        attacked.Hp -= amount;
        Stage.FeedbackHit(attacked,
            amount > 0 ? BattleMath.RoundTo(amount / 100, 1).ToString(CultureInfo.CurrentCulture) : "Miss".Translate());
        Stage.UpdateTargetCrewInfoDisplay(attacked);
    }

    public void SetHP(double newHP)
    {
        if (newHP < Character.Hp) Bleed(Blood);
        var dies = newHP <= 0 && IsAlive;
        Character.Hp = Math.Max(0, newHP);
        if (dies) CharacterDie();
        ShowChange();
    }

    /// <summary>
    /// Attacks a target. If it is invulnerable, the attack only ends that. <paramref name="endAction"/>
    /// follows in any case.
    /// </summary>
    public void AdventureAttackAction(CharacterAdventureEntity target, Action endAction)
    {
        var isMelee = AttackType == CharacterAttackType.Melee;
        if (IsSeen) ShowAttack(target, isMelee ? null : "CharacterShootsLaser");
        if (target.IsInvulnerable) target.InvulnerableCount = 0;
        else if (isMelee) Stage.After(SwingSeconds, Strike);
        else Strike();
        Stage.After(AttackSeconds, endAction);

        void Strike() => DealDamage(target, Character.currentStats.ATK, ignoreDefense: false);
    }

    public void AdventureCriticalAttackAction(CharacterAdventureEntity target, Action endAction)
    {
        if (IsSeen) ShowAttack(target, "BlasterAnimation_middile");
        DealDamage(target, Character.currentStats.ABL, ignoreDefense: false);
        Stage.Shake();
        Stage.After(AttackSeconds, endAction);
    }

    /// <summary>Lets the figure burn for another frame, even while it is frozen.</summary>
    public void PassiveStatusCheck()
    {
        if (fireLength > 0)
        {
            fireLength--;
            fireCounter++;
        }
        else EndFireAnimation();
        if (fireCounter < FireTick) return;
        fireCounter = 0;
        TakeFireDamage(FireDamage);
    }

    /// <summary>Takes damage by fire. A figure with a resistance above 100 % is healed.</summary>
    public void TakeFireDamage(double damage)
    {
        if (!IsAlive || IsInvulnerable || IsPhaseShifted) return;
        var fire = (100 - (int)Character.currentStats.RST) * damage / 100;
        QVSDebug.LogWarning($"{Object.Name} takes fire damage: {fire}");
        Hp -= fire;
    }

    public void TakeBurnDamage(double damage)
    {
        if (!IsAlive) return;
        Hp -= damage;
        if (IsSeen) PlayBeside("Fire2", "FireWalkBurn");
    }

    public override void CharacterDie()
    {
        defending = false;
        HideDefendShield();
        base.CharacterDie();
        ShowFallen();
        Stage.Shake();
        characterDeathDelegate?.Invoke(this);
    }

    private CharacterAttackType AttackType =>
        weaponDesign?.Metadata?.CharacterAttackType is { } held and not CharacterAttackType.Default ? held
            : Character.CharacterDesign?.Metadata?.CharacterAttackType ?? CharacterAttackType.Default;
}
