namespace Quorvane.Game;

/// <summary>What the server is told about this machine.</summary>
public static class Device
{
    public static DeviceType Type => OperatingSystem.IsMacOS() ? DeviceType.DeviceTypeMac : OperatingSystem.IsWindows() ? DeviceType.DeviceTypeWindows : DeviceType.DeviceTypeGeneric;
}
