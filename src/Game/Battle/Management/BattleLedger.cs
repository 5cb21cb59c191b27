/*
 * Applies a battle's outcome to the client's own data. Book compares the outcome with the side of
 * the player's ship, calls WinResult or LoseResult, and then has the reactors' fuel deducted. Both
 * results work on the attacking ship's record and the current user, and feed the battle report and
 * analytics through Gain, Lose and LogAmount. WinResult also completes a mission event and hands
 * the victory screen its figures. Both need frames.CurrentBattle to be set. CountChallenge stands
 * apart and touches just the counters of a challenge series.
 */
namespace Quorvane.Game;

/// <summary>
/// Records what a fight has brought or cost, until the server sends its own figures: trophies and Vorazir in the
/// player's record, goods in the battle's copy of the ship.
/// </summary>
public static class BattleLedger
{
    internal static void Book(BattleFrameController frames, QVBattle battle, OutcomeType outcome, int xpGains,
        int xpBonus)
    {
        var player = CurrentPlayer.Instance.Ship?.ShipId;
        // Any outcome but AttackerWon falls to the branch below and is a win for the defending
        // player.
        if (outcome == OutcomeType.AttackerWon)
        {
            if (player == battle.AttackingShipId) WinResult(frames, xpGains, xpBonus);
            else LoseResult(frames);
        }
        else if (player == battle.DefendingShipId || battle.LeagueType == LeagueType.Legendary)
            WinResult(frames, xpGains, xpBonus);
        else LoseResult(frames);
        CalculateItemUsedResult(frames);
    }

    /// <summary>Counts a battle of a challenge. A series starts over after its last win or its last life.</summary>
    internal static void CountChallenge(ChallengeDesign challenge, bool won)
    {
        if (CurrentPlayer.Instance.User is not { } user) return;
        // The check comes before the new battle is counted, so a finished series keeps its totals
        // until the next one begins. With Lives at 3 and 3 losses, a win first clears both
        // counters and leaves 1 win and 0 losses.
        if (user.ChallengeWins >= challenge.ChallengeScoringArgument || user.ChallengeLosses >= challenge.Lives)
        {
            user.ChallengeWins = 0;
            user.ChallengeLosses = 0;
        }
        if (won) user.ChallengeWins++;
        else user.ChallengeLosses++;
    }

    public static void WinResult(BattleFrameController frames, int xpGains, int xpBonus)
    {
        var battle = frames.CurrentBattle!;
        var mission = BattleManager.Instance.missionEvent;
        var ship = frames.attackingShipEntity.QVShip;
        var user = CurrentPlayer.Instance.User;
        // A player who defended gets LoseTrophyResult, the same figure that LoseResult takes from
        // a loser.
        var trophies = user?.Id == battle.AttackingUserId ? battle.WinTrophyResult : battle.LoseTrophyResult;
        if (user != null && ChangesTrophies(battle)) user.Trophy += trophies;

        // VIP status is judged at the battle's date, so one that ran out later still counts.
        // Without an attacking user the comparison with null is false.
        var isVip = battle.AttackingQvUser?.VipExpiryDate > battle.BattleDate;
        var league = battle.IsRanked && HasLeagueBonus(battle, ship) ? battle.AttackingQvUser?.QvLeague : null;
        var minerals = Gain(ship.MineralQvItem, ship.MineralCapacity, battle.AttackerWinMineralsResult,
            LeagueBonus(battle, league?.MineralReward), isVip);
        var gas = Gain(ship.GasQvItem, ship.GasCapacity, battle.AttackerWinGasResult,
            LeagueBonus(battle, league?.GasReward), isVip);
        // Only missions bring Vorazir.
        var vorazir = mission == null ? 0 : Math.Max(0, battle.AttackerWinVorazirResult);
        // Integer division rounds the extra half down: 5 becomes 7, and 1 stays 1.
        if (isVip) vorazir += vorazir / 2;
        if (user != null) user.Credits += vorazir;

        var what = mission == null ? "PvP Ship Battle Reward" : "Mission Ship battle Reward";
        LogAmount("minerals_gained", what, minerals.Gained);
        LogAmount("gas_gained", what, gas.Gained);
        LogAmount("vorazir_gained", what, vorazir);
        LogAmount("xp_gained", what, xpGains + xpBonus);
        LogAmount("trophies_gained", what, trophies);

        if (mission != null)
        {
            MissionManager.Instance.CompleteMissionEvent(mission);
            EventReward(frames, mission);
        }
        var isEngagement = mission == null && battle.BattleType == BattleType.Engagement;
        // A challenge shows results of its own.
        var isChallenge = mission == null && !isEngagement && battle.ChallengeDesign != null;
        // Goods, trophies and mission gains are booked by now; returning here skips just the
        // victory animation.
        if (Configuration.IsBattleVerificationUser || isChallenge) return;
        // The screen gets the plain winnings and the league shares as separate figures, whereas
        // Gained holds them together. The original amounts are the stocks from before Gain changed
        // them.
        BattleController.Instance!.End.AnimateVictoryRewards(new(battle, mission)
        {
            OriginalMinerals = minerals.Before, OriginalGas = gas.Before, MineralCapacity = ship.MineralCapacity,
            GasCapacity = ship.GasCapacity, Minerals = battle.AttackerWinMineralsResult,
            Gas = battle.AttackerWinGasResult,
            MineralLeagueBonus = isEngagement ? 0 : minerals.League, GasLeagueBonus = isEngagement ? 0 : gas.League,
            XpGains = xpGains, XpVipBonus = xpBonus, Trophies = trophies,
            EngagementPoints = isEngagement ? frames.defendingShipEntity.QVShip.PowerScore : 0,
        });
    }

