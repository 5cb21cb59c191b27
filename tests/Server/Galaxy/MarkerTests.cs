using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Ships, ore and boxes on the map, by the game's own calls.</summary>
public sealed class MarkerTests : IDisposable
{
    private const int Ore = 2, LateNotice = 18010, SpiceTrader = 1, TaxSeason = 18014, OddJobs = 18020,
        CoffeeBoat = 18021;

    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void Ore_can_be_mined_once_and_then_appears_again()
    {
        var player = server.Traveler("device-of-one");
        var ore = Seen(player, Ore);
        Assert.Null(Seen(player, LateNotice));
        Assert.False(Collect(player, ore!));
        player.Ask("/TestService/Arrive", ("starSystemId", ore!.DestinationStarSystemId));
        Assert.False(Collect(player, ore));
        server.Pass(TimeSpan.FromMinutes(30));
        var minerals = server.As(player, static ask => ask.Ship.TotalMinerals);
        for (var i = 0; i < 2; i++) Assert.True(Collect(player, ore));
        Assert.Equal(minerals + 300, server.As(player, static ask => ask.Ship.TotalMinerals));
        Assert.Equal(minerals + 300, player.Look(static () => ShipManager.Instance.PlayerShip!.TotalMinerals));
        Assert.True(Seen(player, Ore)!.IsCollected);
        server.Pass(TimeSpan.FromHours(8));
        Assert.Contains(All(player),
            marker => marker.StarSystemMarkerGeneratorId == Ore && marker.StarSystemMarkerId != ore.StarSystemMarkerId);
    }

