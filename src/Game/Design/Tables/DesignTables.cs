namespace Quorvane.Game;

/// <summary>All design tables, in the order in which they are asked for.</summary>
public static class DesignTables
{
    public static readonly DesignTable<QVFile> Files = new("Files", "/FileService/ListFiles4", "ListFiles", static d => d.Id) { Query = "ListFileVersion" };
    public static readonly DesignTable<SpriteDesign> Sprites = new("Sprites", "/FileService/ListSprites2", "ListSprites", static d => d.SpriteId) { Query = "ListSpriteVersion" };
    public static readonly DesignTable<QVBackground> Backgrounds = new("Backgrounds", "/BackgroundService/ListBackgrounds", "ListBackgrounds", static d => d.BackgroundDesignId) { Query = "ListBackgroundVersion" };
    public static readonly DesignTable<ShipDesign> ShipDesigns = new("ShipDesigns", "/ShipService/ListAllShipDesigns2", "ListAllShipDesigns", static d => d.ShipDesignId) { Query = "ListAllShipDesignVersion" };
    public static readonly DesignTable<RoomDesign> RoomDesigns = new("RoomDesigns", "/RoomService/ListRoomDesigns2", "ListRoomDesigns", static d => d.RoomDesignId) { Query = "ListRoomDesignVersion" };
    public static readonly DesignTable<CharacterDesign> CharacterDesigns = new("CharacterDesigns", "/CharacterService/ListAllCharacterDesigns2", "ListAllCharacterDesigns", static d => d.CharacterDesignId) { Query = "ListAllCharacterDesignVersion" };
    public static readonly DesignTable<ConditionTypeDesign> ConditionTypes = new("ConditionTypes", "/RoomService/ListConditionTypes2", "ListConditionTypes", static d => d.ConditionTypeId) { Query = "ListConditionTypeVersion", IsSummed = false };
    public static readonly DesignTable<ActionTypeDesign> ActionTypes = new("ActionTypes", "/RoomService/ListActionTypes2", "ListActionTypes", static d => d.ActionTypeId) { Query = "ListActionTypeVersion", IsSummed = false };
    public static readonly DesignTable<CharacterDesignAction> CharacterDesignActions = new("CharacterDesignActions", "/CharacterService/ListAllCharacterDesignActions", "ListAllCharacterDesignActions", static d => d.CharacterDesignActionId) { Query = "ListAllCharacterDesignActionVersion" };
    public static readonly DesignTable<ItemDesign> ItemDesigns = new("ItemDesigns", "/ItemService/ListItemDesigns2", "ListItemDesigns", static d => d.ItemDesignId) { Query = "ListItemDesignVersion", IsDynamic = true };
    public static readonly DesignTable<ItemDesignAction> ItemDesignActions = new("ItemDesignActions", "/ItemService/ListItemDesignActions", "ListItemDesignActions", static d => d.ItemDesignActionId) { Query = "ListItemDesignActionVersion" };
    public static readonly DesignTable<CraftDesign> CraftDesigns = new("CraftDesigns", "/RoomService/ListCraftDesigns", "ListCraftDesigns", static d => d.CraftDesignId) { Query = "ListCraftDesignVersion" };
    public static readonly DesignTable<MissileDesign> MissileDesigns = new("MissileDesigns", "/RoomService/ListMissileDesigns", "ListMissileDesigns", static d => d.MissileDesignId) { Query = "ListMissileDesignVersion" };
    public static readonly DesignTable<StarSystemDesign> StarSystems = new("StarSystems", "/GalaxyService/ListStarSystems", "ListStarSystems", static d => d.StarSystemId) { Query = "ListStarSystemVersion" };
    public static readonly DesignTable<StarSystemLinkDesign> StarSystemLinks = new("StarSystemLinks", "/GalaxyService/ListStarSystemLinks", "ListStarSystemLinks", static d => d.StarSystemLinkId) { Query = "ListStarSystemLinkVersion" };
    public static readonly DesignTable<NewsDesign> NewsDesigns = new("NewsDesigns", "/SettingService/ListAllNewsDesigns", "ListAllNewsDesigns", static d => d.NewsDesignId) { Query = "ListAllNewsDesignVersion" };
    public static readonly DesignTable<QVLeague> Leagues = new("Leagues", "/LeagueService/ListLeagues2", "ListLeagues", static d => d.LeagueId) { Query = "ListLeagueVersion" };
    public static readonly DesignTable<AchievementDesign> AchievementDesigns = new("AchievementDesigns", "/AchievementService/ListAchievementDesigns2", "ListAchievementDesigns", static d => d.AchievementDesignId) { Query = "ListAchievementDesignVersion" };
    public static readonly DesignTable<QVRoomDesignPurchase> RoomDesignPurchases = new("RoomDesignPurchases", "/RoomService/ListRoomDesignPurchase", "ListRoomDesignPurchase", static d => d.RoomDesignPurchaseId) { Query = "ListRoomDesignPurchaseVersion" };
    public static readonly DesignTable<RoomDesignSprite> RoomDesignSprites = new("RoomDesignSprites", "/RoomDesignSpriteService/ListRoomDesignSprites2", "ListRoomDesignSprites", static d => d.RoomDesignSpriteId) { Query = "ListRoomDesignSpriteVersion" };
    public static readonly DesignTable<MissionDesign> MissionDesigns = new("MissionDesigns", "/MissionService/ListAllMissionDesigns4", "ListAllMissionDesigns", static d => d.MissionDesignId) { Query = "ListAllMissionDesignVersion" };
    public static readonly DesignTable<QVAnimation> Animations = new("Animations", "/AnimationService/ListAnimations", "ListAnimations", static d => d.AnimationId) { Query = "ListAnimationVersion" };
    public static readonly DesignTable<ResearchDesign> ResearchDesigns = new("ResearchDesigns", "/ResearchService/ListAllResearchDesigns2", "ListAllResearchDesigns", static d => d.ResearchDesignId) { Query = "ListAllResearchDesignVersion" };
    public static readonly DesignTable<TrainingDesign> TrainingDesigns = new("TrainingDesigns", "/TrainingService/ListAllTrainingDesigns2", "ListAllTrainingDesigns", static d => d.TrainingDesignId) { Query = "ListAllTrainingDesignVersion" };
    public static readonly DesignTable<ChallengeDesign> ChallengeDesigns = new("ChallengeDesigns", "/ChallengeService/ListAllChallengeDesigns2", "ListAllChallengeDesigns", static d => d.ChallengeDesignId) { Query = "ListAllChallengeDesignVersion" };
    public static readonly DesignTable<RewardDesign> RewardDesigns = new("RewardDesigns", "/RewardService/ListAllRewardDesigns2", "ListAllRewardDesigns", static d => d.RewardDesignId) { Query = "ListAllRewardDesignVersion" };
    public static readonly DesignTable<DivisionDesign> DivisionDesigns = new("DivisionDesigns", "/DivisionService/ListAllDivisionDesigns2", "ListAllDivisionDesigns", static d => d.DivisionDesignId) { Query = "ListAllDivisionDesignVersion" };
    public static readonly DesignTable<CollectionDesign> CollectionDesigns = new("CollectionDesigns", "/CollectionService/ListAllCollectionDesigns", "ListAllCollectionDesigns", static d => d.CollectionDesignId) { Query = "ListAllCollectionDesignVersion" };
    public static readonly DesignTable<DrawDesign> DrawDesigns = new("DrawDesigns", "/CharacterService/ListAllDrawDesigns", "ListAllDrawDesigns", static d => d.DrawDesignId) { Query = "ListAllDrawDesignVersion" };
    public static readonly DesignTable<QVPromotionDesign> PromotionDesigns = new("PromotionDesigns", "/PromotionService/ListAllPromotionDesigns2", "ListAllPromotionDesigns", static d => d.PromotionDesignId) { Query = "ListAllPromotionDesignVersion", IsDynamic = true };
    public static readonly DesignTable<SituationDesign> SituationDesigns = new("SituationDesigns", "/SituationService/ListSituationDesigns", "ListSituationDesigns", static d => d.SituationDesignId) { Query = "ListAllSituationDesignVersion" };
    public static readonly DesignTable<SeasonDesign> SeasonDesigns = new("SeasonDesigns", "/SeasonService/ListAllSeasonDesigns", "ListAllSeasonDesigns", static d => d.SeasonDesignId) { Query = "ListSeasonDesignVersion" };
    public static readonly DesignTable<StarSystemMarkerGenerator> MarkerGeneratorDesigns = new("MarkerGeneratorDesigns", "/GalaxyService/ListMarkerGeneratorDesigns", "ListMarkerGeneratorDesigns", static d => d.StarSystemMarkerGeneratorId) { Element = "StarSystemMarkerGenerators", Query = "ListMarkerGeneratorDesignVersion" };
    public static readonly DesignTable<Skin> SkinDesigns = new("SkinDesigns", "/UserService/ListSkins2", "ListSkins", static d => d.SkinId) { Element = "Skins", VersionKey = "SkinVersion", Query = "ListSkinVersion" };
    public static readonly DesignTable<SkinSet> SkinSets = new("SkinSets", "/UserService/ListSkinSets2", "ListSkinSets", static d => d.SkinSetId) { Query = "ListSkinSetVersion" };
    public static readonly DesignTable<InfrastructureDesign> InfrastructureDesigns = new("InfrastructureDesigns", "/GalaxyService/ListInfrastructureDesigns", "ListInfrastructureDesigns", static d => d.InfrastructureDesignId) { Query = "ListInfrastructureDesignVersion", IsSummed = false };
    public static readonly DesignTable<StarSystemInfrastructureDesign> StarSystemInfrastructureDesigns = new("StarSystemInfrastructureDesigns", "/GalaxyService/ListStarSystemInfrastructureDesigns", "ListStarSystemInfrastructureDesigns", static d => d.StarSystemInfrastructureDesignId) { Query = "ListStarSystemInfrastructureDesignVersion", IsSummed = false };
    public static readonly DesignTable<TaskDesign> TaskDesigns = new("TaskDesigns", "/TaskService/ListAllTaskDesigns2", "ListAllTaskDesigns", static d => d.TaskDesignId) { Query = "ListAllTaskDesignVersion", IsDynamic = true };

