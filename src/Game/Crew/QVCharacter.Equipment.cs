namespace Quorvane.Game;

/// <summary>What it wears and what can be used on it.</summary>
public partial class QVCharacter
{
    private List<QVItem> equippedItems = [];

    [NotXml]
    public virtual List<QVItem> EquippedItems
    {
        get => equippedItems;
        set
        {
            equippedItems = value;
            EquippedItemIds = [.. value.Select(static item => item.ItemId)];
        }
    }

    /// <summary>What the server was asked to put on or take off, but hasn't confirmed yet.</summary>
    [NotXml] public List<QVItem> PendingItems { get; } = [];

    /// <summary>A piece that is being put on counts as taken: the server would refuse it to anybody else.</summary>
    public bool IsPuttingOn(int itemId) => PendingItems.Exists(item => item.ItemId == itemId) && !IsWearingItem(itemId);

    /// <summary>What a crew member of another ship brought along.</summary>
    public virtual QVItem[]? Items => null;

    public QVItem? GetItemByItemId(int itemId) =>
        Items == null ? null : Array.Find(Items, item => item.ItemId == itemId);

    /// <summary>Whether there is a slot for it.</summary>
    public bool CanWear(ItemDesign? item) =>
        item is { IsGear: true } && ((int)item.ItemSubType & (CharacterDesign?.EquipmentMask ?? 0)) != 0;
}
