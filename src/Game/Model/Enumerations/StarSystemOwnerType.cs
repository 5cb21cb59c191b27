/*
 * Tells who owns a star system: nobody, a user or an alliance.
 */
namespace Quorvane.Game;

public enum StarSystemOwnerType
{
    None, User, Alliance,
}
