using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class ConversionTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Missing_resources_cost_what_the_client_shows()
    {
        var player = server.Captain("device-of-one");
        var before = player.Ask("/UserService/GetCurrentUser").User.Credits;
        var bought = player.Ask("/UserService/ConvertVorazirToItem", ("itemDesignId", 3), ("itemQuantity", 1000));
        Assert.Equal((before - 6, 2500), (bought.User.Credits, bought.Record<QVItem>("Item").Quantity));
        Assert.Equal(before - 6 - 2 - 2, player.Ask("/UserService/ConvertVorazirToItems", ("itemDesignId1", 3),
            ("itemQuantity1", 100), ("itemDesignId2", 2), ("itemQuantity2", 100)).User.Credits);
    }

    [Theory]
    [InlineData("/UserService/ConvertVorazirToItem", 3, 0), InlineData("/UserService/ConvertVorazirToItem", 3, -100),
        InlineData("/UserService/ConvertVorazirToItem", 3, int.MaxValue)]
    // An Ore Voucher.
    [InlineData("/UserService/ConvertVorazirToItem", 381, 1)]
    [InlineData("/UserService/ConvertVorazirToItem", 999999, 1),
        InlineData("/UserService/ConvertVorazirToSupply", 0, 100),
        InlineData("/UserService/ClaimCloudStorePurchase", 0, 1),
        InlineData("/UserService/GetCloudStorePurchaseItemInfo", 0, 1)]
    public void Trying_to_buy_something_not_for_sale_changes_nothing(string action, int design, int quantity)
    {
        var player = server.Captain("device-of-one");
        var before = player.Ask("/UserService/GetCurrentUser").User.Credits;
        Assert.NotEqual("", player.Ask(action, ("itemDesignId", design), ("itemQuantity", quantity)).Message);
        Assert.Equal(before, player.Ask("/UserService/GetCurrentUser").User.Credits);
    }

    [Fact]
    public void Floating_coins_are_picked_up_one_at_a_time_and_only_so_many_a_day()
    {
        var player = server.Captain("device-of-one");
        var before = player.Ask("/UserService/GetCurrentUser").User.Credits;
        var time = new DateTime(2026, 3, 5, 14, 7, 9);
        var sum = player.Token[0] + player.Token[1] + player.Token[2] + 7 * 9;
        TestPlayer.Answer PickUp(int quantity) =>
            player.Ask("/UserService/AddVorazir2", ("quantity", quantity), ("clientDateTime", time), ("checksum", sum));
        Assert.NotEqual("", PickUp(100).Message);
        var picked = 0;
        while (PickUp(1).Message.Length == 0) Assert.True(++picked <= 1000);
        var user = player.Ask("/UserService/GetCurrentUser").User;
        Assert.Equal(before + picked, user.Credits);
        Assert.Equal(Configuration.FREE_VORAZIR_LIMIT, user.ServerFreeVorazirReceivedToday);
    }

    /// <summary>Two purchases in one call are paid together or not at all.</summary>
    [Fact]
    public void Two_purchases_in_one_call_are_both_made_or_neither()
    {
        var player = server.Captain("device-of-one");
        var before = player.Ask("/UserService/GetCurrentUser").User.Credits;
        Assert.NotEqual("", player.Ask("/UserService/ConvertVorazirToItems", ("itemDesignId1", 3),
            ("itemQuantity1", 100), ("itemDesignId2", 2), ("itemQuantity2", 2000000000)).Message);
        Assert.Equal(before, player.Ask("/UserService/GetCurrentUser").User.Credits);
    }

    [Theory]
    [InlineData("ilse", true), InlineData("a/b", false), InlineData("nobody", false)]
    public void Creators_are_supported_by_their_code(string code, bool isKnown)
    {
        var player = server.Player("device-of-one");
        Assert.Equal(isKnown, player.KnowsCreator(code));
        var answer = player.Ask("/UserService/SetCreatorCode", ("creatorCode", code));
        Assert.Equal((isKnown, isKnown ? code : ""),
            (answer.Message.Length == 0, player.Ask("/UserService/GetCurrentUser").User.CreatorCode));
    }

    /// <summary>
    /// People who run a server of their own don't read the letters to the address that comes with it.
    /// </summary>
    [Theory]
    [InlineData("", "ask whoever runs this server.")]
    [InlineData("help@example.org", "ask whoever runs this server: help@example.org.")]
    public void A_player_who_has_forgotten_the_password_is_told_whom_to_ask(string address, string advice)
    {
        server.As(server.Player("device-of-one"),
            ask => ask.World.Designs.Settings.SupportEmailString = address);
        var page = server.Get("/Account/ForgotPassword");
        Assert.Contains("<h1>Forgot your password?</h1>", page);
        Assert.Contains(advice, page, StringComparison.Ordinal);
    }
}
