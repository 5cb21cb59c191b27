using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Tells a mission as a story. Its steps are chosen here, or drawn; only the last one of a path goes to the server.
/// </summary>
public sealed partial class StorySceneController : ShowcaseScene<StorySceneController>
{
    private const double FadeTime = 0.5;
    private const int ParallelDownloads = 20;

    public Image storyBackground = null!;
    public StoryTeller teller = null!;
    public OpacityGroup storyPanel = null!, startTransitionOverlay = null!;

    private QVMissionEvent? missionEvent;
    private QVBattle? missionBattle;

    /// <summary>
    /// The next step leads out of the scene: the last lines are being told, or the results of a vote are shown.
    /// </summary>
    private bool endStory;

    [PerSession] public static partial MissionDesign? currentMission { get; set; }

    /// <summary>The message that offered the mission; null for one that the player has chosen.</summary>
    [PerSession] public static partial int? currentMissionMessageId { get; set; }

    /// <summary>Came by a message. All others were chosen by the player.</summary>
    [PerSession] public static partial bool isSurpriseMission { get; set; }

    /// <summary>Runs one step alone, for the staff.</summary>
    [PerSession] public static partial bool testMission { get; set; }
    [PerSession] public static partial int testMissionDesignId { get; set; }
    [PerSession] public static partial int testMissionEventId { get; set; }

    protected override bool CanBegin => currentMission != null || testMission;

    /// <summary>A lesson can't be left by a key.</summary>
    public override void HandleEscapeButtonPress()
    {
        if (!TutorialManager.tutorialing) base.HandleEscapeButtonPress();
    }

    /// <summary>Leads to the map or, after a surprise mission, to the ship.</summary>
    public void Cancel()
    {
        if (voteResultsPanel.Object.Active)
        {
            BackToChoices();
            return;
        }
        returnButton.Interactable = false;
        if (TutorialManager.tutorialing)
            foreach (var step in (TutorialStep[])[TutorialStep.FirstBattleStart, TutorialStep.MidBreak])
                TutorialManager.DropTutorialStep(step);
        SoundManager.Instance.PlaySound("Click.ogg");
        HomeScene.returnToGalaxyView = !isSurpriseMission;
        HomeScene.noWarpAnimation = true;
        LoadNextScene(nameof(GameSceneName.MainScene), "Returning from mission...".Translate());
    }

    public override void ReturnToMainScene()
    {
        HomeScene.returnToGalaxyView = !isSurpriseMission;
        base.ReturnToMainScene();
    }

    protected override void Begin()
    {
        storyPanel.Alpha = 0;
        SoundManager.Instance.PlayMusic("Story");
        SettingsManager.Instance.PrepareScene(() =>
        {
            if (!this.IsAlive()) return;
            if (testMission)
            {
                testMission = false;
                MissionManager.Instance.TestMission(MissionEventSelected, testMissionDesignId, testMissionEventId);
            }
            else if (currentMission is { } mission)
                MissionManager.Instance.CreateMission(MissionCreated, mission.MissionDesignId, currentMissionMessageId);
        });
    }

    private void MissionCreated(QVBattle? battle, List<QVMissionEvent> events, QVServerMessage? message,
        ErrorCode errorCode, List<VoteResult> results, Vote? vote)
    {
        if (!this.IsAlive()) return;
        currentMissionMessageId = null;
        if (message != null)
        {
            Refused(message, errorCode);
            return;
        }
        var opening = events.Find(static step => step.ParentMissionEventId == 0
            && CurrentPlayer.Instance.Meets(step.RequirementString));
        if (battle == null || opening == null)
        {
            ShowFailure();
            return;
        }
        missionBattle = battle;
        missionEvent = opening;
        BattleManager.Instance.currentBattle = battle;
        attempts = UserManager.Instance.user.DailyMissionsAttempted.Values.Sum();
        SetVotes(results, vote);
        var files = new HashSet<int>();
        foreach (var step in events)
        {
            AssetDownloadHelper.ExtractFileIds(files, step.CostItems.Concat(step.RewardItems));
            AssetDownloadHelper.ExtractFileIds(files, step.BackgroundSprite);
        }
        AlertController.StartAssetDownload(files, ParallelDownloads, downloadDel: null,
            new QVSTypedActionCompletionHandler<bool>(Object, _ => Open()));
    }

    private void Open()
    {
        // The overlay takes no taps while it fades, since choices can be read and pressed by then.
        startTransitionOverlay.CatchesPointer = false;
        startTransitionOverlay.FadeTo(0, FadeTime).Then(() => startTransitionOverlay.Object.Active = false);
        if (isSurpriseMission && currentMission?.Metadata?.SurpriseBackgroundSprite is { } own)
            storyBackground.SetImageSprite(own);
        else if (currentMission?.BackgroundSprite is { } background) storyBackground.SetImageSprite(background);
        storyPanel.FadeTo(1, FadeTime);
        Tell([.. currentMission?.StoryTexts ?? [], .. missionEvent!.StartDescriptionTexts]);
    }

    private void Tell(IEnumerable<string> lines, bool waits = false) =>
        teller.Tell(lines, UpdateStorySelections, waits: waits);

    private void Refused(QVServerMessage message, ErrorCode errorCode) => AlertController.ShowRefusal(message, () =>
    {
        if (errorCode == ErrorCode.CriticalError)
            LoadNextScene(nameof(GameSceneName.LoadingScene), "Returning from mission...".Translate());
        else ReturnToMainScene();
    });
}
