/*
 * Declares one typed table per kind of design record, each with its name, service path, id
 * selector and any special options, and gathers them in All. Callers that need one table use its
 * field, as ChallengeManager does with ChallengeDesigns, while work on the whole set goes through
 * All. LoadKept reads the kept copies, RegisterAll makes records findable by id, and Summary
 * reports versions and counts, filtered by IsDynamic unless it is given null.
 * SharedManager.ClearPlayerPrefVersionNumbers sets each stored version to 0 through All, and
 * LoadKept passes over a table while its version is 0.
 */
namespace Quorvane.Game;

/// <summary>All design tables, in the order in which they are fetched.</summary>
public static class DesignTables
{
    /// <summary>
    /// The third argument picks the id that identifies a record. Here it is the plain Id, while the
    /// other tables use an id named after their kind of record.
    /// </summary>
    public static readonly DesignTable<QVFile> Files = new("Files", "/FileService/ListFiles4", static d => d.Id);
    public static readonly DesignTable<SpriteDesign> Sprites =
        new("Sprites", "/FileService/ListSprites2", static d => d.SpriteId) { Source = "SpriteManager:ListSprites" };
    public static readonly DesignTable<QVBackground> Backgrounds = new("Backgrounds",
        "/BackgroundService/ListBackgrounds",
        static d => d.BackgroundDesignId)
    { Source = "SceneViewManager:ListBackgrounds" };
    public static readonly DesignTable<ShipDesign> ShipDesigns =
        new("ShipDesigns", "/ShipService/ListAllShipDesigns2", static d => d.ShipDesignId);
    public static readonly DesignTable<RoomDesign> RoomDesigns =
        new("RoomDesigns", "/RoomService/ListRoomDesigns2", static d => d.RoomDesignId);
    public static readonly DesignTable<CharacterDesign> CharacterDesigns =
        new("CharacterDesigns", "/CharacterService/ListAllCharacterDesigns2", static d => d.CharacterDesignId);
    /// <summary>
    /// Source names AIManager although the path belongs to RoomService, so neither text can be
    /// derived from the other. IsSummed is switched off here, as it is for ActionTypes, Planets and
    /// the two infrastructure tables.
    /// </summary>
    public static readonly DesignTable<ConditionTypeDesign> ConditionTypes = new("ConditionTypes",
        "/RoomService/ListConditionTypes2",
        static d => d.ConditionTypeId)
    { IsSummed = false, Source = "AIManager:ListConditionTypes" };
    public static readonly DesignTable<ActionTypeDesign> ActionTypes = new("ActionTypes",
        "/RoomService/ListActionTypes2",
        static d => d.ActionTypeId)
    { IsSummed = false, Source = "AIManager:ListActionTypes" };
    /// <summary>
    /// Keyed by the id of the action itself, not by that of the character design, so a
    /// CharacterDesignId is no key into this table.
    /// </summary>
    public static readonly DesignTable<CharacterDesignAction> CharacterDesignActions = new("CharacterDesignActions",
        "/CharacterService/ListAllCharacterDesignActions", static d => d.CharacterDesignActionId);
    /// <summary>
    /// IsDynamic puts this table into Summary(true) and keeps it out of Summary(false);
    /// PromotionDesigns and TaskDesigns set it too.
    /// </summary>
    public static readonly DesignTable<ItemDesign> ItemDesigns =
        new("ItemDesigns", "/ItemService/ListItemDesigns2", static d => d.ItemDesignId) { IsDynamic = true };
    public static readonly DesignTable<ItemDesignAction> ItemDesignActions =
        new("ItemDesignActions", "/ItemService/ListItemDesignActions", static d => d.ItemDesignActionId);
    public static readonly DesignTable<CraftDesign> CraftDesigns =
        new("CraftDesigns", "/RoomService/ListCraftDesigns", static d => d.CraftDesignId);
    public static readonly DesignTable<MissileDesign> MissileDesigns =
        new("MissileDesigns", "/RoomService/ListMissileDesigns", static d => d.MissileDesignId);
    public static readonly DesignTable<StarSystemDesign> StarSystems =
        new("StarSystems", "/GalaxyService/ListStarSystems", static d => d.StarSystemId);
    public static readonly DesignTable<StarSystemLinkDesign> StarSystemLinks =
        new("StarSystemLinks", "/GalaxyService/ListStarSystemLinks", static d => d.StarSystemLinkId);
    /// <summary>
    /// The one table here that sets ComesAlone, and it is also left out of the sum by IsSummed, so
    /// both options must be kept when the entry is edited.
    /// </summary>
    public static readonly DesignTable<PlanetDesign> Planets =
        new("Planets", "/GalaxyService/ListPlanets", static d => d.PlanetId) { IsSummed = false, ComesAlone = true };
    public static readonly DesignTable<NewsDesign> NewsDesigns = new("NewsDesigns",
        "/SettingService/ListAllNewsDesigns",
        static d => d.NewsDesignId)
    { Source = "SettingsManager:ListAllNewsDesigns" };
    public static readonly DesignTable<QVLeague> Leagues =
        new("Leagues", "/LeagueService/ListLeagues2", static d => d.LeagueId);
    public static readonly DesignTable<AchievementDesign> AchievementDesigns =
        new("AchievementDesigns", "/AchievementService/ListAchievementDesigns2", static d => d.AchievementDesignId);
    /// <summary>
    /// The path ends in the singular "ListRoomDesignPurchase" while the table's name is plural, so
    /// a path can't be built from the name.
    /// </summary>
    public static readonly DesignTable<QVRoomDesignPurchase> RoomDesignPurchases =
        new("RoomDesignPurchases", "/RoomService/ListRoomDesignPurchase", static d => d.RoomDesignPurchaseId);
    public static readonly DesignTable<RoomDesignSprite> RoomDesignSprites = new("RoomDesignSprites",
        "/RoomDesignSpriteService/ListRoomDesignSprites2",
        static d => d.RoomDesignSpriteId)
    { Source = "RoomManager:ListRoomDesignSprites" };
    public static readonly DesignTable<MissionDesign> MissionDesigns =
        new("MissionDesigns", "/MissionService/ListAllMissionDesigns4", static d => d.MissionDesignId);
    public static readonly DesignTable<QVAnimation> Animations =
        new("Animations", "/AnimationService/ListAnimations", static d => d.AnimationId);
    public static readonly DesignTable<ResearchDesign> ResearchDesigns =
        new("ResearchDesigns", "/ResearchService/ListAllResearchDesigns2", static d => d.ResearchDesignId);
    public static readonly DesignTable<TrainingDesign> TrainingDesigns =
        new("TrainingDesigns", "/TrainingService/ListAllTrainingDesigns2", static d => d.TrainingDesignId);
    /// <summary>
    /// ChallengeManager hands out new lists made from this table's All, and finds single designs
    /// with Find. Sorting or filtering such a list therefore leaves the table as it is.
    /// </summary>
    public static readonly DesignTable<ChallengeDesign> ChallengeDesigns = new("ChallengeDesigns",
        "/ChallengeService/ListAllChallengeDesigns2",
        static d => d.ChallengeDesignId)
    { Source = "ChallengeManager:ListAllChallengeDesigns2" };
    public static readonly DesignTable<RewardDesign> RewardDesigns =
        new("RewardDesigns", "/RewardService/ListAllRewardDesigns2", static d => d.RewardDesignId);
    /// <summary>
    /// TournamentManager exposes this table's ById to its callers as a read-only dictionary. Source
    /// lacks the "2" that ends the path, whereas the Source of ChallengeDesigns keeps it.
    /// </summary>
    public static readonly DesignTable<DivisionDesign> DivisionDesigns = new("DivisionDesigns",
        "/DivisionService/ListAllDivisionDesigns2",
        static d => d.DivisionDesignId)
    { Source = "TournamentManager:ListAllDivisionDesigns" };
    public static readonly DesignTable<CollectionDesign> CollectionDesigns =
        new("CollectionDesigns", "/CollectionService/ListAllCollectionDesigns", static d => d.CollectionDesignId);
    public static readonly DesignTable<DrawDesign> DrawDesigns =
        new("DrawDesigns", "/CharacterService/ListAllDrawDesigns", static d => d.DrawDesignId);
    /// <summary>
    /// Source begins with PromotionService here, not with a manager as in the other tables that set
    /// it, and it drops the path's final "2".
    /// </summary>
    public static readonly DesignTable<QVPromotionDesign> PromotionDesigns = new("PromotionDesigns",
        "/PromotionService/ListAllPromotionDesigns2",
        static d => d.PromotionDesignId)
    { IsDynamic = true, Source = "PromotionService:ListAllPromotionDesigns" };
    /// <summary>
    /// Query is spelled out because it doesn't follow from the path: "All" stands in the query but
    /// not in "ListSituationDesigns".
    /// </summary>
    public static readonly DesignTable<SituationDesign> SituationDesigns = new("SituationDesigns",
        "/SituationService/ListSituationDesigns",
        static d => d.SituationDesignId)
    { Query = "ListAllSituationDesignVersion" };
    /// <summary>
    /// The reverse of SituationDesigns: here "All" stands in the path but not in Query. Copying the
    /// pattern of one entry to the other would give a wrong name.
    /// </summary>
    public static readonly DesignTable<SeasonDesign> SeasonDesigns = new("SeasonDesigns",
        "/SeasonService/ListAllSeasonDesigns", static d => d.SeasonDesignId)
    { Query = "ListSeasonDesignVersion" };
    /// <summary>
    /// Element is given because "StarSystemMarkerGenerators" differs from the table's name,
    /// "MarkerGeneratorDesigns".
    /// </summary>
    public static readonly DesignTable<StarSystemMarkerGenerator> MarkerGeneratorDesigns = new("MarkerGeneratorDesigns",
        "/GalaxyService/ListMarkerGeneratorDesigns",
        static d => d.StarSystemMarkerGeneratorId)
    { Element = "StarSystemMarkerGenerators" };
    /// <summary>
    /// Two names depart from the table's own here: Element is "Skins" and VersionKey is
    /// "SkinVersion", in the singular. Renaming the table doesn't change either of them.
    /// </summary>
    public static readonly DesignTable<Skin> SkinDesigns = new("SkinDesigns", "/UserService/ListSkins2",
        static d => d.SkinId)
    { Element = "Skins", VersionKey = "SkinVersion" };
    public static readonly DesignTable<SkinSet> SkinSets =
        new("SkinSets", "/UserService/ListSkinSets2", static d => d.SkinSetId);
    public static readonly DesignTable<InfrastructureDesign> InfrastructureDesigns = new("InfrastructureDesigns",
        "/GalaxyService/ListInfrastructureDesigns", static d => d.InfrastructureDesignId)
    { IsSummed = false };
    public static readonly DesignTable<StarSystemInfrastructureDesign> StarSystemInfrastructureDesigns =
        new("StarSystemInfrastructureDesigns", "/GalaxyService/ListStarSystemInfrastructureDesigns",
            static d => d.StarSystemInfrastructureDesignId)
        { IsSummed = false };
    /// <summary>
    /// The last table in All, so work that goes through the list in order reaches it after the
    /// others.
    /// </summary>
    public static readonly DesignTable<TaskDesign> TaskDesigns =
        new("TaskDesigns", "/TaskService/ListAllTaskDesigns2", static d => d.TaskDesignId) { IsDynamic = true };

