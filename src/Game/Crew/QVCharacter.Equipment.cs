namespace Quorvane.Game;

/// <summary>What it wears and what can be used on it.</summary>
public partial class QVCharacter
{
    private List<QVItem> equippedItems = [];

    [NotXml]
    public virtual List<QVItem> EquippedItems
    {
        get => equippedItems;
        set => (equippedItems, EquippedItemIds) = (value, [.. value.Select(static item => item.ItemId)]);
    }

    /// <summary>What came with the crew member of another ship.</summary>
    public virtual QVItem[]? Items => null;

    public QVItem? GetItemByItemId(int itemId) => Items == null ? null : Array.Find(Items, item => item.ItemId == itemId);

    /// <summary>Whether there is a slot for it.</summary>
    public bool CanWear(ItemDesign? item) => item is { IsGear: true } && ((int)item.ItemSubType & (CharacterDesign?.EquipmentMask ?? 0)) != 0;
}
