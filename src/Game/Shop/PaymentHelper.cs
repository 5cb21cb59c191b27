using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// Checks prices against what the player has, offers to buy what is missing with premium currency, and takes prices off
/// the shown balances.
/// </summary>
public sealed partial class PaymentHelper : SingletonManager<PaymentHelper>
{
    private static readonly int[] Packs = [500, 1200, 2500, 6500, 14000];

    /// <summary>How much of a price the player lacks.</summary>
    public static int CurrencyLackAmount(QVResourceGroup qvResourceGroup) =>
        Math.Max(0, qvResourceGroup.quantity - Held(qvResourceGroup));

    /// <summary>
    /// Makes sure that a price can be paid. There is no callback if the player declines to buy what is missing.
    /// </summary>
    /// <param name="shouldMakePayment">Takes the whole price off the balances as well.</param>
    /// <param name="ignoreServerCall">What is missing is bought by the caller's own request.</param>
    public void AutoPayment(QVResourceGroup qvResourceGroup,
        QVSTypedActionCompletionHandler<ServerPurchase> afterAction, bool shouldMakePayment, bool ignoreServerCall)
    {
        var cost = qvResourceGroup;
        if (CurrencyLackAmount(cost) <= 0)
        {
            if (shouldMakePayment) MakeAPayment(cost, afterAction);
            else afterAction.Invoke(null);
            return;
        }
        switch (cost.resourceType)
        {
            case CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Supply or CurrencyType.Item:
                PurchaseResourceWithVorazir(cost,
                    new(Object, result => PaymentConfirmed(result, cost, afterAction, shouldMakePayment)),
                    ignoreServerCall);
                break;
            case CurrencyType.Points or CurrencyType.PurchasePoints: Refuse("Not enough points".Translate()); break;
            default:
                Refuse("Not enough {0}".Filled(cost.GetRewardName()));
                break;
        }

        void Refuse(string message) => afterAction.Invoke(new ServerPurchase { error = new QVServerMessage(message) });
    }

    /// <summary>
    /// Runs a server action that takes the price itself, once the player has enough. Nothing happens for a price in
    /// anything other than gas, minerals, supplies, Vorazir and items.
    /// </summary>
    /// <param name="argument">The item to look at for a price in items.</param>
    /// <param name="successAction">
    /// Called when a conversion fails, and in place of the server action if there is none.
    /// </param>
    public void HandlePayment(QVResourceGroup qvResourceGroup, int argument, Action? serverProcess,
        QVSTypedActionCompletionHandler<ServerPurchase>? successAction)
    {
        var cost = qvResourceGroup;
        switch (cost.resourceType)
        {
            case CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Supply when CurrencyLackAmount(cost) > 0:
                PurchaseResourceWithVorazir(cost, new(Object, result =>
                {
                    if (result?.error == null && serverProcess != null) serverProcess();
                    else successAction?.Invoke(result);
                }), ignoreServerCall: false);
                return;
            case CurrencyType.Vorazir when UserManager.Vorazir < cost.quantity:
                SharedManager.ShowInsufficientVorazirDialogue(cost);
                return;
            case CurrencyType.Item when Available(argument) < cost.quantity:
                AlertController.ShowAlert("Insufficient Items Available".Translate(),
                    "You do not have enough of the required item.".Translate());
                return;
            case CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Supply or CurrencyType.Vorazir
                or CurrencyType.Item:
                if (serverProcess != null) serverProcess();
                else successAction?.Invoke(null);
                return;
        }
    }

    /// <summary>Takes a price off the shown balances, as the server takes it off the real ones.</summary>
    public void MakeAPayment(QVResourceGroup qvResourceGroup,
        QVSTypedActionCompletionHandler<ServerPurchase>? afterAction, ServerPurchase? serverPurchase = null)
    {
        var result = serverPurchase ?? new ServerPurchase();
        if (!Take(qvResourceGroup)) result.error = new QVServerMessage("Payment failed");
        afterAction?.Invoke(result);
    }

    public static int GetVorazirAmountForStoreProduct(string productId) =>
        PackOf(productId) is >= 0 and var pack ? Packs[pack] : 0;

    /// <summary>The first pack's index also stands for products that aren't packs.</summary>
    public static int GetPackIndexForStoreProduct(string productId) => Math.Max(0, PackOf(productId));

    /// <summary>The store's items 3 to 6 are the packs from the second one on.</summary>
    public static int GetPackIndexForSteamItemId(int itemId) => itemId is >= 3 and <= 6 ? itemId - 2 : 0;

    private static int PackOf(string productId) =>
        Array.FindIndex(Packs, amount => productId == $"{amount}vorazir");

    private static void PurchaseResourceWithVorazir(QVResourceGroup cost,
        QVSTypedActionCompletionHandler<ServerPurchase> successAction, bool ignoreServerCall)
    {
        var lack =
            new QVResourceGroup(cost) { quantity = CurrencyLackAmount(cost), resourceType = PaidIn(cost.resourceType) };
        var price = SharedManager.GetVorazirRequiredToPurchaseResources(lack).ToVorazirObject();
        AlertController.ShowMissingResourceOptionPanel("Not enough resources".Translate(), lack, price,
            () => SharedManager.ConvertVorazirToResource(lack, price, successAction, ignoreServerCall));
    }

    private void PaymentConfirmed(ServerPurchase? result, QVResourceGroup cost,
        QVSTypedActionCompletionHandler<ServerPurchase> afterAction, bool shouldMakePayment)
    {
        if (result?.error == null && shouldMakePayment)
        {
            MakeAPayment(cost, afterAction, result);
            return;
        }
        afterAction.Invoke(result);
        if (result?.error == null && Configuration.firebaseAvailable)
            AnalyticsHelper.LogEvent("select_content", ("item_id", "Purchase_Currency"),
                ("item_name", cost.resourceType.ToString()),
                ("Amount", cost.quantity.ToString(CultureInfo.InvariantCulture)));
    }
}
