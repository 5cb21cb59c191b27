/*
 * Offers two values, None and Guid, with None as the default.
 */
namespace Quorvane.Game;

public enum DeviceFlag
{
    None, Guid,
}
