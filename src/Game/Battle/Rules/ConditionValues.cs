/*
 * Turns a condition and an entity into the numbers that a rule compares: a current value, a
 * maximum, and a flag that tells whether the entity has such a value at all.
 * ProcessConditionValues sets the defaults, answers for the hit points of rooms itself and hands
 * other battle entities to Read, whose switch picks the value by the condition's parameter. Read
 * turns to CountDeployed, ToHundredths and OfCrew where a plain property isn't enough. Nothing is
 * stored between calls, and the comparison itself is left to the caller.
 */
namespace Quorvane.Game;

/// <summary>The number that a condition compares.</summary>
public static class ConditionValues
{
    /// <summary>Above it, evasion is rounded down, so only certain evasion counts as a full hundred.</summary>
    private const double AlmostSureEvasion = 99;

    /// <summary>
    /// Finds the value that a condition compares. <paramref name="firstPass"/> is false for an entity that doesn't have
    /// such a value. Anything that takes no part in battles has 0.
    /// </summary>
    public static void ProcessConditionValues(GameEntity? thisEntity, GameEntity sourceEntity,
        ConditionTypeDesign condition, out bool firstPass, out int currentValue, out int maxValue, int stopValue)
    {
        // These defaults are a result in themselves: a null entity, or one that isn't a
        // BattleEntityInterface, leaves with (true, 0, 0), so a comparison with 0 can still hold
        // for it.
        firstPass = true;
        currentValue = 0;
        maxValue = 0;
        // Rules ask for the hit points of all rooms in every step, so these bypass the long list.
        if (condition.ConditionTypeParameter == ConditionTypeParameter.Hp && thisEntity is RoomBattleEntity room)
        {
            currentValue = BattleMath.ToInt(room.Hp);
            // For a room the maximum is MaxHp whatever the condition's key says, unlike in the Hp
            // case of Read.
            maxValue = BattleMath.ToInt(room.MaxHp);
        }
        else if (thisEntity is BattleEntityInterface entity)
            Read(entity, sourceEntity, condition, ref firstPass, ref currentValue, ref maxValue, stopValue);
    }

