using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class TaskTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> steps = [];
    private readonly SceneObject owner = new("owner");

    public void Dispose() => game.Dispose();

    private IEnumerator<Wait> Steps(Wait wait)
    {
        try
        {
            steps.Add("first");
            yield return wait;
            steps.Add("second");
        }
        finally
        {
            steps.Add("cleaned");
        }
    }

    [Fact]
    public void A_task_runs_at_once_up_to_its_first_wait()
    {
        owner.Run(Steps(Wait.Frame));
        Assert.Equal(["first"], steps);
        game.Frame();
        Assert.Equal(["first", "second", "cleaned"], steps);
    }

    [Fact]
    public void A_wait_of_zero_seconds_lasts_one_frame()
    {
        owner.Run(Steps(Wait.Seconds(0)));
        Assert.Single(steps);
        game.Frame();
        Assert.Equal(3, steps.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_task_ends_with_its_object(bool destroyed)
    {
        var task = owner.Run(Steps(Wait.Seconds(1)))!;
        if (destroyed) owner.Destroy();
        else owner.Active = false;
        Assert.Equal(["first", "cleaned"], steps);
        Assert.True(task.HasEnded);

        if (!destroyed) owner.Active = true;
        game.Frames(100);
        Assert.Equal(2, steps.Count);
        task.Stop();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_task_starts_on_a_hidden_or_destroyed_object(bool destroyed)
    {
        if (destroyed) owner.Destroy();
        else owner.Active = false;
        Assert.Null(owner.Run(Steps(Wait.Frame)));
        Assert.Empty(steps);
    }

    private sealed class Filler : Component
    {
        public required Action Fill;

        protected override void OnEnabled() => Fill();
    }

    /// <summary>A page fills its list when it is shown, and its hooks run before the list's.</summary>
    [Fact]
    public void A_parent_that_is_being_shown_starts_tasks_of_its_children()
    {
        var list = new SceneObject("list", owner);
        owner.Active = false;
        owner.Add(new Filler { Fill = () => new SceneObject("cell", list).Run(Steps(Wait.Frame)) });
        owner.Active = true;
        game.Frame();
        Assert.Equal(["first", "second", "cleaned"], steps);
    }

    [Fact]
    public void A_task_may_stop_itself_and_is_cleaned_up_after_its_step()
    {
        GameTask? self = null;
        IEnumerator<Wait> StopsItself()
        {
            try
            {
                yield return Wait.Frame;
                self!.Stop();
                steps.Add("goes on to its next wait");
                yield return Wait.Frame;
                steps.Add("never");
            }
            finally
            {
                steps.Add("cleaned");
            }
        }
        self = owner.Run(StopsItself());
        game.Frames(3);
        Assert.Equal(["goes on to its next wait", "cleaned"], steps);
    }

    [Fact]
    public void Repeated_waits_dont_drift()
    {
        var ticks = 0;
        IEnumerator<Wait> Ticks()
        {
            while (true)
            {
                yield return Wait.Seconds(0.1);
                ticks++;
            }
        }
        owner.Run(Ticks());
        // Frames that never fall on a tenth: each wait is late, but the next counts from when it was due.
        for (var i = 0; i < 1000; i++) game.Frame(0.03);
        Assert.InRange(ticks, 299, 300);
    }

    [Fact]
    public void A_loop_with_more_ticks_than_frames_asks_how_many_are_due()
    {
        var ticks = 0;
        GameTask? task = null;
        IEnumerator<Wait> Ticks()
        {
            while (true)
            {
                yield return Wait.Frame;
                ticks += task!.TakeTicks(0.01);
            }
        }
        task = owner.Run(Ticks());
        for (var i = 0; i < 100; i++) game.Frame(0.035);
        Assert.InRange(ticks, 349, 350);
    }

    [Fact]
    public void An_early_exception_goes_to_the_caller_and_a_late_one_to_the_log()
    {
        IEnumerator<Wait> Throws(bool early)
        {
            if (early) throw new InvalidOperationException("early");
            yield return Wait.Frame;
            throw new InvalidOperationException("late");
        }
        Assert.Throws<InvalidOperationException>(() => owner.Run(Throws(true)));
        var task = owner.Run(Throws(false))!;
        game.Frame();
        Assert.True(task.HasEnded);
        game.ExpectError("late");
    }

    [Fact]
    public void Waiting_for_the_end_of_the_frame_doesnt_cost_another_frame()
    {
        IEnumerator<Wait> WaitsTwice()
        {
            yield return Wait.Frame;
            steps.Add("frame " + game.Clock.Frame);
            yield return Wait.EndOfFrame;
            steps.Add("end " + game.Clock.Frame);
            yield return Wait.Frame;
            steps.Add("frame " + game.Clock.Frame);
        }
        owner.Run(WaitsTwice());
        game.Frames(2);
        Assert.Equal(["frame 1", "end 1", "frame 2"], steps);
    }

    [Fact]
    public void A_task_can_wait_for_another_task_or_a_condition()
    {
        var open = false;
        IEnumerator<Wait> Waits(GameTask? other)
        {
            yield return other == null ? Wait.Until(() => open) : Wait.For(other);
            steps.Add(other == null ? "condition" : "task");
        }
        var first = owner.Run(Waits(null));
        owner.Run(Waits(first));
        game.Frames(3);
        Assert.Empty(steps);
        open = true;
        game.Frames(2);
        Assert.Equal(["condition", "task"], steps);
    }

    [Fact]
    public void Actions_queued_by_a_running_action_run_in_the_same_drain()
    {
        MainThread.Current.Post(() =>
        {
            steps.Add("a");
            MainThread.Current.Post(() => steps.Add("c"));
        });
        MainThread.Current.Post(() => steps.Add("b"));
        game.Frame();
        Assert.Equal(["a", "b", "c"], steps);
    }
}
