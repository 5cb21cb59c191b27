using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>The practice store can't be talked into more than it gives.</summary>
public sealed class TillTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void Only_the_buyer_with_the_receipt_gets_the_goods_and_only_once()
    {
        var (buyer, thief) = (server.Captain("device-of-a-buyer"), server.Captain("device-of-a-thief"));
        var before = Money(buyer);
        var secret = System.Xml.Linq.XElement.Parse(Order(buyer, "500vorazir", "k1").Text).Attribute("secret")!.Value;
        foreach (var (who, product, key, receipt) in new[]
        {
            (thief, "500vorazir", "k1", secret), (buyer, "1200vorazir", "k1", secret),
            (buyer, "500vorazir", "k2", secret), (buyer, "500vorazir", "k1", "0000"), (buyer, "500vorazir", "k1", "")
        })
            Assert.NotEqual("", Buy(who, product, key, receipt).Message);
        Assert.Equal((before, before), (Money(buyer), Money(thief)));

        Assert.Equal("", Buy(buyer, "500vorazir", "k1", secret).Message);
        var credited = Money(buyer);
        Assert.Equal(before + 550, credited);
        Assert.Equal(ErrorCode.AlreadyVerifiedReceipt, Buy(buyer, "500vorazir", "k1", secret).Code);
        Assert.Equal(credited, Money(buyer));
    }

    /// <summary>Ordered on two devices at once, it is paid once.</summary>
    [Fact]
    public void A_season_has_one_pass()
    {
        var player = server.Captain("device-of-a-fan");
        var secrets =
            new[] { "k1", "k2" }.ToDictionary(static key => key, key => Order(player, "seasonpass", key)["secret"]!);
        Assert.Equal("", Buy(player, "seasonpass", "k1", secrets["k1"]).Message);
        var paid = Paid();
        Assert.Equal(ErrorCode.PurchaseOnceOnlyError, Buy(player, "seasonpass", "k2", secrets["k2"]).Code);
        Assert.InRange(Paid(), 1, paid - 1);
        Assert.NotEqual("", Order(player, "seasonpass", "k3").Message);

        int Paid() => StoreWeek.Left("", TestServer.Noon) - server.As(player,
            static ask => StoreWeek.Left(ask.Player.PracticeOrders, ask.Now));
    }

    [Fact]
    public void Purchases_have_a_weekly_limit()
    {
        var player = server.Captain("device-of-a-saver");
        Assert.Equal("", Order(player, "1200vorazir", "k1").Message);
        Assert.NotEqual("", Order(player, "500vorazir", "k2").Message);
        // The same order again, a more expensive pack under its name, an offer that isn't open, and what belongs to
        // offers only.
        Assert.Equal("", Order(player, "1200vorazir", "k1").Message);
        Assert.NotEqual("", Order(player, "sale1", "k3").Message);
        Assert.NotEqual("", Order(player, "x14000vorazir", "k4").Message);
        Assert.NotEqual("", Order(player, "500vorazir", "k5", 25002).Message);
        Assert.Equal("", Order(player, "monthlymembership", "k6", 25003).Message);
        server.Pass(TimeSpan.FromDays(7.1));
        Assert.Equal("", Order(player, "500vorazir", "k7").Message);
    }

    /// <summary>The flag for it is set in a test world only.</summary>
    [Fact]
    public void Where_test_payments_are_allowed_a_purchase_needs_no_store()
    {
        var player = server.Captain("device-of-a-tester");
        var before = Money(player);
        Assert.Equal("This receipt isn't genuine.", Try());
        server.As(player,
            static ask => ask.World.Designs.Settings.Flags |= (long)SettingFlags.AllowTestPaymentInDevelopment);
        Assert.Equal("", Try());
        Assert.Equal("", Try());
        Assert.Equal(before + 550 + 500, Money(player));
        Assert.Equal(StoreWeek.MaxCents,
            server.As(player, static ask => StoreWeek.Left(ask.Player.PracticeOrders, ask.Now)));

        string Try() => player.Play<string>(static done => UserManager.Instance.TestPurchaseVorazir(500, "500vorazir",
            0, true, DeviceType.DeviceTypeGeneric, (_, verdict) => done(verdict.Error?.Message ?? "")));
    }

    [Fact]
    public void An_offer_doesnt_use_up_the_first_packs_bonus_or_the_next_days_offer()
    {
        var player = server.Captain("device-of-an-early-bird");
        var late = Order(player, "sale0", "k1", 24002)["secret"]!;
        server.Pass(TimeSpan.FromHours(13));
        Assert.Equal("", Buy(player, "sale0", "k1", late).Message);
        var another = Order(player, "sale0", "k2", 24002)["secret"]!;
        Assert.Equal("", Buy(player, "sale0", "k2", another).Message);
        Assert.Equal("This offer has ended.", Order(player, "sale0", "k3", 24002).Message);

        var before = Money(player);
        Buy(player, "500vorazir", "k4", Order(player, "500vorazir", "k4")["secret"]!);
        Assert.Equal(before + 550, Money(player));
    }

    /// <summary>Whichever day they arrive on.</summary>
    [Theory]
    [InlineData(24002, "sale0", 1), InlineData(24004, "sale1", 14)]
    public void A_once_a_round_bonus_is_given_once_for_all_orders_of_that_round(int offer, string product, int days)
    {
        var player = server.Captain("device-of-a-hoarder");
        server.Pass(TimeSpan.FromDays(1));
        var secrets = new[] { "k1", "k2", "k3" }
            .ToDictionary(static key => key, key => Order(player, product, key, offer)["secret"]!);
        server.Pass(TimeSpan.FromDays(days));
        var next = Order(player, product, "k4", offer)["secret"]!;
        Assert.Equal([ErrorCode.NoError, ErrorCode.PurchaseOnceOnlyError, ErrorCode.PurchaseOnceOnlyError],
            secrets.Select(order => Buy(player, product, order.Key, order.Value).Code));
        Assert.Equal("", Buy(player, product, "k4", next).Message);
    }

    [Fact]
    public void Each_weekend_the_larger_pack_brings_what_the_sale_says()
    {
        var player = server.Captain("device-of-a-weekender");
        server.As(player, static ask =>
        {
            (ask.Player.TutorialStatus, ask.Player.CreationDate) = (100, TestServer.Noon.AddDays(-9));
            Fleets.SetFleet(ask, ask.Player, Fleets.Make(ask, "Weekenders", DesignTables.Sprites.All[0].SpriteId),
                AllianceMembership.FleetAdmiral);
            ask.Save(ask.Player);
            return 0;
        });
        server.Pass(TimeSpan.FromDays(2));
        var brought = new Dictionary<SaleType, string>();
        for (var week = 0; week < 5; week++)
        {
            // The prizes of the month come first.
            player.Until(() => server.As(player, static ask => ask.World.All<Lot>(World.Shared).Count == 0));
            // And so do the last week's tasks.
            var last = server.As(player, static ask =>
            {
                _ = ask.Ship;
                return ask.World.NextId<QVMessage>();
            });
            var before = Money(player);
            Assert.Equal("",
                Buy(player, "1200vorazir", $"k{week}", Order(player, "1200vorazir", $"k{week}")["secret"]!).Message);
            var vorazir = Money(player) - before;
            server.As(player, ask =>
            {
                var goods = ask.World.All<QVMessage>(ask.PlayerId)
                    .Concat(ask.World.All<QVMessage>(World.OfFleet(ask.Player.AllianceId)))
                    .Where(line => line.MessageId > last).Select(static line => line.ActivityArgument);
                brought[ask.World.Designs.Today(ask.Now).SaleType] = $"{vorazir} {string.Join(' ', goods)}";
                return 0;
            });
            server.Pass(TimeSpan.FromDays(7));
        }
        Assert.Equal(new Dictionary<SaleType, string>
        {
            [SaleType.Character] = "1200 character:13024x1", [SaleType.Bonus] = "1440 ",
            [SaleType.Room] = "1200 room:18x10", [SaleType.Item] = "1200 item:71x1",
            [SaleType.FleetGift] = "1200 item:70x5",
        }, brought);
    }

    [Theory]
    [InlineData(AllianceMembership.Ensign, 1), InlineData(AllianceMembership.Candidate, 0)]
    public void Only_members_can_give_their_fleet_a_gift(AllianceMembership rank, int gifts)
    {
        var player = server.Captain("device-of-a-giver");
        var day = server.As(player, static ask => Enumerable.Range(0, 60).Select(day => ask.Now.AddDays(day))
            .First(date => ask.World.Designs.Today(date).SaleType == SaleType.FleetGift));
        server.Pass(day - TestServer.Noon);
        server.As(player, ask =>
        {
            (ask.Player.TutorialStatus, ask.Player.CreationDate) = (100, TestServer.Noon.AddDays(-9));
            Fleets.SetFleet(ask, ask.Player, Fleets.Make(ask, "Givers", DesignTables.Sprites.All[0].SpriteId), rank);
            return 0;
        });
        Assert.Equal("", Buy(player, "1200vorazir", "k1", Order(player, "1200vorazir", "k1")["secret"]!).Message);
        Assert.Equal(gifts, server.As(player, static ask => ask.World.All<QVMessage>(
            World.OfFleet(ask.Player.AllianceId)).Count(static line => line.ActivityType == ActivityType.Gift)));
    }

    private static int Money(TestPlayer player) =>
        int.Parse(System.Xml.Linq.XElement.Parse(player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))
            .Text).Attribute("Credits")!.Value, CultureInfo.InvariantCulture);
    private static TestPlayer.Answer Order(TestPlayer player, string product, string key, int offer = 0) =>
        player.Ask("/StoreService/Order", ("productId", product), ("key", key), ("promotionDesignId", offer));
    private static TestPlayer.Answer Buy(TestPlayer player, string product, string key, string secret) =>
        player.Ask("/UserService/PurchaseVorazir4", ("productId", product), ("transactionKey", key),
            ("secret", secret));
}
