/*
 * Fills the detail area for the chosen piece of gear and passes on requests to wear, take off or
 * upgrade it. The buttons ask Wardrobe and then call Refresh, which invokes the page's callback
 * and rebuilds the list; building the list ends in UpdateSelectedItemInfo, so list and details are
 * redrawn together. The crew member, the chosen piece and the callback are state shared with the
 * rest of the page, and InitializeInventoryPanel has to set them before the details can be drawn.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The chosen piece of gear: its numbers, putting it on and taking it off.</summary>
public partial class CrewGearPage
{
    /// <summary>The rim's colour without a piece.</summary>
    private static readonly Color Nothing = Color.Of(74, 106, 148);

    public Slot picture = null!;
    public Label itemName = null!;
    public Label itemType = null!;
    public SceneObject itemStats = null!;
    public Label itemSentence = null!;
    public Button equipButton = null!;
    public Label equipButtonText = null!;
    public Button itemUpgradeButton = null!;

    /// <summary>Borrowed crew members keep the gear that they came in, aboard or not yet.</summary>
    public bool CanRemoveAll =>
        Character.IsOwnedByPlayer && Character.EquippedItems.Except(Character.PendingItems).Any();

    /// <summary>
    /// Refresh follows even if the crew member is gone, but then returns before it touches
    /// anything.
    /// </summary>
    public void UnequipAllItems()
    {
        if (crew.IsAlive()) Wardrobe.AskToTakeOffAll(Character);
        Refresh();
    }

    /// <summary>Shows what is worn, and what was asked for.</summary>
    public void Refresh()
    {
        if (!crew.IsAlive()) return;
        changed?.Invoke();
        UpdateItemList();
    }

    private void UpdateSelectedItemInfo()
    {
        equipButton.Object.Active = Character.IsOwnedByPlayer;
        // One pattern covers both a missing choice and a piece without a design, so everything
        // below can rely on the two.
        if (selectedItem is not { ItemDesign: { } design } item)
        {
            ShowNothing();
            return;
        }
        picture.picture.Object.Active = true;
        itemUpgradeButton.Interactable = true;
        itemUpgradeButton.Object.Active = design.CanUpgrade;
        picture.Show(design.ImageSprite, design.Rarity.RarityColor());
        itemName.Text = design.ItemDesignName;
        itemName.Color = design.Rarity.RarityColor();
        itemType.Text = ItemInfoMenuPanel.KindOf(design);
        EquipmentStats.Fill(itemStats, CharacterInventoryEquipmentSelection.StatsOf(item, bonus: "{0}"));
        itemSentence.Text = design.ItemDesignDescription;
        var isWorn = Character.IsWearingItem(item.ItemId);
        var isAsked = Character.PendingItems.Contains(item);
        // A worn piece can be taken off even when none is free: worn with 0 available leaves the
        // button on, not worn with 0 turns it off. A pending request turns it off in both cases,
        // so the same request isn't sent twice.
        equipButton.Interactable = !isAsked && (isWorn || item.QuantityAvailable > 0);
        equipButtonText.Text = isAsked
            ? (isWorn ? "Removing" : "Equipping").Translate() + "..."
            : (isWorn ? "Remove" : "Equip").Translate();
    }

    private void ShowNothing()
    {
        picture.picture.Object.Active = false;
        itemUpgradeButton.Interactable = false;
        equipButton.Interactable = false;
        // The last piece may have hidden this button because its design can't be upgraded; the
        // empty state shows it again, but disabled.
        itemUpgradeButton.Object.Active = true;
        picture.rim.Color = Nothing;
        itemName.Text = "No Item Selected".Translate();
        itemName.Color = Color.White;
        itemSentence.Text = "";
        itemType.Text = "";
        itemStats.DestroyChildren();
        equipButtonText.Text = "Equip".Translate();
    }

    private void EquipButtonClicked()
    {
        if (selectedItem is not { ItemDesign: not null } item || !crew.IsAlive()) return;
        // What is worn now decides the direction, just as it decides the button's text.
        if (Character.IsWearingItem(item.ItemId)) Wardrobe.AskToTakeOff(Character, item);
        else Wardrobe.AskToWear(Character, item);
        Refresh();
    }

    private void ItemUpgradeButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItem == null) return;
        ItemOptionsMenuPanel.Open(selectedItem, combined: () =>
        {
            // The options panel can outlive this page, so the callback checks that the page still
            // exists.
            if (!IsDestroyed) Refresh();
        })?.upgradePanel.ShowUpgradePanel();
    }
}
