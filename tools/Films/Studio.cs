using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane.Films;

/// <summary>Opens a shot's scenario, hides what belongs in a game but not in a film, and moves the camera.</summary>
internal sealed class Studio(RaylibWindow window, LookWorld world)
{
    public const int Width = 640, Height = 360, Rate = 30;

    /// <summary>Frames of the game for a picture of the film.</summary>
    private const int Steps = 2;

    /// <param name="hear">Gets what is heard with the next picture.</param>
    /// <param name="look">Sees each picture's number within the shot.</param>
    public IEnumerable<byte[]> Take(Shot shot, Action<Func<int, IEnumerable<Film.Sound>>> hear,
        Action<int, SteppedGame> look)
    {
        using var session = new Session();
        using var scope = session.Use();
        var ear = new Ear();
        SoundPlayer.Current.Device = ear;
        var game = new SteppedGame(Width, Height, LookWorld.Noon);
        // A film shows what a player sees.
        BattleGlide.IsOn = true;
        world.Enter(game);
        FeatureManager.animateGrid = false;
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        shot.Scene.Open(canvas.Object);
        game.Pass(shot.Before);
        ear.Take(0);
        int count = (int)Math.Round(shot.Seconds * Rate);
        for (int at = 0; at < count; at++)
        {
            for (int i = 0; i < Steps * shot.Speed; i++)
            {
                Clear();
                Lead(shot.View((float)at / count));
                game.Frame();
            }
            hear(ear.Take);
            look(at, game);
            yield return Pixels(game);
        }
        window.FreeTextures();
    }

    private byte[] Pixels(SteppedGame game)
    {
        var picture = new byte[Width * Height * 3];
        int at = 0;
        foreach (var pixel in window.ReadPixels(game.Picture, game.Background, Width, Height))
            (picture[at++], picture[at++], picture[at++]) = (pixel.R, pixel.G, pixel.B);
        return picture;
    }

    /// <summary>Hides the display, all words, and the marks for players.</summary>
    private static void Clear()
    {
        IEnumerable<SceneObject> Of<T>(Func<T, SceneObject> part)
            where T : Component => World.Current.FindAll<T>().Select(part);
        SceneObject[] hidden =
        [
            .. World.Current.FindAll<Canvas>()
                .Where(static canvas => canvas.SortingLayer == SortingLayer.UI && canvas.Object.Name != Shots.Title)
                .Select(static canvas => canvas.Object),
            .. Of<Label>(static label => label.Object), .. Of<TargetMarks>(static marks => marks.Object),
            .. Of<HomeGuests>(static guests => guests.dropShip),
            .. Of<RoomFrame>(static frame => frame.frameBanner),
            .. Of<RoomFrame>(static frame => frame.targetingOverlay.Object),
            .. Of<RoomFrame>(static frame => frame.targetingCross),
            .. Of<GalaxyShipEntity>(static ship => ship.notification),
            .. Of<GalaxyMarkerEntity>(static marker => marker.Object),
        ];
        foreach (var thing in hidden) thing.GetOrAdd<OpacityGroup>().Alpha = 0;
    }

    /// <summary>Moves the camera by whole pixels, so that most of a picture was in the one before.</summary>
    private static void Lead((Vector2 Eye, float Scale)? view)
    {
        if (view is not var (eye, scale)
                || World.Current.FindAll<SpaceCamera>().Find(static one => one.Object.ActiveInScene) is not { } hand)
            return;
        hand.Enabled = false;
        float depth = Height / 2f / MathF.Tan(hand.focusCamera.FieldOfView * MathF.PI / 360) / scale;
        hand.focusCamera.Object.Position =
            new Vector3(MathF.Round(eye.X * scale) / scale, MathF.Round(eye.Y * scale) / scale, -depth);
    }
}
