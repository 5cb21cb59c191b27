using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Restarts whatever a player began while the server's clock was ahead: it would otherwise last until that date.
/// </summary>
internal static class Beginnings
{
    /// <summary>A clock that is corrected by less changes nothing.</summary>
    private const int Minutes = 5;

    public static bool IsInFuture(Ask ask, DateTime begun) => begun > ask.Now.AddMinutes(Minutes);

    [FallsDue]
    public static IEnumerable<Due> Ahead(Ask ask)
    {
        var ship = ask.Ship;
        if (IsInFuture(ask, ship.UpdateDate) || IsInFuture(ask, ship.UpgradeStartDate))
            yield return Now(ship, () =>
            {
                ship.UpdateDate = Possible(ship.UpdateDate);
                ship.UpgradeStartDate = Possible(ship.UpgradeStartDate);
            });
        foreach (var room in ship.QVMainRooms.Where(room => IsInFuture(ask, room.ManufactureStartDate)
            || IsInFuture(ask, room.ConstructionStartDate)))
            yield return Now(room, () =>
            {
                room.ManufactureStartDate = Possible(room.ManufactureStartDate);
                room.ConstructionStartDate = Possible(room.ConstructionStartDate);
            });
        foreach (var research in ask.Researches.Where(research => IsInFuture(ask, research.ResearchStartDate)))
            yield return Now(research, () => research.ResearchStartDate = ask.Now);
        foreach (var member in ship.QVMainCharacters.Where(member => IsInFuture(ask, member.TrainingStartDate)))
            yield return Now(member,
                () => member.TrainingEndDate = ask.Now.AddSeconds(member.TrainingDesign?.Duration ?? 0));
        // A ship at rest has arrived, and no journey takes longer than
        // all links together. Later dates come from a wrong clock.
        var longest =
            Voyages.IsUnderWay(ship) ? Designs.All<StarSystemLinkDesign>().Sum(static link => link.TravelTime) : 0;
        if (IsInFuture(ask, ship.NextStarSystemArrivalDate.AddSeconds(-longest)))
            yield return Now(ship, () => ship.NextStarSystemArrivalDate = ask.Now);
        // Hatching takes less than two days. Later dates come from a wrong clock.
        foreach (var member in ship.QVMainCharacters.Where(member => ask.IsAhead(member.AvailableDate.AddDays(-1))))
            yield return Now(member, () => member.AvailableDate = ask.Now);
        // Loans end by a date of their own, but must not begin in the future.
        foreach (var lent in ship.QVMainCharacters.Where(member => member.OwnerShipId == ship.ShipId
                && ask.IsAhead(member.DeploymentDate)))
            yield return Now(lent, () => lent.DeploymentDate = ask.Now);

        DateTime Possible(DateTime begun) => IsInFuture(ask, begun) ? ask.Now : begun;
        Due Now(QVObject record, Action fix) => new(ask.Now, () =>
        {
            fix();
            ask.Save(record);
        });
    }
}