    [Fact]
    public void A_nearly_full_store_takes_what_fits_and_the_game_hears_how_much()
    {
        var player = server.Traveler("device-of-one");
        var ore = Seen(player, Ore)!;
        player.Ask("/TestService/Arrive", ("starSystemId", ore.DestinationStarSystemId));
        server.Pass(TimeSpan.FromMinutes(30));
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Mineral,
            ask.Ship.MineralCapacity - ask.Ship.TotalMinerals - 100)));
        Assert.Equal([100],
            player.Play<List<int>>(done => GalaxyManager.Instance.CollectMarker(ore.StarSystemMarkerId, null, done)));
    }

    [Fact]
    public void Two_players_meet_one_trader_and_both_can_buy()
    {
        var (first, second) = (server.Traveler("device-of-one"), server.Traveler("device-of-two"));
        server.Pass(TimeSpan.FromDays(1));
        var trader = Seen(first, SpiceTrader)!;
        Assert.Equal(trader.StarSystemMarkerId, Seen(second, SpiceTrader)!.StarSystemMarkerId);
        foreach (var player in (TestPlayer[])[first, second])
        {
            server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Mineral, 1000)));
            Assert.NotNull(Buy(player, trader, 0));
            player.Ask("/TestService/Arrive", ("starSystemId", trader.NextStarSystemId));
            var before = server.As(player, static ask => (ask.Ship.TotalMinerals, ask.Item(60).Quantity));
            Assert.Null(Buy(player, trader, 0));
            Assert.NotNull(Buy(player, trader, 0));
            Assert.NotNull(Buy(player, trader, 5));
            var after = server.As(player, static ask => (ask.Ship.TotalMinerals, ask.Item(60).Quantity));
            Assert.Equal((before.TotalMinerals - 400, before.Quantity + 5), after);
            Assert.Equal(after, player.Look(static () => (ShipManager.Instance.PlayerShip!.TotalMinerals,
                ShipManager.Instance.PlayerShip.GetItemByItemDesignId(60)!.Quantity)));
        }
    }

    [Fact]
    public void One_trader_sells_the_same_goods_again_and_again()
    {
        const int coffee = 377, price = 48;
        var player = server.Traveler("device-of-one");
        server.Pass(TimeSpan.FromDays(200));
        var trader = Seen(player, CoffeeBoat)!;
        player.Ask("/TestService/Arrive", ("starSystemId", trader.NextStarSystemId));
        var cups = server.Vorazir(player) / price;
        Assert.InRange(cups, 2, 9);
        Assert.Equal(cups, Enumerable.Range(0, 10).Count(_ => Buy(player, trader, 0) == null));
        Assert.Equal(cups, server.As(player, static ask => ask.Item(coffee).Quantity));
    }

    /// <summary>All players share the others: those say nothing of who has bought what.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(9)]
    public void A_trader_shows_what_was_bought(int flags)
    {
        var player = server.Traveler("device-of-one");
        var trader = Seen(player, SpiceTrader)!;
        player.Ask("/TestService/Arrive", ("starSystemId", trader.NextStarSystemId));
        server.As(player, ask =>
        {
            var own = Markers.RenewAndFind(ask, trader.StarSystemMarkerId)!;
            ask.World.Delete<QVSystemMarker>(World.Shared, own.StarSystemMarkerId);
            own.MarkerFlags = flags;
            Markers.Save(ask, own);
            return 0;
        });
        Assert.Null(Buy(player, trader, 0));
        var seen = All(player).Find(marker => marker.StarSystemMarkerId == trader.StarSystemMarkerId)!;
        Assert.Equal((flags == 8 ? 1 : 0, true),
            (seen.ServerPurchaseFlags, player.Look(() => seen.IsMerchantSaleIndexPurchased(1))));
    }

    /// <summary>The game has shown them as bought before it asks.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void Minerals_bought_to_pay_a_trader_are_gone_in_game_and_server(int held)
    {
        var player = server.Traveler("device-of-one");
        var trader = Seen(player, SpiceTrader)!;
        player.Ask("/TestService/Arrive", ("starSystemId", trader.NextStarSystemId));
        server.As(player, ask =>
        {
            ask.Item(QVResourceGroup.MineralItemDesignId).Quantity = held;
            ask.Save(ask.Item(QVResourceGroup.MineralItemDesignId));
            return ask.Player.Credits = 1000;
        });
        player.Look(static () => ShipManager.Instance.PlayerShip!.TotalMinerals = 400);
        Assert.Null(Buy(player, trader, 0, convert: true));
        Assert.Equal((0, 0), (server.As(player, static ask => ask.Ship.TotalMinerals),
            player.Look(static () => ShipManager.Instance.PlayerShip!.TotalMinerals)));
    }

    [Fact]
    public void A_player_who_looks_a_moment_too_early_still_meets_the_next_trader()
    {
        var player = server.Traveler("device-of-one");
        var trader = Seen(player, SpiceTrader)!;
        server.Pass(trader.ExpiryDate - server.As(player, static ask => ask.Now) - TimeSpan.FromSeconds(2));
        Assert.Contains(All(player),
            next => next.StarSystemMarkerGeneratorId == SpiceTrader && next.ExpiryDate == trader.ExpiryDate.AddDays(1));
    }

    [Fact]
    public void A_ship_on_the_map_is_at_the_same_place_for_game_and_server()
    {
        var player = server.Traveler("device-of-one");
        var trader = Seen(player, SpiceTrader)!;
        var start = trader.NextStarSystemId;
        for (var minutes = 0; minutes < 140; minutes += 20)
        {
            server.Pass(TimeSpan.FromMinutes(20));
            var answer = player.Play<QVSystemMarker?>(done =>
                GalaxyManager.Instance.UpdateMarkerMovement(trader.StarSystemMarkerId, (_, marker) => done(marker)))!;
            Assert.True(minutes < 100 == (answer.NextStarSystemId == start), $"{minutes}: {answer.Serialize()}");
            Assert.True(answer.NextStarSystemArrivalDate > server.As(player, static ask => ask.Now));
        }
    }

    [Fact]
    public void A_beaten_ship_leaves_its_box_and_nobody_wins_trophies()
    {
        var player = server.Traveler("device-of-one");
        player.Ask("/TestService/Fly", ("captain", "Zero"));
        var ship = Seen(player, LateNotice)!;
        Assert.Equal("You must first travel to this star system.",
            player.Ask("/BattleService/CreateBattleFromMarker2", call => Call(call, ship)).Message);
        player.Ask("/TestService/Arrive", ("starSystemId", ship.NextStarSystemId));
        var before =
            server.As(player, static ask => (ask.Player.Trophy, ask.Player.PVPAttackWins, ask.Ship.ImmunityDate));
        var offer =
            player.Ask("/BattleService/CreateBattleFromMarker2", call => Call(call, ship)).Record<QVBattle>("Battle");
        var battle = player.Accept(offer.BattleId);
        var answer = player.Finish(battle, OutcomeType.AttackerWon);
        Assert.Equal(OutcomeType.AttackerWon,
            server.As(player, ask => ask.World.Find<QVBattle>(World.Shared, battle.BattleId)!.OutcomeType));
        Assert.True(answer.Record<QVSystemMarker>("StarSystemMarker").CompletionDate >= TestServer.Noon);
        Assert.Equal(before,
            server.As(player, static ask => (ask.Player.Trophy, ask.Player.PVPAttackWins, ask.Ship.ImmunityDate)));

        server.Pass(TimeSpan.FromHours(20));
        Assert.Equal(ship.NextStarSystemId, Seen(player, LateNotice)!.NextStarSystemId);
        var minerals = server.As(player, static ask => ask.Ship.TotalMinerals);
        for (var i = 0; i < 2; i++) Assert.True(Collect(player, ship));
        Assert.Equal(minerals + 1500, server.As(player, static ask => ask.Ship.TotalMinerals));
        // The next search is about somebody else.
        player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon);
        Assert.Empty(server.As(player, static ask => ask.World.All<UserMarker>(ask.PlayerId)
            .Where(static own => own.MarkerProgressValue > 1).ToList()));
    }

    /// <summary>The ship stays for the fight that has begun, and for no other one.</summary>
    [Theory]
    [InlineData(30, true)]
    [InlineData(-1, false)]
    public void A_ship_whose_time_runs_out_still_pays_a_player_who_is_fighting_it(int secondsLeft, bool isThere)
    {
        var player = server.Traveler("device-of-one");
        player.Ask("/TestService/Fly", ("captain", "Zero"));
        var ship = Seen(player, LateNotice)!;
        player.Ask("/TestService/Arrive", ("starSystemId", ship.NextStarSystemId));
        var offer =
            player.Ask("/BattleService/CreateBattleFromMarker2", call => Call(call, ship)).Record<QVBattle>("Battle");
        Change(player, ship, (ask, marker) => marker.ExpiryDate = ask.Now.AddSeconds(secondsLeft));
        var refusal = player.Play<string>(done =>
            BattleManager.Instance.AcceptBattle(new QVSDownloadCompletionHandler(BattleManager.Instance.Object,
                (message, success, _, _) => done(success ? "" : message)), offer.BattleId, 0));
        Assert.Equal(isThere ? "" : "This opponent is gone.", refusal);
        if (!isThere) return;
        // The ship sets out in the meantime.
        Change(player, ship, static (_, marker) => marker.NextStarSystemId = marker.DestinationStarSystemId = 6);
        player.Finish(offer, OutcomeType.AttackerWon);
        Assert.Equal(ship.NextStarSystemId, Seen(player, LateNotice)!.NextStarSystemId);
        Assert.True(Collect(player, ship));
    }

    /// <summary>Some come back only at the weekend.</summary>
    [Fact]
    public void A_player_who_helped_to_beat_a_shared_enemy_still_finds_the_box_days_later()
    {
        var (victor, helper) = (server.Traveler("device-of-one"), server.Traveler("device-of-two"));
        foreach (var player in (TestPlayer[])[victor, helper]) player.Ask("/TestService/Fly", ("captain", "Zero"));
        server.Pass(TimeSpan.FromDays(3));
        var fleet = Seen(victor, TaxSeason)!;
        foreach (var player in (TestPlayer[])[victor, helper])
            player.Ask("/TestService/Arrive", ("starSystemId", fleet.NextStarSystemId));
        Change(victor, fleet, static (_, marker) => marker.CompletionValueRemaining = 1);
        var battles = ((TestPlayer[])[victor, helper]).Select(player =>
            player.Accept(player.Ask("/BattleService/CreateBattleFromMarker2", call => Call(call, fleet))
                .Record<QVBattle>("Battle").BattleId)).ToList();
        // The victor may have flown to where nobody else can get.
        victor.Ask("/TestService/Arrive", ("starSystemId", fleet.NextStarSystemId + 1));
        victor.Finish(battles[0], OutcomeType.AttackerWon);
        // Somebody else was faster.
        helper.Report(battles[1], OutcomeType.AttackerWon);
        server.Pass(TimeSpan.FromDays(3));
        Assert.True(Collect(helper, fleet));
        server.Pass(TimeSpan.FromDays(5));
        Assert.DoesNotContain(All(victor), marker => marker.StarSystemMarkerId == fleet.StarSystemMarkerId);
    }

    [Fact]
    public void A_trader_on_a_one_way_route_stays_where_it_ends()
    {
        const int harbor = 9, home = 7;
        var player = server.Traveler("device-of-one");
        Assert.Equal(harbor, Seen(player, OddJobs)!.NextStarSystemId);
        // It waits two hours and flies less than one.
        foreach (var hours in (int[])[3, 1, 4])
        {
            server.Pass(TimeSpan.FromHours(hours));
            var trader = Seen(player, OddJobs)!;
            Assert.Equal((home, home, home),
                (trader.FromStarSystemId, trader.NextStarSystemId, trader.DestinationStarSystemId));
        }
    }

    /// <summary>Each open map would otherwise ask for its next trip without a pause.</summary>
    [Fact]
    public void A_ship_without_a_further_route_still_counts_as_arrived()
    {
        var player = server.Traveler("device-of-one");
        var trader = Seen(player, SpiceTrader)!;
        Change(player, trader, static (ask, marker) => (marker.StarSystemMarkerGeneratorId, marker.LastUpdateDate,
            marker.NextStarSystemArrivalDate) = (0, ask.Now.AddMinutes(-9), ask.Now.AddMinutes(-1)));
        var answer = player.Play<QVSystemMarker?>(done =>
            GalaxyManager.Instance.UpdateMarkerMovement(trader.StarSystemMarkerId, (_, marker) => done(marker)))!;
        Assert.True(answer.LastUpdateDate >= answer.NextStarSystemArrivalDate);
    }

    /// <summary>A world from somebody else may have made markers for all years to come.</summary>
    [Theory]
    [InlineData(SpiceTrader)]
    [InlineData(999)]
    public void A_marker_lasts_no_longer_than_its_generator_lets_it(int generator)
    {
        var player = server.Traveler("device-of-one");
        var left = Seen(player, SpiceTrader)!;
        Change(player, left, (ask, marker) =>
            (marker.StarSystemMarkerGeneratorId, marker.ExpiryDate) = (generator, ask.Now.AddYears(60)));
        Assert.DoesNotContain(left.StarSystemMarkerId, server.As(player, static ask =>
            Markers.RenewAndList(ask).ConvertAll(static marker => marker.StarSystemMarkerId)));
    }

    /// <summary>All of them are still there on the next day, when the table that asked for them is gone.</summary>
    [Fact]
    public void No_table_fills_the_map_with_markers()
    {
        var player = server.Traveler("device-of-one");
        server.Pass(TimeSpan.FromDays(7));
        Assert.InRange(server.As(player, static ask =>
        {
            var trader = DesignTables.MarkerGeneratorDesigns.Find(SpiceTrader)!;
            (trader.NumberOfMarkers, trader.MaxActiveMarkers) = (1000, 1000);
            return Markers.RenewAndList(ask).Count;
        }), 50, 200);
    }

    [Fact]
    public void An_enemy_fleet_has_several_ships_and_its_hunter_can_meet_any_of_them()
    {
        var player = server.Traveler("device-of-one");
        player.Ask("/TestService/Fly", ("captain", "Zero"));
        server.Pass(TimeSpan.FromDays(3));
        var fleet = Seen(player, TaxSeason)!;
        player.Ask("/TestService/Arrive", ("starSystemId", fleet.NextStarSystemId));
        var met = new HashSet<int>();
        for (var i = 0; i < 40 && met.Count < 2; i++)
            met.Add(player.Ask("/BattleService/CreateBattleFromMarker2", call => Call(call, fleet))
                .Record<QVBattle>("Battle").DefendingShipId);
        Assert.Equal(fleet.ShipIds.Order(), met.Order());
        Assert.Equal(2, met.Count);
    }

    private void Change(TestPlayer player, QVSystemMarker seen, Action<Ask, QVSystemMarker> change) =>
        server.As(player, ask =>
        {
            var marker = ask.World.Find<QVSystemMarker>(seen.IsGlobalMarker ? World.Shared : ask.PlayerId,
                seen.StarSystemMarkerId)!;
            change(ask, marker);
            Markers.Save(ask, marker);
            return 0;
        });

    private static ServerCall Call(ServerCall call, QVSystemMarker marker) =>
        call.With("starSystemMarkerId", marker.StarSystemMarkerId).Checked(ServerCall.Time, Configuration.ChecksumKey)
            .Token();

    private static List<QVSystemMarker> All(TestPlayer player) => player.Play<List<QVSystemMarker>>(static done =>
        GalaxyManager.Instance.DownloadStarSystemMarkers(new QVSDownloadCompletionHandler(GalaxyManager.Instance.Object,
            (_, _, _, _) => done(GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers()))));

    private static QVSystemMarker? Seen(TestPlayer player, int generator) =>
        All(player).Find(marker => marker.StarSystemMarkerGeneratorId == generator);

    private static bool Collect(TestPlayer player, QVSystemMarker marker) =>
        player.Play<bool>(done => GalaxyManager.Instance.CollectMarker(marker.StarSystemMarkerId,
            (_, failure) => done(failure == null)));

    private static QVServerMessage? Buy(TestPlayer player, QVSystemMarker trader, int offer, bool convert = false) =>
        player.Play<QVServerMessage?>(done =>
            GalaxyManager.Instance.PurchaseFromMarker(trader.StarSystemMarkerId, offer,
                TraderOffer.Of(trader).Find(each => each.Index == offer)!.Reward.rewardString, convert,
                (failure, _) => done(failure)));
}
