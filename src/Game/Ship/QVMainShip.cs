using System.Collections.ObjectModel;
using System.Collections.Specialized;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The player's own ship. Replies are merged into this record, so all code that holds it sees the news.
/// </summary>
[XmlName("Ship")]
public partial class QVMainShip : QVShip
{
    private ObservableCollection<QVMainRoom> mainRooms = [];
    private ObservableCollection<QVMainCharacter> mainCharacters = [];
    private ObservableCollection<QVMainItem> mainItems = [];

    /// <summary>Only rebuilt after a change: every question to the ship reads them.</summary>
    private QVRoom[]? rooms;
    private QVCharacter[]? characters;
    private QVItem[]? items;

    public QVMainShip()
    {
        mainRooms.CollectionChanged += RoomsChanged;
        mainCharacters.CollectionChanged += CharactersChanged;
        mainItems.CollectionChanged += ItemsChanged;
    }

    [XmlName("Rooms"), OwnRows]
    public ObservableCollection<QVMainRoom> QVMainRooms
    {
        get => mainRooms;
        set
        {
            mainRooms = value;
            mainRooms.CollectionChanged += RoomsChanged;
        }
    }

    [XmlName("Characters"), OwnRows]
    public ObservableCollection<QVMainCharacter> QVMainCharacters
    {
        get => mainCharacters;
        set
        {
            mainCharacters = value;
            mainCharacters.CollectionChanged += CharactersChanged;
        }
    }

    [XmlName("Items"), OwnRows]
    public ObservableCollection<QVMainItem> QVMainItems
    {
        get => mainItems;
        set
        {
            mainItems = value;
            mainItems.CollectionChanged += ItemsChanged;
        }
    }

    public override QVRoom[] Rooms => rooms ??= [.. mainRooms];

    /// <summary>The crew, sorted by name in the same way for all languages.</summary>
    public override QVCharacter[] Characters =>
        characters ??= [.. mainCharacters.OrderBy(static member => member.BareName, StringComparer.InvariantCulture)
            .ThenBy(static member => member.CharacterId)];

    public override QVItem[] Items => items ??= [.. mainItems];

    public void UpdateRooms(ObservableCollection<QVMainRoom> newRooms) => QVMainRooms = newRooms;

    /// <summary>Adds a room, or updates one that is already there.</summary>
    public void AddRoom(QVMainRoom room)
    {
        if (mainRooms.FirstOrDefault(held => held.RoomId == room.RoomId) is { } held) held.MapFrom(room);
        else mainRooms.Add(room);
    }

    public void RemoveRoom(QVMainRoom room) => mainRooms.Remove(room);

    /// <summary>Adds a crew member in place of its previous record, if there is one.</summary>
    public void AddCharacterToShip(QVMainCharacter character)
    {
        if (mainCharacters.FirstOrDefault(held => held.CharacterId == character.CharacterId) is { } former)
            mainCharacters.Remove(former);
        mainCharacters.Add(character);
    }

    /// <summary>Puts an item aboard; one that is there already takes the new total.</summary>
    public override QVItem AddItemToShip(QVItem item)
    {
        // The new total includes everything built so far. Ammunition that is only finished afterwards would count
        // twice.
        if (item.ItemDesign?.IsAmmo == true) FinishAmmunition();
        var held = mainItems.FirstOrDefault(other => other.ItemId == item.ItemId);
        DeleteParentItem(item, deleteAnyType: false);
        if (held != null)
        {
            held.MapFrom(item);
            return held;
        }
        if (item is QVMainItem own) mainItems.Add(own);
        else Log.Error("Tried to add a QVItem to the player ship. The item must be of type QVMainItem");
        return item;
    }

    public override void DeleteParentItem(QVItem item, bool deleteAnyType)
    {
        if (item.ItemDesign is not { ParentItemDesignId: not 0 } design || !deleteAnyType && !design.IsAmmo) return;
        var parent = mainItems.FirstOrDefault(held => held.ItemId != item.ItemId && held.ShipId == item.ShipId
            && held.ItemDesignId == design.ParentItemDesignId);
        if (parent != null) mainItems.Remove(parent);
    }

    /// <summary>Rooms in the order of their ids, whatever order the server sent.</summary>
    public override void InitializeShip()
    {
        if (mainRooms.Count > 0)
        {
            UpdateRooms([.. mainRooms.OrderBy(static room => room.RoomId)]);
            // Only changes within a list are noticed, not a new list.
            rooms = null;
        }
        InitializeShipContent();
    }

    private void RoomsChanged(object? sender, NotifyCollectionChangedEventArgs change) => rooms = null;
    private void CharactersChanged(object? sender, NotifyCollectionChangedEventArgs change) => characters = null;
    private void ItemsChanged(object? sender, NotifyCollectionChangedEventArgs change) => items = null;
}
