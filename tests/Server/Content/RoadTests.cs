using Quorvane.Checks;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>Plays by what the screens offer. "./bench road" plays four weeks and reports more.</summary>
public sealed class RoadTests
{
    private const int SecondShip = 2, MaxWait = 120;

    [Fact]
    public void Every_first_ship_leads_to_the_second_within_half_an_hour_and_never_bores()
    {
        List<ShipDesign> starts;
        using (new BattleSession(AppFiles.Folder("content"))) starts = [.. Fleet.FirstShips];
        Assert.Equal(3, starts.Count);
        Parts.Run(starts.Count, start =>
        {
            using var road = new Road(starts[start]);
            road.PlayTo(SecondShip, days: 1);
            Assert.Empty(road.Faults);
            Assert.InRange(road.Diary.Levels[SecondShip].Played, 0, 30 * 60);
            Assert.Empty(road.Diary.Waits(MaxWait).Select(road.Diary.Line));
        });
    }
}
