/*
 * Chooses one sentence of advice from the state of both ships, the seconds that Hud.weapons
 * counted and the battle report. AfterLoss and AfterDraw chain checks that each return a sentence
 * or null, and ?? stops at the first sentence, so the order of a chain is its ranking.
 * AfterLostDefense makes its own checks with the two ships in exchanged roles, and doesn't read
 * those seconds. Nothing is stored here: each call judges the battle as it stands at that moment.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Tells a player who hasn't won what to change, the worst fault first.</summary>
public sealed class BattleAdvice : BattlePart
{
    /// <summary>
    /// Long is in seconds, the others are shares. HardlyHurt serves twice: as the hull that an
    /// enemy must keep for its shield to be blamed, and as the hull below which a ship began a
    /// fight damaged.
    /// </summary>
    private const double Long = 15, MuchDodged = 0.4, MuchLarger = 1.4, FarTooLarge = 2, HardlyHurt = 0.75;
    private const int MinLevelForRules = 4;

    /// <summary>One hull point, in the hundredths that ships count in.</summary>
    private const int Point = 100;
    private const string UnusedPower = "You didn't use all your power: drag up on your weapons to give them more.";
    public const string InTheYard = "New rooms and upgrades take time. You can skip the last five minutes for free.";
    private const string NoWeapon = "Your ship has no weapon: build a laser.";
    private const string NoAmmunition = "You ran out of ammunition: build more before the next battle.";
    private const string OldStock = "Your launcher fired Old Stock, which is weak: build missiles for it.";
    private const string NoShield = "A Shield Generator would have stopped the first hits.";
    private const string NoLauncher =
        "The enemy's shield stopped your lasers. Missiles fly through it: build a launcher.";
    private const string Larger =
        "That ship was far larger: upgrade yours, or look for another opponent before you attack.";

    /// <summary>
    /// Without a current battle this is false, so the rules for fights outside a war apply.
    /// </summary>
    private static bool IsWar => Frames.CurrentBattle?.BattleType == BattleType.Engagement;
    /// <summary>
    /// Searches the rooms anew at each access, which is why WhatLackedFire keeps the list in a
    /// local.
    /// </summary>
    private static List<RoomBattleEntity> Weapons => Own.battleRooms.FindAll(BattleOrders.Aims);

    /// <summary>
    /// An enemy with more than twice the hull ends the search at once, since no other advice would
    /// have turned that fight. A hull 1.4 to 2 times as large is only named by WhatTheEnemyHad,
    /// after the player's own faults.
    /// </summary>
    public static string AfterLoss() => Enemy.MaxHp > Own.MaxHp * FarTooLarge
        ? Larger
        : WhatLackedFire()
            ?? WhatEarlierFightsLeft() ?? WhatStoppedFire() ?? WhatWasLost() ?? WhatTheEnemyHad() ?? WhatElse();

    /// <summary>
    /// Unlike after a loss, neither earlier damage nor a missing or broken shield is mentioned:
    /// WhatFell stands here in place of WhatWasLost.
    /// </summary>
    public static string AfterDraw() => WhatLackedFire()
        ?? WhatStoppedFire() ?? WhatFell() ?? WhatTheEnemyHad() ?? "Time is up: aim all weapons at one room, or upgrade them, to win sooner.";

    /// <summary>
    /// The player's ship was attacked while it fought by its rules: says what it lacked. Since the attacker is always
    /// <see cref="BattlePart.Own"/>, the player's ship is the <see cref="BattlePart.Enemy"/> here. Crew in a damaged
    /// room repair it, which helps most.
    /// </summary>
    public static string AfterLostDefense()
    {
        var weapons = Enemy.battleRooms.FindAll(BattleOrders.Aims);
        if (weapons.Count == 0) return UnlessInTheYard(Enemy, BattleOrders.Aims, NoWeapon);
        if (weapons.Exists(RanOut)) return NoAmmunition;
        // A launcher that has fired missiles in this battle still has them, since a defence uses up none.
        if (weapons.Exists(static room => WeaponCell.FiresOldStock(room)
                && room.QVBattleRoom!.RoomReport is not { missilesUsed: > 0 }))
            return OldStock;
        if (Enemy.MaxShield <= 0) return UnlessInTheYard(Enemy, IsShield, NoShield);
        // Matches crew to reactors by room id, so one member in any reactor room is enough to pass
        // this check.
        if (!Enemy.Crew.Exists(static member => Enemy.Rooms.Exists(room => room.RoomDesign?.RoomType == RoomType.Reactor
            && room.Room!.RoomId == member.Character.RoomId)))
            return "Nobody was at your reactor: crew who stand in a damaged room repair it.";
        // Own is the attacker here, so this asks whether its shield held against the player's
        // lasers.
        if (HasStoppedLasers(Own) && !weapons.Exists(PassesShields))
            return UnlessInTheYard(Enemy, PassesShields, NoLauncher);
        // An unknown ship design makes the comparison false and leads to the advice about crew.
        return Enemy.QVShip.ShipDesign?.ShipLevel >= MinLevelForRules
            ? "While you are away your ship fights by its AI commands: a Command Center lets you write them."
            : "Send more crew to your reactor and your weapons: they repair what is hit.";
    }

    /// <summary>What is being built or upgraded takes no part in fights: nobody needs to be told to build it.</summary>
    private static string UnlessInTheYard(ShipBattleEntity ship, Predicate<RoomBattleEntity> kind, string advice) =>
        ship.Rooms.Exists(room => room.Room is { constructing: true } && kind(room)) ? InTheYard : advice;

    /// <summary>Launchers and cannons.</summary>
    private static bool PassesShields(RoomBattleEntity room) => room is MissileRoomEntity;
    private static bool IsShield(RoomBattleEntity room) => room is ShieldRoomEntity;

    /// <summary>
    /// Goes from faults in handling the weapons to faults in supplying them. Null means that none
    /// was found, and the caller's chain goes on.
    /// </summary>
    private static string? WhatLackedFire()
    {
        var weapons = Weapons;
        if (weapons.Count == 0) return UnlessInTheYard(Own, BattleOrders.Aims, NoWeapon);
        if (Hud.weapons.SecondsWithoutTarget > Long)
            return "A loaded weapon had no target: tap it, then an enemy room. Its AI can aim as well.";
        if (Hud.weapons.SecondsWithFreePower > Long) return UnusedPower;
        if (Hud.weapons.SecondsWithoutWeapon > Long)
            return "All your weapons were destroyed: send crew there to repair them, and put armor beside them.";
        // Must come before the check for empty weapons: with other ammunition aboard, the player
        // needs to switch, not to build.
        if (weapons.Exists(static room => (WeaponCell.IsEmpty(room) || WeaponCell.FiresOldStock(room))
                && WeaponCell.HasStock(room)))
            return "Your ship had other ammunition aboard: tap the weapon, then the ammunition that it should fire.";
        if (weapons.Exists(RanOut)) return NoAmmunition;
        return weapons.Exists(static room => WeaponCell.FiresOldStock(room) && !WasFull(room)) ? OldStock : null;
    }

    /// <summary>
    /// An empty weapon is no fault if the battle began with full stock, because building more was
    /// impossible.
    /// </summary>
    private static bool RanOut(RoomBattleEntity room) => WeaponCell.IsEmpty(room) && !WasFull(room);

    /// <summary>
    /// The battle began with as much ammunition for the room as the ship can hold: more couldn't have been built.
    /// </summary>
    private static bool WasFull(RoomBattleEntity room)
    {
        if (room is not { RoomDesign: { } design, ShipBattleEntity: { } ship }) return false;
        // A missing report gives null here, and a comparison with null is false, so the room
        // counts as not full.
        if (design.HasCharges) return room.QVBattleRoom?.RoomReport?.originalCharges >= design.Capacity;
        // Adds up the space taken at the start by items of the room's own type and rank. Ten items
        // of space 2 hold 20, which is full if the ship's limit is 20, but not if it is 21.
        var held = ReportOf(ship)?.itemReports?.Values.Sum(item => item.ItemDesign is { } kind
            && kind.ItemType == design.ManufactureType && kind.Rank == design.ItemRank
                ? item.originalQuantity * kind.ItemSpace
                : 0);
        return held >= ship.QVShip.GetMaxStorageSpaceForAmmo(design.ItemRank, design.ManufactureType);
    }

    /// <summary>In a war the loser begins the next fight with an intact hull, but the winner doesn't.</summary>
    private static string? WhatEarlierFightsLeft()
    {
        // One whole point of damage is enough in a war: with a MaxHp of 2000, a start at 1900 is
        // reported and one at 1901 isn't. Outside a war the hull must have been below three
        // quarters, here 1500.
        if (IsWar)
            return Own.StartingHp <= Own.MaxHp - Point
                ? "Your hull was already damaged when the fight began. It will be intact again for the next attack."
                : null;
        return Own.StartingHp < Own.MaxHp * HardlyHurt
            ? "Your hull was already damaged when the fight began: repair it before the next one."
            : null;
    }

    /// <summary>A shield stops lasers, and nothing else that is fired.</summary>
    private static bool HasStoppedLasers(ShipBattleEntity ship) => ship.Hp >= ship.MaxHp * HardlyHurt
        && ReportOf(ship) is { } report && report.shieldDamage > report.hullDamage;

    /// <summary>
    /// Null without a current report. Callers take that as no evidence and pass on to their next
    /// check.
    /// </summary>
    private static ShipReport? ReportOf(ShipBattleEntity ship) =>
        BattleManager.Instance.currentBattleReport?.GetShipReport(ship.QVShip.ShipId);

    private static string? WhatStoppedFire()
    {
        // Past this line the shield is to blame. A player who has launchers or cannons is told
        // where to aim them, others to build one.
        if (!HasStoppedLasers(Enemy)) return null;
        return Weapons.Exists(PassesShields)
            ? "The enemy's shield stopped your lasers: aim your missiles at the shield room first."
            : UnlessInTheYard(Own, PassesShields, NoLauncher);
    }

    private static string? WhatFell()
    {
        // TrueForAll is true for an empty list, so without the count a ship that had no crew would
        // be told that its crew fell.
        if (Own.Crew.Count > 0 && Own.Crew.TrueForAll(static member => !member.IsAlive))
            return "All your crew fell: call them out of burning rooms, and train their HP.";
        // Needs all three signs: a room was destroyed, no hit point was repaired in any room, and
        // nobody stands in a damaged room now. Someone who has just arrived there has already
        // understood.
        if (ReportOf(Own)?.roomReports is { } rooms && rooms.Values.Any(static room => room.isDestroyed)
            && rooms.Values.Sum(static room => room.repairedHp) <= 0
            && !Own.Rooms.Exists(static room => room.Hp < room.MaxHp && room.friendlyCharactersInRoom.Count > 0))
            return "Nobody repaired your rooms: tap a crew member, then the damaged room.";
        return Hud.weapons.SecondsWithoutReactor > Long
            ? "Your reactors were hit, and without power nothing works: keep somebody there to repair them."
            : null;
    }

    private static string? WhatWasLost()
    {
        if (WhatFell() is { } fell) return fell;
        // A ship without any shield can't have had it shot down, so this comes before the seconds
        // without one.
        if (Own.MaxShield <= 0) return UnlessInTheYard(Own, IsShield, NoShield);
        return Hud.weapons.SecondsWithoutShield > Long
            ? "Your shield was down: give its room power, and send somebody to repair it."
            : null;
    }

    private static string? WhatTheEnemyHad()
    {
        if (ReportOf(Enemy) is { } report)
        {
            var dodged = report.missileDodges + report.shotDodges;
            var arrived = dodged + report.missileHits + report.shotHits;
            // Dodged shots are part of those that arrived. Three dodges among 7 shots count, as 3
            // is more than 2.8, but among 8 they don't, as the bar is then 3.2. Two or fewer prove
            // nothing.
            if (dodged > 2 && dodged > MuchDodged * arrived)
                return "The enemy dodged many shots: aim at the engine first.";
        }
        return Enemy.MaxHp > Own.MaxHp * MuchLarger ? Larger : null;
    }

    /// <summary>In a war ships fight as they were when they joined, so nothing can be made better.</summary>
    private static string WhatElse()
    {
        // Weapons without a target share the value null, which counts as one more target: one
        // aimed and one idle weapon already make two.
        if (IsWar || Weapons.Select(static room => room.TargetRoom).Distinct().Count() > 1)
            return "Aim all weapons at one room: a destroyed weapon no longer shoots.";
        return UnlessInTheYard(Own, BattleOrders.Aims,
            "You fought well: upgrade a weapon, add armor or hire crew, and try again.");
    }
}
