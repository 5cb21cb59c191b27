/*
 * Gives fixed names to the choices used for daily rewards, data validation, devices, divisions,
 * downloads, drawing and durations. DailyRewardStatus combines bits. The other enums hold one
 * choice at a time and number themselves from zero in source order, so a member inserted midway
 * shifts the values after it.
 */
namespace Quorvane.Game;

/// <summary>
/// Rewards combine with OR: Box with Cargo1 is 1 + 8 = 9. Zero has no name and means that no bit is
/// set.
/// </summary>
[Flags]
public enum DailyRewardStatus
{
    Box = 1, CommonCrew = 2, HeroCrew = 4, Cargo1 = 8, Cargo2 = 16, Cargo3 = 32, Cargo4 = 64, StarbaseCash = 128,
    StarbaseRaid = 256, FreeShipHullRepair = 512, FreeShipHullRepairSubscription = 1024, ShipHullRepairViaAd = 2048,
}

public enum DailyRewardType
{
    Vorazir, Mineral, Gas, Item, Crew,
}

public enum DataValidationErrorType
{
    ERROR, WARNING, SUGGESTION,
}

public enum DeviceFlag
{
    None, Guid,
}

public enum DeviceType
{
    [DisplayName("iPhone")] DeviceTypeIPhone,
    [DisplayName("Android")] DeviceTypeAndroid,
    [DisplayName("Mac")] DeviceTypeMac,
    [DisplayName("iOSWidget")] DeviceiOSWidget,
    [DisplayName("Steam")] DeviceTypeSteam,
    [DisplayName("Windows")] DeviceTypeWindows,
    [DisplayName("Generic")] DeviceTypeGeneric,
    [DisplayName("AndroidWeb")] DeviceTypeAndroidWeb,
    [DisplayName("Web")] DeviceTypeWeb,
    [DisplayName("WebCloud")] DeviceTypeWebCloud,
    [DisplayName("Xsolla")] DeviceTypeXsolla,
    [DisplayName("Switch")] DeviceTypeSwitch,
}

/// <summary>
/// Matches DeviceType from 0 to 7 and stops there, so casting DeviceTypeWeb (8) to this enum gives
/// a value with no name.
/// </summary>
public enum DeviceTypeEnum
{
    [DisplayName("iPhone")] DeviceTypeIPhone,
    [DisplayName("Android")] DeviceTypeAndroid,
    [DisplayName("Mac")] DeviceTypeMac,
    [DisplayName("iOSWidget")] DeviceiOSWidget,
    [DisplayName("Steam")] DeviceTypeSteam,
    [DisplayName("Windows")] DeviceTypeWindows,
    [DisplayName("Generic")] DeviceTypeGeneric,
    [DisplayName("AndroidWeb")] DeviceTypeAndroidWeb,
}

public enum DivisionType
{
    None, Individual, Fleet,
}

public enum DownloadType
{
    Download, Stream,
}

public enum DrawType
{
    None, Character,
}

public enum DurationType
{
    None, Permanent, Monthly, Yearly,
}
