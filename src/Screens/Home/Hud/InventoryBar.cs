using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player owns and hasn't placed on the ship: crew, rooms and items, in three tabs.</summary>
public sealed partial class InventoryBar : HomePart
{
    /// <summary>Their children are the cells, in the order in which they are shown.</summary>
    public SceneObject inventoryRoomList = null!;
    public SceneObject inventoryCharacterList = null!;
    public SceneObject inventoryEquipmentList = null!;

    /// <summary>By item id.</summary>
    public Dictionary<int, EquipmentInventoryItem> dictEquipmentInventory { get; } = [];

    /// <summary>By crew id.</summary>
    public Dictionary<int, CharacterEntity> dictCharacterInventory { get; } = [];

    /// <summary>By design and skin, "12-0": one card stands for a stack.</summary>
    public Dictionary<string, RoomUIEntity> dictRoomInventory { get; } = [];

    /// <summary>At most one is open.</summary>
    public bool inventoryRoomOpened { get; private set; }
    public bool inventoryCharacterOpened { get; private set; }
    public bool inventoryEquipmentOpened { get; private set; }

    /// <summary>Brings the asked lists in line with the ship.</summary>
    public void UpdateInventories(bool refreshItems, bool refreshCrews, bool refreshRooms, bool fullScreenInven) => Later.Answer();

    public void ShowCharacterInventory() => Later.Answer();
    public void ShowRoomInventory() => Later.Answer();
    public void ShowEquipmentInventory() => Later.Answer();
    public void ShowInventory() => Later.Answer();
    public void HideInventory() => Later.Answer();
    public void HideInventoryCompletely(bool hide) => Later.Answer();

    /// <summary>Moves aside while something is dragged.</summary>
    public void HideInventoryWhileOpening(bool hide) => Later.Answer();
    public void RefreshEquipmentInInventory(QVMainItem item) => Later.Answer();

    /// <summary>Hands the items that are shown to the grid over the whole screen.</summary>
    public void UpdateOrRefreshFullInventory(List<EquipmentInventoryItem>? sortedItems = null) => Later.Answer();
}
