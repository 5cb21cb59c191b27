namespace Quorvane.Server.Tests;

/// <summary>Everything that a world stores, as it was at one moment.</summary>
internal sealed class Snapshot
{
    private static readonly string[] Tables = ["records", "keys", "counts", "reminders"];

    private readonly Store store;
    private readonly string name;

    /// <param name="name">A new snapshot replaces the last one of this name.</param>
    public Snapshot(Store store, string name = "kept")
    {
        (this.store, this.name) = (store, name);
        foreach (var table in Tables)
        {
            store.Run($"drop table if exists temp.{name}_{table}");
            store.Run($"create temp table {name}_{table} as select * from {table}");
        }
    }

    public void Restore()
    {
        foreach (var table in Tables)
        {
            store.Change($"delete from {table}");
            store.Change($"insert into {table} select * from {name}_{table}");
        }
        store.Commit();
    }

    /// <summary>Everything that has been added, changed or deleted since, except counted tries.</summary>
    public IEnumerable<string> Changes() => Tables.Where(static table => table != "counts")
        .SelectMany(table => Only(table, $"{name}_{table}").Union(Only($"{name}_{table}", table)));

    private List<string> Only(string table, string other) =>
        store.Read($"select * from {table} except select * from {other}",
            static row => $"{row.GetValue(0)} {row.GetValue(1)} {row.GetValue(2)}");
}
