/*
 * Says what a collection consists of: characters, items or nothing.
 */
namespace Quorvane.Game;

public enum CollectionType
{
    None, Character, Item,
}
