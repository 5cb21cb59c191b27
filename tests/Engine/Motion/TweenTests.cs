using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly SceneObject thing = new("thing");
    private int ends;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_delayed_tween_takes_over_the_value_only_when_its_delay_ends()
    {
        thing.MoveTo(new(100, 0, 0), 1).Then(() => ends++);
        thing.MoveTo(new(0, 0, 0), 1, delay: 0.5).Then(() => ends += 10);
        game.Frames(4, 0.125);
        Assert.Equal(37.5f, thing.Position.X, 20f);
        game.Frames(2, 0.125);
        Assert.InRange(thing.Position.X, 25, 50);
        game.Frames(10, 0.125);
        Assert.Equal(Vector3.Zero, thing.Position);
        Assert.Equal(10, ends);
    }

    /// <summary>Showing it again counts even in the very frame in which the fade would have ended.</summary>
    [Fact]
    public void An_object_that_is_shown_again_while_it_fades_out_stays_shown()
    {
        for (var frames = 0; frames <= 8; frames++)
        {
            thing.Active = true;
            var group = thing.GetOrAdd<OpacityGroup>();
            group.FadeTo(0, 0.1).Then(() => thing.Active = false);
            game.Frames(frames);
            thing.Active = true;
            group.FadeTo(1, 0.1);
            game.Frames(20);
            Assert.Equal((frames, true, 1f), (frames, thing.Active, group.Alpha));
        }
    }

    [Fact]
    public void A_tween_that_was_stopped_or_lost_its_target_calls_nothing()
    {
        var tween = thing.ScaleTo(Vector3.Zero, 0.1).Then(() => ends++);
        tween.Stop();
        Motion.After(thing, 0.1, () => ends++);
        thing.Destroy();
        game.Frames(20);
        Assert.Equal(0, ends);
    }

    [Fact]
    public void A_tween_of_length_zero_still_ends_and_chains_lose_no_frame()
    {
        thing.MoveTo(Vector3.One, 0).Then(() => thing.TurnTo(1080, 0).Then(() => ends++));
        game.Frame();
        Assert.Equal(1, ends);
        Assert.Equal(1080, thing.LocalRotation);
    }

    [Fact]
    public void Tweens_stop_with_the_games_time_unless_they_follow_real_time()
    {
        game.Clock.Scale = 0;
        Motion.After(thing, 0.1, () => ends++);
        Motion.After(thing, 0.1, () => ends += 10).FollowsRealTime = true;
        game.Frames(20);
        Assert.Equal(10, ends);
    }

    [Theory]
    [InlineData(Ease.QuadIn, 0.0625)]
    [InlineData(Ease.QuadOut, 0.4375)]
    [InlineData(Ease.CubicInOut, 0.0625)]
    [InlineData(Ease.SineOut, 0.3827)]
    public void Curves_bend_as_their_names_say(Ease ease, float quarter) =>
        Assert.Equal(quarter, ease.At(0.25f), 1e-3f);

    [Fact]
    public void Every_curve_keeps_its_ends()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(1, ease.At(1));
            if (ease != Ease.Immediate) Assert.Equal(0, ease.At(0));
            if (ease > Ease.Spring) Assert.Equal(0, ease.At(0.0001f), 2e-2f);
        }
    }
}
