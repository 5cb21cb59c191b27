using Quorvane.Checks;
using Quorvane.Engine;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// Plays every adventure of the world a thousand times. Reports how often it is won and how long it takes.
/// </summary>
internal sealed class Adventures : IBench
{
    private const int Runs = 1000;

    public string Name => "adventures";
    public string Unit => "missed";
    public double Limit => 0;

    public double Run()
    {
        using var world = new BattleSession(AppFiles.Folder("content"));
        var misses = 0;
        foreach (var step in MissionAims.Adventures)
        {
            foreach (var isBasic in (bool[])[true, false])
            {
                var (won, seconds) = MissionAims.Play(world, step, isBasic, Runs);
                var isGood = won >= MissionAims.MinWon
                    && seconds is >= MissionAims.MinSeconds and <= MissionAims.MaxSeconds;
                if (!isGood) misses++;
                Console.WriteLine($"{(isGood ? " " : "!")} {step.MissionEventId,5} {step.Title,-20} {(isBasic ? "strikes" : "abilities"),-9} {won,5:0%} won, {seconds,4:0} s");
            }
        }
        return misses;
    }
}
