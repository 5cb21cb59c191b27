using Quorvane.Engine;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class TemplateFileTests
{
    [Fact]
    public void EveryTemplateIsWithoutMistakes()
    {
        using var game = new TestGame();
        _ = typeof(Scenario);
        Assert.NotEmpty(Templates.Current.Paths);
        Assert.Equal([], Templates.Current.Check());
    }
}
