namespace Quorvane.Game;

/// <summary>Settings that the server has for all players: versions of the tables, switches and limits.</summary>
public partial class Setting : QVObject
{
    public int SettingId { get; set; }

    /// <summary>Not used.</summary>
    public double EngineEfficiencyLoss { get; set; }
    [XmlName("MerchantShipSpriteId")] public int MerchantShipInteriorSpriteId { get; set; }
    public int MerchantShipExteriorSpriteId { get; set; }
    public int LoadingTitleSpriteId { get; set; }
    public int LoadingSubtitleSpriteId { get; set; }
    public int LeftLoadingSpriteId { get; set; }
    public int RightLoadingSpriteId { get; set; }
    public int LoadingShipSpriteId { get; set; }
    public int ServerSettingVersion { get; set; }
    public string MinimumVersion { get; set; } = "";
    public string RecommendedVersion { get; set; } = "";
    public string MaintenanceTitle { get; set; } = "";
    public string MaintenanceMessage { get; set; } = "";
    public List<int> AllianceBadgeSpriteIds { get; set; } = [];
    public int FileVersion { get; set; }
    public int SpriteVersion { get; set; }
    public int CharacterDesignVersion { get; set; }

    /// <summary>Not used.</summary>
    public int CharacterPartVersion { get; set; }
    public int AnimationVersion { get; set; }
    public int RoomDesignVersion { get; set; }
    public int MissileDesignVersion { get; set; }
    public int ResearchDesignVersion { get; set; }
    public int TrainingDesignVersion { get; set; }
    public int RoomDesignSpriteVersion { get; set; }
    public int AchievementDesignVersion { get; set; }
    public int ConditionTypeVersion { get; set; }
    public int CraftDesignVersion { get; set; }
    public int ItemDesignVersion { get; set; }
    public int ChallengeDesignVersion { get; set; }
    public int ActionTypeVersion { get; set; }
    public int RoomDesignPurchaseVersion { get; set; }
    public int ShipDesignVersion { get; set; }
    public int MissionDesignVersion { get; set; }
    public int BackgroundVersion { get; set; }
    public int LeagueVersion { get; set; }
    public int RewardDesignVersion { get; set; }
    public int CollectionDesignVersion { get; set; }

    /// <summary>Crew draws per day, on top of the extra ones of a VIP level. With 0, those are the only ones.</summary>
    public int MaxDailyDraws { get; set; }

    /// <summary>The most crew on a ship; 0 uses the game's own limit.</summary>
    public int MaxCrews { get; set; }
    public int PromotionDesignVersion { get; set; }
    public int TaskDesignVersion { get; set; }
    public int NewsDesignVersion { get; set; }
    public int SituationDesignVersion { get; set; }
    public int SkinVersion { get; set; }
    public int SkinSetVersion { get; set; }

    /// <summary>Battles that ended before it have no replay.</summary>
    public DateTime ReplayAvailableDate { get; set; }
    public DateTime MaintenanceDate { get; set; }
    [XmlName("BackgroundId")] public int BackgroundDesignId { get; set; }
    public int NewUserCount { get; set; }
    public int CharacterDesignActionVersion { get; set; }
    public int ItemDesignActionVersion { get; set; }

    /// <summary>The last days of a month in which fleets fight for stars.</summary>
    public int TournamentFinalDuration { get; set; }
    public int TournamentSpriteId { get; set; }
    public int DivisionDesignVersion { get; set; }

    /// <summary>The points that bought Vorazir brings, in hundredths of a percent.</summary>
    public int RewardPointPercentage { get; set; }
    public int DrawDesignVersion { get; set; }

    /// <summary>Not used.</summary>
    public int AbilityDesignVersion { get; set; }

    /// <summary>Not used.</summary>
    public int VipDesignVersion { get; set; }
    public bool IsDebug { get; set; }

    /// <summary>The seconds by which an advert shortens a construction.</summary>
    public int RewardVideoTimeReduction { get; set; }
    public DateTime ABTestingStartDate { get; set; }

    /// <summary>The percentage of newer players who are in group B.</summary>
    public int ABTestingRollout { get; set; }
    public int StarSystemVersion { get; set; }
    public int InfrastructureDesignVersion { get; set; }
    public int StarSystemInfrastructureDesignVersion { get; set; }
    public int StarSystemLinkVersion { get; set; }
    public int PlanetVersion { get; set; }
    public int TournamentBonusScore { get; set; }

    /// <summary>The features that group A has, as a sum of values of <see cref="FeatureHelper.FeatureFlag"/>.</summary>
    public int AFeatureMask { get; set; }
    public int BFeatureMask { get; set; }

    /// <summary>The most free Vorazir that a player can get in a day.</summary>
    public int ProBonoLimit { get; set; }

    /// <summary>The days after the end of a task in which its reward can still be collected.</summary>
    public int GracePeriod { get; set; }
    public int BoostMultiplier { get; set; }