    /// <summary>
    /// The values come in by ref, so a case that sets just currentValue keeps the caller's
    /// firstPass of true and maxValue of 0. A new case has to clear firstPass itself for entities
    /// that lack the value.
    /// </summary>
    private static void Read(BattleEntityInterface entity, GameEntity sourceEntity, ConditionTypeDesign condition,
        ref bool firstPass, ref int currentValue, ref int maxValue, int stopValue)
    {
        // The cast holds because the entity arrived as a GameEntity. Ownership matters for
        // reloads, cooldowns and the queues of rooms, where firstPass becomes false for another
        // owner's entity.
        var isOwn = ((GameEntity)entity).OwnerId == sourceEntity.OwnerId;
        switch (condition.ConditionTypeParameter)
        {
            // Rooms don't get here, as ProcessConditionValues has already answered for them.
            case ConditionTypeParameter.Hp:
                // The key says which hit points the percentage refers to.
                currentValue = BattleMath.ToInt(entity.Hp);
                maxValue = BattleMath.ToInt(
                    condition.ConditionTypeKey == ConditionTypeParameter.MaxHp ? entity.MaxHp : entity.StartingHp);
                break;
            case ConditionTypeParameter.Shield:
                currentValue = BattleMath.ToInt(entity.AvailableShield);
                maxValue = BattleMath.ToInt(entity.MaxShield);
                break;
            case ConditionTypeParameter.FriendlyCount:
                // The two counts are relative to the entity whose rule it is, and they alone
                // receive stopValue.
                currentValue = entity.FriendlyTargetingCountWithReference(sourceEntity, stopValue);
                break;
            case ConditionTypeParameter.EnemyCount:
                currentValue = entity.EnemyTargetingCountWithReference(sourceEntity, stopValue);
                break;
            // This and the lengths below have no maximum: maxValue stays 0, so they are plain
            // numbers and not shares of something.
            case ConditionTypeParameter.CloakingDuration: currentValue = entity.CloakingFrame; break;
            case ConditionTypeParameter.EMPLength: currentValue = entity.PauseCount; break;
            case ConditionTypeParameter.FireLength: currentValue = entity.BurningCount; break;
            case ConditionTypeParameter.PoisonLength: currentValue = entity.PoisonCount; break;
            case ConditionTypeParameter.SlowLength: currentValue = entity.SlowCount; break;
            case ConditionTypeParameter.HackLength: currentValue = entity.HackCount; break;
            case ConditionTypeParameter.WeakenLength: currentValue = entity.WeakenCount; break;
            case ConditionTypeParameter.BreakLength: currentValue = entity.BreakCount; break;
            case ConditionTypeParameter.Speed: (currentValue, maxValue) = (entity.CurrentSpeed, entity.MaxSpeed); break;
            case ConditionTypeParameter.ReloadTime:
                firstPass = isOwn && entity.MaxReload > 0;
                // Without a reload both values stay 0. ToHundredths makes a whole number first and
                // then multiplies, so a reload of 3 gives 300 and fractions are lost.
                if (firstPass)
                    (currentValue, maxValue) = (ToHundredths(entity.ReloadProgress), ToHundredths(entity.MaxReload));
                break;
            // With a CooldownTime of 80 and nothing remaining, a condition on 0 gets (true, 0,
            // 80), while one on 5 gets false. The numbers are filled in even when firstPass is
            // false, so firstPass has to be read before them.
            case ConditionTypeParameter.CooldownTime:
                // While nothing cools down, only a comparison with 0 can hold.
                firstPass = isOwn && entity.CooldownTime > 0
                    && (condition.ConditionTypeParameterValue == 0 || entity.CooldownRemaining >= 1);
                (currentValue, maxValue) = (entity.CooldownRemaining, isOwn ? Math.Max(0, entity.CooldownTime) : 0);
                break;
            case ConditionTypeParameter.DeployCount:
                CountDeployed(entity, condition.ConditionParameterArgument, out currentValue, out maxValue);
                break;
            // Here the maximum is itself the value to compare, so it goes into currentValue.
            case ConditionTypeParameter.MaxHp: currentValue = BattleMath.ToInt(entity.MaxHp); break;
            case ConditionTypeParameter.ShipPower:
                (currentValue, maxValue) = (entity.AssignedPower, entity.MaxSystemPower);
                break;
            case ConditionTypeParameter.Stamina:
                firstPass = entity.MaxStamina > 0;
                if (firstPass)
                {
                    // Rounding up keeps a last remnant visible: stamina of 0.2 counts as 1, and 0
                    // is reached only when none is left.
                    currentValue = (int)Math.Ceiling(entity.Stamina);
                    maxValue = (int)Math.Ceiling(entity.MaxStamina);
                }
                break;
            case ConditionTypeParameter.Invulnerability: currentValue = entity.IsInvulnerable ? 1 : 0; break;
            case ConditionTypeParameter.Special: currentValue = entity.SpecialUsed ? 1 : 0; break;
            case ConditionTypeParameter.Healing: currentValue = entity.IsHealing ? 1 : 0; break;
            case ConditionTypeParameter.Evasion:
                var (evasion, max) = (entity.AvailableEvasion, entity.MaxEvasion);
                // A ship passes even if its highest evasion is 0. Other entities need a maximum
                // above 0.
                firstPass = entity is ShipBattleEntity || max > 0;
                // For example, 98.2 becomes 99, but 99.4 also becomes 99 and not 100.
                currentValue = (int)(evasion > AlmostSureEvasion ? Math.Floor(evasion) : Math.Ceiling(evasion));
                if (firstPass) maxValue = BattleMath.ToInt(max);
                break;
            case ConditionTypeParameter.Type: currentValue = entity.TypeInt; break;
            case ConditionTypeParameter.Category: currentValue = entity.CategoryInt; break;
            case ConditionTypeParameter.PowerProduced:
                (currentValue, maxValue) = (entity.TotalPowerGenerated, entity.MaxPowerGenerated);
                break;
            // The reduction is measured against the same maximum as the power produced, so the two
            // shares can be compared.
            case ConditionTypeParameter.PowerReduced:
                (currentValue, maxValue) = (entity.PowerReduced, entity.MaxPowerGenerated);
                break;
            // The maximum is a fixed 100, as the reduction is taken as a percentage. A reduction
            // of 12.1 counts as 13.
            case ConditionTypeParameter.DamageResistance:
                (currentValue, maxValue) = ((int)Math.Ceiling(entity.DamageReduction), 100);
                break;
            case ConditionTypeParameter.Ammo:
                currentValue = entity.GetRemainingAmmo(condition.ConditionParameterArgument);
                maxValue = entity.GetMaxAmmo(condition.ConditionParameterArgument);
                break;
            case ConditionTypeParameter.Arrived:
                (firstPass, currentValue) = OfCrew(entity, static c => c.ArrivedAtTargetRoom);
                break;
            case ConditionTypeParameter.OnAnotherShip:
                (firstPass, currentValue) = OfCrew(entity, static c => c.IsOnAnotherShip);
                break;
            case ConditionTypeParameter.InCombat:
                (firstPass, currentValue) = OfCrew(entity, static c => c.InCombat);
                break;
            case ConditionTypeParameter.InQueue:
                // A room gives the length of its queue, such as 3, whereas a crew member gives 1
                // or 0 for being in one. A room of another owner, or one whose design has no
                // queue, doesn't pass.
                if (entity is RoomBattleEntity room)
                    (firstPass, currentValue) =
                        isOwn && room.RoomDesign is { HasQueue: true } ? (true, room.characterQueue.Count) : (false, 0);
                else (firstPass, currentValue) = OfCrew(entity, static c => c.InQueue);
                break;
            // An unknown parameter fails, in contrast to an entity outside battles, which passes
            // with 0.
            default: firstPass = false; break;
        }
    }

