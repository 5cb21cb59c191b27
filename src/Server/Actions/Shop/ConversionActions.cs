/*
 * Sells items and supplies for Vorazir, fills the boost gauge for it and credits coins that were
 * picked up. Item purchases run through Buy, which checks the quantity, sets the price, takes the
 * payment and only then gives the goods. Bought turns the result of a purchase into the reply,
 * while PickUp costs nothing and answers with the player alone.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Premium currency for goods that a player lacks.</summary>
internal static class ConversionActions
{
    [Action("/UserService/ConvertVorazirToItem")]
    public static Reply ToItem(Ask ask)
    {
        var items = Buy(ask, "itemDesignId", "itemQuantity");
        return Bought(ask, items);
    }

    [Action("/UserService/ConvertVorazirToItems")]
    public static Reply ToItems(Ask ask)
    {
        var first = Buy(ask, "itemDesignId1", "itemQuantity1");
        var second = Buy(ask, "itemDesignId2", "itemQuantity2");
        return Bought(ask, [.. first, .. second]);
    }

    [Action("/UserService/ConvertVorazirToSupply", Right = nameof(AlliancePermissions.canBuyAmmo))]
    public static Reply ToSupply(Ask ask)
    {
        var amount = Quantity(ask, "itemQuantity");
        if (!ask.IsStarbase) throw new Refusal("Only starbases use supplies.");
        // Payment comes before the goods, so an exception here leaves nothing given.
        ask.Pay(CurrencyType.Vorazir, ask.ResourcePrice(amount));
        ask.Give(new QVResourceGroup(CurrencyType.Supply, amount));
        return Bought(ask, items: []);
    }

    /// <summary>Credits a coin that floated past the ship. The game has already counted it.</summary>
    [Action("/UserService/AddVorazir2")]
    public static Reply PickUp(Ask ask)
    {
        ask.CheckByLogin();
        if (ask.Int("quantity") != 1 || ask.IsStarbase) throw new Refusal("The quantity is out of range.");
        // Tested before the coin is counted: at a limit of 10, a player with 9 still gets this
        // one. CountFree then lifts the count to FREE_VORAZIR_LIMIT, and the next call ends here.
        if (ask.Player.ServerFreeVorazirReceivedToday >= ask.World.Designs.Settings.ProBonoLimit)
            throw new Refusal("You have reached today's limit.");
        Adverts.CountFree(ask, amount: 1);
        ask.Count(ObjectiveType.CollectFloatingVorazir);
        ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 1));
        return new Reply { ask.Player };
    }

    [Action("/UserService/RushBoostGauge", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply FillBoostGauge(Ask ask)
    {
        var cap = ask.World.Designs.Settings.BoostGaugeMobile;
        // Only the gap is charged: with a cap of 7200 and 5400 seconds left in the gauge, the
        // price is for 1800. A full gauge costs nothing.
        var missing = cap - ask.Player.BoostSecondsAt(ask.Now, cap);
        if (missing > 0) ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(missing, Haste.Boost));
        // The amount holds as of LastBoostDate, so both must change together.
        ask.Player.BoostAmount = Math.Max(0, cap);
        ask.Player.LastBoostDate = ask.Now;
        ask.Save(ask.Player);
        return Bought(ask, items: []);
    }

    /// <summary>
    /// Refuses each purchase from a platform's store: none is connected, so nothing was bought in one.
    /// </summary>
    [Action("/UserService/ClaimCloudStorePurchase"), Action("/UserService/GetCloudStorePurchaseItemInfo")]
    public static Reply ClaimPurchase(Ask ask) => throw new Refusal("This purchase can't be found.");

    private static List<QVItem> Buy(Ask ask, string designField, string quantityField)
    {
        var (designId, quantity) = (ask.Int(designField), Quantity(ask, quantityField));
        ask.Pay(CurrencyType.Vorazir, PriceOf(ask, designId, quantity));
        return ask.Give(new QVResourceGroup(CurrencyType.Item, quantity, designId));
    }

    private static int PriceOf(Ask ask, int designId, int quantity)
    {
        // Gas and minerals are priced by amount like supplies, and leave before the test below
        // that turns resource items away.
        if (designId is QVResourceGroup.GasItemDesignId or QVResourceGroup.MineralItemDesignId)
            return ask.ResourcePrice(quantity);
        var design = Designs.Find<ItemDesign>(designId) ?? throw new Refusal("This item is unknown.");
        // Items that are worth money, such as vouchers, would bring more than they cost.
        var price = design.IsResourceItem ? 0 : design.PurchasePrice(quantity);
        // A price of 0 means not for sale, whether it comes from the line above or from the
        // design, so nothing is handed out for free.
        return price != 0 ? price : throw new Refusal("This item isn't for sale.");
    }

    /// <summary>A fleet's premium currency is in its own record.</summary>
    private static Reply Bought(Ask ask, List<QVItem> items)
    {
        var reply = new Reply { ask.Player, items };
        if (ask.IsStarbase) reply.Add(ask.Fleet);
        return reply;
    }

    /// <summary>
    /// Refuses 0 and negative numbers before a price is calculated from them.
    /// </summary>
    private static int Quantity(Ask ask, string field) =>
        ask.Int(field) is > 0 and var quantity ? quantity : throw new Refusal("The quantity is out of range.");
}
