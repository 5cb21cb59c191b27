using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Bench;

/// <summary>
/// The loudness of the game, heard without a loudspeaker: at home, in a small battle, in large ones and in a hurried
/// one. None may ask for more than a loudspeaker can play, except for single samples, and none may be much louder or
/// softer than home.
/// </summary>
internal sealed class Sound : IBench
{
    private const double MaxSceneTime = 90, MaxStep = 5;

    public string Name => "sound";
    public string Unit => "samples too loud";
    public double Limit => 10;

    public double Run()
    {
        using var world = new LookWorld();
        var home = Hear("home", world, new HomeFull(), speed: 0);
        var clipped = 0;
        (string Name, Scenario Scene, int Speed)[] battles =
            [("small battle", new BattleSecondShip(), 1), ("large battle", new BattleFar(),
                1), ("largest battle", new BattleLargest(), 1), ("largest at 3x", new BattleLargest(), 3)];
        foreach (var (name, scene, speed) in battles)
        {
            var battle = Hear(name, world, scene, speed);
            // A battle at three times the speed has three times the sounds, and may be as much louder.
            var step = Math.Abs(battle.Loudness - home.Loudness) - 10 * Math.Log10(speed);
            if (step > MaxStep)
                throw new LimitException($"Players who come from home to the {name} reach for the volume control.");
            clipped = Math.Max(clipped, battle.ClippedSamples);
        }
        return clipped;
    }

    /// <param name="speed">The battle's speed; 0 if there is none.</param>
    private static Mix Hear(string name, LookWorld world, Scenario scenario, int speed)
    {
        using var session = new Session();
        using var scope = session.Use();
        var ear = new Ear();
        SoundPlayer.Current.Device = ear;
        var game = new SteppedGame(1280, 720, LookWorld.Noon);
        world.Enter(game);
        scenario.Open(new SceneObject("Canvas").Add<Canvas>().Object);
        if (speed > 0)
        {
            if (!game.Until(static () => BattleFrameController.battleRunning))
                throw new InvalidOperationException("No battle begins.");
            BattleController.CurrentBattleFrameController!.UpdateFrameSizeModifier(speed);
        }
        var start = Clock.Current.RealNow;
        while (Clock.Current.RealNow < start + MaxSceneTime && (speed == 0 || BattleFrameController.battleRunning))
            game.Frame();
        var mix = ear.Mix(start, Clock.Current.RealNow);
        Console.WriteLine($"{name}: {mix.Loudness:0.0} LUFS, peaks at {mix.Peak:0.00} of what a loudspeaker can play, {mix.ClippedSamples} samples above that, in {Clock.Current.RealNow - start:0} s");
        return mix;
    }
}
