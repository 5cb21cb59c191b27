using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// Adds the gains and losses of a story to the player's records at once. The server sends its own figures when the
/// story is over.
/// </summary>
public static class MissionGains
{
    /// <summary>The names of gains and losses in the statistics.</summary>
    public const string OfCrew = "Ground Mission Reward", OfStory = "Story Mission Reward", Lost = "Story Mission";

    /// <summary>Adds the gains of a battle, and returns the values that a panel counts up.</summary>
    /// <param name="what">The name for the statistics.</param>
    public static VictoryRewards Take(QVBattle battle, QVMissionEvent? step, string what)
    {
        var (ship, user) = (ShipManager.Instance.PlayerShip, UserManager.Instance.user);
        var (minerals, gas) = (Stock(ship?.MineralQvItem), Stock(ship?.GasQvItem));
        var moreMinerals = WithBonus(battle.AttackerWinMineralsResult);
        var moreGas = WithBonus(battle.AttackerWinGasResult);
        var vorazir = step != null && battle.AttackerWinVorazirResult > 0
            ? WithBonus(battle.AttackerWinVorazirResult)
            : 0;
        var bonus = user.IsVIP ? battle.AttackerWinXPResult / 2 : 0;
        if (ship is { MineralQvItem: { } held })
            held.Quantity = Math.Min(ship.MineralCapacity, held.Quantity + moreMinerals);
        if (ship is { GasQvItem: { } tank }) tank.Quantity = Math.Min(ship.GasCapacity, tank.Quantity + moreGas);
        user.Credits += vorazir;
        Report(what, moreMinerals, moreGas, vorazir, battle.AttackerWinXPResult + bonus);
        if (step != null)
        {
            MissionManager.Instance.CompleteMissionEvent(step);
            if (ship != null) TakeItems(ship, step);
        }
        if (!battle.isReplay) battle.OutcomeType = OutcomeType.AttackerWon;
        return new(battle, step)
        {
            OriginalMinerals = minerals, OriginalGas = gas, MineralCapacity = ship?.MineralCapacity ?? 0,
            GasCapacity = ship?.GasCapacity ?? 0,
            Minerals = battle.AttackerWinMineralsResult, Gas = battle.AttackerWinGasResult,
            XpGains = battle.AttackerWinXPResult, XpVipBonus = bonus,
        };
    }

    /// <summary>Tells the statistics what a battle has won. The server's reply has already raised the stocks.</summary>
    public static void Report(QVBattle battle, string what) =>
        Report(what, WithBonus(battle.AttackerWinMineralsResult), WithBonus(battle.AttackerWinGasResult),
            WithBonus(battle.AttackerWinVorazirResult), WithBonus(battle.AttackerWinXPResult));

    /// <summary>The gain with the members' bonus. Stories have no league, whose bonus would come first.</summary>
    private static int WithBonus(int won) => QVBattle.WithBonus(won, league: 0, UserManager.Instance.user.IsVIP);

    /// <summary>Gas and Vorazir are reported even if there are none.</summary>
    private static void Report(string what, int minerals, int gas, int vorazir, int xp)
    {
        if (minerals > 0) LogAmount("minerals_gained", what, minerals);
        LogAmount("gas_gained", what, gas);
        LogAmount("vorazir_gained", what, vorazir);
        if (xp > 0) LogAmount("xp_gained", what, xp);
    }

    /// <summary>Tells the statistics about the Vorazir that was paid for a step.</summary>
    public static void ReportPrice(QVMissionEvent? step)
    {
        if (step?.Price is { resourceType: CurrencyType.Vorazir } price)
            AnalyticsHelper.LogEvent("select_content", ("content_type", "Purchase_Story"),
                ("item_id", price.resourceId), ("Amount", price.quantity));
    }

    /// <summary>Tells the statistics how many the player now has of the items from a step.</summary>
    public static void ReportItems(QVMissionEvent step)
    {
        foreach (var reward in step.RewardItems)
            if (reward.resourceType == CurrencyType.Item
                    && ShipManager.Instance.PlayerShip?.GetItemByItemDesignId(reward.resourceId) is { } item)
                ReportItem(item);
    }

    private static void ReportItem(QVItem item) => AnalyticsHelper.LogEvent("item_gained",
        ("item_design_id", item.ItemDesignId.ToString(CultureInfo.InvariantCulture)), ("amount", item.Quantity));

    public static void Lose(QVBattle battle, string what)
    {
        var ship = ShipManager.Instance.PlayerShip;
        Drop(ship?.MineralQvItem, battle.AttackerLoseMineralsResult);
        Drop(ship?.GasQvItem, battle.AttackerLoseGasResult);
        var user = UserManager.Instance.user;
        user.Credits -= Math.Clamp(battle.AttackerLoseVorazirResult, 0, user.Credits);
        ReportLosses(battle, what);
        if (!battle.isReplay) battle.OutcomeType = OutcomeType.DefenderWon;
    }

    /// <summary>Tells the statistics what a battle has cost.</summary>
    public static void ReportLosses(QVBattle battle, string what)
    {
        foreach (var (name, lost) in (ReadOnlySpan<(string, int)>)
        [
            ("minerals_lost", battle.AttackerLoseMineralsResult), ("gas_lost", battle.AttackerLoseGasResult),
            ("vorazir_lost", battle.AttackerLoseVorazirResult)
        ])
            if (lost > 0) LogAmount(name, what, lost);
    }

    /// <summary>Adds items from a step to stacks that the ship already has, as far as they fit.</summary>
    public static void TakeItems(QVShip ship, QVMissionEvent step)
    {
        foreach (var reward in step.RewardItems)
        {
            if (reward.resourceType != CurrencyType.Item
                    || ship.GetItemByItemDesignId(reward.resourceId) is not { ItemDesign: { } design } item)
                continue;
            var gained = reward.quantity + (CurrentPlayer.Instance.User is { IsVIP: true } ? reward.quantity / 2 : 0);
            item.Quantity += Math.Min(gained, ship.SpaceFor(design));
            BattleManager.Instance.currentBattleReport?.LogWinItems(item.ItemDesignId, gained);
            ReportItem(item);
        }
    }

    private static int Stock(QVItem? item) => item?.Quantity ?? 0;

    private static void Drop(QVItem? item, int lost)
    {
        if (item != null) item.Quantity -= Math.Min(item.Quantity, lost);
    }

    private static void LogAmount(string name, string what, int amount) =>
        AnalyticsHelper.LogEvent(name, ("event_type", what), ("amount", amount));
}
