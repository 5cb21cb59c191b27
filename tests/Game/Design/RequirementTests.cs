using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class RequirementTests : IDisposable
{
    private readonly RequirementsFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The values of a player who meets the condition, of one who doesn't, and what the second one reads.
    /// </summary>
    [Theory]
    [InlineData("shiplevel>=5", "shiplevel=5", "shiplevel=4",
        "You must command a Level <color=yellow>5</color> or higher ship.")]
    [InlineData("shiplevel>4", "shiplevel=5", "shiplevel=4",
        "You must command a Level <color=yellow>5</color> or higher ship.")]
    [InlineData("shiplevel<4", "shiplevel=3", "shiplevel=4",
        "You must command a Level <color=yellow>3</color> or lower ship.")]
    [InlineData("item:12x3", "item:12=3", "item:12=2", "You require at least 3 <color=yellow>Item 12</color>.")]
    [InlineData("gas>=1000", "gas=1000", "gas=1", "You require at least 1000 <color=yellow>Item 2</color>.")]
    [InlineData("gascapacity>=1000", "gascapacity=1000", "gascapacity=1",
        "You require at least 1000 <color=yellow>Gas</color> storage capacity.")]
    [InlineData("vorazir>100", "vorazir=101", "vorazir=100", "You require at least 101 <color=yellow>Vorazir</color>.")]
    [InlineData("trophy<=5", "trophy=5", "trophy=6", "You need to have less than 6 <color=yellow>Trophies</color>.")]
    [InlineData("room:5", "room:5=2", "room:5=0", "Your ship must contain 1 <color=yellow>Room 5</color>.")]
    [InlineData("!room:5", "room:5=0", "room:5=1", "Your ship must contain 0 <color=yellow>Room 5</color>.")]
    [InlineData("allitems:5<2", "allitems:5=1", "allitems:5=2",
        "You must own less than 2 <color=yellow>Item 5</color>.")]
    [InlineData("charactersoflevel:40>=3", "charactersoflevel:40=3", "charactersoflevel:40=2",
        "Your ship must contain at least 3 level <color=yellow>40</color> crews.")]
    [InlineData("allcharactersofrarity:4x2", "allcharactersofrarity:4=2", "allcharactersofrarity:4=0",
        "You must own at least 2 <color=yellow>Hero</color> crews.")]
    [InlineData("system:3>=50", "system:3=50", "system:3=49.5",
        "You must have explored <color=yellow>Star 3</color> by at least 50%.")]
    [InlineData("marker:6>=1", "marker:6=1", "marker:6=0",
        "Galaxy Map must have at least 1 <color=yellow>Merchant Markers</color>.")]
    [InlineData("mission:8", "mission:8=1", "mission:8=0",
        "You must have successfully completed \"<color=yellow>Mission 8</color>\".")]
    [InlineData("research:8==1", "research:8=1", "research:8=0",
        "You must have researched \"<color=yellow>Research 8</color>\".")]
    [InlineData("promotion:8>=1", "promotion:8=1", "promotion:8=0",
        "You must have purchased \"<color=yellow>Pack 8</color>\".")]
    [InlineData("promotion:8==0", "promotion:8=0", "promotion:8=1",
        "Special requirements not met to unlock this ship.")]
    [InlineData("event:8", "event:8=1", "event:8=0", "Special requirements not met to unlock this ship.")]
    [InlineData("skin:8", "skin:8=1", "skin:8=0", "You must have unlocked Skin 8 to use this skin.")]
    [InlineData("isvip==1", "isvip=1", "isvip=0", "You must have a Membership Subscription.")]
    [InlineData("!isvip", "isvip=0", "isvip=1", "You must not have a Membership Subscription.")]
    [InlineData("originalraceid==3", "originalraceid=3", "originalraceid=1", "You must be part of the Nomad Faction.")]
    [InlineData("alliancequalifydivisiondesignid==2", "alliancequalifydivisiondesignid=2",
        "alliancequalifydivisiondesignid=1", "You must qualify in <color=yellow>Division 2</color>.")]
    [InlineData("secondssincelastpurchase>86399", "secondssincelastpurchase=86400", "secondssincelastpurchase=0",
        "You must have made a bank purchase at least <color=yellow>1daysSymbol</color> ago.")]
    [InlineData("item:99x3", "item:99=3", "item:99=2", "Special requirements not met to unlock this ship.")]
    [InlineData("(item:12+item:13)>=5", "item:12=2 item:13=3", "item:12=2 item:13=2",
        "Special requirements not met to unlock this ship.")]
    public void Conditions_are_checked_and_put_into_words(string text, string meets, string lacks, string sentence)
    {
        var sets = QVRequirementSet.ParseRequirementSets(text);

        fixture.Know(meets);
        Assert.True(CurrentPlayer.Instance.Meets(text));
        Assert.Null(RequirementsHelper.GetFirstUnsatisfiedRequirement(sets));

        fixture.Know(lacks);
        Assert.False(CurrentPlayer.Instance.Meets(text));
        Assert.Equal(sentence, RequirementsHelper.GetUnsatisfiedRequirementsString(sets));
    }

    [Theory]
    [InlineData("situation:1", null)]
    [InlineData("situation:2", "\"<color=yellow>Event 2</color>\" must be active.")]
    public void A_situation_counts_only_while_it_is_active(string text, string? sentence) =>
        Assert.Equal(sentence,
            RequirementsHelper.GetFirstUnsatisfiedRequirement(QVRequirementSet.ParseRequirementSets(text))
                ?.GetTranslatedString());

    /// <summary>"And" is {a b}, "or" [a b]; the outermost "&amp;&amp;" parts the sets.</summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("shiplevel>=5&&(item:12x3||item:13x3)",
        "{ShipLevel 5 GreaterOrEquals 5} [Item 12 GreaterOrEquals 3 Item 13 GreaterOrEquals 3]")]
    [InlineData("shiplevel>=5&&item:12x3||item:13x3",
        "{ShipLevel 5 GreaterOrEquals 5} [Item 12 GreaterOrEquals 3 Item 13 GreaterOrEquals 3]")]
    [InlineData("(trophy>=5 and gas>=7) and isvip",
        "{Trophies 5 GreaterOrEquals 5 Item 2 GreaterOrEquals 7} {Membership 1 Equals 1}")]
    [InlineData("gascapacity<9", "{Capacity 2 Less 9}")]
    [InlineData("!(item:1>=2)", "{Item 1 Less 2}")]
    [InlineData("item:1!=0", "{Item 1 Greater 0}")]
    [InlineData("(item:12+gas-item:1)*2>=5", "{Mixed item:12+gas-item:1*2 GreaterOrEquals 5}")]
    [InlineData("usertype==4", "{UserType 4 Equals 4}")]
    [InlineData("item:12=3", "{Item 12 Equals 1}")]
    [InlineData("shiplevel>=5&&research:abc", "{ShipLevel 5 GreaterOrEquals 5} {Unknown 0 None 0}")]
    [InlineData("shiplevel>=5&&(", "{Unknown 0 None 0}")]
    public void A_requirement_is_split_into_sets(string text, string shape) =>
        Assert.Equal(shape, string.Join(' ', QVRequirementSet.ParseRequirementSets(text).Select(Shape)));

    [Fact]
    public void An_unreadable_condition_is_never_met() =>
        Assert.Equal("Special requirements not met to unlock this ship.",
            RequirementsHelper.GetUnsatisfiedRequirementsString(QVRequirementSet.ParseRequirementSets("shiplevel>=")));

    [Fact]
    public void Sets_know_which_designs_they_name()
    {
        var set = new QVRequirementSet();
        set.ParseRequirementString("item:12x3 || (room:5 && trophy>=12)");
        Assert.True(set.ContainsRequirementArgument(RequirementConditionType.Item, 12));
        Assert.True(set.ContainsRequirementArgument(RequirementConditionType.Room, 5));
        Assert.False(set.ContainsRequirementArgument(RequirementConditionType.Item, 5));
    }

    [Theory]
    [InlineData("item:12+gas", "Combined Item 12 and Item 2")]
    [InlineData("mission:3+trophy-gascapacity",
        "Combined \"Mission 3\" Mission Completion, Trophies, and Gas Capacity")]
    [InlineData("item:99/foo/item:x", "Combined Unknown Requirement, Unknown Requirement, and Unknown Requirement")]
    public void A_combined_requirement_names_its_parts(string sum, string name) =>
    Assert.Equal(name, ExpressionHelper.GetMixedConditionFromString(sum));

    [Fact]
    public void Names_that_players_typed_stay_plain()
    {
        fixture.Know("skin:8=0");
        Designs.Current.Add(static _ => new SkinSet { SkinSetName = "<size=99>Mine" });
        var said = RequirementsHelper.GetUnsatisfiedRequirementsString(QVRequirementSet.ParseRequirementSets("skin:8"));
        Assert.Contains(Markup.Plain("<size=99>Mine"), said, StringComparison.Ordinal);
    }

    private static string Shape(QVRequirementSet set)
    {
        if (set is QVRequirement one) return $"{one.type} {one.argument} {one.requirementOperator} {one.goal}";
        var members = string.Join(' ', set.requirements.Select(Shape));
        return set.requirementOperator == RequirementSetOperator.Or ? $"[{members}]" : $"{{{members}}}";
    }
}
