/*
 * Starts the game as a process of its own and times it until its first line of output. The first
 * run finds an empty folder and is only printed; the runs after it use the folder that it left
 * behind, and the fastest of them is held against the limit.
 */
using System.Diagnostics;

namespace Quorvane.Bench;

/// <summary>
/// The time from the start of the process to the home scene, its
/// server included: on an empty device, then on one that has played.
/// </summary>
internal sealed class Start : IBench
{
    private const int WarmRuns = 3;
    private const double MaxWarmStart = 3;

    public string Name => "start";
    public string Unit => "s";

    public double Run()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        try
        {
            Console.WriteLine($"cold {Open(folder):0.00} s");
            var warm = Enumerable.Range(0, WarmRuns).Min(_ => Open(folder));
            return warm < MaxWarmStart ? warm : throw new LimitException($"Too slow: {warm:0.00} s to the home scene.");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static double Open(string folder)
    {
        var start = Stopwatch.GetTimestamp();
        using var game = Process.Start(new ProcessStartInfo("dotnet",
            [Path.Combine(AppContext.BaseDirectory, "Quorvane.dll"), "--until", "MainScene", "--data", folder])
        {
            RedirectStandardOutput = true,
        })!;
        // Blocks until a line arrives, or gives null if the game ends without one. The clock is
        // read before waiting for the exit, so closing the game isn't counted.
        var line = game.StandardOutput.ReadLine();
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        game.WaitForExit();
        return line != null && game.ExitCode == 0
            ? seconds
            : throw new InvalidOperationException("The home scene didn't open.");
    }
}
