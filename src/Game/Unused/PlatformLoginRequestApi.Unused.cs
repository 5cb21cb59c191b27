/*
 * Adds to the device login a platform's type, token and user id, and the same player's advertising
 * platform and id there; the texts may be null.
 */
namespace Quorvane.Game;

public class PlatformLoginRequestApi : DeviceLoginRequestApi
{
    public string? PlatformToken { get; set; }
    public PlatformType PlatformType { get; set; }
    public string? PlatformUserId { get; set; }
    public UserSourceAdsPlatformType UserSourceAdsPlatformType { get; set; }
    public string? AdsPlatformUserId { get; set; }
}
