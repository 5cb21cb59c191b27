using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class GoodsTests : IDisposable
{
    private const int Minerals = QVResourceGroup.MineralItemDesignId;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public GoodsTests() => player = server.Captain("device-of-one");

    public void Dispose() => server.Dispose();

    /// <summary>The game sees only stacks of its ship, and reads one of gear with a bonus as a single piece.</summary>
    [Fact]
    public void Goods_that_are_given_appear_aboard()
    {
        var (plain, rare) = server.As(player, static _ =>
            (Design(static design => !design.HasBonusStats), Design(static design => design.HasBonusStats)));
        Assert.Equal([5], Given(plain, 5));
        Assert.Equal([8], Given(plain, 3));
        Assert.Equal([1, 1, 1], Given(rare, 3));
        server.Restart();
        var items = server.As(player, static ask => ask.Ship.Items.Select(item => (item.ItemDesignId, item.Quantity,
            item.ShipId == ask.Ship.ShipId, HasBonus: item.BonusEnhancementValue > 0)).ToList());
        Assert.Contains((plain, 8, true, false), items);
        Assert.Equal(3, items.Count(item => item == (rare, 1, true, true)));

        // Two are paid with two pieces, which are gone with the next login.
        Assert.Throws<Refusal>(() => server.As(player, ask => Paid(ask, rare, 4)));
        Assert.Equal(1, server.As(player, ask => Paid(ask, rare, 2)));
        player.Ask("/ShipService/GetShipByUserId", ("userId", player.Id));
        Assert.Equal(1, server.As(player, ask => ask.Ship.Items.Count(item => item.ItemDesignId == rare)));
    }

    /// <summary>The world no longer has the first one.</summary>
    [Theory]
    [InlineData("item:99999x2|room:18x2|mineral:5", 2)]
    [InlineData("item:99999x2", 0)]
    public void A_letter_brings_everything_that_still_exists(string goods, int rooms)
    {
        var letter = server.As(player, ask =>
        {
            Messages.Letter(ask, ask.PlayerId, "What you earned.", goods);
            return ask.World.All<QVMessage>(ask.PlayerId).Last().MessageId;
        });
        Assert.Equal("", player.Ask("/MessageService/CollectReward2",
            call => call.With("messageId", letter).CheckedByLogin().Token()).Message);
        Assert.Equal((rooms, ActivityType.RewardCollected),
            server.As(player, ask => (ask.Ship.QVMainRooms.Count(static room => room.RoomDesignId == 18),
                ask.Own<QVMessage>(letter).ActivityType)));
    }

    /// <summary>"I had 400 yesterday" is what whoever runs a server hears first.</summary>
    [Fact]
    public void The_log_knows_where_Vorazir_went()
    {
        var before = server.As(player, static ask => ask.Player.Credits);
        player.Ask("/TestService/Give", ("rewards", "vorazir:51"));
        Assert.Throws<Refusal>(() => server.As<int>(player, static ask =>
        {
            ask.Pay(CurrencyType.Vorazir, 13);
            throw new Refusal("Something else is missing.");
        }));
        server.As(player, static ask =>
        {
            ask.Pay(CurrencyType.Vorazir, 17);
            return 0;
        });
        Assert.Contains($"/TestService/Give: player {player.Id} gets 51 Vorazir and has {before + 51}", server.Log);
        Assert.Contains($"player {player.Id} pays 17 Vorazir and has {before + 34}", server.Log);
        Assert.DoesNotContain("pays 13 Vorazir", server.Log);
    }

    [Fact]
    public void Gear_that_is_being_worn_cant_be_used_as_payment()
    {
        var gear =
            server.As(player, static _ => Design(static design => design is { IsGear: true, HasBonusStats: false }));
        Given(gear, 1);
        Assert.Throws<Refusal>(() => server.As(player, ask =>
        {
            var captain = ask.Ship.QVMainCharacters[0];
            captain.EquippedItems = [ask.Item(gear)];
            return Paid(ask, gear, 1);
        }));
    }

    [Fact]
    public void Goods_without_room_are_lost_only_if_they_were_loot()
    {
        var capacity = server.As(player, static ask => ask.Ship.MineralCapacity);
        Assert.Equal([capacity], Loot(10 * capacity));
        Assert.Empty(Loot(1));
        Assert.Equal([capacity + 100], Given(Minerals, 100));
    }

    /// <summary>Currencies that are counted by their amount are money, except for what players only gather.</summary>
    [Fact]
    public void Each_currency_has_a_name_and_a_picture_and_can_be_given_and_paid()
    {
        const int Price = 1_000_000;
        CurrencyType[] gathered = [CurrencyType.Score, CurrencyType.XP, CurrencyType.PassPoints];
        var currencies = CurrencyInfo.All.Where(info => info is { IsReward: true, Follows: CurrencyInfo.Rest.Amount }
            && !gathered.Contains(info.Type));
        foreach (var currency in currencies.OrderBy(static info => info.Type == CurrencyType.Supply))
        {
            // Only starbases have them.
            if (currency.Type == CurrencyType.Supply) TakeTheHelm();
            Assert.NotEqual("", currency.Name);
            Assert.NotEqual(CurrencyInfo.UnknownPicture, currency.Picture);
            server.As(player, ask =>
            {
                Assert.Contains(DesignTables.Sprites.All, sprite => sprite.SpriteKey == currency.Picture);
                var lack = Assert.Throws<Refusal>(() => ask.Pay(currency.Type, Price)).Message;
                Assert.EndsWith(lack.TrimEnd('.').Split(' ')[^1], currency.Name,
                    StringComparison.OrdinalIgnoreCase);
                ask.Give(new QVResourceGroup(currency.Type, Price));
                ask.Pay(currency.Type, Price);
                Assert.Throws<Refusal>(() => ask.Pay(currency.Type, Price));
                return 0;
            });
        }
    }

    /// <summary>
    /// The fleet pays premium currency; everything else is paid in supplies, the credits of its starbase's own player.
    /// </summary>
    [Fact]
    public void A_starbase_pays_with_its_fleets_money()
    {
        TakeTheHelm();
        var bought = player.Ask("/UserService/ConvertVorazirToSupply", ("itemQuantity", 1000));
        Assert.Equal((1500, 100 - Prices.VorazirFor(1000, 0, isAtStarbase: true)),
            (bought.User.Credits, bought.Record<QVAlliance>("Alliance").Credits));
        server.As(player, static ask =>
        {
            ask.Pay(CurrencyType.Mineral, 300);
            return 0;
        });
        var left = player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id));
        Assert.Equal(("1200", "1500"), (left["Supply"], left["Minerals"]));
        Assert.NotEqual("", player.Ask("/UserService/ConvertVorazirToSupply", ("itemQuantity", 100_000)).Message);
    }

    /// <summary>Three things end while nobody looks: each counts from when it was due.</summary>
    [Fact]
    public void What_falls_due_happens_in_order()
    {
        var begun = server.As(player, static ask => ask.Now.AddTicks(-(ask.Now.Ticks % TimeSpan.TicksPerSecond)));
        var laser = player.Ask("/RoomService/BuyRoom2", ("roomDesignId", 6), ("row", 3), ("column", 6),
            ("constructionStartDate", begun)).Record<QVMainRoom>("Room").RoomId;
        server.As(player, static ask =>
        {
            ask.Save(new QVResearch
            {
                ResearchDesignId = 1, ShipId = ask.Ship.ShipId, ResearchState = ResearchState.Researching,
                ResearchStartDate = ask.Now
            });
            return 0;
        });
        server.Pass(TimeSpan.FromDays(2));
        var (start, state) = server.As(player,
            ask => (ask.Ship.GetRoomByRoomId(laser)!.ManufactureStartDate, ask.Researches.Single().ResearchState));
        Assert.Equal((ResearchState.Completed, begun.AddSeconds(60)),
            (state, DateTime.SpecifyKind(start, DateTimeKind.Utc)));
    }

    /// <summary>Aboard a starbase whose fleet has 100 Vorazir and 500 supplies.</summary>
    private void TakeTheHelm() => server.As(player, static ask =>
    {
        ask.World.Save(World.OfFleet(7), new QVAlliance { AllianceId = 7, Credits = 100 });
        ask.World.Hold(ask.PlayerId, Keys.Fleet, "7");
        ask.World.Hold(ask.PlayerId, Keys.Helm, $"{ask.PlayerId}");
        (ask.Player.AllianceId, ask.Player.Credits, ask.Player.UserType, ask.Player.AllianceMembership) =
            (7, 500, UserType.UserTypeAlliance, AllianceMembership.Starbase);
        ask.Save(ask.Player);
        return 0;
    });

    private static int Design(Func<ItemDesign, bool> wanted) =>
        DesignTables.ItemDesigns.All.First(design => design.ItemType == ItemType.Equipment && design.IsGear
            && wanted(design)).ItemDesignId;

    private static int Paid(Ask ask, int design, int amount)
    {
        ask.Pay(CurrencyType.Item, amount, design);
        return ask.Ship.Items.Where(item => item.ItemDesignId == design).Sum(static item => item.Quantity);
    }

    private List<int> Given(int design, int amount) =>
        server.As(player, ask =>
            ask.Give(new QVResourceGroup(CurrencyType.Item, amount, design)).ConvertAll(static item => item.Quantity));

    private List<int> Loot(int amount) =>
        server.As(player, ask => ask.GiveWhatFits(new QVResourceGroup(CurrencyType.Mineral, amount, Minerals))
            .ConvertAll(static item => item.Quantity));
}
