using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>On 5 March 2026 "The Long Encore" runs, until the 23rd.</summary>
public sealed class SeasonTests : IDisposable
{
    private const int Encore = 24002, FirstFree = 24301, FirstPremium = 24351, Crew = 24306;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public SeasonTests() => player = server.Captain("device-of-one");

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_card_can_be_taken_once_and_only_when_it_has_been_reached()
    {
        Assert.NotEqual("", Take(FirstFree).Message);
        Earn(160);
        var crates = Items(70);
        Assert.Equal([FirstFree], Take(FirstFree).User.UserSeason!.UnlockedRewardDesignIdsList);
        Assert.Equal(crates + 1, Items(70));
        Assert.NotEqual("", Take(FirstFree).Message);
        Assert.NotEqual("", Take(FirstPremium).Message);
        Assert.NotEqual("", Take(24101).Message);
        Buy();
        var before = Credits();
        Assert.Equal("", Take(FirstPremium).Message);
        Assert.Equal(before + 50, Credits());
    }

    [Fact]
    public void The_pass_brings_the_seasons_gift_once()
    {
        Buy();
        Buy();
        var season = server.As(player, static _ => CurrentPlayer.Instance.ActiveSeason!);
        Assert.Equal(season.FreeGift!.rewardString,
            Assert.Single(server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
                static message => message.ActivityType == ActivityType.Reward).ActivityArgument);
    }

