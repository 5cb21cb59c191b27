/*
 * Plays wars over the star Cinder, from the order given aboard the starbase to the letters, loot
 * and ownership that follow. The constructor gives each test its own server and a fleet of two, an
 * admiral and a mate, with supplies and a known way to the star. A test calls `Owner` first if a
 * rival fleet is to hold Cinder, then `Begin`, moves the ships there, lets them `Join` and fights
 * with `Attack` or `Fight`. `Begin` returns a copy of the war as it opened, so later states are
 * read with `Engagements.SettleAndFind`.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Fleet wars over stars, from the starbase to the new owner.</summary>
public sealed class WarTests : IDisposable
{
    /// <summary>
    /// Cinder is reached by way of Rustbelt. Haven and Quiet serve as targets that are refused: the
    /// first can't be attacked, and nobody in the fleet knows the way to the second.
    /// </summary>
    private const int Cinder = 5, Haven = 1, Rustbelt = 3, Quiet = 6;
    /// <summary>
    /// A raid for 1000 supplies has room for one of the fleet's two ships, a raid for 2000 for
    /// both. The sum given to `Begin` therefore decides whether a test can meet this refusal.
    /// </summary>
    private const string Full = "Your side has a power limit, and your ship would exceed it.";

    private readonly TestServer server = new();
    private readonly TestPlayer admiral, mate;
    private readonly int fleet;

    public WarTests()
    {
        (admiral, mate) = (server.Traveler("device-of-one"), server.Traveler("device-of-two"));
        foreach (var player in (TestPlayer[])[admiral, mate]) player.Ask("/TestService/Fly", ("captain", "Zero"));
        // Without an `allianceId` the call founds a new fleet, whose id comes back with the user.
        // The mate then enters that fleet by its id.
        fleet = admiral.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
        mate.Ask("/TestService/Fleet", ("rank", AllianceMembership.Ensign), ("allianceId", fleet));
        // The supplies go to the starbase and not to the admiral, because wars are paid from
        // there.
        server.As(admiral,
            ask => ask.Of(Starbases.IdOf(ask, fleet)).Give(new QVResourceGroup(CurrencyType.Supply, 10_000)));
        // From there the way leads on to Cinder: it's enough that one of them knows it.
        server.As(mate, static ask =>
        {
            Voyages.Explore(ask, Voyages.Know(ask, Rustbelt));
            return true;
        });
    }

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(0, false)]
    [InlineData(4, true)]
    public void Attackers_who_dont_fight_lose_and_those_who_win_own_the_star(int wins, bool isWon)
    {
        // What the panel promises for this sum.
        var (defense, maxDefense) =
            (Detail(admiral).DefenseAgainst(2000 * 3), Detail(admiral).DefenseAgainst(6000 * 3));
        // A larger stake has to call up a stronger defence.
        Assert.InRange(maxDefense, defense + 1, int.MaxValue);
        var war = Begin(EngagementType.Invasion, 2000);
        var defenders = war.DefendingEngagementGroup!.EngagementGroupUsers!;
        // The war was begun with 2000 supplies, and the power of its guards adds up to just what
        // the panel gave for three times that sum, 6000.
        Assert.Equal(defense, defenders.Sum(static guard => guard.PowerScore));
        Assert.All(defenders, static guard => Assert.Equal((UserType.Mission, 3, 0),
            (guard.UserType, guard.LivesLeft, guard.AttacksLeft)));
        foreach (var player in (TestPlayer[])[admiral, mate])
        {
            // Joining needs the ship at the star. The first try, made from elsewhere, is refused;
            // the same call is accepted after the arrival.
            Assert.Equal("You must travel to this star system before you can join this engagement!",
                Join(player, war).Message);
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war).Message);
        }
        // The whole war is sent with each change: of each player, only what is shown.
        var fighter = server.As(mate, ask => ask.World.Find<Engagement>(World.Shared, war.EngagementId)!)
            .GetEngagementGroupUserByUserId(mate.Id)!;
        Assert.Equal(mate.Id, fighter.User!.Id);
        Assert.InRange(fighter.Serialize().Length, 1, 1000);
        // With four wins, `i` runs from 0 to 3: admiral and mate take turns, and the guards are 0,
        // 0, 1, 1. Each of these guards loses two of three lives, so the star is won without
        // eliminating either of them.
        for (var i = 0; i < wins; i++) Fight(i % 2 == 0 ? admiral : mate, war, defenders[i / 2]);
        server.Pass(TimeSpan.FromDays(1));
        var detail = Detail(admiral);
        Assert.Equal(isWon ? fleet : null, detail.OwnerId);
        var expected = isWon
            ? $"{server.As(admiral, static ask => ask.Fleet.AllianceName)} has won the battle of Cinder."
            : "Cinder has held out.";
        // `Assert.Single` also fails on a second matching letter, so a war that was settled twice
        // would show here.
        foreach (var player in (TestPlayer[])[admiral, mate])
            Assert.Single(server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
                letter => letter.MessageType == MessageType.System && letter.MessageString == expected);
        // The immunity has to outlast the day that has just passed, or the new owner would hold
        // the star without any protection.
        if (isWon) Assert.True(detail.ImmunityEndDate > TestServer.Noon.AddDays(1));
    }

    /// <summary>
    /// A raid on a fleet's star: its guards have to be beaten, and only those who beat them are paid.
    /// </summary>
    [Theory]
    [InlineData(0, OutcomeType.DefenderWon)]
    [InlineData(1, OutcomeType.AttackerWon)]
    public void A_fleets_star_has_its_guards(int wins, OutcomeType outcome)
    {
        var owner = Owner();
        owner.LogIn(aboard: true);
        Assert.Equal(2, Detail(owner).ShipGarrisonList.Count);
        var drydock = Detail(owner)
            .GetAllStarSystemInfrastructuresByRewardType(InfrastructureRewardType.ShipCapacity)[0]
            .StarSystemInfrastructureId;
        // One more level of ship capacity brings one more ship to the garrison: two before the
        // upgrade, three after it.
        var built = owner.Ask("/GalaxyService/UpgradeInfrastructure",
            call => call.With("starSystemId", Cinder).With("starSystemInfrastructureId", drydock)
                .Checked(Cinder, drydock, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Token());
        Assert.Equal(3, built.Record<StarSystemDetail>("StarSystemDetail").ShipGarrisonList.Count);
        // Gives the star an investment that runs out in three days, next to the capacity that was
        // built for good. Level 4 leaves room to see a loss of one level.
        server.As(admiral, static ask =>
        {
            var star = Systems.Of(ask, Cinder);
            (star.StarSystemInfrastructures[0].InvestmentLevel, star.StarSystemInfrastructures[0].InvestmentEndDate) =
                (4, ask.Now.AddDays(3));
            ask.World.Save(World.Shared, star);
            return true;
        });

        owner.LogIn();
        // An applicant carries the fleet's id but isn't a member yet, so news of the war must not
        // reach this player.
        var applicant = server.Traveler("device-of-four");
        applicant.Ask("/TestService/Fleet", ("rank", AllianceMembership.Candidate),
            ("allianceId", owner.Ask("/UserService/GetCurrentUser").User.AllianceId));
        var war = Begin(EngagementType.Raid, 2000);
        var guards = war.DefendingEngagementGroup!;
        // The guards stand in the group from the start, but the power of players stays at 0 until
        // a member joins.
        Assert.Equal((true, 0), (guards.EngagementGroupUsers!.Count > 0, guards.PowerOfPlayers));
        // Both sides can still come, including those who were away when it began.
        var beginning = $"{server.As(admiral, static ask => ask.Fleet.AllianceName)} is raiding Cinder.";
        foreach (var player in (TestPlayer[])[mate, owner])
            Assert.Single(server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
                letter => letter.MessageString == beginning);
        foreach (var player in (TestPlayer[])[admiral, mate])
        {
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war).Message);
        }
        for (var i = 0; i < wins; i++) Fight(admiral, war, guards.EngagementGroupUsers[0]);
        server.Pass(TimeSpan.FromHours(3));
        Assert.Equal(outcome, server.As(admiral, ask => Engagements.SettleAndFind(ask, war.EngagementId).OutcomeType));
        // With one victory the admiral has one letter with loot, and the mate, who joined but beat
        // nobody, has none. Without a victory both have none.
        Assert.Equal((wins, 0), (Loot(admiral), Loot(mate)));
        // A raid harms what was invested, not what is built for good; the owner hears of it without having been there.
        var star = Detail(admiral);
        // A won raid lowers the investment from 4 to 3, a lost one leaves it at 4. The capacity is
        // 3 either way.
        Assert.Equal((4 - wins, 3),
            (star.StarSystemInfrastructures[0].InvestmentLevel, star.GetStarSystemShipCapacity()));
        Assert.Single(server.As(owner, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
            letter => letter.MessageString == (wins == 0
                ? "Cinder has held out."
                : $"{server.As(admiral, static ask => ask.Fleet.AllianceName)} has won the battle of Cinder."));

        Assert.DoesNotContain(server.As(applicant, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
            static letter => letter.MessageString.Contains("Cinder", StringComparison.Ordinal));

        // Counts the letters instead of looking for one, so loot that was paid twice would give 2.
        int Loot(TestPlayer player) => server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)
            .Count(static letter => letter.ActivityArgument.Contains("mineral:15000", StringComparison.Ordinal)));
    }

    /// <summary>Others may come after four hours, and for the old price.</summary>
    [Theory]
    [InlineData(6, 1500)]
    [InlineData(24, 1000)]
    public void A_fleet_that_has_raided_a_star_waits_longer_and_pays_more_there_for_a_day(int hours, int minPrice)
    {
        var owner = Owner();
        var war = Begin(EngagementType.Raid, 2000);
        foreach (var player in (TestPlayer[])[admiral, mate])
        {
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war).Message);
        }
        Fight(admiral, war, war.DefendingEngagementGroup!.EngagementGroupUsers![0]);
        // Four hours after the start the raid is over and the star is open again, but not yet for
        // the fleet that raided it.
        PassUntil(4);
        Assert.Equal(OutcomeType.AttackerWon,
            server.As(admiral, ask => Engagements.SettleAndFind(ask, war.EngagementId).OutcomeType));
        // Asked by a fleet that hasn't raided the star: nothing stands in the way, and the lowest
        // price is still 1000.
        Assert.Equal((null, 1000), server.As(owner, static ask =>
            (Systems.Of(ask, Cinder).AttackObstacle, Systems.Of(ask, Cinder).SuppliesFor(EngagementType.Raid).Min)));
        // `Begin` has put the admiral back on the own ship, but a war is ordered from the
        // starbase. The 2500 offered below are above both prices this test expects, so the refusal
        // is about time and not about supplies.
        admiral.LogIn(aboard: true);
        Assert.Equal("This system can't be attacked again so soon.",
            Attack(admiral, Cinder, EngagementType.Raid, 2500).Refusal?.Message);
        PassUntil(hours);
        admiral.LogIn(aboard: true);
        // One supply less is refused and the price itself accepted, which fixes the limit exactly:
        // 1499 and 1500 after six hours, 999 and 1000 after a day.
        Assert.NotNull(Attack(admiral, Cinder, EngagementType.Raid, minPrice - 1).Refusal);
        Assert.Null(Attack(admiral, Cinder, EngagementType.Raid, minPrice).Refusal);

        // The hour counts from the start of the war, so a later call adds only the difference:
        // after `PassUntil(4)`, `PassUntil(6)` moves on by about two hours. The extra second steps
        // over limits that fall on the full hour.
        void PassUntil(int hour) =>
            server.Pass(war.StartDate.AddHours(hour).AddSeconds(1) - server.As(admiral, static ask => ask.Now));
    }

    /// <summary>The starbase supports members who defend, with one missile. Guards and attackers fight alone.</summary>
    [Theory]
    [InlineData(RoomStatus.Normal, "35")]
    [InlineData(RoomStatus.Building, null)]
    public void The_starbase_helps_members_who_defend_their_star(RoomStatus status, string? missile)
    {
        var owner = Owner();
        var hull = server.As(owner, ask =>
        {
            var station = ask.Of(Starbases.IdOf(ask, ask.Player.AllianceId));
            // Two rooms of the same design are saved, yet the battle may name 35 only once. While
            // they are under construction, the station gives neither missile nor hull.
            for (var count = 0; count < 2; count++) station.Save(new QVMainRoom
            {
                RoomDesignId = 35, ShipId = station.Ship.ShipId, RoomStatus = status, ConstructionStartDate = ask.Now
            });
            return station.Ship.ShipDesignId;
        });
        var war = Begin(EngagementType.Raid, 2000);
        JoinBoth(owner, war);
        EngagementGroupUser Fighter(TestPlayer player) => server.As(player,
            ask => Engagements.SettleAndFind(ask, war.EngagementId).GetEngagementGroupUserByUserId(player.Id)!);
        // Help comes when a player attacks a member who defends. A guard under attack gets none,
        // and neither does the admiral, who stands on the attackers' side.
        Assert.Equal((missile == null ? 0 : hull, missile), Help(admiral, Fighter(owner)));
        Assert.Equal((0, null), Help(admiral, war.DefendingEngagementGroup!.EngagementGroupUsers![0]));
        Assert.Equal((0, null), Help(owner, Fighter(admiral)));

        (int Hull, string? Missiles) Help(TestPlayer player, EngagementGroupUser target)
        {
            var battle = Attack(player, war, target);
            // Ends the fight, so that the next one doesn't find its ships still in battle.
            player.Finish(battle, OutcomeType.Draw);
            return (battle.StationShipDesignId, battle.StationRoomDesignIds);
        }
    }

    /// <summary>
    /// The fight that ends last doesn't give back what another took at the same time. Only a defeated ship starts with
    /// an intact hull again.
    /// </summary>
    [Fact]
    public void Each_fight_takes_from_the_hull_until_the_ship_is_defeated()
    {
        var owner = Owner();
        var war = Begin(EngagementType.Raid, 2000);
        JoinBoth(owner, war);
        var whole = Fighter(admiral).Hp;
        // Both fights are open before either ends, so both began with the admiral's hull intact.
        var (own, other) = (Attack(admiral, war, Fighter(owner)), Attack(owner, war, Fighter(admiral)));
        End(admiral, own, whole - 5, 1);
        Assert.Equal(whole - 5, Fighter(admiral).Hp);
        // Here the admiral is the enemy, whose hull is given as a share: (whole - 3) / whole means
        // that 3 points were lost. Taken from whole - 5, this leaves whole - 8. If the result
        // simply replaced the hull, it would be whole - 3, and the first fight's damage would be
        // undone. The tolerance is for the rounding of the division.
        End(owner, other, 8, (whole - 3) / whole);
        Assert.Equal(whole - 8, Fighter(admiral).Hp, 0.01);
        // Half a point left means that this fight took nearly the whole hull, more than the ship
        // still has after the other one. It wasn't defeated, though, so it keeps 1 point.
        End(admiral, own, 0.5, 1);
        Assert.Equal(1, Fighter(admiral).Hp);
        // A hull of exactly 0 is a defeat, even with a draw as the verdict, and the ship goes on
        // with a whole hull.
        End(admiral, own, 0, 1);
        Assert.Equal(whole, Fighter(admiral).Hp);

        EngagementGroupUser Fighter(TestPlayer player) => server.As(player,
            ask => Engagements.SettleAndFind(ask, war.EngagementId).GetEngagementGroupUserByUserId(player.Id)!);

        // Books an end straight on the server, without a fight being played. The admiral's battle
        // passes through here three times, each time with another hull, to show how each end is
        // counted.
        void End(TestPlayer player, QVBattle battle, double hull, double enemyHull) => server.As(player, ask =>
        {
            Engagements.Book(ask, Fights.Find(ask, battle.BattleId),
                new Verdict(OutcomeType.Draw, 1, new Aftermath(hull, [], [], [], []), enemyHull, ""));
            return true;
        });
    }

    /// <summary>The war waits for its last fights, but for nobody who has closed the game.</summary>
    [Theory]
    [InlineData(true, OutcomeType.AttackerWon)]
    [InlineData(false, OutcomeType.DefenderWon)]
    public void A_fight_that_began_in_time_counts(bool isFought, OutcomeType outcome)
    {
        // Only the effect is needed here: Cinder belongs to a rival fleet before the raid begins.
        Owner();
        var war = Begin(EngagementType.Raid, 2000);
        foreach (var player in (TestPlayer[])[admiral, mate])
        {
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war).Message);
        }
        // Moves to one minute before the end, measured on the server's clock because some time has
        // passed since the start.
        server.Pass(war.EndDate - server.As(admiral, static ask => ask.Now) - TimeSpan.FromMinutes(1));
        var battle = Attack(admiral, war, war.DefendingEngagementGroup!.EngagementGroupUsers![0]);
        server.Pass(TimeSpan.FromMinutes(2));
        // The war ended a minute ago, but a fight that is two minutes old is still open, so there
        // is no outcome yet.
        Assert.Equal(OutcomeType.Waiting, Outcome());
        // A reported victory decides the war even after its end. Without a report, three more
        // minutes make the fight five minutes old; then it counts as given up, and the defenders
        // win.
        if (isFought) Assert.Equal("", admiral.Report(battle, OutcomeType.AttackerWon).Message);
        else server.Pass(TimeSpan.FromMinutes(3));
        Assert.Equal(outcome, Outcome());
        // The outcome has been asked for twice by now, and still the mate has a single closing
        // letter.
        Assert.Single(server.As(mate, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
            static letter => letter.MessageString is "Cinder has held out."
                || letter.MessageString.EndsWith("has won the battle of Cinder.", StringComparison.Ordinal));

        // Uses the call that the game makes itself, so the war is settled here on a player's way
        // and not by a direct call to `Engagements`.
        OutcomeType Outcome() => admiral.Ask("/BattleService/GetEngagement", call =>
                call.With("engagementId", war.EngagementId).Checked(ServerCall.Time, Configuration.ChecksumKey).Token())
            .Record<Engagement>("Engagement").OutcomeType;
    }

    /// <summary>
    /// A guard has three lives. Two are taken in single fights, and the last is claimed by two
    /// fights that were open together. Both reports are accepted, but the count ends at 0 and not
    /// at -1.
    /// </summary>
    [Fact]
    public void Two_victories_at_the_same_time_take_a_last_life_only_once()
    {
        var war = Begin(EngagementType.Invasion, 2000);
        var guard = war.DefendingEngagementGroup!.EngagementGroupUsers![0];
        foreach (var player in (TestPlayer[])[admiral, mate])
        {
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war).Message);
        }
        Fight(admiral, war, guard);
        Fight(mate, war, guard);
        var (first, second) = (Attack(admiral, war, guard), Attack(mate, war, guard));
        Assert.Equal("", admiral.Finish(first, OutcomeType.AttackerWon).Message);
        Assert.Equal("", mate.Finish(second, OutcomeType.AttackerWon).Message);
        // The guard that came with `Begin` still shows the state at the opening of the war, so the
        // current one is fetched by its user id.
        guard = server.As(admiral,
            ask => Engagements.SettleAndFind(ask, war.EngagementId).GetEngagementGroupUserByUserId(guard.UserId)!);
        Assert.Equal((EngagementGroupUserState.Eliminated, 0, 0),
            (guard.EngagementGroupUserState, guard.LivesLeft, guard.ClientScore));
    }

    /// <summary>A player who leaves a battle must not lock the opponent for as long as the war lasts.</summary>
    [Theory]
    [InlineData("fight")]
    [InlineData("close the game")]
    [InlineData("delete the account")]
    public void An_opponent_is_in_battle_until_it_ends_or_was_given_up(string way)
    {
        var war = Begin(EngagementType.Raid, 1000);
        mate.Ask("/TestService/Arrive", ("starSystemId", Cinder));
        Join(mate, war);
        var guard = war.DefendingEngagementGroup!.EngagementGroupUsers![0];
        var battle = Attack(mate, war, guard);
        Assert.Equal(EngagementGroupUserState.InBattle, State());
        // A lost fight and a deleted account free the guard at once, a game that was closed after
        // five minutes without a report.
        if (way == "fight") mate.Finish(battle, OutcomeType.DefenderWon);
        else if (way == "delete the account") Delete(mate);
        else server.Pass(TimeSpan.FromMinutes(5));
        Assert.Equal(EngagementGroupUserState.None, State());

        // Asked as the admiral, because the mate's account may be gone by now.
        EngagementGroupUserState State() => server.As(admiral, ask => Engagements.SettleAndFind(ask, war.EngagementId)
            .GetEngagementGroupUserByUserId(guard.UserId)!.EngagementGroupUserState);
    }

    /// <summary>
    /// A hull mends with time: at 0 the ship is turned away, and after half an hour it may join,
    /// with no other call in between.
    /// </summary>
    [Fact]
    public void Nobody_joins_with_a_wreck_that_the_first_shot_would_beat()
    {
        var war = Begin(EngagementType.Raid, 1000);
        admiral.Ask("/TestService/Arrive", ("starSystemId", Cinder));
        server.As(admiral, static ask =>
        {
            (ask.Ship.Hp, ask.Ship.UpdateDate) = (0, ask.Now);
            ask.Save(ask.Ship);
            return true;
        });
        Assert.StartsWith("Your ship is in a critical state!", Join(admiral, war).Message);
        server.Pass(TimeSpan.FromMinutes(30));
        Assert.Equal("", Join(admiral, war).Message);
    }

    /// <summary>Shots need a room to aim at: nobody could beat such a ship.</summary>
    [Fact]
    public void Nobody_joins_with_all_rooms_in_store()
    {
        var war = Begin(EngagementType.Raid, 1000);
        admiral.Ask("/TestService/Arrive", ("starSystemId", Cinder));
        server.SetRooms(admiral, RoomStatus.Inventory);
        Assert.Equal("Requirements not met.", Join(admiral, war).Message);
    }

    /// <summary>
    /// During the raid the answer is that the player takes part in it. Two hours later the war is
    /// over and a general pause remains, and after four hours nothing is in the way. The two
    /// refusals differ, so that a player isn't told of a war that has ended.
    /// </summary>
    [Fact]
    public void The_pause_after_a_war_says_that_the_war_is_over()
    {
        var war = Begin(EngagementType.Raid, 1000);
        admiral.Ask("/TestService/Arrive", ("starSystemId", Cinder));
        Join(admiral, war);
        Assert.Equal("You are already participating in another engagement!", Pause());
        server.Pass(TimeSpan.FromHours(2));
        Assert.Equal("You cannot join any Engagements at this time.", Pause());
        server.Pass(TimeSpan.FromHours(2));
        Assert.Null(Pause());

        string? Pause() => server.As(admiral, static ask => Engagement.PauseObstacle(ask.Player));
    }

    [Fact]
    public void Buildings_at_a_star_help_its_defenders()
    {
        var owner = Owner();
        // Raises the building before the war begins and saves it with the shared star. Level 2 is
        // worth one additional attack to a defender.
        server.As(owner, static ask =>
        {
            var star = Systems.Of(ask, Cinder);
            star.GetAllStarSystemInfrastructuresByRewardType(InfrastructureRewardType.EngagementAttacks)[0]
                .InvestmentLevel = 2;
            ask.World.Save(World.Shared, star);
            return true;
        });
        var war = Begin(EngagementType.Raid, 1000);
        foreach (var (player, side, more) in ((TestPlayer, EngagementSide, int)[])
        [
            (owner, EngagementSide.Defender, 1), (admiral, EngagementSide.Attacker, 0)
        ])
        {
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war, side).Message);
            // What counts is the difference to the ship's own design, so the check holds for any
            // ship: 1 for the defender, 0 for the attacker at the same star.
            Assert.Equal(more, server.As(player, ask => Engagements.SettleAndFind(ask, war.EngagementId)
                .GetEngagementGroupUserByUserId(player.Id)!.MaxAttacks - ask.Ship.ShipDesign!.Attacks));
        }
    }

    /// <summary>
    /// Each case gives the starbase one research and expects one more attack or one more life,
    /// while the other value stays as the ship's design has it.
    /// </summary>
    [Theory]
    [InlineData(ResearchDesignType.EngagementAttacks, 1, 0)]
    [InlineData(ResearchDesignType.EngagementLives, 0, 1)]
    public void The_starbases_research_helps_members_who_join_a_war(ResearchDesignType type, int attacks, int lives)
    {
        var war = Begin(EngagementType.Raid, 1000);
        admiral.Ask("/TestService/Arrive", ("starSystemId", Cinder));
        // The war has begun, but the admiral hasn't joined yet. Research that is finished in
        // between has to count as well.
        server.As(admiral, ask =>
        {
            // `Single` throws unless exactly one design has this type, so a change to the tables
            // that breaks this assumption is noticed here.
            var research = DesignTables.ResearchDesigns.All.Single(design => design.ResearchDesignType == type);
            Rewards.Give(ask.Of(Starbases.IdOf(ask, fleet)),
                new QVResourceGroup(CurrencyType.Research, 1, research.ResearchDesignId), new Reply());
            return true;
        });
        Join(admiral, war);
        var (self, hull) = server.As(admiral,
            ask => (Engagements.SettleAndFind(ask, war.EngagementId).GetEngagementGroupUserByUserId(admiral.Id)!,
                ask.Ship.ShipDesign!));
        Assert.Equal((hull.Attacks + attacks, hull.Lives + lives), (self.MaxAttacks, self.MaxLives));
    }

    /// <summary>Each on their own side, with the ship at the star.</summary>
    private void JoinBoth(TestPlayer owner, Engagement war)
    {
        // `Join` takes the attackers' side unless it is told otherwise, so the owner's side has to
        // be named.
        foreach (var (player, side) in ((TestPlayer, EngagementSide)[])
        [
            (owner, EngagementSide.Defender), (admiral, EngagementSide.Attacker)
        ])
        {
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
            Assert.Equal("", Join(player, war, side).Message);
        }
    }

    /// <summary>
    /// The place in the war outlives the account. Otherwise a defender could escape a defeat by
    /// deleting it, and the attackers would have nobody left to beat.
    /// </summary>
    [Fact]
    public void A_player_who_deletes_the_account_during_a_war_can_still_be_beaten()
    {
        var owner = Owner();
        var war = Begin(EngagementType.Raid, 1000);
        JoinBoth(owner, war);
        Delete(owner);
        // Looked up after the deletion, so the fight needs a place that still exists. The life it
        // takes is counted below.
        Fight(admiral, war, server.As(admiral,
            ask => Engagements.SettleAndFind(ask, war.EngagementId).GetEngagementGroupUserByUserId(owner.Id)!));
        Assert.Equal(1, server.As(admiral, ask => Engagements.SettleAndFind(ask, war.EngagementId)
            .GetEngagementGroupUserByUserId(owner.Id)!.LivesUsed));
    }

    /// <summary>
    /// A former member holds no place on the fleet's side, neither by leaving first nor by an endless attack. Players
    /// who have fought can't come back with an intact ship.
    /// </summary>
    [Theory]
    [InlineData("kicked", "", false)]
    [InlineData("leaves", "", false)]
    [InlineData("kicked while attacking", "", true)]
    [InlineData("leaves while attacking", "", true)]
    [InlineData("kicked after a lost attack", "", true)]
    [InlineData("kicked after a victory", Full, true)]
    [InlineData("leaves too late", "You are too late to join this engagement.", true)]
    public void A_member_who_leaves_the_fleet_makes_room_in_its_war(string way, string obstacle, bool waits)
    {
        var war = Begin(EngagementType.Raid, 1000);
        foreach (var player in (TestPlayer[])[admiral, mate])
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
        // The mate takes up the room that a raid for 1000 offers, and the admiral is turned away.
        // A second try by the admiral shows later whether that room has become free.
        Assert.Equal("", Join(mate, war).Message);
        Assert.Equal(Full, Join(admiral, war).Message);
        var guard = war.DefendingEngagementGroup!.EngagementGroupUsers![0];
        // The endings don't overlap: `attacking` doesn't end with `attack`. Each way therefore
        // takes at most one of these four branches, and plain `kicked` and `leaves` take none.
        if (way.EndsWith("victory", StringComparison.Ordinal)) Fight(mate, war, guard);
        if (way.EndsWith("attacking", StringComparison.Ordinal)) Attack(mate, war, guard);
        // A minute more than an hour, after which this raid takes in nobody else.
        if (way.EndsWith("late", StringComparison.Ordinal)) server.Pass(TimeSpan.FromMinutes(61));
        if (way.EndsWith("attack", StringComparison.Ordinal))
        {
            // Logs the attack and clears the running battle, so that it is behind the mate when
            // the admiral acts. It brought the fleet no victory, so the place may go, but the mate
            // has fought and has to wait.
            var battle = Attack(mate, war, guard);
            server.As(mate, ask =>
            {
                Fights.Log(ask, Fights.Find(ask, battle.BattleId), trophiesLost: 0);
                var sortie = ask.Sortie;
                sortie.RunningBattleId = 0;
                ask.Save(sortie);
                return true;
            });
        }
        Assert.Equal("", (way.StartsWith("leaves", StringComparison.Ordinal)
            ? mate.Ask("/AllianceService/LeaveAlliance")
            : admiral.Ask("/AllianceService/SetMembership", ("userId", mate.Id),
                ("allianceMembership", AllianceMembership.None))).Message);
        // An officer could otherwise lose a star to a friend, by sending the defenders away in the last minute.
        Assert.NotNull(Place());
        // The values are worked out from left to right, so the admiral joins before the mate's
        // pause is read. Leaving alone didn't remove the mate's place; it is given up only now,
        // when another member needs the room.
        Assert.Equal((obstacle, waits), (Join(admiral, war).Message,
            server.As(mate, static ask => Engagement.PauseObstacle(ask.Player) != null)));
        // A refused admiral means that the mate's place is still there, an accepted one that it is
        // gone. A victory keeps the place, and after the time for joining nobody can claim it any
        // more.
        Assert.Equal(obstacle.Length > 0, Place() != null);

        EngagementGroupUser? Place() => server.As(admiral,
            ask => Engagements.SettleAndFind(ask, war.EngagementId).GetEngagementGroupUserByUserId(mate.Id));
    }

    /// <summary>
    /// The mate comes back at once or by an application that the admiral accepts. Nobody has
    /// claimed the room in the meantime, so the mate still fills it, and the admiral meets the same
    /// limit as before.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_member_who_returns_to_the_fleet_keeps_the_place_in_its_war(bool applies)
    {
        var war = Begin(EngagementType.Raid, 1000);
        foreach (var player in (TestPlayer[])[admiral, mate])
            player.Ask("/TestService/Arrive", ("starSystemId", Cinder));
        Assert.Equal("", Join(mate, war).Message);
        Assert.Equal("", mate.Ask("/AllianceService/LeaveAlliance").Message);
        server.As(mate, ask =>
        {
            var own = Fleets.Find(ask.World, fleet)!;
            // Decides whether `Admit` takes the mate in directly or leaves the decision to the
            // admiral, who then gives the rank below.
            own.RequiresApproval = applies;
            Fleets.Admit(ask, ask.Player, own);
            return 0;
        });
        if (applies)
            Assert.Equal("", admiral.Ask("/AllianceService/SetMembership", ("userId", mate.Id),
                ("allianceMembership", AllianceMembership.Ensign)).Message);
        Assert.Equal(Full, Join(admiral, war).Message);
    }

    [Fact]
    public void A_war_costs_supplies_and_needs_rank_and_a_star_that_is_open()
    {
        // The admiral is still on the own ship. The same order is accepted at the end of this
        // test, given from the starbase.
        Assert.NotNull(Attack(admiral, Cinder, EngagementType.Raid, 1000).Refusal);
        admiral.LogIn(aboard: true);
        Assert.NotNull(Attack(admiral, Haven, EngagementType.Raid, 1000).Refusal);
        Assert.NotNull(Attack(admiral, Cinder, EngagementType.Raid, 10).Refusal);
        // Research that began thirty days ago is long due. The mate makes no further call, so it
        // has to be finished by an attack that the admiral tries, even though that attack is
        // refused.
        server.As(mate, static ask =>
        {
            ask.Save(new QVResearch
            {
                ResearchDesignId = 1, ShipId = ask.Ship.ShipId, ResearchStartDate = ask.Now.AddDays(-30),
                ResearchState = ResearchState.Researching
            });
            return 0;
        });
        // Nobody knows the way to the Quiet yet; the panel says so as well.
        Assert.Equal("Explore the way there first.",
            Attack(admiral, Quiet, EngagementType.Raid, 1000).Refusal?.Message);
        // What was due aboard members' ships is done once, not again with each call that is refused.
        Assert.Equal(ResearchState.Completed,
            server.As(admiral, ask => ask.World.All<QVResearch>(mate.Id).Single(static each =>
                each.ResearchDesignId == 1).ResearchState));
        Assert.Equal((true, false),
            (Detail(admiral, Quiet).ReachObstacle != null, Detail(admiral).ReachObstacle != null));
        Assert.Null(Attack(admiral, Cinder, EngagementType.Raid, 1000).Refusal);
        // Aboard the starbase, the user's credits are its supplies: 10,000 less the 1000 for this
        // raid. The attempts that were refused before have cost nothing.
        Assert.Equal(9000, admiral.Ask("/UserService/GetCurrentUser").User.Credits);
        // The 9000 left would pay for an invasion, so the refusal isn't about supplies: a raid on
        // this star has just begun.
        Assert.NotNull(Attack(admiral, Cinder, EngagementType.Invasion, 2000).Refusal);
    }

    /// <summary>
    /// There is no `LogIn(aboard: true)` here. A player of the usual type is refused without it, an
    /// administrator isn't.
    /// </summary>
    [Fact]
    public void Staff_can_try_out_a_war_from_their_own_ship()
    {
        server.As(admiral, static ask =>
        {
            ask.Player.UserType = UserType.Administrator;
            ask.Save(ask.Player);
            return ask.PlayerId;
        });
        Assert.Null(Attack(admiral, Cinder, EngagementType.Invasion, 10_000).Refusal);
    }

    /// <summary>
    /// The world grows while it is played: what fleets have built up stays, and new buildings join it.
    /// </summary>
    [Fact]
    public void A_new_building_reaches_stars_that_are_known_already()
    {
        // Keeps the design ids in their order, so that the comparison at the end also notices a
        // building that returns in the wrong place.
        var buildings = Detail(admiral)
            .StarSystemInfrastructures.ConvertAll(static building => building.StarSystemInfrastructureDesignId);
        server.As(admiral, static ask =>
        {
            var star = Systems.Of(ask, Cinder);
            // Leaves the star with its first building only, as if the others had been added to the
            // game later. Level 3 stands for what a fleet has built up.
            star.StarSystemInfrastructures.RemoveRange(1, star.StarSystemInfrastructures.Count - 1);
            star.StarSystemInfrastructures[0].InvestmentLevel = 3;
            ask.World.Save(World.Shared, star);
            return true;
        });
        server.Restart();
        var now = Detail(admiral).StarSystemInfrastructures;
        // The count makes sure that there was something to remove at all. The first building has
        // kept its level 3, and the last, which had been removed, is back at level 1.
        Assert.Equal((true, 3, 1), (buildings.Count > 1, now[0].InvestmentLevel, now[^1].InvestmentLevel));
        Assert.Equal(buildings, now.ConvertAll(static building => building.StarSystemInfrastructureDesignId));
    }

    /// <summary>
    /// Asks the server again on each call, so two results can be compared as before and after.
    /// </summary>
    private static StarSystemDetail Detail(TestPlayer player, int star = Cinder) =>
        player.Ask("/GalaxyService/GetStarSystemDetails", ("starSystemId", star))
            .Record<StarSystemDetail>("StarSystemDetail");

    /// <summary>The admiral of another fleet, to which Cinder belongs.</summary>
    private TestPlayer Owner()
    {
        // To be called before `Begin`, so that the war opens against this fleet and not against a
        // star without an owner.
        var owner = server.Traveler("device-of-three");
        var own = owner.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
        owner.Ask("/TestService/Own", ("starSystemId", Cinder));
        server.As(owner,
            ask => ask.Of(Starbases.IdOf(ask, own)).Give(new QVResourceGroup(CurrencyType.Supply, 10_000)));
        return owner;
    }

    /// <summary>
    /// Orders a war over Cinder from the starbase, then puts the admiral back on the own ship,
    /// which is the one that travels and fights. Markers that belong to no war have the id 0 and
    /// are passed over. The result holds the guards but no players yet. Its ids stay valid, while
    /// lives, hulls and states in it don't change with the war.
    /// </summary>
    private Engagement Begin(EngagementType type, int supplies)
    {
        admiral.LogIn(aboard: true);
        var marker = Attack(admiral, Cinder, type, supplies).Markers.First(static marker => marker.EngagementId != 0);
        admiral.LogIn();
        return admiral.Ask("/BattleService/GetEngagement", call => call.With("engagementId", marker.EngagementId)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token()).Record<Engagement>("Engagement");
    }

    /// <summary>
    /// Goes through the game's own manager and turns its callback into a result. The refusal is
    /// null if the war has been opened.
    /// </summary>
    private static (QVServerMessage? Refusal, List<QVSystemMarker> Markers) Attack(TestPlayer player, int star,
        EngagementType type, int cost) =>
            player.Play<(QVServerMessage?, List<QVSystemMarker>)>(done => GalaxyManager.Instance.CreateEngagementMarker(
                star, type, cost, (refusal, markers) => done((refusal, markers))));

    /// <summary>
    /// An empty message in the answer means that the player is in. The ship has to be at the star
    /// first, and a player who defends must name the side.
    /// </summary>
    private static TestPlayer.Answer Join(TestPlayer player, Engagement war,
        EngagementSide side = EngagementSide.Attacker) => player.Ask("/BattleService/JoinEngagement", call =>
            call.Field("engagementId", war.EngagementId).Field("engagementSide", side)
                .Checked(ServerCall.Time, Configuration.ChecksumKey).Token());

    /// <summary>
    /// Deleting takes two steps: the first call answers with a code, and the second confirms the
    /// deletion with it. Null from the second means that it was accepted.
    /// </summary>
    private static void Delete(TestPlayer player)
    {
        var code = player.Play<string>(static done => UserManager.Instance.DeleteAccount((_, code) => done(code)));
        Assert.Null(player.Play<QVServerMessage?>(done => UserManager.Instance.ConfirmAccountDeletionCode(code, done)));
    }

    /// <summary>
    /// One whole victory, from the start of the fight to its accepted report. It takes one life
    /// from the target.
    /// </summary>
    private void Fight(TestPlayer player, Engagement war, EngagementGroupUser target) =>
        Assert.Equal("", player.Finish(Attack(player, war, target), OutcomeType.AttackerWon).Message);

    /// <summary>
    /// Starts a fight and leaves it open, so that a test can hold two at once or give one up. The
    /// player must have joined: the own place is read from the server, because the copy from
    /// `Begin` is older, and without a place this throws. Of the target only the id of its place is
    /// used, so an older copy is good enough.
    /// </summary>
    private QVBattle Attack(TestPlayer player, Engagement war, EngagementGroupUser target)
    {
        var self = server.As(player, ask => Engagements.SettleAndFind(ask, war.EngagementId)
            .GetEngagementGroupUserByUserId(player.Id)!.EngagementGroupUserId);
        return player.Ask("/BattleService/CreateEngagementBattle",
            call => call.Field("engagementId", war.EngagementId).Field("attackingGroupUserId", self)
                .Field("defendingGroupUserId", target.EngagementGroupUserId)
                .Checked(ServerCall.Time, Configuration.ChecksumKey).Token()).Record<QVBattle>("Battle");
    }
}
