/*
 * Gives developers triggers for a test purchase, overlapping requests, failing server calls and
 * the back key. A purchase goes out through UserManager and its reply comes back to Show, which
 * reports success or failure to the store scene and then refreshes the inventories. The request
 * test uses the set of running names as its lock. The remaining triggers only send a call or set a
 * value.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What developers try by hand: purchases without a store, calls that fail, the back key.</summary>
public sealed class TestManager : SingletonManager<TestManager>
{
    private const string Request = "TestRequest";
    private const double RequestSeconds = 15;

    /// <summary>
    /// Holds a request's name from its start until its wait is over; being in the set is what
    /// blocks another.
    /// </summary>
    private readonly HashSet<string> running = [];

    public Label? debugText;

    public int currentPurchasePromotionDesignId { get; private set; }

    /// <summary>The server refuses it unless it is a test server.</summary>
    public void InitiateTestPurchase(string productId, int promotionDesignId = 0)
    {
        Log.Warning("Test purchase initiated.");
        // Set before the call goes out, so the id is in place when the reply arrives. It stays
        // until the next test purchase replaces it.
        currentPurchasePromotionDesignId = promotionDesignId;
        NotificationController.CancelNotification(NotificationType.FirstPurchaseSale, identifier: 0);
        UserManager.Instance.TestPurchaseVorazir(PaymentHelper.GetVorazirAmountForStoreProduct(productId), productId,
            promotionDesignId, !SettingsManager.Instance.settings.IsDebug, DeviceKeyHelper.GetDeviceType(), Show);
    }

    /// <summary>Starts three requests at once, of which only one may run.</summary>
    public void StartRequestSpamSafeguardTest()
    {
        for (var i = 0; i < 3; i++)
        {
            // Add returns false for a name already held, so the first turn starts the request and
            // the next two are denied, as are further tries during the 15 seconds.
            if (running.Add(Request)) Run(Occupy());
            else Log.Warning("Test Request denied as an instance is still running.");
        }

        IEnumerator<Wait> Occupy()
        {
            Log.Warning("Test Request added to dictionary");
            yield return Wait.Seconds(RequestSeconds);
            running.Remove(Request);
            Log.Warning("Test Request completed and removed from dictionary.");
        }
    }

    // This call and the next one have the same name in logs.
    public void TestNetworkError() => Call("/StatsService/CrashTest", "TestNetworkError").Send();
    public void TestMalformError() => Call("/StatsService/MalformedAchievementDesignTest", "TestNetworkError").Send();
    public static void SimulateBackKeyPress() => QVSInputManager.backKeyPressedTest = true;
    public void UpdateDebugText(string message) => debugText.OrNull()?.Text = message;

    private static void Show(string productId, PurchaseVerdict verdict)
    {
        Log.Warning("Test purchase completed.");
        if (verdict.Error is { } error)
        {
            IAPManager.Scene?.PurchaseFailed(error);
            AlertController.ShowAlert("Error".Translate(), error.Message, isError: true);
        }
        else IAPManager.Scene?.TestPurchaseCompleted(productId, verdict.AmountGained.ToVorazirObject(),
            PromotionManager.GetPromotionDesignByID(verdict.PromotionDesignId));
        // Reached after a failure as well; the flag is true only when the verdict carries no
        // error.
        IAPManager.Instance.Ended.Raise((productId, verdict.Error == null));
        MainSceneUIManager.Instance.OrNull()?.UpdateInventories(refreshItems: true, refreshCrews: true,
            refreshRooms: true);
    }
}
