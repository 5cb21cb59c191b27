using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Premium currency for what a player lacks.</summary>
internal static class ConversionActions
{
    [Action("/UserService/ConvertVorazirToItem")]
    public static Reply ToItem(Ask ask)
    {
        var item = Buy(ask, "itemDesignId", "itemQuantity");
        return new Reply { ask.Player, item };
    }

    [Action("/UserService/ConvertVorazirToItems")]
    public static Reply ToItems(Ask ask)
    {
        var (first, second) = (Buy(ask, "itemDesignId1", "itemQuantity1"), Buy(ask, "itemDesignId2", "itemQuantity2"));
        return new Reply { ask.Player, first, second };
    }

    /// <summary>The fleet pays; supplies are the credits of its starbase.</summary>
    [Action("/UserService/ConvertVorazirToSupply")]
    public static Reply ToSupply(Ask ask)
    {
        var amount = Quantity(ask, "itemQuantity");
        if (!ask.IsStarbase) throw new Refusal("Only starbases use supplies.");
        var (fleet, price) = (ask.Own<QVAlliance>(ask.Player.AllianceId), ask.ResourcePrice(amount));
        if (fleet.Credits < price) throw new Refusal("You don't have enough Vorazir.");
        fleet.Credits -= price;
        ask.Save(fleet);
        ask.Player.Credits = checked(ask.Player.Credits + amount);
        ask.Save(ask.Player);
        return new Reply { ask.Player, fleet };
    }

    /// <summary>No store is connected, so nothing was bought in one.</summary>
    [Action("/UserService/ClaimCloudStorePurchase")]
    public static Reply ClaimPurchase(Ask ask) => throw new Refusal("This purchase can't be found.");

    private static QVItem? Buy(Ask ask, string designField, string quantityField)
    {
        var (designId, quantity) = (ask.Int(designField), Quantity(ask, quantityField));
        var price = designId is QVResourceGroup.GasItemDesignId or QVResourceGroup.MineralItemDesignId ? ask.ResourcePrice(quantity)
            : (Designs.Find<ItemDesign>(designId) ?? throw new Refusal("This item is unknown.")).PurchasePrice(quantity);
        if (price == 0) throw new Refusal("This item isn't for sale.");
        ask.Pay(CurrencyType.Vorazir, price);
        return ask.Give(new QVResourceGroup(CurrencyType.Item, quantity, designId));
    }

    private static int Quantity(Ask ask, string field) => ask.Int(field) is > 0 and var quantity ? quantity : throw new Refusal("The quantity is out of range.");
}
