/*
 * Tells a Recaptcha quiz from an unknown one, the default.
 */
namespace Quorvane.Game;

public enum QuizType
{
    Unknown, Recaptcha,
}
