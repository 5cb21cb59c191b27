/*
 * Extends the device login request with a token, null until set.
 */
namespace Quorvane.Game;

public class CloudLoginRequestApi : DeviceLoginRequestApi
{
    public string? Token { get; set; }
}
