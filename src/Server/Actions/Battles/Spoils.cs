/*
 * Books the results of a battle on the players and the attacker's ship. Judgement.Finish calls
 * Book once the outcome is set; Book counts the battle, pays or charges the attacker, and then has
 * Settle do the same for the defender through an Ask of his own. Book also changes the battle's
 * results, so the battle has to be stored and logged after it. Leave is a separate step that
 * writes hull, items, room charges and crew experience back from an Aftermath.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Moves what a battle decided: trophies, goods, damage, what was fired, what the crew has learnt.</summary>
internal static class Spoils
{
    public static void Book(Ask ask, QVBattle battle, Verdict verdict)
    {
        var isLegendary = battle.LeagueType == LeagueType.Legendary;
        // Comes first, because the steps below read the results of the battle.
        if (isLegendary) battle.InitializeLegendaryResult(verdict.EnemyHull);
        // The world's captains lose nothing, nor does who has left the game meanwhile.
        var defender = ask.World.Captains.Find(battle.DefendingUserId) == null && ask.World.User(battle.DefendingUserId) != null ? ask.Of(battle.DefendingUserId) : null;
        Count(ask.Player, defender?.Player, battle.OutcomeType);
        // A draw ends the row of victories just as a defeat does.
        if (battle.OutcomeType == OutcomeType.AttackerWon)
        {
            ask.Count(ObjectiveType.WinPVPBattles);
            ask.Count(ObjectiveType.WinPVPBattlesInARow);
        }
        else TaskProgressions.Restart(ask, ObjectiveType.WinPVPBattlesInARow);
        // In the legendary league every attack brings what its result says, and none costs anything.
        if (isLegendary || battle.OutcomeType == OutcomeType.AttackerWon)
        {
            // Win reads the player's league for its bonus, so it is paid before Move changes the
            // trophies.
            Win(ask, battle);
            Move(ask, battle.WinTrophyResult);
        }
        else if (battle.OutcomeType == OutcomeType.DefenderWon)
        {
            Lose(ask, battle.AttackerLoseMineralsResult, battle.AttackerLoseGasResult);
            // Nobody loses trophies that he hasn't, and the log tells what was lost.
            battle.LoseTrophyResult = Math.Min(battle.LoseTrophyResult, ask.Player.Trophy);
            // With 3 trophies and a stake of 8 the result becomes 3: the attacker ends at 0, and
            // Settle gives the defender 3, not 8.
            Move(ask, -battle.LoseTrophyResult);
        }
        // Has to happen before Settle, so that a legendary attack without a victory takes no goods
        // from the defender.
        if (isLegendary && battle.OutcomeType != OutcomeType.AttackerWon) battle.DefenderLoseRewardsString = "";
        if (defender != null) Settle(defender, battle, isLegendary);
        // Count and Move change the players in memory alone; these two calls store them.
        ask.Save(ask.Player);
        defender?.Save(defender.Player);
    }

    /// <summary>
    /// The defender's victory is tested before the league, so he is paid for it in a legendary
    /// battle too. A draw outside that league moves nothing.
    /// </summary>
    private static void Settle(Ask defender, QVBattle battle, bool isLegendary)
    {
        if (battle.OutcomeType == OutcomeType.DefenderWon)
        {
            defender.GiveWhatFits(new QVResourceGroup(CurrencyType.Mineral, battle.DefenderWinMineralsResult, 0));
            defender.GiveWhatFits(new QVResourceGroup(CurrencyType.Gas, battle.DefenderWinGasResult, 0));
            Move(defender, battle.LoseTrophyResult);
        }
        else if (isLegendary || battle.OutcomeType == OutcomeType.AttackerWon)
        {
            Lose(defender, battle.DefenderLoseMineralsResult, battle.DefenderLoseGasResult);
            // Move stops at 0: a defender with 10 trophies who should lose 25 loses 10, while the
            // attacker still gets 25.
            Move(defender, -battle.WinTrophyResult);
        }
    }

    private static void Win(Ask ask, QVBattle battle)
    {
        // VIP is judged by the date of the battle, so a status that has run out since then still
        // counts.
        var (isVip, league) = (ask.Player.VipExpiryDate > battle.BattleDate, ask.Player.QvLeague);
        var (loot, experience) = (Situations.Raise(ask, TriggerType.PvP, ChangeType.AddLoot), Situations.Raise(ask, TriggerType.PvP, ChangeType.AddEXP));
        ask.GiveWhatFits(new QVResourceGroup(CurrencyType.Mineral, Raised(QVBattle.WithBonus(battle.AttackerWinMineralsResult, Bonus(league?.MineralReward), isVip)), 0));
        ask.GiveWhatFits(new QVResourceGroup(CurrencyType.Gas, Raised(QVBattle.WithBonus(battle.AttackerWinGasResult, Bonus(league?.GasReward), isVip)), 0));
        // Teaches just the extra percentage, and just crew members who are in a room: 90
        // experience at 50 percent makes 45. What the fight itself taught them is booked in Leave.
        foreach (var member in experience > 0 ? ask.Ship.QVMainCharacters.Where(static member => member.RoomId != 0) : [])
        {
            Trainings.Learn(member, battle.AttackerWinXPResult * experience / 100);
            ask.Save(member);
        }

        // The loot percentage goes on top of the league and VIP bonus and is rounded down: 201 at
        // 25 percent becomes 251.
        int Raised(int won) => won * (100 + loot) / 100;
        int Bonus(int? reward) => (int)(battle.LeagueBonusPercentage * (reward ?? 0));
    }

    /// <summary>
    /// Takes no more than there is: who owes 500 and has 300 pays 300.
    /// </summary>
    private static void Lose(Ask ask, int minerals, int gas)
    {
        ask.Pay(CurrencyType.Mineral, Math.Min(minerals, ask.Balance(CurrencyType.Mineral)));
        ask.Pay(CurrencyType.Gas, Math.Min(gas, ask.Balance(CurrencyType.Gas)));
    }

    /// <summary>Who reaches the highest league fights by its rules.</summary>
    private static void Move(Ask ask, int trophies)
    {
        ask.Player.Trophy = Math.Max(0, ask.Player.Trophy + trophies);
        ask.Player.HighestTrophy = Math.Max(ask.Player.HighestTrophy, ask.Player.Trophy);
        // Worked out anew at each change, so a player who falls out of the highest league goes
        // back to Standard, as does one without a league.
        ask.Player.LeagueType = ask.Player.QvLeague is { } league && LeagueManager.GetNextLeagueFromLeague(league) == null ? LeagueType.Legendary : LeagueType.Standard;
    }

    /// <summary>The attacker's ship as the battle left it; it has been mending itself since then.</summary>
    public static void Leave(Ask ask, QVBattle battle, Aftermath left)
    {
        // The cast keeps fractions of a second that a division of whole numbers would drop. The
        // date is capped at the present, so the ship is never dated to the future.
        var (ship, lastShot) = (ask.Ship, battle.BattleDate.AddSeconds((double)battle.BattleEndFrame / BattleFrameController.FRAME_SIZE));
        (ship.Hp, ship.UpdateDate) = (left.Hull, lastShot < ask.Now ? lastShot : ask.Now);
        ask.Save(ship);
        foreach (var item in ship.QVMainItems)
        {
            if (!left.ItemsUsed.TryGetValue(item.ItemId, out var used)) continue;
            // Subtracts what was used instead of setting a remainder, so changes made since the
            // battle began are kept. Items that weren't used are left alone.
            item.Quantity = Math.Max(0, item.Quantity - used);
            ask.Save(item);
        }
        foreach (var room in ship.QVMainRooms)
        {
            if (!left.ChargesUsed.TryGetValue(room.RoomId, out var used)) continue;
            room.CapacityUsed = Math.Max(0, room.CapacityUsed - used);
            ask.Save(room);
        }
        foreach (var member in ship.QVMainCharacters)
        {
            // A negative number takes experience away, though not below 0.
            if (!left.CrewXp.TryGetValue(member.CharacterId, out var learnt)) continue;
            // Beside what it has learnt elsewhere meanwhile.
            if (learnt > 0) Trainings.Learn(member, learnt);
            else member.Xp = Math.Max(0, member.Xp + learnt);
            ask.Save(member);
        }
    }

    private static void Count(QVUser attacker, QVUser? defender, OutcomeType outcome)
    {
        switch (outcome)
        {
            case OutcomeType.AttackerWon:
                attacker.PVPAttackWins++;
                if (defender != null) defender.PVPDefenceLosses++;
                break;
            case OutcomeType.DefenderWon:
                attacker.PVPAttackLosses++;
                if (defender != null) defender.PVPDefenceWins++;
                break;
            // Whatever isn't a victory for either side counts as a draw. Without a defender to
            // book, the attacker's numbers alone change.
            default:
                attacker.PVPAttackDraws++;
                if (defender != null) defender.PVPDefenceDraws++;
                break;
        }
    }
}
