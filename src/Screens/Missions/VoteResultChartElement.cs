/*
 * Draws one option of a vote as a growing bar with its share. Initialize stores the result and
 * starts a count that moves grown from 0 to 1, and OnFrame turns both into the bar's height. The
 * situation named by the option's step gives the title, the icon and the text of the alert.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class VoteResultChartElement : Component
{
    private const double GrowTime = 0.4;
    private static readonly Color Cyan = Color.Of(0, 255, 255);

    private VoteResult? voteResult;
    private SituationDesign? situation;
    private float grown;

    public Label voteCountText = null!, voteTitleText = null!;
    public SceneObject voteBarPanel = null!, selectedVoteIcon = null!;
    public Image voteBar = null!, icon = null!;
    public Button infoButton = null!;

    public void Initialize(VoteResult result, bool isPlayerVote)
    {
        voteResult = result;
        selectedVoteIcon.Active = isPlayerVote;
        voteBar.Color = Cyan with { A = isPlayerVote ? 1 : 0.6f };
        // Looked up before UpdateUI, which reads it; null leaves the title empty.
        situation = StorySelection.SituationOf(result.MissionEvent);
        UpdateUI();
        Motion.Count(this, 0, 1, GrowTime, part => grown = part);
    }

    public void UpdateUI()
    {
        voteTitleText.Text = situation?.SituationName ?? "";
        icon.SetImageSprite(situation?.IconSprite, nativeSize: false);
        voteCountText.Text =
            string.Format(LocalizationStringExtension.NumberCulture, "{0:0.#}%", voteResult?.TotalVotePercentage ?? 0);
    }

    public void InfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert(situation?.SituationName ?? "", situation?.SituationDescription ?? "");
    }

    protected override void OnFrame()
    {
        // With a panel 200 high, 75 percent and grown at 0.5, the bar is 75 high. The minimum of 1
        // leaves a thin line for an option without votes.
        if (voteResult != null)
            voteBar.Object.Height = Math.Max(1, voteBarPanel.Height * voteResult.TotalVotePercentage * grown / 100);
        voteCountText.Object.AnchoredPosition = new(0, voteBar.Object.Height + 1);
    }
}
