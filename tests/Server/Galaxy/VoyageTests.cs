/*
 * Sends one ship through journeys, exploring, rushes and gifts by the game's own managers, then
 * checks what the server has recorded. xUnit builds the class anew for each test, so each has its
 * own server and captain. `server.Pass` moves time on, and the expected times allow for the
 * moments a test takes itself. A null answer means that a call was accepted.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Journeys and what they find, by the game's own calls.</summary>
public sealed class VoyageTests : IDisposable
{
    private const int Haven = 1, Rustbelt = 3, Greenhouse = 4, Slipway = 7;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public VoyageTests() => player = server.Traveler("device-of-one");
    public void Dispose() => server.Dispose();

    /// <summary>
    /// The link to Slipway takes 60 seconds. Turned round after 20, the ship has 40 left to its end
    /// and 60 back, which makes 100. The same order given again must not change that.
    /// </summary>
    [Fact]
    public void A_ship_flies_on_while_nobody_looks_and_turns_back_at_the_next_star()
    {
        Assert.Null(player.GoTo(Slipway));
        Assert.Equal(60, Left(), 10.0);
        server.Pass(TimeSpan.FromSeconds(20));
        // Back means: to the end of the link, and home from there.
        Assert.Null(player.GoTo(Haven));
        Assert.Equal(100, Left(), 10.0);
        Assert.Null(player.GoTo(Haven));
        Assert.Equal(100, Left(), 10.0);
        server.Pass(TimeSpan.FromSeconds(101));
        Assert.Equal((Haven, Haven, 0), server.As(player, static ask => (ask.Ship.DestinationStarSystemId,
            ask.Ship.FromStarSystemId, ask.Ship.UserStarSystemOf(Slipway)!.ExplorationPercentage)));
    }

    /// <summary>
    /// No star has the id 9999, so no link leads on from it. That the order is accepted shows that
    /// the ship has been given a place on the map again.
    /// </summary>
    [Fact]
    public void A_ship_at_a_star_that_no_longer_exists_comes_home()
    {
        server.As(player, static ask =>
        {
            Voyages.Rest(ask, ask.Ship, starSystemId: 9999);
            return true;
        });
        Assert.Null(player.GoTo(Rustbelt));
    }

    [Fact]
    public void Explored_stars_stay_explored_and_only_they_open_the_next_ones()
    {
        Assert.NotNull(player.GoTo(5));
        Assert.Null(player.GoTo(Rustbelt));
        // The flight takes 120 seconds. The 240 after it explore one percent in 6 seconds, which
        // makes 40; the range up to 43 leaves room for the test's own running time.
        server.Pass(TimeSpan.FromSeconds(120 + 240));
        Assert.Null(player.GoTo(Haven));
        Assert.InRange(server.As(player, static ask => ask.Ship.UserStarSystemOf(Rustbelt)!.ExplorationPercentage), 40,
            43);
        server.Pass(TimeSpan.FromSeconds(121));
        Assert.Null(player.GoTo(Rustbelt));
        // Exploring goes on from the 40 percent of the first visit: 180 seconds add 30 and make
        // 70, and the next 180 complete the 100.
        server.Pass(TimeSpan.FromSeconds(120 + 180));
        Assert.Equal(70, server.As(player, static ask => ask.Ship.ExploredPercentage(Rustbelt)), 5.0);
        server.Pass(TimeSpan.FromSeconds(180));
        Assert.Equal(100, server.As(player, static ask => ask.Ship.UserStarSystemOf(Rustbelt)!.ExplorationPercentage));
    }

    [Fact]
    public void A_rush_is_paid_once_and_a_gift_comes_once()
    {
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 500)));
        Assert.Null(player.GoTo(Greenhouse));
        var before = server.Vorazir(player);
        Assert.NotNull(Jump());
        server.Pass(TimeSpan.FromSeconds(121));
        // The ship has only just arrived, so there is no gift to collect yet.
        Assert.NotNull(Collect().Item2);
        var star =
            player.Look(static () => GalaxyManager.GetUserStarSystemByStarSystemId(Greenhouse)!.UserStarSystemId);
        // The second call finds the star explored already and is accepted all the same. `price`
        // below is what both calls cost together.
        for (var i = 0; i < 2; i++)
            Assert.Null(player.Play<QVServerMessage?>(done => GalaxyManager.Instance.SpeedUpExploring(star, done)));
        var price = before - server.Vorazir(player);
        Assert.InRange(price, 1, 20);
        var minerals = server.As(player, static ask => ask.Ship.TotalMinerals);
        for (var i = 0; i < 2; i++) Assert.Null(Collect().Item2);
        // Both calls to collect were accepted, but 500 minerals and 5 Vorazir have come once. Paid
        // twice, it would be 1000 and 10.
        Assert.Equal((minerals + 500, before - price + 5),
            (server.As(player, static ask => ask.Ship.TotalMinerals), server.Vorazir(player)));

        // Five minutes cost nothing.
        before = server.Vorazir(player);
        Assert.Null(player.GoTo(Haven));
        for (var i = 0; i < 2; i++) Assert.Null(Jump());
        // A late answer finds the ship at its star, too.
        Assert.Equal((Haven, Haven), player.Look(static () =>
            (CurrentPlayer.Instance.Ship!.FromStarSystemId, CurrentPlayer.Instance.Ship.NextStarSystemId)));
        Assert.Equal((before, Haven, false), server.As(player,
            static ask => (ask.Player.Credits, ask.Ship.DestinationStarSystemId, ask.Ship.IsTraveling)));

        (QVMissionEvent?, QVServerMessage?) Collect() => player.Play<(QVMissionEvent?, QVServerMessage?)>(done =>
            GalaxyManager.Instance.CollectExplorationReward(18004, (gift, failure) => done((gift, failure))));
    }

    [Fact]
    public void Only_staff_can_jump_to_an_unknown_star()
    {
        Assert.Null(player.GoTo(Slipway));
        Assert.NotNull(Jump());
        server.As(player, static ask =>
        {
            ask.Player.UserType = UserType.Administrator;
            ask.Save(ask.Player);
            return ask.PlayerId;
        });
        // The same journey as in the refused attempt: only the user type has changed.
        Assert.Null(Jump());
        Assert.Equal((Slipway, false),
            server.As(player, static ask => (ask.Ship.DestinationStarSystemId, ask.Ship.IsTraveling)));
    }

    private QVServerMessage? Jump() =>
        player.Play<QVServerMessage?>(done => GalaxyManager.Instance.SpeedUpTravelling(done));

    /// <summary>Seconds until the ship arrives, on which game and server agree.</summary>
    private double Left()
    {
        // The date of arrival is compared, not the time left, because the date stays the same
        // between the two readings.
        var there = server.As(player, static ask => ask.Ship.NextStarSystemArrivalDate);
        Assert.Equal(there, player.Look(static () => CurrentPlayer.Instance.Ship!.NextStarSystemArrivalDate));
        return server.As(player, ask => (there - ask.Now).TotalSeconds);
    }
}
