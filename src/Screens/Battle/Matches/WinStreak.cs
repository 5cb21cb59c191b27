using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's task to win several battles in a row.</summary>
internal static class WinStreak
{
    /// <summary>The task of the day's win streak, even when its reward has been taken.</summary>
    public static QVTask? Task => TaskManager.GetAllTasks().Find(static task => (task.IsAvailable || task.Collected)
        && task.TaskDesign is { ObjectiveType: ObjectiveType.WinPVPBattlesInARow, RewardItems.Count: > 0 });

    public static QVResourceGroup? Reward(QVTask task) => task.TaskDesign?.RewardItems.FirstOrDefault();
    public static SpriteDesign? Icon(QVTask task) =>
        Reward(task)?.GetSpriteForReward() ?? SpriteDesign.ByKey("FleetGiftIcon");

    /// <summary>Shows how far the streak is; without one its panel disappears.</summary>
    public static void Show(QVTask? task, SceneObject panel, Image icon, Label text)
    {
        panel.Active = task != null;
        if (task == null) return;
        icon.SetImageSprite(Icon(task), nativeSize: false);
        text.Text = Describe(task);
    }

    private static string Describe(QVTask task)
    {
        if (task.Collected) return "Collected!".Translate();
        if (task.IsCollectable) return "Collect Rewards!".Translate();
        return "Win {0} more consecutive battles to receive a reward!".Filled(
            $"<color=yellow>{task.TaskDesign!.ObjectiveAmount - task.ProgressValue}</color>");
    }

    /// <summary>Tells the owner of the button when it has worked, or the player why it hasn't.</summary>
    public static void Collect(QVTask task, SceneObject owner, Action done) =>
        TaskManager.Instance.CollectTask(task.TaskDesignId, new(owner, (message, success, errorCode, _) =>
        {
            if (success) done();
            else AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () =>
            {
                if (errorCode is not (ErrorCode.NoError or ErrorCode.NonCriticalError or ErrorCode.Warning))
                    AlertController.ForceDisconnect(clearCache: false);
            });
        }));
}
