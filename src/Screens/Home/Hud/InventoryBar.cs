using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What the player owns and hasn't placed on the ship: crew, rooms and items, in three tabs at the window's lower edge.
/// The bar slides: away behind menus and selections, down to its tabs at rest and during a drag, up when a tab is open.
/// </summary>
public sealed partial class InventoryBar : HomePart
{
    private const float Risen = 0, AtRest = -70, Away = -108;
    private const double RiseTime = 0.2, LeaveTime = 0.15;
    private static readonly Color Chosen = new(0.5f, 0.5f, 0.5f);

    public SceneObject inventoryPanel = null!;
    public Image inventoryFrame = null!;

    /// <summary>Lists whose children are the cells, in the order in which they are shown.</summary>
    public SceneObject inventoryRoomList = null!;
    public SceneObject inventoryCharacterList = null!;
    public SceneObject inventoryEquipmentList = null!;
    public SceneObject inventoryRoomScroller = null!;
    public SceneObject inventoryCharacterScroller = null!;
    public SceneObject inventoryEquipmentScroller = null!;

    /// <summary>Filter, sort and order of each tab.</summary>
    public SceneObject characterInventoryButtonsPanel = null!;
    public SceneObject roomInventoryButtonsPanel = null!;
    public SceneObject itemInventoryButtonsPanel = null!;

    public Label characterInventoryCrewLimitText = null!;
    public Label inventoryNotificationText = null!;
    public InventoryFilterDropdownMenu inventoryFilterPanel = null!;
    public InventoryButtons inventoryButtonsFrame = null!;
    public Template crewCard = null!;

    private bool isHidden, isDragging, isSelecting;

    /// <summary>The bar's height, or the one that it is moving to.</summary>
    private float height = AtRest;

    /// <summary>The open tab: at most one of the three is true.</summary>
    public bool inventoryRoomOpened { get; private set; }
    public bool inventoryCharacterOpened { get; private set; }
    public bool inventoryEquipmentOpened { get; private set; }
    public bool IsOpen => inventoryRoomOpened || inventoryCharacterOpened || inventoryEquipmentOpened;

    private Button CharacterButton => inventoryButtonsFrame.buttons[0];
    private Button RoomButton => inventoryButtonsFrame.buttons[1];
    private Button EquipmentButton => inventoryButtonsFrame.buttons[2];

    public void ShowCharacterInventory()
    {
        Begin(crews: HomeScene.characterInventoryUpdated);
        HomeScene.characterInventoryUpdated = false;
        if (UserManager.stationLogin) ShowDonatedCrew();
        else DisplayCharacterInventory();
        CheckInventoryCrewsNewStatus();
    }

    public void ShowRoomInventory()
    {
        Begin(rooms: HomeScene.roomInventoryUpdated);
        HomeScene.roomInventoryUpdated = false;
        if (inventoryRoomOpened) HideInventory();
        else Open(room: true, empty: activeInventoryRooms.Count == 0 ? NoRooms : null);
    }

    public void ShowEquipmentInventory()
    {
        Begin(items: HomeScene.itemInventoryUpdated);
        HomeScene.itemInventoryUpdated = false;
        if (inventoryEquipmentOpened) HideInventory();
        else Open(item: true, empty: activeInventoryItems.Count == 0 ? NoItems : null);
        CheckInventoryItemsNewStatus();
    }

    public void DisplayCharacterInventory()
    {
        if (inventoryCharacterOpened) HideInventory();
        else Open(crew: true);
    }

    public void ShowInventory()
    {
        CloseCrewUiPanels();
        Settle();
    }

    public void HideInventory()
    {
        FullInventoryController.instance.OrNone()?.Close();
        CloseCrewUiPanels();
        ResetInventoryUI();
        Settle();
    }

    public void ResetInventoryUI()
    {
        inventoryRoomOpened = inventoryCharacterOpened = inventoryEquipmentOpened = false;
        inventoryNotificationText.Object.Active = false;
        foreach (var button in inventoryButtonsFrame.buttons) Tint(button, false);
        inventoryFilterPanel.HideControlPanel();
        FullInventoryController.instance.OrNone()?.ShowButtonOpenFullScreenInventory(false);
    }

