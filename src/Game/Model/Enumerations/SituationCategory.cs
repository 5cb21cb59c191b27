/*
 * Tells global situations from those of a user.
 */
namespace Quorvane.Game;

public enum SituationCategory
{
    Global, User,
}
