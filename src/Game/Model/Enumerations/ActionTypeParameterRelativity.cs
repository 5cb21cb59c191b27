/*
 * Says how a parameter is measured or picked; None is the default.
 */
namespace Quorvane.Game;

public enum ActionTypeParameterRelativity
{
    None, Relative, Absolute, Percentage, Highest, Lowest,
}
