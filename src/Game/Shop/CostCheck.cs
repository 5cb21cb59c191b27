using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Makes sure that a price in several parts can be paid: offers to buy what can be bought, and says what else is
/// missing.
/// </summary>
public static class CostCheck
{
    /// <param name="owner">Once it is gone, nothing more happens.</param>
    /// <param name="covered">All of it can be paid now. Nothing is taken yet.</param>
    public static void Cover(SceneObject owner, IEnumerable<QVResourceGroup> cost, Action covered)
    {
        if (!owner.IsAlive()) return;
        var missing = cost.Where(static part => PaymentHelper.CurrencyLackAmount(part) > 0).ToList();
        if (missing.Count == 0) covered();
        else if (missing.Find(static part => part.resourceType is not (CurrencyType.Gas or CurrencyType.Mineral
                or CurrencyType.Supply or CurrencyType.Vorazir)) is { } lacked)
            Refuse(lacked);
        else if (missing.Find(static part => part.resourceType == CurrencyType.Vorazir) is { } vorazir)
            SharedManager.ShowInsufficientVorazirDialogue(vorazir);
        else if (missing.Count == 2
            && missing.TrueForAll(static part => part.resourceType is CurrencyType.Gas or CurrencyType.Mineral))
            BuyResources(owner, missing, Again);
        else PaymentHelper.Instance.AutoPayment(missing[0], new(owner, Bought(Again)), shouldMakePayment: false,
            ignoreServerCall: false);

        // The whole price is checked again: an exchange takes Vorazir, which may be a part of it.
        void Again() => Cover(owner, cost, covered);
    }

    /// <summary>
    /// Makes sure that the price of goods that may be gone by now can be paid. Missing gas, minerals or items are
    /// bought by the purchase itself, so that nothing is bought if it is refused.
    /// </summary>
    /// <param name="covered">Gets what the purchase has to buy; null if nothing is missing.</param>
    public static void CoverWithPurchase(SceneObject owner, QVResourceGroup price, Action<ServerPurchase?> covered)
    {
        if (price.resourceType is CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Item)
            PaymentHelper.Instance.AutoPayment(price, new(owner, covered), shouldMakePayment: false,
                ignoreServerCall: true);
        else Cover(owner, [price], () => covered(null));
    }

    /// <summary>Buys missing minerals, gas or both in one go.</summary>
    /// <param name="missing">The parts of the price that can't be paid.</param>
    public static void BuyResources(SceneObject owner, List<QVResourceGroup> missing, Action covered)
    {
        var lacks = missing.ConvertAll(PaymentHelper.CurrencyLackAmount);
        var price = lacks.Sum(SharedManager.GetVorazirRequiredToPurchaseResources).ToVorazirObject();
        var amount = lacks.Sum().ToString("N0", LocalizationStringExtension.NumberCulture);
        var question = "Acquire {0} {1} using {2} {3}?".Filled(amount, "Resources".Translate(), price.Written,
            price.GetRewardName());
        AlertController.ShowOptionPanel("Not enough resources".Translate(), question, () =>
        {
            var bought = new QVSTypedActionCompletionHandler<ServerPurchase>(owner, Bought(covered));
            if (missing.Count == 1)
                SharedManager.ConvertVorazirToResource(new(missing[0]) { quantity = lacks[0] }, price, bought);
            else if (missing[0].QvItem is { } item && missing[1].QvItem is { } other)
                SharedManager.ConvertVorazirToResources(item, lacks[0], other, lacks[1], price, bought);
        });
    }

    private static Action<ServerPurchase?> Bought(Action next) => bought =>
    {
        if (bought?.error is { } error) AlertController.ShowReloadAlert(error.Message);
        else next();
    };

    private static void Refuse(QVResourceGroup part) =>
        AlertController.ShowAlert(
                (part.resourceType == CurrencyType.Item ? "Items Required" : "Insufficient Resources").Translate(),
            "You don't have enough {0} to make this purchase!".Filled($"<color=lime>{part.GetRewardName()}</color>"),
            isError: true);
}
