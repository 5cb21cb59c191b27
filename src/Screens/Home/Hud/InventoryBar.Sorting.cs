/*
 * Filters and orders the cells of the three tabs and keeps the player's choices in Preferences.
 * ReadChoices loads them at the start; Choose then changes a filter or sort type, and Turn a
 * direction. Rooms and items are filtered first, which switches cells on or off and collects the
 * visible ones, and then sorted; crew is only sorted. The new choice must be in its field before
 * the tab is arranged, because the filter and sort methods read it from there.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What each tab shows, and in which order. The player's choices are kept on the device.</summary>
public sealed partial class InventoryBar
{
    private const string NoRooms = "There are no available rooms matching the current filter.",
        NoItems = "There are no available items matching the current filter.";

    public Button characterSortButton = null!;
    public Label characterSortTypeText = null!;
    public Label characterSortOrderText = null!;
    public Button itemFilterButton = null!;
    public Label itemFilterTypeText = null!;
    public Label itemSortOrderText = null!;
    public Button roomFilterButton = null!;
    public Label roomFilterTypeText = null!;
    public Label roomSortOrderText = null!;

    /// <summary>Cells that pass the filter.</summary>
    public List<RoomEntity> activeInventoryRooms { get; } = [];
    /// <summary>
    /// Refilled on each run of FilterInventoryItems. Its count also decides whether the notice
    /// shows when the tab reopens after an item's panel.
    /// </summary>
    public List<EquipmentInventoryItem> activeInventoryItems { get; } = [];

    private SortType crewSort;
    private ItemFilter itemFilter;
    private RoomFilter roomFilter;

    public bool crewSortByDescending { get; private set; }
    public bool itemSortByDescending { get; private set; }
    public bool roomSortByDescending { get; private set; }

    /// <summary>
    /// The setters send each value through Known, so a number without a defined member becomes the
    /// enum's default. The Next methods rely on this to start over.
    /// </summary>
    [NotCopied] public SortType CrewSort { get => crewSort; set => crewSort = Known(value); }
    [NotCopied] public ItemFilter ItemFilter { get => itemFilter; set => itemFilter = Known(value); }
    [NotCopied] public RoomFilter RoomFilter { get => roomFilter; set => roomFilter = Known(value); }

    /// <summary>
    /// Adds the click sound and casts. The cast accepts undefined numbers, too; the other overload
    /// stops those.
    /// </summary>
    public void ShowFilterPanel(int filterType)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowFilterPanel((InventoryFilterType)filterType);
    }

    public void ShowFilterPanel(InventoryFilterType filterType)
    {
        // Remembered for InventoryFilterButtonPressed, which gets only the index of the picked
        // line and reads from here which tab it belongs to.
        inventoryFilterPanel.currentFilterType = filterType;
        // Has to come before the switch, whose last arm would take an undefined type for rooms.
        if (!Enum.IsDefined(filterType)) return;
        var (at, chosen) = filterType switch
        {
            InventoryFilterType.Character => (characterSortButton, (int)CrewSort),
            InventoryFilterType.Item => (itemFilterButton, (int)ItemFilter),
            _ => (roomFilterButton, (int)RoomFilter),
        };
        inventoryFilterPanel.OpenPanel(filterType, at.Object.Position, at.Object.Rect, chosen, 5);
    }

    /// <summary>
    /// One step past the last defined value falls back to the default in the setter: if the values
    /// ran from 0 to 3, 3 + 1 = 4 would become 0. With keep false the step isn't stored on the
    /// device.
    /// </summary>
    public void NextSortCrew() => Choose(InventoryFilterType.Character, (int)CrewSort + 1, keep: false);
    public void NextItemFilter() => Choose(InventoryFilterType.Item, (int)ItemFilter + 1, keep: false);
    public void NextRoomFilter() => Choose(InventoryFilterType.Room, (int)RoomFilter + 1, keep: false);

    public void ToggleCrewSortOrder()
    {
        // Turn stores and labels the new direction before the field has it, which is why the
        // direction is passed along as an argument. The sort comes after the assignment, since it
        // reads the field.
        crewSortByDescending = Turn("LastCrewSortOrder", !crewSortByDescending);
        SortCrewList();
    }

    public void ToggleItemSortOrder()
    {
        itemSortByDescending = Turn("LastItemSortOrder", !itemSortByDescending);
        FilterInventoryItems();
    }

    public void ToggleRoomSortOrder()
    {
        roomSortByDescending = Turn("LastRoomSortOrder", !roomSortByDescending);
        FilterInventoryRooms();
    }

    public void FilterInventoryRooms()
    {
        activeInventoryRooms.Clear();
        foreach (var cell in inventoryRoomList.Children)
        {
            if (cell.Get<RoomUIEntity>() is not { } room) continue;
            cell.Active = InventoryFilters.Passes(RoomFilter, room.inventoryRoomDesign);
            if (cell.Active) activeInventoryRooms.Add(room);
        }
        // Uses the count of the fresh list, so it has to follow the loop.
        Tell(inventoryRoomOpened, activeInventoryRooms.Count, NoRooms);
        SortInventoryRooms(activeInventoryRooms);
    }

    public void SortInventoryRooms(List<RoomEntity> sortedRooms)
    {
        // A room without a design has null keys and comes first when ascending. Rooms equal in
        // both keys keep their incoming order, but Reverse turns the whole list, so descending
        // swaps those as well.
        var order = sortedRooms.OrderBy(static room => room.inventoryRoomDesign?.CategoryType)
            .ThenBy(static room => room.inventoryRoomDesign?.RoomType).ToList();
        if (roomSortByDescending) order.Reverse();
        // Moving each cell to the end in turn leaves them in sorted order: A, B, C with the order
        // C, A, B ends as C, A, B. Cells that failed the filter aren't in the list and stay in
        // front, switched off.
        foreach (var room in order) room.Object.SetLast();
    }

    public void FilterInventoryItems()
    {
        activeInventoryItems.Clear();
        foreach (var cell in inventoryEquipmentList.Children)
        {
            if (cell.Get<EquipmentInventoryItem>() is not { } item) continue;
            cell.Active = InventoryFilters.Passes(ItemFilter, item.item?.ItemDesign);
            if (cell.Active) activeInventoryItems.Add(item);
        }
        Tell(inventoryEquipmentOpened, activeInventoryItems.Count, NoItems);
        SortInventoryItems(activeInventoryItems);
    }

    public void SortInventoryItems(List<EquipmentInventoryItem> sortedItems)
    {
        var order = InventoryFilters.Sort(sortedItems, static cell => cell.item, itemSortByDescending);
        foreach (var cell in order) cell.Object.SetLast();
        // Hands the sorted list on, so that the full-screen grid shows the same order as the bar.
        UpdateOrRefreshFullInventory(order);
    }

    public void SortCrewList()
    {
        // The starbase has its own list of cards. Both sources can still hold destroyed cells,
        // which are left out before anything touches their objects.
        var cells = UserManager.stationLogin
            ? unborrowedCharacters.Where(static cell => cell.IsAlive()).ToList()
            : dictCharacterInventory.Values.Where(static cell => cell.IsAlive()).ToList();
        var order =
            CrewOrder.Sort(cells, static cell => cell.Character, CrewSort, crewSortByDescending, newFirst: true);
        foreach (var cell in order)
        {
            cell.Object.SetLast();
            // Set ahead of UpdateUI, so the card already has the current sort type when it
            // refreshes.
            cell.sortType = CrewSort;
            cell.SwitchFacing(false);
            cell.UpdateUI();
        }
    }

    private void ReadChoices()
    {
        var kept = Preferences.Current;
        crewSort = (SortType)kept.GetInt("LastCrewSortType");
        itemFilter = (ItemFilter)kept.GetInt("LastItemFilter");
        roomFilter = (RoomFilter)kept.GetInt("LastRoomFilter");
        // Directions are stored as 1 for descending and 0 for ascending; any other number reads as
        // ascending.
        crewSortByDescending = kept.GetInt("LastCrewSortOrder") == 1;
        itemSortByDescending = kept.GetInt("LastItemSortOrder") == 1;
        roomSortByDescending = kept.GetInt("LastRoomSortOrder") == 1;
        Label();
    }

    private void InventoryFilterButtonPressed(int index)
    {
        Choose(inventoryFilterPanel.currentFilterType, index, keep: true);
        inventoryFilterPanel.HideControlPanel();
    }

    /// <summary>
    /// Shared by the panel, which stores the choice, and the Next methods, which don't. An
    /// undefined filter matches no case: name stays empty and nothing is stored.
    /// </summary>
    private void Choose(InventoryFilterType filter, int index, bool keep)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var name = "";
        switch (filter)
        {
            case InventoryFilterType.Character:
                (CrewSort, name) = ((SortType)index, "LastCrewSortType");
                SortCrewList();
                break;
            case InventoryFilterType.Item:
                (ItemFilter, name) = ((ItemFilter)index, "LastItemFilter");
                FilterInventoryItems();
                break;
            case InventoryFilterType.Room:
                (RoomFilter, name) = ((RoomFilter)index, "LastRoomFilter");
                FilterInventoryRooms();
                break;
        }
        Label();
        if (keep && name.Length > 0) Keep(name, index);
    }

    private bool Turn(string name, bool descending)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Keep(name, descending ? 1 : 0);
        Label(name, descending);
        return descending;
    }

    /// <summary>
    /// Saves at once, so a choice doesn't wait for a later save.
    /// </summary>
    private static void Keep(string name, int value)
    {
        Preferences.Current.SetInt(name, value);
        Preferences.Current.Save();
    }

    private void Label()
    {
        characterSortTypeText.Text = $"{crewSort}".Translate();
        itemFilterTypeText.Text = $"{itemFilter}".Translate();
        roomFilterTypeText.Text = $"{roomFilter}".Translate();
        Label("LastCrewSortOrder", crewSortByDescending);
        Label("LastItemSortOrder", itemSortByDescending);
        Label("LastRoomSortOrder", roomSortByDescending);
    }

    /// <summary>
    /// The preference's name doubles as the key to its label. Names other than the crew and item
    /// ones end at the room label, so a new direction needs an arm of its own.
    /// </summary>
    private void Label(string name, bool descending) =>
        (name switch
        {
            "LastCrewSortOrder" => characterSortOrderText,
            "LastItemSortOrder" => itemSortOrderText,
            _ => roomSortOrderText,
        }).Text = (descending ? "DSC" : "ASC").Translate();

    /// <summary>
    /// The three tabs share one notice label, so filtering a closed tab must leave it alone. The
    /// text is set even when cells are left, but then the label is switched off.
    /// </summary>
    private void Tell(bool isOpen, int left, string notice)
    {
        if (!isOpen) return;
        inventoryNotificationText.Object.Active = left == 0;
        inventoryNotificationText.Text = notice.Translate();
    }

    private static T Known<T>(T value) where T : struct, Enum => Enum.IsDefined(value) ? value : default;
}
