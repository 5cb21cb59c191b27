using Microsoft.Data.Sqlite;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

public sealed partial class GameServer
{
    /// <summary>The time between two looks by the server itself, while a player waits.</summary>
    private static readonly TimeSpan BetweenLooks = TimeSpan.FromSeconds(0.25);

    private bool isWaiting, isWatching;

    /// <summary>
    /// Sets the reminders that renew the world. A clock that was ahead once has left dates that may be years away:
    /// those are set anew.
    /// </summary>
    private void SetFirstReminders()
    {
        foreach (var (kind, days) in Reminders.Periods) world.ForgetAfter(Clock.Current.Utc.AddDays(days), kind);
        foreach (var kind in Reminders.Repeating.Where(kind => !world.HasReminder(kind)))
            world.Remind(Clock.Current.Utc, kind, 0);
        if (WorldCopies.IsBrokenOff(options.Data)) world.Remind(Clock.Current.Utc, "Copy", 0);
        world.Commit();
    }

    /// <summary>
    /// Does all events whose time has come before a call sees the world; those that can wait follow behind the calls.
    /// </summary>
    private void Remind()
    {
        Clock.Current.FollowDate();
        while (world.NextReminder(Clock.Current.Utc, canWait: false) is { } reminder)
        {
            if (!Watched(Named(reminder), () => Do(reminder))) return;
        }
        if (isWaiting || world.NextReminder(Clock.Current.Utc, canWait: true) == null) return;
        isWaiting = true;
        turns.Add(() => Try(DoNextThatWaits));
    }

    /// <summary>
    /// Looks for events without a call, while a player waits for one:
    /// such a player makes no call before which it could be done.
    /// </summary>
    private void Watch()
    {
        if (isWatching || !Reminders.Awaited.Any(world.HasReminder)) return;
        isWatching = true;
        Task.Delay(BetweenLooks).ContinueWith(_ => turns.Add(() => Try(() =>
        {
            isWatching = false;
            Remind();
            Watch();
        })), TaskScheduler.Default);
    }

    /// <summary>
    /// Looks for reminders behind the calls. In a damaged world that may fail, and no call is there to say so.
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
        isWaiting = false;
        if (world.NextReminder(Clock.Current.Utc, canWait: true) is not { } reminder
                || Watched(Named(reminder), () => Do(reminder)))
            Remind();
    }

    /// <summary>
    /// Does an event in a transaction of its own. One that fails comes again a day later, with the date that it
    /// had. On a full disk not even that can be noted: then it stays due, false comes back, and players go on with
    /// what can be done.
    /// </summary>
    private bool Do(World.Reminder reminder)
    {
        var ask = new Ask(world, Fields.OfJson(""), random, options, push);
        try
        {
            CurrentPlayer.Instance = new Asker(ask);
            world.Forget(reminder);
            Reminders.Of(reminder.Kind).Do(ask, reminder.Id, reminder.Due);
            ask.Commit();
            return true;
        }
        catch (Exception e)
        {
            world.Undo();
            Log.Error($"{Named(reminder)} failed: {e.Message}", e);
            StopIfDamaged(e);
            return IsPutOff(reminder, ask.Now.AddDays(1));
        }
    }

    private static string Named(World.Reminder reminder) =>
        $"The reminder \"{reminder.Kind}\" {reminder.Id} of {reminder.Due:s}";

    private bool IsPutOff(World.Reminder reminder, DateTime date)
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
