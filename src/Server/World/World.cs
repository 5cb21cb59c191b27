using Microsoft.Data.Sqlite;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Everything that players own, one row for each record, and the designs behind it.</summary>
internal sealed partial class World : IDisposable
{
    /// <summary>
    /// The owner of what belongs to no single player, such as battles, and of what all players do together.
    /// </summary>
    public const int Shared = 0;

    private readonly string file;
    private readonly Store store;
    private readonly List<string> notes = [];

    public World(ServerOptions options)
    {
        file = WorldCopies.WorldIn(options.Data);
        var isNew = new FileInfo(file) is not { Exists: true, Length: > 0 };
        store = new Store(file);
        if (isNew) Log.Info($"A new world begins in {options.Data}.");
        IndexRanking();
        RenewNames();
        // With a seed everything comes out the same each time.
        Designs = new WorldDesigns(Path.Combine(options.Content, "world"), options.Seed == null ? OwnSecret() : "");
        Captains = new CaptainPlayers(this, Path.Combine(options.Content, "world"));
        Judge = new BattleJudge(options.Content, Log.Current.Write);
    }

    public WorldDesigns Designs { get; }
    public CaptainPlayers Captains { get; }
    public BattleJudge Judge { get; }

    public QVUser? User(int id) => Find<QVUser>(id, id);

    public T? Find<T>(int owner, int id) where T : QVObject =>
        Read<T>(store.First<string>("select text from records where owner = $0 and kind = $1 and id = $2", owner,
            RecordKind.Of(typeof(T)).Name, id));

    /// <summary>Finds a record without knowing its owner.</summary>
    public T? Find<T>(int id) where T : QVObject =>
        Read<T>(store.First<string>("select text from records where kind = $0 and id = $1",
            RecordKind.Of(typeof(T)).Name, id));

    public List<T> All<T>(int owner) where T : QVObject =>
        QVObject.DeserializeAll<T>(Texts(owner, RecordKind.Of(typeof(T)).Name));

    /// <summary>The number of an owner's records of a kind, without reading them.</summary>
    public int Count<T>(int owner) where T : QVObject =>
        (int)store.First<long>("select count(*) from records where owner = $0 and kind = $1", owner,
            RecordKind.Of(typeof(T)).Name);

    /// <summary>
    /// The only record of its kind that a player has, with the lists that are kept as records of their own.
    /// </summary>
    public T? Whole<T>(int owner) where T : QVObject
    {
        var record = All<T>(owner).FirstOrDefault();
        record?.FillLists(kind => Texts(owner, kind));
        return record;
    }

    /// <summary>Keeps a record. One without an id gets the next.</summary>
    public void Save(int owner, QVObject record)
    {
        var kind = RecordKind.Of(record.GetType());
        if (kind.IdOf(record) == 0) kind.Id.SetValue(record, NextId(kind.Name));
        Keep(owner, kind.Name, kind.IdOf(record), record.SerializeWithoutDefaults());
    }

    public void Delete<T>(int owner, int id) where T : QVObject =>
        store.Change("delete from records where owner = $0 and kind = $1 and id = $2", owner,
            RecordKind.Of(typeof(T)).Name, id);

    /// <summary>Deletes a record without knowing its owner. If several owners have it, all of them lose it.</summary>
    public void Delete<T>(int id) where T : QVObject =>
        store.Change("delete from records where kind = $0 and id = $1", RecordKind.Of(typeof(T)).Name, id);

    /// <summary>Takes away everything that belongs to a player or a fleet, and the ways to log in.</summary>
    public void DeleteAll(int owner)
    {
        ArgumentOutOfRangeException.ThrowIfEqual(owner, Shared);
        store.Change("delete from records where owner = $0", owner);
        store.Change("delete from keys where owner = $0", owner);
        store.Change("delete from counts where owner = $0", owner);
    }

    /// <summary>
    /// Has what was deleted wiped from the world's file when the server ends. It takes a moment, so ask for it only if
    /// a person wants to be forgotten.
    /// </summary>
    public void WipeAtEnd() => store.WipeAtEnd();

    /// <summary>An id that no record of this kind ever had.</summary>
    public int NextId<T>() where T : QVObject => NextId(RecordKind.Of(typeof(T)).Name);

    /// <summary>Counts something that a player did today, and returns how often that was.</summary>
    public int RaiseCount(int owner, string name, DateTime day) =>
        RaiseCount(owner, name, day.Date.Subtract(DateTime.UnixEpoch).Days);

    /// <summary>
    /// Counts something in a numbered span of time, and returns how often that was. The next span begins from 0.
    /// </summary>
    public int RaiseCount(int owner, string name, int span)
    {
        store.Change("delete from counts where owner = $0 and name = $1 and day <> $2", owner, name, span);
        return Raise(owner, name, span);
    }

    /// <summary>What is being done right now: a call's path, or a reminder.</summary>
    public string Work { private get; set; } = "";

    /// <summary>
    /// Notes where something went, for players who later look for it. The line gets into the log when the change is
    /// committed.
    /// </summary>
    public void Note(string line) => notes.Add($"{Work}: {line}");

    public void Commit()
    {
        store.Commit();
        notes.ForEach(Log.Info);
        notes.Clear();
    }

    public void Undo()
    {
        store.Undo();
        notes.Clear();
        Captains.Forget();
    }

    /// <summary>Rebuilds all indexes from the records. Returns false if those are damaged, too.</summary>
    public bool TryReindex()
    {
        try
        {
            store.Reindex();
            Log.Warning("An index of the world was damaged. It has been repaired, and what failed can be tried again.");
            return true;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    /// <summary>
    /// Has the next start read the whole world, however large it is: one without a companion counts as properly closed.
    /// </summary>
    public void KeepCompanion() => store.KeepCompanion();

    public void Dispose()
    {
        Judge.Dispose();
        StopCopy();
        store.Dispose();
    }

    private static T? Read<T>(string? text) where T : QVObject => text == null ? null : QVObject.Deserialize<T>(text);

    /// <summary>Whole battles are nearly all of a played world, so they are packed.</summary>
    private void Keep(int owner, string kind, int id, string text) =>
        store.Change("insert or replace into records values ($0, $1, $2, $3)", owner, kind, id,
            owner == Shared && kind == RecordKind.Of(typeof(QVBattle)).Name ? Packed.Pack(text) : text);

    private int NextId(string kind) => Raise(Shared, kind, span: 0);

    /// <summary>Raises a counter by one, and returns its new value.</summary>
    private int Raise(int owner, string name, int span)
    {
        store.Change("insert into counts values ($0, $1, $2, 1) on conflict do update set count = count + 1", owner,
            name, span);
        return (int)store.First<long>("select count from counts where owner = $0 and name = $1 and day = $2", owner,
            name, span);
    }
}
