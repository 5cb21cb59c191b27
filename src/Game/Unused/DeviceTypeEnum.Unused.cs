/*
 * Lists kinds of device, each with a display name. Values count up from 0 in this order, so a
 * member put in between would renumber those after it.
 */
namespace Quorvane.Game;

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
