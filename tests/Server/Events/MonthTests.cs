using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class MonthTests : IDisposable
{
    /// <summary>What members of the best two fleets get.</summary>
    private const string First = "vorazir:200|points:120", Second = "vorazir:100|points:60";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_month_ends_once_for_everybody_even_if_nobody_plays_for_three_months()
    {
        var (leader, member, alone) =
            (server.Captain("device-of-leader"), server.Captain("device-of-member"), server.Captain("device-of-alone"));
        Join(leader, 7, 300);
        Join(member, 7, 200);
        Join(alone, 9, 100);
        var before = Balances(leader);
        server.Pass(TimeSpan.FromDays(21));                                  // 26 March: finals
        leader.LogIn();
        server.WaitForLots();
        Assert.Equal((1, 1), (Fleet(7).DivisionDesignId, Fleet(9).DivisionDesignId));
        Assert.Equal("{\"divisionDesignId\":1}", Assert.Single(Inbox(member)).Argument);
        Win(9, 50);
        Win(7, 20);
        server.Pass(TimeSpan.FromDays(7));                                   // 2 April
        leader.LogIn();
        server.WaitForLots();
        Assert.Equal((0, 20, 50), (Fleet(7).DivisionDesignId, Fleet(7).ChampionshipScore, Fleet(9).ChampionshipScore));
        Assert.Equal(["{\"divisionDesignId\":1,\"rank\":2}"],
            Inbox(member).Where(static message => message.ActivityArgument == "vorazir:100|points:60")
                .Select(static message => message.Argument));
        Assert.Equal("{\"divisionDesignId\":1,\"rank\":1}",
            Inbox(alone).Single(static message => message.ActivityArgument == "vorazir:200|points:120").Argument);
        var after = Balances(leader);
        Assert.InRange(after.Credits - before.Credits, 100, 200);
        Assert.Equal(after.Points - before.Points, after.Championship);

        // Nobody plays for three months: those pay nobody, except April, in which one player has looked in.
        server.Pass(TimeSpan.FromDays(92));                                  // 3 July
        alone.LogIn();
        server.WaitForLots();
        Assert.Equal((1, 1), (Places(alone, 1), Places(alone, 22001)));
        Assert.Equal((1, 2), (Places(leader, 1), Places(leader, 22001)));
        // Players who weren't told in time aren't told of a tournament that is over.
        Assert.Single(Inbox(alone), static message => message.ActivityType == ActivityType.AllianceQualified);

        int Places(TestPlayer player, int division) =>
            Inbox(player).Count(message => message.ActivityType == ActivityType.Reward
                && message.Argument.Contains($"\"divisionDesignId\":{division},", StringComparison.Ordinal));
    }

    /// <summary>
    /// The world's captains rise and fall, and get their points. Each
    /// year's ranking begins with what December's tournament has brought.
    /// </summary>
    [Fact]
    public void Nobody_is_alone_in_the_rankings()
    {
        var player = server.Captain("device-of-player");
        Join(player, 7, 300);
        var before = Ranking("ListUsersByRanking").ToDictionary(static user => user.Id, static user => user.Trophy);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Contains(Ranking("ListUsersByRanking"), user => before[user.Id] != user.Trophy);
        Pay(27);                                                             // 2 April
        var spring = Ranking("ListUsersByChampionshipScoreRanking");
        Assert.Equal(60, spring[0].ChampionshipScore);
        Assert.DoesNotContain(spring, static user => user.ChampionshipScore == 0);
        server.As(player, static ask =>
        {
            var fleet = Fleets.Find(ask.World, 7)!;
            fleet.ChampionshipScore = 50;
            Fleets.Keep(ask, fleet);
            return 0;
        });
        Pay(260);                                                            // 18 December
        player.LogIn();
        var total = Balances(player).Championship;
        Pay(20);                                                             // 7 January
        var december = Balances(player).Championship - total;
        Assert.Equal((december, december > 0), (Ranking("ListUsersByChampionshipScoreRanking")
            .Single(user => user.Id == player.Id).ChampionshipScore, true));
        var fleets = Listed<QVAlliance>("/AllianceService/ListAlliancesByChampionshipScoreRanking", "Alliance");
        Assert.Equal((1, 0),
            (fleets[0].Ranking, fleets.Single(static fleet => fleet.AllianceId == 7).ChampionshipScore));
        Assert.Equal(50, Fleet(7).ChampionshipScore);

        void Pay(int days)
        {
            server.Pass(TimeSpan.FromDays(days));
            player.LogIn();
            server.WaitForLots();
        }

        List<QVUser> Ranking(string name) => Listed<QVUser>($"/LadderService/{name}", "User");
        List<T> Listed<T>(string action, string element) where T : QVObject =>
            [.. XElement.Parse(player.Ask(action, ("from", 1), ("to", 100)).Text).Descendants(element)
                .Select(static record => QVObject.Deserialize<T>(record.ToString()))];
    }

    [Fact]
    public void Points_from_November_count_for_the_old_year_even_if_the_player_returns_in_the_new_one()
    {
        var player = server.Captain("device-of-player");
        Join(player, 7, 300);
        server.Pass(TimeSpan.FromDays(260));                                 // 20 November
        player.LogIn();
        server.WaitForLots();
        var before = Balances(player).Championship;
        server.Pass(TimeSpan.FromDays(50));                                  // 9 January
        player.LogIn();
        server.WaitForLots();
        var total = Balances(player).Championship;
        Assert.True(total > before);
        Assert.Equal(total, server.As(player, ask => ask.World.ScoreAtNewYear(player.Id)));
        // December's tournament is over, too.
        Assert.DoesNotContain(Inbox(player), static message => message.ActivityType == ActivityType.AllianceQualified);
    }

    [Fact]
    public void A_clock_that_was_slow_doesnt_pay_for_a_month_twice()
    {
        var (player, absent) = (server.Captain("device-of-player"), server.Captain("device-of-absent"));
        server.Pass(TimeSpan.FromDays(30));
        player.LogIn();
        server.WaitForLots();
        var before = (Balances(player), Balances(absent));
        server.Restart(TestServer.Noon.AddDays(-2000));
        absent.Ask("/UserService/GetCurrentUser");
        server.Restart(TestServer.Noon.AddDays(31));
        player.LogIn();
        server.WaitForLots();
        Assert.Equal(before, (Balances(player), Balances(absent)));
        Assert.Contains("The date is 2020-09-12, set by --now, 2030 days before", server.Log, StringComparison.Ordinal);
    }

    [Fact]
    public void A_month_whose_end_failed_still_pays_players_who_have_played_on()
    {
        var player = server.Captain("device-of-player");
        var end = new DateTime(2026, 4, 1, 0, 0, 0, DateTimeKind.Utc);
        var before = Balances(player);
        server.As(player, ask =>
        {
            ask.World.PutOff(new World.Reminder("Month", 0, end), end.AddDays(1));
            return 0;
        });
        server.Pass(end.AddHours(12) - TestServer.Noon);
        player.LogIn();
        Assert.Equal(before, Balances(player));
        server.Pass(TimeSpan.FromDays(1));
        player.LogIn();
        server.WaitForLots();
        Assert.True(Balances(player).Championship > before.Championship);
    }

    /// <summary>The world's own fleets win stars, too, and a fleet's prize is for those who have won some.</summary>
    /// <param name="days">A late end pays all members: by then the stars of whoever has played on are gone.</param>
    [Theory]
    [InlineData(0.55, false)]
    [InlineData(2, true)]
    public void A_fleets_prize_is_contested_and_only_for_members_who_have_fought(double days, bool isForAll)
    {
        var (fighter, idle, applicant) = (server.Captain("device-of-fighter"), server.Captain("device-of-idle"),
            server.Captain("device-of-applicant"));
        Join(fighter, 7, 300);
        Join(idle, 7, 200);
        Join(applicant, 7, 100, AllianceMembership.Candidate);
        fighter.Ask("/AllianceService/SearchAlliances");                     // wakes the captains' fleets
        server.Pass(TimeSpan.FromDays(21));
        fighter.LogIn();
        server.WaitForLots();
        Win(7, 500);
        server.As(fighter, static ask =>
        {
            var fleet = Fleets.Find(ask.World, 7)!;
            (fleet.MinScoreContribution, ask.Player.AllianceScore) = (5, 500);
            Fleets.Keep(ask, fleet);
            ask.Save(ask.Player);
            return 0;
        });
        server.Pass(TimeSpan.FromDays(5));                                   // 31 March, the last day
        Assert.Contains(server.As(fighter, static ask => ask.World.Every<QVAlliance>()),
            static fleet => fleet.AllianceId != 7 && fleet.Score > 0);
        server.Pass(TimeSpan.FromDays(days));
        fighter.LogIn();
        server.WaitForLots();
        Assert.Contains(Inbox(fighter), static message => message.ActivityArgument == "vorazir:200|points:120");
        Assert.Equal((isForAll, false), (HasPrize(idle), HasPrize(applicant)));
        Assert.Equal(!isForAll, server.As(idle, static ask => ask.World.All<QVMessage>(ask.PlayerId))
            .Exists(static letter => letter.MessageString.EndsWith("(at least 5).", StringComparison.Ordinal)));

        bool HasPrize(TestPlayer player) => Inbox(player)
            .Exists(static message => message.Argument.Contains("\"divisionDesignId\":1,", StringComparison.Ordinal));
    }

    /// <summary>Nobody takes the prize from others in the last minutes, nor before by asking for more.</summary>
    /// <param name="elsewhere">
    /// The stars that were then won for another fleet; null for a player who hasn't joined one.
    /// </param>
    [Theory]
    [InlineData(20, "kicked", null, First)]
    [InlineData(4, "kicked", null, "")]
    [InlineData(20, "leaves", null, "")]
    [InlineData(20, "leaves", 30, "")]
    [InlineData(20, "kicked", 0, First)]
    [InlineData(20, "kicked", 10, First)]
    [InlineData(20, "kicked", 30, First)]
    [InlineData(4, "kicked", 1, Second)]
    [InlineData(20, "kicked, and comes back", null, First)]
    [InlineData(20, "kicked, and has won too few elsewhere", 30, Second)]
    [InlineData(20, "asked for more, and kicked", null, First)]
    public void A_kicked_member_keeps_the_prize_that_was_earned(int stars, string way, int? elsewhere, string prize)
    {
        var (admiral, mate) = (server.Captain("device-of-admiral"), server.Captain("device-of-mate"));
        Join(admiral, 7, 300);
        Join(mate, 7, 200);
        server.Pass(TimeSpan.FromDays(21));
        admiral.LogIn();
        server.WaitForLots();
        var (left, asksForMore) = (TournamentManager.EndOf(TestServer.Noon) - TestServer.Noon - TimeSpan.FromDays(21),
            way.StartsWith("asked", StringComparison.Ordinal));
        if (!asksForMore) server.Pass(left - TimeSpan.FromMinutes(3));
        server.As(mate, ask =>
        {
            var fleet = ask.Fleet;
            (fleet.Score, fleet.MinScoreContribution, ask.Player.AllianceScore) = (stars, 5, stars);
            if (asksForMore) fleet.MinScoreContribution = StarBattles.MinStarsForPrize(fleet, 1000);
            Fleets.Keep(ask, fleet);
            Fleets.Leave(way == "leaves" ? ask : ask.Of(admiral.Id), ask.Player, "{0} has been kicked");
            if (way.EndsWith("back", StringComparison.Ordinal))
                Fleets.SetFleet(ask, ask.Player, Fleets.Find(ask.World, fleet.AllianceId), AllianceMembership.Ensign);
            if (elsewhere is not { } more) return 0;
            var other = new QVAlliance
            {
                AllianceId = 9, AllianceName = "Fleet 9", DivisionDesignId = 1, Score = more,
                MinScoreContribution = way.Contains("too few", StringComparison.Ordinal) ? more + 1 : 0,
            };
            Fleets.Keep(ask, other);
            Fleets.SetFleet(ask, ask.Player, other, AllianceMembership.Ensign);
            ask.Player.AllianceScore = more;
            ask.Save(ask.Player);
            return 0;
        });
        server.Pass(asksForMore ? left : TimeSpan.FromMinutes(5));
        mate.LogIn();
        server.WaitForLots();
        Assert.Equal(prize, string.Join(' ', Inbox(mate)
            .Where(static message => message.Argument.Contains("\"divisionDesignId\":1,", StringComparison.Ordinal))
            .Select(static message => message.ActivityArgument)));
    }

    /// <summary>A star battle is one of the day's three, and brings the fleet stars.</summary>
    [Fact]
    public void In_the_finals_fleets_fight_for_stars()
    {
        var (player, rival) = (server.Captain("device-of-player"), server.Captain("device-of-rival"));
        Join(player, 7, 30);
        Join(rival, 9, 20);
        Assert.NotEqual("", Search(player).Message);
        server.Pass(TimeSpan.FromDays(22));
        for (var i = 0; i < 3; i++)
        {
            var battle = player.Offer(isTournament: true);
            Assert.Equal((true, 5), (battle.IsStarBattle, battle.AttackerWinScoreResult));
            // One of the nearest comes, however strong others of the division are.
            Assert.InRange(server.As(player, ask => ask.World.User(battle.DefendingUserId)!.Trophy), 0, 400);
            player.Accept(battle.BattleId);
            player.Finish(battle, OutcomeType.DefenderWon);
            server.As(player, ask =>
            {
                (ask.Ship.Hp, ask.Ship.UpdateDate, ask.Ship.ImmunityDate) = (ask.Ship.MaxHp / 100, ask.Now, ask.Now);
                ask.Save(ask.Ship);
                return 0;
            });
            var won = server.As(player,
                ask => ask.World.Find<QVBattle>(World.Shared, battle.BattleId)!.OutcomeType == OutcomeType.AttackerWon);
            Assert.Equal(Fleet(7).Score, server.As(player, static ask => ask.Player.AllianceScore));
            if (won) Assert.True(Fleet(7).Score > 0);
        }
        Assert.NotEqual("", Search(player).Message);
    }

    [Fact]
    public void A_battle_for_stars_is_never_against_a_friend()
    {
        var (player, friend) = (server.Captain("device-of-player"), server.Captain("device-of-friend"));
        Join(player, 7, 30);
        Join(friend, 9, 20);
        server.Pass(TimeSpan.FromDays(22));
        Assert.Equal(friend.Id, player.Offer(isTournament: true).DefendingUserId);
        Assert.Equal("", player.Ask("/UserService/AddFriend2", ("friendUserId", friend.Id)).Message);
        Assert.Equal("", friend.Ask("/UserService/AcceptFriendRequest", ("friendUserId", player.Id)).Message);
        Assert.DoesNotContain(friend.Id,
            Enumerable.Range(0, 6).Select(_ => player.Offer(isTournament: true).DefendingUserId));
    }

    /// <summary>The battle's stars would come too late.</summary>
    [Theory]
    [InlineData(4, "")]
    [InlineData(2, "The tournament ends too soon for another battle.")]
    public void No_star_battle_begins_that_would_outlast_the_month(int minutesLeft, string refusal)
    {
        var player = server.Captain("device-of-player");
        Join(player, 7, 30);
        server.Pass(TournamentManager.EndOf(TestServer.Noon) - TestServer.Noon - TimeSpan.FromMinutes(minutesLeft));
        Assert.Equal(refusal, Search(player).Message);
    }

    /// <summary>A pool without the day's limit doubles the stars of battles while it lasts.</summary>
    [Fact]
    public void A_pool_of_bonus_stars_is_filled_for_the_finals_and_used_up()
    {
        var player = server.Captain("device-of-player");
        Join(player, 7, 30);
        server.As(player,
            static ask => (ask.World.Designs.Settings.Flags, ask.World.Designs.Settings.TournamentBonusScore) =
                (ask.World.Designs.Settings.Flags & ~(long)SettingFlags.NewTournamentChanges, 7));
        server.Pass(TimeSpan.FromDays(22));
        player.LogIn();
        server.WaitForLots();
        Assert.Equal((2, 10), Win());
        Assert.Equal((0, 17), Win());
        Assert.Equal((0, 22), Win());

        (int, int) Win() => server.As(player, static ask =>
        {
            StarBattles.Award(ask, Fleets.Find(ask.World, 7)!, 5);
            Assert.Equal(ask.Player.AllianceScore, Fleets.Find(ask.World, 7)!.Score);
            return (ask.Player.TournamentBonusScore, ask.Player.AllianceScore);
        });
    }

    private void Win(int fleet, int stars) => server.As(server.Player("device-of-looker"), ask =>
    {
        var record = Fleets.Find(ask.World, fleet)!;
        record.Score = stars;
        Fleets.Keep(ask, record);
        return 0;
    });

    private static TestPlayer.Answer Search(TestPlayer player) => player.Ask("/BattleService/CreateStarBattle5",
        static call => call.With("clientHp", 600).Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post());

    private void Join(TestPlayer player, int fleet, int trophies,
        AllianceMembership rank = AllianceMembership.Ensign) => server.As(player, ask =>
    {
        (ask.Player.AllianceId, ask.Player.AllianceMembership, ask.Player.Trophy) = (fleet, rank, trophies);
        ask.Save(ask.Player);
        Fleets.Keep(ask, new QVAlliance { AllianceId = fleet, AllianceName = "Fleet " + fleet });
        return 0;
    });

    private QVAlliance Fleet(int id) =>
        server.As(server.Player("device-of-looker"), ask => Fleets.Find(ask.World, id)!);

    private (int Credits, int Points, int Championship) Balances(TestPlayer player) => server.As(player,
        static ask => (ask.Player.Credits, ask.Player.TournamentRewardPoints, ask.Player.ChampionshipScore));
    private List<QVMessage> Inbox(TestPlayer player) =>
        server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId))
            .FindAll(static message => message.MessageType == MessageType.Tournament);
}
