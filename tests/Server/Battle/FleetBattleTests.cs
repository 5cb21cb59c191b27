using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Battles between fleets.</summary>
public sealed class FleetBattleTests : IDisposable
{
    private const int Own = 11, Foreign = 12, Star = 7;

    private readonly TestServer server = new();
    private readonly TestPlayer strong, weak;

    public FleetBattleTests()
    {
        (strong, weak) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.Arm(strong);
        server.Disarm(weak);
        Join(strong, Own);
        Join(weak, Foreign);
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void An_engagement_is_joined_fought_and_counted()
    {
        var id = server.As(strong, static ask =>
        {
            var engagement = new Engagement
            {
                EngagementType = EngagementType.Invasion, StarSystemId = Star, StartDate = ask.Now,
                EndDate = ask.Now.AddHours(1), AttackingAllianceId = Own, DefendingAllianceId = Foreign,
                AttackingEngagementGroup = new EngagementGroup { EngagementGroupId = 1, PowerLimit = 1 },
                DefendingEngagementGroup = new EngagementGroup { EngagementGroupId = 2, UserLimit = 1 },
            };
            var settings = ask.World.Designs.Settings;
            (settings.EngagementInvasionDuration, settings.InvasionJoinPeriodModifier) = (3600, 0.5);
            ask.World.Save(World.Shared, engagement);
            return engagement.EngagementId;
        });
        Assert.Equal("You are not eligible to join this engagement!", Ask(strong, EngagementSide.Defender).Message);
        Join(strong, Own, AllianceMembership.Candidate);
        Assert.Equal("You are not eligible to join this engagement!", Ask(strong, EngagementSide.Attacker).Message);
        Join(strong, Own);
        var attacker =
            Ask(strong, EngagementSide.Attacker).Engagement!.AttackingEngagementGroup!.EngagementGroupUsers!.Single();
        Assert.Single(Ask(strong, EngagementSide.Attacker).Engagement!.AttackingEngagementGroup!.EngagementGroupUsers!);
        var defender =
            Ask(weak, EngagementSide.Defender).Engagement!.DefendingEngagementGroup!.EngagementGroupUsers!.Single();

        Assert.Equal("This isn't yours.", Fight(weak, attacker, defender));
        Assert.Equal("This opponent is gone.", Fight(strong, attacker, attacker));
        Assert.Equal("CreateBattle Success", Fight(strong, attacker, defender));
        var battle = strong.Look(static () => BattleManager.Instance.currentBattle!);
        // The points of a victory.
        Assert.Equal(defender.PowerScore, strong.Look(() => battle.DefendingQVShip!.PowerScore));
        Assert.Equal("", strong.Finish(battle, OutcomeType.AttackerWon).Message);

        // Neither ship is harmed at home, and no trophies change hands.
        Assert.Equal((0, 0),
            (server.As(strong, static ask => ask.Player.Trophy), server.As(weak, static ask => ask.Player.Trophy)));
        var now = Get();
        attacker = now.GetEngagementGroupUserByUserId(strong.Id)!;
        defender = now.GetEngagementGroupUserByUserId(weak.Id)!;
        Assert.Equal((1, defender.PowerScore, 1), (attacker.AttacksUsed, attacker.Score, defender.LivesUsed));
        var log = weak.Play<List<QVBattle>>(done => BattleManager.Instance.GetEngagementBattlesForEngagement(id, 25, 0,
            (_, battles) => done(battles)));
        Assert.Equal((battle.BattleId, OutcomeType.AttackerWon), (log.Single().BattleId, log[0].OutcomeType));

        server.Pass(TimeSpan.FromHours(2));
        Assert.Equal(OutcomeType.AttackerWon, Get().OutcomeType);
        Assert.Equal("This engagement is over.", Fight(strong, attacker, defender));

        (Engagement? Engagement, string? Message) Ask(TestPlayer player, EngagementSide side) =>
            player.Play<(Engagement?, string?)>(done => BattleManager.Instance.JoinEngagement(id, side,
                (engagement, failure) => done((engagement, failure?.Message))));
        Engagement Get() => weak.Play<Engagement>(done => BattleManager.Instance.GetEngagement(id,
            (engagement, _) => done(engagement!)));
        string Fight(TestPlayer player, EngagementGroupUser self, EngagementGroupUser target) => Message(player, done =>
            BattleManager.Instance.CreateEngagementBattle(id, self.EngagementGroupUserId, target.EngagementGroupUserId,
                done));
    }

    [Fact]
    public void A_raid_meets_the_starbase()
    {
        Assert.Equal("This fleet has no starbase.", Raid(Foreign));
        var home = server.Captain("device-of-three");
        var before = Station(home, Own);
        Station(weak, Foreign);
        Assert.Equal("You can't attack your own fleet.", Raid(Own));
        Assert.Equal("CreateRaidBattle Success", Raid(Foreign));
        var offered = strong.Look(static () => BattleManager.Instance.currentBattle!);
        Assert.Equal((weak.Id, BattleType.Raid, 200, 500), (offered.DefendingUserId, offered.BattleType,
            offered.AttackerWinSupplyResult, offered.AttackerWinMineralsResult));
        var minerals = server.As(strong, static ask => ask.Ship.TotalMinerals);
        server.As(strong, static ask =>
            ask.Give(new QVResourceGroup(CurrencyType.Gas, ask.Ship.GasCapacity - ask.Ship.TotalGas - 1)));
        Assert.Equal("",
            strong.Finish(strong.Accept(strong.Look(static () => BattleManager.Instance.currentBattle!.BattleId)),
                OutcomeType.AttackerWon).Message);
        Assert.Equal(OutcomeType.AttackerWon, weak.BattleLog().Single().OutcomeType);
        Assert.Equal((offered.AttackerWinMineralsResult, 1),
            (strong.BattleLog().Single().AttackerWinMineralsResult, strong.BattleLog().Single().AttackerWinGasResult));
        Assert.Equal(before + 200, server.As(home, static ask => ask.Player.Credits));
        Assert.Equal(minerals + offered.AttackerWinMineralsResult,
            server.As(strong, static ask => ask.Ship.TotalMinerals));
    }

    /// <summary>A player who changes fleets during a battle brings the new one nothing from it.</summary>
    [Theory]
    [InlineData(null, 200, 5)]
    [InlineData(AllianceMembership.Candidate, 0, 0)]
    [InlineData(AllianceMembership.Ensign, 0, 0)]
    public void Loot_belongs_to_the_fleet_for_which_it_was_won(AllianceMembership? elsewhere, int supplies,
        int stars)
    {
        const int Another = 13;
        var stations = new Dictionary<int, TestPlayer>
        {
            [Own] = server.Captain("device-of-three"), [Another] = server.Captain("device-of-four"), [Foreign] = weak
        };
        foreach (var (fleet, station) in stations) Station(station, fleet);
        Raid(Foreign);
        var battle = strong.Accept(strong.Look(static () => BattleManager.Instance.currentBattle!.BattleId));
        var last = elsewhere == null ? Own : Another;
        var before = Wealth();
        server.As(strong, ask =>
        {
            var kept = Fights.Own(ask, battle.BattleId);
            (kept.IsStarBattle, kept.AttackerWinRewardsString) = (true, kept.AttackerWinRewardsString + "|score:5");
            Fights.Keep(ask, kept);
            if (elsewhere is { } rank) Fleets.SetFleet(ask, ask.Player, Fleets.Find(ask.World, Another), rank);
            return 0;
        });
        Assert.Equal("", strong.Finish(battle, OutcomeType.AttackerWon).Message);
        Assert.Equal((before.Supplies + supplies, before.Stars + stars), Wealth());

        (int Supplies, int Stars) Wealth() => server.As(stations[last],
            ask => (ask.Player.Credits, Fleets.Find(ask.World, last)!.Score));
    }

    /// <summary>Makes a player's ship a fleet's starbase, and returns its supplies.</summary>
    private int Station(TestPlayer player, int fleet) => server.As(player, ask =>
    {
        ask.World.Save(World.OfFleet(fleet), new QVAlliance { AllianceId = fleet, DivisionDesignId = 1 });
        ask.World.Hold(ask.PlayerId, Keys.Fleet, $"{fleet}");
        return ask.Player.Credits;
    });

    private string Raid(int fleet) =>
        Message(strong, done => BattleManager.Instance.CreateRaidBattle(done, fleet, 600));

    [Fact]
    public void Battles_that_arent_possible_yet_are_refused_and_a_scan_is_paid_for_once()
    {
        Assert.Equal("There is no tournament at the moment.",
            Message(strong, static done => BattleManager.Instance.CreateBattle(done, 600, true)));
        Assert.Equal("This opponent is gone.",
            Message(strong, static done => BattleManager.Instance.CreateBattleFromMarker(done, 9999, 600)));

        var battle = strong.Offer().BattleId;
        Assert.Equal("This isn't yours.", weak.Ask("/BattleService/ScanBattle", ("battleId", battle)).Message);
        Assert.Equal("Requirements not met.", strong.Ask("/BattleService/ScanBattle", ("battleId", battle)).Message);
        server.As(strong, static ask =>
        {
            ask.Save(new QVResearch { ResearchDesignId = 9, ResearchState = ResearchState.Completed });
            return true;
        });
        var before = server.As(strong, static ask => ask.Player.Credits);
        for (var i = 0; i < 2; i++)
            Assert.Equal(before - 2, strong.Ask("/BattleService/ScanBattle", ("battleId", battle)).User.Credits);
    }

    private void Join(TestPlayer player, int fleet, AllianceMembership rank = AllianceMembership.Ensign) =>
        server.As(player, ask =>
        {
            (ask.Player.AllianceId, ask.Player.AllianceMembership, ask.Ship.DestinationStarSystemId) =
                (fleet, rank, Star);
            ask.Save(ask.Player);
            ask.Save(ask.Ship);
            return true;
        });

    private static string Message(TestPlayer player, Action<QVSDownloadCompletionHandler> call) =>
        player.Play<string>(done => call(new(BattleManager.Instance.Object, (message, _, _, _) => done(message))));
}
