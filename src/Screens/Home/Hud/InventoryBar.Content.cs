/*
 * Keeps the inventory's item, crew and room cells matched to the record of the player's ship.
 * UpdateInventories goes through whole lists, while RefreshEquipmentInInventory takes a single
 * changed item. Item and crew records are compared with the cells in the dictionaries, which are
 * keyed by id, so an entry and its cell have to come and go together. ArrangeButtons runs at the
 * end of the full pass, because it decides from the finished lists which tabs to show.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Brings the cells in line with what the ship's record says.</summary>
public sealed partial class InventoryBar
{
    /// <summary>By item id.</summary>
    public Dictionary<int, EquipmentInventoryItem> dictEquipmentInventory { get; } = [];

    /// <summary>By crew id.</summary>
    public Dictionary<int, CharacterEntity> dictCharacterInventory { get; } = [];

    /// <summary>By design and skin, "12-0": one card stands for a stack.</summary>
    public Dictionary<string, RoomUIEntity> dictRoomInventory { get; } = [];

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>Brings the asked lists in line with the ship.</summary>
    public void UpdateInventories(bool refreshItems, bool refreshCrews, bool refreshRooms, bool fullScreenInven)
    {
        // Needs both the record and the living ship in the scene, which the new cells are created
        // with.
        if (Ship is not { } ship || !Home.playerShipEntity.IsAlive()) return;
        if (refreshItems)
        {
            foreach (var item in Equipment(ship)) RefreshItem(item);
            FilterInventoryItems();
            if (fullScreenInven) UpdateOrRefreshFullInventory();
        }
        // Written in every pass, whichever lists were asked for. It counts all crew of the ship
        // and not just the cards: 12 crew, 3 of them in the inventory, with a limit of 20 show
        // "12/20".
        var most = SettingsManager.Instance.settings.MaxCrews;
        characterInventoryCrewLimitText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{ship.Characters.Length}/{most}");
        if (refreshCrews)
        {
            RefreshCrew(ship);
            SortCrewList();
        }
        if (refreshRooms)
        {
            // The list is completed before any room is created, so the loop doesn't depend on
            // ship.Rooms staying unchanged.
            foreach (var room in ship.Rooms.Where(static room => room.RoomStatus == RoomStatus.Inventory
                && room.RoomDesign != null).ToList())
                RoomManager.Instance.CreateRoomInInventory(Home.playerShipEntity!, room, room.RoomDesign!,
                    Home.RoomInputEvent, inventoryRoomList, false);
            FilterInventoryRooms();
        }
        // Has to come last, since it counts the children of the lists filled above.
        ArrangeButtons(ship);
    }

    public void RefreshEquipmentInInventory(QVMainItem item)
    {
        if (dictEquipmentInventory.GetValueOrDefault(item.ItemId).OrNone() is { } cell)
        {
            // A cell that now holds a different item is left alone.
            if (cell.item?.ItemId == item.ItemId)
            {
                // The cell may still hold an older record of the same item, so it gets the new one
                // before it is refreshed.
                cell.item = item;
                Hud.RefreshEquipmentInInventory(cell);
            }
        }
        else
        {
            // No cell means a new piece of equipment or something that never gets one, such as
            // another type of item. The resource panels are updated in both cases.
            if (IsEquipment(item) && item.Quantity > 0)
            {
                Home.CreateEquipment(item);
                FilterInventoryItems();
            }
            Hud.UpdateAllResourcePanels(false);
        }
        UpdateOrRefreshFullInventory();
    }

    public void CheckInventoryCrewsNewStatus()
    {
        // ToList matters: the filter asks for IsNew, which the loop clears, so a lazy query would
        // count nothing afterwards and the manager would not be told.
        var fresh = Ship?.Characters.Where(static crew => crew.IsNew).ToList() ?? [];
        foreach (var crew in fresh) crew.IsNew = false;
        if (fresh.Count > 0) CharacterManager.Instance.MarkCharactersNotNew(null);
    }

    /// <summary>
    /// Works like the crew's check, but items with a quantity of 0 keep their mark.
    /// </summary>
    public void CheckInventoryItemsNewStatus()
    {
        var fresh =
            Ship is { } ship ? Equipment(ship).Where(static item => item.Quantity > 0 && item.IsNew).ToList() : [];
        foreach (var item in fresh) item.IsNew = false;
        if (fresh.Count > 0) ItemManager.Instance.MarkItemsNotNew(null);
    }

    private static bool IsEquipment(QVItem item) =>
        item.ItemDesign?.ItemType == ItemType.Equipment && item.ShipId == Ship?.ShipId;

    /// <summary>
    /// Returns a list of its own, so callers can create and remove cells while going through it.
    /// </summary>
    private static List<QVMainItem> Equipment(QVMainShip ship) =>
        ship.ItemsBelongingToShip.OfType<QVMainItem>().Where(IsEquipment).ToList();

    /// <summary>
    /// The quantity decides: from 0 to 2 a cell is made, from 2 to 5 its count changes, from 5 to 0
    /// it goes. An item with neither cell nor quantity is passed over.
    /// </summary>
    private void RefreshItem(QVMainItem item)
    {
        if (dictEquipmentInventory.GetValueOrDefault(item.ItemId).OrNone() is not { } cell)
        {
            if (item.Quantity > 0) Home.CreateEquipment(item);
            return;
        }
        if (cell.item?.ItemId != item.ItemId) return;
        if (item.Quantity < 1)
        {
            // The entry goes with the cell, so that the item gets a new cell if it comes back.
            dictEquipmentInventory.Remove(item.ItemId);
            cell.Object.Destroy();
            return;
        }
        cell.ShowCount();
    }

    /// <summary>
    /// Crew belong here while their RoomId is 0. The first loop drops cards whose crew left the
    /// ship or took a room, the second adds the missing ones: crew 7 moving from room 0 to 31 loses
    /// its card and gets a new one on return. Aboard a starbase the cards stay untouched.
    /// </summary>
    private void RefreshCrew(QVMainShip ship)
    {
        if (UserManager.stationLogin) return;
        // Goes through a copy, because entries are removed on the way.
        foreach (var (id, cell) in dictCharacterInventory.ToList())
        {
            if (cell.IsAlive() && ship.Characters.Any(crew => crew.CharacterId == id && crew.RoomId == 0)) continue;
            if (cell.IsAlive()) Remove(cell);
            // Dead cells lose their entry too, or the second loop would take their crew as already
            // shown.
            dictCharacterInventory.Remove(id);
        }
        foreach (var crew in ship.Characters.Where(crew => crew.RoomId == 0
                && !dictCharacterInventory.ContainsKey(crew.CharacterId)).ToList())
            AddCrewCard(crew);
    }

    /// <summary>
    /// Stores the card under the crew's id as well, which is what keeps RefreshCrew from adding it
    /// twice.
    /// </summary>
    private CharacterEntity AddCrewCard(QVCharacter crew) => dictCharacterInventory[crew.CharacterId] =
        CharacterManager.Instance.CreateNonStandardCrew(Home.playerShipEntity, inventoryCharacterList, crew,
            Home.CrewInputEvent, true).Get<CharacterUIEntity>()!;

    /// <summary>
    /// Cards are also taken out of the ship's characterEntities, which would otherwise keep a
    /// destroyed one. The caller removes the dictionary entry.
    /// </summary>
    private static void Remove(CharacterEntity cell)
    {
        Home.playerShipEntity.OrNone()?.characterEntities.Remove(cell);
        cell.Object.Destroy();
    }

    /// <summary>
    /// Tabs without content close up, unless something is brought from the ship; the outer ones lean.
    /// </summary>
    private void ArrangeButtons(QVMainShip ship)
    {
        // While something is dragged with the inventory closed, all three tabs appear, even empty
        // ones.
        var takesAll = isDragging && !IsOpen;
        CharacterButton.Object.Active = takesAll || UserManager.stationLogin
            || inventoryCharacterList.Children.Count > 0;
        // Rooms are judged by the ship's record, the other two tabs by the cells in their lists.
        RoomButton.Object.Active = takesAll || ship.Rooms.Any(static room => room.RoomStatus == RoomStatus.Inventory);
        EquipmentButton.Object.Active = takesAll || inventoryEquipmentList.Children.Count > 0;
        var shown = inventoryButtonsFrame.buttons.Where(static button => button.Object.Active).ToList();
        for (var i = 0; i < shown.Count; i++)
        {
            // The look depends on the place among the visible tabs, not on what a tab holds: a
            // single one is "middle", two are "left" and "right", and with three the second is
            // "middle".
            var (side, key, standard, place) = shown.Count == 1 || i > 0 && i < shown.Count - 1
                    ? (0, "MainMenuMiddleInventoryButton", "Standard", "middle")
                : i == 0 ? (5, "newMenuCharacterButton", "", "left") : (-5, "newMenuRoomButton", "", "right");
            shown[i].Get<Image>().SetImageSprite(SpriteDesign.ByKey(key + "Active"));
            shown[i].HighlightedSprite = Sprites.Current.Find($"hud.tab.{place}.highlighted");
            shown[i].PressedSprite = SpriteDesign.ByKey(key + standard)?.EngineSprite;
            shown[i].Object.Children[0].AnchoredPosition = new Vector2(side, 0);
        }
        // Closes the inventory if no tab is left or if the open one has just lost its button, for
        // example when its last item was used up.
        if (shown.Count == 0) HideInventory();
        else if (inventoryRoomOpened && !RoomButton.Object.Active
                || inventoryCharacterOpened && !CharacterButton.Object.Active
                || inventoryEquipmentOpened && !EquipmentButton.Object.Active)
            HideInventory();
    }
}
