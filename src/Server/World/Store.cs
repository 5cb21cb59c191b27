using System.Text.Unicode;
using Microsoft.Data.Sqlite;
using Quorvane.Game;
using SQLitePCL;

namespace Quorvane.Server;

/// <summary>
/// The database file. The first change opens a transaction, which only <see cref="Commit"/> makes permanent.
/// </summary>
internal sealed partial class Store : IDisposable
{
    /// <summary>The database's own numbers: kinds of failures, single failures, and a setting.</summary>
    private const int Error = 1, Busy = 5, Corrupt = 11, Full = 13, NotADatabase = 26;
    private const int ReadError = 266, CorruptIndex = 779, CorruptFileSystem = 8458;
    private const int NoCheckpointOnClose = 1006;

    /// <summary>
    /// From this size in bytes, a properly closed world isn't read whole at the start, since its next copy does that,
    /// nor rewritten at the end.
    /// </summary>
    private const long Large = 100_000_000;

    /// <summary>The pages that the companion holds before they are written into the world's file.</summary>
    private const int CompanionPages = 2000;

    /// <summary>The database's steps after which a copy checks whether the server is ending.</summary>
    private const int StepsBetweenChecks = 10_000;

    private readonly string file;
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];

    public Store(string file)
    {
        this.file = file;
        connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 2 }.ToString());
        try
        {
            var hasCopy = File.Exists(WorldCopies.CopyOf(file));
            var hasCompanion = File.Exists(Companion.Of(file));
            // An empty file opens as a new world, which would delete the companion.
            if ((hasCopy || hasCompanion) && new FileInfo(file) is not { Exists: true, Length: > 0 }) throw Damage;
            connection.Open();
            // Closing writes the companion into the file: a damaged one stays as it is.
            KeepCompanion(isKept: hasCompanion);
            Run("pragma locking_mode = exclusive");
            if (hasCopy && (hasCompanion || new FileInfo(file).Length < Large) && !IsIntact(connection)) throw Damage;
            Open();
            if (hasCompanion)
                Companion.KeepUnread(file, read: Read("pragma wal_checkpoint", static row => row.GetInt32(1))[0]);
            // One wrong bit in an index, which no check of the tables notices, can end the server: the next start
            // repairs it. If the disk is too full for that, the companion stays, and a later start tries again.
            KeepCompanion(isKept: hasCompanion && hasCopy && !TryReindex());
        }
        catch (SqliteException e)
        {
            connection.Dispose();
            throw Obstacle(file, e);
        }
    }

    private static SqliteException Damage => new("It can't be read to the end.", Corrupt);

    /// <summary>
    /// The damage behind a failure, which may only show while the world is read; null without a good copy to go on
    /// with.
    /// </summary>
    public static DamagedWorldException? DamageBehind(SqliteException e, string file) =>
        IsDamage(e) && IsIntact(WorldCopies.CopyOf(file))
            ? new DamagedWorldException(file, WorldCopies.CopyOf(file), e) : null;

    public static bool IsDamage(SqliteException e) => e.SqliteErrorCode is Corrupt or NotADatabase;

    public static bool IsDiskFull(Exception e) => e is SqliteException { SqliteErrorCode: Full };

    /// <summary>Whether only an index is damaged: <see cref="Reindex"/> repairs it.</summary>
    public static bool IsIndexDamage(SqliteException e) => e.SqliteExtendedErrorCode == CorruptIndex;

    /// <summary>
    /// Why a world can't be opened, as the player reads it. Don't ask about a world that is open: checking its
    /// permissions would end the lock, and another server could open it, too.
    /// </summary>
    public static IOException Obstacle(string file, SqliteException e) => (IOException?)DamageBehind(e, file) ??
        new IOException(e.SqliteErrorCode switch
        {
            Busy => $"The game is already running: another server has the world in {Path.GetDirectoryName(file)} open.",
            Corrupt or NotADatabase =>
                $"The world in {file} is damaged. Move away all files whose names begin with {Path.GetFileName(file)}, and copy those from a backup there; without a backup, a new world begins.",
            _ when Locked(file) is { } locked =>
                $"{locked} can't be written by the user {Environment.UserName}, who runs the server.",
            _ => $"The world in {file} can't be opened: {e.Message}",
        }, e);

    private static bool IsIntact(string file)
    {
        try
        {
            using var connection = OpenToRead(file);
            return IsIntact(connection);
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    private static SqliteConnection OpenToRead(string file)
    {
        var connection = new SqliteConnection($"{new SqliteConnectionStringBuilder
        {
            DataSource = file, Mode = SqliteOpenMode.ReadOnly, Pooling = false,
        }}");
        connection.Open();
        return connection;
    }

    /// <summary>
    /// Reads the whole world. Damage would otherwise show when a player needs the damaged record, and by then a damaged
    /// copy has replaced the good one.
    /// </summary>
    private static bool IsIntact(SqliteConnection connection)
    {
        try
        {
            using var command = connection.CreateCommand();
            command.CommandText = "pragma quick_check(1)";
            if (command.ExecuteScalar() is not "ok") return false;
            // The database doesn't check the texts that it holds.
            command.CommandText =
                "select text, typeof(text) = 'blob' from records union all select kind || key, false from keys";
            using var texts = command.ExecuteReader();
            while (texts.Read())
            {
                var text = texts.GetFieldValue<byte[]>(0);
                var isPacked = texts.GetBoolean(1);
                var isIntact = isPacked ? Packed.IsIntact(text) : IsIntact(text);
                if (!isIntact) return false;
            }
            return true;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Error or Corrupt or NotADatabase
            || e.SqliteExtendedErrorCode is ReadError or CorruptFileSystem)
        {
            // A table is gone, or the disk can't read all of the file.
            return false;
        }
    }

    /// <summary>
    /// Whether a text shows no damage. Records, which begin with "&lt;", hold none of the characters below the tab.
    /// </summary>
    private static bool IsIntact(byte[] text) =>
        Utf8.IsValid(text) && (text is not [(byte)'<', ..] || text.AsSpan().IndexOfAnyInRange((byte)0, (byte)8) < 0);

    /// <summary>
    /// The world's folder or one of its files, if this user can't write it: another user may have restored a backup.
    /// </summary>
    private static string? Locked(string file)
    {
        var folder = Path.GetDirectoryName(file)!;
        foreach (var each in (string[])[folder, file, file + "-wal", file + "-shm"])
        {
            try
            {
                if (each == folder)
                    File.OpenHandle(file + ".trial", FileMode.Create, FileAccess.Write,
                        options: FileOptions.DeleteOnClose).Dispose();
                else if (Path.Exists(each))
                    File.OpenHandle(each, access: FileAccess.ReadWrite, share: FileShare.ReadWrite).Dispose();
            }
            catch (UnauthorizedAccessException)
            {
                return each;
            }
            catch (IOException)
            {
                // The disk is full or fails: it isn't about permissions.
                return null;
            }
        }
        return null;
    }

    /// <summary>Whether a transaction is open. Only the database knows: on a full disk it ends one by itself.</summary>
    private bool IsInTransaction => raw.sqlite3_get_autocommit(connection.Handle) == 0;

    private void Open()
    {
        // Without "secure_delete" what was deleted stays readable in the file. With "synchronous = normal" a killed
        // process loses nothing that was committed; only a power cut may take the last moment.
        Run("""
            pragma journal_mode = wal; pragma synchronous = normal;
            pragma temp_store = memory; pragma secure_delete = on
            """);
        Wake();
        var isNew = First<long>("select count(*) from sqlite_master") == 0;
        Run("""
            create table if not exists records (owner integer, kind text, id integer, text text not null, primary key (owner, kind, id)) without rowid;
            create index if not exists records_by_id on records (kind, id);
            create table if not exists keys (kind text, key text, owner integer not null, primary key (kind, key)) without rowid;
            create index if not exists keys_by_owner on keys (owner, kind);
            create table if not exists counts (owner integer, name text, day integer, count integer not null, primary key (owner, name, day)) without rowid;
            create table if not exists reminders (kind text, id integer, date integer not null, due integer not null, waits integer not null, primary key (kind, id)) without rowid;
            create index if not exists reminders_by_date on reminders (waits, date);
            """);
        if (isNew) Run($"pragma user_version = {IsWiped}");
    }

    public void Change(string sql, params object[] values)
    {
        if (!IsInTransaction) Prepare("begin immediate").ExecuteNonQuery();
        Prepare(sql, values).ExecuteNonQuery();
    }

    public T? First<T>(string sql, params object[] values) =>
        Prepare(sql, values).ExecuteScalar() is { } value and not DBNull ? Value<T>(value) : default;

    public List<T> All<T>(string sql, params object[] values)
    {
        var all = new List<T>();
        using var reader = Prepare(sql, values).ExecuteReader();
        while (reader.Read()) all.Add(Value<T>(reader.GetValue(0)));
        return all;
    }

    /// <summary>Whole rows, each made into something.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> make, params object[] values)
    {
        var all = new List<T>();
        using var reader = Prepare(sql, values).ExecuteReader();
        while (reader.Read()) all.Add(make(reader));
        return all;
    }

    public void Commit() => End("commit");
    public void Undo() => End("rollback");

    public void Dispose()
    {
        Undo();
        Wipe();
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
    }

    private void End(string how)
    {
        if (IsInTransaction) Prepare(how).ExecuteNonQuery();
    }

    /// <summary>
    /// Moves the companion's changes into the world's file: a companion that is lost later costs a day at most. From
    /// then on the file rests, so that it can be copied while calls go on; changes wait in the companion.
    /// </summary>
    public void Rest()
    {
        if (Read("pragma wal_checkpoint(truncate)", static row => row.GetInt32(0))[0] != 0)
            throw new SqliteException("Its latest changes can't be moved into it.", Busy);
        Run("pragma wal_autocheckpoint = 0");
    }

    /// <summary>Lets the world's file change again after <see cref="Rest"/>.</summary>
    public void Wake() => Run($"pragma wal_autocheckpoint = {CompanionPages}");

    /// <summary>
    /// Writes a copy of a resting world. If that fails, the copy is incomplete. The world is read without a lock: the
    /// server keeps its own.
    /// </summary>
    public static void Copy(string world, string file, CancellationToken end)
    {
        using var connection = OpenToRead($"file:{Uri.EscapeDataString(world)}?immutable=1");
        raw.sqlite3_progress_handler(connection.Handle, StepsBetweenChecks, _ => end.IsCancellationRequested ? 1 : 0,
            null);
        // What a check has found doesn't count if it was broken off.
        var isIntact = IsIntact(connection);
        end.ThrowIfCancellationRequested();
        if (!isIntact) throw Damage;
        using var command = connection.CreateCommand();
        command.CommandText = "vacuum into $0";
        command.Parameters.AddWithValue("$0", file);
        command.ExecuteNonQuery();
    }

    /// <summary>Rebuilds all indexes from the tables.</summary>
    public void Reindex() => All<string>("select name from sqlite_master where type = 'index' and sql is not null")
        .ForEach(index => Run($"reindex main.{index}"));

    /// <summary>Rebuilds all indexes. On a full disk they stay as they are, which keeps nobody from starting.</summary>
    private bool TryReindex()
    {
        try
        {
            Reindex();
            return true;
        }
        catch (SqliteException e) when (e.SqliteErrorCode == Full)
        {
            return false;
        }
    }

    /// <summary>Leaves the companion where it is when the world is closed.</summary>
    public void KeepCompanion() => KeepCompanion(isKept: true);

    private void KeepCompanion(bool isKept) =>
        raw.sqlite3_db_config(connection.Handle, NoCheckpointOnClose, isKept ? 1 : 0, out _);

    public void Run(string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    private static T Value<T>(object value)
    {
        if (value is not byte[] packed) return (T)value;
        if (!Packed.IsIntact(packed)) throw Damage;
        return (T)(object)Packed.Unpack(packed);
    }

    /// <summary>Values appear in the text as $0, $1 and so on.</summary>
    private SqliteCommand Prepare(string sql, params object[] values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = connection.CreateCommand();
            commands[sql] = command;
            command.CommandText = sql;
            for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue("$" + i, values[i]);
        }
        for (var i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i];
        return command;
    }
}
