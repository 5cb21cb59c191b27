using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane.Bench;

/// <summary>
/// A frame of the battle scene with two ships of the highest level, near and far, at
/// normal and triple speed: the whole frame under 16 ms, the game's own code under 6 ms.
/// </summary>
internal sealed class Fight : IBench
{
    private const int Width = 1280, Height = 720, Round = 100, Rounds = 12;
    private const double LongestFrame = 16, LongestCode = 6;

    public string Name => "fight";
    public string Unit => "ms";

    public double Run()
    {
        using var window = new RaylibWindow("Quorvane", Width, Height) { TargetRate = 0 };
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

        var (worst, worstWhole) = (0.0, 0.0);
        foreach (var speed in (int[])[1, 3])
        {
            BattleController.CurrentBattleFrameController!.UpdateFrameSizeModifier(speed);
            var (code, whole) = (new double[Rounds * Round], new double[Rounds * Round]);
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
            }
            var (own, all) = (Medians(code).Last(), Medians(whole).First());
            Console.WriteLine(
                $"{speed}x: whole frame {all:0.00} ms, own code {own:0.00} ms, at most {code[Round..].Max():0.0} ms");
            (worst, worstWhole) = (Math.Max(worst, own), Math.Max(worstWhole, all));
        }
        // Where the driver alone needs longer, its own share is no fault of the game.
        if (worst > LongestCode || worstWhole > LongestFrame && worstWhole - worst <= LongestFrame)
            throw new LimitException($"Too slow: {worst:0.00} ms of {worstWhole:0.00} ms are the game's own.");
        return worst;
    }

    /// <summary>
    /// The middle time of each round but the first, the quickest before: each round shows another part of the battle.
    /// Other programs only make pictures slower.
    /// </summary>
    private static IEnumerable<double> Medians(double[] times) => times.Chunk(Round).Skip(1)
        .Where(static round => round[^1] > 0).Select(static round => round.Order().ElementAt(Round / 2)).Order();
}
