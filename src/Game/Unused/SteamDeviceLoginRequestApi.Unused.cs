/*
 * Extends a device login request with a ticket, null until set.
 */
namespace Quorvane.Game;

public class SteamDeviceLoginRequestApi : DeviceLoginRequestApi
{
    public string? Ticket { get; set; }
}
