using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class DaySaleTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void Each_day_of_a_year_has_an_offer_that_a_level_3_ship_can_afford()
    {
        var player = server.Captain("device-of-a-shopper");
        server.As(player, static ask =>
        {
            var ships = DesignTables.ShipDesigns.All.Where(static design =>
                design is { ShipLevel: 3, ShipType: ShipType.Player }).ToList();
            var (minerals, gas) =
                (ships.Min(static ship => ship.MineralCapacity), ships.Min(static ship => ship.GasCapacity));
            for (var day = 0; day < 365; day++)
            {
                var today = ask.World.Designs.Today(TestServer.Noon.AddDays(day));
                Assert.NotEqual(SaleType.None, today.LimitedCatalogType);
                Assert.True(today.LimitedCatalogCurrencyType switch
                {
                    CurrencyType.Mineral => minerals,
                    CurrencyType.Gas => gas,
                    _ => 200
                } >= today.LimitedCatalogCurrencyAmount, $"{today.LimitedCatalogExpiryDate}");
                Assert.Equal(today.CargoItems.Count, today.CargoPrices.Count);
            }
            Assert.Equal(ask.World.Designs.LiveOps.CargoItems.Count, ask.World.Designs.LiveOps.CargoPrices.Count);
            return 0;
        });
    }

    [Fact]
    public void The_days_offer_sells_out_for_everybody_and_is_restocked_on_the_hour()
    {
        var players = Enumerable.Range(0, 6).Select(number => server.Captain($"device-of-a-shopper-{number}")).ToList();
        players.ForEach(server.Trust);
        server.Pass(TimeSpan.FromDays(3));   // a Sunday: the gift
        // New accounts, of which anybody can make as many as there are pieces, take none from the others.
        Assert.Equal("", Buy(server.Captain("device-of-a-crowd")));
        Assert.Equal(["", "", "", "", "", "This offer is sold out."], players.Select(Buy));
        server.Pass(TimeSpan.FromHours(1));
        Assert.Equal(["You have already bought this today.", ""], [Buy(players[0]), Buy(players[5])]);
    }

    [Fact]
    public void Resources_missing_for_the_price_are_bought_with_the_offer_or_not_at_all()
    {
        var player = server.Captain("device-of-a-shopper");
        LiveOps today;
        while ((today = server.As(player, static ask => ask.World.Designs.Today(ask.Now))).LimitedCatalogPrice
                is not { resourceType: CurrencyType.Mineral, quantity: > 0 })
            server.Pass(TimeSpan.FromDays(1));
        server.As(player, static ask =>
        {
            ask.Pay(CurrencyType.Mineral, ask.Ship.TotalMinerals);
            ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 5000));
            return 0;
        });
        var before = Money();
        Assert.NotEqual("", Buy(allowConversion: false));
        Assert.Equal(before, Money());
        Assert.Equal("", Buy(allowConversion: true));
        var after = Money();
        Assert.Equal((0, true), (after.Minerals, after.Vorazir < before.Vorazir));
        Assert.Equal("You have already bought this today.", Buy(allowConversion: true));
        Assert.Equal(after, Money());

        string Buy(bool allowConversion) =>
            player.Play<ServerPurchase?>(done => UserManager.Instance.PurchaseCatalog(today.LimitedCatalogArgument,
                today.LimitedCatalogPrice, allowConversion,
                new(UserManager.Instance.Object, done)))?.error?.Message ?? "";
        (int Vorazir, int Minerals) Money() =>
            server.As(player, static ask => (ask.Player.Credits, ask.Ship.TotalMinerals));
    }

    [Fact]
    public void Nobody_pays_for_cargo_beyond_what_a_player_may_own()
    {
        var player = server.Captain("device-of-a-shopper");
        var id = server.As(player, static ask =>
        {
            var goods = ask.World.Designs.Today(ask.Now).CargoItems[0];
            ask.Give(goods);
            Designs.Find<ItemDesign>(goods.resourceId)!.MaxCount = ask.Item(goods.resourceId).Quantity;
            return goods.resourceId;
        });
        var before = Money();
        Assert.Equal(QVResourceGroup.ItemLimitObstacle, player.Ask("/UserService/CollectDailyReward2",
            ("dailyRewardStatus", DailyRewardStatus.Cargo1), ("argument", id)).Message);
        Assert.Equal(before, Money());

        (int, int, int) Money() =>
            server.As(player, static ask => (ask.Player.Credits, ask.Ship.TotalMinerals, ask.Ship.TotalGas));
    }

    [Fact]
    public void The_first_box_of_a_month_holds_a_crew_member_who_waits_in_the_inbox_for_a_free_bed()
    {
        var players = new[] { server.Captain("device-of-a-host"), server.Captain("device-of-a-full-house") };
        server.Pass(new DateTime(TestServer.Noon.Year, TestServer.Noon.Month, 1, 12, 0, 0, DateTimeKind.Utc)
            .AddMonths(1) - TestServer.Noon);
        var design = server.As(players[0], static ask => ask.World.Designs.Today(ask.Now).DailyRewardArgument);
        server.As(players[1], ask =>
        {
            while (ask.Ship.RecruitObstacle == null) Crews.Add(ask, Designs.Find<CharacterDesign>(design)!);
            return 0;
        });
        Assert.All(players, player => Assert.Equal("", player.Ask("/UserService/CollectDailyReward2",
            ("dailyRewardStatus", DailyRewardStatus.Box), ("argument", design)).Message));
        Assert.Equal([(1, 0), (0, 1)], players.Select(
            (player, at) => server.As(player, ask => (at == 0 ? ask.Ship.CountCharactersByCharacterDesign(design) : 0,
                ask.World.All<QVMessage>(ask.PlayerId).Count(letter =>
                    letter.ActivityArgument.Contains($"character:{design}", StringComparison.Ordinal))))));
        var letter = server.As(players[1],
            static ask => ask.World.All<QVMessage>(ask.PlayerId).First(static letter => letter.IsReward).MessageId);
        Assert.Equal("Please fire some crew before recruiting new ones.", players[1].Ask(
            "/MessageService/CollectReward2", call => call.With("messageId", letter).CheckedByLogin().Token()).Message);
    }

    private static string Buy(TestPlayer player) => player.Ask("/UserService/PurchaseCatalog2",
        static call => call.With("argument", 5).CheckedByLogin().Token().Post()).Message;
}
