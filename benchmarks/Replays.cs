/*
 * Fights each battle twice, first live with random orders and then again from the orders that the
 * live run logged, and reports the first difference between the two. Worker threads draw seeds
 * from a shared counter, and a seed settles the captains or made-up ships, so a reported battle
 * can be repeated. Totals are kept with Interlocked and the crew sets under a lock, and they are
 * read only after all threads have joined. Any difference or logged error makes the benchmark
 * fail.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// Battles with random orders, each as a player fights it and as the server judges it: the two must never differ. Every
/// other battle is fought by made-up ships.
/// </summary>
internal sealed class Replays : IBench
{
    private const int WatchInterval = 10;

    public string Name => "replays";
    public string Unit => "differed";

    /// <summary>
    /// Crew members of the made-up ships, those who left their room, and those who boarded. Crew that sits still tries
    /// nothing.
    /// </summary>
    private readonly HashSet<(int Battle, int Member)> crew = [], left = [], boarded = [];
    /// <summary>
    /// Errors logged in either run, and fights between made-up ships that had a winner or at least
    /// no draw. All threads raise these, hence Interlocked.
    /// </summary>
    private int failed, ended;

    public double Run()
    {
        var count = Environment.GetCommandLineArgs() is [_, _, var wanted, ..]
            ? int.Parse(wanted, CultureInfo.InvariantCulture)
            : 100;
        var (next, differ, frames) = (0, 0, 0L);
        // No more threads than battles, so none starts without a seed to take.
        var threads = Enumerable.Range(0, Math.Min(Environment.ProcessorCount, count)).Select(_ => new Thread(() =>
        {
            using var session = new BattleSession(AppFiles.Folder("content"));
            // A turn that fails in both runs isn't a difference. Each live battle warns that no server takes its
            // orders.
            Log.Current.Add(line =>
            {
                if (line.Level != LogLevel.Error) return;
                Interlocked.Increment(ref failed);
                LogListeners.ToConsole(line);
            });
            // The increment returns the new value, so seeds run from 1 to count and no two threads
            // get the same one.
            for (int seed; (seed = Interlocked.Increment(ref next)) <= count;)
            {
                var (random, names) = (new Random(seed), session.Captains.Names);
                var (attacker, defender) = (names[random.Next(names.Length)], names[random.Next(names.Length)]);
                // Both runs call this with the same seed and date, so they start from the same
                // battle. Even seeds give made-up ships, odd ones two captains.
                QVBattle Fight() => seed % 2 == 0
                    ? session.Captains.FightWild(seed, BattleSession.Date)
                    : session.Captains.Fight(attacker, defender, seed, BattleSession.Date);
                // Carries the orders from the live run to the replay, so the live run has to come
                // to its end first.
                var log = "";
                var difference = BattleComparison.FirstDifference(stepped =>
                {
                    BattleSession.RestartClock();
                    var live = new LiveRun(Fight(), seed);
                    live.Frames.Stepped = step =>
                    {
                        stepped(live.Frames, step);
                        // The comparison sees each step; the crew is looked at only on every
                        // tenth, as that takes a lock shared by all threads.
                        if (seed % 2 == 0 && step % WatchInterval == 0) Watch(live.Frames, seed);
                    };
                    var result = live.ToEnd();
                    if (seed % 2 == 0 && result.Outcome != OutcomeType.Draw) Interlocked.Increment(ref ended);
                    log = live.Commands;
                    live.Close();
                    Interlocked.Add(ref frames, result.EndFrame);
                    return result;
                }, stepped =>
                {
                    var battle = Fight();
                    // The replay gets its orders from here alone, and must have them before the
                    // run is created.
                    battle.Commands = log;
                    var run = new BattleRun(battle);
                    run.Frames.Stepped = step => stepped(run.Frames, step);
                    var result = run.ToEnd();
                    run.Close();
                    return result;
                });
                if (difference == null) continue;
                Interlocked.Increment(ref differ);
                Console.WriteLine($"{(seed % 2 == 0 ? "Made-up ships" : $"{attacker} against {defender}")}, seed {seed}: {difference}");
            }
        })).ToArray();
        foreach (var thread in threads) thread.Start();
        foreach (var thread in threads) thread.Join();
        Console.WriteLine($"{count} battles, {frames / count / BattleFrameController.FRAME_SIZE} s on average");
        // Half the count, rounded down, is the number of even seeds: 3 of 7 battles, namely 2, 4
        // and 6.
        Console.WriteLine($"On made-up ships, {left.Count} of {crew.Count} crew members left their room and {boarded.Count} boarded; {ended} of {count / 2} fights ended before time ran out.");
        return differ + failed == 0
            ? 0
            : throw new LimitException($"{differ} of {count} battles differ, and {failed} turns failed.");
    }

    /// <summary>
    /// Adds to sets keyed by battle and member, so a member seen many times counts once, and one
    /// who left and came back still counts as having left. Moves that begin and end between two
    /// looks go unseen.
    /// </summary>
    private void Watch(BattleFrameController frames, int battle)
    {
        // One lock guards all three sets, since HashSet can't take writes from several threads at
        // once.
        lock (crew)
        {
            foreach (var member in frames.attackingShipEntity.Crew.Concat(frames.defendingShipEntity.Crew))
            {
                crew.Add((battle, member.Id));
                if (member.CurrentRoom != member.OriginRoom) left.Add((battle, member.Id));
                if (member.IsOnAnotherShip) boarded.Add((battle, member.Id));
            }
        }
    }
}
