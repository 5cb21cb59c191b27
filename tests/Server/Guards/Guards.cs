using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// What players may not do, although a program could ask for it. A row names the action and the sentence that refuses
/// it, arranges the situation, and returns the call's fields. What it changes about the player, the fleet and everything
/// aboard is saved by itself, and undone after the row.
/// </summary>
internal static partial class Guards
{
    /// <summary>Calls of the admiral of <see cref="RichWorld"/>.</summary>
    public static IEnumerable<Guard> OnShip =>
        [.. account, .. battles, .. chat, .. crew, .. events, .. fleets, .. galaxy, .. items, .. missions, .. progress,
            .. rooms, .. ship, .. shop];

    /// <summary>Calls of the same player aboard the fleet's starbase.</summary>
    public static IEnumerable<Guard> AtStarbase => starbase;

    /// <summary>What the rows need besides that world.</summary>
    public static bool Prepare(Ask ask)
    {
        RichWorld.Equip(ask, PlayerSteps.Needs);
        // The week's first look at the fleets creates those of the captains, and they stay even if the call is refused.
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

    private static Ask Friend(Ask ask) => Other(ask, "device-of-two");
    private static Ask Stranger(Ask ask) => Other(ask, "device-of-three");
    private static Ask Other(Ask ask, string deviceKey) => ask.Of(Players.OfDevice(ask, deviceKey)!.Id);

    private static QVMainRoom Room(Ask ask, RoomType type) =>
        ask.Ship.QVMainRooms.First(room => room.RoomType == type);

    /// <summary>Crew of one kind, free to do anything.</summary>
    private static List<QVMainCharacter> Crew(Ask ask) =>
        [.. ask.Ship.QVMainCharacters.Where(static member => member.CharacterDesignId == 12)];

    private static QVMainCharacter Captain(Ask ask) =>
        ask.Ship.QVMainCharacters.First(static member => member.IsCaptain);

    /// <summary>Today's tries are used up.</summary>
    private static void Exhaust(Ask ask, string limit)
    {
        for (var tries = 0; tries < 200; tries++) ask.World.RaiseCount(ask.PlayerId, limit, ask.Now);
    }
}
