using Quorvane.Game;
using Quorvane.Kit;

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

    /// <summary>Earlier versions go to the server itself, with a friend's word in the address.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Who_plays_an_old_version_reads_who_has_the_new_one(bool isFriend)
    {
        using var server = new TestServer(hasFriends: isFriend);
        using var game = new TestGame();
        ServerAddress.Join(isFriend ? server.Line : server.Url);
        using var http = new HttpClient(new ServerHandler());
        Assert.Contains("whoever gave you the game", await http.GetStringAsync(new Uri(SharedManager.PageOf("/"))),
            StringComparison.Ordinal);
    }
}
