/*
 * Says whether a participant is in battle, eliminated or neither.
 */
namespace Quorvane.Game;

public enum EngagementGroupUserState
{
    None, InBattle, Eliminated,
}
