/*
 * Pins the rates at which SharedManager turns resources, waits and items into Vorazir, and Vorazir
 * back into resources. The plain tables of amounts and prices come first. The later tests change
 * state that the same methods read: the login flag and balances of UserManager, and the promotion
 * and item tables filled through Set. That state must be in place before a price is asked for, so
 * the order of statements matters there.
 */
using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class PriceTests : DesignFixture
{
    /// <summary>
    /// The price is not proportional to the amount: 0 still costs 1, and 100000 costs 155, far less
    /// than a hundred times the 6 for 1000.
    /// </summary>
    [Theory]
    [InlineData(0, 1), InlineData(100, 2), InlineData(1000, 6), InlineData(10000, 29), InlineData(100000, 155)]
    public void Resources_have_a_price_in_Vorazir(int amount, int price) =>
        Assert.Equal(price, SharedManager.GetVorazirRequiredToPurchaseResources(amount));

    /// <summary>
    /// Free time covers a wait of up to 300 seconds but is not deducted from a longer one: 301
    /// seconds cost 4, as much as 300 without free time.
    /// </summary>
    [Theory]
    [InlineData(300, true, 0), InlineData(300, false, 4), InlineData(301, true, 4), InlineData(600, true, 6),
        InlineData(3600, true, 20), InlineData(86400, false, 203)]
    public void Skipping_a_wait_has_a_price_in_Vorazir(double seconds, bool freeTime, int price) =>
        Assert.Equal(price, SharedManager.GetSpeedUpCostWithConstructionTime(seconds, freeTime));

    [Theory]
    [InlineData(1, 100), InlineData(6, 1100), InlineData(10, 2300), InlineData(100, 54900)]
    public void A_price_in_Vorazir_buys_a_certain_amount_of_resources(int price, int amount) =>
        Assert.Equal(amount, SharedManager.ConvertVorazirCostToResourceCost(price));

    [Fact]
    public void A_starbase_pays_more_and_loyal_customers_less()
    {
        // With the station login, 1000 resources cost 48, eight times the 6 in the table above,
        // and 7 Vorazir buy nothing back.
        UserManager.stationLogin = true;
        Assert.Equal((48, 160, 0), (SharedManager.GetVorazirRequiredToPurchaseResources(1000),
            SharedManager.GetFillCostWithBoostGaugeTime(3600), SharedManager.ConvertVorazirCostToResourceCost(7)));

        // The prices below follow from the first promotion alone. The other two come later in the
        // order, but one asks for ship level 99 and the other is not of the VIP type.
        Set(static d => d.PromotionDesignId,
            new QVPromotionDesign
            {
                PromotionDesignId = 1, PromotionType = PromotionType.VIP, OrderIndex = 1,
                ResourceConversionDiscountPercentage = 20, SpeedUpDiscountPercentage = 50
            },
            new QVPromotionDesign
            {
                PromotionDesignId = 2, PromotionType = PromotionType.VIP, OrderIndex = 2,
                RequirementString = "shiplevel>=99"
            },
            new QVPromotionDesign { PromotionDesignId = 3, PromotionType = PromotionType.Offer, OrderIndex = 3 });
        // At the station only the time discount shows: 160 is halved to 80, while 48 stays.
        Assert.Equal((48, 80), (SharedManager.GetVorazirRequiredToPurchaseResources(1000),
            SharedManager.GetFillCostWithBoostGaugeTime(3600)));
        UserManager.stationLogin = false;
        // Away from it both discounts show: 6 less 20 percent is 4.8, which gives 4.
        Assert.Equal((1, 4, 10), (SharedManager.GetVorazirRequiredToPurchaseResources(100),
            SharedManager.GetVorazirRequiredToPurchaseResources(1000),
            SharedManager.GetFillCostWithBoostGaugeTime(3600)));
    }

    /// <summary>
    /// The market price wins, and the other price counts only when it is 0. A fifth comes on top: 7
    /// × 3 = 21 gives 25, and 5 × 3 = 15 gives 18. A product beyond the int range is held at
    /// int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(7, 5, 3, 25), InlineData(0, 5, 3, 18), InlineData(0, 0, 3, 0),
        InlineData(2000, 0, 2000000, int.MaxValue)]
    public void Items_have_prices_of_their_own(int market, int ours, int quantity, int price)
    {
        Set(static d => d.ItemDesignId, new ItemDesign { ItemDesignId = 12, MarketPrice = market, OurPrice = ours });
        Assert.Equal(price,
            SharedManager.GetVorazirRequiredToPurchaseResources(new QVResourceGroup(CurrencyType.Item, quantity, 12)));
    }

    [Fact]
    public void A_local_conversion_moves_the_balances_and_asks_nobody()
    {
        Player.Items.Add(new QVItem { ItemDesignId = QVResourceGroup.GasItemDesignId, Quantity = 5 });
        UserManager.Instance.user.Credits = 10;
        CurrentPlayer.Instance = Player;
        ServerPurchase? answer = null;
        var owner = new SceneObject("Owner");
        // No frame runs before the assertion, so the balances and the answer must be there as soon
        // as the call returns.
        SharedManager.ConvertVorazirToResource(100.ToGasObject(), 10.ToVorazirObject(),
            new(owner, purchase => answer = purchase), ignoreServerCall: true);
        Assert.Equal((0, 105, true, null),
            (UserManager.Vorazir, Player.Items[0].Quantity, answer?.useVorazirConversion, answer?.error));
        UserManager.Vorazir = 10;
        // Bought items are added only when the answer arrives.
        SharedManager.ConvertVorazirToResource(new QVResourceGroup(CurrencyType.Item, 3,
                QVResourceGroup.GasItemDesignId),
            10.ToVorazirObject(), new(owner, purchase => answer = purchase), ignoreServerCall: true);
        Assert.Equal((10, 105, true), (UserManager.Vorazir, Player.Items[0].Quantity, answer!.useVorazirConversion));
        UserManager.Supplies = 7;
        Assert.Equal((0, 10), (UserManager.Supplies, UserManager.Vorazir));
    }
}
