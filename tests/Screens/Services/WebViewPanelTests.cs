using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class WebViewPanelTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly StageScene scene = StageScene.Make();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("https://example.org/a?b=c", true), InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd#http://", false), InlineData("calc.exe http://example.org", false),
        InlineData("javascript:alert('https://')", false), InlineData("example.org", false), InlineData(null, false)]
    public void Only_web_pages_are_opened(string? link, bool isOpened)
    {
        WebViewPanel.urlLink = link;
        var panel = MenuPanelController.OpenMenuPanel("WebViewPanel", scene.Object)!.Get<WebViewPanel>()!;
        game.Frames(5, 0.1);
        Assert.Equal(isOpened ? [new Uri(link!)] : [], game.Window.Opened);

        panel._inputFIeld.Text = link ?? "";
        panel.OnClickGotoURL();
        Assert.Equal(isOpened ? 2 : 0, game.Window.Opened.Count);
        panel.OnClickGobackWebView();
        panel.OnClickGobackWebView();
        panel.OnClickGoForwardWebView();
        Assert.Equal(isOpened ? 4 : 0, game.Window.Opened.Count);

        WebViewPanel.OnClosePanel();
        game.Frames(5, 0.3);
        Assert.False(panel.IsAlive());
    }

    /// <summary>
    /// In a browser, anybody watching would see the password that lets friends in, and other users of the machine would
    /// see the password of the game's own server.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Pages_whose_address_contains_a_secret_are_shown_inside_the_game(bool isFriend)
    {
        using var friend = new WebStub(static call =>
            new WebAnswer($"<!doctype html><meta charset=\"utf-8\"><title>x</title><h1>{call.Path}</h1><p>What you own</p><p>is &lt;b&gt; yours.</p>"));
        ServerAddress.Join($"{friend.Url}/0123456789ABCDEF{(isFriend ? "#" + new string('A', 32) : "")}");
        if (!isFriend) ServerAddress.Start = Task.CompletedTask;
        foreach (var (open, path) in new (Action, string)[] { (SharedManager.ShowPrivacyPolicy,
            "/privacypolicy"), (() => WebViewPanel.Open(SharedManager.PageOf("/skins/guide")), "/skins/guide") })
        {
            open();
            game.Until(() => World.Current.Find<AlertPanel>()?.title.Text == "/0123456789ABCDEF" + path);
            Assert.Equal("What you own\n\nis <b> yours.", Markup.Strip(World.Current.Find<AlertPanel>()!.message.Text));
        }
        Assert.Empty(game.Window.Opened);
    }

    /// <summary>The server's operator could otherwise stop the game for hours.</summary>
    [Fact]
    public void An_endless_page_doesnt_hang_the_game()
    {
        var page = "<h1>Terms</h1>" + string.Concat(Enumerable.Repeat("<p>", 700_000));
        using var friend = new WebStub(_ => new WebAnswer(page));
        ServerAddress.Join($"{friend.Url}/0123456789ABCDEF#{new string('A', 32)}");
        var watch = Stopwatch.StartNew();
        SharedManager.ShowTerms();
        game.Until(static () => World.Current.Find<AlertPanel>()?.title.Text == "Terms");
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 20);
    }
}
