using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class ResearchTests : IDisposable
{
    private const int Drills = 1, Tutors = 10, Pockets = 13, SeekerTwo = 16, Seeker = 10, SeekerItemTwo = 110,
        Laboratory = 14;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public ResearchTests()
    {
        player = server.Captain("device-of-one");
        server.As(player, static ask =>
        {
            ask.Save(
                new QVMainRoom { RoomDesignId = Laboratory, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal });
            return ask.Give(new QVResourceGroup { resourceType = CurrencyType.Vorazir, quantity = 100 });
        });
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Research_is_paid_for_runs_alone_and_ends_on_time()
    {
        var before = Balance(CurrencyType.Mineral);
        Assert.NotEqual("", Begin(Drills).Message);
        Assert.Equal(ResearchState.Researching, Begin(Pockets).Record<QVResearch>("Research").ResearchState);
        Assert.Equal(before - 400, Balance(CurrencyType.Mineral));
        Assert.NotEqual("", Begin(Tutors).Message);
        server.Restart();
        server.Pass(TimeSpan.FromMinutes(14));
        Assert.False(IsDone(Pockets));
        server.Pass(TimeSpan.FromMinutes(2)); // a restart may cost the clock some seconds
        Assert.True(IsDone(Pockets));
        Assert.NotEqual("", Begin(Pockets).Message);
    }

    [Fact]
    public void Research_that_needs_an_item_waits_for_it_and_doesnt_use_it_up()
    {
        const int alloy = 60;
        server.As(player, static _ => Designs.Find<ResearchDesign>(Pockets)!.RequiredItemDesignId = alloy);
        Assert.NotEqual("", Begin(Pockets).Message);
        server.As(player, static ask =>
            ask.Give(new QVResourceGroup { resourceType = CurrencyType.Item, resourceId = alloy, quantity = 1 }));
        Assert.Equal("", Begin(Pockets).Message);
        Assert.Equal(1, Count(alloy));
    }

    [Fact]
    public void Half_of_the_price_of_cancelled_research_is_refunded()
    {
        var before = Balance(CurrencyType.Mineral);
        var research = Begin(Pockets).Record<QVResearch>("Research");
        Assert.Equal(before - 200, player.Ask("/ResearchService/CancelResearch", ("researchId", research.ResearchId))
            .Record<QVMainItem>("Item").Quantity);
        Assert.NotEqual("", player.Ask("/ResearchService/CancelResearch", ("researchId", research.ResearchId)).Message);
        Assert.Equal("", Begin(Pockets).Message);
    }

    [Fact]
    public void Better_ammunition_takes_the_place_of_the_old_one()
    {
        server.As(player, static ask =>
            ask.Give(new QVResourceGroup { resourceType = CurrencyType.Item, resourceId = Seeker, quantity = 7 }));
        var owned = Count(Seeker);
        var (rich, research) = (Balance(CurrencyType.Vorazir), Begin(SeekerTwo).Record<QVResearch>("Research"));
        var answer = player.Ask("/ResearchService/SpeedUpResearchUsingCredits", ("researchId", research.ResearchId));
        Assert.Equal(ResearchState.Completed, answer.Record<QVResearch>("Research").ResearchState);
        Assert.Equal((0, owned), (Count(Seeker), Count(SeekerItemTwo)));
        var left = Balance(CurrencyType.Vorazir);
        Assert.InRange(left, 1, rich - 1);
        Assert.Equal("",
            player.Ask("/ResearchService/SpeedUpResearchUsingCredits", ("researchId", research.ResearchId)).Message);
        Assert.Equal(left, Balance(CurrencyType.Vorazir));
    }

    /// <summary>
    /// They do so even if their queue is empty or an item has finished the research. One that still names the old
    /// missile is corrected when somebody next looks at the ship.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Launchers_rearm_with_the_kind_that_research_has_improved(bool wasStuck)
    {
        const int launcher = 5, nightShift = 394;
        var room = server.As(player, static ask =>
        {
            ask.Give(new QVResourceGroup { resourceType = CurrencyType.Item, resourceId = Seeker, quantity = 3 });
            ask.Give(new QVResourceGroup { resourceType = CurrencyType.Item, resourceId = nightShift, quantity = 90 });
            var made = new QVMainRoom
            {
                RoomDesignId = launcher, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal,
                TargetManufactureString = $"item:{Seeker}x3"
            };
            ask.Save(made);
            return made.RoomId;
        });
        Begin(SeekerTwo);
        var item = server.As(player, static ask => ask.Item(nightShift).ItemId);
        while (!IsDone(SeekerTwo))
            Assert.Null(player.Play<QVServerMessage?>(done => ItemManager.Instance.UseItem(item, 1, 0,
                (_, failure) => done(failure))));
        if (wasStuck)
        {
            server.As(player, ask =>
            {
                var stuck = Rooms.Find(ask, room);
                stuck.TargetManufactureString = $"item:{Seeker}x3";
                ask.Save(stuck);
                return 0;
            });
            player.Ask("/ShipService/GetShipByUserId", ("userId", player.Id));
        }
        Assert.Empty(server.As(player, static ask => new RearmPlan(ask.Ship).Orders(AmmoCategory.None).ToList()));
    }

    [Fact]
    public void Each_drill_makes_crew_levels_cheaper()
    {
        var prices = server.As(player, static ask =>
        {
            var member = new QVCharacter { CharacterDesignId = ask.Ship.Characters[0].CharacterDesignId, Level = 10 };
            return new[] { Tutors, Drills, Drills + 1, Drills + 2 }.Select(design =>
            {
                ask.Researches.Add(
                    new QVResearch { ResearchDesignId = design, ResearchState = ResearchState.Completed });
                return CrewPrices.LevelUp(member);
            }).Prepend(CrewPrices.LevelUp(member)).ToList();
        });
        Assert.Equal([100, 90, 85, 80, 75], prices.Select(price => (int)Math.Round(100.0 * price / prices[0])));
    }

    private TestPlayer.Answer Begin(int design) => player.Ask("/ResearchService/AddResearch",
        ("researchDesignId", design), ("researchStartDate", server.As(player, static ask => ask.Now)));
    private int Balance(CurrencyType currency) => server.As(player, ask => ask.Balance(currency));
    private int Count(int item) => server.As(player,
        ask => ask.Ship.QVMainItems.Where(stack => stack.ItemDesignId == item).Sum(static stack => stack.Quantity));

    private bool IsDone(int design) => server.As(player, ask =>
    {
        _ = ask.Ship;
        return QVResearch.IsCompleted(design);
    });
}