    public static IReadOnlyList<DesignTable> All { get; } =
    [
        Files, Sprites, Backgrounds, ShipDesigns, RoomDesigns, CharacterDesigns, ConditionTypes, ActionTypes, CharacterDesignActions, ItemDesigns,
        ItemDesignActions, CraftDesigns, MissileDesigns, StarSystems, StarSystemLinks, NewsDesigns, Leagues, AchievementDesigns, RoomDesignPurchases,
        RoomDesignSprites, MissionDesigns, Animations, ResearchDesigns, TrainingDesigns, ChallengeDesigns, RewardDesigns, DivisionDesigns,
        CollectionDesigns, DrawDesigns, PromotionDesigns, SituationDesigns, SeasonDesigns, MarkerGeneratorDesigns, SkinDesigns, SkinSets,
        InfrastructureDesigns, StarSystemInfrastructureDesigns, TaskDesigns,
    ];

    /// <summary>Reads what the device has kept, for whoever has time before the server tells which of it is current.</summary>
    public static void LoadKept()
    {
        foreach (var table in All.Where(static t => t.StoredVersion != 0)) table.LoadKept();
    }

    /// <summary>Makes every record findable by its id, whatever table it lies in.</summary>
    public static void OfferAll()
    {
        foreach (var table in All) table.Offer();
    }
}
