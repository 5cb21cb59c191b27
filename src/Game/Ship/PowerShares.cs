namespace Quorvane.Game;

/// <summary>How far the ship's power goes, worked out before a battle. All numbers are in whole units.</summary>
public static class PowerShares
{
    /// <summary>
    /// What each room that takes part holds once a battle has begun, by its id. The rooms
    /// take their turns as they do there; rules that look at the battle don't hold yet.
    /// </summary>
    public static Dictionary<int, int> AtStart(QVShip ship)
    {
        var rooms = ship.Rooms.Where(static room =>
                room is { RoomStatus: RoomStatus.Normal, RoomDesign.IsBattleRoom: true })
            .OrderBy(static room => room.Priority).ThenBy(static room => room.RoomId).ToList();
        var held = rooms.ToDictionary(static room => room.RoomId, static _ => 0);
        // A reactor feeds the others even while it is being upgraded.
        var left = ship.Rooms.Where(static room => room is
        {
            RoomStatus: RoomStatus.Normal or RoomStatus.Upgrading,
            RoomType: RoomType.Reactor
        }).Sum(static room => room.MaxPowerGeneratable / Hundredths);
        int taken;
        do
        {
            taken = 0;
            foreach (var room in rooms)
            {
                var wanted = Math.Min(Wanted(room, held[room.RoomId]), room.RoomDesign!.MaxSystemPower / Hundredths);
                var more = Math.Clamp(wanted - held[room.RoomId], 0, left);
                held[room.RoomId] += more;
                left -= more;
                taken += more;
            }
        }
        while (taken != 0);
        return held;
    }

    /// <summary>
    /// What the reactors give and what the rooms take, once all are finished and one more has been built.
    /// </summary>
    public static (int Given, int Taken) With(QVShip ship, RoomDesign another)
    {
        List<RoomDesign> all = [.. ship.Rooms.Where(static room => room.RoomStatus != RoomStatus.Inventory)
            .Select(static room => room.RoomDesign).OfType<RoomDesign>(), another];
        return (all.Where(static design => design.RoomType == RoomType.Reactor)
            .Sum(static design => design.MaxPowerGenerated / Hundredths),
            all.Where(static design => design.IsBattleRoom).Sum(static design => design.MaxSystemPower / Hundredths));
    }

    private const int Hundredths = 100;

    /// <summary>The power that a room wants, by the first of its rules that always holds.</summary>
    private static int Wanted(QVRoom room, int held)
    {
        var skipped = 0;
        foreach (var rule in room.RoomActions.OrderBy(static rule => rule.RoomActionIndex))
        {
            if (rule.ActionTypeDesign is not { ActionTypeCategory: ActionTypeCategory.SetPower } action) continue;
            if (skipped > 0) skipped--;
            else if (rule.ConditionTypeDesign is not { ConditionTypeCategory: ConditionTypeCategory.None }) continue;
            else if (action.ActionTypeKey == ActionKeys.SkipSetPower) skipped += action.ActionTypeParameterValue;
            else if (action.ActionTypeKey == ActionKeys.KeepCurrentPower) return held;
            else return action.ActionTypeParameterValue
                + (action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Relative ? held : 0);
        }
        return held;
    }
}