    /// <summary>
    /// Must stay below the fields: static initializers run in textual order, so a list built above
    /// them would hold nulls. A new table has to be added here as well as declared, or LoadKept,
    /// RegisterAll, Summary and the clearing of versions will pass it by. Its position matters too,
    /// since loops over All follow this order.
    /// </summary>
    public static IReadOnlyList<DesignTable> All { get; } =
    [
        Files, Sprites, Backgrounds, ShipDesigns, RoomDesigns, CharacterDesigns, ConditionTypes, ActionTypes,
        CharacterDesignActions, ItemDesigns,
        ItemDesignActions, CraftDesigns, MissileDesigns, StarSystems, StarSystemLinks, Planets, NewsDesigns, Leagues,
        AchievementDesigns, RoomDesignPurchases,
        RoomDesignSprites, MissionDesigns, Animations, ResearchDesigns, TrainingDesigns, ChallengeDesigns,
        RewardDesigns, DivisionDesigns,
        CollectionDesigns, DrawDesigns, PromotionDesigns, SituationDesigns, SeasonDesigns, MarkerGeneratorDesigns,
        SkinDesigns, SkinSets, InfrastructureDesigns, StarSystemInfrastructureDesigns, TaskDesigns,
    ];

    /// <summary>
    /// Reads the tables that the device has kept, while there is time before the server says which of them are current.
    /// </summary>
    public static void LoadKept()
    {
        // Version 0 marks a table with no kept copy to use, such as after
        // ClearPlayerPrefVersionNumbers. Where is lazy, so each table's version is tested just
        // before that table would be loaded, not for all of them up front.
        foreach (var table in All.Where(static t => t.StoredVersion != 0)) table.LoadKept();
    }

    /// <summary>The version and the number of records of each table, for the log.</summary>
    public static string Summary(bool? isDynamic = null) =>
        $"--List {isDynamic switch { null => "All", true => "Dynamic", false => "Static" }} Designs Info--"
            + string.Concat(All.Where(table => isDynamic == null || table.IsDynamic == isDynamic)
                .Select(static table => $"{table.Name}: {table.StoredVersion} data: {table.Count}\n"));

    /// <summary>Makes all records findable by their ids, in every table.</summary>
    public static void RegisterAll()
    {
        // Unlike LoadKept, this has no test of the version, so tables with StoredVersion 0 are
        // registered too.
        foreach (var table in All) table.Register();
    }
}
