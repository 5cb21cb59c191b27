using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Records what a battle decided: trophies, goods, damage, what was fired, what the crew has learnt.</summary>
internal static class Spoils
{
    /// <summary>How many defences a day against new players bring goods.</summary>
    private const int MaxPaidByNewcomers = 10;

    /// <returns>The trophies that the defender lost.</returns>
    public static int Book(Ask ask, QVBattle battle, Verdict verdict)
    {
        var isLegendary = battle.LeagueType == LeagueType.Legendary;
        if (isLegendary) battle.InitializeLegendaryResult(verdict.EnemyHull);
        // Captains of the world and deleted accounts lose nothing.
        var defender = ask.World.Captains.Find(battle.DefendingUserId) == null
                && ask.World.User(battle.DefendingUserId) != null
            ? ask.Of(battle.DefendingUserId)
            : null;
        CountAttack(ask.Player, battle.OutcomeType);
        if (battle.BattleType == BattleType.PVPRevenge) ask.Count(ObjectiveType.RevengeBattleCount);
        if (battle.OutcomeType == OutcomeType.AttackerWon)
        {
            ask.Count(ObjectiveType.WinPVPBattles);
            ask.Count(ObjectiveType.WinPVPBattlesInARow);
            var race = $"{(int?)ask.World.User(battle.DefendingUserId)?.Captain?.RaceType}";
            TaskProgressions.Count(ask, ObjectiveType.DestroyShipOfRace,
                design => design.ObjectiveArgument == race ? 1 : 0);
        }
        else TaskProgressions.Restart(ask, ObjectiveType.WinPVPBattlesInARow);
        var (minerals, gas) = (0, 0);
        // Attacks in the legendary league pay by their result, and a defeat costs no trophies.
        if (isLegendary) battle.LoseTrophyResult = 0;
        if (isLegendary || battle.OutcomeType == OutcomeType.AttackerWon)
        {
            Win(ask, battle);
            if (battle.OutcomeType == OutcomeType.AttackerWon) GiveVictoryBonus(ask);
            AddTrophies(ask, battle.WinTrophyResult);
        }
        else if (battle.OutcomeType == OutcomeType.DefenderWon)
        {
            (minerals, gas) = Lose(ask, battle.AttackerLoseMineralsResult, battle.AttackerLoseGasResult);
            battle.AttackerLoseRewardsString = Stakes.Text(minerals, gas);
            // New accounts cost nothing: a crowd of them could attack somebody only to lose.
            if (defender != null && minerals + gas > 0 && !Market.IsTrusted(ask, ask.Player)
                    && ask.World.RaiseCount(defender.PlayerId, "PaidByNewcomer", ask.Now) > MaxPaidByNewcomers)
                (minerals, gas) = (0, 0);
            // A player can't lose more trophies than there are, and the log must show the true number.
            battle.LoseTrophyResult = Math.Min(battle.LoseTrophyResult, ask.Player.Trophy);
            AddTrophies(ask, -battle.LoseTrophyResult);
        }
        ask.Save(ask.Player);
        return defender == null ? 0 : BookDefense(defender, battle, minerals, gas);
    }

    /// <summary>
    /// Records an attack by one of the world's captains. They have no stores, so a defender who wins gets everything
    /// that was at stake. Afterwards <see cref="QVBattle.WinTrophyResult"/> holds what the defender really lost.
    /// </summary>
    public static void BookDefense(Ask defender, QVBattle battle) =>
        battle.WinTrophyResult =
            BookDefense(defender, battle, battle.DefenderWinMineralsResult, battle.DefenderWinGasResult);

