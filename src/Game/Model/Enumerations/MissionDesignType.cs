/*
 * Classifies mission designs; None is the default.
 */
namespace Quorvane.Game;

public enum MissionDesignType
{
    None, Single, Surprise, Instant, Exploration, Hybrid,
}
