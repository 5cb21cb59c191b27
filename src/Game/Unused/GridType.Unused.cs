/*
 * Numbers its three values from 0, so an unset field reads None.
 */
namespace Quorvane.Game;

public enum GridType
{
    None, Normal, Resource,
}
