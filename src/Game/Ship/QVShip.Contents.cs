using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The ship's contents. A ship that the player only looks at gets them from the code that reads it.</summary>
public partial class QVShip
{
    private QVRoom[] rooms = [];
    private QVCharacter[] characters = [];
    private QVItem[] items = [];

    public virtual QVRoom[] Rooms => rooms;
    public virtual QVCharacter[] Characters => characters;

    /// <summary>All items aboard, including those that another ship has lent.</summary>
    public virtual QVItem[] Items => items;

    public virtual List<QVItem> ItemsBelongingToShip
    {
        get
        {
            var own = new List<QVItem>();
            foreach (var item in Items)
            {
                if (item?.ShipId == ShipId) own.Add(item);
            }
            return own;
        }
    }

    /// <summary>Puts rooms, crew and items aboard a ship that isn't the player's.</summary>
    public void Fill(QVRoom[] newRooms, QVCharacter[] newCharacters, QVItem[] newItems)
    {
        rooms = newRooms;
        characters = newCharacters;
        items = newItems;
    }

    /// <summary>Ties rooms, crew and items together, once all of them are in.</summary>
    public virtual void InitializeShip() => InitializeShipContent();

    public void InitializeShipContent()
    {
        ArrangeRoomActions();
        InitializeRoomModules();
        CollectionManager.Instance.ProcessCharacterCollections(CharactersOnShip,
            "InspectShip-" + ShipId.ToString(CultureInfo.InvariantCulture));
        foreach (var character in Characters.ToArray())
        {
            character.InitializeCharacter();
            InitializeItemsForCharacter(character);
        }
    }

    public void ArrangeRoomActions()
    {
        foreach (var room in Rooms) room.ArrangeActions();
    }

    public virtual void InitializeRoomModules()
    {
        foreach (var room in Rooms) room.InitializeModules(this);
    }

    public void InitializeCharacterItems()
    {
        foreach (var character in Characters) InitializeItemsForCharacter(character);
    }

    /// <summary>Finds what the crew member wears, aboard or among its own things.</summary>
    public void InitializeItemsForCharacter(QVCharacter character)
    {
        var worn = new List<QVItem>();
        foreach (var id in character.EquippedItemIds)
        {
            if ((GetItemByItemId(id) ?? character.GetItemByItemId(id)) is { } item && !worn.Contains(item))
                worn.Add(item);
            else Log.Warning($"Equipped Item is null: {id}");
        }
        character.EquippedItems = worn;
    }

    /// <summary>Takes a piece of gear that is gone off the crew.</summary>
    public void TakeOff(QVItem item)
    {
        foreach (var wearer in Characters.Where(member => member.IsWearingItem(item.ItemId)))
            wearer.EquippedItems = wearer.EquippedItems.FindAll(worn => worn.ItemId != item.ItemId);
    }

    /// <summary>
    /// Takes an item's new values. A new item is an error here, though it takes the place of what it was made from:
    /// only the player's ship takes new ones.
    /// </summary>
    public virtual QVItem? AddItemToShip(QVItem item)
    {
        if (GetItemByItemId(item.ItemId) is { } held)
        {
            held.MapFrom(item);
            return held;
        }
        ReplaceParentItem(item);
        Log.Error("Trying to get base Ship class to add an item! Not supported!");
        return null;
    }

    /// <summary>An upgraded item takes the place of what it was made from.</summary>
    public virtual void ReplaceParentItem(QVItem item)
    {
        if (PlaceOfParent(item) is var place and >= 0) Items[place] = item;
    }

    public virtual void DeleteParentItem(QVItem item, bool deleteAnyType)
    {
        // The place stays empty, which some readers of the items don't expect. The player's ship and ships in battle
        // take the item out instead.
        if (PlaceOfParent(item) is var place and >= 0 && (deleteAnyType || item.ItemDesign?.IsAmmo == true))
            Items[place] = null!;
    }

    private int PlaceOfParent(QVItem item) => item.ItemDesign is { ParentItemDesignId: not 0 } design
        ? Array.FindIndex(Items, held => held?.ShipId == item.ShipId && held.ItemDesignId == design.ParentItemDesignId)
        : -1;
}
