/*
 * Tells whether a collection is hidden; None is the default value.
 */
namespace Quorvane.Game;

public enum CollectionDesignFlag
{
    None, Hidden,
}
