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
    public SceneObject itemStats = null!;
    public Label itemSentence = null!;
    public Button equipButton = null!;
    public Label equipButtonText = null!;
    public Button itemUpgradeButton = null!;

    /// <summary>Whom others lend keeps what they came in, aboard or not yet.</summary>
    public bool CanRemoveAll => Character.IsOwnedByPlayer && Character.EquippedItems.Count > 0;

    public void UnequipAllItems() => Dress(Wardrobe.TakeOffAll);

    private void UpdateSelectedItemInfo()
    {
        var design = selectedItem?.ItemDesign;
        details.Active = design != null;
        equipButton.Object.Active = Character.IsOwnedByPlayer;
        itemUpgradeButton.Object.Active = design?.CanUpgrade == true;
        if (selectedItem is not { } item || design == null) return;
        picture.Show(design.ImageSprite, design.Rarity.RarityColor());
        (itemName.Text, itemName.Color) = (design.ItemDesignName, design.Rarity.RarityColor());
        itemType.Text = design.ItemSubType.ToReadableString().Translate();
        ItemValue.Fill(itemStats, CharacterInventoryEquipmentSelection.StatsOf(item));
        itemSentence.Text = design.ItemDesignDescription;
        var isWorn = Character.IsWearingItem(item.ItemId);
        equipButton.Interactable = isWorn || item.QuantityAvailable > 0;
        equipButtonText.Text = (isWorn ? "Remove" : "Equip").Translate();
    }

    private void EquipButtonClicked()
    {
        if (selectedItem is { ItemDesign: not null } item) Dress(member =>
        {
            if (member.IsWearingItem(item.ItemId)) Wardrobe.TakeOff(member, item);
            else Wardrobe.Wear(member, item);
        });
    }

    private void Dress(Action<QVCharacter> change)
    {
        if (crew.OrNone() is not { } entity) return;
        change(entity.Character);
        entity.ShowGears();
        if (entity is CharacterMainEntity) entity.InitializeAnimation();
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
