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
        foreach (var unknown in (string[])["0", "4"]) Assert.Contains("Nobody has made this one yet.", server.Get("/skins/detail?id=" + unknown), StringComparison.Ordinal);
    }
}
