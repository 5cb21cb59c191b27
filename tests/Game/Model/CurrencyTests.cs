namespace Quorvane.Game.Tests;

public sealed class CurrencyTests
{
    [Theory]
    [InlineData("item:12", CurrencyType.Item, 1, 12)]
    [InlineData("item:12x3", CurrencyType.Item, 3, 12)]
    [InlineData("character:55", CurrencyType.Character, 1, 55)]
    [InlineData("characterId:55", CurrencyType.CharacterId, 1, 55)]
    [InlineData("charactersoflevel:40>=3", CurrencyType.CharactersOfLevel, 3, 40)]
    [InlineData("allitems:40<3", CurrencyType.AllItems, 3, 40)]
    [InlineData("ai:4==2", CurrencyType.AI, 2, 4)]
    [InlineData("usertype:3", CurrencyType.UserType, 0, 3)]
    [InlineData("vipseasonpass:1", CurrencyType.VIPSeasonPass, 0, 1)]
    [InlineData("vorazir:100", CurrencyType.Vorazir, 100, 0)]
    [InlineData("xp:-5", CurrencyType.XP, -5, 0)]
    [InlineData("achievement:8", CurrencyType.Achievement, 1, 8)]
    public void An_entry_is_read_as_currency_amount_and_design(string entry, CurrencyType type, int amount,
        int designId) =>
            Assert.Equal((type, amount, designId), Currency.GetCurrencyFromString(entry));

    [Theory]
    [InlineData("")]
    [InlineData("vorazir:100||xp:5|", CurrencyType.Vorazir, CurrencyType.XP)]
    public void A_list_may_have_empty_entries(string text, params CurrencyType[] types) =>
        Assert.Equal(types, Currency.GetCurrencyListFromString(text).Select(e => e.Type));

    [Fact]
    public void One_unreadable_entry_makes_the_whole_list_an_error()
    {
        Assert.Equal("Cannot identify currency from:gold:5",
            Assert.Throws<ArgumentException>(() => Currency.GetCurrencyListFromString("xp:5|gold:5")).Message);
        Assert.Throws<FormatException>(() => Currency.GetCurrencyListFromString("xp:5|item:12x"));
        Assert.Equal((300, 0),
            (Currency.GetCurrencyAmountFromString("shiphp:300"), Currency.GetCurrencyAmountFromString("gold:5")));
        Assert.Throws<ArgumentException>(() => Currency.GetCurrencyTypeFromString("shiphp:300"));
    }

    [Theory]
    [InlineData("vorazir:100", 250, "vorazir:250")]
    [InlineData("item:12x3", 7, "item:12x7")]
    [InlineData("item:12", 7, "item:12x7")]
    [InlineData("allcharactersoflevel:40x3", 9, "allcharactersoflevel:40x9")]
    [InlineData("charactersoflevel:40>=3", 9, "charactersoflevel:40>=9")]
    [InlineData("usertype:3", 9, null)]
    [InlineData("secondsSinceLastPurchase:3", 9, null)]
    public void Amounts_are_replaced(string entry, int amount, string? changed)
    {
        if (changed == null)
            Assert.Equal("Cannot identify currency from:" + entry,
                Assert.Throws<ArgumentException>(() => Currency.SetCurrencyAmountFromString(entry, amount)).Message);
        else Assert.Equal(changed, Currency.SetCurrencyAmountFromString(entry, amount));
    }

    [Theory]
    [InlineData("vorazir:100|item:12x3|character:55|xp:0", 1.5, false, "vorazir:150|item:12x4|character:55")]
    [InlineData("vorazir:100|gas:10|item:7x2|xp:5", 2, true, "gas:10|item:7x2|xp:10")]
    [InlineData("item:563x4|item:7x2|xp:5", 0.5, true, "item:563x2|xp:2")]
    [InlineData("situation:3x2|secondsSinceLastPurchase:8|trophy:5|achievement:4", 1, false,
        "situation:3x2|secondsSinceLastPurchase:8|achievement:4")]
    [InlineData("gas:2000000000", 3, false, "gas:2147483647")]
    [InlineData("", 2, false, "")]
    public void Lists_grow_by_a_factor(string rewards, double factor, bool league, string grown) =>
        Assert.Equal(grown, Currency.ReturnStringFromTupleListWithMultiplier(rewards, factor, league));

    [Fact]
    public void Lists_grow_by_a_number() =>
        Assert.Equal("gas:1|room:3", Currency.ReturnStringFromTupleListWithAddition("gas:5|gas:6|room:3", -5));

    [Fact]
    public void Costs_add_up()
    {
        Dictionary<CurrencyType, int> first = new() { [CurrencyType.Gas] = 5, [CurrencyType.XP] = 1 },
            second = new() { [CurrencyType.Mineral] = 2, [CurrencyType.XP] = 4 };
        Assert.Equal([(CurrencyType.Gas, 5), (CurrencyType.XP, -3), (CurrencyType.Mineral, -2)],
            Currency.Minus(first, second).Select(c => (c.Key, c.Value)));
        Assert.Equal([(CurrencyType.Gas, 5), (CurrencyType.XP, 5), (CurrencyType.Mineral, 2)],
            Currency.Add(first, second).Select(c => (c.Key, c.Value)));
    }

    [Fact]
    public void Every_currency_that_can_be_written_can_be_read()
    {
        foreach (var type in Enum.GetValues<CurrencyType>())
        {
            if (type is CurrencyType.Unknown or CurrencyType.PowerScore)
                Assert.Equal("GetCurrencyTagForCurrencyType: Unsupported Currency",
                    Assert.Throws<ArgumentException>(() => Currency.GetCurrencyTagForCurrencyType(type)).Message);
            else Assert.Equal(type,
                Currency.GetCurrencyTypeFromString(Currency.GetCurrencyTagForCurrencyType(type) + "1"));
        }
    }
}
