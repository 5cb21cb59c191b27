/*
 * Names the ways to authenticate; an unset value means None.
 */
namespace Quorvane.Game;

public enum AuthenticationType
{
    None, Basic, JWT, SMS,
}
