/*
 * Sends the calls that turn premium currency into supplies, items or a full boost gauge, and
 * reports currency that was picked up. No price is worked out or subtracted here: the exchanges
 * take their balances from the User and Alliance parts of the reply. The three purchases share
 * Convert, which collects the outcome in one ServerPurchase.
 */
namespace Quorvane.Game;

/// <summary>Exchanges premium currency for what is missing. The reply brings the new balances.</summary>
public partial class UserManager
{
    public void BuySuppliesWithVorazir(int itemQuantity, QVSTypedActionCompletionHandler<ServerPurchase>? successAction,
        Action? endAction) =>
            Convert(Call("/UserService/ConvertVorazirToSupply").Field("itemQuantity", itemQuantity), successAction,
                endAction);

    public void BuyItemWithVorazir(int itemDesignId, int itemQuantity,
        QVSTypedActionCompletionHandler<ServerPurchase>? successAction, Action? endAction) =>
            Convert(Call("/UserService/ConvertVorazirToItem").Field("itemDesignId", itemDesignId)
                .Field("itemQuantity", itemQuantity).Timeout(seconds: 30), successAction, endAction);

    /// <summary>
    /// Both items travel in one call, so the pair has one reply and one outcome.
    /// </summary>
    public void BuyItemsWithVorazir(int itemDesignId1, int itemQuantity1, int itemDesignId2, int itemQuantity2,
        QVSTypedActionCompletionHandler<ServerPurchase>? successAction, Action? endAction) =>
            Convert(Call("/UserService/ConvertVorazirToItems").Field("itemDesignId1", itemDesignId1)
                .Field("itemQuantity1", itemQuantity1)
                .Field("itemDesignId2", itemDesignId2).Field("itemQuantity2", itemQuantity2), successAction, endAction);

    /// <summary>Reports premium currency that was picked up; it is already in the balance.</summary>
    public void AddVoraZir(int quantity)
    {
        // Read once, because the field and the checksum must carry the same time; two readings
        // could differ.
        var now = SharedManager.CurrentTime();
        Call("/UserService/AddVorazir2").Field("quantity", quantity).Field("clientDateTime", now)
            .Field("checksum", SharedManager.GetChecksum(Login.AccessToken, now)).Token().Read<QVUser>("User", newest =>
            {
                user.ServerFreeVorazirReceivedToday = newest.ServerFreeVorazirReceivedToday;
                user.MapDayFromUser(newest);
            }).Send();
    }

    /// <summary>Fills the boost gauge for premium currency.</summary>
    public void RushRoomBoostGaugeConstruction(QVSTypedActionCompletionHandler<QVServerMessage>? endAction) =>
        Call("/UserService/RushBoostGauge").LostInShort().Field("clientDateTime", SharedManager.CurrentTime()).Token()
            .Read<QVUser>("User", newest =>
            {
                TakeBalances(newest);
                TakeBoost(newest);
            })
            .Read<QVAlliance>("Alliance", TakeFleetBalance).Send(failure => endAction?.Invoke(failure));

    /// <summary>Aboard the starbase the fleet pays.</summary>
    private static void TakeFleetBalance(QVAlliance fleet)
    {
        // Without a fleet there is nothing to update. On a starbase login Vorazir reads this same
        // field, so the new balance counts at once.
        if (AllianceManager.Instance.PlayerQvAlliance is { } own) own.Credits = fleet.Credits;
    }

    /// <summary>The wait ends before the result is reported: what that shows then stays in front.</summary>
    private void Convert(ServerCall call, QVSTypedActionCompletionHandler<ServerPurchase>? successAction,
        Action? endAction)
    {
        var purchase = new ServerPurchase();
        // On a starbase login the User record holds the supplies and the fleet holds the premium
        // currency, so buying supplies there changes both parts. An item in the reply goes aboard
        // the player's ship, if there is one, before the callbacks run.
        call.Token().Failed(message => purchase.error = message)
            .Read<QVUser>("User", TakeBalances)
            .Read<QVAlliance>("Alliance", TakeFleetBalance)
            .Read<QVMainItem>("Item", item => ShipManager.Instance.PlayerShip?.AddItemToShip(item))
            .Send((_, _, _) =>
            {
                endAction?.Invoke();
                // Runs after a failure too, despite its name, so the receiver has to look at the
                // purchase's error first.
                successAction?.Invoke(purchase);
            });
    }
}
