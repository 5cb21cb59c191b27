/*
 * Numbers kinds of identifier from 0 by position; an unset value reads None.
 */
namespace Quorvane.Game;

public enum IdentifierType
{
    None, IPAddress, DeviceKey, SteamId, UserId,
}
