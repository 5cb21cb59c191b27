/*
 * Answers the item's buttons: most open another panel for the selected item, while reforging
 * spends a reroll item on it. Reforging is a chain: ReforgeButtonClicked asks, ReforgeConfirmed
 * sends the request, UseRerollItemComplete tells the new bonus, and AfterReroll redraws the panel
 * when that alert is closed. The panel may be gone by then, so the later steps have to check that
 * it is still alive.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Buttons that hand the item to another panel, or spend another item on it.</summary>
public sealed partial class ItemOptionsMenuPanel
{
    private void EquipButtonClicked() => equipPanel.ShowEquipPanel();

    private void UpgradeButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        upgradePanel.ShowUpgradePanel();
    }

    /// <summary>Only players who can be reached may trade.</summary>
    public void ShowSellMenu()
    {
        if (!UserManager.Instance.user.IsVerifiedAccount) SharedManager.AskForVerifiedAccount();
        else if (selectedItem != null) SellItemMenuPanel.Open(selectedItem);
    }

    public void DonateButtonClicked()
    {
        // Read before closing, because the end of the panel clears selectedEquipmentItem and the
        // callback could find null.
        var cell = selectedEquipmentItem;
        CloseMenu(() => DonationMenuPanel.OpenForItem(cell));
    }

    public void GiftButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItem != null) ItemPart.Hud()?.ShowGiftingUsersMenuForItem(this, selectedItem);
    }

    public void RepairButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItem != null) RepairMenuPanel.Open(selectedItem);
    }

    public void RecycleButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItem != null) EjectionMenuPanel.Open(selectedItem, HandleClose);
    }

    public void ReforgeButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Null if no reroll item is available. The question then shows the substitute name, and
        // ReforgeConfirmed sends nothing.
        var rerollItem = Ship?.GetAllAvailableItemsBySubType(ItemSubType.RerollBonusStats).FirstOrDefault();
        var name = rerollItem?.ItemDesign?.ItemDesignName ?? "Unknown Item".Translate();
        AlertController.ShowOptionPanel("Reforge Gear".Translate(),
            "Are you sure you want to spend a {0} to re-roll this item's bonus stats?".Filled(
                $"<color=lime>{name}</color>"),
            () => ReforgeConfirmed(yes: true, rerollItem));
    }

    public void ReforgeConfirmed(bool yes, QVItem? rerollItem)
    {
        // The gear is held in a local that the reply uses, so the message names the right piece
        // even if another item has been selected meanwhile.
        if (!yes || rerollItem == null || selectedItem is not { } gear) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ItemManager.Instance.UseItem(rerollItem.ItemId, quantity: 1, gear.ItemId,
            (rewards, error) => UseRerollItemComplete(rewards, error, gear, rerollItem));
    }

    public void UseRerollItemComplete(List<QVResourceGroup>? rewards, QVServerMessage? error, QVItem rerolledItem,
        QVItem rerollItem)
    {
        if (ItemPart.ReportFailure(error)) return;
        // The reply has brought the piece's new bonus.
        AlertController.ShowAlert(rerolledItem.ItemDesign?.ItemDesignName,
            "You have successfully rerolled this item's bonus stats!".Translate()
                + $"\n<color=red>{StatText.Named(rerolledItem.BonusEnhancementType, rerolledItem.BonusEnhancementValue)}</color>",
            closeAction: () => AfterReroll(rerollItem), sprite: rerolledItem.ItemDesign?.ImageSprite);
        // The count on the button is renewed at once, while the shown item waits for the alert to
        // close.
        if (rerollItem is QVMainItem own) ItemPart.Refresh(own);
        UpdateReforgeButton();
    }

    /// <summary>The panel shows the piece that was reforged, or the item that was spent on it.</summary>
    private void AfterReroll(QVItem rerollItem)
    {
        if (!this.IsAlive()) return;
        // If a reroll item itself is open, the panel lives only as long as the stack: with 2 left
        // it stays open, with 0 it closes. Otherwise the gear is shown, and its bonus has to be
        // drawn anew.
        if (selectedItem?.ItemDesign?.ItemSubType != ItemSubType.RerollBonusStats)
        {
            UpdateMainPanel(overrideWishlist: null);
            UpdateReforgeButton();
        }
        else if (rerollItem.QuantityAvailable < 1) CloseMenu();
        else
        {
            ShowButtons();
            useItemPanel.UpdateUseItemPanel();
            // Comes last, because ShowButtons can switch the activation on again.
            activation.Object.Active = false;
        }
    }
}
