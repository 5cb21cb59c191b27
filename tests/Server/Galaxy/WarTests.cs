using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Fleet wars over stars, from the starbase to the new owner.</summary>
public sealed class WarTests : IDisposable
{
    private const int Cinder = 5, Haven = 1;

    private readonly TestServer server = new();
    private readonly TestPlayer admiral, mate;
    private readonly int fleet;

    public WarTests()
    {
        (admiral, mate) = (server.Traveller("device-of-one"), server.Traveller("device-of-two"));
        foreach (var player in (TestPlayer[])[admiral, mate]) player.Ask("/TestService/Fly", ("captain", "Zero"));
        fleet = admiral.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
        mate.Ask("/TestService/Fleet", ("rank", AllianceMembership.Ensign), ("allianceId", fleet));
        server.As(admiral, ask => ask.Of(Starbases.IdOf(ask, fleet)).Give(new QVResourceGroup(CurrencyType.Supply, 10_000, 0)));
    }

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(0, false)]
    [InlineData(4, true)]
    public void Who_only_joins_loses_and_who_wins_owns_the_star(int wins, bool isWon)
    {
        var war = Begin(EngagementType.Invasion, 2000);
        var defenders = war.DefendingEngagementGroup!.EngagementGroupUsers!;
        Assert.All(defenders, static guard => Assert.Equal((UserType.Mission, 3, 0), (guard.UserType, guard.LivesLeft, guard.AttacksLeft)));
        foreach (var player in (TestPlayer[])[admiral, mate])
        {
            Assert.Equal("You must first travel to this star system before you can join this engagement!", Join(player, war).Message);
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war).Message);
        }
        for (var i = 0; i < wins; i++) Fight(i % 2 == 0 ? admiral : mate, war, defenders[i / 2]);
        server.Pass(TimeSpan.FromDays(1));
        var detail = admiral.Ask("/GalaxyService/GetStarSystemDetails", ("starSystemId", Cinder)).Record<StarSystemDetail>("StarSystemDetail");
        Assert.Equal(isWon ? fleet : null, detail.OwnerId);
        if (isWon) Assert.True(detail.ImmunityEndDate > TestServer.Noon.AddDays(1));
    }

    [Fact]
    public void A_war_costs_supplies_and_needs_rank_and_a_star_that_is_open()
    {
        Assert.NotNull(Attack(admiral, Cinder, EngagementType.Raid, 1000).Refusal);
        admiral.LogIn(aboard: true);
        Assert.NotNull(Attack(admiral, Haven, EngagementType.Raid, 1000).Refusal);
        Assert.NotNull(Attack(admiral, Cinder, EngagementType.Raid, 10).Refusal);
        Assert.Null(Attack(admiral, Cinder, EngagementType.Raid, 1000).Refusal);
        Assert.Equal(9000, admiral.Ask("/UserService/GetCurrentUser").User.Credits);
        Assert.NotNull(Attack(admiral, Cinder, EngagementType.Invasion, 2000).Refusal);
    }

    [Fact]
    public void The_staff_tries_a_war_from_its_own_ship()
    {
        server.As(admiral, static ask =>
        {
            ask.Player.UserType = UserType.Administrator;
            ask.Save(ask.Player);
            return ask.PlayerId;
        });
        Assert.Null(Attack(admiral, Cinder, EngagementType.Invasion, 10_000).Refusal);
    }

    private Engagement Begin(EngagementType type, int supplies)
    {
        admiral.LogIn(aboard: true);
        var marker = Attack(admiral, Cinder, type, supplies).Markers.First(static marker => marker.EngagementId != 0);
        admiral.LogIn();
        return admiral.Ask("/BattleService/GetEngagement", call => call.With("engagementId", marker.EngagementId).Checked(ServerCall.Time, Configuration.ChecksumKey).Token()).Record<Engagement>("Engagement");
    }

    private static (QVServerMessage? Refusal, List<QVSystemMarker> Markers) Attack(TestPlayer player, int star, EngagementType type, int cost) =>
        player.Play<(QVServerMessage?, List<QVSystemMarker>)>(done => GalaxyManager.Instance.CreateEngagementMarker(star, type, cost, (refusal, markers) => done((refusal, markers))));

    private static TestPlayer.Answer Join(TestPlayer player, Engagement war) => player.Ask("/BattleService/JoinEngagement", call =>
        call.Field("engagementId", war.EngagementId).Field("engagementSide", EngagementSide.Attacker).Checked(ServerCall.Time, Configuration.ChecksumKey).Token());

    private void Fight(TestPlayer player, Engagement war, EngagementGroupUser target)
    {
        var self = server.As(player, ask => Engagements.Find(ask, war.EngagementId).GetEngagementGroupUserByUserId(player.Id)!.EngagementGroupUserId);
        var battle = player.Ask("/BattleService/CreateEngagementBattle", call => call.Field("engagementId", war.EngagementId).Field("attackingGroupUserId", self)
            .Field("defendingGroupUserId", target.EngagementGroupUserId).Checked(ServerCall.Time, Configuration.ChecksumKey).Token()).Record<QVBattle>("Battle");
        Assert.Equal("", player.Finish(battle, OutcomeType.AttackerWon).Message);
    }
}
