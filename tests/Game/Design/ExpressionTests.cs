namespace Quorvane.Game.Tests;

public sealed class ExpressionTests : IDisposable
{
    private readonly RequirementsFixture fixture = new();

    public ExpressionTests() =>
        fixture.Know("shiplevel=5 item:145=3 item:1=1 item:12=9 gas=10 gascapacity=1000 vorazir=100 isvip=0 research:7=1 secondssincelastpurchase=86401");

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(null, true)]
    [InlineData("  ", true)]
    [InlineData("shiplevel>=5", true)]
    [InlineData("ShipLevel >= 6", false)]
    [InlineData("item:145x3", true)]
    [InlineData("item:145x4", false)]
    [InlineData("item:1x2", false)]
    [InlineData("vorazir >= 100", true)]
    [InlineData("gascapacity >= 1000", true)]
    [InlineData("gas>=11", false)]
    [InlineData("shiplevel>=6 or research:7", true)]
    [InlineData("shiplevel>=5&&item:145x9||item:12x9", true)]
    [InlineData("shiplevel>=5&&(item:145x9||item:12x9)", true)]
    [InlineData("!isvip and not (shiplevel < 5)", true)]
    [InlineData("shiplevel>=5 xor research:7", false)]
    [InlineData("shiplevel ^ 2 > 5", true)]
    [InlineData("(item:145+item:12)*2-gas/5>=22", true)]
    [InlineData("item:145 - 1 - 1 == 1", true)]
    [InlineData("(2 ^ 3) ^ 2 == 64", false)]
    [InlineData("pow(2, 3) == 8", true)]
    [InlineData("max(3, 7) >= 7", true)]
    [InlineData("clamp(12, 0, 10) == 10", true)]
    [InlineData("foo(3) >= 3", true)]
    [InlineData("{anything} >= 1", false)]
    [InlineData("vipseasonpass:2 or vipseasonpass:2", false)]
    [InlineData("level > 1", false)]
    [InlineData("usertype==4", true)]
    [InlineData("situation:1", true)]
    [InlineData("situation:2 == 1", false)]
    [InlineData("secondssincelastpurchase > 86400", true)]
    [InlineData("shiplevel >= 5 >= 0", false)]
    [InlineData("(shiplevel >= 5", false)]
    [InlineData("() || shiplevel>=5", false)]
    [InlineData("shiplevel >= 5 || 5abc", false)]
    [InlineData("shiplevel >= 5 || item:abc", false)]
    [InlineData("shiplevel >= 5 || marker:1 > 5", true)]
    [InlineData("($B0;)", false)]
    public void An_expression_is_met_if_it_is_empty_or_true(string? expression, bool met) =>
        Assert.Equal(met, CurrentPlayer.Instance.Meets(expression));

    [Fact]
    public void Deep_nesting_is_refused() =>
        Assert.False(CurrentPlayer.Instance.Meets(new string('(', 100000) + "1" + new string(')', 100000)));

    [Theory]
    [InlineData("item:145x3", "item:145 >= 3")]
    [InlineData("a>=1&&!(b<2)", "a >= 1 && ! ( b < 2 ) ")]
    [InlineData("max(1,2)  xor x", "max ( 1,2 ) xor >= ")]
    public void Operators_and_brackets_get_spaces_around_them(string given, string spaced) =>
        Assert.Equal(spaced, ExpressionHelper.AddSpaceForExpression(given));

    [Theory]
    [InlineData("a >= b >= c", ">= operator needs an expression on either side")]
    [InlineData("== 3", "== operator needs an expression on either side")]
    [InlineData("(a", "Bracket not closed!")]
    [InlineData("()", "Bracket not closed!")]
    [InlineData("5abc", "Unexpected end / expression")]
    public void A_malformed_expression_is_refused_with_the_reason(string text, string message) =>
        Assert.Equal(message, Assert.Throws<ParseException>(() => new Parser().Parse(text)).Message);

    [Fact]
    public void Variables_are_read_again_at_each_evaluation()
    {
        var expression = new Parser().Parse("a && b > 1");
        Assert.False(expression.GetResult());
        expression["a"].Set(1.5);
        expression["b"].Set(2);
        Assert.True(expression.GetResult());
        expression["b"].Set(true);
        Assert.Equal(1, expression["b"].GetNumber());
        Assert.False(expression.GetResult());
    }

    [Fact]
    public void And_stops_at_the_first_false_value_and_xor_evaluates_all()
    {
        var asked = 0;
        var failing = new DelegateBool(() => ++asked > 0);
        Assert.False(new CombineAnd(new ConstantBool(false), failing).GetResult());
        Assert.Equal(0, asked);
        Assert.True(new CombineXor(failing, failing, failing).GetResult());
        Assert.Equal(3, asked);
    }

    [Fact]
    public void Nested_sums_are_flattened()
    {
        INumberProvider a = new ConstantNumber(1), b = new ConstantNumber(2), c = new ConstantNumber(3);
        Assert.Equal([a, b, c], new OperationAdd(a, new OperationAdd(b, c)).inputs);
        Assert.Equal(1, new ParameterList(a, b, c).GetNumber());
    }

    [Theory]
    [InlineData("item:145x3 && room:2", 145, true)]
    [InlineData("room:2&&item:14x3", 14, true)]
    [InlineData("item:145x3", 14, false)]
    [InlineData("item:abc", 14, false)]
    [InlineData("room:14", 14, false)]
    public void An_item_is_found_in_an_expression_by_its_id(string expression, int id, bool found) =>
        Assert.Equal(found,
            ExpressionHelper.CheckStringIfContainsParameter(expression, "item:", CurrencyType.Item, id));
}
