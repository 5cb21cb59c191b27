/*
 * Fills a server's market with offers from one player, then asks for a page over HTTP with each of
 * several filters. A filter's time is the best of its runs, which leaves out warm-up and chance
 * delays, and the result is the slowest of these best times. A reply that is an error or holds no
 * offers stops the benchmark, because its time would say nothing about a real page.
 */
using Quorvane.Game;

namespace Quorvane.Bench;

/// <summary>A page of the market, whatever the filter, while 10,000 offers are open: within 50 ms.</summary>
internal sealed class MarketPage : IBench
{
    private const int Offers = 10_000, Runs = 10;
    private const double MaxTime = 50;

    /// <summary>
    /// Each text begins with the digit that completes the method's name in the address and ends
    /// inside the query, so the access token can be appended with an ampersand.
    /// </summary>
    private static readonly string[] Filters =
    [
        "5?itemSubType=None&rarity=None&currencyType=Unknown&itemDesignId=0&userId=0",
        "5?itemSubType=Sticker&rarity=None&currencyType=Gas&itemDesignId=0&userId=0",
        "5?itemSubType=None&rarity=Legendary&currencyType=Unknown&itemDesignId=0&userId=0",
        "6?category=3&type=1&rarity=None&userId=0&currencyType=Vorazir&itemDesignId=0",
        "5?itemSubType=None&rarity=None&currencyType=Unknown&itemDesignId=376&userId=1",
    ];

    public string Name => "market";
    public string Unit => "ms";

    public double Run() => TalkingPlayers.With(1, static async (server, http, tokens) =>
    {
        await server.ActAs(1, static ask =>
        {
            // Others can buy from this player, so the pages show all.
            (ask.Player.Trophy, ask.Player.CreationDate) = (100, ask.Now.AddDays(-Server.Market.DaysUntilTrust));
            // Offers cycle through the tradable designs. Every third one asks for Gas, 3,334 in
            // all, and the others for Vorazir; prices run from 1 to 900 and then start again.
            var goods = DesignTables.ItemDesigns.All.Where(static design => design.IsTradable).ToList();
            for (var i = 0; i < Offers; i++)
                Server.Market.List(ask, ask.Player,
                    new QVResourceGroup(CurrencyType.Item, 1, goods[i % goods.Count].ItemDesignId),
                    new QVResourceGroup(i % 3 == 0 ? CurrencyType.Gas : CurrencyType.Vorazir, 1 + i % 900, 0), ask.Now);
            return 0;
        });
        var slowest = 0.0;
        foreach (var filter in Filters)
        {
            var best = double.MaxValue;
            for (var run = 0; run < Runs; run++)
            {
                var start = System.Diagnostics.Stopwatch.GetTimestamp();
                var reply = await http.GetStringAsync(
                    $"{server.Url}/MessageService/ListActiveMarketplaceMessages{filter}&accessToken={tokens[0]}");
                // Taken before the reply is checked, so the searches in the text below aren't part
                // of the time.
                best = Math.Min(best, System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                if (reply.Contains("errorMessage", StringComparison.Ordinal))
                    throw new InvalidOperationException(reply);
                if (!reply.Contains("<Message ", StringComparison.Ordinal))
                    throw new InvalidOperationException($"The page {filter} has no offers.");
            }
            Console.WriteLine($"{best,6:0.0} ms  {filter}");
            slowest = Math.Max(slowest, best);
        }
        // The limit itself already fails: 49.9 ms passes, 50 ms doesn't.
        return slowest < MaxTime ? slowest : throw new LimitException($"Too slow: {slowest:0.0} ms.");
    });
}
