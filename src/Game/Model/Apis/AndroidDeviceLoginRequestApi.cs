namespace Quorvane.Game;

public class AndroidDeviceLoginRequestApi : DeviceLoginRequestApi
{
    /// <summary>The marketing-attribution id of the device.</summary>
    public string? AppsFlyerId { get; set; }

    /// <summary>The player limits ad tracking.</summary>
    public bool Lat { get; set; }
}
