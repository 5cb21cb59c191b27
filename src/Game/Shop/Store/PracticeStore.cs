using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A store that takes no money. It is used if there is no real one, and behaves like one: what was paid for arrives,
/// whatever fails in between.
/// </summary>
public sealed class PracticeStore : IStore
{
    /// <summary>Seconds to wait after an order got no answer.</summary>
    private const double RetryDelay = 30;

    /// <summary>Noted before the server hears of it, so that a purchase can always be resumed.</summary>
    private sealed record Intent(string Key, string ProductId, int PromotionDesignId, int UserId);

    private readonly HashSet<string> underWay = [];
    private IStoreListener? listener;

    /// <summary>The preference with the notes on open orders. Players of two servers may have the same id.</summary>
    private static string NotesKey => ServerAddress.Own("PracticeStore");

    public StoreProduct? Find(string productId) => StoreCatalog.Find(productId);

    public void Open(IStoreListener listener)
    {
        this.listener = listener;
        listener.Opened();
        IAPManager.Instance.Run(ResumeOrders(), nameof(PracticeStore));
    }

    public void Buy(StoreProduct product, IAPPayload payload)
    {
        // An open order for the same goods goes on with its key. A new key would bring them twice.
        if (Read().Find(noted => noted.ProductId == product.Id && noted.PromotionDesignId == payload.promotionDesignId
            && noted.UserId == payload.userId) is { } open)
        {
            Order(open, product);
            return;
        }
        AlertController.ShowStoreDialog(product, yes =>
        {
            if (!yes)
            {
                listener?.NotBought(product, PurchaseFailureReason.UserCanceled);
                return;
            }
            var intent =
                new Intent(Guid.NewGuid().ToString("N"), product.Id, payload.promotionDesignId, payload.userId);
            Write([.. Read(), intent]);
            Order(intent, product);
        });
    }

    public bool Restore()
    {
        var open = Read().FindAll(static noted => noted.UserId == UserManager.Instance.user.Id);
        foreach (var noted in open)
            if (Find(noted.ProductId) is { } product) Order(noted, product);
        return open.Count > 0;
    }

    public void Confirm(StoreProduct purchase) => Write(Read().FindAll(noted => noted.Key != purchase.TransactionId));

    /// <summary>
    /// Resumes open orders once a scene is there: an alert would replace the one that a loading scene is waiting for.
    /// </summary>
    private IEnumerator<Wait> ResumeOrders()
    {
        yield return Wait.Until(static () => IAPManager.Scene != null && GameController.CurrentUIManager != null);
        yield return Wait.Seconds(1);
        Restore();
    }

    /// <param name="isRepeated">The player has already been told that it takes a while.</param>
    private void Order(Intent intent, StoreProduct product, bool isRepeated = false)
    {
        if (!underWay.Add(intent.Key))
        {
            // A repeated order ends without a word, so a player who asks again is told of the delay now.
            if (!isRepeated) ReportDelay(product);
            return;
        }
        listener?.Renewing(intent.Key);
        UserManager.Instance.OrderInPracticeStore(intent.ProductId, intent.Key, intent.PromotionDesignId,
            (failure, secret) =>
            {
                underWay.Remove(intent.Key);
                if (failure == null)
                {
                    listener?.Bought(product with
                    {
                        TransactionId = intent.Key,
                        PromotionDesignId = intent.PromotionDesignId,
                        Receipt = JsonSerializer.Serialize(new { secret })
                    });
                    return;
                }
                if (failure.HasNoAnswer)
                {
                    Motion.After(IAPManager.Instance, RetryDelay, () =>
                    {
                        if (intent.UserId == UserManager.Instance.user.Id && Read().Contains(intent))
                            Order(intent, product, isRepeated: true);
                    });
                    if (!isRepeated) ReportDelay(product);
                    return;
                }
                // Another device has logged in. The order may be paid, and the next login resumes it.
                if (failure.ErrorCode == ErrorCode.CriticalError)
                {
                    AlertController.ShowRefusal(failure);
                    listener?.NotBought(product, PurchaseFailureReason.ExistingPurchasePending);
                    return;
                }
                Write(Read().FindAll(noted => noted.Key != intent.Key));
                ReportFailure(product, failure.Message, PurchaseFailureReason.ProductUnavailable);
            });
    }

    private void ReportDelay(StoreProduct product) =>
        ReportFailure(product, "The order is on its way. It will arrive when the connection is back.".Translate(),
            PurchaseFailureReason.ExistingPurchasePending);

    private void ReportFailure(StoreProduct product, string text, PurchaseFailureReason reason)
    {
        AlertController.ShowAlert("Practice Store".Translate(), text, isError: true);
        listener?.NotBought(product, reason);
    }

    private static List<Intent> Read()
    {
        try
        {
            return JsonSerializer.Deserialize<List<Intent>>(Preferences.Current.GetString(NotesKey, "[]")) ?? [];
        }
        catch (JsonException e)
        {
            Log.Warning($"The practice store's notes can't be read: {e.Message}");
            return [];
        }
    }

    private static void Write(List<Intent> all)
    {
        Preferences.Current.SetString(NotesKey, JsonSerializer.Serialize(all));
        Preferences.Current.Save();
    }
}
