using Quorvane.Game;

namespace Quorvane.Server;

internal static class TaskActions
{
    [Action("/TaskService/ListTasksOfAUser")]
    public static Reply List(Ask ask)
    {
        _ = ask.ShipOrNone;   // new ones have begun
        ask.Moved.UnionWith(ask.Tasks);
        ask.Moved.UnionWith(ask.FleetTasks);
        return [];
    }

    [Action("/TaskService/CollectTaskCompletion")]
    public static Reply Collect(Ask ask)
    {
        // With the ship a new day begins, which sends by letter what is left of the last one.
        var design = Take(ask);
        _ = ask.Ship;
        design ??= Take(ask) ?? throw new Refusal("You haven't earned this yet.");
        var reply = new Reply();
        foreach (var reward in design.RewardItems) Rewards.Give(ask, reward, reply, onlyWhatFits: true);
        reply.Add(ask.Player);
        return reply;
    }

    private static TaskDesign? Take(Ask ask)
    {
        var task = ask.Tasks.Find(task => task.TaskDesignId == ask.Int("taskDesignId"));
        if (task is not { IsCollectable: true, TaskDesign: { IsBattlePassTask: false } design }) return null;
        task.Collected = true;
        TaskProgressions.Keep(ask, task);
        return design;
    }

    [Action("/TaskService/RerollDailyTask")]
    public static Reply Reroll(Ask ask) => Reroll(ask, task => task.TaskId == ask.Int("taskId"));

    [Action("/TaskService/RerollDailyTasks")]
    public static Reply RerollAll(Ask ask) => Reroll(ask, static _ => true);

    private static Reply Reroll(Ask ask, Predicate<QVTask> wanted)
    {
        _ = ask.Ship;
        var settings = ask.World.Designs.Settings;
        var open = ask.Tasks.FindAll(task => TaskProgressions.IsOfTheDay(task) && task is { Collected: false, IsComplete: false } && wanted(task));
        if (open.Count == 0) throw new Refusal("This task can't be changed.");
        var left = settings.TaskRerollMaxCount - ask.Player.TaskRerollCount;
        if (left <= 0) throw new Refusal("You have reached today's limit.");
        foreach (var task in open.Take(left))
        {
            var others = TaskProgressions.Of(ask, TaskCategory.BattlePassDailyReroll).FindAll(design => !ask.Tasks.Exists(held => held.TaskDesignId == design.TaskDesignId));
            if (others.Count == 0) throw new Refusal("This task can't be changed.");
            ask.Pay(CurrencyType.Vorazir, settings.TaskRerollCost);
            ask.Player.ServerTaskRerollCount++;
            TaskProgressions.Begin(ask, task, others[ask.Random.Next(others.Count)], task.BeginDate);
        }
        ask.Save(ask.Player);
        return new Reply { ask.Player };
    }
}
