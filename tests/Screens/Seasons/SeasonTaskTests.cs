using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class SeasonTaskTests : IDisposable
{
    private readonly HomeGame game = new();
    public void Dispose() => game.Dispose();

    private static List<int> Daily => [.. World.Current.Find<BPSubTaskPanelController>()!
        .dailyTasks.GetAll<BPTaskCard>().Select(static card => card.task.TaskDesignId)];

    [Fact]
    public void Daily_tasks_can_be_exchanged_at_their_price_and_as_often_as_allowed()
    {
        game.Give("vorazir:100");
        OpenTasks();
        var (before, stock) = (Daily, UserManager.Vorazir);

        game.Click("Win a battle against another captain.");
        game.Settle();
        game.Click(Hand.Middle(World.Current.Find<BPTaskInfoPanel>()!.refreshButton.Object));
        game.Click("Yes");
        Assert.Equal(stock - 5, UserManager.Vorazir);
        Assert.Single(Daily.Except(before));
        game.Hand.Key(Key.Escape);
        game.Settle();

        // As long as one change is left, all three tasks are replaced.
        game.Click("Re-roll");
        game.Click("15");
        Assert.Equal(stock - 20, UserManager.Vorazir);
        Assert.All(Daily, static task =>
            Assert.Equal(TaskCategory.BattlePassDailyReroll, Designs.Find<TaskDesign>(task)!.TaskCategory));
        game.Click("Re-roll");
        game.Click("OK");
        Assert.Equal(stock - 20, UserManager.Vorazir);
        game.Click(Hand.Middle(World.Current.Find<BPSubTaskPanelController>()!.dailyTasks.Children[0]));
        Assert.False(World.Current.Find<BPTaskInfoPanel>()!.refreshButton.Object.Active);
        game.BothCountTheSame();
    }
    /// <summary>The player would otherwise pay to change a task that nobody has seen.</summary>
    [Fact]
    public void An_open_task_makes_way_for_the_new_days_task()
    {
        game.SkipComparison();
        OpenTasks();
        game.Click("Win a battle against another captain.");
        game.Settle();
        var old = TaskManager.GetAllTasks().Find(static task => task.TaskDesign!.Name == "Daily Rounds")!;
        var next = Designs.All<TaskDesign>().First(design => design.TaskCategory == TaskCategory.BattlePassDaily
            && design.TaskDesignId != old.TaskDesignId);
        TaskManager.Instance.UpdateTask(new QVTask
        {
            TaskId = old.TaskId, TaskDesignId = next.TaskDesignId, UserId = old.UserId,
            BeginDate = old.BeginDate.AddDays(1)
        }, callUpdateDelegates: true);
        Assert.Equal(next.Name, World.Current.Find<BPTaskInfoPanel>()!.titleText.Text);
    }

    private void OpenTasks()
    {
        // The season's story has been shown.
        Preferences.Current.SetInt("LastSeenSeasonDesignId", SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId);
        BPPanelController.Open(first: BPPanelController.SubPanelEnum.TaskPanel);
        game.Game.Until(static () => World.Current.Find<BPSubTaskPanelController>() != null);
        game.Settle();
        game.Game.Frames(60);
    }
}
