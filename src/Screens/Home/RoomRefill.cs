/*
 * Offers the one button that suits a selected room's charges, and carries out refills, rushes and
 * repairs. ActionsFor chooses between a full room, a priced refill and a rush; the click handlers
 * then read the selection again from Hud instead of receiving the room. Paid work goes through
 * CostCheck or OfferTopUp first, and both room paths end in RefillRoomCharges. Charges depend on
 * the current time, so what is missing and what a rush costs are worked out anew on each call.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Refills a room's charges, and repairs the hull and broken modules.</summary>
public sealed class RoomRefill : HomePart
{
    private static RoomMainEntity? Selected => Hud.selectedObject.OrNull()?.Get<RoomMainEntity>();

    /// <summary>What the hull has now, in points.</summary>
    public double ShipCurrentHP => ShipManager.Instance.PlayerShip?.ShipCurrentHP ?? 0;

    /// <summary>How long the hull still needs to repair itself, in seconds; 0 when it is intact.</summary>
    public static int RepairTimeLeft => ShipManager.Instance.PlayerShip is { ShipDesign: { } design } ship
        ? (int)Math.Max(0, (ship.MaxHp / 100 - ship.ShipCurrentHP) * design.RepairTime) : 0;

    /// <summary>Reminds the player when the hull is repaired, while the game is behind another window.</summary>
    public static void RemindOfRepair()
    {
        // MaxHp counts hundredths of a point, so it is divided by 100 before the current points
        // are taken off. With MaxHp 1000, 8 points left and a RepairTime of 60, this gives (10 -
        // 8) * 60 = 120 seconds. Without a ship or its design the result is 0, which cancels the
        // reminder.
        if (RepairTimeLeft > 0)
            NotificationController.SendNotification("Ship Repairs".Translate(),
                "Your ship has been successfully restored to full hp!".Translate(),
                Clock.Current.DeviceUtc.AddSeconds(RepairTimeLeft), NotificationType.HealShip, identifier: 0);
        else NotificationController.CancelNotification(NotificationType.HealShip, identifier: 0);
    }

    /// <summary>Some rooms are filled for a price, others fill up by themselves and can be sped up.</summary>
    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected is not RoomMainEntity
            {
                QVMainRoom: { Locked: false, constructing: false } room,
                RoomDesign: { HasCharges: true } design
            })
            yield break;
        // The order matters: a full room gets only the disabled button, and a refill price wins
        // over regrowth. A room that lacks charges but has neither a price nor a rate gets no
        // button.
        if (Missing(room, design) < 1)
            yield return new(ActionPlace.Work, "Full", "icon.ammo", ActionColor.Steel,
                static () => { })
            { IsUsable = false };
        else if (design.RefillCost.Count > 0)
            yield return new(ActionPlace.Work, "Refill", "icon.ammo", ActionColor.Green,
                RefillRoomChargesClicked)
            { Cost = RoomPrices.Refill(room) };
        else if (design.ManufactureRate > 0)
            yield return new(ActionPlace.Rush, "Rush", "icon.speedUp", ActionColor.Amber,
                RushRefillRoomChargesClicked)
            { Cost = RushPriceOf(room) };
    }

    public void RefillRoomChargesClicked()
    {
        // The entity and room are held from here on, so a payment confirmed later still fills this
        // room, whatever is selected by then.
        if (Selected is not { QVMainRoom: { } room } entity || !RequireFillPermission()) return;
        if (RoomPrices.Refill(room) is { } price)
            CostCheck.Cover(Object, [price], () => RefillRoomCharges(entity, room));
    }

    /// <summary>Fills what hasn't regrown yet, for premium currency.</summary>
    public void RushRefillRoomChargesClicked()
    {
        // Charges may have regrown since the button was drawn, so a room that is full by now is
        // turned away before any price is shown.
        if (Selected is not { QVMainRoom: { } room, RoomDesign: { ManufactureRate: > 0 } design } entity
                || Missing(room, design) < 1 || !RequireFillPermission())
            return;
        var cost = RushPriceOf(room);
        if (OfferTopUp(cost)) return;
        AlertController.ShowOptionPanel("Rush".Translate(),
            "Speed up ammo refill for {0}?".Filled(cost.Counted(cost.Written)), () =>
            {
                // The balance may have changed while the panel was open, so it is checked again,
                // against the price the player was shown.
                if (!OfferTopUp(cost)) RefillRoomCharges(entity, room);
            });
    }

    public void RepairShipClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SharedManager.RepairShipRequested();
    }

    public void RepairModule()
    {
        if (Hud.selectedObject.OrNull()?.Get<ModuleEntity>() is not { Item: { } item } module
                || !UserManager.RequirePermission(static may => may.canDeployItem))
            return;
        // A module without a manufacture cost is repaired at once, with no question asked.
        if (item.ItemDesign?.ManufactureCost is not { } cost)
        {
            Repair(module);
            return;
        }
        AlertController.ShowOptionPanel("Item Repair".Translate(),
            "Do you want to repair this module for {0} {1}?".Filled(cost.Written, cost.GetRewardName()),
            () => CostCheck.Cover(Object, [cost], () => Repair(module)));
    }

    private static bool RequireFillPermission() => UserManager.RequirePermission(static may => may.canBuyAmmo);

    /// <summary>
    /// A capacity of 10 with 7 charges at this moment gives 3. Callers treat anything below 1 as
    /// full.
    /// </summary>
    private static int Missing(QVRoom room, RoomDesign design) =>
        design.Capacity - Production.Charges(room, SharedManager.CurrentTime());

    private static QVResourceGroup RushPriceOf(QVRoom room) =>
        SharedManager.RushPrice(RoomPrices.SecondsToRecharge(room, SharedManager.CurrentTime()), Haste.Charges)
            .ToVorazirObject();

    /// <summary>Offers the player the Vorazir that is missing for a price. False if none is missing.</summary>
    internal static bool OfferTopUp(QVResourceGroup price)
    {
        // A balance equal to the price is enough. True means the dialogue was opened, and the
        // caller must stop.
        if (UserManager.Vorazir >= price.quantity) return false;
        SharedManager.ShowInsufficientVorazirDialogue(price);
        return true;
    }

    /// <summary>The server works out the price itself.</summary>
    private static void RefillRoomCharges(RoomMainEntity entity, QVMainRoom room)
    {
        RoomManager.Instance.RefillRoom(room);
        Production.Refill(room, SharedManager.CurrentTime());
        // The charges are filled before this check, so an entity that has gone in the meantime
        // only skips the display updates.
        if (!entity.IsAlive()) return;
        entity.UpdateManufactureProgressBar();
        entity.CheckNotifications();
        ResourcePanel.UpdateAllResourcePanels();
        Hud.SelectionMenu.Refresh();
    }

    private static void Repair(ModuleEntity module)
    {
        // Without a living room entity there is no room id to send, so nothing is requested and
        // the selection stays.
        if (module.roomEntity.OrNull()?.Room is not { } room) return;
        if (module is ModuleMainEntity own) own.selectable = false;
        ItemManager.Instance.RepairItem(room.RoomId, module.Item.ItemId, quantity: 1, AlertController.ReloadOnFailure);
        Hud.Deselect(Hud.selectedObject);
        Hud.ClearMouseAttachments();
    }
}
