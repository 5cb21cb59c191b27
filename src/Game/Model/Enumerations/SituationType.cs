/*
 * Classifies situations as environmental or a user's; None is the default.
 */
namespace Quorvane.Game;

public enum SituationType
{
    None, Environmental, User,
}
