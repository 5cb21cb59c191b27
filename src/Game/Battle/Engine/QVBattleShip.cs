using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>A ship in battle: a copy of its own, with rooms, crew and items that the battle changes.</summary>
public partial class QVBattleShip : QVShip
{
    private QVRoom[]? _Rooms;
    private QVCharacter[]? _Characters;
    private QVItem[]? _Items;
    private List<QVItem>? _itemsBelongingToShip;
    private int _maxPower;
    private ShipReport? _shipReport;

    public QVBattleShip()
    {
        QVBattleRooms = [];
        QVBattleCharacters = [];
        QVBattleItems = [];
    }

    [XmlName("Rooms")]
    public ObservableCollection<QVBattleRoom> QVBattleRooms { get; set => field = Watched(value, () => _Rooms = null); }
    [XmlName("Characters")]
    public ObservableCollection<QVBattleCharacter> QVBattleCharacters
    {
        get;
        set => field = Watched(value, () => _Characters = null);
    }
    [XmlName("Items")]
    public ObservableCollection<QVBattleItem> QVBattleItems { get; set => field = Watched(value, () => _Items = null); }

    /// <summary>An id for an item that is made during the battle. Ids of real items are above 0.</summary>
    internal int NewItemId => -1 - QVBattleItems.Count;

    /// <summary>The power that all reactors gave together when the battle began.</summary>
    [NotXml] public int totalPowerForShip { get; set; }

    public ShipReport? ShipReport => _shipReport ??= BattleManager.Instance.currentBattleReport?.GetShipReport(ShipId);

    [NotXml] public override QVRoom[] Rooms => _Rooms ??= [.. QVBattleRooms];

    /// <summary>The crew sorted by name, on every device alike: it acts in this order.</summary>
    [NotXml]
    public override QVCharacter[] Characters => _Characters ??=
        [.. QVBattleCharacters.OrderBy(static c => c.CharacterName, StringComparer.Ordinal)
            .ThenBy(static c => c.CharacterId)];

    [NotXml] public override QVItem[] Items => _Items ??= [.. QVBattleItems];

    /// <summary>The ship's own items, without those that are made during the battle.</summary>
    public override List<QVItem> ItemsBelongingToShip =>
        _itemsBelongingToShip ??= [.. Items.Where(i => i.ShipId == ShipId)];

    public override int MaxPower
    {
        get
        {
            if (_maxPower == 0) _maxPower = CalculateMaxPower();
            return _maxPower;
        }
    }

    public override void MapFrom(QVShip other)
    {
        _Rooms = other.Rooms;
        _Characters = other.Characters;
        _Items = other.Items;
        base.MapFrom(other);
    }

    public override void InitializeShip()
    {
        QVBattleRooms = [.. QVBattleRooms.OrderBy(static r => r.RoomId)];
        InitializeShipContent();
    }

    /// <summary>
    /// Adds an item, and returns the stack that was changed. Null if the item is new aboard; it then takes the place of
    /// what it was made from.
    /// </summary>
    public override QVItem? AddItemToShip(QVItem item)
    {
        if (QVBattleItems.FirstOrDefault(i => i.ItemId == item.ItemId) is { } known)
        {
            known.ItemDesignId = item.ItemDesignId;
            known.Quantity = item.Quantity;
            known.ShipId = item.ShipId;
            return known;
        }
        DeleteParentItem(item, deleteAnyType: false);
        if (item is QVBattleItem own) QVBattleItems.Add(own);
        return null;
    }

    /// <summary>
    /// Removes the previous level of an item. Without <paramref name="deleteAnyType"/> only ammunition replaces its
    /// previous level.
    /// </summary>
    public override void DeleteParentItem(QVItem item, bool deleteAnyType)
    {
        if (item.ItemDesign is not { } design
                || !deleteAnyType && design.ItemType is not (ItemType.Missile or ItemType.Craft or ItemType.Android))
            return;
        if (QVBattleItems.FirstOrDefault(i => i.ShipId == item.ShipId && i.ItemDesignId == design.ParentItemDesignId)
                is { } parent)
            QVBattleItems.Remove(parent);
    }

    private static ObservableCollection<T> Watched<T>(ObservableCollection<T> items, Action changed)
    {
        changed();
        items.CollectionChanged += (_, _) => changed();
        return items;
    }
}
