/*
 * Sends donations, the purchase of a starbase and the collecting of its goods to the server, and
 * spreads each answer over the managers that hold the state. Fleet records go to TakeFleet, items
 * to TakeItem, and user records to TakeGifts, TakeBalances or TakeNewest, depending on the call.
 * The readers are chained before Send, which takes the caller's endAction.
 */
namespace Quorvane.Game;

/// <summary>Donations of members to the fleet, and goods from its starbase.</summary>
public sealed partial class AllianceManager
{
    /// <summary>Donates items, which become supplies of the starbase.</summary>
    public void DonateItemsToAlliance(int itemId, int quantity, Action<QVServerMessage?>? endAction) =>
        Call("/AllianceService/DonateItems").With("itemId", itemId).With("quantity", quantity).Token().Post()
            .Costs(new QVResourceGroup(CurrencyType.Item, quantity,
                    ShipManager.Instance.PlayerShip?.GetItemByItemId(itemId)?.ItemDesignId ?? 0))
            .Read<QVUser>("User", TakeGifts).Send(endAction);

    /// <summary>
    /// The cost is the donated quantity itself, in Vorazir. TakeFleet ignores a fleet record whose
    /// AllianceId differs from the player's, so an answer that arrives after the player has left
    /// doesn't bring the old fleet back.
    /// </summary>
    public void DonateVorazirToAlliance(int quantity, Action<QVServerMessage?>? endAction) =>
        Call("/AllianceService/DonateVorazir").With("quantity", quantity)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post().Costs(quantity.ToVorazirObject())
            .Read<QVAlliance>("Alliance", Instance.TakeFleet).Read<QVUser>("User", TakeGifts).Send(endAction);

    /// <param name="currencyType">Minerals if the player has the whole price; otherwise Vorazir, which buys what is
    /// missing.</param>
    public void PurchaseAllianceStation(int shipDesignId, string shipName, CurrencyType currencyType,
        Action<QVServerMessage?>? endAction) =>
            Call("/AllianceService/CreateStarbase").With("shipDesignId", shipDesignId).With("shipName", shipName)
                .With("currencyType", currencyType).Token().Post()
                .Read<QVUser>("User", UserManager.Instance.TakeBalances)
                .Read<QVAlliance>("Alliance", Instance.TakeFleet)
                .Read<QVMainItem>("Item", TakeItem).Send(endAction);

    /// <summary>Collects what a room of the starbase has made for this member.</summary>
    public void InteractWithStarbaseRoom(int roomId, Action<QVServerMessage?>? endAction) =>
        Call("/AllianceService/InteractWithStarbaseRoom").Shared().With("roomId", roomId)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post()
            .Read<QVMainCharacter>("Character", static member => CharacterManager.Instance.AddCharacter(member))
            .Read<QVMainItem>("Item", TakeItem)
            .ReadText("UserFleetCollection", UserManager.Instance.ParseUserFleetCollection)
            .Read<QVUser>("User", UserManager.Instance.TakeNewest).Send(endAction);

    /// <summary>
    /// Maps the answer onto the existing user object instead of replacing it. Lending and borrowing
    /// crew use this too.
    /// </summary>
    private static void TakeGifts(QVUser newest) => UserManager.Instance.user.MapGiftsFromUser(newest);

    /// <summary>
    /// Without a player ship the item is dropped silently. Rewards from buildings in star systems
    /// also come through here.
    /// </summary>
    private static void TakeItem(QVMainItem item) => ShipManager.Instance.PlayerShip?.AddItemToShip(item);
}
