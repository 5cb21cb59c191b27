/*
 * Names the curves of a progression; Linear is the default.
 */
namespace Quorvane.Game;

public enum ProgressionType
{
    Linear, EaseIn, EaseOut,
}
