using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class StorySceneController
{
    private const double ChoiceInterval = 0.05;
    private const float Rise = 8;

    public OpacityGroup storySelectionPanel = null!;
    public Template choice = null!;
    public Button continueButton = null!;
    public Label continueButtonText = null!, cancelButtonText = null!;

    /// <summary>How many draws this visit has made, and how many before the last one: for the server.</summary>
    private int missionCount, lastMissionCount;

    /// <summary>
    /// Missions attempted that day when this one began: the server draws by their number, even after midnight.
    /// </summary>
    private int attempts;

    /// <summary>What was chosen becomes the current step.</summary>
    public void SelectStoryEvent(QVMissionEvent step) => Choose(step, waits: false);

    /// <summary>Goes on in a story when there is nothing to choose.</summary>
    public void FinishMissionStory()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (endStory) ReturnToMainScene();
        else if (currentMission is { IsVotingMission: true }) ShowVoteResults();
        else if (missionBattle == null || missionEvent == null) ShowFailure();
        else if (missionEvent.MissionEventType == MissionEventType.Battle)
            ShipReadiness.GoArmed(() => Send(missionBattle, missionEvent), LookForWeapon);
        else Send(missionBattle, missionEvent);
    }

    private void Send(QVBattle battle, QVMissionEvent step)
    {
        returnButton.Interactable = false;
        continueButton.Interactable = false;
        if (step.MissionEventType != MissionEventType.Story)
            AlertController.ToggleTransitionScreen(show: true, "Preparing for Mission...".Translate());
        MissionManager.Instance.SelectMissionEvent(MissionEventSelected, battle.BattleId, step.MissionEventId,
            lastMissionCount);
    }

    /// <summary>Goes home to the ship, where the shop opens.</summary>
    private void LookForWeapon()
    {
        HomeScene.seeksWeapon = true;
        HomeScene.returnToGalaxyView = false;
        base.ReturnToMainScene();
    }

    /// <param name="waits">Whether the step's first line waits for a tap.</param>
    private void Choose(QVMissionEvent step, bool waits)
    {
        missionEvent = step;
        if (step.MissionEventType == MissionEventType.Votes)
        {
            SendVote(step);
            return;
        }
        ClearChoices();
        Tell(step.StartDescriptionTexts, waits);
    }

    /// <summary>Shows the choices once all lines are told.</summary>
    private void UpdateStorySelections()
    {
        if (endStory || missionEvent == null)
        {
            ShowContinue("Continue");
            return;
        }
        var isVote = currentMission is { IsVotingMission: true };
        var children = MissionManager.Instance.GetChildMissionEvents(missionEvent.MissionEventId);
        var open = MissionDraw.Open(children, UserManager.Instance.user);
        if (MissionDraw.IsDrawn(children) && SelectRandomMissionEvent(open) is { } drawn) Choose(drawn, waits: true);
        else if (MissionDraw.IsDrawn(children) || open.Count == 0)
        {
            if (isVote) ShowVoteResults();
            else ShowContinue("Continue");
        }
        else
        {
            ShowChoices(isVote ? open.FindAll(static step => step.MissionEventType == MissionEventType.Votes) : open);
            if (isVote) ShowContinue("View Results");
        }
    }

    private QVMissionEvent? SelectRandomMissionEvent(List<QVMissionEvent> choices)
    {
        lastMissionCount = missionCount;
        missionCount++;
        return MissionDraw.Next(choices, missionBattle?.BattleId ?? 0, attempts, lastMissionCount);
    }

    private void ShowChoices(List<QVMissionEvent> steps)
    {
        ClearChoices();
        FadeInChoices();
        for (var i = 0; i < steps.Count; i++)
        {
            var button = choice.Make<StorySelection>(storySelectionPanel.Object);
            button.QvMissionEvent = steps[i];
            button.selectAction = SelectStoryEvent;
            button.UpdateUI();
            // The choices rise one after another.
            var place = button.Object.DrawOffset;
            place.Place = new(0, -Rise);
            Motion.After(this, i * ChoiceInterval,
                () => Motion.Count(button, -Rise, 0, FadeTime / 2, height => place.Place = new(0, height)));
        }
    }

    /// <summary>Fades the choices in. They can be pressed once they are fully seen.</summary>
    private void FadeInChoices()
    {
        storySelectionPanel.Object.Active = true;
        storySelectionPanel.Alpha = 0;
        storySelectionPanel.CatchesPointer = false;
        storySelectionPanel.FadeTo(1, FadeTime).Then(() => storySelectionPanel.CatchesPointer = true);
    }

    private void ClearChoices()
    {
        storySelectionPanel.Object.DestroyChildren();
        continueButton.Object.Active = false;
        storySelectionPanel.Object.Active = false;
    }

    private void ShowContinue(string key)
    {
        continueButton.Interactable = true;
        continueButton.Object.Active = true;
        continueButtonText.Text = key.Translate();
    }
}
