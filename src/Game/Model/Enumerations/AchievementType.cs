/*
 * Names the fields in which achievements are earned. Values follow position from Mining at 0, so
 * order matters wherever numbers are stored.
 */
namespace Quorvane.Game;

public enum AchievementType
{
    Mining, Architect, Crew, Offence, Defence, Alliance, League, Economy, Driller, Admiral, Faction, Challenge, Rank,
    Event, SupplyDonation, SupplyLoot, StarbasesDestroyed, Tournament, Stars, Research, Commerce, Collection, AI,
    Explorer, Operator, Weapon, Login,
}
