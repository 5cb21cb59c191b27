using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the player's items, with everything that can be done with it.</summary>
public sealed partial class ItemOptionsMenuPanel : ItemInfoMenuPanel
{
    public const string TemplateName = "ItemOptionsMenuPanelWithStat";

    private const int PaintResearch = 47;

    public SceneObject selectionPanel = null!, buttonsPanel = null!;

    public Button repairButton = null!, equipButton = null!, upgradeButton = null!,
        sellButton = null!, donateButton = null!, giftButton = null!, recycleButton = null!, reforgeButton = null!;
    public Label giftButtonText = null!, reforgeButtonText = null!;

    public ItemActivation activation = null!;
    public EquipSection equipPanel = null!;
    public RenameSection renamePanel = null!;
    public UseItemSection useItemPanel = null!;
    public UpgradeSection upgradePanel = null!;

    /// <summary>The cell that the panel was opened from. No second panel opens while there is one.</summary>
    [PerSession] public static partial EquipmentInventoryItem? selectedEquipmentItem { get; set; }

    /// <summary>The one that was opened last.</summary>
    [PerSession] private static partial ItemOptionsMenuPanel? latest { get; set; }

    private static QVMainShip? Ship => ItemPart.Ship;

    /// <summary>Null while another item's options are open.</summary>
    /// <param name="cell">Where the item was touched, if it was in the inventory.</param>
    /// <param name="combined">Runs once, after the item was combined.</param>
    public static ItemOptionsMenuPanel? Open(QVMainItem item, EquipmentInventoryItem? cell = null,
        Action? combined = null)
    {
        if (selectedEquipmentItem.IsAlive()) return null;
        selectedItem = item;
        selectedEquipmentItem = cell;
        UpgradeSection.upgradeEndAction = combined;
        var panel = MenuPanelController.OpenMenuPanel(TemplateName,
            GameController.CurrentSceneController?.GetMenuPanel())?.Get<ItemOptionsMenuPanel>();
        if (panel == null) selectedEquipmentItem = null;
        return panel;
    }

    public override void ShowMenu()
    {
        if (selectedItem?.ItemDesign == null) return;
        base.ShowMenu();
        EquipSection.selectedEquipCharacterEntity = null;
        RenameSection.selectedRenameCharacterEntity = null;
        UseItemSection.selectedUseItemCharacterEntity = null;
        ShowButtons();
    }

    /// <summary>What can be done with the item now.</summary>
    internal void ShowButtons()
    {
        if (selectedItem is not { ItemDesign: { } design } item) return;
        donateButton.Object.Active = AllianceManager.Instance.PlayerQvAlliance is { AllianceShipUserId: not 0 }
            && design.HasFlag(ItemDesignFlagType.AllowDonation) && item.Quantity > 0;
        UpdateGiftButton();
        ShowMainAction(item, design);
        upgradeButton.Object.Active = design.CanUpgrade;
        sellButton.Object.Active = CanSell(item, design);
        recycleButton.Object.Active = design.BecomesStardust;
        // Items of a starbase can't be worn, combined, given away or recycled. The server would only refuse.
        if (UserManager.stationLogin)
            foreach (var closed in (Button[])[equipButton, upgradeButton, donateButton, giftButton, recycleButton])
                closed.Object.Active = false;
        UpdateReforgeButton();
        buttonsPanel.Active = true;
        selectionPanel.Active = true;
        UpdateTrainingResultsPanel();
    }

    public void UpdateGiftButton()
    {
        if (selectedItem is not { } item) return;
        giftButton.Object.Active = item.ItemDesign?.HasFlag(ItemDesignFlagType.Giftable) == true && item.Quantity > 0;
        // Items that are worn or fitted can't be given away, sold or recycled.
        recycleButton.Interactable = item.QuantityAvailable > 0;
        sellButton.Interactable = item.QuantityAvailable > 0;
        giftButton.Interactable = item.QuantityAvailable > 0;
        giftButtonText.Text = "Gift".Translate()
            + (item.Quantity > 1 ? string.Create(CultureInfo.InvariantCulture, $" ({item.Quantity})") : "");
        activation.UpdateActivateItemQuantities();
    }

    public void UpdateReforgeButton()
    {
        if (!this.IsAlive()) return;
        reforgeButton.Object.Active = selectedItem?.ItemDesign?.HasBonusStats == true;
        var count =
            Ship?.GetAllItemsBySubType(ItemSubType.RerollBonusStats).Sum(static item => item.QuantityAvailable) ?? 0;
        reforgeButton.Interactable = count > 0;
        reforgeButtonText.Text = $"{"Reforge".Translate()}(<color={(count > 0 ? "lime" : "red")}>{count}</color>)";
    }

    public void UpdateTrainingResultsPanel()
    {
        var design = selectedItem?.ItemDesign;
        var training = design?.TrainingDesign;
        trainingResultsPanel.Object.Active = design?.IsXPBook == true || training != null;
        if (design?.IsXPBook == true) trainingResultsPanel.ShowTrainingResultsPanelXPOnly(design.ModuleArgument);
        else if (training != null) trainingResultsPanel.ShowTrainingResultsPanel(training, charRef: null);
    }

    protected override void OnCreated()
    {
        latest = this;
        base.OnCreated();
    }

    /// <summary>
    /// Lets the next panel open. It may even be open already: the cell of an item that is used up goes before this
    /// panel has left.
    /// </summary>
    protected override void OnDestroyed()
    {
        if (latest == this)
        {
            selectedEquipmentItem = null;
            selectedItem = null;
        }
        base.OnDestroyed();
    }

    /// <summary>What is most likely wanted: to equip, to use or to repair.</summary>
    private void ShowMainAction(QVMainItem item, ItemDesign design)
    {
        equipButton.Object.Active = item.CanBeWorn;
        if (design.IsGear) return;
        repairButton.Object.Active = design.IsDestroyed;
        if (design.IsDestroyed || design.ItemSubType is ItemSubType.None or ItemSubType.Artifact) return;
        activation.Object.Active = design.ItemSubType switch
        {
            ItemSubType.ShipSkin or ItemSubType.Sticker =>
                item.QuantityAvailable > 0 && QVResearch.IsCompleted(PaintResearch),
            ItemSubType.RerollBonusStats =>
                Ship?.ItemsBelongingToShip.Exists(static other => other.ItemDesign?.HasBonusStats == true) == true,
            _ => true,
        };
        activation.activateQuantityPanel.Active = design.CanOpenMany;
    }

    private static bool CanSell(QVMainItem item, ItemDesign design)
    {
        if (UserManager.stationLogin || Configuration.ShouldHideChat || UserManager.Instance.user.SaleCapacity == 0
                || !design.IsTradable)
            return false;
        if (design.ItemSubType is not (ItemSubType.Sticker or ItemSubType.ShipSkin)) return true;
        var isOnShip = Ship?.CheckStickerIsUsed(item.ItemDesignId) == true;
        return !isOnShip || item.QuantityAvailable > 1;
    }

    /// <summary>Opens a section in the place of the buttons.</summary>
    internal void OpenSection(SceneObject section)
    {
        section.Active = true;
        selectionPanel.Active = true;
        buttonsPanel.Active = false;
    }

    /// <summary>Closes a section and shows the buttons again.</summary>
    public void CloseSection()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        useItemPanel.Object.Active = false;
        renamePanel.Object.Active = false;
        equipPanel.Object.Active = false;
        ShowButtons();
    }
}
