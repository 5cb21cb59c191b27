using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class ScenarioTests
{
    /// <summary>What <c>./look</c> finds, but without a window, and in the size with the least room.</summary>
    [Fact]
    public void No_screen_has_a_mistake() => Parts.Run(4, part =>
    {
        using var world = new LookWorld();
        var mistakes = new List<string>();
        foreach (var scenario in LookWorld.Scenarios.Where((_, at) => at % 4 == part))
        {
            var (width, height) = scenario.Windows[0];
            mistakes.AddRange(world.Inspect(scenario, width, height).Select(mistake => $"{scenario.Name}: {mistake}"));
        }
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    });
}
