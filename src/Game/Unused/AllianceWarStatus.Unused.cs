/*
 * Tells whether an alliance war still runs, or which side won.
 */
namespace Quorvane.Game;

public enum AllianceWarStatus
{
    Playing, AttackingAllianceWin, DefendingAllianceWin, Draw,
}
