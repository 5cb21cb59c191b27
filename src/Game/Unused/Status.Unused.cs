/*
 * Tells alive from destroyed; Alive is 0 and so the default.
 */
namespace Quorvane.Game;

public enum Status
{
    Alive, Destroyed,
}
