/*
 * Has one value, 1, so the default 0 has no name.
 */
namespace Quorvane.Game;

public enum UpdateUserType
{
    UPDATE_HEART_BEAT_DATE = 1,
}
