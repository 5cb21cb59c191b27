using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// For the staff: fights any ship, watches any battle and opens any season by its number. Before a fight the server
/// checks the permission once more.
/// </summary>
public sealed class BattleAdminPanel : Component
{
    public SceneObject customTargetUserPanel = null!;
    public InputField customTargetUserInputField = null!;
    public SceneObject customReplayInputPanel = null!;
    public InputField customReplayInputField = null!;
    public SceneObject seasonPanel = null!;
    public InputField bpAdminSeasonDesignInputField = null!;

    private static bool IsAllowed => UserManager.Instance.user.UserType == UserType.Administrator
        && SettingsManager.Instance.settings.IsDebug && FeatureManager.showDebugFeatures;

    protected override void OnEnabled()
    {
        seasonPanel.Active = IsAllowed;
        customReplayInputPanel.Active = IsAllowed;
        customTargetUserPanel.Active = IsAllowed;
    }

    private void AttackCustomTargetUser()
    {
        var ship = Number(customTargetUserInputField);
        if (ship != 0) MatchStart.Test(ship);
    }

    private void WatchCustomReplay()
    {
        var battle = Number(customReplayInputField);
        if (battle != 0) MatchStart.Replay(battle);
    }

    /// <summary>Opens the season with that number, or the current one.</summary>
    private void OpenSeason()
    {
        SeasonManager.SeasonDesignIdOverride = Number(bpAdminSeasonDesignInputField);
        MainSceneUIManager.Instance.OrNull()?.OpenHeadquarters();
    }

    private static int Number(InputField field) =>
        int.TryParse(field.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
