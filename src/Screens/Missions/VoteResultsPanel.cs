/*
 * Fills in the results of a vote and keeps their countdown running. UpdateUI can be called
 * repeatedly, since it rebuilds the bars from the list and replaces the countdown. The percentages
 * must already be in the results, because the bars only read them.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How a vote stands: a bar for each option, and the time until it ends.</summary>
public sealed class VoteResultsPanel : Component
{
    private GameTask? countdown;

    public Label totalVotesCountText = null!, timeLeftText = null!;
    public SceneObject chartContentPanel = null!;
    public Template bar = null!;

    public void UpdateUI(MissionDesign linkedMissionDesign, List<VoteResult> voteResults, Vote? playerVote)
    {
        totalVotesCountText.Text =
            voteResults.Sum(static result => result.TotalVotes).ToString(CultureInfo.InvariantCulture);
        chartContentPanel.DestroyChildren();
        foreach (var result in voteResults)
            bar.Make<VoteResultChartElement>(chartContentPanel).Initialize(result,
                playerVote?.MissionEventId == result.MissionEventId);
        // Otherwise an earlier countdown would go on writing to the same label.
        countdown?.Stop();
        countdown = Run(CountDown(linkedMissionDesign));
    }

    /// <summary>The server counts at midnight, until the mission itself closes.</summary>
    private IEnumerator<Wait> CountDown(MissionDesign mission)
    {
        while (SharedManager.CurrentTime() is var now && now < mission.AvailableTo)
        {
            // The nearer end counts: at 22:00, with a close at 09:00 the next day, 2 hours are
            // shown, and after midnight the time runs to 09:00.
            var midnight = now.Date.AddDays(1);
            var end = midnight < mission.AvailableTo ? midnight : mission.AvailableTo;
            timeLeftText.Text =
                SharedManager.ConvertTimeToString((int)(end - now).TotalSeconds);
            yield return Wait.Seconds(1);
        }
        timeLeftText.Text = "Completed".Translate();
    }
}
