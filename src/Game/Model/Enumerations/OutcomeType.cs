/*
 * Lists the states and results of a battle; three carry display names with spaces.
 */
namespace Quorvane.Game;

public enum OutcomeType
{
    Playing,
    [DisplayName("Attacker Won")] AttackerWon,
    [DisplayName("Defender Won")] DefenderWon,
    [DisplayName("Attacker Retreated")] AttackerRetreated,
    Draw, Waiting, Processing, WaitingForResultToFinalse, Reviewing,
}
