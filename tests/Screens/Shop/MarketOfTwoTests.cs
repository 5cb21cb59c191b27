using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>Two players on one market, both at play.</summary>
public sealed class MarketOfTwoTests : IDisposable
{
    private const int Bar = 376, Plans = 392;

    private readonly HomeGame anna = new(), ben;

    public MarketOfTwoTests()
    {
        ben = new HomeGame(on: anna);
        foreach (var game in (HomeGame[])[anna, ben])
        {
            using var turn = game.Turn();
            IAPManager.Instance.InitializePurchasing();
            Assert.True(IAPManager.Instance.InitiatePurchase("500vorazir", 25001));
            game.Settle();
            game.Click("Buy");
            game.Game.Until(static () => UserManager.Instance.user.HasPurchased);
            game.Give($"day:3|trophy:100|research:80|research:25002|item:{Bar}x9|item:{Plans}x9");
        }
    }

    public void Dispose()
    {
        ben.Dispose();
        anna.Dispose();
    }

    [Fact]
    public void A_buyer_gets_the_offer_that_was_shown_even_if_a_new_one_arrives()
    {
        using var turn = ben.Turn();
        ben.Click(Hand.Middle(ben.Hud.messageButton));
        ben.Click("Market");
        // After Escape over a filter's choices the next click counts again.
        ben.Click("Rarity");
        ben.Hand.Key(Key.Escape);
        ben.Settle();
        ben.Click("All Users");
        ben.Click("My Listings");
        Sell(anna, Bar, 30);
        ben.Game.Until(static () => Cell(30) != null);
        Cell(30)!.InfoButtonPressed();
        ben.Settle();
        Sell(anna, Plans, 77);
        ben.Game.Until(static () => Cell(77) != null);
        ben.Click("Buy Item");
        Sell(anna, Plans, 99);
        ben.Game.Until(static () => Cell(99) != null);
        var before = UserManager.Vorazir;
        ben.Click("30");
        Assert.Equal(before - 30, UserManager.Vorazir);
        ben.Game.Until(static () => MessageManager.Instance.inboxMessageDict.Values.Any(static letter =>
            letter.ActivityArgument == $"item:{Bar}x1"));

        // The seller hears of it at once.
        using (anna.Turn())
            anna.Game.Until(static () => MessageManager.Instance.inboxMessageDict.Values.Any(static letter =>
                letter.ActivityArgument == "vorazir:24"));
    }

    /// <summary>What is missing is bought with the offer, or not at all.</summary>
    [Fact]
    public void A_buyer_who_comes_too_late_pays_nothing()
    {
        using (anna.Turn()) anna.Give("gas:9000|mineral:9000");
        using var turn = ben.Turn();
        ben.Click(Hand.Middle(ben.Hud.messageButton));
        ben.Click("Market");
        ben.Game.Until(static () => Offers.Any(IsForResources));
        var offer = Offers.Last(IsForResources);
        var (price, before) = (offer.ActivityArgumentResourceGroup[0], UserManager.Vorazir);
        var missing = SharedManager.GetVorazirRequiredToPurchaseResources(PaymentHelper.CurrencyLackAmount(price));
        Assert.True(missing > 0);
        ben.Click(World.Current.FindAll<MarketChatCell>().First(cell => cell.usernameText.Text == offer.UserName)
            .marketBuyButton.Object);
        ben.Click(price.Written);
        using (anna.Turn())
        {
            string? failure = "unanswered";
            MarketManager.Instance.PurchaseItem(offer.SaleId, price, refusal => failure = refusal?.Message);
            anna.Settle();
            Assert.Null(failure);
        }
        ben.Click($"{missing}");
        ben.Click("OK");
        Assert.Equal(before, UserManager.Vorazir);
    }

    [Fact]
    public void While_one_offer_is_bought_no_other_can_be()
    {
        using var turn = ben.Turn();
        ben.Click(Hand.Middle(ben.Hud.messageButton));
        ben.Click("Market");
        foreach (var price in (int[])[30, 77]) Sell(anna, Bar, price);
        ben.Game.Until(static () => Cell(30) != null && Cell(77) != null);
        var (bought, other) = (Cell(30)!, Cell(77)!);
        ben.Click(bought.marketBuyButton.Object);
        ben.Hand.Click(World.Current.Find<OptionPanel>()!.okPurchaseButton.Object);
        Assert.Equal(("Wait...", false), (bought.marketBuyButton.text.Text, other.marketBuyButton.Interactable));
        ben.Settle();
        Assert.True(other.marketBuyButton.Interactable);
    }

    [Fact]
    public void A_search_shows_what_was_typed_and_a_buyer_without_enough_Vorazir_buys_nothing()
    {
        using var turn = ben.Turn();
        ben.SkipComparison();
        ben.Click(Hand.Middle(ben.Hud.messageButton));
        ben.Click("Market");
        ben.Click("Search");
        var market = World.Current.Find<MarketChatTab>()!;
        Assert.Equal("Search for items above", market.notice.text.Text);
        Assert.Null(World.Current.Find<MarketItemDesignSearchCell>());
        ben.Hand.Type("Bar");
        ben.Game.Until(static () => World.Current.Find<MarketItemDesignSearchCell>() != null);
        ben.Click("Cancel");

        Sell(anna, Bar, 30);
        ben.Game.Until(static () => Cell(30) != null);
        UserManager.Vorazir = 5;
        ben.Click(Cell(30)!.marketBuyButton.Object);
        ben.Click("30");
        Assert.Equal("Not enough Vorazir", World.Current.Find<AlertPanel>()!.message.Text);
        Assert.Equal(0, MarketManager.Instance.PendingSaleId);
    }

    private static IEnumerable<QVMessage> Offers => World.Current.Find<MarketChatTab>()!.chatList!.Messages;

    private static bool IsForResources(QVMessage message) =>
        message.ActivityArgumentResourceGroup is [{ resourceType: CurrencyType.Gas or CurrencyType.Mineral }];

    private static MarketChatCell? Cell(int price) => World.Current.FindAll<MarketChatCell>()
        .Find(cell => cell.IsRunning && cell.marketBuyButton.amount.Text == $"{price}");

    private static void Sell(HomeGame game, int design, int price)
    {
        using var turn = game.Turn();
        var item = ShipManager.Instance.PlayerShip!.QVMainItems.First(item => item.ItemDesignId == design);
        MarketManager.Instance.SellItem(item.ItemId, 1, CurrencyType.Vorazir, price, failure =>
        {
            Assert.Null(failure?.Message);
        });
        game.Settle();
    }
}
