using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What advances through the player's actions: tasks, achievements, battles.</summary>
internal sealed partial class Ask
{
    public List<QVAchievement> Achievements => field ??= World.All<QVAchievement>(PlayerId);
    public List<QVTask> Tasks => field ??= World.All<QVTask>(PlayerId);

    /// <summary>
    /// The player's battles. A call has a single record of them: an older copy would undo what has ended in the
    /// meantime.
    /// </summary>
    public Sortie Sortie => field ??=
        World.Find<Sortie>(PlayerId, PlayerId) ?? new Sortie { SortieId = PlayerId };

    /// <summary>Progress of the player's fleet in its tasks, and of all players together, who are fleet 0.</summary>
    public List<AllianceTask> FleetTasks => field ??=
    [
        .. World.All<AllianceTask>(World.Shared),
        .. IsInFleet ? World.All<AllianceTask>(World.OfFleet(Player.AllianceId)) : []
    ];

    /// <summary>
    /// The tasks, achievements and season that the reply reports: those that this call has advanced or was asked for.
    /// </summary>
    public HashSet<QVObject> ToReport { get; } = [];

    /// <summary>Counts something that the player has done, for tasks that ask for it.</summary>
    public void Count(ObjectiveType what, int amount = 1) => TaskProgressions.Count(this, what, amount);
}
