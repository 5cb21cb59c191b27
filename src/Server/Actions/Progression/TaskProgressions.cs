using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Opens tasks when their time comes, and counts what players do for them.</summary>
internal static class TaskProgressions
{
    /// <summary>Sends the rewards left over from earlier rounds, all together.</summary>
    [FallsDue]
    public static IEnumerable<Due> SendsRewards(Ask ask)
    {
        var earned = ask.Tasks.FindAll(static task =>
            task is { IsComplete: true, Collected: false, TaskDesign: { SendsReward: true } design }
            && task.BeginDate < design.RoundFrom);
        if (earned.Count == 0) yield break;
        yield return new Due(earned.Min(static task => task.TaskDesign!.RoundFrom), () =>
        {
            foreach (var task in earned)
            {
                task.Collected = true;
                Keep(ask, task);
            }
            Messages.SendRest(ask, "Tasks", earned.SelectMany(static task => task.TaskDesign!.RewardItems));
        });
    }

    /// <summary>
    /// A repeated task begins again once its reward is no longer awaited. One dated in the future was begun by a wrong
    /// clock.
    /// </summary>
    [FallsDue]
    public static IEnumerable<Due> Begins(Ask ask) =>
        from design in Designs.All<TaskDesign>()
        where !ask.IsStarbase && IsForEverybody(design) && IsOpen(ask, design)
        let held = ask.Tasks.Find(task => task.TaskDesignId == design.TaskDesignId)
        where held == null || CanRestart(ask, held, design)
        group (held, design) by design.RoundFrom into round
        select new Due(round.Key, () =>
        {
            foreach (var (held, design) in round) Begin(ask, held ?? new QVTask(), design);
        });

    private static bool CanRestart(Ask ask, QVTask held, TaskDesign design)
    {
        if (held.BeginDate >= design.RoundFrom && held.BeginDate <= ask.Now) return false;
        var isRewardWaitedFor = held is { IsComplete: true, Collected: false }
            && (design.SendsReward || ask.Now < held.PurgeDate);
        return !isRewardWaitedFor;
    }

    /// <summary>Takes back tasks that have become impossible, once their round is over.</summary>
    [FallsDue]
    public static IEnumerable<Due> Ends(Ask ask) =>
        from task in ask.Tasks
        where task is { TaskDesign: { RepeatDays: > 0 } design } && task.BeginDate < design.RoundFrom
            && !IsPossible(design) && task is not { IsComplete: true, Collected: false }
        select new Due(task.TaskDesign!.RoundFrom, () => TakeBack(ask, task));

    /// <summary>
    /// Draws some of the day's tasks, new ones each day in the same places. Members have one more, from the moment they
    /// join.
    /// </summary>
    [FallsDue]
    public static IEnumerable<Due> BeginsDailyTasks(Ask ask)
    {
        // Starbases have no tasks: they work for their fleet.
        if (ask.IsStarbase) yield break;
        var today = ask.Now.Date;
        var old = ask.Tasks.FindAll(task => IsDaily(task) && task.BeginDate.Date != today);
        var begun = ask.Tasks.FindAll(task => IsDaily(task) && task.BeginDate.Date == today);
        var offered = Of(ask, TaskCategory.BattlePassDaily)
            .FindAll(design => !begun.Exists(task => task.TaskDesignId == design.TaskDesignId));
        var missing = Math.Clamp(Setting.TasksPerDay + (ask.Player.IsVIP ? 1 : 0) - begun.Count, 0, offered.Count);
        if (old.Count == 0 && missing == 0) yield break;
        yield return new Due(today, () =>
        {
            var drawn = offered.OrderBy(_ => ask.Random.Next()).Take(missing).ToList();
            for (var i = 0; i < drawn.Count; i++) Begin(ask, i < old.Count ? old[i] : new QVTask(), drawn[i], today);
            foreach (var surplus in old.Skip(drawn.Count)) TakeBack(ask, surplus);
        });
    }

    /// <summary>
    /// The season's tasks pay by themselves. They are closed with the next look, after the game has heard of their end.
    /// </summary>
    [FallsDue]
    public static IEnumerable<Due> Closes(Ask ask) =>
        from task in ask.Tasks
        where task is { IsComplete: true, Collected: false, TaskDesign.IsBattlePassTask: true }
        select new Due(ask.Now, () =>
        {
            task.Collected = true;
            Keep(ask, task);
        });

    public static void Count(Ask ask, ObjectiveType what, int amount) => Count(ask, what, _ => amount);

    /// <summary>Counts a battle for the tasks that have a formula for what counts in it.</summary>
    [AfterBattle]
    internal static void Count(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (battle.BattleType == BattleType.Friendly || ask.Ship.ShipDesign?.ShipLevel < Constant.MinShipLevelForSeason
                || verdict.Report is not { } report)
            return;
        Count(ask, ObjectiveType.BattleReport, design => report.EvalInt(design.ObjectiveArgument));
    }

