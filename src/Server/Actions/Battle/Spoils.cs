using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Moves what a battle decided: trophies, goods, damage, what was fired, what the crew has learnt.</summary>
internal static class Spoils
{
    public static void Book(Ask ask, QVBattle battle, Verdict verdict)
    {
        var isLegendary = battle.LeagueType == LeagueType.Legendary;
        if (isLegendary) battle.InitializeLegendaryResult(verdict.EnemyHull);
        // The world's captains lose nothing, nor does who has left the game meanwhile.
        var defender = ask.World.Captains.Find(battle.DefendingUserId) == null && ask.World.User(battle.DefendingUserId) != null ? ask.Of(battle.DefendingUserId) : null;
        CountAttack(ask.Player, battle.OutcomeType);
        if (battle.OutcomeType == OutcomeType.AttackerWon)
        {
            ask.Count(ObjectiveType.WinPVPBattles);
            ask.Count(ObjectiveType.WinPVPBattlesInARow);
        }
        else TaskProgressions.Restart(ask, ObjectiveType.WinPVPBattlesInARow);
        // In the legendary league every attack brings what its result says, and none costs anything.
        if (isLegendary || battle.OutcomeType == OutcomeType.AttackerWon)
        {
            Win(ask, battle);
            Move(ask, battle.WinTrophyResult);
        }
        else if (battle.OutcomeType == OutcomeType.DefenderWon)
        {
            battle.AttackerLoseRewardsString = Lose(ask, battle.AttackerLoseMineralsResult, battle.AttackerLoseGasResult);
            // Nobody loses trophies that he hasn't, and the log tells what was lost.
            battle.LoseTrophyResult = Math.Min(battle.LoseTrophyResult, ask.Player.Trophy);
            Move(ask, -battle.LoseTrophyResult);
        }
        ask.Save(ask.Player);
        if (defender != null) Settle(defender, battle, isLegendary);
    }

    /// <summary>For a captain of the world who attacks: he wins and loses nothing.</summary>
    public static void BookDefence(Ask defender, QVBattle battle)
    {
        battle.WinTrophyResult = Math.Min(battle.WinTrophyResult, defender.Player.Trophy);
        Settle(defender, battle, isLegendary: false);
    }

    /// <summary>The log tells what was really won or lost.</summary>
    private static void Settle(Ask defender, QVBattle battle, bool isLegendary)
    {
        CountDefence(defender.Player, battle.OutcomeType);
        if (battle.OutcomeType == OutcomeType.DefenderWon)
        {
            battle.DefenderWinRewardsString = Stakes.Text(Given(defender, CurrencyType.Mineral, battle.DefenderWinMineralsResult), Given(defender, CurrencyType.Gas, battle.DefenderWinGasResult), battle.DefenderWinXPResult);
            Move(defender, battle.LoseTrophyResult);
        }
        else if (isLegendary || battle.OutcomeType == OutcomeType.AttackerWon)
        {
            // Legends win trophies by lost attacks, too, but no goods.
            battle.DefenderLoseRewardsString = battle.OutcomeType == OutcomeType.AttackerWon ? Lose(defender, battle.DefenderLoseMineralsResult, battle.DefenderLoseGasResult) : "";
            Move(defender, -battle.WinTrophyResult);
        }
        defender.Save(defender.Player);
    }

    /// <returns>What there was room for.</returns>
    private static int Given(Ask ask, CurrencyType kind, int won)
    {
        var before = ask.Balance(kind);
        ask.GiveWhatFits(new QVResourceGroup(kind, won, 0));
        return ask.Balance(kind) - before;
    }

    /// <summary>To a victorious attacker. What didn't fit into the store wasn't won, and isn't in the log.</summary>
    public static void Give(Ask ask, QVBattle battle, int minerals, int gas)
    {
        (minerals, gas) = (Given(ask, CurrencyType.Mineral, minerals), Given(ask, CurrencyType.Gas, gas));
        battle.AttackerWinRewardsString = string.Join('|', battle.AttackerWinRewards.Select(part => part.resourceType switch
        {
            CurrencyType.Mineral when part.quantity > minerals => $"mineral:{minerals}",
            CurrencyType.Gas when part.quantity > gas => $"gas:{gas}",
            _ => part.rewardString,
        }));
    }

