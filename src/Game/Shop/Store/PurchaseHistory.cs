/*
 * Keeps a note in the local preferences of which offer each store transaction was for, keyed by
 * transaction id. Nothing is cached: each call reads the whole dictionary again, and a change
 * writes it back whole and saves at once.
 */
using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Which offer a purchase was for, remembered until the store has forgotten the purchase.</summary>
public sealed class EngineIAPIntent
{
    public int promotionDesignId { get; set; }
    public DateTime purchaseDateTime { get; set; }
}

internal static class PurchaseHistory
{
    private const string LocalStoreKey = "IAPHistory";

    public static EngineIAPIntent? Of(string transactionId) =>
        ReadIAPHistoryFromDisk().GetValueOrDefault(transactionId);

    public static void StorePurchaseInfo(string transactionId, int promotionDesignId)
    {
        var all = ReadIAPHistoryFromDisk();
        // Storing an id again replaces its offer but keeps the first date; only a new id gets the
        // device's present UTC time.
        all[transactionId] = new EngineIAPIntent
        {
            promotionDesignId = promotionDesignId,
            purchaseDateTime = all.GetValueOrDefault(transactionId)?.purchaseDateTime ?? Clock.Current.DeviceUtc
        };
        WriteIAPHistoryToDisk(all);
    }

    public static void Forget(string transactionId)
    {
        var all = ReadIAPHistoryFromDisk();
        // An unknown id causes no write, so forgetting the same purchase twice does no harm.
        if (all.Remove(transactionId)) WriteIAPHistoryToDisk(all);
    }

    /// <summary>One that can't be read counts as empty: what was paid for must go on.</summary>
    private static Dictionary<string, EngineIAPIntent> ReadIAPHistoryFromDisk()
    {
        try
        {
            // A missing preference reads as "{}" and a stored JSON null becomes an empty
            // dictionary, so callers never get null.
            return JsonSerializer.Deserialize<Dictionary<string, EngineIAPIntent>>(
                    Preferences.Current.GetString(LocalStoreKey, "{}"))
                ?? [];
        }
        catch (JsonException e)
        {
            Log.Warning($"The history of purchases can't be read: {e.Message}");
            return [];
        }
    }

    private static void WriteIAPHistoryToDisk(Dictionary<string, EngineIAPIntent> all)
    {
        Preferences.Current.SetString(LocalStoreKey, JsonSerializer.Serialize(all));
        Preferences.Current.Save();
    }
}
