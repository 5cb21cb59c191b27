using Microsoft.Data.Sqlite;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Does what is due in the world. The dates are kept in <c>World.Reminders.cs</c>.</summary>
public sealed partial class GameServer
{
    /// <summary>The time between two looks by the server itself, while a player waits.</summary>
    private static readonly TimeSpan PollInterval = TimeSpan.FromSeconds(0.25);

    private bool willDoNext, willLookAgain;

    /// <summary>
    /// Sets the reminders that renew the world. A clock that was once ahead may have left dates that are years away:
    /// those are set again.
    /// </summary>
    private void SetFirstReminders()
    {
        foreach (var (kind, days, isKept) in Reminders.Periods)
        {
            var last = Clock.Current.Utc.AddDays(days);
            if (isKept) world.BringForward(last, kind);
            else world.ForgetAfter(last, kind);
        }
        foreach (var kind in Reminders.Repeating.Where(kind => !world.HasReminder(kind)))
            world.Remind(Clock.Current.Utc, kind);
        if (WorldCopies.IsUnfinished(options.Data)) world.Remind(Clock.Current.Utc, "Copy");
        world.Commit();
    }

    /// <summary>
    /// Handles all events whose time has come before a call sees the world; those that can wait follow after the calls.
    /// </summary>
    private void DoWhatIsDue()
    {
        Clock.Current.FollowDate();
        while (world.NextReminder(Clock.Current.Utc, canWait: false) is { } reminder)
        {
            if (!Timed(Named(reminder), () => Do(reminder))) return;
        }
        if (willDoNext || world.NextReminder(Clock.Current.Utc, canWait: true) == null) return;
        willDoNext = true;
        turns.Add(() => Try(DoNextThatWaits));
    }

    /// <summary>
    /// Looks for events without a call, while a player is waiting for one: such a player makes no call that could
    /// trigger it.
    /// </summary>
    private void LookAgainSoon()
    {
        if (willLookAgain || !Reminders.Awaited.Any(world.HasReminder)) return;
        willLookAgain = true;
        Task.Delay(PollInterval).ContinueWith(_ => turns.Add(() => Try(() =>
        {
            willLookAgain = false;
            DoWhatIsDue();
            LookAgainSoon();
        })), TaskScheduler.Default);
    }

    /// <summary>
    /// Looks for reminders after the calls. In a damaged world that may fail, and no call is there to say so.
    /// </summary>
    private void Try(Action look)
    {
        try
        {
            look();
        }
        catch (SqliteException e)
        {
            Log.Error($"The reminders can't be read: {e.Message}", e);
            StopIfDamaged(e);
        }
    }

    private void DoNextThatWaits()
    {
        willDoNext = false;
        var hasFailed = world.NextReminder(Clock.Current.Utc, canWait: true) is { } reminder
            && !Timed(Named(reminder), () => Do(reminder));
        // What can't even be put off stays due: it is tried again with the next call, not at once.
        if (!hasFailed) DoWhatIsDue();
    }

    /// <summary>
    /// Handles an event in a transaction of its own. One that fails comes again a day later, with its original date. On
    /// a full disk not even that can be noted: it then stays due, the result is false, and players go on with what can
    /// be done.
    /// </summary>
    private bool Do(World.Reminder reminder)
    {
        var ask = new Ask(world, Fields.ParseJson(""), random, options, push);
        try
        {
            CurrentPlayer.Instance = new Asker(ask);
            world.Forget(reminder.Kind, reminder.Id);
            Reminders.Of(reminder.Kind).Do(ask, reminder.Id, reminder.Due);
            ask.Commit();
            return true;
        }
        catch (Exception e)
        {
            world.Undo();
            Log.Error($"{Named(reminder)} failed: {e.Message}", e);
            StopIfDamaged(e);
            return TryPutOff(reminder, ask.Now.AddDays(1));
        }
    }

    private static string Named(World.Reminder reminder) =>
        $"The reminder \"{reminder.Kind}\" {reminder.Id} of {reminder.Due:s}";

    private bool TryPutOff(World.Reminder reminder, DateTime date)
    {
        try
        {
            world.PutOff(reminder, date);
            world.Commit();
            return true;
        }
        catch (SqliteException)
        {
            world.Undo();
            return false;
        }
    }
}
