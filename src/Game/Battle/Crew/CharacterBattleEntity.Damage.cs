using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Damage and healing, all in hundredths.</summary>
public partial class CharacterBattleEntity
{
    private const double PoisonShare = 0.05;
    private static readonly Color PoisonDamageFlashColor = new(0.5f, 1, 0);
    internal static readonly Color Green = new(0, 1, 0);

    /// <summary>Reductions of the next hits. Each hit uses up one.</summary>
    public Queue<CharacterDamageReduction> damageReductionQueue { get; } = [];

    /// <summary>The colour in which the next loss of hit points flashes; red if there is none.</summary>
    [NotState] public Color? pendingDamageFlashColor { get; set; }

    /// <summary>Returns the damage that was asked for, or 0 if none was done.</summary>
    public double TakeDamage(GameEntity? source, double damage)
    {
        if (!IsAlive) return 0;
        QVSDebug.LogWarning($"{source?.Object.Name} dealt {damage} to {Object.Name}");
        var attacker = source as CharacterBattleEntity;
        var result = TakeDamage(damage);
        TriggerPassive(CollectionTriggerType.DamageTaken, result, result, attacker);
        if (result > 0 && source is CharacterEntity)
            TriggerPassive(CollectionTriggerType.TakeCrewDamage, result, result, attacker);
        // The defeated crew member keeps this count, not the attacker.
        if (!IsAlive) attacker?.Tally(ref activationTracker.kills, CollectionTriggerType.Kill);
        return result;
    }

    /// <summary>
    /// Does damage without an attacker. Abilities answer it only if the crew member dies. Returns the damage that was
    /// asked for, or 0 if none was done.
    /// </summary>
    public double TakeDamage(double damage)
    {
        if (!IsAlive || IsInvulnerable) return Block();
        var (direct, modifier) = (0, 0.0);
        if (damageReductionQueue.TryDequeue(out var reduction))
        {
            if (reduction.modifier >= 1 && reduction.direct < damage) return Block();
            direct = reduction.direct;
            modifier = reduction.modifier;
        }
        // A fixed reduction that is larger than the hit heals.
        var taken = Math.Min(Hp, (1 - modifier) * damage * (1 - (QVBattleCharacter?.DamageReduction ?? 0)) - direct);
        Hp -= taken;
        ShowDamage(taken);
        if (QVBattleCharacter?.CharacterReport is { } report) report.damageHp += taken;
        return damage;
    }

    /// <param name="direct">What is taken off each hit, in hundredths.</param>
    /// <param name="modifier">The part of each hit that is taken off, in percent.</param>
    /// <param name="instances">The number of hits.</param>
    public void AddDamageReductionToQueue(int direct, double modifier, int instances)
    {
        for (var i = 0; i < instances; i++) damageReductionQueue.Enqueue(new(direct, modifier / 100));
    }

    public void PoisonDamage()
    {
        if (!IsAlive || IsInvulnerable) return;
        pendingDamageFlashColor = PoisonDamageFlashColor;
        try
        {
            TakeDamage(this, MaxHp * PoisonShare);
        }
        finally
        {
            pendingDamageFlashColor = null;
        }
    }

    public void TakeFireDamage(int damage, GameEntity? source)
    {
        if (!IsAlive || IsInvulnerable || IsPhaseShifted || UsePrevention()) return;
        if (TriggerPassive(CollectionTriggerType.TakeFireDamage, damage, damage, source as CharacterBattleEntity)
                && Prevents)
            return;
        var fire = damage * (100 - BattleMath.ToInt(Character.currentStats.RST)) / 100;
        QVSDebug.LogWarning($"{Object.Name} takes fire damage: {fire}");
        TakeDamage(source, fire);
        ShouldUpdateUI = true;
    }

    public void ReceiveHealing(double hpRestored, GameEntity? source)
    {
        Hp = Math.Min(MaxHp, Hp + hpRestored);
        TriggerPassive(CollectionTriggerType.HealingReceived, triggerArgument: hpRestored,
            target: source as CharacterBattleEntity);
        if (!Frames.frameSkipping)
            ShowText(string.Create(LocalizationStringExtension.NumberCulture,
                $"+{BattleMath.RoundTo(Math.Abs(hpRestored / 100), 1)}"));
    }

    /// <summary>Shows that a hit has done no damage, and returns that: 0.</summary>
    private double Block()
    {
        ShowDamage(0);
        return 0;
    }

    private void ShowDamage(double taken) =>
        BattleEffectsController.Instance!.ShowDamageText(Object.Position, taken / 100);

    internal void ShowText(string text) =>
        BattleEffectsController.Instance!.ShowFloatingText(Object.Position, text, Green);
}
