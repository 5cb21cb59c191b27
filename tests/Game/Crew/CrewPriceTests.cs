namespace Quorvane.Game.Tests;

public sealed class CrewPriceTests : DesignFixture
{
    private readonly QVMainShip ship = new() { ShipId = 1 };

    public CrewPriceTests()
    {
        Set(static d => d.CharacterDesignId, Enum.GetValues<Rarity>()
            .Select(static rarity => new CharacterDesign { CharacterDesignId = 10 + (int)rarity, Rarity = rarity })
            .ToArray());
        Set(static d => d.RoomDesignId, new RoomDesign { RoomDesignId = 1, RoomType = RoomType.Recycling });
    }

    private void Hire(Rarity rarity, int count, int owner = 1)
    {
        for (var i = 0; i < count; i++)
            ship.AddCharacterToShip(new QVMainCharacter
            {
                CharacterId = ship.QVMainCharacters.Count + 1, CharacterDesignId = 10 + (int)rarity,
                ShipId = 1, OwnerShipId = owner
            });
    }

    private static DrawDesign Draw(string cost = "gas:1000", int cap = 500) => new()
    {
        CostString = cost, CostPercentageIncrease = 10, MaxCostPercentageIncrease = cap,
        MinCrewRarity = (int)Rarity.Elite
    };

    [Fact]
    public void Each_good_crew_member_makes_the_next_one_more_expensive()
    {
        Hire(Rarity.Unique, 3);
        Assert.Equal(1300, CrewPrices.Draw(Draw(), ship));
    }

    [Fact]
    public void Common_special_and_borrowed_crew_dont_raise_the_price()
    {
        Hire(Rarity.Common, 4);
        Hire(Rarity.Special, 4);
        Hire(Rarity.Hero, 4, owner: 2);
        Assert.Equal(1000, CrewPrices.Draw(Draw(), ship));
    }

    [Fact]
    public void A_price_has_a_cap_and_counts_at_most_thirty_crew()
    {
        Hire(Rarity.Elite, 40);
        Assert.Equal(3000, CrewPrices.Draw(Draw(cap: 300), ship));
        Assert.Equal(17000, CrewPrices.Draw(Draw(cap: 100_000), ship));
    }

    [Theory, InlineData(500, 1600), InlineData(290, 1200), InlineData(90_000, 5000)]
    public void The_blender_raises_the_price_except_for_premium_draws(int recycled, int price)
    {
        ship.AddRoom(new QVMainRoom
        {
            RoomId = 1, ShipId = 1, RoomDesignId = 1, RoomStatus = RoomStatus.Normal, CapacityUsed = recycled
        });
        Assert.Equal(price, CrewPrices.Draw(Draw(), ship));
        Assert.Equal(1000, CrewPrices.Draw(Draw("vorazir:1000"), ship));
    }

    [Theory]
    [InlineData(false, Rarity.Common, 0, 100)]
    [InlineData(false, Rarity.Unique, 10, 28000)]
    [InlineData(false, Rarity.Unique, 30, 4_000_000)]
    [InlineData(true, Rarity.Hero, 0, 500)]
    public void The_drop_ships_price_depends_on_crew_and_rarity(bool isPremium, Rarity rarity, int crew, int price)
    {
        Hire(Rarity.Elite, crew);
        Hire(Rarity.Legendary, 3);
        var offered = new CharacterDesign { Rarity = rarity };
        Assert.Equal(price, isPremium
            ? CrewPrices.SaleForVorazir(offered, ship)
            : CrewPrices.SaleForMinerals(offered, ship));
    }

    [Fact]
    public void Heroes_bought_with_premium_currency_cost_at_most_2500()
    {
        Hire(Rarity.Epic, 20);
        Assert.Equal(2500, CrewPrices.SaleForVorazir(new CharacterDesign { Rarity = Rarity.Hero }, ship));
    }

    [Fact]
    public void Dismissing_crew_gives_something_back() =>
        Assert.Equal((100, 25, 100), (CrewRefund.Of(Rarity.Unique).quantity, CrewRefund.Of(Rarity.Special).quantity,
            CrewRefund.Of(Rarity.Legendary).quantity));
}
