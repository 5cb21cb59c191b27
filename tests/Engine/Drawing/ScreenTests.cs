using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class ScreenTests
{
    [Theory]
    [InlineData("https://example.com/a?b=c d", true)]
    [InlineData("mailto:crew@example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void Only_web_pages_and_letters_are_opened(string address, bool opens)
    {
        using var game = new TestGame();
        Assert.Equal(opens, Screen.Current.OpenAddress(address));
        Assert.Equal(opens ? 1 : 0, game.Window.Opened.Count);
    }
}
