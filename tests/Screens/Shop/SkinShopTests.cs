using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class SkinShopTests
{
    [Fact]
    public void Only_search_results_are_shown_until_the_search_ends()
    {
        using var game = new HomeGame();
        MenuPanelController.Open<UGCShopMenuPanel>(name: "ShopUGCMenuPanel");
        game.Settle();
        var all = Shown();
        game.Click("Search");
        Assert.Equal(all, Shown());

        game.Hand.Type("old mon");
        Assert.Empty(Shown());
        game.Game.Frames(100);
        Assert.Equal(["Old Money"], Shown());

        game.Click("Cancel");
        Assert.Equal(all, Shown());
        Assert.True(all.Count > 1);

        static List<string> Shown() =>
            [.. World.Current.FindAll<ShopUGCSelection>().Select(static cell => cell.skinNameText.Text)];
    }
}
