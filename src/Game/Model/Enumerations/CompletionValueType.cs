/*
 * Says what completion is measured in: wins, hit points or nothing.
 */
namespace Quorvane.Game;

public enum CompletionValueType
{
    None, Wins, Hp,
}
