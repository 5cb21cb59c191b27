using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class BattleRunTests : BattleFixture
{
    [Fact]
    public void TwoShipsStepWithoutAWindow()
    {
        var run = new BattleRun(captains.Fight("Dot", "Hale", 7, Noon));
        for (var i = 0; i < 400; i++) run.Step();
        Assert.Equal(401, run.Frames.currentFrame);
    }
}
