using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class MarketManagerTests
{
    /// <summary>
    /// The chat was closed before the answer came. Otherwise no offer could be bought until the next login, and what a
    /// refused one lacked would seem to be there.
    /// </summary>
    [Theory]
    [InlineData("<Purchase />", false), InlineData("""<Purchase errorMessage="This is no longer for sale." />""", true)]
    public void A_purchase_ends_even_if_the_buyer_has_closed_the_chat(string answer, bool asksForBalances)
    {
        using var game = new TestGame();
        using var server = new WebStub(_ => answer);
        ServerAddress.Current = server.Url;
        var buyer = new SceneObject("Offer").Add<Buyer>();
        buyer.Buy();
        Assert.Equal(7, MarketManager.Instance.PendingSaleId);
        buyer.Object.Destroy();
        game.Until(static () => !SimpleManager.IsAsking);
        Assert.Equal((0, false), (MarketManager.Instance.PendingSaleId, buyer.isAnswered));
        Assert.Equal(asksForBalances,
            server.Calls.Exists(static call => call.Path.EndsWith("/GetCurrentResources", StringComparison.Ordinal)));
    }

    private sealed class Buyer : Component
    {
        public bool isAnswered;

        public void Buy() => MarketManager.Instance.PurchaseItem(7, new QVResourceGroup(CurrencyType.Gas, 0),
            _ => isAnswered = true, allowConversion: true);
    }
}
