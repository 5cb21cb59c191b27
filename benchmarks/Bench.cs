using System.Globalization;

namespace Quorvane.Bench;

/// <summary>A measurement, found by its name. Adding one is one new class.</summary>
internal interface IBench
{
    string Name { get; }
    string Unit { get; }

    /// <summary>The figure, smaller or larger is better as the unit says; throws when a limit is broken.</summary>
    double Run();
}

internal static class Program
{
    private static int Main(string[] arguments)
    {
        var all = typeof(Program).Assembly.GetTypes().Where(t => t.IsAssignableTo(typeof(IBench)) && !t.IsInterface)
            .Select(t => (IBench)Activator.CreateInstance(t)!).OrderBy(b => b.Name, StringComparer.Ordinal).ToArray();
        if (arguments is not [var name, ..] || Array.Find(all, b => b.Name == name) is not { } bench)
        {
            Console.WriteLine("Benchmarks: " + string.Join(", ", all.Select(b => b.Name)));
            return arguments.Length == 0 ? 0 : 1;
        }
        var value = bench.Run();
        Console.WriteLine($"{bench.Name} {value.ToString("0.###", CultureInfo.InvariantCulture)} {bench.Unit}");
        return 0;
    }

    /// <summary>The best of some runs, in milliseconds: what the machine does beside it only makes a run slower.</summary>
    public static double Best(int runs, Action action)
    {
        var best = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            action();
            best = Math.Min(best, System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return best;
    }
}
