/*
 * Runs the vote that a story can lead to. SendVote sends the chosen option, and the answer comes
 * back through MissionEventSelected, which stores the counts with SetVotes. ShowVoteResults and
 * BackToChoices swap the bars and the choices, and endStory tells whether the next step leads out.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class StorySceneController
{
    public VoteResultsPanel voteResultsPanel = null!;

    private List<VoteResult> voteResults = [];
    private Vote? playerVote;

    private void SetVotes(List<VoteResult> results, Vote? vote)
    {
        // An empty answer keeps the counts already held, while the player's vote is replaced
        // either way.
        if (results.Count > 0) voteResults = results;
        playerVote = vote;
        // At least 1, so options without votes cause no division by zero. Counts of 3 and 1 give
        // 75 and 25 percent.
        var all = Math.Max(1, voteResults.Sum(static result => result.TotalVotes));
        foreach (var result in voteResults) result.TotalVotePercentage = result.TotalVotes * 100f / all;
    }

    private void SendVote(QVMissionEvent step)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        returnButton.Interactable = false;
        AlertController.ToggleTransitionScreen(show: true);
        MissionManager.Instance.SelectMissionEvent(MissionEventSelected, missionBattle?.BattleId ?? 0,
            step.MissionEventId, lastMissionCount);
    }

    private void ShowVoteResults()
    {
        continueButton.Object.Active = false;
        storySelectionPanel.Object.Active = false;
        voteResultsPanel.Object.Active = true;
        voteResultsPanel.UpdateUI(currentMission!, voteResults, playerVote);
        var results = voteResultsPanel.Get<OpacityGroup>()!;
        results.Alpha = 0;
        // Going back needs choices to go back to.
        returnButton.Object.Active = storySelectionPanel.Object.Children.Count > 0;
        // Locked until the fade has ended and endStory is set, so a press can't lead back halfway.
        returnButton.Interactable = false;
        cancelButtonText.Text = "Back".Translate();
        results.FadeTo(1, FadeTime).Then(() =>
        {
            endStory = true;
            returnButton.Interactable = true;
            ShowContinue("Exit");
        });
    }

    private void BackToChoices()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        endStory = false;
        voteResultsPanel.Object.Active = false;
        FadeInChoices();
        cancelButtonText.Text = "Cancel".Translate();
        ShowContinue("View Results");
    }
}