    private static void Win(Ask ask, QVBattle battle)
    {
        var (isVip, league) = (ask.Player.VipExpiryDate > battle.BattleDate, ask.Player.QvLeague);
        var (loot, experience) = (Situations.Raise(ask, TriggerType.PvP, ChangeType.AddLoot), Situations.Raise(ask, TriggerType.PvP, ChangeType.AddEXP));
        Give(ask, battle, Raised(QVBattle.WithBonus(battle.AttackerWinMineralsResult, Bonus(league?.MineralReward), isVip)),
            Raised(QVBattle.WithBonus(battle.AttackerWinGasResult, Bonus(league?.GasReward), isVip)));
        foreach (var member in experience > 0 ? ask.Ship.QVMainCharacters.Where(static member => member.RoomId != 0) : [])
        {
            Trainings.Learn(member, battle.AttackerWinXPResult * experience / 100);
            ask.Save(member);
        }

        int Raised(int won) => won * (100 + loot) / 100;
        int Bonus(int? reward) => (int)(battle.LeagueBonusPercentage * (reward ?? 0));
    }

    /// <returns>What there was of it.</returns>
    private static string Lose(Ask ask, int minerals, int gas)
    {
        (minerals, gas) = (Math.Min(minerals, ask.Balance(CurrencyType.Mineral)), Math.Min(gas, ask.Balance(CurrencyType.Gas)));
        ask.Pay(CurrencyType.Mineral, minerals);
        ask.Pay(CurrencyType.Gas, gas);
        return Stakes.Text(minerals, gas, 0);
    }

    /// <summary>Who reaches the highest league fights by its rules.</summary>
    private static void Move(Ask ask, int trophies)
    {
        ask.Player.Trophy = Math.Max(0, ask.Player.Trophy + trophies);
        ask.Player.HighestTrophy = Math.Max(ask.Player.HighestTrophy, ask.Player.Trophy);
        ask.Player.LeagueType = ask.Player.QvLeague is { } league && LeagueManager.GetNextLeagueFromLeague(league) == null ? LeagueType.Legendary : LeagueType.Standard;
    }

    /// <summary>The attacker's ship as the battle left it; it has been mending itself since then.</summary>
    public static void Leave(Ask ask, QVBattle battle, Aftermath left)
    {
        var (ship, lastShot) = (ask.Ship, battle.BattleDate.AddSeconds((double)battle.BattleEndFrame / BattleFrameController.FRAME_SIZE));
        (ship.Hp, ship.UpdateDate) = (left.Hull, lastShot < ask.Now ? lastShot : ask.Now);
        ask.Save(ship);
        foreach (var item in ship.QVMainItems)
        {
            if (!left.ItemsUsed.TryGetValue(item.ItemId, out var used)) continue;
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
            if (!left.CrewXp.TryGetValue(member.CharacterId, out var learnt)) continue;
            // Beside what it has learnt elsewhere meanwhile.
            if (learnt > 0) Trainings.Learn(member, learnt);
            else member.Xp = Math.Max(0, member.Xp + learnt);
            ask.Save(member);
        }
    }

    private static void CountAttack(QVUser player, OutcomeType outcome)
    {
        if (outcome == OutcomeType.AttackerWon) player.PVPAttackWins++;
        else if (outcome == OutcomeType.DefenderWon) player.PVPAttackLosses++;
        else player.PVPAttackDraws++;
    }

    private static void CountDefence(QVUser player, OutcomeType outcome)
    {
        if (outcome == OutcomeType.DefenderWon) player.PVPDefenceWins++;
        else if (outcome == OutcomeType.AttackerWon) player.PVPDefenceLosses++;
        else player.PVPDefenceDraws++;
    }
}
