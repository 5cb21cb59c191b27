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

    /// <summary>
    /// An animation without pictures ends by itself: anybody who took this template from others lost the key to their
    /// ship.
    /// </summary>
    [Theory]
    [InlineData("UserManager", "TryApplyGeneratedDeviceKey('a', 'b')", "There is no component \"UserManager\".")]
    [InlineData("LocalizationManager", "ChangeLanguage('x')", "There is no component \"LocalizationManager\".")]
    [InlineData("KeyBindingsManager", "SaveKeyBindings", "There is no component \"KeyBindingsManager\".")]
    [InlineData("GameSettingsTab", "Save('userKey', 1234567)", "GameSettingsTab has no method \"Save\".")]
    public void Templates_can_call_only_what_buttons_may_call(string component, string call, string mistake)
    {
        using var game = new TestGame();
        Assembly.Load("Quorvane.Screens");
        var folder = Directory.CreateTempSubdirectory("quorvane-templates-").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "Gift.xml"),
                $"""<Object component="{component}"><FrameAnimation ended="{call}" /></Object>""");
            Assert.Contains(new Templates(folder).Check(), line => line.Contains(mistake, StringComparison.Ordinal));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
