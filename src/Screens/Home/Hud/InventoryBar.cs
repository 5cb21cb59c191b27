using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What the player owns and hasn't placed on the ship: crew, rooms and items, in three tabs at the window's lower edge.
/// The bar slides: away behind menus and selections, down to its tabs at rest and during a drag, up when a tab is open.
/// </summary>
public sealed class InventoryBar : HomePart
{
    private const float Risen = 0, AtRest = -70, Away = -108;
    private const double RiseTime = 0.2, LeaveTime = 0.15;
    private static readonly Color Chosen = new(0.5f, 0.5f, 0.5f);

    public SceneObject inventoryPanel = null!;
    public Image inventoryFrame = null!;
    public Label inventoryNotificationText = null!;
    public InventoryFilterDropdownMenu inventoryFilterPanel = null!;
    public InventoryButtons inventoryButtonsFrame = null!;
    public InventoryCrew crew = null!;
    public InventoryRooms rooms = null!;
    public InventoryItems items = null!;

    private bool isHidden, isDragging, isSelecting;

    /// <summary>The bar's height, or the one that it is moving to.</summary>
    private float height = AtRest;

    private InventoryPage? open;

    /// <summary>The item's panel after which the tab reopens, and whether the tab had grown.</summary>
    private (ItemOptionsMenuPanel Panel, bool IsGrown)? reopenAfter;

    public bool inventoryCharacterOpened => open == crew;
    public bool inventoryRoomOpened => open == rooms;
    public bool inventoryEquipmentOpened => open == items;
    public bool IsOpen => open.IsAlive();

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    private IEnumerable<(InventoryPage Page, Button Button)> Tabs =>
        ((InventoryPage[])[crew, rooms, items]).Zip(inventoryButtonsFrame.buttons);

    public void ShowCharacterInventory()
    {
        ClearSelection(refreshCrews: HomeScene.characterInventoryUpdated);
        HomeScene.characterInventoryUpdated = false;
        if (UserManager.stationLogin && !inventoryCharacterOpened) crew.ShowDonatedCrew();
        else DisplayCharacterInventory();
        crew.CheckInventoryCrewsNewStatus();
    }

    public void ShowRoomInventory()
    {
        ClearSelection(refreshRooms: HomeScene.roomInventoryUpdated);
        HomeScene.roomInventoryUpdated = false;
        Toggle(rooms);
    }

    public void ShowEquipmentInventory()
    {
        ClearSelection(refreshItems: HomeScene.itemInventoryUpdated);
        HomeScene.itemInventoryUpdated = false;
        Toggle(items);
        items.CheckInventoryItemsNewStatus();
    }

    public void DisplayCharacterInventory() => Toggle(crew);

    public void ShowInventory()
    {
        crew.CloseCrewUiPanels();
        SlideToItsPlace();
    }

    public void HideInventory()
    {
        FullInventoryController.instance.OrNull()?.Close();
        crew.CloseCrewUiPanels();
        ResetInventoryUI();
        SlideToItsPlace();
    }

    public void ResetInventoryUI()
    {
        open = null;
        inventoryNotificationText.Object.Active = false;
        foreach (var button in inventoryButtonsFrame.buttons) Tint(button, isChosen: false);
        inventoryFilterPanel.HideControlPanel();
        FullInventoryController.instance.OrNull()?.ShowButtonOpenFullScreenInventory(enable: false);
    }

    public void HideInventoryCompletely(bool hide)
    {
        if (hide) HideInventory();
        isHidden = hide;
        SlideToItsPlace();
    }

    /// <summary>Only the tabs stay while something is dragged: they are where it can be dropped.</summary>
    public void HideInventoryWhileOpening(bool hide)
    {
        isDragging = hide;
        FullInventoryController.instance.OrNull()?.ShowButtonOpenFullScreenInventory(inventoryEquipmentOpened && !hide);
        Hud.SelectionMenu.StepAside(hide);
        if (Ship is { } ship) ArrangeButtons(ship);
        SlideToItsPlace();
    }

