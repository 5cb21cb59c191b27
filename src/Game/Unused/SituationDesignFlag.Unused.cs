/*
 * Marks what a situation affects, as bits that combine: AffectPvP with AffectPvE is 12.
 */
namespace Quorvane.Game;

[Flags]
public enum SituationDesignFlag
{
    None = 0, AffectAttackingShip = 1, AffectDefendingShip = 2, AffectPvP = 4, AffectPvE = 8, Votes = 16,
    AffectTournament = 32, AffectMissions = 64,
}
