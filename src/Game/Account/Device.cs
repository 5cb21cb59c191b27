using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What this machine is and has.</summary>
public static partial class Device
{
    public static DeviceType Type => OperatingSystem.IsMacOS() ? DeviceType.DeviceTypeMac
        : OperatingSystem.IsWindows() ? DeviceType.DeviceTypeWindows
        : DeviceType.DeviceTypeGeneric;

    /// <summary>Asks for the free bytes of the disk that a folder lies on.</summary>
    [PerSession(From = nameof(AskDisk))] public static partial Func<string, long> FreeSpace { get; set; }

    private static Func<string, long> AskDisk() => static folder => new DriveInfo(folder).AvailableFreeSpace;
}
