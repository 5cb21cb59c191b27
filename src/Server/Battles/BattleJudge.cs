using System.Collections.Concurrent;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Fights a battle again from its record, to find what really happened. Has a thread and a world of its own, so nobody waits for it but who asks.</summary>
internal sealed class BattleJudge(string content) : IDisposable
{
    /// <summary>More steps than any battle has: whoever needs them is judged as a draw.</summary>
    private const int MostSteps = 60_000;

    private readonly BlockingCollection<Action<BattleSession>> waiting = [];
    private Thread? thread;

    /// <summary>A battle that can't be fought again is a draw: nobody must be stuck in it.</summary>
    public Verdict Judge(string battle) => Do(_ =>
    {
        try
        {
            return Fight(battle);
        }
        catch (Exception e)
        {
            Log.Error($"A battle can't be judged: {e.Message}", e);
            return new Verdict(OutcomeType.Draw, 1, new Aftermath(QVObject.Deserialize<QVBattle>(battle).AttackingQVShip?.Hp ?? 0, [], [], []), 1);
        }
    });

    /// <summary>The state before a frame, as games compare it with their own.</summary>
    public string Frame(string battle, int frame, int settingsVersion) => Do(_ =>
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
        waiting.CompleteAdding();
        thread?.Join();
        waiting.Dispose();
    }

    private static Verdict Fight(string text)
    {
        var battle = QVObject.Deserialize<QVBattle>(text);
        Clock.Current.SetDate(battle.BattleDate);
        var run = new BattleRun(battle);
        try
        {
            var (attacker, defender) = (run.Frames.attackingShipEntity, run.Frames.defendingShipEntity);
            var before = Aftermath.Stocks(attacker.QVShip);
            for (var steps = 0; steps < MostSteps && run.Step(); steps++) { }
            var result = run.Result;
            return new Verdict(result.Outcome, result.EndFrame, Aftermath.Of(attacker, before, result.Outcome == OutcomeType.AttackerWon ? battle.AttackerWinXPResult : 0),
                Math.Clamp(defender.Hp / defender.MaxHp, 0, 1));
        }
        finally
        {
            run.Close();
        }
    }

    private T Do<T>(Func<BattleSession, T> work)
    {
        lock (waiting)
        {
            if (thread == null)
            {
                thread = new Thread(Work) { IsBackground = true, Name = "Battles" };
                thread.Start();
            }
        }
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(session =>
        {
            try
            {
                done.SetResult(work(session));
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        return done.Task.GetAwaiter().GetResult();
    }

    private void Work()
    {
        using var session = new BattleSession(content);
        foreach (var work in waiting.GetConsumingEnumerable()) work(session);
    }
}
