/*
 * Converts prices, contents and rewards to Vorazir and reports the designs that don't add up. Fair
 * brings cargo, traders' goods and promotions into one form of name, goods and price, and values
 * both sides with Worth, which calls WorthOf for items; that in turn calls Worth for what is in a
 * pack. Rewarding goes through the tasks and compares pay with the cost of scanning, and shared
 * goals with what a few players can do. Each string returned is one finding.
 */
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// Goods are worth their price, and tasks pay for their work. Everything is counted in Vorazir, at the rate at which
/// the game exchanges minerals and gas.
/// </summary>
internal static class WorthAims
{
    /// <summary>This many players must be enough for the tasks that all do together.</summary>
    private const int Players = 3, DaysPerRound = 28;

    /// <summary>The number of times a day that one player does what the common tasks ask for.</summary>
    private static readonly Dictionary<ObjectiveType, double> Daily = new()
    {
        [ObjectiveType.WinPVPBattles] = 3, [ObjectiveType.DonateCrew] = 1, [ObjectiveType.DonateSupplyCount] = 500,
        [ObjectiveType.RaidStarbase] = 0.25, [ObjectiveType.PrestigeCharacter] = 1.0 / DaysPerRound,
    };

    /// <summary>Kinds of items that are worth only their contents.</summary>
    private static readonly HashSet<ItemSubType> Packs =
    [
        ItemSubType.InstantPrize, ItemSubType.Scratchy, ItemSubType.GasPack, ItemSubType.MineralPack,
        ItemSubType.FillGasStorage, ItemSubType.FillMineralStorage,
        ItemSubType.BoostGasPercentage, ItemSubType.BoostMineralPercentage, ItemSubType.Revive,
    ];

    /// <summary>
    /// Compares prices with contents. All players see one price, so it is calculated for the smallest ship.
    /// </summary>
    [Aim("Crates, packs and vouchers are worth what they cost")]
    public static IEnumerable<string> Fair(BattleSession world)
    {
        // Goods and prices belong together by position, so both lists must keep the same order.
        // WorthOf searches this list again for the price of single items.
        var cargo = world.Designs.LiveOps.CargoItems.Zip(world.Designs.LiveOps.CargoPrices).ToList();
        var traders =
            DesignTables.MarkerGeneratorDesigns.All.Where(static design => design.MarkerType == MarkerType.MerchantShip)
                .SelectMany(static design => SharedManager.ParseRewardStrings(design.RewardString)
                    .Zip(SharedManager.ParseRewardStrings(design.CostString)));
        // Only packs are compared here, as their worth comes from what they hold. Other items get
        // theirs from the cargo prices themselves, which would compare a price with itself.
        var single = cargo.Concat(traders)
            .Where(static offer => Designs.Find<ItemDesign>(offer.First.resourceId) is { } design
                && offer.First.resourceType == CurrencyType.Item && Packs.Contains(design.ItemSubType))
            .Select(static offer => (Name: Designs.Find<ItemDesign>(offer.First.resourceId)!.ItemDesignName,
                Goods: new List<QVResourceGroup> { offer.First }, Price: offer.Second));
        // Only the first cost counts as the price; the test for Count keeps the index valid.
        var sets = DesignTables.PromotionDesigns.All.Where(static design => design.CostItems.Count > 0)
            .Select(static design => (design.Name, Goods: design.Rewards, Price: design.CostItems[0]));
        return from offer in single.Concat(sets)
               let worth = offer.Goods.Sum(Worth)
               let price = Worth(offer.Price)
               where price > worth
               select $"{offer.Name}: {price:0.#} Vorazir for {worth:0.#}";

        // Crew and rooms add 0 to an offer, as does an item whose design isn't found. Amounts
        // below 1 are 0 without asking for an exchange rate.
        double Worth(QVResourceGroup goods) => goods.resourceType switch
        {
            CurrencyType.Mineral or CurrencyType.Gas => goods.quantity < 1 ? 0 : Prices.VorazirFor(goods.quantity),
            CurrencyType.Vorazir => goods.quantity,
            CurrencyType.Item when Designs.Find<ItemDesign>(goods.resourceId) is { } design =>
                goods.quantity * WorthOf(design),
            _ => 0,
        };

        // Worth and WorthOf call each other, so neither the contents of a pack nor the cargo price
        // of an item may lead back to that item.
        double WorthOf(ItemDesign design)
        {
            var smallest = Fleet.FirstShips.First();
            // A prize whose contents are worth 10 and 30 counts as their average, 20; with a
            // ModuleArgument of 3 that makes 60, and with 0 it stays 20. Its contents must not be
            // empty, or Average throws. An item sold at 100 for 20 pieces and at 90 for 10 is
            // worth the lower unit price, 5; one that the cargo doesn't offer has its FairPrice.
            return design.ItemSubType switch
            {
                ItemSubType.InstantPrize or ItemSubType.Scratchy =>
                    design.Content.Average(Worth) * Math.Max(1, design.ModuleArgument),
                ItemSubType.GasPack or ItemSubType.MineralPack => Prices.VorazirFor((int)design.EnhancementValue),
                ItemSubType.FillGasStorage or ItemSubType.FillMineralStorage or ItemSubType.BoostGasPercentage
                        or ItemSubType.BoostMineralPercentage =>
                    Prices.VorazirFor((int)(smallest.MineralCapacity * design.EnhancementValue / 100)),
                ItemSubType.Revive => smallest.Hp,
                // Other items are worth their price elsewhere, or else on the market.
                _ => cargo.Where(offer => offer.First.resourceId == design.ItemDesignId)
                    .Select(offer => Worth(offer.Second) / offer.First.quantity).DefaultIfEmpty(design.FairPrice).Min(),
            };
        }
    }

    [Aim("Tasks pay more than they cost, and a few players finish the common ones")]
    public static IEnumerable<string> Rewarding(BattleSession world)
    {
        foreach (var task in DesignTables.TaskDesigns.All)
        {
            // Items and other goods among the rewards count as 0, so a task must pay in Vorazir,
            // minerals or gas to pass the next test.
            var paid = task.RewardItems.Sum(static reward => reward.resourceType switch
            {
                CurrencyType.Vorazir => reward.quantity,
                CurrencyType.Mineral or CurrencyType.Gas => Prices.VorazirFor(reward.quantity),
                _ => 0,
            });
            // Breaking even is not enough: if ten scans cost 20 Vorazir, a reward of 20 is
            // reported and 21 passes.
            if (task.ObjectiveType == ObjectiveType.Scan && paid <= task.ObjectiveAmount * Prices.Scan)
                yield return $"{task.Name} pays {paid} Vorazir for {task.ObjectiveAmount * Prices.Scan}";
            if (task.TaskCategory is not (TaskCategory.Global or TaskCategory.Fleet)) continue;
            // Winning battles, at 3 a day, gives 3 players 63 in a task that repeats after 7 days,
            // and 252 in one without repetition, which gets 28 days. An objective missing from
            // Daily gives 0, so any positive amount is reported.
            var max = Players * Daily.GetValueOrDefault(task.ObjectiveType) * (task.RepeatDays > 0
                ? task.RepeatDays
                : DaysPerRound);
            if (max < task.ObjectiveAmount)
                yield return $"{task.Name}: {Players} players reach {max:0} of {task.ObjectiveAmount}";
        }
    }
}
