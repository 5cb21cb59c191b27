namespace Quorvane.Game;

public class AndroidDeviceLoginRequestApi : DeviceLoginRequestApi
{
    /// <summary>The device's id for marketing attribution.</summary>
    public string? AppsFlyerId { get; set; }

    /// <summary>Whether the player limits tracking by ads.</summary>
    public bool Lat { get; set; }
}
