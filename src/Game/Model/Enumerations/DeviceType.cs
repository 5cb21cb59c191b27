/*
 * Names the devices and platforms that a client reports. The label drops the prefix of the
 * member's name, so code must not mix the two texts; the default is DeviceTypeIPhone.
 */
namespace Quorvane.Game;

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
