using Microsoft.Data.Sqlite;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The world's copy beside it, made before each day of play: a damaged world costs a day at most. It lies on the same
/// disk, so it is no backup.
/// </summary>
public static class WorldCopies
{
    private const int TimesItsSize = 3;

    /// <summary>The world's file in the folder that a server has for it.</summary>
    public static string WorldIn(string folder) => Path.Combine(folder, "world.db");

    internal static string CopyOf(string world) => world + ".copy";

    public static DamagedWorldException Damage(string folder) => new(WorldIn(folder), CopyOf(WorldIn(folder)));

    /// <summary>Puts a damaged world aside, with its companion: the copy takes its place.</summary>
    public static void GoOn(string folder)
    {
        var world = WorldIn(folder);
        var aside = Companion.Aside(world);
        // The world goes first: without it the next start asks again, should this one end on the way.
        if (File.Exists(world)) File.Move(world, aside);
        if (File.Exists(Companion.Of(world))) File.Move(Companion.Of(world), Companion.Of(aside));
        File.Move(CopyOf(world), world);
    }

    /// <summary>Copies the world once a day. A new world, or one for tests, has nothing to lose yet.</summary>
    [Reminder("Copy", CanWait = true, Days = 1)]
    internal static DateTime Copy(Ask ask, DateTime due)
    {
        if (!ask.Options.Tests && ask.World.LastDay() != null) ask.World.Copy();
        return ask.Now.Date.AddDays(1);
    }

    /// <summary>Makes the copy. It replaces the former one only once it is whole and on the disk.</summary>
    internal static void Make(Store store, string world)
    {
        var (copy, beside) = (CopyOf(world), CopyOf(world) + ".new");
        try
        {
            File.Delete(beside);
            var room = Device.FreeSpace(Path.GetDirectoryName(world)!);
            if (room < TimesItsSize * new FileInfo(world).Length) throw new IOException("The disk is too full.");
            store.CopyTo(beside);
            using (var made = File.OpenHandle(beside, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(made);
            File.Move(beside, copy, overwrite: true);
        }
        catch (SqliteException e) when (Store.DamageBehind(e, world) is { } damage)
        {
            // Playing on in a damaged world costs all days since the last good copy.
            throw damage;
        }
        catch (Exception e)
            when (e is SqliteException or IOException or UnauthorizedAccessException or ArgumentException)
        {
            File.Delete(beside);
            Log.Warning($"The world in {world} wasn't copied: {e.Message}");
        }
    }
}
