/*
 * Declares the values that can be set from outside, each tied by its Remote key to a text that a
 * service delivers. The other part of the class collects these properties by reflection;
 * ApplyEngineRemoteSettings asks the service for each key, converts the text to the property's
 * type and sets it. A missing or unreadable text leaves the value as it was. Code that runs before
 * onFeatureManagerFetched is raised may therefore still see initial values.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Switches and numbers that a remote service may set at start-up, or else the game server's settings. What neither
/// sets keeps its initial value.
/// </summary>
public static partial class FeatureManager
{
    /// <summary>
    /// The property must stay public and have a setter, or reflection won't find it or can't set
    /// it. The key is what servers send and what GetConfigValue looks up, with exact case, so
    /// renaming the property is harmless to them but changing the key isn't. Keys must be unique:
    /// two properties with one key would both be set, but a lookup finds only the first.
    /// </summary>
    [Remote("HazardsEnabled"), PerSession(Start = true)] public static partial bool hazardsEnabled { get; set; }
    /// <summary>
    /// Switches are read by the rules of bool.Parse: "true" and "False" work in any case, while "1"
    /// or "on" logs a warning and changes nothing.
    /// </summary>
    [Remote("GalaxyMapEnabled"), PerSession(Start = true)] public static partial bool galaxyMapEnabled { get; set; }
    [Remote("ShowBoostButton"), PerSession(Start = true)] public static partial bool showBoostButton { get; set; }
    [Remote("EnableTutorialGirlTTS"), PerSession(Start = true)]
    public static partial bool enableTutorialGirlTTS { get; set; }
    [Remote("MarketButtonDisabledNoResearch"), PerSession(Start = true)]
    public static partial bool marketButtonDisabledNoResearch { get; set; }
    [Remote("PEventMarketing"), PerSession] public static partial bool peventMarketing { get; set; }
    [Remote("PEventDisableBoostAds"), PerSession] public static partial bool peventDisableBoostAds { get; set; }
    [Remote("ShowMissionList"), PerSession(Start = true)] public static partial bool showMissionList { get; set; }
    [Remote("ShowSubscriptionCrossout"), PerSession(Start = true)]
    public static partial bool showSubscriptionCrossout { get; set; }
    /// <summary>
    /// As a text a switch is "True" or "False", with a capital, and EvaluateConfigValue compares by
    /// exact case.
    /// </summary>
    [Remote("EnableLighting"), PerSession(Start = true)] public static partial bool enableLighting { get; set; }
    [Remote("AnimateGrid"), PerSession(Start = true)] public static partial bool animateGrid { get; set; }
    [Remote("GalaxyFreeRush"), PerSession(Start = true)] public static partial bool galaxyFreeRush { get; set; }
    [Remote("EnableAutoCollectExplorationGift"), PerSession(Start = true)]
    public static partial bool enableAutoCollectExplorationGift { get; set; }
    [Remote("EnableScrollViewAI"), PerSession(Start = true)] public static partial bool enableScrollViewAI { get; set; }
    [Remote("EnableTranslationTable"), PerSession(Start = true)]
    public static partial bool enableTranslationTable { get; set; }
    [Remote("ShowRoomTargetingFrame"), PerSession(Start = true)]
    public static partial bool showRoomTargetingFrame { get; set; }
    [Remote("HideTutorialShipUpgrade"), PerSession(Start = true)]
    public static partial bool hideTutorialShipUpgrade { get; set; }
    [Remote("ShowDamageText"), PerSession(Start = true)] public static partial bool showDamageText { get; set; }
    [Remote("UseClassicChatUI"), PerSession] public static partial bool useClassicChatUI { get; set; }
    [Remote("ShowIAPValueBadge"), PerSession(Start = true)] public static partial bool showIAPValueBadge { get; set; }
    [Remote("ShowAllShopRooms"), PerSession(Start = true)] public static partial bool showAllShopRooms { get; set; }
    [Remote("DisableAssetCaching"), PerSession(Start = true)]
    public static partial bool disableAssetCaching { get; set; }
    /// <summary>
    /// Raised to 0.25 if it is lower after the values were applied: "0.1" ends as 0.25, while the
    /// initial 1.5 stays.
    /// </summary>
    [Remote("UsernameValidationInterval"), PerSession(Start = 1.5f)]
    public static partial float usernameValidationInterval { get; set; }
    [Remote("UseAdvancedMarketFilters"), PerSession] public static partial bool useAdvancedMarketFilters { get; set; }
    [Remote("ShowRedeemCode"), PerSession(Start = true)] public static partial bool showRedeemCode { get; set; }
    [Remote("ShowTestServerNotification"), PerSession(Start = true)]
    public static partial bool showTestServerNotification { get; set; }
    [Remote("EnableSpeechify"), PerSession(Start = true)] public static partial bool enableSpeechify { get; set; }
    /// <summary>
    /// A text always fits a string property, so whatever the service sends is taken, even an empty
    /// text.
    /// </summary>
    [Remote("SupportedSpeechifyLanguages"), PerSession(Start = "en")]
    public static partial string supportedSpeechifyLanguages { get; set; }
    [Remote("EnableTargetingLine"), PerSession(Start = true)]
    public static partial bool enableTargetingLine { get; set; }
    [Remote("AlwaysDownloadTaskDesigns"), PerSession(Start = true)]
    public static partial bool alwaysDownloadTaskDesigns { get; set; }
    [Remote("ShowAITutorial"), PerSession(Start = true)] public static partial bool showAITutorial { get; set; }
    [Remote("DisableDesyncReplay"), PerSession] public static partial bool disableDesyncReplay { get; set; }
    /// <summary>
    /// While this is on, Reporters.Open lets reporters work only if the preference ConsentAllowed
    /// is 1. Open reads it at the moment of its call, so a value that arrives later has no effect
    /// on reporters until Open runs again.
    /// </summary>
    [Remote("CheckConsent"), PerSession(Start = true)] public static partial bool checkConsent { get; set; }
    [Remote("ShowWikiLinks"), PerSession(Start = true)] public static partial bool showWikiLinks { get; set; }
    /// <summary>
    /// Has no Start, yet usually ends up on without a remote service: SettingValues answers "true"
    /// for this key unless the server's settings name it.
    /// </summary>
    [Remote("AllowSkipTutorial"), PerSession] public static partial bool allowSkipTutorial { get; set; }
    [Remote("ShowPvPTutorialGuideArrow"), PerSession(Start = true)]
    public static partial bool showPvPTutorialGuideArrow { get; set; }
    /// <summary>
    /// FetchEngineRemoteConfig first loads this from the preferences, where a missing entry counts
    /// as on. After the values are applied the result is saved there, so the next run starts from
    /// it.
    /// </summary>
    [Remote("EnableRewardedVideoAds"), PerSession] public static partial bool enableRewardedVideoAds { get; set; }
    /// <summary>
    /// Read in the invariant culture, so "1.5" works in every locale. GetConfigValue gives 1.0 back
    /// as "1".
    /// </summary>
    [Remote("MinCraftReloadPowerMod"), PerSession(Start = 1.0f)]
    public static partial float minCraftReloadPowerMod { get; set; }
    [Remote("MaxCraftReloadPowerMod"), PerSession(Start = 1.0f)]
    public static partial float maxCraftReloadPowerMod { get; set; }
    [Remote("ShowCreatorSupportButton"), PerSession(Start = true)]
    public static partial bool showCreatorSupportButton { get; set; }
    [Remote("FinalizeBattleCompression"), PerSession(Start = true)]
    public static partial bool finalizeBattleCompression { get; set; }
    /// <summary>
    /// Only whole numbers fit: "60.5" is refused with a warning and 60 stays.
    /// </summary>
    [Remote("AssetDownloadTimeout"), PerSession(Start = 60)]
    public static partial int assetDownloadTimeout { get; set; }
    [Remote("ShowDebugFeatures"), PerSession] public static partial bool showDebugFeatures { get; set; }
    [Remote("LoadingMusic"), PerSession(Start = "Loading")] public static partial string loadingMusic { get; set; }
    [Remote("BPMusic"), PerSession(Start = "BattlePass")] public static partial string bpMusic { get; set; }
    [Remote("ShipLayoutsEnabled"), PerSession(Start = true)] public static partial bool shipLayoutsEnabled { get; set; }
    [Remote("ChallengeLadderUpdateInterval"), PerSession(Start = 60)]
    public static partial int challengeLadderUpdateInterval { get; set; }
    [Remote("TournamentSearchParameterUpdateInterval"), PerSession(Start = 1)]
    public static partial int tournamentSearchParameterUpdateInterval { get; set; }
    /// <summary>
    /// EvaluateConfigValue compares digits as characters: a value of 10 is less than a required
    /// "3", because "1" comes before "3".
    /// </summary>
    [Remote("TournamentSearchParameterReduction"), PerSession(Start = 3)]
    public static partial int tournamentSearchParameterReduction { get; set; }
    [Remote("TournamentDynamicSearch"), PerSession(Start = true)]
    public static partial bool tournamentDynamicSearch { get; set; }
    [Remote("AssetDownloadCrewSprite"), PerSession(Start = "LoadingAlien")]
    public static partial string assetDownloadCrewSprite { get; set; }
    [Remote("ShowLoadingFlare"), PerSession] public static partial bool showLoadingFlare { get; set; }
    [Remote("ShowPowerScore"), PerSession(Start = true)] public static partial bool showPowerScore { get; set; }

    // Servers send these values, too, but nothing in the game reads them.
    [Remote("InterstitialsEnabled"), PerSession] public static partial bool interstitialsEnabled { get; set; }
    /// <summary>
    /// Values that aren't read still need their entries here: without one, Check would warn that
    /// the key is unknown.
    /// </summary>
    [Remote("ShowTrackingPromptDuringLoading"), PerSession(Start = true)]
    public static partial bool showTrackingPromptDuringLoading { get; set; }
    [Remote("MessagePollingInterval"), PerSession(Start = 15)]
    public static partial int messagePollingInterval { get; set; }
    [Remote("EnableTrueVSDisplay"), PerSession(Start = true)]
    public static partial bool enableTrueVSDisplay { get; set; }
    [Remote("KamikazeCraftEvasion"), PerSession(Start = true)]
    public static partial bool kamikazeCraftEvasion { get; set; }
    [Remote("SetConsentValuesToTrue"), PerSession] public static partial bool setConsentValuesToTrue { get; set; }
    [Remote("AdVorazirReward"), PerSession(Start = 3)] public static partial int adVorazirReward { get; set; }
    /// <summary>
    /// IsFeatureEnabled gives false for this key while the switch is off, but true for a key
    /// without a property. Removing the entry would turn the answer around.
    /// </summary>
    [Remote("EnableOfferwall"), PerSession] public static partial bool enableOfferwall { get; set; }
    [Remote("EnableXsollaExternalOfferwall"), PerSession]
    public static partial bool enableXsollaExternalOfferwall { get; set; }
    [Remote("EnableTikTokSDK"), PerSession(Start = true)] public static partial bool enableTikTokSDK { get; set; }
}
