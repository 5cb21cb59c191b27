namespace Quorvane.Game;

/// <summary>What things have cost on the market.</summary>
public sealed class HistoryManager : SingletonManager<HistoryManager>
{
    private const int MinForTrend = 3;

    /// <summary>By item design, then by record.</summary>
    private readonly Dictionary<int, OrderedDictionary<int, QVHistory>> priceHistoryDict = [];

    public void DownloadPriceHistory(int itemDesignId, QVSDownloadCompletionHandler? completionHandler) =>
        Call("/HistoryService/PriceHistory", "PriceHistory").With("itemDesignId", itemDesignId)
            .ReadList<QVHistory>("Histories", records =>
        {
            foreach (var record in records)
            {
                if (!priceHistoryDict.TryGetValue(record.Argument, out var known))
                {
                    known = [];
                    priceHistoryDict[record.Argument] = known;
                }
                known[record.HistoryId] = record;
            }
        }).Send(completionHandler);

    public List<QVHistory> GetPriceHistoryForItemDesign(int itemDesignId) =>
        priceHistoryDict.TryGetValue(itemDesignId, out var records) ? [.. records.Values] : [];

    /// <summary>
    /// By what percentage the last price differs from the one before, and an arrow for the direction; null while too
    /// little is known. The arrow points down for an unchanged price.
    /// </summary>
    public (double Change, string Arrow)? GetPriceChangeForItemDesignId(int itemDesignId)
    {
        if (GetPriceHistoryForItemDesign(itemDesignId).OrderByDescending(static record => record.HistoryId)
                .ToList() is not { Count: >= MinForTrend } records)
            return null;
        var (newest, previous) = ((double)records[0].Value, (double)records[1].Value);
        var lower = Math.Min(newest, previous);
        return (lower <= 0 ? 0 : (Math.Max(newest, previous) / lower - 1) * 100,
            newest > previous ? "MarketPriceArrowUp" : "MarketPriceArrowDown");
    }
}
