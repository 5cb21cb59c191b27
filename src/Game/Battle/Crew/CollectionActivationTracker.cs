namespace Quorvane.Game;

/// <summary>
/// How often each event has happened since the collection's ability last answered it. A kill counts for the crew member
/// that was defeated, not for the winner.
/// </summary>
[StepState]
public sealed class CollectionActivationTracker
{
    public int teleports, enemyEncounters, moduleTriggers, roomChanges, roomDestruction, stepsWalked, allyDeaths,
        enemyDeaths;
    public int kills, enemyAbilitiesUsed, friendlyAbilitiesUsed, crewAttacks, roomAttacks, crewIdles, crewRepairs,
        crewActions;
}
