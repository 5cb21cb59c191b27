using System.Collections.Concurrent;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class ReminderTests : IDisposable
{
    private readonly TestServer server = new();

    static ReminderTests() => Reminders.Add(typeof(Sample));

    public ReminderTests() => Sample.Done.Clear();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Due_reminders_are_handled_in_order_before_the_next_call()
    {
        var player = server.Captain("reminders");
        Set(player, "Note", (1, 3), (2, 2), (3, 1), (4, 50));
        Set(player, "Note", (1, 4));
        server.Restart();
        server.Pass(TimeSpan.FromHours(10));
        var seen = server.As(player, static _ => string.Join(' ', Sample.Done));
        Assert.Equal("3 2 1", seen);
        server.Pass(TimeSpan.FromDays(10));
        Assert.Equal("3 2 1 4", server.As(player, static _ => string.Join(' ', Sample.Done)));
    }

    [Fact]
    public void A_reminder_that_fails_leaves_nothing_behind_and_returns_a_day_later()
    {
        var player = server.Captain("reminders");
        Set(player, "Fail", (player.Id, 1));
        Set(player, "Note", (1, 2));
        server.Pass(TimeSpan.FromHours(3));
        Assert.Equal("1", server.As(player, static _ => string.Join(' ', Sample.Done)));
        Assert.NotEqual("Renamed", server.As(player, static ask => ask.Player.Name));
        Assert.Contains("The reminder \"SampleFail\"", server.Log, StringComparison.Ordinal);
        server.ForgetErrors();
        Sample.Done.Enqueue(0);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal("Renamed", server.As(player, static ask => ask.Player.Name));
    }

    [Fact]
    public void Pieces_of_long_work_let_calls_pass()
    {
        var player = server.Captain("reminders");
        Set(player, "Piece", [.. Enumerable.Range(1, 40).Select(static id => (id, 1))]);
        server.Pass(TimeSpan.FromHours(2));
        var (first, done) = (server.As(player, static _ => Sample.Done.Count), 0);
        Assert.InRange(first, 0, 10);
        for (var tries = 0; done < 40 && tries < 500; tries++) done = server.As(player, static _ => Sample.Done.Count);
        Assert.Equal(Enumerable.Range(1, 40), Sample.Done);
    }

    /// <summary>Nothing waits until the wrong date comes.</summary>
    [Fact]
    public void A_clock_that_was_ahead_stops_nothing()
    {
        const int trader = 1;
        var player = server.Traveler("reminders");
        (int Tasks, int Begun, int Traders, int Offers, DateTime Last) See()
        {
            var store = server.Store;
            return server.As(player, ask =>
            {
                MarketCaptains.Open(ask);
                _ = ask.Ship;
                return (ask.Tasks.Count(TaskProgressions.IsDaily),
                    ask.Tasks.Count(task => task.BeginDate <= ask.Now),
                    Markers.RenewAndList(ask).Count(static marker => marker.StarSystemMarkerGeneratorId == trader),
                    ask.World.All<Offer>(Market.Owner(ask)).Count(offer => offer.StatusDate <= ask.Now),
                    new DateTime(store.First<long>(
                        "select max(date) from reminders where kind in ('Vote', 'Month', 'Finals', 'CaptainSells')")));
            });
        }
        var before = See();
        server.Pass(TimeSpan.FromDays(400));
        See();
        server.Restart();
        Assert.Equal(before, See());
    }

    /// <summary>Anything that lasted until that day would hold up everybody who plays before it.</summary>
    [Fact]
    public void Work_that_began_while_the_clock_was_ahead_begins_now()
    {
        var player = server.Traveler("beginnings");
        server.Pass(TimeSpan.FromDays(400));
        server.As(player, ask =>
        {
            var (ship, room) = (ask.Ship, ask.Ship.QVMainRooms[0]);
            (ship.UpdateDate, ship.NextStarSystemArrivalDate, room.ManufactureStartDate, room.ConstructionStartDate) =
                (ask.Now, ask.Now, ask.Now, ask.Now);
            ask.Save(ship);
            ask.Save(room);
            var member = ship.QVMainCharacters[0];
            (member.AvailableDate, member.DeploymentDate, ask.Player.AllianceJoinDate) =
                (ask.Now.AddHours(8), ask.Now, ask.Now);
            ask.Save(member);
            ask.Save(ask.Player);
            return 0;
        });
        server.Restart();
        server.As(player, ask =>
        {
            Voyages.CheckShipIsAt(ask, ask.Ship.DestinationStarSystemId);
            // The clock starts again, and on a busy machine the ship was made some seconds after its first start.
            Assert.DoesNotContain(ask.Ship.QVMainRooms.SelectMany(static room =>
                    new[] { room.ManufactureStartDate, room.ConstructionStartDate }).Concat([
                        ask.Ship.UpdateDate, ask.Ship.QVMainCharacters[0].AvailableDate,
                        ask.Ship.QVMainCharacters[0].DeploymentDate, ask.Player.AllianceJoinDate
                    ]),
                date => date > ask.Now.AddMinutes(1));
            return 0;
        });
    }

    /// <summary>Otherwise it would last for weeks.</summary>
    [Fact]
    public void Anything_locked_while_the_clock_was_ahead_opens_at_once_or_within_a_day()
    {
        const string email = "anna@example.org", password = "correct horse";
        var (player, mate) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        PlayerTests.Register(player, email, password);
        var fleet = player.Ask("/TestService/Fleet", ("rank", AllianceMembership.Commander)).User.AllianceId;
        mate.Ask("/TestService/Fleet", ("rank", AllianceMembership.Commander), ("allianceId", fleet));
        server.Pass(TimeSpan.FromDays(40));
        for (var i = 0; i < 5; i++) PlayerTests.Authorize(mate, email, "a guess");
        player.LogIn(aboard: true);
        player.LogIn();
        var lent = server.As(player, ask =>
        {
            Market.List(ask, ask.Player, new QVResourceGroup(CurrencyType.Item, 5, 376),
                new QVResourceGroup(CurrencyType.Vorazir, 9), ask.Now);
            var member = Crews.Add(ask, DesignTables.CharacterDesigns.All[0]);
            Loans.Keep(ask, new Loan
            {
                LoanId = member.CharacterId, FleetId = fleet, LenderId = ask.PlayerId, EndDate = ask.Now + Loans.Day
            });
            ask.World.Hold(ask.PlayerId, Keys.Helm, $"{Starbases.IdOf(ask, fleet)}");
            (ask.Player.BlockAuthAttemptsUntilDate, ask.Player.EngagementCooldownEndDate) =
                (ask.Now.AddMinutes(5), ask.Now.AddHours(3));
            ask.Save(ask.Player);
            return member.CharacterId;
        });
        var recruit = server.Captain("device-of-three");
        server.Restart();
        Assert.True(server.As(recruit, static ask =>
        {
            ask.Player.Trophy = 500;
            return Market.IsTrusted(ask, ask.Player);
        }));
        Assert.Equal("", PlayerTests.Authorize(player, email, password).Message);
        Assert.Equal("", mate.LogIn(aboard: true).Message);
        server.As(player, static ask =>
        {
            Assert.All([ask.Player.BlockAuthAttemptsUntilDate, ask.Player.EngagementCooldownEndDate],
                date => Assert.InRange(date, default, ask.Now));
            return 0;
        });
        server.Pass(TimeSpan.FromHours(25));
        player.LogIn();
        server.As(player, ask =>
        {
            Assert.Empty(Market.OfSeller(ask, ask.PlayerId));
            Assert.Empty(Loans.Of(ask, fleet));
            Assert.Equal(2, ask.World.All<QVMessage>(ask.PlayerId).Count(static letter =>
                letter.ActivityArgument == "item:376x5"
                || letter.MessageString.Contains("is back from the fleet", StringComparison.Ordinal)));
            return 0;
        });
    }

    /// <summary>Two systems on one machine may differ by the hours of its time zone.</summary>
    [Fact]
    public void A_clock_some_hours_ahead_delays_no_work_and_hatches_no_egg_early()
    {
        var player = server.Traveler("beginnings");
        server.Pass(TimeSpan.FromHours(8));
        var hatches = server.As(player, static ask =>
        {
            var (ship, room, member) = (ask.Ship, ask.Ship.QVMainRooms[0], ask.Ship.QVMainCharacters[0]);
            (ship.UpdateDate, ask.Player.LastBoostDate, ask.Player.AllianceJoinDate) = (ask.Now, ask.Now, ask.Now);
            (room.ManufactureStartDate, room.ConstructionStartDate) = (ask.Now, ask.Now.AddHours(-8).AddMinutes(2));
            (member.TrainingDesignId, member.TrainingEndDate, member.AvailableDate) =
                (1, ask.Now.AddSeconds(Designs.Find<TrainingDesign>(1)!.Duration), ask.Now.AddHours(30));
            foreach (var record in (QVObject[])[ship, room, member, ask.Player, new QVResearch
                {
                    ResearchDesignId = 1, ShipId = ship.ShipId, ResearchStartDate = ask.Now,
                    ResearchState = ResearchState.Researching
                }])
                ask.Save(record);
            return member.AvailableDate;
        });
        server.Restart();
        server.As(player, ask =>
        {
            var (ship, room, member) = (ask.Ship, ask.Ship.QVMainRooms[0], ask.Ship.QVMainCharacters[0]);
            Assert.All([
                ship.UpdateDate, room.ManufactureStartDate, member.TrainingStartDate,
                ask.Researches.Single().ResearchStartDate, ask.Player.LastBoostDate, ask.Player.AllianceJoinDate
            ], date => Assert.InRange(date, ask.Now.AddSeconds(-5), ask.Now.AddSeconds(1)));
            // A clock that is set right by a little takes nothing back.
            Assert.InRange(room.ConstructionStartDate, ask.Now.AddMinutes(1), ask.Now.AddMinutes(3));
            Assert.Equal(hatches, member.AvailableDate);
            return 0;
        });
    }

    [Fact]
    public void Ore_found_while_the_clock_was_hours_ahead_is_mined_on_time()
    {
        static double Longest(Ask ask) => Markers.RenewAndList(ask)
            .Where(static marker => marker.MarkerType == MarkerType.Mining)
            .Max(marker => (marker.CompletionDate - ask.Now).TotalSeconds - marker.CompletionOriginalValue);
        server.Pass(TimeSpan.FromHours(8));
        var player = server.Traveler("beginnings");
        server.As(player, Longest);
        server.Restart();
        Assert.InRange(server.As(player, Longest), -5, 1);
    }

    /// <summary>On the way nothing can be done at a star, nor is it explored.</summary>
    [Theory]
    [InlineData(false, 0, true)]
    [InlineData(true, 0, true)]
    [InlineData(true, -7, false)]
    public void A_ship_that_arrived_while_the_clock_was_ahead_stays_and_one_on_its_way_flies_on(bool isUnderWay,
        int hours, bool isThere)
    {
        var player = server.Traveler("beginnings");
        server.Pass(TimeSpan.FromHours(8));
        server.As(player, ask =>
        {
            if (isUnderWay) ask.Ship.OriginStarSystemId++;
            ask.Ship.NextStarSystemArrivalDate = ask.Now.AddHours(hours);
            ask.Save(ask.Ship);
            return 0;
        });
        server.Restart();
        Assert.Equal(isThere, server.As(player, static ask => !ask.Ship.IsTraveling));
    }

    private void Set(TestPlayer player, string kind, params (int Id, int Hours)[] all) => server.As(player, ask =>
    {
        foreach (var (id, hours) in all) ask.World.Remind(ask.Now.AddHours(hours), "Sample" + kind, id);
        return 0;
    });

    private static class Sample
    {
        public static readonly ConcurrentQueue<int> Done = [];

        [Reminder("SampleNote")] private static void Note(Ask ask, int id) => Done.Enqueue(id);

        [Reminder("SamplePiece", CanWait = true)]
        private static void Piece(Ask ask, int id)
        {
            Done.Enqueue(id);
            Thread.Sleep(5);
        }

        /// <summary>Fails for as long as nothing but one note is there.</summary>
        [Reminder("SampleFail")]
        private static void Fail(Ask ask, int id)
        {
            var user = ask.World.User(id)!;
            user.Name = "Renamed";
            ask.World.Save(id, user);
            if (!Done.Contains(0)) throw new InvalidOperationException("Not today.");
        }
    }
}
