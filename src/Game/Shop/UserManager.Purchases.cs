using System.Text;

namespace Quorvane.Game;

/// <summary>What was bought for money is credited by the server, never here.</summary>
public partial class UserManager
{
    /// <summary>Has the server check a receipt and credit what was bought.</summary>
    public void PurchaseVorazir(int vorazirQuantity, StoreProduct purchasedProduct, int promotionDesignId,
        bool isProduction, DeviceType deviceType, Action<StoreProduct, PurchaseVerdict> endAction) =>
            Verify(vorazirQuantity, purchasedProduct, promotionDesignId, purchasedProduct.StoreId,
                purchasedProduct.Receipt, purchasedProduct.TransactionId, isProduction, deviceType, endAction);

    /// <summary>The same without a store, if the server allows that.</summary>
    public void TestPurchaseVorazir(int vorazirQuantity, string productId, int promotionDesignId, bool isProduction,
        DeviceType deviceType, Action<string, PurchaseVerdict> endAction) =>
            Verify(vorazirQuantity, productId, promotionDesignId, productId, receipt: "", Guid.NewGuid().ToString(),
                isProduction, deviceType, endAction);

    /// <summary>The practice store's order; the secret that comes back is its receipt.</summary>
    internal void OrderInPracticeStore(string productId, string key, int promotionDesignId,
        Action<QVServerMessage?, string> done)
    {
        var secret = "";
        Call("/StoreService/Order").Secure().Field("productId", productId).Field("key", key)
            .Field("promotionDesignId", promotionDesignId).Token()
            .Root(value => secret = value("secret") ?? "").Send(failure => done(failure, secret));
    }

    private void Verify<T>(int vorazir, T purchasedProduct, int promotionDesignId, string productKey, string receipt,
        string transactionId, bool isProduction, DeviceType deviceType, Action<T, PurchaseVerdict> endAction)
    {
        var gained = 0;
        var offers = new List<QVPromotionDesign>();
        QVServerMessage? error = null;
        var call = Call("/UserService/PurchaseVorazir4", "PurchaseVorazir").Secure().Token()
            .With("productId", productKey).With("vorazir", vorazir).With("isProduction", isProduction)
            .With("transactionKey", transactionId).With("deviceType", deviceType)
            .With("promotionDesignId", promotionDesignId)
            .Read<QVUser>("User", TakeBuyer).Refused<QVUser>("User", TakeBuyer)
            .Read<QVAlliance>("Alliance", fleet =>
            {
                if (!stationLogin || AllianceManager.Instance.PlayerQvAlliance is not { } own) return;
                gained = fleet.Credits - own.Credits;
                own.Credits = fleet.Credits;
            })
            .Read<QVPromotionDesign>("PromotionDesign", offers.Add)
            .Refused<QVPromotionDesign>("PromotionDesign", offers.Add)
            .ReadText("Research", ResearchManager.Instance.ParseResearch)
            .Failed(message => error = message);
        if (receipt.Length > 0) call.Body(() => new StringContent(receipt, Encoding.UTF8, "application/json"));
        else call.Post();
        // Without an answer only the server knows whether the purchase was credited, which counts as critical.
        new RewardHelper.Gains().Read(call).Send((_, _, code) =>
            endAction(purchasedProduct, new PurchaseVerdict(error, gained,
                error is { HasNoAnswer: true } ? ErrorCode.CriticalError : code, promotionDesignId, offers)));

        void TakeBuyer(QVUser newest)
        {
            var before = Vorazir;
            TakeNewest(newest);
            // The fleet gets what is bought aboard its starbase.
            if (!stationLogin) gained = newest.Credits - before;
            PromotionManager.Instance.ResetPromotionCache();
        }
    }
}
