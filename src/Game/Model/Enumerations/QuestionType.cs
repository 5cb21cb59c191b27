/*
 * Classifies questions by their subject; Unknown is the default.
 */
namespace Quorvane.Game;

public enum QuestionType
{
    Unknown, Item, Character, Room, Custom,
}
