using Quorvane.Checks;
using Quorvane.Engine;

namespace Quorvane.Server.Tests;

public sealed class WorldTests
{
    public static TheoryData<string> Quick =>
        [.. Aim.All.Where(static aim => !aim.TakesLong).Select(static aim => aim.Name)];

    [Theory]
    [MemberData(nameof(Quick))]
    public void The_world_meets_its_aims(string aim)
    {
        using var world = new BattleSession(AppFiles.Folder("content"));
        var misses = Aim.All.Single(known => known.Name == aim).Misses(world).ToList();
        Assert.True(misses.Count == 0, string.Join("\n", misses));
    }
}
