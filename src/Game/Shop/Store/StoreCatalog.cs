/*
 * Builds the product list once, from the ids and prices of PurchaseMaskHelper plus the two passes
 * named here, and finds products in it by exact id.
 */
namespace Quorvane.Game;

/// <summary>All products, for every store.</summary>
public static class StoreCatalog
{
    public const string Membership = "monthlymembership", SeasonPass = "seasonpass";

    private const string PassPrice = "$3.99";

    public static IReadOnlyList<StoreProduct> All { get; } =
    [
        .. PurchaseMaskHelper.ProductIdArray.Select(static id => Product(id, StoreProductType.Consumable,
            PurchaseMaskHelper.GetCostStringForProductId(id))),
        Product(Membership, StoreProductType.Subscription, PurchaseMaskHelper.GetCostStringForProductId(Membership)),
        Product(SeasonPass, StoreProductType.Consumable, PassPrice),
    ];

    public static StoreProduct? Find(string productId) => All.FirstOrDefault(product => product.Id == productId);

    /// <summary>
    /// The amount follows from the price text: "$3.99" gives 399 cents, then 3.99. Text that can't
    /// be parsed gives 0.
    /// </summary>
    private static StoreProduct Product(string id, StoreProductType type, string price) =>
        new(id, type, price, StoreWeek.CentsOf(price) / 100m);
}
