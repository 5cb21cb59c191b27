namespace Quorvane.Game;

/// <summary>Settings that the server has for all players: versions of the tables, switches and limits.</summary>
public partial class Setting : QVObject
{
    public int SettingId { get; set; }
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
    public int MaxDailyDraws { get; set; }
    public int MaxCrews { get; set; }
    public int PromotionDesignVersion { get; set; }
    public int TaskDesignVersion { get; set; }
    public int NewsDesignVersion { get; set; }
    public int SituationDesignVersion { get; set; }
    public int SkinVersion { get; set; }
    public int SkinSetVersion { get; set; }
    public DateTime ReplayAvailableDate { get; set; }
    public DateTime MaintenanceDate { get; set; }
    [XmlName("BackgroundId")] public int BackgroundDesignId { get; set; }
    public int NewUserCount { get; set; }
    public int CharacterDesignActionVersion { get; set; }
    public int ItemDesignActionVersion { get; set; }
    public int TournamentFinalDuration { get; set; }
    public int TournamentSpriteId { get; set; }
    public int DivisionDesignVersion { get; set; }
    public int RewardPointPercentage { get; set; }
    public int DrawDesignVersion { get; set; }
    public int AbilityDesignVersion { get; set; }
    public int VipDesignVersion { get; set; }
    public bool IsDebug { get; set; }
    public int RewardVideoTimeReduction { get; set; }
    public DateTime ABTestingStartDate { get; set; }
    public int ABTestingRollout { get; set; }
    public int StarSystemVersion { get; set; }
    public int InfrastructureDesignVersion { get; set; }
    public int StarSystemInfrastructureDesignVersion { get; set; }
    public int StarSystemLinkVersion { get; set; }
    public int PlanetVersion { get; set; }
    public int TournamentBonusScore { get; set; }
    public int AFeatureMask { get; set; }
    public int BFeatureMask { get; set; }
    public int ProBonoLimit { get; set; }
    public int GracePeriod { get; set; }
    public int BoostMultiplier { get; set; }
    public int BoostDuration { get; set; }
    public int MaxBoostDuration { get; set; }
    public long Flags { get; set; }
    public int ClientTranslationVersion { get; set; }
    public int SeasonDesignVersion { get; set; }
    public int AssetVersion { get; set; }
    public int TaskRerollCost { get; set; }
    public int TaskRerollMaxCount { get; set; }
    public int RushTierCost { get; set; }
    public int LegendaryBattleCount { get; set; }
    public string LegendaryRulesText { get; set; } = "";
    public string LegendaryRewardsText { get; set; } = "";
    public string LegendaryResultTrophyModifiers { get; set; } = "";
    public string LegendaryResultRewardModifiers { get; set; } = "";
    public int PurgePeriod { get; set; }
    public int MarkerGeneratorDesignVersion { get; set; }
    public int BoostGaugeMobile { get; set; }
    public int BoostGaugePC { get; set; }
    [XmlName("SupportEmail")] public string SupportEmailString { get; set; } = "";
    public int MinTrophiesForVorazirTrading { get; set; }
    public int MinPurchaseRewardPointsForVorazirTrading { get; set; }
    public int MaxBattleSearches { get; set; }
    public string CostStringToSearch { get; set; } = "";
    public int VorazirMarketPriceCap { get; set; } = 50000;
    public int CreatorCodeDuration { get; set; }
    public string FeaturedVideoURL { get; set; } = "";
    [XmlName("BankGroups")] public string BankGroupsString { get; set; } = "";
    public int MinInvasionSupplyCost { get; set; }
    public int MaxInvasionSupplyCost { get; set; }
    public int MinRaidSupplyCost { get; set; }
    public int MaxRaidSupplyCost { get; set; }
    public int EngagementPowerPerSupplyCost { get; set; }
    public int MaxStarSystemsPerFleet { get; set; }
    public int EngagementInvasionDuration { get; set; }
    public int EngagementRaidDuration { get; set; }
    public int UserEngagementCooldowntime { get; set; }
    public double StarSystemCooldownModifier { get; set; }
    public double InvasionJoinPeriodModifier { get; set; }
    public double RaidJoinPeriodModifier { get; set; }
    public int FleetStarSystemPenaltyFlags { get; set; }
    public double FleetStarSystemCooldownModifierPenalty { get; set; }
    public double FleetStarSystemCostPenalty { get; set; }
    public double FleetStarSystemCostDurationModifier { get; set; }
    public int MinimumPowerPenaltyRequirement { get; set; }
    [XmlName("RemoteValues")] public string RemoteValuesString { get; set; } = "";
}
