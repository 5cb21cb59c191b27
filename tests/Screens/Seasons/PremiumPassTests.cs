using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class PremiumPassTests : IDisposable
{
    private readonly HomeGame game = new();
    public void Dispose() => game.Dispose();

    [Fact]
    public void A_pass_lasts_for_the_season_in_which_it_was_bought()
    {
        Buy();
        Assert.Null(World.Current.Find<BPVIPInfoPanel>());
        Assert.True(World.Current.Find<BPSubscriptionPanel>()!.membershipStatus.Active);
        game.Restart();
        Assert.True(UserManager.Instance.user.UserSeason!.IsVIP);
    }

    [Fact]
    public void The_pass_opens_even_if_the_player_doesnt_wait_for_the_store()
    {
        OpenStore();
        World.Current.Find<BPVIPInfoPanel>()!.Object.Destroy();
        game.Click("Buy");
        game.Game.Until(static () => UserManager.Instance.user.UserSeason is { IsVIP: true });
        game.Settle();
        Assert.True(World.Current.Find<BPSubscriptionPanel>()!.membershipStatus.Active);
    }

    [Fact]
    public void The_way_to_the_next_card_can_be_bought_after_a_refusal_and_while_leaving()
    {
        game.Give("vorazir:5000");
        var way = game.Hud.headquartersButton;
        way.Object.Active = true;   // as on a larger ship
        Buy();
        game.Server.Trouble = static path => path.EndsWith("/RushToNextTier", StringComparison.Ordinal)
            ? new Trouble(Instead: "<RushToNextTier errorMessage='Not today' />")
            : null;
        Rush();
        game.Click("OK");
        game.Server.Trouble = static _ => null;
        Rush();
        BPPanelController.instance!.Object.Destroy();
        game.Settle();
        var waiting = RewardManager.GetCurrentCollectableRewardDesignsForActiveSeason().Count;
        Assert.Equal((true, $"{waiting}"), (waiting > 0, way.collectableRewardsIcon.number.Text));
    }

    [Fact]
    public void Reopening_the_pass_before_the_answer_arrives_still_costs_only_one_card()
    {
        game.Give("vorazir:5000");
        Buy();
        var (price, before) = (SeasonManager.RushCost, UserManager.Vorazir);
        var answer = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        game.Server.Trouble =
            path => path.EndsWith("/RushToNextTier", StringComparison.Ordinal) ? new Trouble(Until: answer.Task) : null;
        Rush();
        game.Hand.Key(Key.Escape);
        game.Game.Frames(60);
        Assert.Null(World.Current.Find<BPPanelController>());
        BPPanelController.Open();
        game.Game.Until(static () => World.Current.Find<BPCardCellViewController>() != null);
        game.Game.Frames(60);
        Rush();
        answer.SetResult();
        game.Settle();
        Assert.Equal(before - price, UserManager.Vorazir);
        Assert.True(SeasonManager.RushCost > 0);
    }

    /// <summary>Points have arrived in the meantime: the button now names another price.</summary>
    [Fact]
    public void Nobody_pays_a_price_that_wasnt_shown()
    {
        game.SkipComparison();
        game.Give("vorazir:5000");
        Buy();
        var (card, before) = (Offered(), UserManager.Vorazir);
        UserManager.Instance.user.UserSeason!.Points = card.Reward.PassPoints;
        game.Click(card.rushTierButton.Object);
        Assert.Equal((true, before), (Offered().Reward.PassPoints > card.Reward.PassPoints, UserManager.Vorazir));

        static BPCardCellViewController Offered() =>
            World.Current.FindAll<BPCardCellViewController>().Single(static card => card.rushTierButton.Object.Active);
    }

    private void Rush() => game.Hand.Click(World.Current.FindAll<BPCardCellViewController>()
        .First(static card => card.rushTierButton.Object.Active).rushTierButton.Object);

    private void Buy()
    {
        OpenStore();
        game.Click("Buy");
        game.Game.Until(static () => UserManager.Instance.user.UserSeason is { IsVIP: true });
        game.Click("OK");
    }

    private void OpenStore()
    {
        // The season's story has been shown.
        Preferences.Current.SetInt("LastSeenSeasonDesignId", SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId);
        IAPManager.Instance.InitializePurchasing();
        BPPanelController.Open();
        game.Game.Until(static () => World.Current.Find<BPCardCellViewController>() != null);
        game.Settle();
        BPVIPInfoPanel.Open();
        game.Click("$3.99");
    }
}
