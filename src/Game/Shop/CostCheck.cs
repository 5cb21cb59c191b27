using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Makes sure of a price in several parts: offers to buy what can be bought, and says what else is missing.</summary>
public static class CostCheck
{
    /// <param name="owner">Once it is gone nothing goes on.</param>
    /// <param name="covered">All of it can be paid now. Nothing is taken yet.</param>
    public static void Cover(SceneObject owner, IEnumerable<QVResourceGroup> cost, Action covered) => Cover(owner, new Queue<QVResourceGroup>(cost), covered);

    private static void Cover(SceneObject owner, Queue<QVResourceGroup> cost, Action covered)
    {
        while (cost.TryDequeue(out var part))
        {
            if (PaymentHelper.CurrencyLackAmount(part) <= 0) continue;
            switch (part.resourceType)
            {
                case CurrencyType.Vorazir: SharedManager.ShowInsufficientVorazirDialogue(part); break;
                case CurrencyType.Item: Refuse("Items Required", Designs.Find<ItemDesign>(part.resourceId)?.ItemDesignName); break;
                case CurrencyType.Points or CurrencyType.PurchasePoints: Refuse("Insufficient Resources", "Reward Points".Translate()); break;
                default: PaymentHelper.Instance.AutoPayment(part, new(owner, GoOn), shouldMakePayment: false, ignoreServerCall: false); break;
            }
            return;
        }
        covered();

        void GoOn(ServerPurchase? bought)
        {
            if (bought?.error is { } error) AlertController.ShowReloadAlert(error.Message);
            else Cover(owner, cost, covered);
        }
    }

    private static void Refuse(string title, string? what) => AlertController.ShowAlert(title.Translate(),
        string.Format(CultureInfo.InvariantCulture, "You don't have enough {0} to make this purchase!".Translate(), $"<color=lime>{what}</color>"), isError: true);
}
