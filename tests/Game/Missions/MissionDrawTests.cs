namespace Quorvane.Game.Tests;

public sealed class MissionDrawTests
{
    [Theory]
    [InlineData(1000, 2, 0, 2)] // 1000 + 263 is 63 beyond hundreds
    [InlineData(-1000, 0, 0, 0)] // a negative place takes the first
    [InlineData(100, 0, 5, 0)]
    public void Stories_draw_their_next_step_by_the_number_of_their_battle(int battle, int attempts, int drawn,
        int index)
    {
        QVMissionEvent[] steps = [new()
        {
            MissionEventId = 0, PercentWeight = 30
        }, new() { MissionEventId = 1 }, new() { MissionEventId = 2, PercentWeight = 70 }];
        Assert.Equal(index, MissionDraw.Next(steps, battle, attempts, drawn)!.MissionEventId);
        Assert.Null(MissionDraw.Next([steps[1]], battle, attempts, drawn));
    }

    [Fact]
    public void Instant_missions_draw_their_next_step_by_the_second_of_the_login()
    {
        QVMissionEvent[] steps = [new()
        {
            MissionEventId = 0
        }, new() { MissionEventId = 1, PercentWeight = 50 }, new() { MissionEventId = 2, PercentWeight = 10 }];
        Assert.Equal(1, MissionDraw.NextInstant(steps, 0, 0, 1, 1)!.MissionEventId);
        Assert.Equal(1, MissionDraw.NextInstant(steps, 500, 0, 1, 1)!.MissionEventId);
        Assert.Equal(0, MissionDraw.NextInstant([steps[0]], 7, 3, 1, 1)!.MissionEventId);
    }
}
