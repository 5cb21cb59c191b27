namespace Quorvane.Game;

/// <summary>What crew costs, as both the game and its server calculate it.</summary>
public static class CrewPrices
{
    private const double Merge = 2_000_000;
    private const int MaxCounted = 30, MaxRaises = 24, MaxHeroPrice = 500, MaxCommonPrice = 4_000_000;

    /// <summary>
    /// The number of points in the blender that raises the price of new crew as much as one more crew member aboard.
    /// </summary>
    private const int RecycledForOne = 100;

    private static readonly int[] Gas = [.. Enum.GetValues<CharacterLevelUpGasCost>().Select(static cost => (int)cost)
        .Order()];
    private static readonly int[] LegendaryGas = [.. Enum.GetValues<LegendaryCharacterLevelUpGasCost>()
        .Select(static cost => (int)cost).Order()];

    /// <summary>The gas for the next level, less what research saves.</summary>
    public static int LevelUp(QVCharacter crew)
    {
        var isLegendary = crew.CharacterDesign?.Rarity == Rarity.Legendary;
        var table = isLegendary ? LegendaryGas : Gas;
        // The first two steps are free, except for legendary crew.
        var cost = !isLegendary && crew.Level <= 2 ? 0 : table[Math.Clamp(crew.Level, 0, table.Length - 1)];
        var discount = ResearchManager.GetHighestCompletedResearchOfType(
            ResearchDesignType.CrewLevelUpCost)?.ResearchDesign?.Argument ?? 0;
        return (int)((100L - discount) * cost / 100);
    }

    /// <summary>The minerals that a merge costs.</summary>
    public static int Prestige(Rarity rarity) => (int)(Merge * Math.Pow(0.5, (int)Rarity.Hero - (int)rarity));

    /// <summary>
    /// Crew gets more expensive with each member the player has that is at least as rare. Prices not in Vorazir also
    /// rise with what the blender holds; the higher of the two counts.
    /// </summary>
    public static int Draw(DrawDesign draw, QVShip? ship)
    {
        if (draw.Cost is not { } cost) return 0;
        var step = (draw.CostPercentageIncrease + 100) / 100.0;
        var owned = Owned(ship).Count(rarity => (int)rarity >= draw.MinCrewRarity && rarity != Rarity.Special);
        var price = Math.Floor(Math.Pow(step, Math.Min(owned, MaxCounted)) * cost.quantity);
        if (cost.resourceType != CurrencyType.Vorazir)
        {
            var recycled = ship?.GetRoomsByType(RoomType.Recycling).Sum(static room => room.CapacityUsed) ?? 0;
            price = Math.Max(price,
                Math.Floor(Math.Pow(step, Math.Min(recycled / RecycledForOne, MaxCounted)) * cost.quantity));
        }
        return TwoDigits((int)Math.Min(price, (long)cost.quantity * draw.MaxCostPercentageIncrease / 100));
    }

    /// <summary>The dropship's price for its hero of the day.</summary>
    public static int SaleForVorazir(CharacterDesign? hero, QVShip? ship)
    {
        var owned = Owned(ship).Count(static rarity => rarity is Rarity.Epic or Rarity.Hero);
        var factor = hero?.Rarity switch { Rarity.Hero => 5, Rarity.Epic => 2, _ => 1 };
        return TwoDigits(Math.Min(MaxHeroPrice, Raised(step: 1.1, owned)) * factor);
    }

    /// <summary>The dropship's price for its common crew member of the day.</summary>
    public static int SaleForMinerals(CharacterDesign? common, QVShip? ship)
    {
        var owned = Owned(ship).Count(static rarity => rarity < Rarity.Epic);
        var factor = common?.Rarity switch { Rarity.Unique => 5, Rarity.Elite => 2, _ => 1 };
        return Math.Min(MaxCommonPrice, TwoDigits(Raised(step: 1.5, owned) * factor));
    }

    private static int Raised(double step, int owned) => (int)(Math.Pow(step, Math.Min(owned, MaxRaises)) * 100);

    /// <summary>1234 becomes 1200.</summary>
    private static int TwoDigits(int price)
    {
        var unit = 1;
        while (price / unit >= 100) unit *= 10;
        return price / unit * unit;
    }

    private static IEnumerable<Rarity> Owned(QVShip? ship) =>
        (ship?.Characters ?? []).Where(member => member.OwnerShipId == ship!.ShipId)
            .Select(static member => member.CharacterDesign?.Rarity ?? Rarity.None);
}
