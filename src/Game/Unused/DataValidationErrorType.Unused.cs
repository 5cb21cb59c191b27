/*
 * Grades a validation finding in three levels; ERROR is 0 and so the default value.
 */
namespace Quorvane.Game;

public enum DataValidationErrorType
{
    ERROR, WARNING, SUGGESTION,
}
