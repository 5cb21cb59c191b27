using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>On 4 March 2026 "The Long Encore" runs, until the 23rd.</summary>
public sealed class SeasonPassTests : IDisposable
{
    private const int Encore = 24002, Summer = 1;

    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    private static int Crates => ShipManager.Instance.PlayerShip!.Items.OfType<QVItem>()
        .Where(static item => item.ItemDesignId == 70).Sum(static item => item.Quantity);

    [Fact]
    public void From_the_first_card_to_the_next_season()
    {
        game.Give("passpoints:160");
        Open(game, Encore);
        var crates = Crates;
        // It opens at the last card that was reached.
        World.Current.Find<BPCardScrollViewController>()!.JumpTo(0, 0);
        game.Game.Frames(1);
        game.Click(Hand.Middle(World.Current.FindAll<BPCardCellViewController>()
            .First(static card => card.Reward.IsCollectable).Object));
        game.Game.Frames(300);
        Assert.Equal((crates + 1, true), (Crates, RewardManager.GetRewardDesignById(24301)!.HasClaimed));
        game.BothCountTheSame();

        // What was left comes by letter, and the next season begins with nothing.
        game.ComeBackAfter(TimeSpan.FromDays(20));
        Assert.Equal((Summer, 0), (SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId, SeasonManager.Points));
        Assert.Contains(MessageManager.Instance.inboxMessageDict.Values,
            static message => message.ActivityArgument == "item:381");
        Open(game, Summer);
        Assert.DoesNotContain(World.Current.FindAll<BPCardCellViewController>(),
            static card => card.Reward.IsCollectable || card.Reward.HasClaimed);
    }

    /// <summary>The end of the test compares the stores of both sides.</summary>
    [Fact]
    public void A_reward_comes_aboard_even_if_the_pass_was_closed()
    {
        game.Give("passpoints:60");
        Open(game, Encore);
        var crates = Crates;
        game.Hand.Click(World.Current.FindAll<BPCardCellViewController>()
            .First(static card => card.Reward.IsCollectable).CellFramelContainer);
        BPPanelController.instance!.Object.Destroy();
        game.Settle();
        Assert.Equal(crates + 1, Crates);
    }

    [Fact]
    public void A_season_that_ends_while_its_pass_is_open_stops_selling_and_says_where_the_rewards_are()
    {
        using var late = new HomeGame(date: new DateTime(2026, 3, 22, 23, 50, 0, DateTimeKind.Utc));
        late.Give("passpoints:60");
        Open(late, Encore);
        var card = Hand.Middle(World.Current.FindAll<BPCardCellViewController>()
            .First(static card => card.Reward.IsCollectable).Object);
        IAPManager.Instance.InitializePurchasing();
        BPVIPInfoPanel.Open();
        late.Click("$3.99");
        late.Pass(TimeSpan.FromMinutes(15));
        // "Buy" would bring the next season's pass now.
        Assert.Null(World.Current.Find<BPVIPInfoPanel>());
        late.Click(card);
        late.Game.Frames(30);
        Assert.Equal(RewardManager.EndObstacle, World.Current.Find<AlertPanel>()!.message.Text);
    }

    private static void Open(HomeGame game, int season)
    {
        Preferences.Current.SetInt("LastSeenSeasonDesignId", season); // Its story has been shown.
        BPPanelController.Open();
        game.Game.Until(static () => World.Current.Find<BPCardCellViewController>() != null);
        game.Game.Frames(120);
    }
}
