using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Damage to a room, in hundredths. What the room can't take goes to the hull. Fire and other effects of a hit are in
/// <c>Hits.cs</c>.
/// </summary>
public partial class RoomBattleEntity
{
    /// <summary>The frames of an effect that lasts until the end of the battle.</summary>
    private const int Forever = 9999999;

    /// <summary>Whether a module still takes damage in the room's place.</summary>
    public bool HasBarrier
    {
        get
        {
            foreach (var module in modules)
            {
                if (AsBarrier(module) is { HpRemaining: > 0 }) return true;
            }
            return false;
        }
    }

    /// <summary>Damages the room, and returns the part that it can't take, which hits the hull.</summary>
    public virtual int TakeDamage(int amount, int APDamage, bool ignoreModules)
    {
        // The order of the factors decides the last hundredth.
        if (amount > 0) amount = BattleMath.ToInt((100 - DamageReduction) * amount) / 100;
        if (BreakCount >= 1)
        {
            amount = amount * 125 / 100;
            APDamage = APDamage * 125 / 100;
        }
        if (DisableCount >= 1) return Math.Max(amount, 0);
        if (InvulnerableCount >= 1) return 0;
        if (!ignoreModules) AbsorbByModules(ref amount, ref APDamage);
        if (amount > 0 && ReinforcedHp > 0)
        {
            var soaked = Math.Min(ReinforcedHp, amount);
            ReinforcedHp -= soaked;
            amount = Math.Max(0, BattleMath.ToInt(Math.Ceiling(amount - soaked)));
        }
        var total = amount + APDamage;
        if (total > 0)
        {
            var before = BattleMath.ToInt(Hp);
            ReceiveDamage(total);
            // Direct damage comes first. What the room has left then takes its part of the rest.
            return Math.Max(0, amount - Math.Max(0, before - APDamage));
        }
        if (total == 0) return 0;
        // Damage below 0 repairs, and puts out the fire first.
        if (BurningCount < 1) RepairRoom(-total, isCrewRepair: false, maxReinforce: false);
        else BurningCount -= Math.Max(1, -total / 2);
        return 0;
    }

    /// <summary>
    /// Takes hit points from the room. They are its system power and the power that it generates, lost in this order.
    /// </summary>
    public virtual void ReceiveDamage(int totalDamage)
    {
        if (Room is not { } record) return;
        var before = record.Hp;
        if (totalDamage < record.SystemPower)
        {
            record.TotalDamage += totalDamage;
            record.SystemPower -= totalDamage;
        }
        else
        {
            totalDamage -= record.SystemPower;
            record.SystemPower = 0;
            record.PowerGenerated = Math.Max(0, record.PowerGenerated - totalDamage);
        }
        // If a hit has taken all system power, the report counts only the rest of it.
        if (Report is { } report) report.damageHp += totalDamage;

        record.Hp = record.PowerGenerated + record.SystemPower;
        if (record.Hp < before && !Frames.frameSkipping)
            BattleEffectsController.Instance.OrNull()?.ShowDamageText(Object.Position, (before - record.Hp) / 100);
        var held = (int)Math.Floor(record.Hp / 100);
        if (record.Hp >= 0 && record.AssignedPower > held)
        {
            ShipBattleEntity!.ReleasePower(record.AssignedPower - held, this);
            AssignPower(held);
        }
        if (record.Hp <= 0)
        {
            ReinforcedHp = 0;
            Destroyed();
        }
        RefreshBars();
    }

    public void DamageAllBarrierModules(int amount)
    {
        var defense = TotalDefenceBonus + 100;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (AsBarrier(module) is { HpRemaining: > 0 } barrier)
                barrier.AbsorbDamage(defense == 0 ? 0 : amount * 100 / defense);
        }
    }

    /// <summary>
    /// Damages all crew in the room by the same amount. Once a member's ability has prevented damage, those after it
    /// take less, too.
    /// </summary>
    public void CharactersTakeDamage(GameEntity source, double damage)
    {
        if (InvulnerableCount > 0) return;
        foreach (var member in CrewInRoom())
        {
            if (!member.IsAlive) continue;
            var prevents = member.Character.CharacterDesign?.CollectionDesign?.EnhancementType
                == EnhancementType.PreventDamageSkill;
            if (prevents) LetReact(member, ref damage);
            member.TakeDamage(source, damage);
            if (!prevents) LetReact(member, ref damage);
        }

        static void LetReact(CharacterBattleEntity member, ref double damage) =>
            member.CheckCollectionAbility(CollectionTriggerType.TakeDamageFromRoom, ref damage, damage,
                targetCharacter: null, targetRoom: null, triggerArgument: damage);
    }

    /// <summary>
    /// All crew in the room. The list is lent until the step ends, so a loop over it can continue when members die or
    /// leave.
    /// </summary>
    public List<CharacterBattleEntity> CrewInRoom()
    {
        var all = Frames.Lists.Crew.Copy(friendlyCharactersInRoom);
        all.AddRange(enemyCharactersInRoom);
        return all;
    }

    private void AbsorbByModules(ref int amount, ref int direct)
    {
        if (modules.Count == 0) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (AsBarrier(module) is not { } barrier) continue;
            if (barrier.HpRemaining > 0 && direct > 0) direct = barrier.AbsorbDamage(direct);
            if (barrier.HpRemaining > 0 && amount > 0) amount = barrier.AbsorbDamage(amount);
        }
    }

    /// <summary>The module, if it takes damage in the room's place; otherwise null.</summary>
    internal static ModuleBattleEntity? AsBarrier(ModuleEntity module) =>
        module is ModuleBattleEntity { Item.ItemDesign: { Priority: > 0, IsDestroyed: false } } barrier
            ? barrier
            : null;
}
