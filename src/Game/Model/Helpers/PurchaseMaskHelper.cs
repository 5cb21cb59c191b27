namespace Quorvane.Game;

/// <summary>The catalogue of premium-currency products and the bit of each in a player's purchase mask.</summary>
public static class PurchaseMaskHelper
{
    private sealed record Product(string Id, int Bit, string Price, int Dollars, int Vorazir);

    private static readonly Product[] Products =
    [
        new("500vorazir", 1, "$4.99", 5, 500), new("1200vorazir", 2, "$9.99", 10, 1000),
        new("2500vorazir", 4, "$19.99", 20, 2000),
        new("6500vorazir", 8, "$49.99", 50, 5000), new("14000vorazir", 16, "$99.99", 100, 10000),
        new("sale1", 32, "$1.99", 2, 200), new("sale2", 64, "$4.99", 5, 500), new("sale3", 128, "$9.99", 10, 1000),
        new("sale4", 256, "$19.99", 20, 2000),
        new("sale5", 512, "$49.99", 50, 5000), new("sale6", 1024, "$99.99", 100, 10000),
        new("sale0", 2048, "$0.99", 1, 100), new("sale00", 4096, "$0.20", 1, 20),
    ];

    /// <summary>
    /// The products, the longest names first. A store's full product name contains the catalogue's, and some of these
    /// contain each other.
    /// </summary>
    private static readonly Product[] ByContainedText = [.. Products.OrderByDescending(p => p.Id.Length)];

    public static readonly string[] ProductIdArray = [.. Products.Select(p => p.Id)];

    public static int GetProductIdIndex(string productId) => Array.IndexOf(ProductIdArray, productId);
    public static int ConvertProductIdToInt(string productId) => Containing(productId)?.Bit ?? 0;
    public static string ConvertIntToProductId(int intId) => WithBit(intId)?.Id ?? "";
    /// <summary>What the price buys without the product's bonus: 1000 for a product that gives 1200.</summary>
    public static int GetVorazirValueForProductId(string productId) => Containing(productId)?.Vorazir ?? 0;
    public static int GetRoundedCostForProductId(string productId) => Exact(productId)?.Dollars ?? 0;
    public static int GetRoundedCostViaNumber(int number) => WithBit(number)?.Dollars ?? 0;

    public static string GetCostStringForProductId(string productId) =>
        productId.ToLowerInvariant() == "monthlymembership" ? "$3.99" : Exact(productId)?.Price ?? "$0.00";

    private static Product? WithBit(int bit) => Array.Find(Products, p => p.Bit == bit);
    private static Product? Exact(string id) => Array.Find(Products, p => p.Id == id.ToLowerInvariant());
    private static Product? Containing(string id) =>
        Array.Find(ByContainedText, p => id.ToLowerInvariant().Contains(p.Id, StringComparison.Ordinal));
}
