/*
 * Answers whether a crew member's special ability would do anything now, and carries it out.
 * CanCharacterCastSuperPower only asks; CharacterCastSuperPower checks again, changes the crew or
 * the room, and returns whether the ability is spent. Both switch over the ability type and share
 * the small checks at the end, so a rule about rooms changes for both at once. Health is reckoned
 * in hundredths and lasting effects in plain counts, so one strength is converted in two ways.
 * Ownership of the room decides what may be done to it, while being on another ship decides who
 * counts as friend or enemy.
 */
namespace Quorvane.Game;

/// <summary>Effects of the crew's special abilities.</summary>
public static class SpecialAbilities
{
    /// <summary>
    /// Deadly is the damage that a self-destructing crew member deals to itself. ModulesBroken is
    /// handed over once for each of three module types, so the types don't share it.
    /// </summary>
    private const int Deadly = 9999999, ModulesBroken = 10;

    /// <summary>
    /// Whether the crew member's ability would do anything now. Always false for fire walks and explosive gifts.
    /// </summary>
    public static bool CanCharacterCastSuperPower(this BattleFrameController frames, CharacterBattleEntity crew) =>
        frames.CanCharacterCastSuperPower(crew, crew.Character.CharacterDesign?.SpecialAbilityType ?? default);

    /// <summary>
    /// Takes the type apart from the crew member's design, so another ability can be asked about,
    /// but level and strength are still the crew member's own.
    /// </summary>
    public static bool CanCharacterCastSuperPower(this BattleFrameController frames, CharacterBattleEntity crew,
        SpecialAbilityType type)
    {
        // A crew member between rooms can't use an ability. The pattern also makes sure that the
        // room has its record, which CanRush needs for the assigned power.
        if (crew.Character.Level < CharacterManager.SuperPowerLevel
                || crew.CurrentRoom is not { Room: { } record } room)
            return false;
        // Compares owners, not places: a boarder in an enemy room gets false here.
        var isOwn = crew.OwnerId == room.OwnerId;
        var strength = crew.Character.currentStats.ABL;
        switch (type)
        {
            case SpecialAbilityType.HealSelfHp: return crew.Hp < crew.MaxHp;
            case SpecialAbilityType.HealSameRoomCharacters:
                return HasWounded(crew.AlliesIn(room));
            // Also true while the room is cooling down, though the ability can't be used then.
            case SpecialAbilityType.AddReload: return isOwn && CanRush(room, record);
            case SpecialAbilityType.DeductReload: return CanStop(room, isOwn, strength);
            // CanRepair expects hundredths, as the cast does: a strength of 2.5 is asked about as
            // 250.
            case SpecialAbilityType.HealRoomHp: return isOwn && CanRepair(room, ToHundredths(strength));
            case SpecialAbilityType.DamageToRoom: return CanBreak(room, isOwn);
            // The button's look asks this, too, so nothing may change here, as it would with GetAttackableCharacter.
            case SpecialAbilityType.DamageToCurrentEnemy or SpecialAbilityType.Freeze
                or SpecialAbilityType.DamageToSameRoomCharacters or SpecialAbilityType.PoisonCrew:
                return EnemiesAround(crew, room).Count > 0;
            case SpecialAbilityType.SetFire: return CanBurn(room, isOwn, strength);
            case SpecialAbilityType.Teleport: return IsBoundForEnemy(crew);
            // Only a strength above the present count gains anything: with 5 left, a strength of 5
            // gives false and 6 gives true.
            case SpecialAbilityType.Invulnerability: return strength > crew.PhaseShiftCount;
            case SpecialAbilityType.ProtectRoom:
                return isOwn && room.DisableCount <= 0 && strength > room.InvulnerableCount;
            case SpecialAbilityType.Bloodlust: return strength > crew.BloodlustCount;
            case SpecialAbilityType.PoisonRoom: return CanPoison(room, strength);
            case SpecialAbilityType.RemoveDebuffsFromSameRoomCharacters:
                // The room's lists are named from its own side, so a boarder's companions are
                // found among the room's enemies.
                return crew.IsOnAnotherShip
                    ? room.enemyCharactersInRoom.Exists(static c => c.IsAlive)
                    : room.friendlyCharactersInRoom.Count > 0;
            case SpecialAbilityType.SelfDestruct: return true;
            default: return false;
        }
    }

