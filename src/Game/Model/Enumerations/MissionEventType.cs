/*
 * Classifies mission events; Battle is 0 and so the default.
 */
namespace Quorvane.Game;

public enum MissionEventType
{
    Battle, Adventure, Story, Votes,
}
