/*
 * Fights a pair of captains many times and sums up the outcomes and lengths. FightAll hands each
 * pair to a thread of ParallelBattles, where Fight runs one battle per seed and puts the results
 * into a Duel. The summary needs at least one result, as the times index a list and Share divides
 * by the number of results.
 */
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The battles of one captain against another, which differ only by chance.</summary>
/// <param name="Errors">Mostly turns that failed: such battles go on, and their results mean nothing.</param>
internal sealed record Duel(XElement Attacker, XElement Defender, IReadOnlyList<BattleResult> Results, int Errors)
{
    /// <summary>
    /// Whole seconds, since the division drops the rest, in ascending order, which Median, Shortest
    /// and Longest rely on.
    /// </summary>
    private readonly List<int> seconds = [.. Results.Select(static result =>
        result.EndFrame / BattleFrameController.FRAME_SIZE).Order()];

    public string Name => $"{NameOf(Attacker)} against {NameOf(Defender)}";
    public int Won => Count(OutcomeType.AttackerWon);
    public int Lost => Count(OutcomeType.DefenderWon);
    public int Draws => Count(OutcomeType.Draw);
    /// <summary>
    /// For an even number of battles this is the later of the two middle ones: of 20, the eleventh.
    /// </summary>
    public int Median => seconds[seconds.Count / 2];
    public int Shortest => seconds[0];
    public int Longest => seconds[^1];

    /// <summary>These battles as a percentage of all.</summary>
    public int Share(int battles) => 100 * battles / Results.Count;

    public static string NameOf(XElement captain) => (string)captain.Attribute("Name")!;

    public static Duel Fight(BattleSession session, XElement attacker, XElement defender, int battles)
    {
        var (results, errors) = (new BattleResult[battles], 0);
        // Has to listen before the first battle starts, or errors from it would be missed.
        Log.Current.Add(Count);
        for (var seed = 1; seed <= battles; seed++)
        {
            var run = new BattleRun(session.Captains.Fight(attacker, defender, seed, BattleSession.Date));
            results[seed - 1] = run.ToEnd();
            run.Close();
        }
        Log.Current.Remove(Count);
        return new Duel(attacker, defender, results, errors);

        void Count(LogLine line)
        {
            if (line.Level == LogLevel.Error) errors++;
            LogListeners.ToConsole(line);
        }
    }

    public static Duel[] FightAll(IReadOnlyList<(XElement Attacker, XElement Defender)> pairs, int battles)
    {
        var duels = new Duel[pairs.Count];
        // Each index goes to one thread only, so the duels keep the order of the pairs, whichever
        // ends first.
        ParallelBattles.Run(pairs.Count, (session, at) =>
            duels[at] = Fight(session, pairs[at].Attacker, pairs[at].Defender, battles));
        return duels;
    }

    private int Count(OutcomeType outcome) => Results.Count(result => result.Outcome == outcome);
}
