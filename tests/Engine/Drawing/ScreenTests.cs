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
    public void Only_web_pages_and_mail_addresses_are_opened(string address, bool opens)
    {
        using var game = new TestGame();
        Assert.Equal(opens, Screen.Current.OpenAddress(address));
        Assert.Equal(opens ? 1 : 0, game.Window.Opened.Count);
    }

    /// <summary>
    /// A mail program would attach the player's files, and some also take what follows a comma for a command.
    /// </summary>
    [Theory]
    [InlineData("mailto:a@b.c?subject=x%20y&body=1%0A2", "mailto:a@b.c?subject=x%20y&body=1%0A2")]
    [InlineData("mailto:a@b.c?attach=/etc/passwd&Body=x&bcc=d@e.f", "mailto:a@b.c?body=x")]
    [InlineData("mailto:a@b.c?subject=x',attachment='/etc/passwd",
        "mailto:a@b.c?subject=x%27%2Cattachment%3D%27%2Fetc%2Fpasswd")]
    [InlineData("mailto:a,attachment=x@b.c#x", "mailto:a%2Cattachment%3Dx@b.c")]
    public void An_email_has_an_address_a_subject_and_a_body(string address, string opened)
    {
        using var game = new TestGame();
        Assert.True(Screen.Current.OpenAddress(address));
        Assert.Equal(opened, Assert.Single(game.Window.Opened).AbsoluteUri);
    }
}
