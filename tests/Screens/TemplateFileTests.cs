using System.Reflection;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class TemplateFileTests
{
    [Fact]
    public void Every_template_is_without_mistakes()
    {
        using var game = new TestGame();
        // The files name its classes, and nothing here has used one yet.
        Assembly.Load("Quorvane.Screens");
        Assert.NotEmpty(Templates.Current.Paths);

        var mistakes = Templates.Current.Check();
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }
}
