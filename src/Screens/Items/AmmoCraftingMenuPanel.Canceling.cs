using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Cancelling by holding a slot, faster and faster, and finishing everything at once.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    private const float SendPause = 0.5f;

    /// <summary>Cancelled units are sent together, a moment after the last one. Until then this is set.</summary>
    private bool canceling;
    private double cancelDelayTimer;
    private bool cancelPointerDown;

    public void OnPointerDownCancelItem(int index)
    {
        if (craftingPointerDisable || !MayBuild) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        craftingPointerDisable = true;
        cancelPointerDown = true;
        Run(HoldToCancel(index));
    }

    /// <param name="index">Unused, since only one can be held at a time.</param>
    public void OnPointerUpCancelItem(int index) => cancelPointerDown = false;

    public void CancelCraftingQueueItem(int index)
    {
        if (Room is not { } room || !MayBuild) return;
        var queue = room.ManufactureItemQueue;
        if (queue.ElementAtOrDefault(index) is not { } entry
                || Designs.Find<ItemDesign>(entry.resourceId) is not { } design)
            return;
        var targets = room.TargetManufactureItemQueue;
        AmmoTargets.Lower(targets, design.ItemDesignId, CountOf(design.ItemDesignId));
        entry.quantity--;
        if (entry.quantity < 1)
        {
            queue.Remove(entry);
            // A player who goes on holding must not cancel the next kind, which moves to this place.
            OnPointerUpCancelItem(index);
            // The next kind begins now. With the date of the cancelled one it would be ready too early.
            if (index == 0) room.ManufactureStartDate = SharedManager.CurrentTime();
        }
        room.ManufactureItemQueue = queue;
        room.TargetManufactureItemQueue = targets;
        foreach (var part in design.PriceToBuild(quantity: 1))
            PaymentHelper.MakeADeposit(part.resourceType, part.quantity);
        cancelDelayTimer = SendPause;
        if (!canceling) Run(SendCanceled());
        UpdateAmmoCraftingMenu();
        Hud()?.UpdateResourcePanel();
    }

    public void RushCraftingQueue()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (!UserManager.RequirePermission(static may => may.canSpeedUpAmmo) || IsSending
                || Room is not { ManufactureString.Length: > 0 } room)
            return;
        var price = SharedManager.RushPrice(RoomPrices.SecondsToBuild(room, SharedManager.CurrentTime()),
            Haste.Ammunition).ToVorazirObject();
        if (UserManager.Vorazir < price.quantity)
        {
            SharedManager.ShowInsufficientVorazirDialogue(price);
            return;
        }
        RoomManager.Instance.RushMissileBuild(room);
        SoundManager.Instance.PlaySound("SpeedUp.ogg");
        foreach (var entry in room.ManufactureItemQueue)
        {
            if (Designs.Find<ItemDesign>(entry.resourceId) is { } design)
                Ship?.GetStackFor(design)?.Quantity += entry.quantity;
        }
        room.ManufactureStartDate = SharedManager.CurrentTime();
        room.ManufactureString = "";
        UpdateAmmoCraftingMenu();
        Hud()?.UpdateResourcePanel();
    }

    private IEnumerator<Wait> HoldToCancel(int index)
    {
        yield return Wait.Seconds(HoldTime);
        for (var pause = HoldTime; cancelPointerDown; pause -= 0.01)
        {
            CancelCraftingQueueItem(index);
            yield return Wait.Seconds(Math.Max(0, pause));
        }
        craftingPointerDisable = false;
    }

    private IEnumerator<Wait> SendCanceled()
    {
        canceling = true;
        ammoCraftingMenuRushButton.Interactable = false;
        for (; cancelDelayTimer > 0; cancelDelayTimer -= Clock.Current.Delta) yield return Wait.Frame;
        canceling = false;
        UpdateMissileQueueToServer();
    }
}
