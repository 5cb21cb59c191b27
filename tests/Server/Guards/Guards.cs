using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// Calls that the server refuses. A row names the action and the sentence that refuses the call, arranges the
/// situation, and returns the call's fields. Changes to the player, the fleet and everything aboard are saved
/// automatically, and undone after the row.
/// </summary>
internal static partial class Guards
{
    /// <summary>Calls of the admiral in <see cref="RichWorld"/>.</summary>
    public static IEnumerable<Guard> OnShip =>
    [
        .. account, .. battles, .. chat, .. crew, .. events, .. fleets, .. galaxy, .. items, .. missions, .. progress,
        .. rooms, .. ship, .. shop
    ];

    /// <summary>Calls of the same player from the fleet's starbase.</summary>
    public static IEnumerable<Guard> AtStarbase => starbase;

    /// <summary>Adds to that world what the rows need.</summary>
    public static bool Prepare(Ask ask)
    {
        RichWorld.Equip(ask, PlayerSteps.Needs);
        // Otherwise the week's first look at the fleets creates these, even if the call is refused.
        CaptainFleets.RenewWeekly(ask);
        return true;
    }

    public static void SaveAll(Ask ask)
    {
        foreach (var record in (QVObject[])[ask.Player, ask.Sortie, ask.Ship, .. ask.Ship.QVMainRooms,
            .. ask.Ship.QVMainCharacters, .. ask.Ship.QVMainItems])
            ask.Save(record);
        if (ask.IsStarbase) ask.World.Save(ask.Member.Id, ask.Member);
        if (ask.Player.AllianceId != 0) ask.World.Save(World.OfFleet(ask.Fleet.AllianceId), ask.Fleet);
    }

    /// <summary>A member of the same fleet.</summary>
    private static Ask Friend(Ask ask) => Other(ask, "device-of-two");
    private static Ask Stranger(Ask ask) => Other(ask, "device-of-three");
    private static Ask Other(Ask ask, string deviceKey) => ask.Of(Players.OfDevice(ask, deviceKey)!.Id);

    private static QVMainRoom Room(Ask ask, RoomType type) =>
        ask.Ship.QVMainRooms.First(room => room.RoomType == type);

    /// <summary>Five crew members of one kind, free to do anything.</summary>
    private static List<QVMainCharacter> Crew(Ask ask) =>
        [.. ask.Ship.QVMainCharacters.Where(static member => member.CharacterDesignId == 12)];

    /// <summary>The player's stack of an item, or a new one of three pieces.</summary>
    private static QVItem Item(Ask ask, string name)
    {
        var design = Designs.All<ItemDesign>().First(design => design.ItemDesignName == name);
        return ask.Ship.QVMainItems.FirstOrDefault(item => item.ItemDesignId == design.ItemDesignId)
            ?? ask.Give(new QVResourceGroup(CurrencyType.Item, 3, design.ItemDesignId))[0];
    }

    /// <summary>The player hasn't researched this yet.</summary>
    private static void Forget(Ask ask, string name) => ask.World.Delete<QVResearch>(ask.PlayerId,
        ask.Researches.Find(research => research.ResearchDesign!.ResearchName == name)!.ResearchId);

    /// <summary>The player flies a ship of the lowest level.</summary>
    private static void Shrink(Ask ask) => ask.Ship.ShipDesignId = 1;

    /// <summary>Today's tries are used up.</summary>
    private static void Exhaust(Ask ask, string limit)
    {
        for (var tries = 0; tries < 200; tries++) ask.World.RaiseCount(ask.PlayerId, limit, ask.Now);
    }
}