    /// <summary>The selection bar takes the place of the tabs.</summary>
    internal void MakeRoomForSelection(bool isSelected)
    {
        if (isSelected && IsOpen) HideInventory();
        isSelecting = isSelected;
        SlideToItsPlace();
    }

    internal void Open(InventoryPage page)
    {
        // Only items have the grown grid. Closing it brings their single row back.
        FullInventoryController.instance.OrNull()?.Close();
        open = page;
        foreach (var (other, button) in Tabs)
        {
            other.Object.Active = other == page;
            Tint(button, other == page);
        }
        FullInventoryController.instance.OrNull()?.ShowButtonOpenFullScreenInventory(page == items);
        RefreshNotice(page);
        ShowInventory();
    }

    /// <summary>Says why the page is empty, if it is open.</summary>
    internal void RefreshNotice(InventoryPage page)
    {
        if (open != page) return;
        if (page.Notice is { } notice) DisplayInventoryNotice(notice.Translate());
        else inventoryNotificationText.Object.Active = false;
    }

    public void DisplayInventoryNotice(string noticeString)
    {
        inventoryNotificationText.Object.Active = true;
        inventoryNotificationText.Text = noticeString;
    }

    // Templates call the first method that takes that many arguments, so the one that the buttons need comes before the
    // other.
    public void ShowFilterPanel(int filterType)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowFilterPanel((InventoryFilterType)filterType);
    }

    public void ShowFilterPanel(InventoryFilterType filterType)
    {
        inventoryFilterPanel.currentFilterType = filterType;
        if (PageOf(filterType) is not { FilterButton.Object: var at } page) return;
        inventoryFilterPanel.OpenPanel(filterType, at.Position, at.Rect, page.Choice, verticalModifier: 5);
    }

    /// <summary>Brings the requested pages in line with the ship.</summary>
    public void UpdateInventories(bool refreshItems = false, bool refreshCrews = false, bool refreshRooms = false,
        bool fullScreenInven = true)
    {
        if (Ship is not { } ship || !Home.playerShipEntity.IsAlive()) return;
        if (refreshItems)
        {
            items.Refresh(ship);
            if (fullScreenInven) items.UpdateOrRefreshFullInventory();
        }
        crew.ShowLimit(ship);
        if (refreshCrews) crew.Refresh(ship);
        if (refreshRooms)
        {
            rooms.Refresh(ship);
            // A room that is in the inventory needn't be built.
            Hud.UpdateShopAvailablePurchases();
        }
        ArrangeButtons(ship);
    }

    /// <summary>
    /// Opens an item's panel. Once that has closed and nothing else was opened from it, the tab is back as it was:
    /// players often sell or recycle several things.
    /// </summary>
    internal ItemOptionsMenuPanel? OpenItemPanel(QVMainItem item, EquipmentInventoryItem cell)
    {
        var isGrown = FullInventoryController.instance.OrNull() is { IsOn: true };
        var wasOpen = inventoryEquipmentOpened;
        var panel = ItemOptionsMenuPanel.Open(item, cell);
        if (panel != null && wasOpen) reopenAfter = (panel, isGrown);
        return panel;
    }

    protected override void OnCreated()
    {
        inventoryPanel.AnchoredPosition = inventoryPanel.AnchoredPosition with { Y = AtRest };
        foreach (var (page, _) in Tabs) page.ReadChoices();
        inventoryFilterPanel.cellClickedDelegate = InventoryFilterButtonPressed;
    }

    /// <summary>All parts in the frame are there by now.</summary>
    protected override void OnStart() => inventoryFrame.Object.Active = IsOpen;

    protected override void OnFrame()
    {
        if (reopenAfter is not { } opened || opened.Panel.IsAlive()) return;
        reopenAfter = null;
        if (IsOpen || isHidden || isSelecting || isDragging || HomeScene.mouseAttached
                || !inventoryButtonsFrame.OfItems.Object.Active)
            return;
        Open(items);
        if (opened.IsGrown) FullInventoryController.instance.OrNull()?.Grow();
    }

    private InventoryPage? PageOf(InventoryFilterType type) => type switch
    {
        InventoryFilterType.Character => crew,
        InventoryFilterType.Item => items,
        InventoryFilterType.Room => rooms,
        _ => null,
    };

    private void InventoryFilterButtonPressed(int index)
    {
        PageOf(inventoryFilterPanel.currentFilterType)?.Choose(index, keep: true);
        inventoryFilterPanel.HideControlPanel();
    }

    /// <summary>Ends the selection, and refreshes pages that have changed elsewhere.</summary>
    private void ClearSelection(bool refreshItems = false, bool refreshCrews = false, bool refreshRooms = false)
    {
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        Hud.Deselect(Hud.selectedObject);
        Hud.ClearMouseAttachments();
        if (refreshItems || refreshCrews || refreshRooms)
            UpdateInventories(refreshItems, refreshCrews, refreshRooms);
        inventoryFilterPanel.HideControlPanel();
    }

    private void Toggle(InventoryPage page)
    {
        if (open == page) HideInventory();
        else Open(page);
    }

    private static void Tint(Button button, bool isChosen) =>
        button.Get<Image>()!.Color = isChosen ? Chosen : Color.White;

    private void SlideToItsPlace()
    {
        if (!isDragging) Home.view.GiveWay(toInventory: IsOpen);
        var y = GetTargetHeight();
        if (height == y) return;
        var rises = y > height;
        height = y;
        if (y == Risen) inventoryFrame.Object.Active = true;
        if (y != Away) inventoryButtonsFrame.Object.Active = true;
        inventoryPanel.MoveAnchoredTo(inventoryPanel.AnchoredPosition with { Y = y }, rises ? RiseTime : LeaveTime)
            .With(rises ? Ease.QuadOut : Ease.QuadIn).Then(() =>
            {
                // Frames below the window are switched off, so that they take no time.
                inventoryFrame.Object.Active = y == Risen;
                inventoryButtonsFrame.Object.Active = y != Away;
            });
    }

    private float GetTargetHeight()
    {
        // A new room on the pointer has a bar of its own in the inventory's place.
        var makesRoom = isHidden || HomeScene.mouseAttached;
        if (!isDragging)
        {
            if (makesRoom || isSelecting) return Away;
            return IsOpen ? Risen : AtRest;
        }
        var y = makesRoom ? Away : AtRest;
        // The tabs stand on top of the grown grid, so they sink by its growth, too.
        return FullInventoryController.instance.OrNull() is { IsOn: true } ? y - FullInventoryController.Growth : y;
    }

    /// <summary>
    /// Hides tabs without content, unless something is being dragged from the ship; the outer ones lean.
    /// </summary>
    private void ArrangeButtons(QVMainShip ship)
    {
        var takesAll = isDragging && !IsOpen;
        foreach (var (page, button) in Tabs) button.Object.Active = takesAll || page.HasContent(ship);
        var shown = inventoryButtonsFrame.buttons.Where(static button => button.Object.Active).ToList();
        for (var i = 0; i < shown.Count; i++)
        {
            var isAlone = shown.Count == 1;
            var (lean, key, pressedKey, place) = (0, "MainMenuMiddleInventoryButton",
                "MainMenuMiddleInventoryButtonStandard", "middle");
            if (i == 0 && !isAlone)
                (lean, key, pressedKey, place) = (5, "newMenuCharacterButton", "newMenuCharacterButton", "left");
            else if (i == shown.Count - 1 && !isAlone)
                (lean, key, pressedKey, place) = (-5, "newMenuRoomButton", "newMenuRoomButton", "right");
            shown[i].Get<Image>().SetImageSprite(SpriteDesign.ByKey(key + "Active"));
            shown[i].HighlightedSprite = Sprites.Current.Find($"hud.tab.{place}.highlighted");
            shown[i].PressedSprite = SpriteDesign.ByKey(pressedKey)?.EngineSprite;
            shown[i].Object.Children[0].AnchoredPosition = new Vector2(lean, 0);
        }
        if (shown.Count == 0 || Tabs.Any(tab => tab.Page == open && !tab.Button.Object.Active)) HideInventory();
    }
}
