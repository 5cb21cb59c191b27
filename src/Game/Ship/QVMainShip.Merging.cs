using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>What the ship takes over from newer records of it. The merging of crew is called <c>Prestige</c>.</summary>
public partial class QVMainShip
{
    /// <summary>Takes over another ship's record. Its contents are shown until the ship's own ones change.</summary>
    public override void MapFrom(QVShip other)
    {
        rooms = other.Rooms;
        characters = other.Characters;
        items = other.Items;
        base.MapFrom(other);
    }

    /// <summary>Takes the new date from a reply that contains nothing else.</summary>
    public void MapUpdateDateFrom(QVShip other) => UpdateDate = other.UpdateDate;
    public void MapHullFrom(QVShip other)
    {
        Hp = other.Hp;
        UpdateDate = other.UpdateDate;
        ImmunityDate = other.ImmunityDate;
    }

    /// <summary>Takes over what a battle's last reply contains; what it leaves out stays.</summary>
    public void AddDataFromShip(QVMainShip other)
    {
        Take(mainRooms, other.mainRooms, static room => room.RoomId);
        Take(mainCharacters, other.mainCharacters, static member => member.CharacterId);
        foreach (var item in other.mainItems) AddItemToShip(item);
        base.MapFrom(other);
    }

    /// <summary>
    /// Takes over what is left after a battle that was settled without the game, including salvage and broken modules.
    /// The records stay the same ones: the player may be looking at them.
    /// </summary>
    /// <returns>Whether rooms hold other modules now.</returns>
    public bool TakeLosses(QVMainShip left)
    {
        var hasOthers = false;
        Hp = left.Hp;
        UpdateDate = left.UpdateDate;
        foreach (var item in left.mainItems) AddItemToShip(item);
        foreach (var received in left.mainRooms)
        {
            if (GetRoomByRoomId(received.RoomId) is not { } room) continue;
            room.CapacityUsed = received.CapacityUsed;
            room.SalvageString = received.SalvageString;
            RoomManager.TakeProductionStart(room, received);
            // The game sorts these ids, so their order doesn't count.
            if ((room.ModuleItemIds ?? []).Order().SequenceEqual((received.ModuleItemIds ?? []).Order())) continue;
            room.ModuleItemIds = received.ModuleItemIds;
            hasOthers = true;
        }
        if (hasOthers) InitializeRoomModules();
        foreach (var received in left.mainCharacters)
        {
            if (GetCharacterbyCharacterId(received.CharacterId) is { } member) member.Xp = received.Xp;
        }
        return hasOthers;
    }

    private static void Take<T>(ObservableCollection<T> own, ObservableCollection<T> newest, Func<T, int> id)
    {
        foreach (var record in newest)
        {
            var found = false;
            for (var i = 0; i < own.Count; i++)
            {
                if (id(own[i]) != id(record)) continue;
                own[i] = record;
                found = true;
            }
            if (!found) own.Add(record);
        }
    }
}
