using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The world's copy beside it, made when a day of play begins: a damaged world costs a day at most. It is on the same
/// disk, so it isn't a backup.
/// </summary>
public static class WorldCopies
{
    /// <summary>The free space that a copy needs on the disk, as a multiple of the world's size.</summary>
    private const int SpaceFactor = 3;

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

    /// <summary>Whether a copy was cut off when the server ended: it is made again.</summary>
    internal static bool IsUnfinished(string folder) => File.Exists(TempCopyOf(WorldIn(folder)));

    private static string TempCopyOf(string world) => CopyOf(world) + ".new";

    /// <summary>Copies the world once a day. A new world, or one for tests, has nothing to lose yet.</summary>
    [Reminder("Copy", CanWait = true, Days = 1)]
    internal static DateTime Copy(Ask ask, DateTime due)
    {
        if (!ask.Options.Tests && ask.World.LastDay() != null) ask.World.Copy();
        return ask.Now.Date.AddDays(1);
    }

    /// <summary>
    /// Fails if there is no room to write the world once more. A network share on Windows can't be asked, and counts as
    /// large enough.
    /// </summary>
    internal static void EnsureSpace(string world)
    {
        long room;
        try
        {
            room = Device.FreeSpace(Path.GetDirectoryName(world)!);
        }
        catch (ArgumentException)
        {
            return;
        }
        if (room < SpaceFactor * new FileInfo(world).Length) throw new IOException("The disk is too full.");
    }

    /// <summary>
    /// Makes the copy while calls go on and the world's file rests. It replaces the previous one only once it is whole
    /// and on the disk.
    /// </summary>
    internal static async Task Make(Store store, string world, CancellationToken end)
    {
        var made = TempCopyOf(world);
        try
        {
            // The file exists from the beginning: a start that finds it knows that the copy is missing.
            File.Create(made).Dispose();
            EnsureSpace(world);
            store.Rest();
            await Task.Run(() =>
            {
                Store.Copy(world, made, end);
                using (var file = File.OpenHandle(made, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(file);
                File.Move(made, CopyOf(world), overwrite: true);
            }, CancellationToken.None);
        }
        catch when (!end.IsCancellationRequested)
        {
            File.Delete(made);
            throw;
        }
    }
}
