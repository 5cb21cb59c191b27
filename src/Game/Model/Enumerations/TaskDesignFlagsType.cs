/*
 * Has None as its one value, which is 1 rather than 0.
 */
namespace Quorvane.Game;

public enum TaskDesignFlagsType
{
    None = 1,
}
