using System.Text.Json;
using Quorvane.Game.Sdk;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class RecordTests : IDisposable
{
    private readonly TestGame game = new();
    private static readonly DateTime Now = new(2026, 3, 5, 12, 0, 0);

    public RecordTests() => game.Clock.SetDate(Now);

    public void Dispose() => game.Dispose();

    private sealed class Fighter : CurrentPlayer
    {
        public override int AllianceId => 7;
    }

    private static void Add<T>(Func<T, int> id, params T[] designs) where T : class =>
        Designs.Current.Add(wanted => designs.FirstOrDefault(d => id(d) == wanted), () => designs);

    [Fact]
    public void The_short_form_of_a_record_loses_nothing()
    {
        var code = new RedemptionCode { RedemptionCodeId = 4, Batch = "spring", CanRedeem = false };
        var text = code.SerializeWithoutDefaults();
        Assert.Equal($"<RedemptionCode RedemptionCodeId=\"4\" ExpiryDate=\"2026-03-05T12:00:00\" RedemptionCodeType=\"{default(RedemptionCodeType)}\" CanRedeem=\"{XmlValues.Write(false)}\" Batch=\"spring\" StartDate=\"2000-01-01T00:00:00\" />",
            text);
        game.Clock.Pass(60);
        Assert.Equal(code.Serialize(), QVObject.Deserialize<RedemptionCode>(text).Serialize());
    }

    [Fact]
    public void A_friend_record_doesnt_read_its_update_date()
    {
        var friend = QVObject.Deserialize<Friend>("<Friend Id='3' UserId='4' DateUpdated='2020-05-01T10:00:00' LastLoginDate='2020-05-01T10:00:00.750Z' FriendType='Approval'/>");
        Assert.Equal((DateTime.MinValue, new DateTime(2020, 5, 1, 10, 0, 0), 0),
            (friend.DateUpdated, friend.LastLoginDate, friend.UserId));
        Assert.Contains("DateUpdated=\"0001-01-01T00:00:00\"", friend.Serialize());
        Assert.Equal((true, false, false), (friend.CanApprove(new() { FriendType = FriendType.Friend }),
            friend.CanReject(new()), friend.CanCancel(new())));
    }

    [Fact]
    public void Redemption_codes_are_random_letters_and_digits()
    {
        var codes = Enumerable.Range(0, 50).Select(_ => RedemptionCode.GenerateCode()).ToArray();
        Assert.All(codes, code => Assert.Matches("^[A-Z0-9]{18}$", code));
        Assert.Equal(50, codes.Distinct().Count());
        Assert.Equal(RedemptionCodeType.GENERAL,
            QVObject.Deserialize<RedemptionCode>("<RedemptionCode RedemptionCodeType='BOGUS'/>").RedemptionCodeType);
    }

    [Fact]
    public void Others_dont_see_a_players_address()
    {
        var shown = new Dictionary<string, OAuthPlatformUserInfo>
        {
            ["a"] = new() { email = "a@b.c", firebaseUserId = "1", platformUserId = "2", platformUserName = "Ann" }
        }.HideSensitive();
        Assert.Equal("""{"platformUserName":"Ann","emailVerified":false,"authTime":0}""", shown["a"].ToJson());
    }

    [Theory]
    [InlineData(OutcomeType.DefenderWon, 100, 30, 5, "vorazir:100|gas:10|xp:6", "xp:3")]
    [InlineData(OutcomeType.DefenderWon, 75, 30, 36, "", "")]
    [InlineData(OutcomeType.Draw, 49.9, 30, 15, "", "")]
    [InlineData(OutcomeType.AttackerRetreated, 100, 30, 30, "", "")]
    [InlineData(OutcomeType.AttackerWon, 0, 30, 30, "vorazir:100|gas:10|xp:5", "gas:10|xp:10")]
    [InlineData(OutcomeType.Playing, 0, 30, 30, "xp:5", "xp:5")]
    public void The_legendary_league_changes_what_a_battle_is_worth(OutcomeType outcome, double hull, int trophies,
        int newTrophies, string rewards, string newRewards)
    {
        var result = new LegendaryResult
        {
            OutcomeType = outcome, DefendingShipHpPercentage = hull, WinTrophyResult = trophies,
            AttackerWinRewards = rewards
        };
        result.UpdateLegendaryBattleRewards("0|50|60|70|80|90|100|110|120|5", "", false);
        Assert.Equal((trophies, rewards), (result.WinTrophyResult, result.AttackerWinRewards));
        result.UpdateLegendaryBattleRewards("0|50|60|70|80|90|100|110|120|5", "200|50", false);
        Assert.Equal((newTrophies, newRewards, outcome == OutcomeType.AttackerWon ? 100 : 50),
            (result.WinTrophyResult, result.AttackerWinRewards, result.LeagueBonusPercentage));
    }

    /// <summary>A star's own guard takes nobody's place.</summary>
    [Theory]
    [InlineData(0, 3107, null)]
    [InlineData(1000, 2000, null)]
    [InlineData(2595, 500, "Your side has a power limit, and your ship would exceed it.")]
    [InlineData(3107, 500, "There are no places left on your side.")]
    public void Players_who_cant_join_a_war_are_told_why(int powerThere, int own, string? obstacle)
    {
        var group = new EngagementGroup
        {
            PowerLimit = 3000, EngagementGroupUsers =
        [
            new() { UserType = UserType.Mission, PowerScore = 9000 }, new() { PowerScore = powerThere }
        ]
        };
        Assert.Equal(obstacle, group.PlaceObstacle(own));
    }

    [Fact]
    public void Tasks_and_situations_follow_their_designs()
    {
        Add(d => d.TaskDesignId, new TaskDesign
        {
            TaskDesignId = 1, FirstFrom = Now.AddDays(-1), LastTo = Now.AddDays(1),
            TaskCategory = TaskCategory.BattlePassDailyTemplate
        }, new TaskDesign { TaskDesignId = 2 });
        var task = new AllianceTask { AllianceTaskId = 9, TaskDesignId = 1 };
        Assert.Equal((true, false, true), (task.HasStarted, task.HasExpired, task.IsTemplate));
        task.MapFrom(new AllianceTask { TaskDesignId = 2, ProgressValue = 4 });
        Assert.Equal((2, 9, 4, true),
            (task.TaskDesign!.TaskDesignId, task.AllianceTaskId, task.ProgressValue, task.HasExpired));
        Assert.False(new AllianceTask { TaskDesignId = 3 }.HasExpired);
        var situations = SituationContainer.LoadFromText(
            "<Situations><Situation SituationId='1' SituationCategory='User'/></Situations>")!.situations;
        Assert.Equal((new DateTime(2100, 1, 1), SituationCategory.User, Now),
            (situations[0].EndDate, situations[0].SituationCategory, situations[0].ResetDate));
        Assert.Equal(5,
            VoteResultsContainer.LoadFromText("<VoteResults><VoteResult><MissionEvent MissionEventId='5'/></VoteResult></VoteResults>")!.voteResults[0].MissionEvent!.MissionEventId);
    }

    [Theory]
    [InlineData(1, 0, 0, true)]
    [InlineData(1, -1, 0, false)]
    [InlineData(1, 0, 4, false)]
    [InlineData(2, 0, 0, false)]
    public void The_VIP_track_is_valid_for_the_current_season(int season, int hoursSinceBought, int daysLater,
        bool isVip)
    {
        Add(s => s.SeasonDesignId,
            new SeasonDesign { SeasonDesignId = 2, FromDate = Now.AddDays(-1), EndDate = Now.AddDays(9) },
            new SeasonDesign { SeasonDesignId = 1, FromDate = Now.AddDays(-2), EndDate = Now.AddDays(4) });
        var user = new UserSeason();
        user.MapFromClient(new UserSeason
        {
            SeasonDesignId = season, PurchaseVIPStatus = PurchaseVIPStatus.VIP,
            PurchaseVIPDate = Now.AddHours(-hoursSinceBought).AddSeconds(-1)
        });
        game.Clock.Pass(daysLater * 86400);
        Assert.Equal(isVip, user.IsVIP);
    }

    [Fact]
    public void Unlocked_rewards_are_a_list_in_a_text()
    {
        var user = new UserSeason { UnlockedRewardDesignIds = "12 , 7, 30" };
        Assert.Equal([12, 7, 30], user.UnlockedRewardDesignIdsList);
        user.UnlockedRewardDesignIds = "";
        Assert.Empty(user.UnlockedRewardDesignIdsList);
        user.UnlockedRewardDesignIdsList = [4, 9];
        Assert.Equal("4,9", user.UnlockedRewardDesignIds);
        user.UnlockedRewardDesignIds = "4,,9";
        Assert.Throws<FormatException>(() => user.UnlockedRewardDesignIdsList);
        Assert.Throws<FormatException>(() => user.UnlockedRewardDesignIdsList);
    }

    [Fact]
    public void Of_several_highest_tiers_the_first_counts()
    {
        var rewards = new[] { 1, 5, 5, 3 }.Select((tier, i) =>
            new RewardDesign { RewardDesignId = i, SeasonDesignId = 1, BattlePassTierIndex = tier }).ToArray();
        Add(r => r.RewardDesignId, rewards);
        Assert.Same(rewards[1], new SeasonDesign { SeasonDesignId = 1 }.HighestRewardDesign);
        Assert.Null(new SeasonDesign { SeasonDesignId = 2 }.HighestRewardDesign);
    }

    [Fact]
    public void Skins_obey_their_set()
    {
        Add(s => s.SkinSetId, new SkinSet { SkinSetId = 1, Flags = 3 });
        Add(s => s.SpriteId, new SpriteDesign { SpriteId = 4 });
        var skin = new Skin { SkinSetId = 1, SpriteId = 4 };
        Assert.Equal((true, false, 4), (skin.HideIfRequirementNotMet, skin.CanBePurchased, skin.Sprite?.SpriteId));
        (skin.SkinSetId, skin.SpriteId) = (2, 5);
        Assert.Equal((false, true, null), (skin.HideIfRequirementNotMet, skin.CanBePurchased, skin.Sprite?.SpriteId));
        Assert.Null(skin.SkinDesignMetadata);
    }

    [Theory]
    [InlineData("""{"IsUGC":"True","CreatorUserId":"42","LiftOverrideSpriteId":5}""", true, 42)]
    [InlineData("""{"IsUGC":"True","CreatorUserId":"me"}""", true, null)]
    [InlineData("""{"IsUGC":"true","CreatorUserId":"42"}""", false, null)]
    [InlineData("""{"IsUGC":true}""", false, null)]
    [InlineData("no json", false, null)]
    public void Skin_sets_know_which_player_made_them(string metadata, bool isMade, int? creator)
    {
        var set = new SkinSet { Metadata = metadata };
        Assert.Equal((isMade, creator), (set.IsUGCSkinSet(), set.GetUGCCreatedByUserId()));
    }

    [Fact]
    public void A_value_can_be_added_to_metadata()
    {
        var set = new SkinSet { Metadata = """{"A":5,"B":"é"}""" };
        Assert.True(set.AddMetadata("C", "1"));
        Assert.Equal("""{"A":5,"B":"é","C":"1"}""", set.Metadata);
        Assert.False(new SkinSet { Metadata = "" }.AddMetadata("C", "1"));
    }

    [Fact]
    public void Buildings_grow_by_level()
    {
        var design = new InfrastructureDesign
        {
            InfrastructureDesignId = 1, InfrastructureType = InfrastructureType.Investment,
            InfrastructureRewardType = InfrastructureRewardType.ShipCapacity,
            BaseCost = new QVResourceGroup { resourceType = CurrencyType.Supply, quantity = 100 },
            InvestmentLevelMultiplier = 1.5, CostIncrement = 10,
            RewardIncrement = 5, RewardLevelMultiplier = 2, BaseRewardArgument = 10,
        };
        Add(d => d.InfrastructureDesignId, design);
        Add(d => d.StarSystemInfrastructureDesignId,
            new StarSystemInfrastructureDesign { StarSystemInfrastructureDesignId = 2, InfrastructureDesignId = 1 });
        var building = new StarSystemInfrastructure
        {
            StarSystemInfrastructureDesignId = 2, InvestmentLevel = 3, InvestmentEndDate = Now.AddSeconds(1)
        };
        var system = new StarSystemDetail { StarSystemInfrastructures = [building, new StarSystemInfrastructure()] };
        Assert.Equal((130, CurrencyType.Supply, 30), (building.CalculatedCost!.quantity,
            building.CalculatedCost.resourceType, system.GetStarSystemShipCapacity()));
        game.Clock.Pass(1);
        Assert.Equal((1, 100, 10),
            (building.ClientInvestmentLevel, building.CalculatedCost.quantity, building.CalculatedRewardQuantity));
        design.InfrastructureType = InfrastructureType.Upgrade;
        design.RewardLevelMultiplier = 0;
        Assert.Equal((3, 15), (building.ClientInvestmentLevel, building.CalculatedRewardQuantity));
    }

    [Fact]
    public void Only_penalties_of_the_players_own_fleet_count()
    {
        CurrentPlayer.Instance = new Fighter();
        FleetStarSystemPenalty Penalty(int fleet, PenaltyType type, double size, int seconds = 9) =>
            new()
            {
                AllianceId = fleet, PenaltyType = type, PenaltyArgument = size, PenaltyEndDate = Now.AddSeconds(seconds)
            };
        var system = new StarSystemDetail
        {
            FleetStarSystemPenalties = [Penalty(8, PenaltyType.Cooldown, 0), Penalty(7, PenaltyType.CostPenalty,
                0.2), Penalty(7, PenaltyType.CostPenalty, 0.5), Penalty(7, PenaltyType.CostPenalty, 0.9, 0)],
        };
        Assert.Equal((null, 0.5), (system.CooldownPenalty, system.CostPenalty!.PenaltyArgument));
        Assert.Equal((false, false),
            (system.FleetStarSystemPenalties[3].IsActive, system.FleetStarSystemPenalties[3].IsExpired));
    }

    [Fact]
    public void Star_systems_build_ships_in_turn()
    {
        Add(d => d.ShipBuildDesignId, new ShipBuildDesign { ShipBuildDesignId = 12, BuildTime = 60 },
            new ShipBuildDesign { ShipBuildDesignId = 7 });
        var system = QVObject.Deserialize<StarSystemDetail>("<StarSystemDetail ShipManufactureString='12x3|5x0|7' ShipManufactureStartDate='2026-03-05T11:59:30' OwnerId='0'><StarSystemInfrastructures><StarSystemInfrastructure InvestmentLevel='2'/></StarSystemInfrastructures></StarSystemDetail>");
        Assert.Equal((2, 30, null, 2), (system.ShipManufactureQueue.Count, system.ShipManufactureTimeRemaining,
            system.OwnerId, system.StarSystemInfrastructures[0].InvestmentLevel));
        system.ShipManufactureQueue.Dequeue();
        system.ShipManufactureQueue = system.ShipManufactureQueue;
        Assert.Equal("7x1", system.ShipManufactureString);
        Assert.Equal(0, new StarSystemDetail().ShipManufactureTimeRemaining);
    }

    [Fact]
    public void A_broken_garrison_stays_an_error()
    {
        var system = new StarSystemDetail { ShipGarrisonInfoString = """[{"ShipId":3,"Quantity":2}]""" };
        Assert.Equal((3, 2), (system.ShipGarrisonList[0].ShipId, system.ShipGarrisonList[0].Quantity));
        system.ShipGarrisonInfoString = "[";
        Assert.ThrowsAny<JsonException>(() => system.ShipGarrisonList);
        Assert.ThrowsAny<JsonException>(() => system.ShipGarrisonList);
        Assert.Empty(new StarSystemDetail().ShipGarrisonList);
    }

    [Theory]
    [InlineData(12.5, 12)]
    [InlineData(12, 12)]
    [InlineData(9.5, 10)]
    public void Markers_come_at_fixed_intervals(double hour, int interval)
    {
        var day = new DateTime(2026, 3, 5);
        var generator = new StarSystemMarkerGenerator
        {
            StartDate = day.AddHours(10), GenerationInterval = 3600,
            LastUpdateTime = day.AddHours(hour).AddMilliseconds(5)
        };
        Assert.Equal((day.AddHours(interval), day.AddHours(interval + 1)),
            (generator.LastUpdateIntervalDate, generator.NextUpdateIntervalDate));
    }

    [Fact]
    public void Merchants_remember_every_slot()
    {
        var marker = new UserMarker { PurchaseFlags = 5 | int.MinValue };
        Assert.Equal([0, 2, 31], Enumerable.Range(-1, 66).Where(marker.IsMerchantSaleIndexPurchased));
    }

    [Fact]
    public void Engagements_are_named_after_their_destination()
    {
        var war = QVObject.Deserialize<Engagement>("""
            <Engagement EngagementId="3" EngagementType="Invasion"><AttackingEngagementGroup/><DefendingEngagementGroup><EngagementGroupUsers>
              <EngagementGroupUser UserId="8" MaxLives="3" LivesUsed="1" Score="50" PowerScore="20"><User Id="8"/></EngagementGroupUser>
            </EngagementGroupUsers></DefendingEngagementGroup></Engagement>
            """);
        var fighter = war.GetEngagementGroupUserByUserId(8)!;
        Assert.Equal((90, 8, "Engagement"), (fighter.ClientScore, fighter.User!.Id, war.EngagementTitle));
        Add(m => m.StarSystemMarkerId, new QVSystemMarker { EngagementId = 3, NextStarSystemId = 4 });
        Add(s => s.StarSystemId, new StarSystemDesign { StarSystemId = 4, StarSystemTitle = "Vega" });
        Assert.Equal("Invasion of Vega", war.EngagementTitle);
    }

    [Theory]
    [InlineData(ChallengeType.WarGame, -2, true)]
    [InlineData(ChallengeType.WarGame, -4, false)]
    [InlineData(ChallengeType.AI, -0.001, false)]
    public void Finished_war_games_can_be_looked_at_for_some_days(ChallengeType type, double endsInDays,
        bool isAvailable) =>
            Assert.Equal((isAvailable, true),
                (new ChallengeDesign { ChallengeType = type, EndDate = Now.AddDays(endsInDays) }.IsAvailable,
                    new ChallengeDesign { EndDate = Now.AddDays(endsInDays) }.IsExpired));

    [Theory]
    [InlineData("BattleTime", SpecialRuleType.None, 16, 180)]
    [InlineData("BattleTime", SpecialRuleType.BattleFramesLimit, 16, 60)]
    [InlineData("BattleFrames", SpecialRuleType.None, 16, 7200)]
    [InlineData("Hp", SpecialRuleType.None, 16, 9999999)]
    [InlineData("Hp", SpecialRuleType.None, 32, 0)]
    public void A_player_without_a_score_is_shown_with_the_worst_one(string objective, SpecialRuleType rule, int flags,
        int score)
    {
        Add(d => d.ChallengeDesignId, new ChallengeDesign
        {
            ChallengeDesignId = 1, ObjectiveArgument = objective, SpecialRuleType = rule, SpecialRuleArgument = 2400,
            Flags = flags
        });
        Assert.Equal((score, 2.5), (new UserChallengeLadder { ChallengeDesignId = 1, Score = -1 }.DisplayedScore,
            new UserChallengeLadder { ChallengeDesignId = 1, Score = 2.5 }.DisplayedScore));
    }
}
