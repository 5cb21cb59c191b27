/*
 * Reads and alters the balances kept in memory by the user manager and the player's ship, without
 * calling the server. Held and Change both pass the currency through PaidIn, so a price is checked
 * against the same balance that it is then taken from. Take relies on this when it compares first
 * and subtracts after, and GiveBack adds the same quantity again.
 */
namespace Quorvane.Game;

/// <summary>The balances that are shown, and what changes them.</summary>
public sealed partial class PaymentHelper
{
    /// <summary>Adds to the shown balances.</summary>
    public static void MakeADeposit(CurrencyType currency, int amount)
    {
        // The group only selects the balance here; the second argument is what gets added.
        Change(new QVResourceGroup(currency, amount), amount);
        if (UserManager.stationLogin) return;
        var eventName = currency switch
        {
            CurrencyType.Gas => "gas_gained",
            CurrencyType.Mineral => "minerals_gained",
            CurrencyType.Vorazir => "vorazir_gained",
            _ => null,
        };
        // Currencies without an event name are still credited, just not logged.
        if (eventName != null) AnalyticsHelper.LogEvent(eventName, "amount", amount);
    }

    /// <summary>Takes a price off the shown balances; false when there is too little, and nothing is taken.</summary>
    internal static bool Take(QVResourceGroup cost)
    {
        // An exact match is enough: 500 held pays a price of 500 and leaves 0. Currencies unknown
        // to Held count as 0, so any positive price in them is refused.
        if (Held(cost) < cost.quantity) return false;
        Change(cost, -cost.quantity);
        return true;
    }

    /// <summary>Undoes <see cref="Take"/>.</summary>
    internal static void GiveBack(QVResourceGroup cost) => Change(cost, cost.quantity);

    /// <summary>At a starbase gas and minerals are paid in supplies.</summary>
    private static CurrencyType PaidIn(CurrencyType currency) =>
        currency is CurrencyType.Gas or CurrencyType.Mineral && UserManager.stationLogin
            ? CurrencyType.Supply
            : currency;

    /// <summary>How much of its currency the player has.</summary>
    public static int Held(QVResourceGroup cost) => PaidIn(cost.resourceType) switch
    {
        CurrencyType.Vorazir => UserManager.Vorazir,
        CurrencyType.Supply => UserManager.Supplies,
        CurrencyType.Gas => ShipManager.Instance.PlayerShip?.TotalGas ?? 0,
        CurrencyType.Mineral => ShipManager.Instance.PlayerShip?.TotalMinerals ?? 0,
        CurrencyType.Points or CurrencyType.PurchasePoints => UserManager.Instance.user.Points,
        CurrencyType.Item => Available(cost.resourceId),
        _ => 0,
    };

    /// <summary>
    /// Gives 0 when there is no ship, no such item, or the item isn't a QVMainItem.
    /// </summary>
    private static int Available(int itemDesignId) =>
        (ShipManager.Instance.PlayerShip?.GetItemByItemDesignId(itemDesignId) as QVMainItem)?.QuantityAvailable ?? 0;

    /// <summary>
    /// The amount is signed, negative for spending, and cost.quantity is ignored. Nothing happens
    /// if no case matches, as for gas without a ship.
    /// </summary>
    private static void Change(QVResourceGroup cost, int amount)
    {
        switch (PaidIn(cost.resourceType))
        {
            case CurrencyType.Vorazir: UserManager.Vorazir += amount; break;
            case CurrencyType.Supply: UserManager.Supplies += amount; break;
            case CurrencyType.Gas when ShipManager.Instance.PlayerShip is { } ship: ship.TotalGas += amount; break;
            case CurrencyType.Mineral when ShipManager.Instance.PlayerShip is { } ship:
                ship.TotalMinerals += amount;
                break;
            case CurrencyType.Points or CurrencyType.PurchasePoints:
                // The sign flips because this counts points used: a price of 50 arrives as -50 and
                // raises the count by 50.
                UserManager.Instance.user.UsedRewardPoints -= amount;
                break;
            // Only a stack that the ship already has is changed; none is created.
            case CurrencyType.Item when ShipManager.Instance.PlayerShip?.GetItemByItemDesignId(cost.resourceId)
                is { } stack:
                stack.Quantity += amount;
                break;
        }
    }
}
