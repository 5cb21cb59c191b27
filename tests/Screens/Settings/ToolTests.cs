namespace Quorvane.Screens.Tests;

public sealed class ToolTests
{
    [Theory]
    [InlineData("a>1 && (b>2 || c>3)", "a>1", "(b>2||c>3)")]
    [InlineData("(a || (b && c)) || d", "(a||(b&&c))", "d")]
    public void Brackets_are_one_part_of_a_requirement(string expression, params string[] parts) =>
        Assert.Equal(parts, ExpressionTester.Split(expression));

    [Fact]
    public void Evasions_follow_the_sum_of_their_chances()
    {
        var (tester, random) = (new RNGTester.DynamicEvasionTester(), new Random(1));
        for (var i = 0; i < 1000; i++) tester.TestEvasionAttempt(50, random.Next(100));
        Assert.InRange(tester.Evasions, 499, 501);
    }
}
