/*
 * Lists tasks, pays out their rewards and exchanges daily tasks for others. Collect relies on
 * Take, which marks a task as collected before any reward is given. The two public reroll calls
 * differ only in which tasks they choose and how they find the price; the private Reroll then
 * checks, charges and draws the new tasks for both.
 */
using Quorvane.Game;

namespace Quorvane.Server;

internal static class TaskActions
{
    [Action("/TaskService/ListTasksOfAUser")]
    public static Reply List(Ask ask)
    {
        ask.DoWhatIsDueIfAny();
        ask.ToReport.UnionWith(ask.Tasks);
        ask.ToReport.UnionWith(ask.FleetTasks);
        return [];
    }

    [Action("/TaskService/CollectTaskCompletion")]
    public static Reply Collect(Ask ask)
    {
        // A new day may be due, which sends yesterday's rewards by letter. So the reward is taken first.
        var design = Take(ask);
        ask.DoWhatIsDue();
        // The second try is for a task that became collectable only through what was due. It runs
        // only if the first found nothing, so one call never takes two rewards.
        design ??= Take(ask) ?? throw new Refusal("You haven't earned this yet.");
        var reply = new Reply();
        foreach (var reward in design.RewardItems) Rewards.Give(ask, reward, reply, onlyWhatFits: true);
        reply.Add(ask.Player);
        return reply;
    }

    /// <summary>
    /// Returns null instead of refusing, because Collect may try again. Battle pass tasks can't be
    /// collected this way.
    /// </summary>
    private static TaskDesign? Take(Ask ask)
    {
        var task = ask.Tasks.Find(task => task.TaskDesignId == ask.Int("taskDesignId"));
        if (task is not { IsCollectable: true, TaskDesign: { IsBattlePassTask: false } design }) return null;
        task.Collected = true;
        TaskProgressions.Keep(ask, task);
        return design;
    }

    [Action("/TaskService/RerollDailyTask")]
    public static Reply Reroll(Ask ask)
    {
        // A number that isn't among the player's daily tasks leaves the list empty, which Reroll
        // refuses.
        var tasks = TasksOfTheDay(ask).FindAll(task => task.TaskId == ask.Int("taskId"));
        var settings = ask.World.Designs.Settings;
        var isLeft = ask.Player.TaskRerollCount < settings.TaskRerollMaxCount;
        // No price means that the limit is reached. With a maximum of 3, counts 0 to 2 get the
        // price and 3 is refused.
        return Reroll(ask, tasks, isLeft ? settings.TaskRerollCost : null);
    }

    [Action("/TaskService/RerollDailyTasks")]
    public static Reply RerollAll(Ask ask)
    {
        var tasks = TasksOfTheDay(ask);
        var done = tasks.Count(static task => task.Collected);
        return Reroll(ask, tasks, ask.World.Designs.Settings.PriceOfAllRerolls(done, ask.Player.TaskRerollCount));
    }

    private static List<QVTask> TasksOfTheDay(Ask ask)
    {
        ask.DoWhatIsDue();
        return ask.Tasks.FindAll(TaskProgressions.IsDaily);
    }

    private static Reply Reroll(Ask ask, List<QVTask> tasks, int? price)
    {
        // Tasks that are complete or collected stay. If no others are left, the call is refused
        // before anything is paid.
        var open = tasks.FindAll(static task => task is { Collected: false, IsComplete: false });
        if (open.Count == 0) throw new Refusal("This task can't be changed.");
        ask.Pay(CurrencyType.Vorazir, price ?? throw new Refusal("You have reached today's limit."));
        // Each exchanged task counts: changing three at once uses up three.
        ask.Player.ServerTaskRerollCount += open.Count;
        // Tasks that have already been changed come first. If they came last, they would find all others taken.
        foreach (var task in open.OrderBy(static task => task.TaskDesign!.TaskCategory == TaskCategory.BattlePassDaily))
        {
            // Looked up anew for each task, since a design handed out in one round is held in the
            // next. The task's own present design is held too, so it can't be drawn again.
            var others = TaskProgressions.Of(ask, TaskCategory.BattlePassDailyReroll)
                .FindAll(design => !ask.Tasks.Exists(held => held.TaskDesignId == design.TaskDesignId));
            if (others.Count == 0) throw new Refusal("This task can't be changed.");
            // The new task keeps the begin date of the one it replaces.
            TaskProgressions.Begin(ask, task, others[ask.Random.Next(others.Count)], task.BeginDate);
        }
        ask.Save(ask.Player);
        return new Reply { ask.Player };
    }
}