    /// <summary>
    /// The level is checked here and not in the longer overload, because collections call that one
    /// for crew of any level.
    /// </summary>
    public static bool CharacterCastSuperPower(this BattleFrameController frames, CharacterBattleEntity crew) =>
        crew.Character.Level >= CharacterManager.SuperPowerLevel &&
            frames.CharacterCastSuperPower(crew, crew.Character.CharacterDesign?.SpecialAbilityType ?? default,
                crew.Character.currentStats.ABL);

    /// <summary>
    /// Uses a special ability, and says whether that spends it. A teleport that the enemy blocks does, too. Collections
    /// use abilities too, at any level. With a strength of 0 the crew member's own counts.
    /// </summary>
    public static bool CharacterCastSuperPower(this BattleFrameController frames, CharacterBattleEntity crew,
        SpecialAbilityType abilityType, double abilityStat)
    {
        // Without a room nothing happens and the ability isn't spent, even for those that affect
        // only the crew member itself.
        if (crew.CurrentRoom is not { Room: { } record } room) return false;
        // The crew member's own strength decides whether a room can be stopped, burnt or poisoned, even if a collection
        // gives another.
        var own = crew.Character.currentStats.ABL;
        // Negative strengths are replaced as well. This has to come before the next two values,
        // which are derived from the result.
        if (abilityStat <= 0) abilityStat = own;
        // Used for health and damage: a strength of 12.5 becomes 1250.
        var amount = ToHundredths(abilityStat);
        // Used for effects that are kept as a count, such as freezing, poison or invulnerability.
        var duration = BattleMath.ToInt(abilityStat);
        var isOwn = crew.OwnerId == room.OwnerId;
        switch (abilityType)
        {
            case SpecialAbilityType.HealSelfHp:
                if (crew.Hp >= crew.MaxHp) return false;
                Heal(crew, amount, crew);
                return true;
            case SpecialAbilityType.HealSameRoomCharacters:
                var healed = false;
                foreach (var ally in AlliesAround(crew, room))
                {
                    // Heal also cures status effects, so an ally at full health is passed over for
                    // both. If all are at full health, the ability isn't spent.
                    if (ally.Hp >= ally.MaxHp) continue;
                    Heal(ally, amount, crew);
                    healed = true;
                }
                return healed;
            case SpecialAbilityType.AddReload:
                // Stricter than the question above: the room must have finished its cooldown, too.
                if (!isOwn || room.CooldownRemaining > 0 || !CanRush(room, record)) return false;
                room.CharacterUsedSuperPower(crew, abilityType, abilityStat);
                return true;
            case SpecialAbilityType.DeductReload:
                // With an own strength of 3 and a pause of 4 this refuses, even if a collection
                // gives 8; once it passes, the room is handed the 8.
                if (!CanStop(room, isOwn, own)) return false;
                room.CharacterUsedSuperPower(crew, abilityType, abilityStat);
                return true;
            case SpecialAbilityType.HealRoomHp:
                if (!isOwn || !CanRepair(room, amount)) return false;
                room.RepairRoom(amount.RoundToInt(), isCrewRepair: true, maxReinforce: true);
                // The counts are cleared only after CanRepair has read two of them, burning and
                // pause. Poison or a hack alone doesn't let the ability be used on a room that is
                // whole and can't be reinforced further.
                room.PoisonCount = 0;
                room.BreakCount = 0;
                room.HackCount = 0;
                room.WeakenCount = 0;
                room.SlowCount = 0;
                room.PauseCount = 0;
                room.BurningCount = 0;
                room.ClearEMPOnModules();
                return true;
            case SpecialAbilityType.DamageToRoom:
                if (!CanBreak(room, isOwn)) return false;
                // The barrier modules take the full amount, and then the room takes it again with
                // its modules ignored, so they don't soften the second hit.
                room.DamageAllBarrierModules(amount.RoundToInt());
                room.DestroyRoomModules(ModulesBroken, ModuleType.Trap);
                room.DestroyRoomModules(ModulesBroken, ModuleType.Bouncer);
                room.DestroyRoomModules(ModulesBroken, ModuleType.Recall);
                room.TakeDamage(amount.RoundToInt(), APDamage: 0, ignoreModules: true);
                return true;
            case SpecialAbilityType.DamageToSameRoomCharacters:
                var struck = EnemiesAround(crew, room);
                foreach (var enemy in struck) enemy.TakeDamage(crew, amount);
                if (struck.Count > 0) room.InteriorGasExplosionAnimation();
                // With nobody to strike there is no explosion to see, and the ability isn't spent.
                return struck.Count > 0;
            case SpecialAbilityType.DamageToCurrentEnemy:
                // In an own room the victim has to be from the other side, in an enemy room from
                // the room's side. If the room names nobody, the first enemy around is taken.
                var victim = room.GetAttackableCharacter(sameSideWithRoom: !isOwn)
                    ?? EnemiesAround(crew, room).FirstOrDefault();
                if (victim == null) return false;
                victim.TakeDamage(crew, amount);
                return true;
            case SpecialAbilityType.SetFire:
                if (!CanBurn(room, isOwn, own)) return false;
                room.CharacterUsedSuperPower(crew, abilityType, abilityStat);
                return true;
            case SpecialAbilityType.Teleport:
                // The ship is remembered before the jump, because the lift and the teleport room
                // to release afterwards are on the ship that was left.
                if (!IsBoundForEnemy(crew) || crew.currentShip is not { } left) return false;
                // After a blocked jump the crew member keeps its lift and teleport room, though
                // the ability is spent.
                if (frames.TeleportToShip(left, crew, teleportRoomEntity: null))
                {
                    left.CharacterReleaseLift(crew);
                    left.CharacterReleaseTeleportRoom(crew);
                }
                return true;
            case SpecialAbilityType.Freeze:
                var frozen = EnemiesAround(crew, room);
                if (frozen.Count == 0) return false;
                for (var i = 0; i < frozen.Count; i++)
                {
                    frozen[i].TakeFreezeEffect(duration, crew);
                    // Freezing one enemy may change who stands in the room.
                    frozen = EnemiesAround(crew, room);
                }
                return true;
            case SpecialAbilityType.FireWalk:
                // Spent in any room, own or enemy, without the checks that SetFire makes.
                crew.SetFireToRoom(duration);
                return true;
            case SpecialAbilityType.Invulnerability:
                // A weaker use never shortens a stronger one: with 6 left and a strength of 4 the
                // count stays and the debuffs aren't cleared. The ability is spent all the same,
                // unlike ProtectRoom, which refuses.
                if (abilityStat > crew.PhaseShiftCount)
                {
                    crew.PhaseShiftCount = duration;
                    crew.ClearAllDebuffs();
                }
                return true;
            case SpecialAbilityType.ProtectRoom:
                if (!isOwn || room.DisableCount > 0 || abilityStat <= room.InvulnerableCount) return false;
                room.InvulnerableCount = duration;
                return true;
            case SpecialAbilityType.Bloodlust:
                if (abilityStat > crew.BloodlustCount) crew.BloodlustCount = duration;
                return true;
            case SpecialAbilityType.PoisonRoom:
                if (!CanPoison(room, own)) return false;
                room.CharacterUsedSuperPower(crew, abilityType, abilityStat);
                room.InteriorPoisonAnimation();
                return true;
            case SpecialAbilityType.RemoveDebuffsFromSameRoomCharacters:
                // Spent even if no ally has a debuff.
                foreach (var ally in AlliesAround(crew, room)) ally.ReduceAllDebuffs(duration);
                return true;
            case SpecialAbilityType.SelfDestruct:
                // The crew member is hit first, as its own source; the enemies are looked up only
                // after that.
                crew.TakeDamage(crew, Deadly);
                foreach (var enemy in EnemiesAround(crew, room)) enemy.TakeDamage(crew, amount);
                // Unlike DamageToRoom, this doesn't ask who owns the room, so an own room is
                // damaged, too.
                room.DamageAllBarrierModules(amount.RoundToInt());
                room.TakeDamage(amount.RoundToInt(), APDamage: 0, ignoreModules: true);
                room.InteriorExplosionAnimation();
                return true;
            case SpecialAbilityType.XmasExplosion:
                if (EnemiesAround(crew, room).Count == 0) return false;
                // The room gets hundredths here, while the other abilities that go through this
                // call hand over the plain strength.
                room.CharacterUsedSuperPower(crew, abilityType, amount);
                return true;
            case SpecialAbilityType.PoisonCrew:
                var poisoned = EnemiesAround(crew, room);
                if (poisoned.Count == 0) return false;
                foreach (var enemy in poisoned) enemy.TakePoisonEffect(duration, crew);
                room.InteriorPoisonAnimation();
                return true;
            default: return false;
        }
    }

