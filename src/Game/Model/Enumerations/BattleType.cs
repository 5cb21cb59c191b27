/*
 * Names the kinds of battle; an unset value reads as Unknown.
 */
namespace Quorvane.Game;

public enum BattleType
{
    Unknown, PVP, PVPRevenge, PVPLocked, Mission, Alliance, Friendly, Raid, PVE, Engagement,
}
