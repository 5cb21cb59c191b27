/*
 * Names question, quiz and admin design kinds, numbered from zero.
 */
namespace Quorvane.Game;

public enum QuestionType
{
    Unknown, Item, Character, Room, Custom,
}

/// <summary>
/// Zero is Incorrect, so an unanswered quiz has to be set to NotAnswerred explicitly.
/// </summary>
public enum QuizResult
{
    Incorrect, Correct, NotAnswerred,
}

public enum QuizType
{
    Unknown, Recaptcha,
}

public enum QVSAdminDesignType
{
    None, ItemDesign, RoomDesign, CharacterDesign,
}
