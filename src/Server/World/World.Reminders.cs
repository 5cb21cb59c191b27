namespace Quorvane.Server;

/// <summary>The dates at which something is due. <c>GameServer.Reminders.cs</c> does it.</summary>
internal sealed partial class World
{
    internal sealed record Reminder(string Kind, int Id, DateTime Due);

    /// <summary>
    /// Has the method of this kind called for an id when the date has come. Setting it again replaces the date.
    /// </summary>
    public void Remind(DateTime date, string kind, int id = 0) =>
        store.Change("insert or replace into reminders values ($0, $1, $2, $2, $3)", kind, id, date.Ticks,
            Reminders.Of(kind).CanWait);

    public bool HasReminder(string kind) =>
        store.First<long>("select count(*) from reminders where kind = $0", kind) > 0;

    /// <summary>Forgets the reminders of a kind that are set for later than a date.</summary>
    public void ForgetAfter(DateTime date, string kind) =>
        store.Change("delete from reminders where kind = $0 and date > $1", kind, date.Ticks);

    /// <summary>Brings the reminders of a kind that are set for later forward to a date.</summary>
    public void BringForward(DateTime date, string kind) =>
        store.Change("update reminders set date = $1 where kind = $0 and date > $1", kind, date.Ticks);

    /// <summary>The earliest reminder whose time has come; of those that can wait, or of the others.</summary>
    public Reminder? NextReminder(DateTime now, bool canWait) => store.Read(
        "select kind, id, due from reminders where waits = $0 and date <= $1 order by date, kind, id limit 1",
        static row => new Reminder(row.GetString(0), row.GetInt32(1),
            new DateTime(row.GetInt64(2), DateTimeKind.Utc)), canWait, now.Ticks).FirstOrDefault();

    public void Forget(string kind, int id) =>
        store.Change("delete from reminders where kind = $0 and id = $1", kind, id);

    /// <summary>Moves a reminder to a later date. Its method is still told the original one.</summary>
    public void PutOff(Reminder reminder, DateTime date) =>
        store.Change("update reminders set date = $2 where kind = $0 and id = $1", reminder.Kind, reminder.Id,
            date.Ticks);
}