    /// <summary>
    /// Counts how many craft, androids or missiles of a room are out, of the n-th kind of its ship's ammunition.
    /// </summary>
    /// <param name="slot">The kind, from 1; 0 stands for all. Conditions on ammunition count from 0.</param>
    private static void CountDeployed(BattleEntityInterface entity, int slot, out int current, out int max)
    {
        (current, max) = (entity.DeployCount, entity.MaxDeploy);
        // Without a slot, or for an entity that isn't a room, the totals over all kinds stand.
        if (slot <= 0 || entity is not RoomBattleEntity room) return;
        // From here on the count is for one kind, so the totals must go. Slot 2 looks at
        // AmmoAt(1), and a slot without an item ends as 0 of 0.
        current = 0;
        max = 0;
        if (room.AmmoAt(slot - 1) is not { } item) return;
        switch (room)
        {
            case MissileRoomEntity launcher when room.RoomDesign!.RoomType == RoomType.Missile:
                // Missiles under way are matched by missile design and not by item, so two items
                // that share a missile design are counted together. No maximum is set for them.
                var design = item.ItemDesign?.MissileDesign?.MissileDesignId;
                foreach (var missile in launcher.deployedMissiles)
                {
                    if (missile.missileDesign?.MissileDesignId == design) current++;
                }
                break;
            case CarrierRoomEntity carrier:
                foreach (var craft in carrier.crafts)
                {
                    if (craft.item?.ItemDesignId == item.ItemDesignId) current++;
                }
                // The maximum is the carrier's whole capacity and not a share for this kind: two
                // crafts of the kind on a carrier for six give 2 of 6.
                max = carrier.MaxDeploy;
                break;
            case AndroidRoomEntity maker:
                foreach (var android in maker.activeAndroids)
                {
                    // An android is matched through the item it was made from. One without an item
                    // has a null id and doesn't count for a real item.
                    if (android.QVBattleCharacter?.AndroidItem?.ItemDesignId == item.ItemDesignId) current++;
                }
                max = maker.MaxDeploy;
                break;
        }
    }

    /// <summary>A reload in hundredths. One that is too long wraps round, for every device alike.</summary>
    private static int ToHundredths(double value) =>
        double.IsInfinity(value) ? 0 : unchecked(BattleMath.ToInt(value) * 100);

    /// <summary>
    /// Gives (false, 0) for rooms and ships. The lambdas passed in are static and capture nothing,
    /// so asking in every step doesn't create a new delegate each time.
    /// </summary>
    private static (bool, int) OfCrew(BattleEntityInterface entity, Func<CharacterBattleEntity, bool> value) =>
        entity is CharacterBattleEntity member ? (true, value(member) ? 1 : 0) : (false, 0);
}
