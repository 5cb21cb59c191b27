using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class PaymentTests : DesignFixture
{
    private const int Bolt = 12;

    private readonly QVMainItem bolts = new() { ItemId = 3, ItemDesignId = Bolt, Quantity = 4 };
    private ServerPurchase? answer;
    private int calls;

    public PaymentTests()
    {
        Set(static d => d.ItemDesignId,
            new ItemDesign { ItemDesignId = QVResourceGroup.GasItemDesignId, ItemType = ItemType.Gas },
            new ItemDesign { ItemDesignId = Bolt });
        var ship = new QVMainShip();
        ship.QVMainItems.Add(
            new QVMainItem { ItemId = 1, ItemDesignId = QVResourceGroup.GasItemDesignId, Quantity = 500 });
        ship.QVMainItems.Add(bolts);
        ShipManager.Instance.ResetPlayerShip(ship);
        var user = UserManager.Instance.user;
        (user.Credits, user.PurchaseRewardPoints) = (10, 30);
    }

    private QVSTypedActionCompletionHandler<ServerPurchase> Done =>
        new(new SceneObject("Owner"), purchase => (answer, calls) = (purchase, calls + 1));

    [Theory]
    [InlineData(CurrencyType.Gas, 500, 0), InlineData(CurrencyType.Gas, 501, 1), InlineData(CurrencyType.Mineral, 7, 7),
        InlineData(CurrencyType.Vorazir, 25, 15)]
    [InlineData(CurrencyType.Points, 30, 0), InlineData(CurrencyType.Item, 6, 2), InlineData(CurrencyType.Supply, 3, 3)]
    public void The_amount_missing_to_pay_a_price(CurrencyType currency, int price, int lack) =>
        Assert.Equal(lack, PaymentHelper.CurrencyLackAmount(new QVResourceGroup(currency, price, Bolt)));

    /// <summary>Paid to the last unit, and no further.</summary>
    [Theory]
    [InlineData(CurrencyType.Gas, 500), InlineData(CurrencyType.Vorazir, 10), InlineData(CurrencyType.Points, 30),
        InlineData(CurrencyType.Item, 4)]
    public void A_price_is_taken_whole_or_not_at_all(CurrencyType currency, int all)
    {
        var price = new QVResourceGroup(currency, all, Bolt);
        PaymentHelper.Instance.AutoPayment(price, Done, shouldMakePayment: false, ignoreServerCall: false);
        Assert.Equal((1, null, 0), (calls, answer, PaymentHelper.CurrencyLackAmount(price)));
        PaymentHelper.Instance.AutoPayment(price, Done, shouldMakePayment: true, ignoreServerCall: false);
        Assert.Equal((2, null, all), (calls, answer?.error, PaymentHelper.CurrencyLackAmount(price)));
        PaymentHelper.Instance.MakeAPayment(price, Done);
        Assert.Equal((3, "Payment failed", all),
            (calls, answer?.error?.Message, PaymentHelper.CurrencyLackAmount(price)));
    }

    [Fact]
    public void A_payment_never_buys_missing_premium_currency_or_points()
    {
        PaymentHelper.Instance.AutoPayment(11.ToVorazirObject(), Done, shouldMakePayment: true,
            ignoreServerCall: false);
        Assert.Equal(("Not enough Vorazir", 10), (answer?.error?.Message, UserManager.Vorazir));
        PaymentHelper.Instance.AutoPayment(new QVResourceGroup(CurrencyType.Points, 31), Done,
            shouldMakePayment: true, ignoreServerCall: false);
        Assert.Equal("Not enough points", answer?.error?.Message);
        PaymentHelper.Instance.AutoPayment(new QVResourceGroup(CurrencyType.PassPoints, 1), Done,
            shouldMakePayment: true, ignoreServerCall: false);
        Assert.Equal("Not enough Season Points", answer?.error?.Message);
    }

    /// <summary>The server's own action pays, so a check takes nothing.</summary>
    [Fact]
    public void A_check_takes_nothing_and_only_lets_affordable_purchases_go_on()
    {
        var runs = 0;
        PaymentHelper.Instance.HandlePayment(500.ToGasObject(), 0, () => runs++, Done);
        PaymentHelper.Instance.HandlePayment(new QVResourceGroup(CurrencyType.Points, 1), 0, () => runs++, Done);
        Assert.Equal((1, 0), (runs, calls));
        PaymentHelper.Instance.HandlePayment(new QVResourceGroup(CurrencyType.Item, 4, 0), Bolt, null, Done);
        Assert.Equal((1, 500), (calls, ShipManager.Instance.PlayerShip!.TotalGas));
    }

    /// <summary>Half of a room's price comes back, whatever it was paid in.</summary>
    [Theory]
    [InlineData(CurrencyType.Gas), InlineData(CurrencyType.Vorazir), InlineData(CurrencyType.Points)]
    public void A_refund_is_shown_at_once(CurrencyType currency)
    {
        var price = new QVResourceGroup(currency, 0);
        var before = PaymentHelper.Held(price);
        PaymentHelper.MakeADeposit(currency, 5);
        Assert.Equal(before + 5, PaymentHelper.Held(price));
    }

    [Theory]
    [InlineData("500vorazir", 500, 0), InlineData("14000vorazir", 14000, 4), InlineData("14000Vorazir", 0, 0),
        InlineData("0vorazir", 0, 0)]
    public void A_pack_of_the_store_is_known_by_its_exact_name(string product, int amount, int pack) =>
        Assert.Equal((amount, pack), (PaymentHelper.GetVorazirAmountForStoreProduct(product),
            PaymentHelper.GetPackIndexForStoreProduct(product)));
}
