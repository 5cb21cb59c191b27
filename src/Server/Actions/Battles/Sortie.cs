using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What a player is about: the battle that was offered, the one that runs, and whom the last search found. Never leaves the server.</summary>
internal sealed class Sortie : QVObject
{
    public int SortieId { get; set; }
    public int OfferedBattleId { get; set; }
    public int RunningBattleId { get; set; }
    public int LastOpponentId { get; set; }

    /// <summary>The lost defence that the offered battle is to avenge.</summary>
    public int AvengedBattleId { get; set; }

    /// <summary>Its enemies have been paid to be seen.</summary>
    public int ScannedBattleId { get; set; }

    public static Sortie Of(Ask ask) => ask.World.Find<Sortie>(ask.PlayerId, ask.PlayerId) ?? new Sortie { SortieId = ask.PlayerId };
}
