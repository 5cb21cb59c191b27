/*
 * Holds what a login sends: the device and its keys, the client's time, a checksum, the language
 * and a refresh token.
 */
namespace Quorvane.Game;

public class LoginRequestApi : UserRequestApi
{
    public string? DeviceKey { get; set; }
    public string? AdvertisingKey { get; set; }
    /// <summary>
    /// Not nullable: left unset, it is DateTime.MinValue.
    /// </summary>
    public DateTime ClientDateTime { get; set; }
    public string? Checksum { get; set; }
    public DeviceType DeviceType { get; set; }

    /// <summary>Whether this login is to the fleet's starbase.</summary>
    public bool Signal { get; set; }
    public string? LanguageKey { get; set; }
    public string? RefreshToken { get; set; }
    public UserDeviceInfoModel? UserDeviceInfo { get; set; }
}