    public static void LoseResult(BattleFrameController frames)
    {
        var (battle, ship) = (frames.CurrentBattle!, frames.attackingShipEntity.QVShip);
        // This has to stay ahead of the deductions: a loss in the legendary league costs neither
        // goods nor trophies.
        if (battle.LeagueType == LeagueType.Legendary) return;
        Lose(ship.MineralQvItem, battle.AttackerLoseMineralsResult, "minerals_lost");
        Lose(ship.GasQvItem, battle.AttackerLoseGasResult, "gas_lost");
        // Trophies stop at 0: 20 held and 30 lost leave 0.
        if (CurrentPlayer.Instance.User is { } user && ChangesTrophies(battle))
            user.Trophy = Math.Max(0, user.Trophy - battle.LoseTrophyResult);
    }

    public static void EventReward(BattleFrameController frames,
        QVMissionEvent mission) => MissionGains.TakeItems(frames.attackingShipEntity.QVShip, mission);

    /// <summary>Records the fuel that reactors have burnt.</summary>
    public static void CalculateItemUsedResult(BattleFrameController frames)
    {
        if (frames.CurrentBattle is null or { isReplay: true }) return;
        foreach (var reactor in frames.attackingShipEntity.GetRoomEntitiesByType(RoomType.Reactor))
        {
            // Reactors without a refill cost burn nothing. The others lose a hundredth of
            // MaxPowerGeneratable: at 500 that is 5, so a CapacityUsed of 3 ends at 0.
            if (reactor.Room is { } record && reactor.RoomDesign is { RefillCost.Count: > 0 })
                record.CapacityUsed = Math.Max(0, record.CapacityUsed - record.MaxPowerGeneratable / 100);
        }
        frames.attackingShipEntity.QVShip.UpdateDate = SharedManager.CurrentTime();
    }

    /// <summary>A practice battle has no id, and no server would correct its trophies.</summary>
    private static bool ChangesTrophies(QVBattle battle) => battle.BattleId != 0;

    /// <summary>
    /// The attacking ship must be the player's own. A missing ship design passes the last test,
    /// because null differs from Alliance.
    /// </summary>
    private static bool HasLeagueBonus(QVBattle battle, QVShip attacker) =>
        attacker.UserId == CurrentPlayer.Instance.Id &&
            (battle.DefendingQvUser?.UserType == UserType.Mission
                || battle.DefendingShipDesign?.ShipType != ShipType.Alliance);

    /// <summary>
    /// Multiplies the percentage as it stands, with no division by 100 here. A missing league or
    /// reward gives 0.
    /// </summary>
    private static int LeagueBonus(QVBattle battle, int? reward) =>
        BattleMath.ToInt(battle.LeagueBonusPercentage * (reward ?? 0));

    /// <summary>
    /// Gained is what was won, not what fitted in: with a capacity of 1000, a stock of 950 and 120
    /// gained, the stock ends at 1000 while the report and the result say 120. Without an item
    /// nothing is stored or reported, but Gained is still returned for analytics.
    /// </summary>
    private static (int Before, int Gained, int League) Gain(QVItem? item, int capacity, int won, int league,
        bool isVip)
    {
        var gained = QVBattle.WithBonus(won, league, isVip);
        if (item == null) return (0, gained, league);
        var before = item.Quantity;
        item.Quantity = Math.Min(capacity, before + gained);
        BattleManager.Instance.currentBattleReport?.LogWinItems(item.ItemDesignId, gained);
        return (before, gained, league);
    }

    /// <summary>
    /// The stock can't be overdrawn: 30 held and 50 lost leave 0, while the report and analytics
    /// still get 50.
    /// </summary>
    private static void Lose(QVItem? item, int lost, string name)
    {
        if (item != null)
        {
            item.Quantity -= Math.Min(item.Quantity, lost);
            BattleManager.Instance.currentBattleReport?.LogLoseItems(item.ItemDesignId, lost);
        }
        LogAmount(name, "Ship Battle", lost);
    }

    private static void LogAmount(string name, string what, int amount)
    {
        // Zero and negative amounts are dropped here, so callers needn't check.
        if (amount > 0) AnalyticsHelper.LogEvent(name, ("event_type", what), ("amount", amount));
    }
}
