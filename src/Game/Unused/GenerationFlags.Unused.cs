/*
 * Has None as its single value, so it offers no choice.
 */
namespace Quorvane.Game;

public enum GenerationFlags
{
    None,
}