    /// <summary>
    /// Whether the crew member is bound for the enemy's ship. One that works at home has no place there to appear in.
    /// </summary>
    private static bool IsBoundForEnemy(CharacterBattleEntity crew) =>
        !crew.IsOnAnotherShip && crew.TargetRoom is { } target && target.OwnerId != crew.OwnerId;

    /// <summary>Converts points to hundredths.</summary>
    private static double ToHundredths(double stat) =>
        BattleMath.RoundTo(stat * 100, 10, MidpointRounding.AwayFromZero);

    /// <summary>
    /// The room's friends are a boarder's enemies. A boarder also reaches cloaked crew, while at
    /// home cloaked intruders are left out; invulnerable ones are left out on both sides.
    /// </summary>
    internal static List<CharacterBattleEntity> EnemiesAround(CharacterBattleEntity crew, RoomBattleEntity room) =>
        crew.IsOnAnotherShip
            ? room.GetFriendlyCharacterEntitiesInRoom(getInvulnerable: false, getCloaked: true)
            : room.GetEnemyCharacterEntitiesInRoom(getInvulnerable: false, getCloaked: false);

    /// <summary>
    /// The mirror image of EnemiesAround, but nobody is left out for being invulnerable or cloaked.
    /// </summary>
    private static List<CharacterBattleEntity> AlliesAround(CharacterBattleEntity crew, RoomBattleEntity room) =>
        crew.IsOnAnotherShip
            ? room.GetEnemyCharacterEntitiesInRoom(getInvulnerable: true, getCloaked: true)
            : room.GetFriendlyCharacterEntitiesInRoom(getInvulnerable: true, getCloaked: true);

