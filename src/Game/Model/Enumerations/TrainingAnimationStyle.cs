/*
 * Lists the animations for training; Jumping is 0 and so the default.
 */
namespace Quorvane.Game;

public enum TrainingAnimationStyle
{
    Jumping, Weightlifting, Running, Reading, Pushup, Punching, Meditation,
}
