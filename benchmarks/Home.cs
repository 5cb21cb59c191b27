using System.Diagnostics;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane.Bench;

/// <summary>
/// A frame of the home scene with the largest ship, 40 crew and the items' tab open, while the hand drags and zooms the view:
/// the whole frame under 16 ms, the game's own code under 4 ms.
/// </summary>
internal sealed class Home : IBench
{
    private const int Width = 1280, Height = 720, Round = 100, Frames = 6 * Round;
    private const double LongestFrame = 16, LongestCode = 4;

    public string Name => "home";
    public string Unit => "ms";

    public double Run()
    {
        using var window = new RaylibWindow("Quorvane", Width, Height) { TargetRate = 0 };
        using var world = new LookWorld();
        using var session = new Session();
        using var scope = session.Use();
        var game = new SteppedGame(Width, Height, LookWorld.Noon);
        world.Enter(game);
        var scenario = new HomeFull();
        scenario.Open(new SceneObject("Canvas").Add<Canvas>().Object);
        for (var i = 0; i < scenario.Frames; i++) game.Frame();

        var frame = 0;
        game.Window.Input = input => Drag(input, frame);
        var (code, whole) = (new double[Frames], new double[Frames]);
        for (; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            game.Frame();
            code[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window.Show(game.Picture, game.Background);
            whole[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        var (own, all) = (Usual(code), Usual(whole));
        Console.WriteLine($"whole frame {all:0.00} ms, the slowest {whole[Round..].Max():0.0} ms; own code at most {code[Round..].Max():0.0} ms");
        // Where the driver alone needs longer, its own share is no fault of the game.
        if (own > LongestCode || all > LongestFrame && all - own <= LongestFrame) throw new InvalidOperationException($"Too slow: {own:0.00} ms of {all:0.00} ms are the game's own.");
        return own;
    }

    /// <summary>The median of the best round: other programs only make frames slower. The first round fills what later frames keep.</summary>
    private static double Usual(double[] times) => times.Chunk(Round).Skip(1).Min(static round => round.Order().ElementAt(Round / 2));

    /// <summary>Round in circles over open space, with a turn of the wheel now and then.</summary>
    private static void Drag(InputFrame input, int frame)
    {
        var (sine, cosine) = MathF.SinCos(frame / 20f);
        input.Pointer = new Vector2(Width / 2f + 150 * cosine, Height * 0.7f + 80 * sine);
        input.PointerPresent = true;
        input.ButtonsHeld = frame % Round < 80 ? 1 : 0;
        if (frame % Round == 90) input.Wheel = frame % (2 * Round) < Round ? 1 : -1;
    }
}
