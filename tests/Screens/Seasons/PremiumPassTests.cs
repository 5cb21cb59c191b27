using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class PremiumPassTests : IDisposable
{
    private readonly HomeGame game = new();
    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_buys_the_pass_has_it_for_this_season()
    {
        Preferences.Current.SetInt("LastSeenSeasonDesignId", SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId); // Its story was told.
        IAPManager.Instance.InitializePurchasing();
        BPPanelController.Open();
        game.Game.Until(static () => World.Current.Find<BPCardCellViewController>() != null);
        game.Settle();
        BPVIPInfoPanel.Open();
        game.Click("$3.99");
        game.Click("Buy");
        game.Game.Until(static () => UserManager.Instance.user.UserSeason is { IsVIP: true });
        game.Click("Ok");
        Assert.Null(World.Current.Find<BPVIPInfoPanel>());
        Assert.True(World.Current.Find<BPSubscriptionPanel>()!.membershipStatus.Active);
        game.Restart();
        Assert.True(UserManager.Instance.user.UserSeason!.IsVIP);
    }
}
