/*
 * Checks that conditions and scores written as text are worked out correctly from the report of a
 * battle. Fought builds one fixed battle in either report format, and EvalInt turns an expression
 * over it into a whole number. The formats know different words, and only BattleReport accepts an
 * empty text, so each has its own tests. The last tests call Sdk.ExpressionHelper directly. The
 * expected numbers follow from the figures in Fought, so both have to change together.
 */
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class ReportExpressionTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Friendly words read the attacking ship, enemy words the defending one. FriendlyCrewDeaths is
    /// 1 although two are dead, as the android doesn't count. FriendlyShipHPPercentage is 12345 /
    /// 20000 = 61.7 percent, which EvalInt rounds to 62.
    /// </summary>
    private static T Fought<T>() where T : BattleTally, new() => new()
    {
        attackingShipReport = new()
        {
            shipId = 1, currentShipHp = 12345, maxShipHp = 20000, hullDamage = 5000, manualCommandCount = 3,
            roomReports = new()
            {
                [1] = new() { roomType = 6, isDestroyed = true },
                [2] = new() { roomType = 6, activations = 4, missilesDeployed = 2 }
            },
            characterReports = new()
            {
                [1] = new() { isDead = true, collectionDesignId = 9, isInActiveCollection = true },
                [2] = new() { isDead = true, isAndroid = true }
            },
        },
        defendingShipReport = new()
        {
            shipId = 2, maxShipHp = 100, hullDamage = 700, characterReports = new()
            {
                [3] = new() { isDead = true }, [4] = new() { isDead = true }, [5] = new() { isDead = true }
            }
        },
        winItems = new() { ["130"] = 12 },
        battleOutcome = OutcomeType.AttackerWon,
        lastFrame = 4000,
    };

    /// <summary>
    /// Comparisons bind tighter than plus: FriendlyCrewDeaths+EnemyCrewDeaths&gt;2 is 1 + (3 &gt;
    /// 2) = 2, not 4 &gt; 2. Minus and division group from the left. True counts as 1, and a number
    /// other than 0 counts as true. A word without its side, such as crewdeaths, gives 0 instead of
    /// an error.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("  ", 0)]
    [InlineData("count(FriendlyRoomsOfType:6)", 2)]
    [InlineData("COUNT(friendlyDestroyedRoomsOfType:6)", 1)]
    [InlineData("count(RoomsOfType:6)", 0)]
    [InlineData("count(friendlyroomactivationsoftype:6) * 2 + count(winitems:130)", 20)]
    [InlineData("count(FriendlySurvivingCrewCollection:6)", 0)]
    [InlineData("count(FriendlyActiveCrewCollection:0)>0", 1)]
    [InlineData("FriendlyShipHPPercentage", 62)]
    [InlineData("BattleTime/60", 2)]
    [InlineData("BattleFrames", 4000)]
    [InlineData("BattleOutcome==1&&EnemyCrewDeaths == 0", 0)]
    [InlineData("BattleOutcome==1&& EnemyCrewDeaths == 3 and manualcommandcount < 4", 1)]
    [InlineData("crewdeaths", 0)]
    [InlineData("FriendlyCrewDeaths+EnemyCrewDeaths>2", 2)]
    [InlineData("FriendlyCrewDeaths - 3", -2)]
    [InlineData("-friendlycrewdeaths", -1)]
    [InlineData("friendlycrewdeaths * -2", -2)]
    [InlineData("friendlycrewdeaths > -5", 1)]
    [InlineData("10 - 2 - 3", 5)]
    [InlineData("10 - 2 * 3 + 1", 5)]
    [InlineData("100 / 10 / 2", 5)]
    [InlineData("2 ^ 3", 8)]
    [InlineData("(1 + 2) * (friendlymissilesdeployed + 1)", 9)]
    [InlineData("min(7, friendlyhulldamage, max(3, 60))", 7)]
    [InlineData("clamp(friendlyhulldamage, 0, 10) + clamp01(5) + mod(7, 4) + floor(2.7)", 16)]
    [InlineData("!(battleoutcome == 1) || not false", 1)]
    [InlineData("not (battleoutcome == 1)", 0)]
    [InlineData("(battleoutcome == 1 xor true) == 0", 1)]
    [InlineData("0.5", 1)]
    [InlineData("manualcommandcount and (battleoutcome)", 1)]
    public void Conditions_and_scores_are_calculated_from_a_report(string expression, int value) =>
        Assert.Equal(value, Fought<BattleReport>().EvalInt(expression));

    /// <summary>
    /// Where a message is given, its exact wording is part of the check; null means that only the
    /// type of the exception matters.
    /// </summary>
    [Theory]
    [InlineData("battleoutcome ==", "== operator needs an expression on either side")]
    [InlineData("< 3", "< operator needs an expression on either side")]
    [InlineData("battleoutcome => 1", "Unexpected end / expression ->#0 =")]
    [InlineData("5abc", "Unexpected end / expression ->5abc")]
    [InlineData("count(a)", "Unexpected end / expression ->count(a)")]
    [InlineData("(1", null)]
    [InlineData("1)", null)]
    [InlineData("2 *", null)]
    public void Unreadable_texts_are_errors(string expression, string? message)
    {
        var error = Assert.Throws<FormulaException>(() => Fought<BattleReport>().EvalInt(expression));
        if (message != null) Assert.Equal(message, error.Message);
    }

    [Fact]
    public void Conditions_are_tried_on_an_empty_battle()
    {
        BattleReportExpressionTest.Run();
        Assert.Throws<FormulaException>(() => BattleReportExpressionTest.Run("battleoutcome =="));
    }

    [Fact]
    public void Evaluating_again_allocates_nothing()
    {
        var report = Fought<BattleReport>();
        const string score = "FriendlyHullDamage + EnemyCrewDeaths * max(2, BattleTime) + count(FriendlyRoomsOfType:6)";
        // Work that is done only once, such as compiling, has to be over before the measurement.
        for (var i = 0; i < 100; i++) report.EvalInt(score);
        Assert.Equal(0, Memory.AllocatedBy(() => report.EvalInt(score)));
    }

    /// <summary>
    /// A stack overflow can't be caught in .NET and ends the process, so deep nesting has to end in
    /// an ordinary exception instead.
    /// </summary>
    [Theory]
    [InlineData('(')]
    [InlineData('!')]
    [InlineData('-')]
    public void Deep_nesting_is_refused(char sign) =>
        Assert.Throws<FormulaException>(() => Fought<BattleReport>().Eval(new string(sign, 5000) + "1"));

    /// <summary>
    /// Here crewdeaths means the 3 dead of the defender. Words this format doesn't know give 0,
    /// although the battle has 4000 frames and 2 missiles.
    /// </summary>
    [Theory]
    [InlineData("battletime", 100)]
    [InlineData("friendlybattletime", 100)]
    [InlineData("enemybattletime", 100)]
    [InlineData("crewdeaths", 3)]
    [InlineData("friendlycrewdeaths", 1)]
    [InlineData("battleframes", 0)]
    [InlineData("friendlymissilesdeployed", 0)]
    public void The_old_report_format_knows_words_without_a_side(string expression, int value) =>
        Assert.Equal(value, Fought<OldBattleReport>().EvalInt(expression));

    [Fact]
    public void The_old_report_format_refuses_an_empty_text() =>
        Assert.Throws<FormulaException>(() => Fought<OldBattleReport>().EvalInt(""));

    [Fact]
    public void Words_become_numbers()
    {
        // CrewDeaths needs a side in this format, so it stays a word, but in lower case.
        Assert.Equal("1==1 && 2 > 3 + crewdeaths", Sdk.ExpressionHelper.PreProcessBattleReportExpression(
            "BattleOutcome==1 && count(FriendlyRoomsOfType:6) > EnemyCrewDeaths + CrewDeaths", Fought<BattleReport>()));
        Assert.Equal("100 3", Sdk.ExpressionHelper.PreProcessBattleReportExpression("EnemyBattleTime CrewDeaths",
            Fought<OldBattleReport>()));
        // The value is asked for only if the word occurs in the text.
        Assert.Equal("a b", Sdk.ExpressionHelper.SmartReplace("a b", "c",
            () => throw new InvalidOperationException("It isn't there.")));
    }

    /// <summary>
    /// Only brackets that contain the given name are worked out: 2.5 * 4 = 10, but [2*3] stays. A
    /// result of 0 and a division by zero both become 1.
    /// </summary>
    [Theory]
    [InlineData("item:1x[USD*2.5]", 4, "item:1x10")]
    [InlineData("item:1x[USD*2.5]", 0, "item:1x1")]
    [InlineData("gas:[USD*100]|item:1x[USD/0]", 3, "gas:300|item:1x1")]
    [InlineData("item:1x[2*3]", 4, "item:1x[2*3]")]
    public void Brackets_are_calculated(string text, int price, string worked) =>
        Assert.Equal(worked, Sdk.ExpressionHelper.ReplaceFunction(text, "USD", price));

    /// <summary>
    /// Neither result follows from the other: level ^ 2 is 25 as a number but doesn't hold as a
    /// condition. An unknown name counts as 0, so fee * 2 + unknown is 3.
    /// </summary>
    [Theory]
    [InlineData("", true, 0)]
    [InlineData("level + 2", true, 7)]
    [InlineData("Level >= 5 && vip", true, 1)]
    [InlineData("fee > 2", false, 0)]
    [InlineData("fee * 2 + unknown", true, 3)]
    [InlineData("level ^ 2", false, 25)]
    public void Expressions_use_named_values(string expression, bool holds, double number)
    {
        var values = new Dictionary<string, object> { ["level"] = 5, ["vip"] = true, ["fee"] = () => 1.5 };
        Assert.Equal((holds, number), (Sdk.ExpressionHelper.EvaluateExpression(expression, values),
            Sdk.ExpressionHelper.EvaluateNumber(expression, values)));
    }
}