    [Fact]
    public void Only_players_with_the_pass_can_buy_the_way_to_the_next_card()
    {
        Earn(40);
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Vorazir, 500)));
        Assert.NotEqual("", player.Ask("/SeasonService/RushToNextTier").Message);
        Buy();
        var before = Credits();
        Assert.Equal(50, player.Ask("/SeasonService/RushToNextTier").User.UserSeason!.Points);
        Assert.Equal(before - 10, Credits());
    }

    /// <summary>An upgrade has ended since, and with it a task of the day.</summary>
    [Fact]
    public void Nobody_pays_for_the_way_to_a_card_that_has_already_been_reached()
    {
        Buy();
        Earn(145);
        UpgradeForTheDay();
        var before = Credits();
        server.Pass(TimeSpan.FromHours(1));
        Assert.Equal((165, before), (player.Ask("/SeasonService/RushToNextTier").User.UserSeason!.Points, Credits()));
    }

    [Fact]
    public void Work_that_ends_on_the_last_night_counts_for_the_season_that_is_ending()
    {
        server.Pass(TimeSpan.FromDays(17) + TimeSpan.FromHours(11));
        player.LogIn();
        Earn(145);
        Take(FirstFree);
        UpgradeForTheDay();
        server.Pass(TimeSpan.FromHours(9));
        Assert.Equal(0, player.LogIn().User.UserSeason!.Points);
        Assert.Contains(server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
            static letter => letter.ActivityArgument == "item:381");
    }

    /// <summary>
    /// The next season is another one, even when it is the same after twelve weeks, or when the clock was slow on the
    /// season's last evening.
    /// </summary>
    [Theory]
    [InlineData(20, 1)]
    [InlineData(84, Encore)]
    [InlineData(20, 1, 28)]
    public void Rewards_left_over_from_a_season_arrive_by_letter(int days, int next, int slow = 0)
    {
        Earn(160);
        Take(FirstFree);
        if (slow > 0)
        {
            server.Restart(TestServer.Noon.AddDays(-slow));
            player.LogIn();
            server.Restart();
        }
        server.Pass(TimeSpan.FromDays(days));
        var season = player.LogIn().User.UserSeason!;
        Assert.Equal((next, 0, ""), (season.SeasonDesignId, season.Points, season.UnlockedRewardDesignIds));
        Assert.Equal("item:381",
            Assert.Single(server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)), static message =>
                message is { MessageType: MessageType.System, ActivityType: ActivityType.Reward }).ActivityArgument);
    }

    /// <summary>
    /// In the meantime the next or the last season is running. What had come by letter can't be taken again.
    /// </summary>
    [Theory]
    [InlineData(-28, "")]
    [InlineData(28, "You haven't earned this yet.")]
    public void A_clock_that_was_wrong_for_an_evening_costs_neither_points_nor_the_pass(int days, string refusal)
    {
        Buy();
        Earn(160);
        Take(FirstFree);
        server.Restart(TestServer.Noon.AddDays(days));
        Assert.Equal(0, player.LogIn().User.UserSeason!.Points);
        Earn(10);
        server.Restart(TestServer.Noon.AddDays(1));
        var season = player.LogIn().User.UserSeason!;
        Assert.Equal((Encore, 160, PurchaseVIPStatus.VIP),
            (season.SeasonDesignId, season.Points, season.PurchaseVIPStatus));
        Assert.Equal(refusal, Take(FirstPremium).Message);
        server.Pass(TimeSpan.FromDays(28));
        Assert.InRange(player.LogIn().User.UserSeason!.Points, 0, 10);
    }

    [Fact]
    public void A_pass_bought_while_the_clock_was_days_ahead_is_valid_at_once()
    {
        server.Pass(TimeSpan.FromDays(9));
        Buy();
        server.Restart();
        Earn(160);
        Assert.Equal("", Take(FirstPremium).Message);
    }

    /// <summary>Both rows of cards hold 270 Vorazir, a bonus among them, and three of the crew.</summary>
    [Fact]
    public void A_whole_season_fits_into_letters()
    {
        Buy();
        Earn(1500);
        server.Pass(TimeSpan.FromDays(20));
        player.LogIn();
        var letters = server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId)).FindAll(static message =>
            message.MessageString.StartsWith("Your uncollected rewards", StringComparison.Ordinal));
        Assert.All(letters, static letter => Assert.InRange(letter.ActivityArgumentResourceGroup.Length, 1, 6));
        var goods = letters.SelectMany(static letter => letter.ActivityArgumentResourceGroup).ToList();
        Assert.Equal((270, 3), (goods.Single(static good => good.resourceType == CurrencyType.Vorazir).quantity,
            goods.Count(static good => good.resourceType == CurrencyType.Character)));
    }

    [Fact]
    public void Without_a_free_bed_crew_stay_on_their_card()
    {
        Earn(700);
        server.As(player, static ask =>
        {
            while (ask.Ship.QVMainCharacters.Count < ask.World.Designs.Settings.MaxCrews)
                Crews.Add(ask, DesignTables.CharacterDesigns.All[0]);
            return 0;
        });
        Assert.NotEqual("", Take(Crew).Message);
        Assert.Empty(server.As(player, static ask => ask.Player.UserSeason!.UnlockedRewardDesignIdsList));
    }

    [Fact]
    public void The_store_sells_a_prize_once()
    {
        Assert.NotEqual("", Take(4).Message);
        server.As(player, static ask => ask.Give(new QVResourceGroup(CurrencyType.Points, 200)));
        var before = Credits();
        Assert.Equal(50, Take(4).User.Points);
        Assert.Equal(before + 50, Credits());
        Assert.NotEqual("", Take(4).Message);
    }

    /// <summary>Begins an upgrade of less than an hour, for which a task of the day is waiting.</summary>
    private void UpgradeForTheDay()
    {
        const int freshPlaster = 23009, quarters = 107;
        server.As(player, static ask =>
        {
            _ = ask.Ship;
            TaskProgressions.Begin(ask, ask.Tasks.Find(TaskProgressions.IsDaily)!,
                Designs.Find<TaskDesign>(freshPlaster)!, ask.Now.Date);
            return 0;
        });
        var room = server.As(player, static ask => ask.Ship.QVMainRooms.First(static room =>
            room.RoomDesignId == Designs.Find<RoomDesign>(quarters)!.UpgradeFromRoomDesignId).RoomId);
        Assert.Equal("",
            player.Ask("/RoomService/UpgradeRoom2", ("roomId", room), ("upgradeRoomDesignId", quarters)).Message);
    }

    private TestPlayer.Answer Take(int card) => player.Ask("/RewardService/BuyReward2",
        call => call.With("rewardDesignId", card).Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post());
    private int Credits() => server.As(player, static ask => ask.Player.Credits);
    private int Items(int design) => server.As(player, ask => ask.Item(design).Quantity);

    /// <summary>The game hears of it with its next call.</summary>
    private void Earn(int points)
    {
        server.As(player, ask =>
        {
            _ = ask.Ship;
            Seasons.AddPoints(ask, points);
            return 0;
        });
        player.LogIn();
    }

    private void Buy() => server.As(player, static ask =>
    {
        _ = ask.Ship;
        Seasons.DeliverPass(ask);
        return 0;
    });
}
