using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// A player's battles: the one that was offered, the one that runs,
/// and the opponents who were on offer. Never leaves the server.
/// </summary>
internal sealed class Sortie : QVObject
{
    public int SortieId { get; set; }
    public int OfferedBattleId { get; set; }
    public int RunningBattleId { get; set; }

    /// <summary>The end of the last battle for a player who watches it, however early its result was known.</summary>
    public DateTime LastBattleEnd { get; set; }

    /// <summary>
    /// Opponents who were on offer since the last battle, and the one who fought in it: searches find others first.
    /// </summary>
    public List<int> LastOpponents { get; set; } = [];

    /// <summary>Opponents of the last battles for trophies, the most recent last.</summary>
    public List<int> Fought { get; set; } = [];

    /// <summary>The lost defence that the offered battle is to avenge.</summary>
    public int AvengedBattleId { get; set; }

    /// <summary>The ship of the map that a battle is fought against.</summary>
    public int MarkerId { get; set; }
    public int MarkerBattleId { get; set; }

    /// <summary>The star at which that ship was met. Fights that began in an older version have none.</summary>
    public int MarkerStarId { get; set; }

    /// <summary>The battle whose enemies the player has paid to see.</summary>
    public int ScannedBattleId { get; set; }

    /// <summary>The story that the player is in, and the fight that it has led to.</summary>
    public int MissionBattleId { get; set; }

    /// <summary>
    /// The last story or adventure that has ended. It isn't in any log, and stays only in case its answer was lost.
    /// </summary>
    public int EndedMissionId { get; set; }

    /// <summary>
    /// The day's attempts that had been used up when this mission began: its draws go by that, even after midnight.
    /// </summary>
    public int MissionAttempts { get; set; }

    /// <summary>The date on which a surprise was last drawn, even if chance let none come.</summary>
    public DateTime SurpriseDate { get; set; }

    /// <summary>The date on which the player last proved not to be a program.</summary>
    public DateTime QuizDate { get; set; }
    public int QuizMisses { get; set; }

    /// <summary>The question of the quiz that is open.</summary>
    public int QuestionId { get; set; }

    /// <summary>Battles that aren't in any log yet, or never will be.</summary>
    public IEnumerable<int> Unlogged =>
        new[] { OfferedBattleId, RunningBattleId, MissionBattleId, EndedMissionId }.Where(static id => id != 0);
}
