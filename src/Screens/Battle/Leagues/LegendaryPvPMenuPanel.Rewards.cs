/*
 * Handles the win streak's reward, the daily reward and the opt-out. The streak's task comes from
 * ShowMenu, and collecting it changes its own panel directly. The daily reward and the opt-out ask
 * the server through UserManager and then rely on UpdateUI to show the buttons that fit the user's
 * new state.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the day and a win streak bring, and how to opt out of the day.</summary>
public sealed partial class LegendaryPvPMenuPanel
{
    /// <summary>
    /// With 0 or 1 battles today the opt-out button has full opacity, from 2 on it has half.
    /// </summary>
    private const int LastBrightBattle = 1;
    private const float Faint = 0.5f;

    public Button collectButton = null!;
    public Image collectButtonIcon = null!;
    public Template animatedRewardPrefab = null!;
    public Button optoutButton = null!;
    public Button pvpRewardPanel = null!;
    public Image pvpRewardIcon = null!;
    public Label pvpRewardText = null!;

    private QVTask? pvpTask;

    private void PvPRewardButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // With no task, or one that can't be collected yet, the click opens the list of tasks
        // instead.
        if (pvpTask is { IsCollectable: true } task) WinStreak.Collect(task, Object, () =>
        {
            pvpRewardText.Text = "Collected!".Translate();
            pvpRewardPanel.Interactable = false;
            MainSceneUIManager.Instance.OrNull()?.battleButton.UpdateDisplay();
        });
        else LadderMenuPanel.Open(LadderMenuTab.Tasks);
    }

    private void CollectButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Read before the request, since the user's amount may have changed when the answer
        // arrives.
        var amount = Self.RewardsCollectableAmount;
        // Blocks a second request while this one runs. A refusal enables the button again.
        collectButton.Interactable = false;
        UserManager.Instance.CollectDailyLegendaryRewards(failure =>
        {
            if (failure != null)
            {
                collectButton.Interactable = true;
                AlertController.ShowRefusal(failure);
                return;
            }
            var reward = animatedRewardPrefab.Make<AnimatedRewardCollection>(collectButton.Object);
            reward.Object.Position = collectButtonIcon.Object.Position;
            // UpdateUI is handed to the animation, not called here, because it hides
            // collectButton, under which the reward was just made.
            reward.Initialize(SpriteDesign.ByKey("DivoGlowIcon"), $"+{amount}", UpdateUI);
        });
    }

    /// <summary>
    /// After the first battle, players can't opt out, and the button says why. It looks disabled only after the second.
    /// </summary>
    private void ShowOptout()
    {
        // Reads the state that UpdateUI has just given the match button, so it must run after
        // that.
        optoutButton.Object.Active = matchButton.Object.Active && BattlesLeft > 0;
        optoutButton.Object.GetOrAdd<OpacityGroup>().Alpha = Self.LegendaryBattlesToday > LastBrightBattle ? Faint : 1;
    }

    private void OptoutButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // A reason ends the attempt here, before the question and without a request.
        if (Self.OptOutObstacle is { } reason)
        {
            AlertController.ShowAlert("Opt-Out".Translate(), reason.Translate());
            return;
        }
        AlertController.ShowOptionPanel("Opt-Out".Translate(),
            "You will not be able to participate in Legend League PvP for the rest of the day once you opt-out. Are you sure you want to opt-out of Legend League PvP?".Translate(),
            yes =>
            {
                if (yes) UserManager.Instance.OptOutLegendaryLeague(failure =>
                {
                    if (failure != null) AlertController.ShowRefusal(failure);
                    // Runs after a refusal too, so the buttons match the user's state either way.
                    UpdateUI();
                });
            });
    }
}
