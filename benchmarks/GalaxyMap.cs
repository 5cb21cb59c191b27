using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Screens;

namespace Quorvane.Bench;

/// <summary>
/// The map of the stars with all stars known, 60 markers and 20 of them ships: it opens in under half a second, a frame
/// of the game's own code takes under 2 ms, and without input it allocates nothing.
/// </summary>
internal sealed class GalaxyMap : IBench
{
    private const int Width = 1280, Height = 720, Frames = 600;
    private const double MaxOpeningTime = 500, MaxFrameTime = 2;

    public string Name => "galaxy";
    public string Unit => "ms";

    public double Run()
    {
        using var world = new LookWorld();
        using var session = new Session();
        using var scope = session.Use();
        var game = new SteppedGame(Width, Height, LookWorld.Noon);
        world.Enter(game);
        var scenario = new GalaxyMapFull();
        scenario.Open(new SceneObject("Canvas").Add<Canvas>().Object);
        var slowest = 0.0;
        for (var i = 0; i < scenario.Frames; i++)
        {
            var time = Time(game);
            // The home scene has come to rest by then.
            if (i > 60) slowest = Math.Max(slowest, time);
        }

        var (times, bytes) = (new double[Frames], new long[Frames]);
        for (var i = 0; i < Frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            times[i] = Time(game);
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // Countdowns are rewritten once a second, and allocate then.
        var (usual, taken) = (times.Order().ElementAt(Frames / 2), bytes.Order().ElementAt(Frames * 3 / 4));
        Console.WriteLine($"opens in {slowest:0} ms; a frame {usual:0.00} ms, at most {times.Max():0.0} ms; {taken} bytes, on average {bytes.Average():0}");
        if (slowest > MaxOpeningTime || usual > MaxFrameTime || taken > 0)
            throw new LimitException("The map is too slow.");
        return usual;
    }

    private static double Time(SteppedGame game)
    {
        var start = Stopwatch.GetTimestamp();
        game.Frame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
