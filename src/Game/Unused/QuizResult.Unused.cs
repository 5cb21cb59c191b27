/*
 * Names three outcomes of a quiz; Incorrect is 0 and so the default.
 */
namespace Quorvane.Game;

public enum QuizResult
{
    Incorrect, Correct, NotAnswerred,
}
