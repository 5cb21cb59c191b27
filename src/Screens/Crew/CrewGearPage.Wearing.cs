using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is chosen: its numbers, putting it on and taking it off.</summary>
public partial class CrewGearPage
{
    public SceneObject details = null!;
    public Slot picture = null!;
    public Label itemName = null!;
    public Label itemType = null!;
    public Label itemStats = null!;
    public Label itemSentence = null!;
    public Button equipButton = null!;
    public Label equipButtonText = null!;
    public Button itemUpgradeButton = null!;

    public void UnequipAllItems()
    {
        SoundManager.Instance.PlaySound("Arm.ogg");
        if (crew.OrNone() is not { } entity) return;
        CharacterManager.Instance.RemoveAllItems(entity.Character.CharacterId, error => Complete(error, entity, static _ => [], null));
    }

    private void UpdateSelectedItemInfo()
    {
        var design = selectedItem?.ItemDesign;
        details.Active = design != null;
        equipButton.Object.Active = !Character.IsBorrowedCrew;
        itemUpgradeButton.Object.Active = design?.CanUpgrade == true;
        if (selectedItem is not { } item || design == null) return;
        picture.Show(design.ImageSprite, design.Rarity.RarityColor());
        (itemName.Text, itemName.Color) = (design.ItemDesignName, design.Rarity.RarityColor());
        itemType.Text = design.ItemSubType.ToReadableString().Translate();
        itemStats.Text = CharacterInventoryEquipmentSelection.StatsOf(item);
        itemSentence.Text = design.ItemDesignDescription;
        var isWorn = Character.IsWearingItem(item.ItemId);
        equipButton.Interactable = isWorn || item.QuantityAvailable > 0;
        equipButtonText.Text = (isWorn ? "Remove" : "Equip").Translate();
    }

    /// <summary>The item that the call was for counts, whatever is chosen when its answer comes.</summary>
    private void EquipButtonClicked()
    {
        SoundManager.Instance.PlaySound("Arm.ogg");
        if (selectedItem is not { ItemDesign: { } design } item || crew.OrNone() is not { } entity) return;
        equipButton.Interactable = false;
        if (entity.Character.IsWearingItem(item.ItemId))
        {
            equipButtonText.Text = "Removing".Translate() + "...";
            CharacterManager.Instance.RemoveItem(entity.Character.CharacterId, item.ItemId, error => Complete(error, entity, worn => worn.Where(other => other.ItemId != item.ItemId), item));
            return;
        }
        equipButtonText.Text = "Equipping".Translate() + "...";
        CharacterManager.Instance.WearItem(entity.Character.CharacterId, item.ItemId, error => Complete(error, entity, worn => worn.Where(other => other.ItemDesign?.ItemSubType != design.ItemSubType).Append(item), item));
    }

    /// <param name="change">What is worn afterwards. Another answer may have come meanwhile.</param>
    private void Complete(QVServerMessage? error, CharacterEntity entity, Func<List<QVItem>, IEnumerable<QVItem>> change, QVItem? touched)
    {
        if (error != null)
        {
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        if (!entity.IsAlive()) return;
        var before = entity.Character.EquippedItems;
        entity.Character.EquippedItems = [.. change(before)];
        entity.ShowGears();
        if (entity is CharacterMainEntity) entity.InitializeAnimation();
        foreach (var item in before.Except(entity.Character.EquippedItems).Append(touched).OfType<QVMainItem>()) MainSceneUIManager.Instance.OrNone()?.RefreshEquipmentInInventory(item);
        if (IsDestroyed) return;
        changed?.Invoke();
        UpdateItemList();
    }

    private void ItemUpgradeButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItem == null) return;
        ItemOptionsMenuPanel.Open(selectedItem, combined: () =>
        {
            if (IsDestroyed) return;
            changed?.Invoke();
            UpdateItemList();
        })?.ShowUpgradePanel();
    }
}
