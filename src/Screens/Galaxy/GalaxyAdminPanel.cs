using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// For the staff: plays one step of a mission alone, and begins a fleet war. The server checks their rights again.
/// </summary>
public sealed partial class GalaxyAdminPanel : Component
{
    private const int Supplies = 10_000;

    public SceneObject missionDebugPanel = null!;
    public InputField customMissionDesignIdInputField = null!;
    public InputField customMissionEventIdInputField = null!;
    public SceneObject customEngagementPanel = null!;
    public InputField customEngagementIdInputField = null!;

    /// <summary>The gifts of the last explored star, to be looked at again.</summary>
    [PerSession] internal static partial IReadOnlyList<QVResourceGroup>? testExplorationRewards { get; set; }

    protected override void OnEnabled()
    {
        var isForStaff = UserManager.Instance.user.HasSpecialDebugAccess && FeatureManager.showDebugFeatures;
        missionDebugPanel.Active = isForStaff;
        customEngagementPanel.Active = isForStaff;
    }

    private void RunTestMission()
    {
        StorySceneController.testMission = true;
        StorySceneController.testMissionDesignId = Number(customMissionDesignIdInputField);
        StorySceneController.testMissionEventId = Number(customMissionEventIdInputField);
        GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.StoryScene));
    }

    /// <summary>Begins a war over the star that was typed, or over any.</summary>
    private void RunTestEngagement()
    {
        var stars = DesignTables.StarSystems.All;
        var star = Number(customEngagementIdInputField);
        if (star == 0) star = stars[Random.Shared.Next(stars.Count)].StarSystemId;
        GalaxyManager.Instance.CreateEngagementMarker(star, EngagementType.Invasion, Supplies,
            (error, markers) => GalaxySceneView.Instance.OrNull()?.markers.MarkersUpdated(error, markers));
    }

    private void TestCollectExplorationGift()
    {
        if (testExplorationRewards is not { Count: > 0 } rewards || GalaxySceneView.Instance.OrNull() is not { } view)
            return;
        testExplorationRewards = null;
        view.voyage.explorationGiftDetailUI.Make<GSGiftBoxDetailPanel>(MainSceneUIManager.Instance!.foreLayer)
            .UpdateRewardInfo(
                GalaxyManager.GetStarSystemDesignById(CurrentPlayer.Instance.Ship?.DestinationStarSystemId ?? 0),
                [.. rewards]);
    }

    /// <summary>Strangers at about every fourth star, to see a full map. They disappear with it.</summary>
    private void InitializeTestNPCShips()
    {
        var designs =
            DesignTables.ShipDesigns.All.Where(static design => design.ShipType != ShipType.Alliance).ToList();
        var stars = DesignTables.StarSystems.All.Where(static star => star is { X: not 0, Y: not 0 }
            && Random.Shared.Next(4) == 0);
        GalaxySceneController.Instance.OrNull()
            ?.map.CreateAndUpdateMarkers([.. stars.Select((star, index) => new QVSystemMarker
            {
                // The server's ids are above 0.
                StarSystemMarkerId = -1 - index, MarkerType = MarkerType.NPCShip,
                Title = "TestShip" + index.ToString(CultureInfo.InvariantCulture),
                SpriteId = designs[Random.Shared.Next(designs.Count)].MiniShipSpriteId,
                DestinationStarSystemId = star.StarSystemId, FromStarSystemId = star.StarSystemId,
                NextStarSystemId = star.StarSystemId, NextStarSystemArrivalDate = SharedManager.CurrentTime(),
                ExpiryDate = SharedManager.CurrentTime().AddYears(1),
            })]);
    }

    /// <summary>0 when none was typed.</summary>
    private static int Number(InputField field) =>
        int.TryParse(field.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
