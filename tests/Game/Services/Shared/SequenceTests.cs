/*
 * Drives SharedManager's timed effects with a simulated game, and checks its screen positions and
 * component copying. Frames(n, 0.1) lets n tenths of a second pass, so a test starts an effect,
 * steps part of the way, looks at the state in between, then steps past the end. Queued steps
 * share one queue, through which a finished step hands over to the next. The game, the object and
 * its image are created anew for each test.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class SequenceTests : IDisposable
{
    private readonly TestGame game = new(1920, 1080);
    private readonly SceneObject thing = new("Thing");
    private readonly Image image;

    /// <summary>
    /// A field initialiser cannot refer to another instance field, so the image is added here.
    /// </summary>
    public SequenceTests() => image = thing.Add<Image>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Steps_follow_one_another()
    {
        var (queue, done) = (new Queue<Action>(), false);
        var gone = new SceneObject("Gone");
        gone.Destroy();
        // The faded object is already destroyed, and its step must neither block the queue nor use
        // up its second. Move, fade and scale at full length would take 3 seconds, but done is
        // expected after 2.5.
        SharedManager.CompileAndRunActions("Show", queue,
            () => SharedManager.MoveByAction(queue, thing, new(10, 0, 0), 1),
            () => SharedManager.DoFadeSprite(gone, 1, 1, actionQueue: queue),
            () => SharedManager.ScaleByAction(queue, thing, new(0.2f, 0.2f, 0), 1),
            () => SharedManager.DeactivateAction(queue, thing),
            () => done = true);
        game.Frames(5, 0.1);
        // Half a second in, the move is under way and the scale untouched, which shows that the
        // steps do not run side by side.
        Assert.Equal((true, true), (thing.Position.X is > 0 and < 10, thing.LocalScale == Vector3.One));
        game.Frames(20, 0.1);
        Assert.Equal((10, 1.2f, false, true), (thing.Position.X, thing.LocalScale.X, thing.Active, done));

        // The move lasts 1 second and 1.5 seconds pass, so the failing step would be reached if
        // stopping by name did not work.
        SharedManager.CompileAndRunActions("Stopped", queue,
            () => SharedManager.MoveByAction(queue, thing, Vector3.One, 1), () => Assert.Fail("It was stopped."));
        SharedManager.StopActionQueue("Stopped");
        game.Frames(15, 0.1);
    }

    [Fact]
    public void A_fade_ends_at_its_target_and_hides_what_has_faded_out()
    {
        var button = thing.Add<Button>();
        // The button is locked while the fade runs and released at its end, even though the object
        // is then hidden.
        SharedManager.DoFadeSprite(thing, 0, 0.5f, zeroHide: true);
        Assert.False(button.Interactable);
        game.Frames(10, 0.1);
        Assert.Equal((0, false, true), (image.Alpha, thing.Active, button.Interactable));

        thing.Active = true;
        var group = thing.Add<OpacityGroup>();
        group.Alpha = 0;
        // It is there already: nothing to wait for.
        Assert.False(SharedManager.FadeGroupCoroutine(thing, 0, 1, zeroHide: true).MoveNext());
        Assert.False(thing.Active);
        thing.Active = true;
        var host = new SceneObject("Host");
        // The coroutine runs on another object than the one it fades. After 0.5 of its 1 second
        // the opacity is about half, and the range leaves room for how frames are counted.
        host.Run(SharedManager.FadeGroupCoroutine(thing, 1, 1));
        game.Frames(5, 0.1);
        Assert.InRange(group.Alpha, 0.3, 0.7);
        game.Frames(8, 0.1);
        Assert.Equal(1, group.Alpha);
    }

    [Fact]
    public void Only_a_living_object_is_called_later()
    {
        var calls = 0;
        // The sum tells the callers apart: 1 for the handler with the expected arguments, 100 for
        // the handler with others, 10 for the plain action. Exactly 10 means that the handler,
        // whose owner is destroyed at 0.2 seconds, was not called at 0.5.
        var handler = new QVSDownloadCompletionHandler(thing, (message, success, code, source) =>
            calls += success && message + source == "" && code == ErrorCode.NoError ? 1 : 100);
        SharedManager.DelayAction(handler, 0.5f);
        SharedManager.DelayAction(thing.Destroy, 0.2f);
        SharedManager.DelayAction(() => calls += 10, 0.5f);
        game.Frames(10, 0.1);
        Assert.Equal((false, 10), (thing.IsAlive(), calls));
    }

    [Fact]
    public void Positions_are_percentages_of_the_screen()
    {
        game.Frame();
        // With true, the percentage applies to a centred strip of 9:16: 1080 × 9 / 16 = 607.5
        // wide, so its left edge is at (1920 − 607.5) / 2 = 656.25.
        Assert.Equal((960, 656.25f, 960, 540), (SharedManager.GetUIPositionX(50), SharedManager.GetUIPositionX(0, true),
            SharedManager.GetUIPositionX(50, true), SharedManager.GetUIPositionY(50)));
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // Canvas positions count from the middle: 50 percent is 0 and 100 percent is half of 1920.
        Assert.Equal((0, 960),
            (SharedManager.GetCanvasPositionX(50, canvas), SharedManager.GetCanvasPositionX(100, canvas)));
        var camera = new SceneObject("Camera").Add<Camera>();
        Assert.Equal(480, SharedManager.GetCameraConvertedPosX(camera, 50, thing));

        // This call sets the given size before a frame passes. The next one moves gradually and
        // ends at twice that size.
        SharedManager.ZoomCanvas(canvas, new(480, 270), 2, 1, 5);
        Assert.Equal(new Vector2(480, 270), canvas.ReferenceSize);
        SharedManager.ZoomCanvas(canvas, new(480, 270), 1, 2, 1);
        game.Frames(5, 0.1);
        Assert.InRange(canvas.ReferenceSize.X, 500, 900);
        game.Frames(8, 0.1);
        Assert.Equal(new Vector2(960, 540), canvas.ReferenceSize);
    }

    [Fact]
    public void A_component_is_copied_with_its_values()
    {
        var copy = SharedManager.CopyComponent(new Canvas { SortingOrder = 7 }, new SceneObject("Other"));
        Assert.Equal((7, "Other"), (copy!.SortingOrder, copy.Object.Name));
    }
}
