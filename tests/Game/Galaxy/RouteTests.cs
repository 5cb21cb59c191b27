namespace Quorvane.Game.Tests;

public sealed class RouteTests : ShipFixture
{
    private static void Stars(int count, int exploring = 1000)
    {
        for (var id = 1; id <= count; id++)
            DesignTables.StarSystems.Update(
                new StarSystemDesign { StarSystemId = id, ExplorationDuration = exploring });
    }

    private static void Link(int from, int to, int seconds, bool bothWays = true) =>
        DesignTables.StarSystemLinks.Update(new StarSystemLinkDesign
        {
            StarSystemLinkId = DesignTables.StarSystemLinks.All.Count + 1, FromStarSystemId = from, ToStarSystemId = to,
            TravelTime = seconds, IsTwoWay = bothWays,
        });

    private void Explored(params int[] percentages) => ship.UserStarSystems =
        [.. percentages.Select(static (percentage, at) =>
            new QVUserStarSystem { StarSystemId = at + 1, ExplorationPercentage = percentage })];

    private static string Way(IEnumerable<PathStep> way) =>
        string.Join(' ', way.Select(static step => $"{step.StarSystemId}@{step.Seconds}"));

    [Fact]
    public void The_fastest_way_counts_even_if_it_passes_more_stars()
    {
        Stars(5);
        Link(1, 2, 100);
        Link(2, 3, 100);
        Link(1, 3, 250);
        Link(3, 4, 60, bothWays: false);
        Assert.Equal("1@0 2@100 3@200", Way(GalaxyManager.FindOpenPath(1, 3)));
        Assert.Equal("1@0", Way(GalaxyManager.FindOpenPath(1, 1)));
        Assert.Equal("1@0 2@100 3@200 4@260", Way(GalaxyManager.FindOpenPath(1, 4)));
        Assert.Empty(GalaxyManager.FindOpenPath(4, 1));
        Assert.Empty(GalaxyManager.FindOpenPath(1, 5));
        Assert.Empty(GalaxyManager.FindOpenPath(1, 77));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    public void A_ring_of_links_that_take_no_time_doesnt_hang_the_search(int seconds)
    {
        Stars(4);
        Link(1, 2, seconds);
        Link(2, 3, seconds);
        Link(3, 1, seconds);
        Assert.Empty(GalaxyManager.FindOpenPath(1, 4));
        Assert.Equal("1@0 3@0", Way(GalaxyManager.FindOpenPath(1, 3)));
    }

    [Fact]
    public void A_link_opens_from_an_explored_end_to_a_star_whose_requirement_is_met()
    {
        Stars(4);
        Link(1, 2, 100);
        Link(2, 3, 100);
        Link(1, 4, 50);
        Assert.Equal(-1, GalaxyManager.GetTravelTimeFromToStarSystem(1, 2));

        Explored(100, 60);
        ship.DestinationStarSystemId = 1;
        Assert.Equal(99, GalaxyManager.GetTravelTimeFromToStarSystem(1, 2));
        Assert.Equal(-1, GalaxyManager.GetTravelTimeFromToStarSystem(1, 3));
        Explored(100, 60, 100);
        Assert.Equal(199, GalaxyManager.GetTravelTimeFromToStarSystem(1, 3));

        DesignTables.StarSystems.Update(new StarSystemDesign { StarSystemId = 4, RequirementString = "shiplevel>=9" });
        Assert.Equal(-1, GalaxyManager.GetTravelTimeFromToStarSystem(1, 4));
        Assert.Equal("1@0 4@50", Way(GalaxyManager.FindOpenPath(1, 4)));
    }

    /// <summary>Explored to 40 % when the ship came: 600 of 1000 seconds are left.</summary>
    [Theory]
    [InlineData(300, 70, 300)]
    [InlineData(-300, 10, 900)]
    [InlineData(-800, 0, 1400)]
    [InlineData(900, 100, -300)]
    public void Exploring_goes_on_while_the_ship_stays(int secondsSinceArrival, double percentage, double left)
    {
        Stars(2);
        Explored(100, 40);
        (ship.DestinationStarSystemId, ship.NextStarSystemArrivalDate) = (2, Monday.AddSeconds(-secondsSinceArrival));
        Assert.Equal(percentage, ship.ExploredPercentage(2), 6);
        Assert.Equal(left, ship.ExplorationTimeRemaining(2), 6);
        ship.DestinationStarSystemId = 1;
        Assert.Equal((40, 600, 100, 0), (ship.ExploredPercentage(2), ship.ExplorationTimeRemaining(2),
            ship.ExploredPercentage(1), ship.ExploredPercentage(7)));
    }

    [Fact]
    public void A_neighbour_opens_when_the_ships_current_star_is_explored()
    {
        Stars(2);
        Link(1, 2, 100);
        Explored(0);
        (ship.DestinationStarSystemId, ship.NextStarSystemArrivalDate) = (1, Monday.AddSeconds(-999));
        Assert.Empty(GalaxyManager.FindPath(1, 2));
        Game.Clock.SetDate(Monday.AddSeconds(1));
        Assert.Equal("1@0 2@100", Way(GalaxyManager.FindPath(1, 2)));
    }
}
