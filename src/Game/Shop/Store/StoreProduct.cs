namespace Quorvane.Game;

public enum StoreProductType
{
    Consumable, NonConsumable, Subscription,
}

/// <summary>Something that is sold for money. Once bought, it also has a receipt.</summary>
/// <param name="Id">The same in all stores.</param>
/// <param name="Price">As the player reads it.</param>
public sealed record StoreProduct(string Id, StoreProductType Type, string Price, decimal Amount = 0,
    string Currency = "USD")
{
    /// <summary>What this store calls it.</summary>
    public string StoreId { get; init; } = Id;
    public string Receipt { get; init; } = "";
    public string TransactionId { get; init; } = "";

    /// <summary>The offer that it was bought with; 0 if the store hasn't noted one.</summary>
    public int? PromotionDesignId { get; init; }

    /// <summary>Packs of premium currency; everything else belongs to an offer.</summary>
    public bool IsPack => IsPackId(Id);

    public static bool IsPackId(string id) => id.Contains("vorazir", StringComparison.Ordinal);
}
