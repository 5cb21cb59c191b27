using System.Net;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

public sealed class PageTests
{
    /// <summary>The game leads there by the id that the set's makers gave it.</summary>
    [Fact]
    public void A_skin_that_a_captain_made_has_a_page_with_its_picture()
    {
        using var server = new TestServer();
        var page = server.Get("/skins/detail?id=25004");
        Assert.Contains("Champion&#39;s Gym", page, StringComparison.Ordinal);
        Assert.Contains("Dry Dock Theo", page, StringComparison.Ordinal);
        Assert.Contains("url('../assets/sprites/", page, StringComparison.Ordinal);
        foreach (var unknown in (string[])["0", "4"])
            Assert.Contains("Nobody has made this one yet.", server.Get("/skins/detail?id=" + unknown),
                StringComparison.Ordinal);
    }

    /// <summary>
    /// Browsers name the languages that their reader speaks, the preferred one first. Earlier versions of the game say
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("de-DE,de;q=0.9,en;q=0.8", "de", "Wer kommt, wenn du anheuerst", "Held 1,9%", "„Konto löschen“")]
    [InlineData("da, zh-TW;q=0.7, ja;q=0.3", "zh-TW", "招募", "、", "「刪除帳號」")]
    [InlineData("zh-Hans-HK, en;q=0.5", "zh-CN", "招募时会来谁", "、", "“删除账号”")]
    [InlineData(null, "en", "Recruitment odds", "Hero 1.9%", "\"Delete Account\"")]
    [InlineData("en-GB,de", "en", "", "", "Privacy")]
    [InlineData("tlh, *;q=x, ../etc, \"><b>, ;;;,", "en", "", "", "Privacy")]
    public async Task A_page_speaks_its_readers_language(string? spoken, string language, string title, string rate,
        string button)
    {
        using var server = new TestServer();
        using var browser = new HttpClient();
        if (spoken != null) browser.DefaultRequestHeaders.TryAddWithoutValidation("Accept-Language", spoken);
        var draws = await Read("/Home/Draws");
        Assert.Contains($"<html lang=\"{language}\">", draws, StringComparison.Ordinal);
        Assert.Contains(title, draws, StringComparison.Ordinal);
        Assert.Contains(rate, draws, StringComparison.Ordinal);
        Assert.Contains(button, await Read("/privacypolicy"), StringComparison.Ordinal);

        async Task<string> Read(string page) =>
            WebUtility.HtmlDecode(await browser.GetStringAsync(new Uri(server.Url + page)));
    }

    /// <summary>What opens in the game is in the game's language, whatever the system speaks.</summary>
    [Fact]
    public void Pages_inside_the_game_are_in_the_games_own_language()
    {
        using var server = new TestServer(hasFriends: true);
        using var game = new TestGame();
        Preferences.Current.SetString("LastServerLanguage", "de");
        ServerAddress.Join(server.FriendsAddress);
        SharedManager.ShowPrivacyPolicy();
        game.Until(static () => Engine.World.Current.Find<AlertPanel>()?.title.Text == "Datenschutz");
    }

    /// <summary>Earlier versions go to the server itself, with a friend's password in the address.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Players_with_an_old_version_are_told_who_has_the_new_one(bool isFriend)
    {
        using var server = new TestServer(hasFriends: isFriend);
        using var game = new TestGame();
        ServerAddress.Join(isFriend ? server.FriendsAddress : server.Url);
        using var http = new HttpClient(new ServerHandler());
        Assert.Contains("whoever gave you the game", await http.GetStringAsync(new Uri(SharedManager.PageOf("/"))),
            StringComparison.Ordinal);
    }
}
