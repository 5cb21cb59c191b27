using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class MarketTests : IDisposable
{
    private const int Bar = 376, Cap = 40;
    private const string Taken = "All your stalls on the market are taken.";

    private readonly TestServer server = new();
    private readonly TestPlayer[] players;

    public MarketTests()
    {
        players = [.. new[] { "device-of-anna", "device-of-ben", "device-of-carl" }.Select(server.Captain)];
        foreach (var player in players)
        {
            server.As(player, static ask =>
            {
                ask.Save(new QVResearch
                {
                    ResearchDesignId = 25002, ShipId = ask.Ship.ShipId, ResearchState = ResearchState.Completed
                });
                (ask.Player.CreationDate, ask.Player.LastPurchaseDate, ask.Player.Trophy, ask.Player.Credits) =
                    (TestServer.Noon.AddDays(-3), TestServer.Noon, 500, 10_000);
                ask.Save(ask.Player);
                // First ships have no tasks about the market.
                ask.Ship.ShipDesignId =
                    DesignTables.ShipDesigns.All.First(static design => design.ShipLevel == 2).ShipDesignId;
                ask.Save(ask.Ship);
                ask.Give(new QVResourceGroup(CurrencyType.Item, 50, Bar));
                return 0;
            });
        }
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Goods_and_money_change_hands_once()
    {
        var (anna, ben, carl) = (players[0], players[1], players[2]);
        // Only a seller who is a member pays less tax.
        server.As(ben, static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now.AddDays(1);
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Equal("", Sell(anna, 5, CurrencyType.Vorazir, 1000));
        var offer = Offers(ben).Single(offer => offer.UserId == anna.Id);
        Assert.Equal((ActivityType.MarketListed, $"item:{Bar}x5", "vorazir:1000"),
            (offer.ActivityType, offer.Argument, offer.ActivityArgument));
        Assert.NotEqual("", Buy(anna, offer.SaleId));
        Assert.Equal("", Buy(ben, offer.SaleId));
        Assert.Equal("This is no longer for sale.", Buy(ben, offer.SaleId));
        Assert.Equal("This is no longer for sale.", Buy(carl, offer.SaleId));
        CollectAll();
        Assert.Equal([(45, 10_800), (55, 9_000), (50, 10_000)], players.Select(Owned));
        Assert.Equal([1, 0, 0], players.Select(player => server.As(player, static ask => ask.Tasks.Find(
            static task => task.TaskDesign!.ObjectiveType == ObjectiveType.SuccessfulSales)!.ProgressValue)));
        // It shows who has bought it, with nothing of the seller.
        server.As(ben, static ask =>
        {
            ask.Player.Trophy = 640;
            ask.Save(ask.Player);
            return 0;
        });
        var sold =
            Offers(anna).Single(sold => sold.ActivityType == ActivityType.MarketSold && sold.SaleId == offer.SaleId);
        Assert.Equal((anna.Id, ben.Id, 640), (sold.ToUserId, sold.UserId, sold.Trophy));

        Assert.Equal("", Sell(anna, 1, CurrencyType.Vorazir, 5000));
        foreach (var (quantity, currency, price) in new[]
        {
            (0, CurrencyType.Vorazir, 5), (100, CurrencyType.Vorazir, 5), (1, CurrencyType.Vorazir, 5001),
            (1, CurrencyType.Vorazir, 0), (1, CurrencyType.Mineral, 100), (1, CurrencyType.Item, 1)
        })
            Assert.NotEqual("", Sell(anna, quantity, currency, price));
        Assert.Equal(("", ""), (Sell(anna, 1, CurrencyType.Vorazir, 5000), Sell(anna, 1, CurrencyType.Vorazir, 5000)));
        Assert.Equal(Taken, Sell(anna, 1, CurrencyType.Vorazir, 5000));
        server.As(anna, static ask =>
        {
            ask.Player.UserStatus |= UserStatus.BannedFromMarket;
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Equal("You may no longer trade.", Sell(anna, 1, CurrencyType.Vorazir, 5000));
        server.Pass(TimeSpan.FromHours(25));
        CollectAll();
        Assert.Equal((45, 10_800), Owned(anna));
        server.As(ben, static ask =>
        {
            ask.Player.LastPurchaseDate = XmlValues.OriginDate;
            ask.Save(ask.Player);
            return 0;
        });
        Assert.NotEqual("", Sell(ben, 1, CurrencyType.Vorazir, 5));
    }

    [Fact]
    public void Gear_that_is_being_worn_is_not_for_sale()
    {
        var anna = players[0];
        var (captain, cap) = server.As(anna, static ask => (ask.Ship.QVMainCharacters[0].CharacterId,
            ask.Give(new QVResourceGroup(CurrencyType.Item, 2, Cap))[0].ItemId));
        Assert.Equal("", anna.Ask("/CharacterService/WearItem", ("characterId", captain), ("itemId", cap)).Message);
        Assert.Equal(("You don't have enough of the required item.", ""),
            (Sell(anna, 2, CurrencyType.Vorazir, 100, Cap), Sell(anna, 1, CurrencyType.Vorazir, 100, Cap)));
    }

    [Fact]
    public void Members_have_one_more_stall_but_none_without_research()
    {
        var ben = players[1];
        server.As(ben, static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now.AddDays(1);
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Equal(["", "", "", "", Taken],
            Enumerable.Range(0, 5).Select(_ => Sell(ben, 1, CurrencyType.Vorazir, 5000)));
        server.Pass(TimeSpan.FromHours(25));
        server.As(ben, static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now.AddDays(1);
            ask.Save(ask.Player);
            var research = ask.Researches.Single();
            research.ResearchState = ResearchState.None;
            ask.Save(research);
            return 0;
        });
        Assert.Equal(Taken, Sell(ben, 1, CurrencyType.Vorazir, 5000));
    }

    [Fact]
    public void A_thousand_sales_purchases_and_ended_offers_lose_and_duplicate_nothing()
    {
        var (random, tax) = (new Random(7), 0);
        for (var step = 0; step < 1000; step++)
        {
            var player = players[random.Next(players.Length)];
            switch (random.Next(5))
            {
                case 0 or 1: Sell(player, random.Next(1, 4), CurrencyType.Vorazir, random.Next(400, 900)); break;
                case 2 or 3 when Offers(player).FindAll(offer => offer.ActivityType == ActivityType.MarketListed
                    && players.Any(seller => seller.Id == offer.UserId)) is { Count: > 0 } offers:
                    var offer = offers[random.Next(offers.Count)];
                    var price = offer.ActivityArgumentResourceGroup[0].quantity;
                    if (Buy(player, offer.SaleId).Length == 0) tax += price * 20 / 100;
                    break;
                case 4 when random.Next(6) == 0: server.Pass(TimeSpan.FromHours(random.Next(1, 20))); break;
            }
        }
        server.Pass(TimeSpan.FromHours(25));
        CollectAll();
        Assert.True(tax > 1000);
        Assert.Equal((150, 30_000 - tax),
            (players.Sum(player => Owned(player).Items), players.Sum(player => Owned(player).Vorazir)));
    }

    [Fact]
    public void A_lone_player_finds_captains_who_sell_and_buy()
    {
        var offers = Offers(players[0]);
        Assert.Equal([3, 3, 6], offers.GroupBy(static offer => offer.ActivityArgument.Split(':')[0])
            .OrderBy(static group => group.Count()).Select(static group => group.Count()));
        server.Pass(TimeSpan.FromDays(9));
        Assert.Equal(12, Offers(players[0]).Count);

        var price = PriceToday();
        Assert.Equal(("", ""),
            (Sell(players[0], 1, CurrencyType.Vorazir, price), Sell(players[0], 1, CurrencyType.Vorazir, price + 1)));
        server.Pass(TimeSpan.FromHours(5));
        CollectAll();
        Assert.Equal((48, 10_000 + price - price * 20 / 100), Owned(players[0]));
    }

    /// <summary>
    /// What they sell for minerals they never buy, or minerals would
    /// grow by themselves; and all kinds of money come out of one purse.
    /// </summary>
    [Fact]
    public void Captains_pay_in_every_currency_until_the_weeks_purse_is_empty()
    {
        const int sandwich = 5;
        var anna = players[0];
        var price = PriceToday();
        server.As(anna, static ask =>
        {
            ask.Ship.ShipDesignId =
                DesignTables.ShipDesigns.All.First(static design => design.ShipLevel == 5).ShipDesignId;
            ask.Save(ask.Ship);
            return ask.Give(new QVResourceGroup(CurrencyType.Item, 1, sandwich)).Count;
        });
        Assert.Equal("", Sell(anna, 1, CurrencyType.Mineral, 1, sandwich));
        Assert.Equal("", Sell(anna, 1, CurrencyType.Mineral, Prices.ResourcesFor(price)));
        server.Pass(TimeSpan.FromHours(5));
        Assert.Equal($"mineral:{Prices.ResourcesFor(price) - Prices.ResourcesFor(price) * 20 / 100}",
            Letter("Sold on the market: Protein Bar. Here is your money."));
        var rest = 100 / PriceToday() * PriceToday();
        Assert.Equal("", Sell(anna, 100 / PriceToday(), CurrencyType.Vorazir, rest));
        server.Pass(TimeSpan.FromHours(25));
        Assert.Equal($"item:{Bar}x{rest / price}",
            Letter("Captains pay you at most 100 Vorazir a week, and this would have exceeded that. You can have it back."));
        Assert.Equal($"item:{sandwich}x1", Letter("Nobody wanted this. You can have it back."));

        string Letter(string text) => server.As(anna, ask => ask.World.All<QVMessage>(ask.PlayerId)
            .Single(letter => letter.MessageString == text).ActivityArgument);
    }

    [Fact]
    public void Prices_move_by_a_third_at_most_and_are_shown_in_the_history()
    {
        Offers(players[0]);
        server.Pass(TimeSpan.FromDays(14));
        Offers(players[0]);
        var days = History();
        Assert.True(days.Distinct().Count() > 4, string.Join(' ', days));
        Assert.All(days, static price => Assert.InRange(price, 28, 52));
        Assert.Equal(PriceToday(), days[^1]);
        // Captains buy from each other what no player wanted.
        Assert.InRange(server.As(players[0], static ask => ask.World.All<Offer>(Market.Past(ask))
            .Count(static sale => sale.SaleStatus == SaleStatus.Sold && sale.BuyerId != sale.SellerId)), 1, 14 * 12);
    }

    /// <summary>A new account costs nothing, and begins with much that others would like to have.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(500, 2)]
    public void The_goods_of_new_accounts_never_reach_others(int trophies, int days)
    {
        var (anna, fresh) = (players[0], players[1]);
        server.As(fresh, ask =>
        {
            (ask.Player.Trophy, ask.Player.PurchaseRewardPoints, ask.Player.CreationDate) =
                (trophies, 50, TestServer.Noon.AddDays(-days));
            ask.Save(ask.Player);
            return 0;
        });
        const string refused =
            "Two players can trade only when both have at least 100 trophies and have played for 3 days.";
        Sell(anna, 1, CurrencyType.Vorazir, 5000);
        Sell(fresh, 9, CurrencyType.Vorazir, 1);
        Assert.Equal((refused, refused), (Buy(fresh, Sale(anna)), Buy(anna, Sale(fresh))));
        Assert.Contains("100 trophies and have played for 3 days", Give(fresh, anna));
        // Captains trade with everybody.
        Assert.Equal("", Buy(fresh,
            Offers(fresh).First(offer => offer.ActivityArgument.StartsWith("vorazir", StringComparison.Ordinal)
                && players.All(player => player.Id != offer.UserId)).SaleId));

        Assert.Equal(Enumerable.Repeat("", 10).Append("You have reached today's limit."),
            Enumerable.Range(0, 11).Select(_ => Give(anna, fresh)));
        server.Pass(TimeSpan.FromDays(1));
        fresh.Ask("/UserService/ReportUser2", ("friendUserId", anna.Id));
        Assert.Equal("This player can't be found.", Give(anna, fresh));

        int Sale(TestPlayer seller) => Offers(players[2]).Single(offer => offer.UserId == seller.Id).SaleId;

        string Give(TestPlayer giver, TestPlayer receiver)
        {
            var cap =
                server.As(giver, static ask => ask.Give(new QVResourceGroup(CurrencyType.Item, 1, Cap)).First().ItemId);
            return giver.Play<string>(done => ItemManager.Instance.GiftItem(cap, receiver.Id,
                failure => done(failure?.Message ?? "")));
        }
    }

    /// <summary>Nobody can buy from them, and accounts cost nothing.</summary>
    [Fact]
    public void A_crowd_of_new_accounts_doesnt_hide_the_offers_of_others()
    {
        var (anna, fresh) = (players[0], players[1]);
        Sell(anna, 1, CurrencyType.Vorazir, 700);
        var counts = server.As(fresh, static ask =>
        {
            ask.Player.CreationDate = ask.Now;
            var date = ask.Now;
            for (var i = 0; i < 50; i++)
                Market.List(ask, ask.Player, new QVResourceGroup(CurrencyType.Item, 1, Bar), 5000.ToVorazirObject(),
                    date);
            return ask.Pushed.CountBy(static push => push.Channel).ToDictionary();
        });
        Assert.Equal((10, 40), (counts[ChannelNames.Market], counts[ChannelNames.Player(fresh.Id)]));
        foreach (var design in (int[])[0, Bar])
        {
            var offers = Offers(players[2],
                $"itemSubType=None&rarity=None&currencyType=Unknown&itemDesignId={design}&userId=0");
            Assert.Equal((1, 10), (offers.Count(offer => offer.UserId == anna.Id),
                offers.Count(offer => offer.UserId == fresh.Id)));
        }
        Assert.Contains("CurrencyValue=\"700\"",
            server.Get($"/MarketService/ListSalesByItemDesignId?itemDesignId={Bar}&saleStatus=Listed&from=0&to=40"));
    }

    [Fact]
    public void Sales_to_oneself_dont_push_out_others_and_dont_bring_captains_back_sooner()
    {
        var (anna, ben, carl) = (players[0], players[1], players[2]);
        var price = PriceToday();
        Sell(carl, 1, CurrencyType.Vorazir, 777);
        Assert.Equal("", Buy(ben, Offers(ben).Single(offer => offer.UserId == carl.Id).SaleId));
        var pieces = 100 / price;
        Sell(anna, pieces, CurrencyType.Vorazir, price * pieces);
        server.Pass(TimeSpan.FromHours(5));
        Assert.DoesNotContain(Offers(ben),
            offer => offer.UserId == anna.Id && offer.ActivityType == ActivityType.MarketListed);
        for (var i = 0; i < 60; i++)
        {
            Assert.Equal("", Sell(anna, 1, CurrencyType.Vorazir, 1));
            Assert.Equal("", Buy(ben, Offers(ben)
                .Single(offer => offer.UserId == anna.Id && offer.ActivityType == ActivityType.MarketListed).SaleId));
            server.As(anna, static ask => ask.Give(new QVResourceGroup(CurrencyType.Item, 1, Bar)).Count);
        }
        Assert.Equal((50, 1), server.As(anna, ask => (Sold(ask, anna), Sold(ask, carl))));
        Sell(anna, pieces, CurrencyType.Vorazir, price * pieces);
        server.Pass(TimeSpan.FromHours(5));
        Assert.Contains(Offers(ben),
            offer => offer.UserId == anna.Id && offer.ActivityType == ActivityType.MarketListed);
        server.Pass(TimeSpan.FromDays(15));
        Assert.Equal((0, 0), server.As(anna, ask => (Sold(ask, anna), Sold(ask, carl))));

        static int Sold(Ask ask, TestPlayer seller) =>
            ask.World.All<Offer>(Market.Past(ask)).Count(sale => sale.SellerId == seller.Id);
    }

    /// <summary>Each sale leaves letters, and two players could sell each other the same thing without end.</summary>
    [Fact]
    public void A_player_who_leaves_everything_in_the_inbox_cant_trade()
    {
        const string full = "Your storage is full.";
        var (anna, ben) = (players[0], players[1]);
        Assert.Equal("", Sell(anna, 1, CurrencyType.Vorazir, 5));
        var sale = Offers(ben).Single(offer => offer.UserId == anna.Id).SaleId;
        foreach (var player in (TestPlayer[])[anna, ben])
            server.As(player, static ask =>
            {
                for (var i = 0; i < 3000; i++)
                    ask.Save(new QVMessage { ActivityType = ActivityType.Reward, ActivityArgument = "vorazir:5" });
                return true;
            });
        Assert.Equal((full, full), (Sell(anna, 1, CurrencyType.Vorazir, 5), Buy(ben, sale)));
    }

    [Fact]
    public void The_filter_and_the_price_history_show_only_the_chosen_item()
    {
        Sell(players[0], 2, CurrencyType.Vorazir, 100);
        Buy(players[1], Offers(players[1]).Single(offer => offer.UserId == players[0].Id).SaleId);
        Sell(players[0], 1, CurrencyType.Vorazir, 70);
        Assert.Single(Offers(players[1], "itemSubType=None&rarity=None&currencyType=Vorazir&itemDesignId=376&userId=0"),
            offer => offer.UserId == players[0].Id);
        Assert.Empty(Offers(players[1], "itemSubType=None&rarity=None&currencyType=Gas&itemDesignId=376&userId=0"));
        Assert.Single(Offers(players[0],
            $"itemSubType=None&rarity=None&currencyType=Unknown&itemDesignId=0&userId={players[0].Id}"));
        var history = History();
        Assert.Equal((14, 50), (history.Count, history[^1]));
        var sold = server.Get("/MarketService/ListSalesByItemDesignId?itemDesignId=376&saleStatus=Sold&from=0&to=3");
        Assert.Contains("SaleStatus=\"Sold\"", sold);
        // Everybody reads who bought it, and nobody when.
        Assert.DoesNotContain($"{TestServer.Noon:yyyy-MM-dd}", sold);
    }

    private int PriceToday() =>
        server.As(players[0], static ask => DesignTables.ItemDesigns.Find(Bar)!.PriceOn(ask.Now));

    private List<long> History() =>
        QVObject.DeserializeList<QVHistory>(System.Xml.Linq.XElement.Parse(
                server.Get($"/HistoryService/PriceHistory?itemDesignId={Bar}")).Element("Histories")!.ToString())
            .ConvertAll(static day => day.Value);

    private string Sell(TestPlayer player, int quantity, CurrencyType currency, int price, int design = Bar)
    {
        var item = server.As(player, ask => ask.Item(design).ItemId);
        return player.Play<string>(done => MarketManager.Instance.SellItem(item, quantity, currency, price,
            failure => done(failure?.Message ?? "")));
    }

    private static string Buy(TestPlayer player, int sale) =>
        player.Play<string>(done => MarketManager.Instance.PurchaseItem(sale, new QVResourceGroup(),
            failure => done(failure?.Message ?? "")));

    private static List<QVMessage> Offers(TestPlayer player,
        string filter = "itemSubType=None&rarity=None&currencyType=Unknown&itemDesignId=0&userId=0") =>
            QVObject.DeserializeList<QVMessage>(
                    System.Xml.Linq.XElement.Parse(player.Ask("/MessageService/ListActiveMarketplaceMessages5",
                [.. filter.Split('&').Select(static part => (part.Split('=')[0], (object)part.Split('=')[1]))]).Text)
                    .Element("Messages")!.ToString());

    private (int Items, int Vorazir) Owned(TestPlayer player) =>
        server.As(player, static ask => (ask.Item(Bar).Quantity, ask.Player.Credits));

    private void CollectAll()
    {
        foreach (var player in players)
        {
            var letters = server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)
                .Where(static letter => letter.ActivityType == ActivityType.Reward)
                .Select(static letter => letter.MessageId).ToList());
            foreach (var letter in letters)
                Assert.Equal("", player.Ask("/MessageService/CollectReward2",
                    call => call.With("messageId", letter).CheckedByLogin().Token()).Message);
        }
    }
}