    /// <summary>
    /// The seconds that an advert adds to a boost of mining. Members get <see cref="MaxBoostDuration"/>.
    /// </summary>
    public int BoostDuration { get; set; }
    public int MaxBoostDuration { get; set; }

    /// <summary>The sum of values of <see cref="SettingFlags"/>.</summary>
    public long Flags { get; set; }
    public int ClientTranslationVersion { get; set; }
    public int SeasonDesignVersion { get; set; }

    /// <summary>Not used.</summary>
    public int AssetVersion { get; set; }

    /// <summary>In Vorazir.</summary>
    public int TaskRerollCost { get; set; }
    public int TaskRerollMaxCount { get; set; }

    /// <summary>The price in Vorazir of each point that is missing for the next step of the season.</summary>
    public int RushTierCost { get; set; }

    /// <summary>The battles that a legendary player has per day.</summary>
    public int LegendaryBattleCount { get; set; }
    public string LegendaryRulesText { get; set; } = "";
    public string LegendaryRewardsText { get; set; } = "";

    /// <summary>
    /// Ten numbers with bars between them: one that isn't used, then the percentage of trophies for a draw, a retreat
    /// and a defeat, each with less than half, with half or more, and with all of the defender's hull left. The last is
    /// a number of trophies.
    /// </summary>
    public string LegendaryResultTrophyModifiers { get; set; } = "";

    /// <summary>The percentage of rewards for a victory, a bar, and the percentage for everything else.</summary>
    public string LegendaryResultRewardModifiers { get; set; } = "";

    /// <summary>The days for which legendary battles are listed.</summary>
    public int PurgePeriod { get; set; }
    public int MarkerGeneratorDesignVersion { get; set; }

    /// <summary>The most seconds that the boost gauge holds.</summary>
    public int BoostGaugeMobile { get; set; }

    /// <summary>Not used.</summary>
    public int BoostGaugePC { get; set; }
    [XmlName("SupportEmail")] public string SupportEmailString { get; set; } = "";
    public int MinTrophiesForVorazirTrading { get; set; }
    public int MinPurchaseRewardPointsForVorazirTrading { get; set; }

    /// <summary>
    /// A search for an opponent costs something once the player has made more than this many that day.
    /// </summary>
    public int MaxBattleSearches { get; set; }
    public string CostStringToSearch { get; set; } = "";

    /// <summary>The highest price that players may ask on the market, in Vorazir.</summary>
    public int VorazirMarketPriceCap { get; set; } = 50000;

    /// <summary>In days.</summary>
    public int CreatorCodeDuration { get; set; }
    public string FeaturedVideoURL { get; set; } = "";
    [XmlName("BankGroups")] public string BankGroupsString { get; set; } = "";
    public int MinInvasionSupplyCost { get; set; }
    public int MaxInvasionSupplyCost { get; set; }
    public int MinRaidSupplyCost { get; set; }
    public int MaxRaidSupplyCost { get; set; }

    /// <summary>The power that each supply spent on a war allows its attackers.</summary>
    public int EngagementPowerPerSupplyCost { get; set; }
    public int MaxStarSystemsPerFleet { get; set; }

    /// <summary>In seconds.</summary>
    public int EngagementInvasionDuration { get; set; }

    /// <summary>In seconds.</summary>
    public int EngagementRaidDuration { get; set; }

    /// <summary>The seconds, on top of a war's length, after which players who joined it can join another.</summary>
    public int UserEngagementCooldowntime { get; set; }

    /// <summary>How long a star is left alone after a war, in lengths of that war.</summary>
    public double StarSystemCooldownModifier { get; set; }

    /// <summary>The share of the war, from 0 to 1, in which players can join.</summary>
    public double InvasionJoinPeriodModifier { get; set; }
    public double RaidJoinPeriodModifier { get; set; }

    /// <summary>
    /// When a fleet waits longer than others before its next war at that star, and then pays more: 1 after a victory, 2
    /// after a defeat, 3 always.
    /// </summary>
    public int FleetStarSystemPenaltyFlags { get; set; }

    /// <summary>The extra wait under <see cref="FleetStarSystemPenaltyFlags"/>, in lengths of the war.</summary>
    public double FleetStarSystemCooldownModifierPenalty { get; set; }

    /// <summary>
    /// The surcharge under <see cref="FleetStarSystemPenaltyFlags"/>, as a share: 0.5 is half as much again.
    /// </summary>
    public double FleetStarSystemCostPenalty { get; set; }

    /// <summary>How long a fleet pays that surcharge after a war, in lengths of the war.</summary>
    public double FleetStarSystemCostDurationModifier { get; set; }

    /// <summary>A weaker force is shown in red.</summary>
    public int MinimumPowerPenaltyRequirement { get; set; }
    [XmlName("RemoteValues")] public string RemoteValuesString { get; set; } = "";
}
