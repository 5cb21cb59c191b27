/*
 * Names kinds of report, numbered from 0 by order, so inserting one shifts those after it.
 */
namespace Quorvane.Game;

public enum ReportType
{
    None, TopSpenders, Trophy, LastLoginDate, Admin, Everyone,
}
