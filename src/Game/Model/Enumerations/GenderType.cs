/*
 * Keeps an unset gender, Unknown at zero, apart from Male and Female.
 */
namespace Quorvane.Game;

public enum GenderType
{
    Unknown, Male, Female,
}
