using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What a player began while the server's clock was ahead would last until that day: it begins now.</summary>
internal static class Beginnings
{
    [FallsDue]
    public static IEnumerable<Due> Ahead(Ask ask)
    {
        var ship = ask.Ship;
        if (ask.IsAhead(ship.UpdateDate) || ask.IsAhead(ship.UpgradeStartDate) || ask.IsAhead(ship.NextStarSystemArrivalDate)) yield return Now(ship, () =>
            (ship.UpdateDate, ship.UpgradeStartDate, ship.NextStarSystemArrivalDate) = (Possible(ship.UpdateDate), Possible(ship.UpgradeStartDate), Possible(ship.NextStarSystemArrivalDate)));
        foreach (var room in ship.QVMainRooms.Where(room => ask.IsAhead(room.ManufactureStartDate) || ask.IsAhead(room.ConstructionStartDate)))
            yield return Now(room, () => (room.ManufactureStartDate, room.ConstructionStartDate) = (Possible(room.ManufactureStartDate), Possible(room.ConstructionStartDate)));
        foreach (var research in ask.Researches.Where(research => ask.IsAhead(research.ResearchStartDate))) yield return Now(research, () => research.ResearchStartDate = ask.Now);
        foreach (var member in ship.QVMainCharacters.Where(member => ask.IsAhead(member.TrainingStartDate)))
            yield return Now(member, () => member.TrainingEndDate = ask.Now.AddSeconds(member.TrainingDesign?.Duration ?? 0));
        // Nobody hatches for two days.
        foreach (var member in ship.QVMainCharacters.Where(member => ask.IsAhead(member.AvailableDate.AddDays(-1)))) yield return Now(member, () => member.AvailableDate = ask.Now);
        foreach (var lent in ship.QVMainCharacters.Where(member => member.OwnerShipId == ship.ShipId && ask.IsAhead(member.DeploymentDate))) yield return Now(lent, () => lent.DeploymentDate = ask.Now);

        DateTime Possible(DateTime date) => ask.IsAhead(date) ? ask.Now : date;
        Due Now(QVObject record, Action mend) => new(ask.Now, () =>
        {
            mend();
            ask.Save(record);
        });
    }
}
