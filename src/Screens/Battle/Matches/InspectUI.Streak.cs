/*
 * Shows the task for consecutive wins and hands out its reward. ShowStreak picks the task, keeps
 * it in pvpTask and hides the panel if there is none. A click then either collects that task, with
 * TaskCollected as the callback for the result, or describes the reward.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The reward for battles won in a row.</summary>
public sealed partial class InspectUI
{
    public SceneObject pvpRewardPanel = null!;
    public Image pvpRewardIcon = null!;
    public Label pvpRewardText = null!;

    private QVTask? pvpTask;

    private void ShowStreak()
    {
        pvpTask = BattleManager.currentBattleType == BattleType.PVP ? WinStreak.Task : null;
        pvpRewardPanel.Active = pvpTask != null;
        if (pvpTask is not { TaskDesign: { } design } task) return;
        pvpRewardIcon.SetImageSprite(WinStreak.Reward(task)?.GetSpriteForReward() ?? SpriteDesign.ByKey("FleetGiftIcon"), nativeSize: false);
        // Counts down to the goal: an objective of 5 with a progress of 3 leaves 2.
        pvpRewardText.Text = task.Collected ? "Collected!".Translate() : task.IsCollectable ? "Collect Rewards!".Translate()
            : string.Format(CultureInfo.InvariantCulture, "Win {0} more consecutive battles to receive a reward!".Translate(), $"<color=yellow>{design.ObjectiveAmount - task.ProgressValue}</color>");
    }

    private void TaskCollected(string message, bool success, ErrorCode errorCode, string source)
    {
        if (success)
        {
            pvpRewardText.Text = "Collected!".Translate();
            pvpRewardPanel.Get<Button>()!.Interactable = false;
            return;
        }
        AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
        {
            // Waits until the player has closed the message. The three mild codes keep the
            // connection, all others end it.
            if (errorCode is not (ErrorCode.NoError or ErrorCode.NonCriticalError or ErrorCode.Warning)) AlertController.ForceDisconnect(false);
        });
    }

    private void PvPRewardButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // A task that isn't ready, or was collected already, only gets its reward explained.
        if (pvpTask is { IsCollectable: true } task) TaskManager.Instance.CollectTask(task.TaskDesignId, new(Object, TaskCollected));
        else if (pvpTask != null && WinStreak.Reward(pvpTask) is { } reward) AlertController.ShowAlert(reward.GetRewardName(), reward.GetDescriptionForReward() ?? "");
    }
}
