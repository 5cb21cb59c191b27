namespace Quorvane.Game;

public partial class TaskManager
{
    /// <summary>Fetches the player's tasks. Their lists are read like those in any reply.</summary>
    public void DownloadTasks(QVSDownloadCompletionHandler? done) =>
        Call("/TaskService/ListTasksOfAUser", "ListTasksOfAUser").Token()
            .With("clientDateTime", SharedManager.CurrentTime()).Send(done);

    /// <summary>Replaces a daily task with another one.</summary>
    public void RefreshDailyTask(int taskId, QVSTypedActionCompletionHandler<QVServerMessage> done) =>
        Reroll(Call("/TaskService/RerollDailyTask").With("taskId", taskId), done);
    public void RefreshDailyTasks(QVSTypedActionCompletionHandler<QVServerMessage> done) =>
        Reroll(Call("/TaskService/RerollDailyTasks"), done);

    public void CollectTask(int taskDesignId, QVSDownloadCompletionHandler? done) =>
        new RewardHelper.Gains()
            .Read(Call("/TaskService/CollectTaskCompletion").Shared().With("taskDesignId", taskDesignId).Post().Token())
            .Read<QVUser>("User", UserManager.Instance.TakeBalances).Send(failure =>
            {
                done?.Invoke(failure);
                // Without an answer only the server knows whether the reward was paid.
                if (failure is { HasNoAnswer: true }) AlertController.ShowReloadAlert(failure.Message);
            });

    private static void Reroll(ServerCall call, QVSTypedActionCompletionHandler<QVServerMessage> done) =>
        call.Shared().Post().Token().Read<QVUser>("User", static news =>
        {
            UserManager.Instance.TakeNewest(news);
            GameController.CurrentUIManager?.UpdateUI();
        }).Send(done.Invoke);
}