    /// <summary>
    /// Records a defence: a successful one wins what the attacker has lost, no more. The log shows what was really won
    /// or lost.
    /// </summary>
    /// <returns>The trophies that the defender lost.</returns>
    private static int BookDefense(Ask defender, QVBattle battle, int minerals, int gas)
    {
        var trophies = 0;
        CountDefense(defender.Player, battle.OutcomeType);
        if (battle.OutcomeType == OutcomeType.DefenderWon)
        {
            battle.DefenderWinRewardsString = Stakes.Text(GiveWhatFits(defender, CurrencyType.Mineral, minerals),
                GiveWhatFits(defender, CurrencyType.Gas, gas), battle.DefenderWinXPResult);
            AddTrophies(defender, battle.LoseTrophyResult);
        }
        else if (battle.OutcomeType == OutcomeType.AttackerWon || battle.LeagueType == LeagueType.Legendary)
        {
            // In the legendary league a draw or an escape moves trophies, too, but no goods.
            var (lostMinerals, lostGas) = battle.OutcomeType == OutcomeType.AttackerWon
                ? Lose(defender, battle.DefenderLoseMineralsResult, battle.DefenderLoseGasResult)
                : (0, 0);
            battle.DefenderLoseRewardsString = Stakes.Text(lostMinerals, lostGas);
            trophies = Math.Min(battle.WinTrophyResult, defender.Player.Trophy);
            AddTrophies(defender, -trophies);
        }
        defender.Save(defender.Player);
        return trophies;
    }

    /// <returns>The part that there was room for.</returns>
    private static int GiveWhatFits(Ask ask, CurrencyType kind, int won)
    {
        var before = ask.Balance(kind);
        ask.GiveWhatFits(new QVResourceGroup(kind, won));
        return ask.Balance(kind) - before;
    }

    /// <summary>Gives the attacker minerals and gas.</summary>
    public static void Give(Ask ask, QVBattle battle, int minerals, int gas) =>
        Note(battle, GiveWhatFits(ask, CurrencyType.Mineral, minerals), GiveWhatFits(ask, CurrencyType.Gas, gas));

    /// <summary>
    /// The log shows what the attacker really got: with everything added, but without what the store had no room for.
    /// </summary>
    public static void Note(QVBattle battle, int minerals, int gas) =>
        battle.ChangeAttackerWin(string.Join('|', battle.AttackerWinRewards
            .Where(static part => part.resourceType is not (CurrencyType.Mineral or CurrencyType.Gas))
                .Select(static part => part.rewardString)
            .Prepend(Stakes.Text(minerals, gas)).Where(static part => part.Length > 0)));

    private static void Win(Ask ask, QVBattle battle)
    {
        var (isVip, league) = (ask.Player.VipExpiryDate > battle.BattleDate, ask.Player.QvLeague);
        var lootPercent = Situations.TriggerPercent(ask, TriggerType.PvP, ChangeType.AddLoot);
        var experiencePercent = Situations.TriggerPercent(ask, TriggerType.PvP, ChangeType.AddEXP);
        var leagueGas = Bonus(league?.GasReward);
        leagueGas += Share(leagueGas,
            Situations.TriggerPercent(ask, TriggerType.PvP, ChangeType.AddLeagueBonusGas, of: leagueGas));
        Give(ask, battle,
            Raised(QVBattle.WithBonus(battle.AttackerWinMineralsResult, Bonus(league?.MineralReward), isVip),
                ChangeType.AddLootBonusMineral),
            Raised(QVBattle.WithBonus(battle.AttackerWinGasResult, leagueGas, isVip), ChangeType.AddLootBonusGas));
        if (experiencePercent <= 0) return;
        foreach (var member in ask.Ship.QVMainCharacters.Where(static member => member.RoomId != 0))
        {
            Trainings.Learn(member, battle.AttackerWinXPResult * experiencePercent / 100);
            ask.Save(member);
        }

        // Draws, and can use up one of the day's situations.
        int Raised(int won, ChangeType kind) =>
            won + Share(won, lootPercent + Situations.TriggerPercent(ask, TriggerType.PvP, kind, of: won));
        static int Share(int whole, int percent) => (int)((long)whole * percent / 100);
        int Bonus(int? reward) => (int)(battle.LeagueBonusPercentage * (reward ?? 0));
    }

    /// <summary>On some days, gives what a victory brings besides goods.</summary>
    private static void GiveVictoryBonus(Ask ask)
    {
        if (Situations.Trigger(ask, TriggerType.PvP, ChangeType.AddPassPoints).Sum() is not 0 and var points)
            Seasons.AddPoints(ask, points);
        if (ask.Researches.Find(static research => research is
            {
                ResearchState: ResearchState.Researching,
                ResearchTimeRemaining: > 0
            }) is not { } research)
            return;
        var seconds = Situations.Trigger(ask, TriggerType.PvP, ChangeType.ResearchBoost).Sum();
        if (seconds == 0) return;
        // The research ends now at the earliest, and is then completed like any other.
        research.ResearchStartDate =
            research.ResearchStartDate.AddSeconds(-Math.Min(seconds, research.ResearchTimeRemaining));
        ask.Save(research);
        ask.TellChange(ask.PlayerId, research);
    }

