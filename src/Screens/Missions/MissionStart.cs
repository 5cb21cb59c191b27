using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Starts a mission, wherever it is offered.</summary>
public static class MissionStart
{
    private const int FirstLesson = (int)TutorialStep.SelectUpgradeCharacter,
        LastLesson = (int)TutorialStep.AdvanceBattleMonitor, BeforeBattle = (int)TutorialStep.TapSecondMission;

    /// <param name="messageId">The message that offered it; null for one that the player has chosen.</param>
    public static void Begin(MissionDesign mission, int? messageId = null)
    {
        if (mission.MissionType == MissionDesignType.Instant) DisplayInstantMissionDialog(mission);
        else StartStorySceneForMission(mission, messageId);
    }

    /// <summary>Tells a mission in a scene of its own.</summary>
    /// <param name="messageId">The message that offered it; null for one that the player has chosen.</param>
    public static void StartStorySceneForMission(MissionDesign mission, int? messageId = null)
    {
        StorySceneController.currentMission = mission;
        StorySceneController.currentMissionMessageId = messageId;
        StorySceneController.isSurpriseMission = messageId != null;
        TutorialManager.FadeOutTutorial();
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, mission);
        AlertController.StartAssetDownload(files, endAction: static _ =>
        {
            // The mission takes the place of the first lessons. They go on with the one before the next battle.
            if (TutorialManager.tutorialing
                    && UserManager.Instance.user is { TutorialStatus: >= FirstLesson and <= LastLesson } player)
                player.TutorialStatus = BeforeBattle;
            GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.StoryScene),
                "Starting Mission...".Translate());
        });
    }

    /// <summary>Tells a mission in a panel over the current scene.</summary>
    /// <param name="closed">Runs when the panel closes, with or without a choice.</param>
    public static void DisplayInstantMissionDialog(MissionDesign mission, Action? closed = null)
    {
        InstantMissionPanel.selectedMissionDesign = mission;
        MenuPanelController.Open<InstantMissionPanel>(panel => panel.closeAction = closed);
    }
}
