/*
 * Gives device logins a base type of their own, adding nothing to LoginRequestApi.
 */
namespace Quorvane.Game;

public class DeviceLoginRequestApi : LoginRequestApi;