    /// <summary>Counts something that only some tasks of a kind ask for.</summary>
    public static void Count(Ask ask, ObjectiveType what, Func<TaskDesign, int> amountFor)
    {
        if (ask.PlayerId == 0) return;
        foreach (var task in ask.Tasks.Where(task => task is { HasStarted: true, HasExpired: false, IsTemplate: false }
            && task.TaskDesign!.ObjectiveType == what
            && (task is { Collected: false, IsComplete: false } || IsLeftOver(task))).ToList())
        {
            var design = task.TaskDesign!;
            var amount = amountFor(design);
            if (amount < 1) continue;
            if (design.TaskCategory == TaskCategory.Global)
                design.RaiseGlobalProgress(design.RoundFrom, CountTogether(ask, design, fleet: 0, amount));
            else if (!design.IsAllianceTask)
                task.ProgressValue = (int)Math.Min(design.ObjectiveAmount, (long)task.ProgressValue + amount);
            else if (ask.IsInFleet) CountTogether(ask, design, ask.Player.AllianceId, amount);
            Keep(ask, task);
            if (task.IsComplete && design.IsBattlePassTask) PaySeasonPoints(ask, design);
        }
    }

    /// <summary>Restarts a count of things done in a row, unless the goal was already reached.</summary>
    public static void Restart(Ask ask, ObjectiveType what)
    {
        foreach (var task in ask.Tasks.Where(task => task is { IsComplete: false, Collected: false, ProgressValue: > 0 }
            && task.TaskDesign?.ObjectiveType == what).ToList())
        {
            task.ProgressValue = 0;
            Keep(ask, task);
        }
    }

    public static void Keep(Ask ask, QVTask task)
    {
        ask.Save(task);
        ask.ToReport.Add(task);
    }

    /// <summary>Takes a task back. A task without a design tells the game so.</summary>
    private static void TakeBack(Ask ask, QVTask task)
    {
        task.TaskDesignId = 0;
        ask.World.Delete<QVTask>(ask.PlayerId, task.TaskId);
        ask.Tasks.Remove(task);
        ask.ToReport.Add(task);
    }

    public static bool IsDaily(QVTask task) =>
        task.TaskDesign?.TaskCategory is TaskCategory.BattlePassDaily or TaskCategory.BattlePassDailyReroll;
    public static List<TaskDesign> Of(Ask ask, TaskCategory category) =>
        [.. Designs.All<TaskDesign>().Where(design => design.TaskCategory == category && IsOpen(ask, design))];

    public static void Begin(Ask ask, QVTask task, TaskDesign design, DateTime? round = null)
    {
        task.TaskDesignId = design.TaskDesignId;
        task.UserId = ask.PlayerId;
        task.ProgressValue = 0;
        task.Collected = false;
        task.BeginDate = round ?? design.RoundFrom;
        Keep(ask, task);
        if (!ask.Tasks.Contains(task)) ask.Tasks.Add(task);
    }

    private static bool IsOpen(Ask ask, TaskDesign design) =>
        design.RoundFrom <= ask.Now && ask.Now < design.AvailableTo
        && design.MinShipLevel <= CurrentPlayer.Instance.ShipLevel && IsPossible(design);

    /// <summary>Whether the player can do a task at all: some can't be done yet, others no longer can.</summary>
    private static bool IsPossible(TaskDesign design) => design.ObjectiveType switch
    {
        ObjectiveType.Scan => QVResearch.IsCompleted(ShipManager.ScanResearch),
        ObjectiveType.ExploreSystemCount => !GalaxyManager.KnowsAllStars,
        _ => true,
    };

    private static bool IsForEverybody(TaskDesign design) =>
        design.TaskCategory is TaskCategory.Standard or TaskCategory.Competition or TaskCategory.Global
            or TaskCategory.Theme or TaskCategory.Fleet or TaskCategory.BattlePassSeason;

    /// <summary>
    /// Whether a task is from an earlier round. While its reward is waiting, the player still works for the others in
    /// this one.
    /// </summary>
    private static bool IsLeftOver(QVTask task) =>
        task.TaskDesign is { TaskCategory: TaskCategory.Fleet or TaskCategory.Global } design
        && task.BeginDate < design.RoundFrom;

    /// <summary>Adds to the work of a fleet, or of all players, who are fleet 0.</summary>
    /// <returns>Everything that they have done so far.</returns>
    private static int CountTogether(Ask ask, TaskDesign design, int fleet, int amount)
    {
        var round = design.RoundFrom;
        var record = ask.FleetTasks.Find(task => task.IsOf(design.TaskDesignId, fleet, round));
        if (record == null)
        {
            // Rewards of the last round can still be collected. Records of earlier rounds are deleted.
            foreach (var old in ask.FleetTasks.FindAll(task => task.TaskDesignId == design.TaskDesignId
                && task.AllianceId == fleet && task.BeginDate.AddDays(design.RepeatDays) < round))
            {
                ask.World.Delete<AllianceTask>(World.OfFleet(fleet), old.AllianceTaskId);
                ask.FleetTasks.Remove(old);
            }
            record = new AllianceTask { TaskDesignId = design.TaskDesignId, AllianceId = fleet, BeginDate = round };
            ask.FleetTasks.Add(record);
        }
        record.ProgressValue = (int)Math.Min(int.MaxValue, (long)record.ProgressValue + amount);
        record.UpdateDate = ask.Now;
        ask.World.Save(World.OfFleet(fleet), record);
        ask.ToReport.Add(record);
        ask.Push(fleet == 0 ? ChannelNames.Task : ChannelNames.Fleet(fleet), new QVMessage
        {
            MessageType = MessageType.Task, ActivityType = ActivityType.ModelUpdate, Argument = nameof(AllianceTask),
            ActivityArgument = record.Serialize(),
        });
        return record.ProgressValue;
    }

    private static void PaySeasonPoints(Ask ask, TaskDesign design) =>
        Seasons.AddPoints(ask, design.RewardItems.Where(static reward => reward.resourceType == CurrencyType.PassPoints)
            .Sum(static reward => reward.quantity));
}
