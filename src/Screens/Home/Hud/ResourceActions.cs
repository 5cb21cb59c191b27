/*
 * Carries out what the two buttons of the open counter's menu stand for. The fill button opens
 * another menu or offers a purchase, whose callback raises the local count, redraws the counters
 * and then sends the order. The collect button empties the rooms listed by Ready and sends one
 * request for all of them. Replies to collecting end in CollectAllResourcesComplete, those to
 * purchases in FillSuccess; an error in either leads to a reload alert, because the screen already
 * shows a result that the server refused.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Kind = Quorvane.Screens.ResourcePanel.Kind;

namespace Quorvane.Screens;

/// <summary>
/// The two buttons of a counter's menu: one fills the store, the other collects from all rooms. Both show the result
/// before the server answers.
/// </summary>
public sealed partial class ResourceActions : HomePart
{
    /// <summary>The counter whose menu is open.</summary>
    private static Kind Counter => (Kind)Hud.resourcePanel.resourcesSubMenuSelection;

    public void ResourceSubMenuButtonClicked()
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        switch (Counter)
        {
            case Kind.Vorazir: Hud.OpenBankMenu(); break;
            case Kind.Crew: HudMenus.Recruit(); break;
            case Kind.Minerals:
                OfferFill("Fill Minerals", CurrencyType.Mineral, Missing(Kind.Minerals), FillMinerals);
                break;
            case Kind.Gas: OfferFill("Fill Gas", CurrencyType.Gas, Missing(Kind.Gas), FillGas); break;
            case Kind.Items: HudMenus.Trade(); break;
            // Without the permission no case matches, and the click only closes the menu.
            case Kind.Supplies when UserManager.RequirePermission(static may => may.canBuyAmmo):
                OfferFill("Fill Supplies", CurrencyType.Supply, ShipManager.Instance.PlayerShip!.SupplyCapacity,
                    FillSupplies);
                break;
        }
        Hud.resourcePanel.CloseResourceSubMenu();
        Hud.resourcePanel.DeactivateInvisibleScreen();
    }

    public void ResourceSubMenuCollectButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        switch (Counter)
        {
            case Kind.Vorazir:
                // Vorazir is taken from printers only; minerals and gas come from any room that
                // manufactures them.
                Collect(ItemType.Vorazir, static design =>
                    design is { RoomType: RoomType.Printer, ManufactureType: ItemType.Vorazir });
                break;
            case Kind.Minerals:
                Collect(ItemType.Mineral, static design => design.ManufactureType == ItemType.Mineral);
                break;
            case Kind.Gas: Collect(ItemType.Gas, static design => design.ManufactureType == ItemType.Gas); break;
            case Kind.Items: CollectSalvage(); break;
            // Unlike the other counters, this one empties rooms of every kind, and sends its
            // request after the rooms have been emptied on screen.
            case Kind.Supplies: CollectAllResources(endAction: null, animate: true, serverCall: true); break;
        }
        Hud.resourcePanel.CloseResourceSubMenu();
        Hud.resourcePanel.DeactivateInvisibleScreen();
    }

    /// <summary>Collects the goods that are ready in all rooms.</summary>
    public void CollectAllResources(Action? endAction, bool animate, bool serverCall)
    {
        // No room notifies the server itself, since the single request below covers them all. The
        // bridge only loses its crate, and rooms with salvage hand it over through their
        // SalvageEntity.
        foreach (var room in Ready())
        {
            if (room.Room!.RoomType == RoomType.Bridge) room.resourceObject!.Destroy();
            else if (room.QVMainRoom?.SalvageItems.Count > 0)
                room.resourceObject.OrNull()?.Get<SalvageEntity>()?.CollectSalvage(updateItems: false);
            else room.CollectResources(animate, notifyServer: false, updateResources: true, checkCapacity: true);
        }
        // With serverCall false nothing is sent, and endAction runs before this method returns.
        if (serverCall)
            RoomManager.Instance.CollectAllResources(nameof(ItemType.None),
                error => CollectAllResourcesComplete(error, endAction));
        else CollectAllResourcesComplete(error: null, endAction);
    }

    public void Collected(QVServerMessage? error) => CollectAllResourcesComplete(error, endAction: null);

    /// <summary>
    /// Runs endAction only on success. After an error the method stops at the reload alert, so a
    /// caller must not count on endAction to clean up.
    /// </summary>
    public void CollectAllResourcesComplete(QVServerMessage? error, Action? endAction)
    {
        if (error != null)
        {
            AlertController.HideWaitPanel();
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        NotificationController.UpdateResourceNotification();
        // Items are refreshed here once for all rooms, which is why salvage is collected with
        // updateItems: false.
        Hud.UpdateInventories(refreshItems: true);
        ResourcePanel.UpdateAllResourcePanels();
        endAction?.Invoke();
    }

    /// <summary>Closes the counters' menu, alerts and panels.</summary>
    public void DeactivateAllMenus()
    {
        Hud.resourcePanel.FadeInvisibleScreen();
        Hud.resourcePanel.CloseResourceSubMenu();
        AlertController.HideAlert();
        AlertController.HideOptionPanel();
        AlertController.HideRewardsAlert();
        MenuPanelController.CloseAllMenuPanels();
    }

    public void FillMinerals() => Fill(Kind.Minerals, QVResourceGroup.MineralItemDesignId);
    public void FillGas() => Fill(Kind.Gas, QVResourceGroup.GasItemDesignId);

    public void FillSupplies()
    {
        // A starbase keeps its supplies where a ship has its minerals.
        var amount = ShipManager.Instance.PlayerShip?.ShipDesign?.MineralCapacity ?? 0;
        // If this returns true, the purchase ends here, before the count is raised or an order is
        // sent.
        if (RoomRefill.OfferTopUp(PriceOf(amount))) return;
        UserManager.Supplies += amount;
        ResourcePanel.UpdateAllResourcePanels();
        UserManager.Instance.BuySuppliesWithVorazir(amount, new(Object, FillSuccess), endAction: null);
    }

    private void Fill(Kind kind, int itemDesignId)
    {
        // The amount is worked out again when the purchase runs, as the store may have changed
        // since the offer was shown. It must also be taken before the total is raised below, or it
        // would be 0: with 400 of 1000 minerals, 600 are ordered and the total becomes 1000.
        var missing = Missing(kind);
        // A full store gives 0 and an overfull one a negative amount; neither leads to an order.
        if (ShipManager.Instance.PlayerShip is not { } ship || missing <= 0) return;
        if (RoomRefill.OfferTopUp(PriceOf(missing))) return;
        if (kind == Kind.Minerals) ship.TotalMinerals = ship.MineralCapacity;
        else ship.TotalGas = ship.GasCapacity;
        ResourcePanel.UpdateAllResourcePanels();
        UserManager.Instance.BuyItemWithVorazir(itemDesignId, missing, new(Object, FillSuccess), endAction: null);
    }

    protected override void OnStart()
    {
        Hud.resourcePanel.resourceSubMenuButton.Clicked.Add(this, ResourceSubMenuButtonClicked);
        Hud.resourcePanel.resourceSubMenuCollectButton.Clicked.Add(this, ResourceSubMenuCollectButtonClicked);
    }

    private static QVResourceGroup PriceOf(int amount) =>
        SharedManager.GetVorazirRequiredToPurchaseResources(amount).ToVorazirObject();

    /// <summary>
    /// A missing purchase counts as success, as only an error inside one raises the alert.
    /// </summary>
    private static void FillSuccess(ServerPurchase? purchase)
    {
        if (purchase?.error is { } error) AlertController.ShowReloadAlert(error.Message);
        else ResourcePanel.UpdateAllResourcePanels();
    }

    /// <summary>
    /// Only shows the amount and its price. The fill action gets neither and determines its own
    /// amount when it is called.
    /// </summary>
    private static void OfferFill(string title, CurrencyType type, int amount, Action fill)
    {
        var missing = new QVResourceGroup(type, amount);
        var price = SharedManager.GetVorazirRequiredToPurchaseResources(missing).ToVorazirObject();
        AlertController.ShowMissingResourceOptionPanel(title.Translate(), missing, price, fill);
    }

    /// <summary>How many more minerals, or how much more gas, the ship can hold.</summary>
    private static int Missing(Kind kind)
    {
        // Without a ship nothing is missing, so Fill stops. Any kind other than minerals is
        // treated as gas.
        if (ShipManager.Instance.PlayerShip is not { } ship) return 0;
        return kind == Kind.Minerals ? ship.MineralCapacity - ship.TotalMinerals : ship.GasCapacity - ship.TotalGas;
    }

    /// <summary>
    /// Rooms with something to collect, in the server's order: if a store can't take everything, the game and the
    /// server leave goods in the same rooms. The bridge is included because of its crate, which holds no goods: a tap
    /// on it collects from all rooms.
    /// </summary>
    internal static List<RoomMainEntity> Ready() =>
        Home.playerShipEntity.OrNull()?.roomEntities.OfType<RoomMainEntity>()
            .Where(static room => room.Room != null && (room.resourceObject.IsAlive() || room.CountProduced() > 0))
            .OrderBy(static room => room.Room!.RoomId).ToList()
                ?? [];

    /// <summary>Sends the request first, then shows the result.</summary>
    private void Collect(ItemType type, Predicate<RoomDesign> from)
    {
        RoomManager.Instance.CollectAllResources(type.ToString(), Collected);
        foreach (var room in Ready())
        {
            // The crate on the bridge fades whichever type is collected, before the design is
            // tested. Other rooms are emptied only if their design passes the test.
            if (room.Room!.RoomType == RoomType.Bridge) FadeAway(room.resourceObject!);
            else if (room.RoomDesign is { } design && from(design))
                room.CollectResources(animate: true, notifyServer: false, updateResources: true, checkCapacity: true);
        }
    }

    private void CollectSalvage()
    {
        // For the items counter the request names the type Missile, whatever the salvage contains.
        RoomManager.Instance.CollectAllResources(nameof(ItemType.Missile), Collected);
        foreach (var room in Ready())
        {
            // Recycling rooms are passed over here, though CollectAllResources does empty them of
            // salvage.
            if (room.Room!.RoomType == RoomType.Bridge) FadeAway(room.resourceObject!);
            else if (room.Room.RoomType != RoomType.Recycling && room.QVMainRoom?.SalvageItems.Count > 0)
                room.resourceObject.OrNull()?.Get<SalvageEntity>()?.CollectSalvage(updateItems: false);
        }
    }

    /// <summary>
    /// The crate is destroyed only when the fade of one second has ended. Until then it is still
    /// alive, so Ready keeps listing the bridge.
    /// </summary>
    private static void FadeAway(SceneObject crate) =>
        crate.GetOrAdd<OpacityGroup>().FadeTo(0, seconds: 1).Then(crate.Destroy);
}
