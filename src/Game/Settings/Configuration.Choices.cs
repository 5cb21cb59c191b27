using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The player's choices, read again each time. Some are stored as their opposite, as older files have them.
/// </summary>
public partial class Configuration
{
    private const int DefaultFrameRate = 60;

    public static bool FacebookEnabled => !Is("FacebookDisabled");
    public static bool BattleShakeEnabled => Is("BattleShakeEnabled", otherwise: true);
    public static bool LightingSettingEnabled => Is("LightingModeEnabled", otherwise: true);
    public static bool LightingFeatureEnabled => FeatureManager.enableLighting && LightingSettingEnabled;
    public static bool LowerFPSEnabled => Preferences.Current.GetInt("TargetFPS", DefaultFrameRate) != DefaultFrameRate;
    public static bool BattleOptimizerEnabled => !Is("BattleOptimizerEnabled", otherwise: true);
    public static bool CrewSidebarDisabled => Is("CrewSidebarDisabled");
    public static bool CrewWanderDisabled => Is("CrewWanderDisabled");
    public static bool CrewHeadgearDisabled => Is("CrewHeadgearDisabled");
    public static bool HapticFeedbackEnabled => !Is("HapticFeedbackDisabled");
    public static bool BattleAlarmDisabled => Is("BattleAlarmDisabled");
    public static bool BattleShowingDamageText => Is("BattleShowingDamageText");
    public static bool BattleReportEnabled => Is("BattleReportEnabled");
    public static bool BattleFramesEnabled => Is("BattleFramesEnabled");
    public static bool BattlePassProgressUIEnabled => Is("SeasonProgressUI", otherwise: true);

    public static bool showAllBankOffers => Preferences.Current.GetInt("ShowAllBankOffers") != 0;

    /// <summary>The key of the preference for the chat of all players.</summary>
    public const string GlobalChatKey = "LastPublicChatChannel";

    /// <summary>Whether the player has last read the chat of all players.</summary>
    public static bool LastPublicChatChannel => Is(GlobalChatKey);

    public static FeatureManager.TaskProgressionDisplay TaskProgressionDisplay =>
        (FeatureManager.TaskProgressionDisplay)Preferences.Current.GetInt("TaskProgressionDisplay",
            (int)FeatureManager.taskProgressionDisplay);

    /// <param name="otherwise">What holds until the player has chosen.</param>
    private static bool Is(string key, bool otherwise = false) =>
        Preferences.Current.GetInt(key, otherwise ? 1 : 0) == 1;
}