    /// <returns>What was really taken: nobody loses more than there is.</returns>
    private static (int Minerals, int Gas) Lose(Ask ask, int minerals, int gas)
    {
        minerals = Math.Min(minerals, ask.Balance(CurrencyType.Mineral));
        gas = Math.Min(gas, ask.Balance(CurrencyType.Gas));
        ask.Pay(CurrencyType.Mineral, minerals);
        ask.Pay(CurrencyType.Gas, gas);
        return (minerals, gas);
    }

    /// <summary>Adds trophies. A player who reaches the highest league fights by its rules.</summary>
    private static void AddTrophies(Ask ask, int trophies)
    {
        ask.Player.Trophy = Math.Max(0, ask.Player.Trophy + trophies);
        ask.Player.HighestTrophy = Math.Max(ask.Player.HighestTrophy, ask.Player.Trophy);
        ask.Player.LeagueType = ask.Player.QvLeague is { } league
                && LeagueManager.GetNextLeagueFromLeague(league) == null
            ? LeagueType.Legendary
            : LeagueType.Standard;
    }

    /// <summary>The attacker's ship as the battle left it; it has been repairing itself since then.</summary>
    public static void BookAftermath(Ask ask, QVBattle battle, Aftermath left)
    {
        var ship = ask.Ship;
        var lastShot = battle.BattleDate.AddSeconds((double)battle.BattleEndFrame / BattleFrameController.FRAME_SIZE);
        ship.Hp = left.Hull;
        ship.UpdateDate = lastShot < ask.Now ? lastShot : ask.Now;
        ask.Save(ship);
        var spent = new List<(ItemDesign Ammunition, int Count)>();
        foreach (var item in ship.QVMainItems)
        {
            if (!left.ItemsUsed.TryGetValue(item.ItemId, out var used)) continue;
            if (item.ItemDesign is { IsAmmo: true } ammunition) spent.Add((ammunition, Math.Min(used, item.Quantity)));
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
            if (!left.CrewXp.TryGetValue(member.CharacterId, out var gained)) continue;
            // The crew member may have learnt elsewhere during the battle: both count.
            Trainings.Learn(member, gained);
            ask.Save(member);
        }
        foreach (var (room, module) in left.ModulesLost) Spend(ask, room, module);
        if (battle.OutcomeType == OutcomeType.AttackerWon) Salvage.Store(ask, spent);
    }

    /// <summary>
    /// A module becomes its spent form, if the world has one. A module that has since been taken out of the room stays
    /// intact.
    /// </summary>
    private static void Spend(Ask ask, int roomId, int itemId)
    {
        var room = ask.Ship.QVMainRooms.FirstOrDefault(room => room.RoomId == roomId);
        var item = ask.Ship.QVMainItems.FirstOrDefault(item => item.ItemId == itemId);
        if (item == null || room?.ModuleItemIds?.Contains(itemId) != true) return;
        if (Designs.All<ItemDesign>().FirstOrDefault(design => design.IsDestroyed
                && design.ParentItemDesignId == item.ItemDesignId) is { } spent)
            CombineActions.Exchange(ask, item, spent, count: 1, roomId);
    }

    private static void CountAttack(QVUser player, OutcomeType outcome)
    {
        if (outcome == OutcomeType.AttackerWon) player.PVPAttackWins++;
        else if (outcome == OutcomeType.DefenderWon) player.PVPAttackLosses++;
        else player.PVPAttackDraws++;
    }

    private static void CountDefense(QVUser player, OutcomeType outcome)
    {
        if (outcome == OutcomeType.DefenderWon) player.PVPDefenceWins++;
        else if (outcome == OutcomeType.AttackerWon) player.PVPDefenceLosses++;
        else player.PVPDefenceDraws++;
    }
}
