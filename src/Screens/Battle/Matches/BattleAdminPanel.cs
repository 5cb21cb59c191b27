using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>For the staff: fights any ship and watches any battle by its number. The server asks for the right once more.</summary>
public sealed class BattleAdminPanel : Component
{
    public SceneObject customTargetUserPanel = null!;
    public InputField customTargetUserInputField = null!;
    public SceneObject customReplayInputPanel = null!;
    public InputField customReplayInputField = null!;

    private static bool IsAllowed => UserManager.Instance.user.UserType == UserType.Administrator && SettingsManager.Instance.settings.IsDebug && FeatureManager.showDebugFeatures;

    protected override void OnEnabled() => customTargetUserPanel.Active = customReplayInputPanel.Active = IsAllowed;

    private void AttackCustomTargetUser()
    {
        if (Number(customTargetUserInputField) is not 0 and var ship) MatchStart.Test(ship);
    }

    private void WatchCustomReplay()
    {
        if (Number(customReplayInputField) is not 0 and var battle) MatchStart.Replay(battle);
    }

    private static int Number(InputField field) => int.TryParse(field.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
