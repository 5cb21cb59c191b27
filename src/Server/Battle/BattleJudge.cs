using System.Collections.Concurrent;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Fights battles again from their records, to find out what really happened. Each of its threads has a world of its
/// own, so only the call that needs the result waits for it.
/// </summary>
/// <param name="log">Hears what goes wrong: the threads' own sessions only write to the console.</param>
internal sealed class BattleJudge(string content, Action<LogLine>? log = null) : IDisposable
{
    /// <summary>More steps than any battle has: one that needs them is judged as a draw.</summary>
    private const int MaxSteps = 60_000;

    /// <summary>
    /// The most battles at a time. With more, the world's own thread can't keep up with what they bring, and everybody
    /// waits.
    /// </summary>
    public static readonly int MaxAtOnce = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);

    private readonly BlockingCollection<(Action Work, Action<Exception> Fail)> waiting = [];
    private readonly List<Thread> threads = [];

    /// <summary>Requested battles that aren't finished yet.</summary>
    private int open;

    /// <summary>
    /// Judges a battle. Orders that break it don't count. A battle that still can't be fought again is a draw: no
    /// player may get stuck in it.
    /// </summary>
    public Verdict Judge(string battle) => Do(() => Try(battle, withOrders: true) ?? Try(battle, withOrders: false)
        ?? new Verdict(OutcomeType.Draw, EndFrame: 1,
            new Aftermath(QVObject.Deserialize<QVBattle>(battle).AttackingQVShip?.Hp ?? 0, ItemsUsed: [],
                ChargesUsed: [], CrewXp: [], ModulesLost: []),
            EnemyHull: 1, Orders: ""));

    /// <summary>The state before a frame, as games compare it with their own.</summary>
    public string Frame(string battle, int frame, int settingsVersion) => Do(() =>
    {
        var run = new BattleRun(QVObject.Deserialize<QVBattle>(battle));
        try
        {
            while (run.Frames.currentFrame < frame && run.Step()) { }
            return FrameText.Of(run.Frames, settingsVersion).ToString();
        }
        finally
        {
            run.Close();
        }
    });

    public void Dispose()
    {
        lock (threads) waiting.CompleteAdding();
        foreach (var thread in threads) thread.Join();
        waiting.Dispose();
    }

    private static Verdict? Try(string battle, bool withOrders)
    {
        try
        {
            return Fight(battle, withOrders);
        }
        catch (Exception e)
        {
            Log.Error($"A battle can't be judged {(withOrders ? "with" : "without")} its orders: {e.Message}", e);
            return null;
        }
    }

    private static Verdict Fight(string text, bool withOrders)
    {
        var battle = QVObject.Deserialize<QVBattle>(text);
        // Crew members look here for the battle's date when they are made, to know whether they have hatched.
        BattleManager.Instance.currentBattle = battle;
        battle.Commands = withOrders ? Orders.Of(battle) : "";
        Clock.Current.SetDate(battle.BattleDate);
        var run = new BattleRun(battle);
        try
        {
            var attacker = run.Frames.attackingShipEntity;
            var defender = run.Frames.defendingShipEntity;
            var before = Stocks.Of(attacker.QVShip);
            for (var steps = 0; steps < MaxSteps && run.Step(); steps++) { }
            var result = BattleResult.Reported;
            var left = Math.Clamp(defender.Hp / defender.MaxHp, 0, 1);
            if (battle.LeagueType == LeagueType.Legendary)
            {
                // The judge runs a replay, for which a legendary battle brings nothing. Its first run did count.
                battle.isReplay = false;
                battle.OutcomeType = result.Outcome;
                battle.InitializeLegendaryResult(left);
            }
            var xp = result.Outcome == OutcomeType.AttackerWon
                ? QVBattle.WithBonus(battle.AttackerWinXPResult, league: 0,
                    battle.AttackingQvUser?.VipExpiryDate > battle.BattleDate)
                : 0;
            return new Verdict(result.Outcome, result.EndFrame, Aftermath.Of(attacker, before, xp), left,
                battle.Commands, BattleManager.Instance.currentBattleReport);
        }
        finally
        {
            run.Close();
        }
    }

    private T Do<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (threads)
        {
            // A late call while the server is shutting down fails here, before it starts a thread that would find no
            // queue.
            waiting.Add((() => done.SetResult(work()), done.SetException));
            if (Interlocked.Increment(ref open) > threads.Count && threads.Count < MaxAtOnce)
            {
                var thread = new Thread(Work) { IsBackground = true, Name = "Battles" };
                threads.Add(thread);
                thread.Start();
            }
        }
        try
        {
            return done.Task.GetAwaiter().GetResult();
        }
        finally
        {
            Interlocked.Decrement(ref open);
        }
    }

    private BattleSession Open()
    {
        var session = new BattleSession(content);
        if (log != null)
            Log.Current.Add(line =>
            {
                if (line.Level != LogLevel.Info) log(line);
            });
        return session;
    }

    private void Work()
    {
        BattleSession? session = null;
        foreach (var (work, fail) in waiting.GetConsumingEnumerable())
        {
            try
            {
                // On a full disk, or in the middle of an update, none can be made. Then only this call fails.
                session ??= Open();
                work();
            }
            catch (Exception e)
            {
                fail(e);
            }
        }
        session?.Dispose();
    }
}
