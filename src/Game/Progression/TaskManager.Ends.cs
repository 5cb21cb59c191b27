using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Constructions, journeys and explorations count for tasks, but end without a call that could tell of it: the server
/// is asked then.
/// </summary>
public partial class TaskManager
{
    private const int BetweenLooks = 2;

    /// <summary>Dates come in whole seconds, and the server counts their parts, too.</summary>
    private const int ServerIsLater = 1;

    private IEnumerator<Wait> WatchEnds()
    {
        var next = DateTime.MaxValue;
        var last = SharedManager.CurrentTime();
        while (true)
        {
            var now = SharedManager.CurrentTime();
            // What has ended since the last look may be in no list any more, and its moment stays.
            var ends = Ends(now).Select(static end => end.AddSeconds(ServerIsLater)).Where(end => end > last)
                .Append(next).ToList();
            if (ends.Min() <= now) DownloadTasks(done: null);
            next = ends.Where(end => end > now).DefaultIfEmpty(DateTime.MaxValue).Min();
            last = now;
            yield return Wait.Seconds(BetweenLooks);
        }
    }

    private static IEnumerable<DateTime> Ends(DateTime now)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return [];
        var exploring = ship.ExplorationTimeRemaining(ship.DestinationStarSystemId);
        return ship.QVMainRooms.Where(static room => room.IsConstructing).Select(static room => room.ConstructionEnd)
            .Append(ship.NextStarSystemArrivalDate)
            // A star that is explored has nothing to end: it would seem to end each time anew.
            .Append(exploring > 0 ? now.AddSeconds(exploring) : DateTime.MinValue);
    }
}
