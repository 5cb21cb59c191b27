using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An item of the player's with all that can be done with it.</summary>
public sealed partial class ItemOptionsMenuPanel : ItemInfoMenuPanel
{
    public enum ItemUseTargetType { None = 0, Character = 1, Room = 2, Item = 3 }

    public const string TemplateName = "ItemOptionsMenuPanelWithStat";

    private const int PaintResearch = 47;

    public SceneObject selectionPanel = null!, buttonsPanel = null!;

    public Button repairButton = null!, equipButton = null!, useButton = null!, upgradeButton = null!,
        sellButton = null!, donateButton = null!, giftButton = null!, recycleButton = null!, reforgeButton = null!;
    public Label giftButtonText = null!, reforgeButtonText = null!;

    /// <summary>The cell that the panel was opened from. No second panel opens while there is one.</summary>
    [PerSession] public static partial EquipmentInventoryItem? selectedEquipmentItem { get; set; }

    /// <summary>The one that was opened last.</summary>
    [PerSession] private static partial ItemOptionsMenuPanel? latest { get; set; }

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;
    /// <summary>None outside the home scene.</summary>
    private static MainSceneUIManager? Hud() => MainSceneUIManager.Instance.OrNone();

    /// <summary>None while another item's options are open.</summary>
    /// <param name="cell">Where the item was touched, if it was in the inventory.</param>
    /// <param name="combined">Runs once, after the item was combined.</param>
    public static ItemOptionsMenuPanel? Open(QVMainItem item, EquipmentInventoryItem? cell = null,
        Action? combined = null)
    {
        if (selectedEquipmentItem.IsAlive()) return null;
        selectedItem = item;
        selectedEquipmentItem = cell;
        upgradeEndAction = combined;
        var panel = MenuPanelController.OpenMenuPanel(TemplateName,
            GameController.CurrentSceneController?.GetMenuPanel())?.Get<ItemOptionsMenuPanel>();
        if (panel == null) selectedEquipmentItem = null;
        return panel;
    }

    public override void ShowMenu()
    {
        if (selectedItem?.ItemDesign is not { } design) return;
        base.ShowMenu();
        selectedEquipCharacterEntity = null;
        selectedRenameCharacterEntity = null;
        selectedUseItemCharacterEntity = null;
        ShowButtons();
    }

    /// <summary>What can be done with the item now.</summary>
    private void ShowButtons()
    {
        if (selectedItem is not { ItemDesign: { } design } item) return;
        donateButton.Object.Active = AllianceManager.Instance.PlayerQvAlliance is { AllianceShipUserId: not 0 }
            && design.HasFlag(ItemDesignFlagType.AllowDonation) && item.Quantity > 0;
        UpdateGiftButton();
        ShowMainAction(item, design);
        upgradeButton.Object.Active = design.CanUpgrade;
        sellButton.Object.Active = CanSell(item, design);
        recycleButton.Object.Active = design.BecomesStardust;
        // Items of a starbase can't be worn, combined or given away. The server would only refuse.
        if (UserManager.stationLogin)
            foreach (var closed in (Button[])[equipButton, upgradeButton, donateButton, giftButton, recycleButton])
                closed.Object.Active = false;
        UpdateReforgeButton();
        Show(selectionPanel, buttonsPanel);
        UpdateTrainingResultsPanel();
    }

    public void UpdateGiftButton()
    {
        if (selectedItem is not { } item) return;
        giftButton.Object.Active = item.ItemDesign?.HasFlag(ItemDesignFlagType.Giftable) == true && item.Quantity > 0;
        // Items that are worn or fitted can't be given away, sold or recycled.
        giftButton.Interactable = sellButton.Interactable = recycleButton.Interactable = item.QuantityAvailable > 0;
        giftButtonText.Text = "Gift".Translate()
            + (item.Quantity > 1 ? string.Create(CultureInfo.InvariantCulture, $" ({item.Quantity})") : "");
        UpdateActivateItemQuantities();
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

    protected override void OnCreated()
    {
        latest = this;
        base.OnCreated();
    }

    /// <summary>
    /// The next panel may open. It may even be open: the cell of
    /// an item that is used up goes before this panel has left.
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
        useButton.Object.Active = design.ItemSubType switch
        {
            ItemSubType.ShipSkin or ItemSubType.Sticker =>
                item.QuantityAvailable > 0 && QVResearch.IsCompleted(PaintResearch),
            ItemSubType.RerollBonusStats =>
                Ship?.ItemsBelongingToShip.Exists(static other => other.ItemDesign?.HasBonusStats == true) == true,
            _ => true,
        };
        activateQuantityPanel.Active = design.CanOpenMany;
    }

    private static bool CanSell(QVMainItem item, ItemDesign design)
    {
        if (UserManager.stationLogin || Configuration.ShouldHideChat || UserManager.Instance.user.SaleCapacity == 0
                || !design.IsTradable)
            return false;
        var isLook = design.ItemSubType is ItemSubType.Sticker or ItemSubType.ShipSkin;
        return !isLook || item.QuantityAvailable > 1 || Ship?.CheckStickerIsUsed(item.ItemDesignId) != true;
    }

    /// <summary>Opens a section in the place of the buttons.</summary>
    private void OpenSection(SceneObject section)
    {
        selectionPanel.Active = section.Active = true;
        buttonsPanel.Active = false;
    }

    /// <summary>Closes a section and shows the buttons again.</summary>
    public void CloseSection()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        equipPanel.Active = renamePanel.Active = useItemPanel.Active = false;
        ShowButtons();
    }

    private static void Show(params ReadOnlySpan<SceneObject> parts)
    {
        foreach (var part in parts) part.Active = true;
    }

    /// <summary>The arrows beside a choice take no part while there is only one.</summary>
    private static void ShowArrows(int count, params ReadOnlySpan<Button> arrows)
    {
        foreach (var arrow in arrows)
        {
            arrow.Object.GetOrAdd<OpacityGroup>().Alpha = count > 1 ? 1 : 0;
            arrow.Interactable = count > 1;
        }
    }

    /// <summary>One step beyond an end leads to the other.</summary>
    private static int Around(int index, int count, int otherwise) =>
        count == 0 ? otherwise : index < 0 ? index + count : index >= count ? index - count : index;

    /// <summary>All crew, captain first, then by name: the order of every list of crew in this panel.</summary>
    private static IEnumerable<QVCharacter> AllCrew() =>
        CharacterManager.Instance.GetAllCharacters().OrderByDescending(static member => member.IsCaptain)
            .ThenBy(static member => member.BareName, StringComparer.CurrentCulture)
            .ThenBy(static member => member.CharacterId);

    /// <summary>A crew member that stands still and shows its stats when tapped.</summary>
    private static CharacterUIEntity? Portrait(QVCharacter member, SceneObject container)
    {
        var figure = CharacterManager.Instance.CreateNonStandardCrew(null, container, member, null, true)
            .Get<CharacterUIEntity>();
        if (figure == null) return null;
        figure.Status = CharacterStatus.Stand;
        figure.barContainer.OrNone()?.Active = false;
        figure.showStatsViaProfile = true;
        return figure;
    }
}
