/*
 * Plays clips, frame animations and particles in a headless TestGame, moving time on by frames of
 * a given length and then looking at values, and at the order of the callbacks noted in calls. The
 * test framework makes a new instance per test, so each has its own game and an empty list.
 */
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class AnimationTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Builds a panel whose child object holds the clip, its track and a cue halfway. The Animator
    /// is added last, when the tree below it is complete.
    /// </summary>
    private Animator Panel(string when, float seconds, float from, float to)
    {
        var panel = new SceneObject("panel");
        panel.Add<OpacityGroup>();
        var clip = new Clip { When = when, Seconds = seconds };
        var clipObject = new SceneObject("clip", panel);
        clipObject.Add(clip);
        clipObject.Add(new Track { Value = AnimatedValue.Alpha, From = from, To = to });
        var cue = new Cue { At = 0.5f };
        clipObject.Add(cue);
        cue.Reached.Add(panel, () => calls.Add("half"));
        clip.Ended.Add(panel, () => calls.Add("end"));
        return panel.Add<Animator>();
    }

    [Fact]
    public void A_clip_stops_exactly_at_its_end_and_makes_its_calls_on_the_way()
    {
        var animator = Panel("Open", 1, 0, 1);
        var group = animator.Object.Get<OpacityGroup>()!;
        game.Frames(3, 0.25);
        Assert.Equal(1, group.Alpha);
        animator.SetFlag("Open", true);
        // The start value is there at once, before a frame has run.
        Assert.Equal(0, group.Alpha);
        game.Frames(1, 0.25);
        Assert.InRange(group.Alpha, 0.1f, 0.9f);
        Assert.Empty(calls);
        // Together with the frame before, this makes 1.25 seconds for a clip of one, so Alpha must
        // stop at 1 instead of overshooting.
        game.Frames(4, 0.25);
        Assert.Equal(1, group.Alpha);
        Assert.Equal(["half", "end"], calls);
        // An ended clip no longer writes its value, so a change from elsewhere stays. Showing the
        // panel again starts the clip over, since its flag is still set.
        group.Alpha = 0.3f;
        game.Frame();
        Assert.Equal(0.3f, group.Alpha);
        animator.Object.Active = false;
        animator.Object.Active = true;
        Assert.Equal(0, group.Alpha);
    }

    [Fact]
    public void A_frame_animation_ends_even_without_pictures()
    {
        var animation = new FrameAnimation { Loops = false };
        animation.Ended.Add(animation, () => calls.Add("end"));
        new SceneObject("empty").Add(animation);
        game.Frames(2, 0.1);
        Assert.Equal(["end"], calls);
        animation.Object.Active = false;
        game.Frames(5, 0.1);
        Assert.Single(calls);
    }

    [Fact]
    public void A_negative_frame_time_doesnt_hang_the_game()
    {
        // A loop that takes the frame time off until it has caught up would never finish with a
        // negative one; getting past Frame is half the test.
        var animation = new FrameAnimation { FrameTime = -1e9f, Frames = [new Sprite(), new Sprite()] };
        new SceneObject("hasty").Add(animation);
        game.Frame();
        Assert.True(animation.IsPlaying);
    }

    [Fact]
    public void An_animation_that_is_shown_again_resumes_only_if_it_was_playing()
    {
        var (ended, playing, stopped) = (Add(loops: false), Add(loops: true), Add(loops: true));
        game.Frame(0.15);
        stopped.Stop();
        game.Frame(0.1);
        // The tuple assigns from left to right, so each object is hidden and then shown.
        foreach (var thing in (FrameAnimation[])[ended, playing, stopped])
            (thing.Object.Active, thing.Object.Active) = (false, true);
        Assert.Equal([false, true, false], [ended.IsPlaying, playing.IsPlaying, stopped.IsPlaying]);
        Assert.Equal([1, 0, 1], [ended.Frame, playing.Frame, stopped.Frame]);

        static FrameAnimation Add(bool loops)
        {
            var animation = new FrameAnimation { Loops = loops, Frames = [new Sprite(), new Sprite()] };
            new SceneObject("light").Add(animation);
            return animation;
        }
    }

    [Fact]
    public void Particles_appear_up_to_their_maximum_and_fade()
    {
        // In 0.4 seconds a rate of 100 would make 40 particles, so the 20 come from MaxCount. The
        // last can appear at 0.5 and live until 1.0, well before the 1.6 seconds that the test
        // runs in all.
        var particles =
            new Particles { Rate = 100, MaxCount = 20, Duration = 0.5f, Loops = false, MinLife = 0.5f, MaxLife = 0.5f };
        particles.Ended.Add(particles, () => calls.Add("end"));
        new SceneObject("smoke").Add(particles);
        game.Frames(4, 0.1);
        Assert.Equal(20, particles.Count);
        game.Frames(12, 0.1);
        Assert.Equal(0, particles.Count);
        Assert.Equal(["end"], calls);
    }

    [Fact]
    public void Gradients_keep_colour_and_alpha_apart()
    {
        var gradient = new Gradient { Colors = { (0, Color.Black), (0.5f, Color.White) }, Alphas = { (0, 1), (1, 0) } };
        // A quarter is halfway between the colours at 0 and 0.5 but only a quarter of the way
        // between the alphas. Past the last colour, white stays.
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f, 0.75f), gradient.At(0.25f));
        Assert.Equal(new Color(1, 1, 1, 0), gradient.At(1));
    }
}
