using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class TimerTests
{
    [Fact]
    public void Counts_down_and_ends_once()
    {
        using var game = new TestGame();
        var thing = new SceneObject("Timer");
        var timer = thing.Add<Game.Timer>();
        timer.timerText = new SceneObject("Label", thing).Add<Label>();
        var ends = 0;
        timer.SetTimer(Clock.Current.Utc.AddSeconds(5), deactivate: true, () => ends++);
        timer.StartTimer();
        game.Frames(8, 0.25);
        Assert.StartsWith("3", timer.timerText.Text);
        game.Frames(20, 0.25);
        Assert.Equal((1, false, false), (ends, thing.Active, timer.timerText.Object.Active));
    }

    [Fact]
    public void Actions_sent_by_workers_run_in_order_in_the_next_frame()
    {
        using var game = new TestGame();
        var received = new List<int>();
        using var done = new ManualResetEventSlim();
        ThreadHelper.InvokeActionAsync(() =>
        {
            for (var i = 0; i < 3; i++)
            {
                var number = i;
                ThreadHelper.SendToMainThread(() => received.Add(number));
            }
            done.Set();
        });
        Assert.True(done.Wait(TimeSpan.FromMinutes(1)));
        Assert.Empty(received);
        game.Frame();
        Assert.Equal([0, 1, 2], received);
    }
}
