using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane.Bench;

/// <summary>
/// A frame of the battle scene with two ships of the highest level, near and far, at normal and
/// triple speed: the game's own code under 6 ms, and the whole frame about as quick as the driver
/// (<see cref="PlainDrawing"/>).
/// </summary>
internal sealed class Fight : IBench
{
    private const int Width = 1280, Height = 720, Round = 100, Rounds = 12;
    private const double MaxCodeTime = 6;

    public string Name => "fight";
    public string Unit => "ms";

    public double Run()
    {
        using var window = new RaylibWindow("Quorvane", Width, Height) { TargetRate = 0 };
        using var plain = new PlainDrawing();
        using var world = new LookWorld();
        using var session = new Session();
        using var scope = session.Use();
        var game = new SteppedGame(Width, Height, LookWorld.Noon);
        world.Enter(game);
        BattleGlide.IsOn = true;
        var scenario = new BattleLargest();
        scenario.Open(new SceneObject("Canvas").Add<Canvas>().Object);
        if (!game.Until(static () => BattleFrameController.battleRunning))
            throw new InvalidOperationException("No battle begins.");

        var worst = 0.0;
        foreach (var speed in (int[])[1, 3])
        {
            BattleController.CurrentBattleFrameController!.UpdateFrameSizeModifier(speed);
            var (code, whole, same) =
                (new double[Rounds * Round], new double[Rounds * Round], new double[Rounds * Round]);
            for (var frame = 0; frame < code.Length && BattleFrameController.battleRunning; frame++)
            {
                // The camera shows each ship for half of the time.
                if (frame % (Rounds * Round / 2) == Round)
                    BattleSceneController.Instance!.view.Focus(frame < code.Length / 2
                        ? BattleSceneController.Instance.defendingShipEntity
                        : BattleSceneController.Instance.attackingShipEntity);
                var start = Stopwatch.GetTimestamp();
                game.Frame();
                code[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                window.Show(game.Picture, game.Background);
                whole[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                same[frame] = plain.Time(game.Picture);
            }
            var (own, all, quads) = (Medians(code).Last(), Medians(whole).First(), Medians(same).First());
            Console.WriteLine(
                $"{speed}x: whole frame {all:0.00} ms, the same quads with plain calls {quads:0.00} ms, own code {own:0.00} ms, at most {code[Round..].Max():0.0} ms");
            if (own > MaxCodeTime) throw new LimitException($"The game's own code takes {own:0.00} ms of a frame.");
            PlainDrawing.Judge(all, quads);
            worst = Math.Max(worst, own);
        }
        return worst;
    }

    /// <summary>
    /// The median time of each round but the first, the quickest first: each round shows another part of the battle.
    /// Other programs only make pictures slower.
    /// </summary>
    private static IEnumerable<double> Medians(double[] times) => times.Chunk(Round).Skip(1)
        .Where(static round => round[^1] > 0).Select(static round => round.Order().ElementAt(Round / 2)).Order();
}
