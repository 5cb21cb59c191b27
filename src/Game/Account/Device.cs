using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What this machine is and has.</summary>
public static partial class Device
{
    /// <summary>In megabytes: with less, the game doesn't start.</summary>
    public const int MinFreeSpace = 100;

    public const string DiskFull =
        "You have insufficient device storage space available. Please ensure you have at least {0}mb free storage space and try again.";

    public static DeviceType Type => OperatingSystem.IsMacOS() ? DeviceType.DeviceTypeMac
        : OperatingSystem.IsWindows() ? DeviceType.DeviceTypeWindows
        : DeviceType.DeviceTypeGeneric;

    /// <summary>Asks for the free bytes of the disk that a folder is on.</summary>
    [PerSession(From = nameof(AskDisk))] public static partial Func<string, long> FreeSpace { get; set; }

    /// <summary>
    /// Throws if too little space is left on the disk for somebody else's server, which could send any number of files.
    /// The space kept free is enough to start at home, and no more: guests with a nearly full disk want to play, too.
    /// </summary>
    /// <param name="bytes">What is about to be written at once. Less than a megabyte doesn't count.</param>
    public static void EnsureDiskSpace(int bytes = 0)
    {
        const int LeftFree = 200;
        var needed = LeftFree + bytes / (1024 * 1024);
        if (ServerAddress.IsForeign && !HasRoom(needed)) throw new IOException(DiskFullText(needed));
    }

    /// <summary>
    /// Whether the disk with the player's files has that much space left. A disk that can't be checked counts as large
    /// enough.
    /// </summary>
    public static bool HasRoom(int megabytes)
    {
        try
        {
            Directory.CreateDirectory(DataFolder.Path);
            return FreeSpace(DataFolder.Path) >= megabytes * 1024L * 1024;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Warning("Error checking for free space. Assume everything is ok. " + e.Message);
            return true;
        }
    }

    public static string DiskFullText(int megabytes) => DiskFull.Filled(megabytes);

    private static Func<string, long> AskDisk() => static folder => new DriveInfo(folder).AvailableFreeSpace;
}
