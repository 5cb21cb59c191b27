using System.Diagnostics;
using System.Globalization;

namespace Quorvane.Bench;

/// <summary>A measurement, found by its name. Adding one is one new class.</summary>
internal interface IBench
{
    string Name { get; }
    string Unit { get; }

    /// <summary>
    /// A larger figure breaks the limit. A measurement of several
    /// figures throws a <see cref="LimitException"/> instead.
    /// </summary>
    double Limit => double.MaxValue;

    /// <summary>The figure; its unit says whether smaller or larger is better.</summary>
    double Run();
}

/// <summary>A figure of a measurement breaks its limit; the message says which.</summary>
internal sealed class LimitException(string message) : Exception(message);

internal static class Program
{
    private static int Main(string[] arguments)
    {
        var all = typeof(Program).Assembly.GetTypes().Where(t => t.IsAssignableTo(typeof(IBench)) && !t.IsInterface)
            .Select(t => (IBench)Activator.CreateInstance(t)!).OrderBy(b => b.Name, StringComparer.Ordinal).ToArray();
        if (arguments is ["all", ..]) return RunAll(all);
        if (arguments is not [var name, ..] || Array.Find(all, b => b.Name == name) is not { } bench)
        {
            if (arguments.Length > 0) Console.WriteLine($"There is no benchmark \"{arguments[0]}\".");
            Console.WriteLine("Benchmarks: " + string.Join(", ", all.Select(b => b.Name)));
            return arguments.Length == 0 ? 0 : 1;
        }
        try
        {
            var value = bench.Run();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{bench.Name} {value:0.###} {bench.Unit}"));
            if (value <= bench.Limit) return 0;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{bench.Name} breaks its limit: {value:0.###} {bench.Unit}, at most {bench.Limit}."));
        }
        catch (LimitException e)
        {
            Console.WriteLine($"{bench.Name} breaks its limit: {e.Message}");
        }
        return 1;
    }

    /// <summary>
    /// Runs each measurement in a process of its own, so that
    /// none warms up another; 1 when one of them broke its limit.
    /// </summary>
    private static int RunAll(IBench[] all)
    {
        var broken = new List<string>();
        foreach (var bench in all)
        {
            using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [
                typeof(Program).Assembly.Location, bench.Name
            ])
            { RedirectStandardOutput = true, RedirectStandardError = true })!;
            var errors = process.StandardError.ReadToEndAsync();
            var last = process.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^1];
            process.WaitForExit();
            if (process.ExitCode != 0)
            {
                broken.Add(bench.Name);
                var crash = errors.Result.Split('\n')
                    .FirstOrDefault(static line => line.StartsWith("Unhandled", StringComparison.Ordinal));
                if (crash != null) last = $"{bench.Name} crashed: {crash}";
            }
            Console.WriteLine(last);
        }
        Console.WriteLine(
            broken.Count == 0
                ? "All are within their limits."
                : "Limits broken by: " + string.Join(", ", broken));
        return broken.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// The best of some runs, in milliseconds: whatever else the machine does only makes a run slower.
    /// </summary>
    public static double Best(int runs, Action action)
    {
        var best = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return best;
    }
}
