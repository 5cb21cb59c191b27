/*
 * Names two environments, asteroid and solar, with None as the default.
 */
namespace Quorvane.Game;

public enum EnvironmentType
{
    None, Asteroid, Solar,
}
