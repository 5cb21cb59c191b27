using System.Diagnostics;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Screens.Tests;
using Quorvane.Window;

namespace Quorvane.Bench;

/// <summary>
/// A frame of the home scene with the largest ship, 40 crew and the items' tab open, while the hand drags and zooms the
/// view: the game's own code under 4 ms, and the whole frame about as quick as the driver (<see cref="PlainDrawing"/>).
/// After fifty visits to the map and fifty battles nothing of them is left in memory.
/// </summary>
internal sealed class Home : IBench
{
    private const int Width = 1280, Height = 720, Round = 100, Frames = 6 * Round;
    private const double MaxCodeTime = 4, MaxLeaked = 8;

    public string Name => "home";
    public string Unit => "ms";

    public double Run()
    {
        if (LeakedMegabytes() is > MaxLeaked and var left) throw new LimitException($"{left:0.0} MB stay in memory.");
        return MeasureFrame();
    }

    /// <summary>
    /// Megabytes that are still held after fifty rounds, and weren't after ten: by then everything that is kept on
    /// purpose is there.
    /// </summary>
    private static double LeakedMegabytes()
    {
        const int rounds = 50, firstRounds = 10;
        using var home = new HomeGame();
        home.SkipComparison();
        var before = 0L;
        for (var round = 1; round <= rounds; round++)
        {
            home.Click("Galaxy");
            home.Game.Frames(100);
            PracticeBattle.Begin("Pim");
            home.Until(static () => Scenes.Current.ActiveName == "BattleScene" && BattleFrameController.battleRunning,
                0.05);
            home.Game.Frames(100);
            Scenes.Current.Load("MainScene");
            home.Until(static () => Scenes.Current.ActiveName == "MainScene");
            home.ArriveAtHome();
            if (round % firstRounds > 0) continue;
            var held = GC.GetTotalMemory(forceFullCollection: true);
            if (before == 0) before = held;
            Console.WriteLine($"{held / 1e6:0.0} MB after {round} rounds");
            if (round == rounds) return (held - before) / 1e6;
        }
        return 0;
    }

    private static double MeasureFrame()
    {
        using var window = new RaylibWindow("Quorvane", Width, Height) { TargetRate = 0 };
        using var plain = new PlainDrawing();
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
        var (code, whole, same) = (new double[Frames], new double[Frames], new double[Frames]);
        for (; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            game.Frame();
            code[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window.Show(game.Picture, game.Background);
            whole[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            same[frame] = plain.Time(game.Picture);
        }

        var (own, all, quads) = (Usual(code), Usual(whole), Usual(same));
        Console.WriteLine($"whole frame {all:0.00} ms, the same quads with plain calls {quads:0.00} ms, the slowest {whole[Round..].Max():0.0} ms; own code at most {code[Round..].Max():0.0} ms");
        if (own > MaxCodeTime) throw new LimitException($"The game's own code takes {own:0.00} ms of a frame.");
        PlainDrawing.Judge(all, quads);
        return own;
    }

    /// <summary>
    /// The median of the best round: other programs only make
    /// frames slower. The first round fills what later frames keep.
    /// </summary>
    private static double Usual(double[] times) =>
        times.Chunk(Round).Skip(1).Min(static round => round.Order().ElementAt(Round / 2));

    /// <summary>Drags the view round in circles over open space, with a turn of the wheel now and then.</summary>
    private static void Drag(InputFrame input, int frame)
    {
        var (sine, cosine) = MathF.SinCos(frame / 20f);
        input.Pointer = new Vector2(Width / 2f + 150 * cosine, Height * 0.7f + 80 * sine);
        input.PointerPresent = true;
        input.ButtonsHeld = frame % Round < 80 ? 1 : 0;
        if (frame % Round == 90) input.Wheel = frame % (2 * Round) < Round ? 1 : -1;
    }
}
