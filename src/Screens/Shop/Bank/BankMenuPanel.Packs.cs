using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The packs of premium currency, and whether one is on sale. All of it works without an open bank.</summary>
public sealed partial class BankMenuPanel
{
    /// <summary>Names that are translated when they are shown.</summary>
    public static readonly IReadOnlyDictionary<string, string> vorazirPackNamesDict =
        new OrderedDictionary<string, string>
        {
            ["500vorazir"] = "Clip of Vorazir", ["1200vorazir"] = "Roll of Vorazir",
            ["2500vorazir"] = "Stash of Vorazir", ["6500vorazir"] = "Case of Vorazir",
            ["14000vorazir"] = "Vault of Vorazir",
        };

    public static readonly IReadOnlyDictionary<string, int> vorazirPackAmountsDict = new OrderedDictionary<string, int>(
        vorazirPackNamesDict.Keys.Select(static id => KeyValuePair.Create(id,
            PaymentHelper.GetVorazirAmountForStoreProduct(id))));

    /// <summary>Asks the open bank, or the next one, to rebuild itself.</summary>
    [PerSession] public static partial bool ShouldRefreshBankUI { get; set; }

    public static string GetProductIdByAmount(int amount) =>
        vorazirPackAmountsDict.LastOrDefault(pack => pack.Value == amount).Key ?? "";
    public static bool IsSaleWithPackageAmount(int amount) =>
        GetProductIdByAmount(amount) is { Length: > 0 } id && IsOnSale(id);

    public static bool IsOnSale(string productId) =>
        VorazirPack.IsOnSale(productId, UserManager.Instance.user, SettingsManager.Instance.liveOps,
            SharedManager.CurrentTime());

    /// <summary>
    /// The bonus that comes with a pack now: it changes when a sale begins or ends, and when a new player's two days
    /// are over.
    /// </summary>
    public static (int Bonus, DateTime Sale) ExtraOf(string productId)
    {
        var isOnSale = IsOnSale(productId);
        return (BankPanelPurchaseButton.BonusOf(vorazirPackAmountsDict.GetValueOrDefault(productId), isOnSale),
            isOnSale ? SettingsManager.Instance.liveOps.SaleStartDate : default);
    }
}
