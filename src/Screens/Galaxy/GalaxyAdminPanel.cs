using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>For the staff: plays one step of a mission alone, and begins a fleet war. The server asks for the right once more.</summary>
public sealed class GalaxyAdminPanel : Component
{
    private const int Supplies = 10_000;

    public SceneObject missionDebugPanel = null!;
    public InputField customMissionDesignIdInputField = null!;
    public InputField customMissionEventIdInputField = null!;
    public SceneObject customEngagementPanel = null!;
    public InputField customEngagementIdInputField = null!;

    protected override void OnEnabled() => missionDebugPanel.Active = customEngagementPanel.Active = UserManager.Instance.user.HasSpecialDebugAccess && FeatureManager.showDebugFeatures;

    private void RunTestMission()
    {
        (StorySceneController.testMission, StorySceneController.testMissionDesignId, StorySceneController.testMissionEventId) = (true, Number(customMissionDesignIdInputField), Number(customMissionEventIdInputField));
        GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.StoryScene));
    }

    /// <summary>Anywhere, when no star is named.</summary>
    private void RunTestEngagement()
    {
        var stars = DesignTables.StarSystems.All;
        var star = Number(customEngagementIdInputField) is not 0 and var named ? named : stars[Random.Shared.Next(stars.Count)].StarSystemId;
        GalaxyManager.Instance.CreateEngagementMarker(star, EngagementType.Invasion, Supplies, (error, markers) => GalaxySceneView.Instance.OrNone()?.markers.MarkersUpdated(error, markers));
    }

    private static int Number(InputField field) => int.TryParse(field.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
