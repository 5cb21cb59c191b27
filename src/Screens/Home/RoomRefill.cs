using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Refills a room's charges, repairs the hull and broken modules.</summary>
public sealed class RoomRefill : HomePart
{
    private static readonly Color Half = Color.White.WithAlpha(0.5f);

    private static RoomMainEntity? Selected => Hud.selectedObject.OrNone()?.Get<RoomMainEntity>();

    /// <summary>In points, now.</summary>
    public double ShipCurrentHP => ShipManager.Instance.PlayerShip?.ShipCurrentHP ?? 0;

    /// <summary>How long the hull mends itself, in seconds; 0 when it is whole.</summary>
    public static int RepairTimeLeft => ShipManager.Instance.PlayerShip is { ShipDesign: { } design } ship
        ? (int)Math.Max(0, (ship.MaxHp / 100 - ship.ShipCurrentHP) * design.RepairTime) : 0;

    public void RefillRoomChargesClicked()
    {
        if (Selected is not { QVMainRoom: { } room, RoomDesign: { } design } entity) return;
        Hud.SelectionMenu.roomRefillButton.Interactable = false;
        var unit = design.RefillCost.FirstOrDefault()?.quantity ?? 0;
        var cost = new QVResourceGroup(UserManager.stationLogin ? CurrencyType.Supply : CurrencyType.Gas, unit * (design.Capacity - room.CapacityUsed), 0);
        PaymentHelper.Instance.AutoPayment(cost, new(Object, purchase =>
        {
            if (purchase?.error is { Message.Length: > 0 } error) AlertController.ShowReloadAlert(error.Message);
            else Refill(entity, room, design);
        }), shouldMakePayment: true, ignoreServerCall: false);
    }

    /// <summary>Fills what hasn't regrown yet, for premium currency.</summary>
    public void RushRefillRoomChargesClicked()
    {
        if (Selected is not { QVMainRoom: { } room, RoomDesign: { ManufactureRate: > 0 } design } entity) return;
        var grown = (int)(design.ManufactureRate * (float)(SharedManager.CurrentTime() - room.ManufactureStartDate).TotalSeconds);
        var missing = design.Capacity - room.CapacityUsed - grown;
        if (missing < 1) return;
        var cost = SharedManager.GetSpeedUpCostWithConstructionTime((int)(missing / design.ManufactureRate), freeTime: false).ToVorazirObject();
        if (UserManager.Vorazir < cost.quantity)
        {
            SharedManager.ShowInsufficientVorazirDialogue(cost);
            return;
        }
        var price = string.Create(CultureInfo.InvariantCulture, $"{cost.quantity} {cost.GetRewardName()}");
        AlertController.ShowOptionPanel("Rush".Translate(), string.Format(CultureInfo.InvariantCulture, "Speed up ammo refill for {0}?".Translate(), price), () =>
        {
            if (UserManager.Vorazir < cost.quantity)
            {
                SharedManager.ShowInsufficientVorazirDialogue(cost);
                return;
            }
            Hud.SelectionMenu.roomRefillRushButton.Object.Active = false;
            UserManager.Vorazir -= cost.quantity;
            room.ManufactureStartDate = SharedManager.CurrentTime();
            Fill(entity, room, design);
        });
    }

    public void RepairShipClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SharedManager.RepairShipRequested();
    }

    public void RepairModule()
    {
        if (Hud.selectedObject.OrNone()?.Get<ModuleEntity>() is not { Item: { } item } module) return;
        if (item.ItemDesign?.ManufactureCost is not { } cost)
        {
            Repair(module);
            return;
        }
        AlertController.ShowOptionPanel("Item Repair".Translate(),
            string.Format(CultureInfo.InvariantCulture, "Do you want to repair this module for {0} {1}?".Translate(), cost.quantity, cost.GetRewardName()),
            () => PaymentHelper.Instance.AutoPayment(cost, new(Object, purchase =>
            {
                if (purchase?.error is { Message.Length: > 0 } error)
                {
                    AlertController.ShowReloadAlert(error.Message);
                    return;
                }
                Repair(module);
                Hud.UpdateAllResourcePanels(false);
            }), shouldMakePayment: true, ignoreServerCall: false));
    }

    private static void Refill(RoomMainEntity entity, QVMainRoom room, RoomDesign design)
    {
        var menu = Hud.SelectionMenu;
        menu.roomRefillButton.Interactable = menu.roomRefillCostIcon.Enabled = false;
        menu.roomRefillCostText.Text = "Full".Translate();
        menu.roomRefillIcon.Color = menu.roomRefillCostText.Color = Half;
        Hud.selectionBlocker.Active = false;
        Fill(entity, room, design);
    }

    /// <summary>The server reckons the price itself.</summary>
    private static void Fill(RoomMainEntity entity, QVMainRoom room, RoomDesign design)
    {
        RoomManager.Instance.RefillRoom(room.RoomId);
        room.CapacityUsed = design.Capacity;
        if (!entity.IsAlive()) return;
        entity.UpdateManufactureProgressBar();
        entity.CheckNotifications();
        ResourcePanel.UpdateAllResourcePanels();
    }

    private static void Repair(ModuleEntity module)
    {
        if (module.roomEntity.OrNone()?.Room is not { } room) return;
        if (module is ModuleMainEntity own) own.selectable = false;
        ItemManager.Instance.RepairItem(room.RoomId, module.Item.ItemId, 1, RepairModuleComplete);
        Hud.Deselect(Hud.selectedObject);
        Hud.ClearMouseAttachments();
    }

    private static void RepairModuleComplete(QVServerMessage? error, List<QVMainRoom> rooms, List<QVItem> items)
    {
        if (error != null) AlertController.ShowReloadAlert(error.Message);
        else RoomManager.Instance.TakeRefilled(rooms, items);
    }
}
