/*
 * Holds the requests about a user's account and session: logins, registration and heartbeats. The
 * logins form a chain, in which LoginRequestApi has the common data, DeviceLoginRequestApi groups
 * the device logins, and the classes below it add what their platform needs. The small models
 * travel inside these requests.
 */
namespace Quorvane.Game;

public class UserRequestApi : BaseRequestApi;

/// <summary>
/// A property added here reaches each login variant below, since the requests are serialized by
/// runtime type.
/// </summary>
public class LoginRequestApi : UserRequestApi
{
    public string? DeviceKey { get; set; }
    public string? AdvertisingKey { get; set; }
    public DateTime ClientDateTime { get; set; }
    public string? Checksum { get; set; }
    /// <summary>
    /// Left unset, this is DeviceTypeIPhone, the member with the value 0.
    /// </summary>
    public DeviceType DeviceType { get; set; }

    /// <summary>This login is to the fleet's starbase.</summary>
    public bool Signal { get; set; }
    public string? LanguageKey { get; set; }
    public string? RefreshToken { get; set; }
    public UserDeviceInfoModel? UserDeviceInfo { get; set; }
}

/// <summary>
/// Adds nothing itself, but lets code treat the device logins below as one kind.
/// </summary>
public class DeviceLoginRequestApi : LoginRequestApi;

public class AndroidDeviceLoginRequestApi : DeviceLoginRequestApi
{
    /// <summary>The marketing-attribution id of the device.</summary>
    public string? AppsFlyerId { get; set; }

    /// <summary>The player limits ad tracking.</summary>
    public bool Lat { get; set; }
}

public class SteamDeviceLoginRequestApi : DeviceLoginRequestApi
{
    public string? Ticket { get; set; }
}

public class CloudLoginRequestApi : DeviceLoginRequestApi
{
    public string? Token { get; set; }
}

/// <summary>
/// Identifies the user twice: by the platform's token and id, and by the id at an advertising
/// platform.
/// </summary>
public class PlatformLoginRequestApi : DeviceLoginRequestApi
{
    public string? PlatformToken { get; set; }
    public PlatformType PlatformType { get; set; }
    public string? PlatformUserId { get; set; }
    public UserSourceAdsPlatformType UserSourceAdsPlatformType { get; set; }
    public string? AdsPlatformUserId { get; set; }
}

public class RegisterUserRequestApi : UserRequestApi
{
    public string? Email { get; set; }
    public string? Password { get; set; }
    public string? DeviceKey { get; set; }
    public bool EmailNotificationEnabled { get; set; }
}

/// <summary>
/// Takes the client's time as text, whereas a login takes a DateTime, so the caller formats it.
/// </summary>
public class HeartbeatRequestApi : UserRequestApi
{
    /// <summary>In the sortable form.</summary>
    public string? ClientDateTime { get; set; }
    public string? Checksum { get; set; }
    public PingPongInfo? PingPongInfo { get; set; }
}

/// <summary>Counts the heartbeats: each carries the number of the last reply.</summary>
public class PingPongInfo
{
    public int Number { get; set; }
}

/// <summary>
/// Describes the system and the client build; LoginRequestApi carries it as UserDeviceInfo.
/// </summary>
public class UserDeviceInfoModel : BaseModel
{
    public string? OsVersion { get; set; }
    public string? Locale { get; set; }
    public string? DeviceName { get; set; }
    public string? OSBuild { get; set; }
    public string? ClientBuild { get; set; }
    public string? ClientVersion { get; set; }
}

public class UserModel : BaseModel;
