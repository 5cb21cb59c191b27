/*
 * Has None as its one season type, with the value 0.
 */
namespace Quorvane.Game;

public enum SeasonType
{
    None,
}
