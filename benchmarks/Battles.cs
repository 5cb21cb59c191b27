using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// Steps a second in a battle between the two strongest captains, with everything that they have: at least 60,000. Once
/// the battle is warm, few steps allocate: those that read something once and keep it, such as a design's details.
/// </summary>
internal sealed class Battles : IBench
{
    private const int Warm = 300, MinRate = 60_000;

    /// <summary>
    /// A server that has judged some battles runs code that was compiled for them; until then most of the time is the
    /// compiler's.
    /// </summary>
    private const int BattlesToWarmUp = 150, Measured = 30;

    /// <summary>
    /// At most one battle step in this many may allocate: reports of craft and of their shots are kept.
    /// </summary>
    private const int StepsPerAllocation = 30;

    public string Name => "battle";
    public string Unit => "steps/s";

    public double Run()
    {
        using var session = new BattleSession(AppFiles.Folder("content"));
        for (var i = 0; i < BattlesToWarmUp; i++) Fight(session, i);
        var best = 0.0;
        for (var i = 0; i < Measured; i++)
        {
            var (steps, allocating, seconds) = Fight(session, i);
            Console.WriteLine($"{steps} steps in {seconds * 1000:0} ms, {allocating} of them with allocations");
            if (steps > 500) best = Math.Max(best, steps / seconds);
            if (allocating > steps / StepsPerAllocation) throw new LimitException("Steps allocate.");
        }
        return best >= MinRate ? best : throw new LimitException($"Too slow: {best:0} steps a second.");
    }

    private static (int Steps, int Allocating, double Seconds) Fight(BattleSession session, int number)
    {
        var run = new BattleRun(session.Captains.Fight("Aluu", "Zero", 7 + number, BattleSession.Date));
        for (var i = 0; i < Warm && run.Step(); i++) { }
        var (steps, allocating, start) = (0, 0, Environment.CpuUsage.TotalTime);
        while (BattleFrameController.battleRunning)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            run.Frames.UpdateNextFrame();
            // The last step settles the battle, and may allocate.
            if (BattleFrameController.battleRunning && GC.GetAllocatedBytesForCurrentThread() != before)
                allocating++;
            steps++;
        }
        // Only this process's time counts: other programs would make battles look slow.
        var seconds = (Environment.CpuUsage.TotalTime - start).TotalSeconds;
        run.ToEnd();
        run.Close();
        return (steps, allocating, seconds);
    }
}
