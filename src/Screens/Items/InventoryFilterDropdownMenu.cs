/*
 * Feeds a dropdown with the names of one enum, chosen by currentFilterType. OnCreated hands the
 * count, title and sprite methods to the base menu as delegates, and they all read Titles.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The filters and orders of the inventory.</summary>
public sealed class InventoryFilterDropdownMenu : DropdownMenu
{
    [NotCopied] public InventoryFilterType currentFilterType { get; set; }

    /// <summary>
    /// GetNames sorts by value, so a cell's index is a position in that order and not necessarily
    /// the enum's value.
    /// </summary>
    private string[] Titles => currentFilterType switch
    {
        InventoryFilterType.Character => Enum.GetNames<SortType>(),
        InventoryFilterType.Item => Enum.GetNames<ItemFilter>(),
        InventoryFilterType.Room => Enum.GetNames<RoomFilter>(),
        _ => [],
    };

    public void OpenPanel(InventoryFilterType filterType, Vector3 cellWorldSpacePos, Rect cellSize,
        int currentSelectedIndex, float verticalModifier)
    {
        // Set before the base method opens the menu, as the delegates depend on it.
        currentFilterType = filterType;
        OpenPanel(cellWorldSpacePos, cellSize, currentSelectedIndex, verticalModifier);
    }

    public int NumberOfFilterCells() => Titles.Length;

    /// <summary>
    /// An index outside the names gives an empty title.
    /// </summary>
    public string TitleAtIndex(int index) => Titles.ElementAtOrDefault(index)?.Translate() ?? "";

    public SpriteDesign? SpriteAtIndex(int index) => SpriteDesign.ByKey($"Filter_{Titles.ElementAtOrDefault(index)}");

    protected override void OnCreated()
    {
        numberOfCellsDelegate = NumberOfFilterCells;
        titleAtIndexDelegate = TitleAtIndex;
        spriteAtIndexDelegate = SpriteAtIndex;
        base.OnCreated();
    }
}