    public void HideInventoryCompletely(bool hide)
    {
        if (hide) HideInventory();
        isHidden = hide;
        Settle();
    }

    /// <summary>Only the tabs stay while something is dragged: they are where it can be dropped.</summary>
    public void HideInventoryWhileOpening(bool hide)
    {
        isDragging = hide;
        FullInventoryController.instance.OrNone()?.ShowButtonOpenFullScreenInventory(inventoryEquipmentOpened && !hide);
        Hud.SelectionMenu.StepAside(hide);
        if (Ship is { } ship) ArrangeButtons(ship);
        Settle();
    }

    /// <summary>The selection bar takes the place of the tabs.</summary>
    internal void MakeRoomForSelection(bool isSelected)
    {
        if (isSelected && IsOpen) HideInventory();
        isSelecting = isSelected;
        Settle();
    }

    public void DisplayInventoryNotice(string noticeString)
    {
        inventoryNotificationText.Object.Active = true;
        inventoryNotificationText.Text = noticeString;
    }

    public void CloseCrewUiPanels()
    {
        foreach (var crew in inventoryCharacterList.GetAll<CharacterUIEntity>()) crew.CloseStatsPanel();
    }

    protected override void OnCreated()
    {
        inventoryPanel.AnchoredPosition = inventoryPanel.AnchoredPosition with { Y = AtRest };
        inventoryCharacterList.GetOrAdd<CrewHolder>().figure = crewCard;
        ReadChoices();
        inventoryFilterPanel.cellClickedDelegate = InventoryFilterButtonPressed;
    }

    /// <summary>All parts in the frame are there by now.</summary>
    protected override void OnStart() => inventoryFrame.Object.Active = IsOpen;

    /// <summary>Lists that changed elsewhere are refreshed first.</summary>
    private void Begin(bool items = false, bool crews = false, bool rooms = false)
    {
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        Hud.Deselect(Hud.selectedObject);
        Hud.ClearMouseAttachments();
        if (items || crews || rooms) UpdateInventories(items, crews, rooms, true);
        inventoryFilterPanel.HideControlPanel();
    }

    private void Open(bool crew = false, bool room = false, bool item = false, string? empty = null)
    {
        // Only items have the grown grid. Closing it brings their single row back.
        FullInventoryController.instance.OrNone()?.Close();
        inventoryCharacterOpened = crew;
        inventoryRoomOpened = room;
        inventoryEquipmentOpened = item;
        inventoryCharacterScroller.Active =
            characterInventoryButtonsPanel.Active = characterInventoryCrewLimitText.Object.Active = crew;
        inventoryRoomScroller.Active = roomInventoryButtonsPanel.Active = room;
        inventoryEquipmentScroller.Active = itemInventoryButtonsPanel.Active = item;
        Tint(CharacterButton, crew);
        Tint(RoomButton, room);
        Tint(EquipmentButton, item);
        FullInventoryController.instance.OrNone()?.ShowButtonOpenFullScreenInventory(item);
        inventoryNotificationText.Object.Active = false;
        if (empty != null) DisplayInventoryNotice(empty.Translate());
        ShowInventory();
    }

    private static void Tint(Button button, bool isChosen) =>
        button.Get<Image>()!.Color = isChosen ? Chosen : Color.White;

    private void Settle()
    {
        if (!isDragging) Home.view.GiveWay(toInventory: IsOpen);
        // A new room on the pointer has a bar of its own in the inventory's place.
        var y = isHidden || HomeScene.mouseAttached || isSelecting && !isDragging ? Away
            : IsOpen && !isDragging ? Risen
            : AtRest;
        // The tabs stand on top of the grown grid, so they sink by its growth, too.
        if (isDragging && FullInventoryController.instance.OrNone() is { IsOn: true })
            y -= FullInventoryController.Growth;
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
}
