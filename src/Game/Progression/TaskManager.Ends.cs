using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Constructions, journeys and explorations count for tasks, but end without a call that could report it, so the server
/// is asked then.
/// </summary>
public partial class TaskManager
{
    private const int CheckInterval = 2;

    /// <summary>Dates come in whole seconds, but the server counts fractions, too.</summary>
    private const int RoundingMargin = 1;

    private IEnumerator<Wait> WatchEnds()
    {
        var next = DateTime.MaxValue;
        var last = SharedManager.CurrentTime();
        while (true)
        {
            var now = SharedManager.CurrentTime();
            // What has ended since the last check may no longer be in any list, so its moment is kept.
            var ends = Ends(now).Select(static end => end.AddSeconds(RoundingMargin)).Where(end => end > last)
                .Append(next).ToList();
            if (ends.Min() <= now) DownloadTasks(done: null);
            next = ends.Where(end => end > now).DefaultIfEmpty(DateTime.MaxValue).Min();
            last = now;
            yield return Wait.Seconds(CheckInterval);
        }
    }

    private static IEnumerable<DateTime> Ends(DateTime now)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return [];
        var exploring = ship.ExplorationTimeRemaining(ship.DestinationStarSystemId);
        return ship.QVMainRooms.Where(static room => room.IsConstructing).Select(static room => room.ConstructionEnd)
            .Append(ship.NextStarSystemArrivalDate)
            // An explored star has nothing left to end: it would seem to end again each time.
            .Append(exploring > 0 ? now.AddSeconds(exploring) : DateTime.MinValue);
    }
}
