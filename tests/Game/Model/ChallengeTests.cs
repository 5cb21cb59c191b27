using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class ChallengeTests : IDisposable
{
    private readonly TestGame game = new();

    public ChallengeTests() => game.Clock.SetDate(new DateTime(2026, 3, 5, 12, 0, 0));

    public void Dispose() => game.Dispose();

    private sealed class Fighter(int streak, int level) : CurrentPlayer
    {
        public override int DailyChallengeWinStreak => streak;
        public override int ShipLevel => level;
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 120)]
    [InlineData(3, 172)]
    public void Every_win_makes_the_next_entry_more_expensive(int streak, int fee)
    {
        CurrentPlayer.Instance = new Fighter(streak, 1);
        Assert.Equal(fee, new ChallengeDesign { EntryFee = 100 }.ConvertedEntryFee);
    }

    [Theory]
    [InlineData(4, 1, false)]
    [InlineData(5, 1, true)]
    [InlineData(5, -1, false)]
    public void Challenges_are_shown_from_a_certain_ship_level_on(int level, int daysLeft, bool isVisible)
    {
        CurrentPlayer.Instance = new Fighter(0, level);
        var design = new ChallengeDesign
        {
            ChallengeDesignMetadata = """{"MinDisplayLevel":5}""", EndDate = game.Clock.Utc.AddDays(daysLeft)
        };
        Assert.Equal(isVisible, design.IsVisible);
    }

    [Fact]
    public void Values_missing_from_a_table_keep_their_defaults()
    {
        var challenge = Assert.Single(ChallengeDesignContainer.LoadFromText(
            "<ChallengeDesigns version='3'><ChallengeDesign ChallengeType='2' ChallengeScoringType='BattleReport' PosterSpriteId='0' StartDate='soon' Flags='16'/></ChallengeDesigns>")!.challengeDesigns);
        Assert.Equal((ChallengeType.AI, ChallengeScoringType.BattleReport, null, 3),
            (challenge.ChallengeType, challenge.ChallengeScoringType, challenge.PosterSpriteId, challenge.Lives));
        Assert.Equal((game.Clock.Utc, true, false), (challenge.StartDate, challenge.HasFlag(48), challenge.IsRealTime));
        Assert.Contains("PosterSpriteId=\"0\"", challenge.Serialize());

        var build = Assert.Single(ShipBuildDesignContainer.LoadFromText(
            "<ShipBuildDesigns><ShipBuildDesign ShipBuildDesignId='4'/></ShipBuildDesigns>")!.shipBuildDesigns);
        Assert.Equal((4, 1, 1), (build.ShipBuildDesignId, build.ShipId, build.Space));
        var layout = Assert.Single(ShipLayoutContainer.LoadFromText("<ShipLayouts version='1'><ShipLayout Xml='&lt;a b=&quot;1&quot;/&gt;' ShipLayoutType='Custom'/></ShipLayouts>")!.shipLayouts);
        Assert.Equal(("<a b=\"1\"/>", ShipLayoutType.Custom, ""),
            (layout.Xml, layout.ShipLayoutType, layout.ShipLayoutName));
        var generator = Assert.Single(MarkerGeneratorDesignContainer.LoadFromText(
            "<StarSystemMarkerGenerators version='1'><StarSystemMarkerGenerator MarkerType='MerchantShip' BehaviorFlags='5' CompletionValueType='Bogus'/></StarSystemMarkerGenerators>")!.markerGeneratorDesigns);
        Assert.Equal((MarkerType.MerchantShip, CompletionValueType.None, true, false), (generator.MarkerType,
            generator.CompletionValueType, generator.AllowRepeatPurchase, generator.AllowVorazirConversion));
    }

    [Theory]
    [InlineData("BattleFrames", -1, 9600)]
    [InlineData("BattleFrames", 80.9, 80)]
    [InlineData("BattleTime", 90.9, 90)]
    public void Scores_that_measure_time_are_shown_as_times(string objective, double score, int shown)
    {
        Designs.Current.Add(_ => new ChallengeDesign
        {
            ObjectiveArgument = objective, Flags = (int)ChallengeFlags.ScoreAscendingOrder,
            SpecialRuleType = SpecialRuleType.BattleFramesLimit, SpecialRuleArgument = 9600,
        });
        var text = objective == "BattleFrames"
            ? SharedManager.ConvertFramesToTimeString(shown)
            : SharedManager.ConvertTimeToString(shown);
        Assert.Equal(text, new UserChallengeLadder { ChallengeDesignId = 1, Score = score }.DisplayedScoreString);
    }

    [Fact]
    public void Rewards_are_given_to_bands_of_ranks()
    {
        var design = new ChallengeDesign
        {
            RewardString =
                """[{"MinRank":1,"MaxRank":3,"ChallengeRewardRankType":1,"RewardStrings":"gas:5|item:7x0|item:8x2"}]"""
        };
        var band = Assert.Single(design.ChallengeRewards);
        Assert.Equal((3, ChallengeRewardRankType.Percentage, 2),
            (band.MaxRank, band.ChallengeRewardRankType, band.Rewards.Count));
        Assert.Empty(new ChallengeDesign().ChallengeRewards);
        Assert.Null(new ChallengeDesign().Rewards);
    }
}
