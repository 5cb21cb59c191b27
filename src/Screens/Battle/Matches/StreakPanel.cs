/*
 * Fills the win streak panel through WinStreak and keeps the task it was shown with, so that a
 * later press of the reward button collects or describes that same task.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The reward for battles won in a row.</summary>
public sealed class StreakPanel : Component
{
    public Image pvpRewardIcon = null!;
    public Label pvpRewardText = null!;

    private QVTask? pvpTask;

    public void ShowStreak()
    {
        // Outside PVP the task is null. WinStreak.Show then deactivates this panel's object and
        // leaves icon and text untouched.
        pvpTask = BattleManager.currentBattleType == BattleType.PVP ? WinStreak.Task : null;
        WinStreak.Show(pvpTask, Object, pvpRewardIcon, pvpRewardText);
    }

    private void PvPRewardButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (pvpTask is { IsCollectable: true } task) WinStreak.Collect(task, Object, () =>
        {
            pvpRewardText.Text = "Collected!".Translate();
            Get<Button>()!.Interactable = false;
        });
        else if (pvpTask != null && WinStreak.Reward(pvpTask) is { } reward)
            AlertController.ShowAlert(reward.GetRewardName(), reward.GetDescriptionForReward() ?? "",
                sprite: reward.GetSpriteForReward());
    }
}
