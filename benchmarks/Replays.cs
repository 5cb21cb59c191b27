using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// Battles with any orders, each as a player fights it and as the server judges it: none may differ. Every other one is fought by
/// ships that were made up.
/// </summary>
internal sealed class Replays : IBench
{
    public string Name => "replays";
    public string Unit => "differ";

    public double Run()
    {
        var count = Environment.GetCommandLineArgs() is [_, _, var wanted, ..] ? int.Parse(wanted, CultureInfo.InvariantCulture) : 100;
        var (next, differ, frames) = (0, 0, 0L);
        var threads = Enumerable.Range(0, Math.Min(Environment.ProcessorCount, count)).Select(_ => new Thread(() =>
        {
            using var session = new BattleSession(AppFiles.Folder("content"));
            // Each live battle warns that no server takes its orders.
            Log.Current.Add(static line =>
            {
                if (line.Level == LogLevel.Error) LogListeners.ToConsole(line);
            });
            for (int seed; (seed = Interlocked.Increment(ref next)) <= count;)
            {
                var (random, names) = (new Random(seed), session.Captains.Names);
                var (attacker, defender) = (names[random.Next(names.Length)], names[random.Next(names.Length)]);
                QVBattle Fight() => seed % 2 == 0 ? session.Captains.FightWild(seed, BattleSession.Date) : session.Captains.Fight(attacker, defender, seed, BattleSession.Date);
                var log = "";
                var difference = BattleComparison.FirstDifference(stepped =>
                {
                    var live = new LiveRun(Fight(), seed);
                    live.Frames.Stepped = step => stepped(live.Frames, step);
                    var result = live.ToEnd();
                    log = live.Commands;
                    live.Close();
                    Interlocked.Add(ref frames, result.EndFrame);
                    return result;
                }, stepped =>
                {
                    var battle = Fight();
                    battle.Commands = log;
                    var run = new BattleRun(battle);
                    run.Frames.Stepped = step => stepped(run.Frames, step);
                    var result = run.ToEnd();
                    run.Close();
                    return result;
                });
                if (difference == null) continue;
                Interlocked.Increment(ref differ);
                Console.WriteLine($"{(seed % 2 == 0 ? "Ships that were made up" : $"{attacker} against {defender}")}, seed {seed}: {difference}");
            }
        })).ToArray();
        foreach (var thread in threads) thread.Start();
        foreach (var thread in threads) thread.Join();
        Console.WriteLine($"{count} battles, {frames / count / 40} s on average");
        return differ == 0 ? 0 : throw new InvalidOperationException($"{differ} of {count} battles differ.");
    }
}