    private static bool HasWounded(List<CharacterBattleEntity> crew)
    {
        foreach (var member in crew)
        {
            // The dead are below full health as well, so they have to be ruled out first.
            if (member.IsAlive && member.Hp < member.MaxHp) return true;
        }
        return false;
    }

    /// <summary>
    /// Needs power, a reload time of at least 1, progress still to be made and a room that isn't
    /// disabled. The cooldown isn't part of it; the cast checks that itself.
    /// </summary>
    private static bool CanRush(RoomBattleEntity room, QVRoom record) =>
        record.AssignedPower >= 1 && room.RoomDesign!.ReloadTime >= 1 && !room.IsFullProgress && room.DisableCount <= 0;

    private static bool CanRepair(RoomBattleEntity room, double amount)
    {
        if (room.DisableCount > 0) return false;
        // A room at full health can still be reinforced up to the whole part of this quotient: if
        // it is 12.7, a room with 11 reinforced can gain, and one with 12 can't.
        var canReinforce = room.ReinforcedHp < Math.Floor(amount / RoomBattleEntity.ReinforcedPart);
        return room.Hp < room.MaxHp || canReinforce || room.BurningCount >= 1 || room.PauseCount >= 1;
    }

    private static bool CanStop(RoomBattleEntity room, bool isOwn, double strength) =>
        !isOwn && room.CanFunction && strength > room.PauseCount && room.MaxHp > 0;
    private static bool CanBreak(RoomBattleEntity room, bool isOwn) => !isOwn && room.Hp > 0 && room.CanFunction;
    /// <summary>
    /// Burning adds one condition to breaking: the new fire has to be stronger than the present
    /// one.
    /// </summary>
    private static bool CanBurn(RoomBattleEntity room, bool isOwn, double strength) =>
        CanBreak(room, isOwn) && strength > room.BurningCount;
    /// <summary>
    /// Doesn't ask for the owner, so an own room qualifies, too.
    /// </summary>
    private static bool CanPoison(RoomBattleEntity room, double strength) =>
        room.CanFunction && strength > room.PoisonCount;

    private static void Heal(CharacterBattleEntity member, double amount, CharacterBattleEntity source)
    {
        member.ReceiveHealing(amount, source);
        member.CureStatusEffects();
    }
}
