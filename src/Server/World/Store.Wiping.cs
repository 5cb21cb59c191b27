using Microsoft.Data.Sqlite;
using Quorvane.Engine;
using SQLitePCL;

namespace Quorvane.Server;

/// <summary>
/// Wipes what was deleted from the world's file. The database itself wipes the place where a record is, but not those
/// where it was before others moved it: only a rewritten file has nothing left.
/// </summary>
internal sealed partial class Store
{
    /// <summary>Values of the file's <c>user_version</c>. Worlds of earlier versions have 0.</summary>
    private const int MayHoldTraces = 0, IsWiped = 1;

    private bool IsCompanionKept
    {
        get
        {
            raw.sqlite3_db_config(connection.Handle, NoCheckpointOnClose, -1, out var isKept);
            return isKept != 0;
        }
    }

    /// <summary>Has the file wiped when the server ends, once the changes until then are committed.</summary>
    public void WipeAtEnd() => Change($"pragma user_version = {MayHoldTraces}");

    /// <summary>
    /// Rewrites the file if it may hold traces. A kill or a full disk leaves the world as it was, and the next end
    /// tries again. A large one would take so long that the server might be killed each time: that is left to its
    /// operator.
    /// </summary>
    private void Wipe()
    {
        try
        {
            if (IsCompanionKept || First<long>("pragma user_version") == IsWiped || new FileInfo(file).Length >= Large)
                return;
            Log.Info("The world's file is being rewritten, so that nothing deleted can be read from it.");
            WorldCopies.EnsureSpace(file);
            // Earlier versions only marked a letter that its player had dismissed.
            Run("""delete from records where kind = 'Message' and instr(text, ' ActivityType="Actioned"') > 0""");
            // In memory it would take as much room as the whole world.
            Run($"pragma temp_store = file; vacuum; pragma user_version = {IsWiped}");
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Deleted data may still be readable in {file} until the server next stops: {e.Message}");
        }
    }
}
