using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class ProgressTests : IDisposable
{
    private const int PocketMoney = 23001;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public ProgressTests() => player = server.Captain("device-of-one");

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_task_counts_pays_once_and_starts_again_the_next_day()
    {
        Assert.Equal("You haven't earned this yet.", Collect().Message);
        Assert.Equal(499, GatherMinerals(499));
        Assert.Equal(500, GatherMinerals(499));
        server.Restart();
        var gas = Balance(CurrencyType.Gas);
        var answer = Collect();
        Assert.Equal((gas + 150, true), (Balance(CurrencyType.Gas), answer.Record<QVTask>("Task").Collected));
        Assert.NotEqual("", Collect().Message);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal((0, false), (Mine(PocketMoney).ProgressValue, Mine(PocketMoney).Collected));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    public void An_uncollected_reward_arrives_by_letter_and_the_task_starts_again(int days)
    {
        GatherMinerals(500);
        server.Pass(TimeSpan.FromDays(days));
        Assert.Equal(300, GatherMinerals(300));
        Assert.Equal("gas:150", Assert.Single(Rest()).ActivityArgument);
    }

    /// <summary>On a date before the task's first day it would otherwise start over.</summary>
    [Fact]
    public void A_finished_task_keeps_its_reward_even_if_the_clock_is_slow_for_a_while()
    {
        GatherMinerals(500);
        server.Restart(TestServer.Noon.AddDays(-14));
        player.LogIn();
        server.Restart();
        Assert.Equal("", Collect().Message);
    }

    /// <summary>The page has stayed open over midnight.</summary>
    [Fact]
    public void The_first_call_of_a_new_day_can_still_collect()
    {
        GatherMinerals(500);
        var gas = Balance(CurrencyType.Gas);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal(("", "You haven't earned this yet."), (Collect().Message, Collect().Message));
        Assert.Equal((gas + 150, 0), (Balance(CurrencyType.Gas), Mine(PocketMoney).ProgressValue));
        Assert.Empty(Rest());
    }

    /// <summary>Scanning has to be learned, and one day all stars are explored.</summary>
    [Fact]
    public void Nobody_is_given_a_task_that_cannot_be_done()
    {
        const int haveALook = 1, blankSpot = 18003, scanning = 9;
        server.As(player, static ask =>
        {
            ask.Ship.ShipDesignId = Designs.All<ShipDesign>()
                .First(static ship => ship is { ShipLevel: 2, ShipType: ShipType.Player }).ShipDesignId;
            ask.Save(ask.Ship);
            return 0;
        });
        Assert.Equal((false, true), (Has(haveALook), Has(blankSpot)));
        server.As(player, static ask =>
        {
            ask.Save(new QVResearch { ResearchDesignId = scanning, ResearchState = ResearchState.Completed });
            foreach (var star in Designs.All<StarSystemDesign>()
                    .Where(star => ask.Ship.UserStarSystemOf(star.StarSystemId) == null))
                ask.Save(new QVUserStarSystem { StarSystemId = star.StarSystemId, ExplorationPercentage = 100 });
            return 0;
        });
        Assert.Equal((true, true), (Has(haveALook), Has(blankSpot)));
        server.Pass(TimeSpan.FromDays(7));
        Assert.Equal((true, false), (Has(haveALook), Has(blankSpot)));

        bool Has(int design)
        {
            player.LogIn();
            return Tasks(tasks => tasks.Exists(task => task.TaskDesignId == design));
        }
    }

    /// <summary>The reward of the last round waits, but nobody is paid for it in the next one.</summary>
    [Fact]
    public void A_task_shared_by_all_players_counts_only_for_its_own_round()
    {
        const int busyLanes = 8;
        Func<List<QVTask>, (int, bool)> state = static tasks =>
            tasks.Single(static task => task.TaskDesignId == busyLanes) is var task
                ? (task.Progress, task.IsCollectable)
                : default;
        Assert.Equal((0, false), Tasks(state));
        server.As(player, static ask =>
        {
            ask.Count(ObjectiveType.WinPVPBattles, 100);
            return true;
        });
        server.Restart();
        server.Pass(TimeSpan.FromDays(27));
        Assert.Equal((100, true), Tasks(state));
        Assert.Equal("", player.Ask("/TaskService/CollectTaskCompletion", ("taskDesignId", busyLanes)).Message);
        Assert.Equal((0, false), Tasks(state));
    }

    [Fact]
    public void A_task_begins_once_the_ship_can_do_it()
    {
        const int longGoodbyes = 23014;
        Assert.False(Tasks(IsThere));
        server.As(player, static ask =>
        {
            ask.Ship.ShipDesignId =
                DesignTables.ShipDesigns.All.First(static design => design.ShipLevel == 5).ShipDesignId;
            ask.Save(ask.Ship);
            return true;
        });
        Assert.True(Tasks(IsThere));

        static bool IsThere(List<QVTask> tasks) => tasks.Exists(static task => task.TaskDesignId == longGoodbyes);
    }

    [Fact]
    public void The_season_has_three_tasks_a_day_and_pays_by_itself()
    {
        Assert.Equal(3, Tasks(static tasks => tasks.Count(TaskProgressions.IsDaily)));
        server.As(player, static ask =>
        {
            _ = ask.Ship;
            foreach (var task in ask.Tasks.Where(TaskProgressions.IsDaily).ToList())
                ask.Count(task.TaskDesign!.ObjectiveType, task.TaskDesign.ObjectiveAmount);
            return 0;
        });
        Assert.Equal(60, server.As(player, static ask => ask.Player.UserSeason!.Points));
        Assert.True(Tasks(static tasks => tasks.Where(TaskProgressions.IsDaily).All(static task => task.Collected)));
        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal(3,
            Tasks(static tasks => tasks.Count(static task => TaskProgressions.IsDaily(task) && !task.Collected)));
    }

    [Fact]
    public void Players_whose_membership_has_ended_have_three_tasks_a_day_again()
    {
        server.As(player, static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now.AddHours(1);
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Equal(4, Tasks(static tasks => tasks.Count(TaskProgressions.IsDaily)));
        server.Pass(TimeSpan.FromDays(1));
        // The game hears which one is gone.
        Assert.Single(XElement.Parse(player.Ask("/TaskService/ListTasksOfAUser").Text).Descendants("Task"),
            static task => (int)task.Attribute("TaskDesignId")! == 0);
        Assert.Equal(3, Tasks(static tasks =>
            tasks.Count(static task => task.TaskDesignId == 0 || TaskProgressions.IsDaily(task))));
    }

    [Theory]
    [InlineData(RaceType.Asian, 1), InlineData(RaceType.Robot, 0)]
    public void A_task_may_ask_for_ships_whose_captain_is_of_one_race(RaceType race, int counted)
    {
        server.Disarm(server.Captain("device-of-two"));
        server.Arm(player);
        server.As(player, _ =>
        {
            var design = Designs.Find<TaskDesign>(PocketMoney)!;
            (design.ObjectiveType, design.ObjectiveArgument) = (ObjectiveType.DestroyShipOfRace, $"{(int)race}");
            return 0;
        });
        player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon);
        Assert.Equal(counted, Mine(PocketMoney).ProgressValue);
    }

    [Fact]
    public void What_happened_in_a_battle_counts_for_the_season()
    {
        const int carefulDriver = 23017;
        var weak = server.Captain("device-of-two");
        server.Arm(player);
        server.Disarm(weak);
        server.As(player, static ask =>
        {
            ask.Ship.ShipDesignId = DesignTables.ShipDesigns.All.First(static design =>
                design.ShipLevel == Constant.MinShipLevelForSeason).ShipDesignId;
            ask.Ship.Hp = ask.Ship.MaxHp / 100;
            ask.Save(ask.Ship);
            return true;
        });
        Assert.Equal("", player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon).Message);
        Assert.Equal(1, Mine(carefulDriver).ProgressValue);
    }

    /// <summary>On 5 March it is open; the next season begins on the 23rd.</summary>
    [Theory]
    [InlineData(0, 1), InlineData(20, 0), InlineData(27, 1)]
    public void A_seasons_task_may_open_later(int days, int counted)
    {
        const int carefulDriver = 23017;
        server.Pass(TimeSpan.FromDays(days));
        server.As(player, static ask =>
        {
            _ = ask.Ship;
            TaskProgressions.Count(ask, ObjectiveType.BattleReport, static _ => 1);
            return 0;
        });
        Assert.Equal(counted, Mine(carefulDriver).ProgressValue);
    }

    [Fact]
    public void The_call_that_earns_an_achievement_also_reports_it()
    {
        var answer = player.Ask("/CharacterService/Draw",
            call => call.With("drawDesignId", 1).Checked(ServerCall.Time, 1, Configuration.ChecksumKey).Token().Post());
        Assert.Contains("ProgressValue=\"2\"", XElement.Parse(answer.Text).Element("Achievements")!.ToString(),
            StringComparison.Ordinal);

        var minerals = Balance(CurrencyType.Mineral);
        Assert.NotEqual("", Earn("crew5").Message);
        Assert.Equal("", Earn("crew2").Message);
        Assert.Equal(minerals + 500, Balance(CurrencyType.Mineral));
        Assert.NotEqual("", Earn("crew2").Message);
        Assert.Equal(2, server.As(player,
            static ask => ask.Achievements.Find(static record => record.AchievementDesignId == 6)!.ProgressValue));
        Assert.True(server.As(player, static _ => CurrentPlayer.Instance.HasEarned(7)));
    }

    [Fact]
    public void The_worlds_captains_count_as_active_players()
    {
        var answer = XElement.Parse(player.Ask("/LadderService/FindUserRanking").Text);
        Assert.Equal((int)answer.Attribute("TotalActiveUsers")!, (int)answer.Attribute("TotalUsers")!);
    }

    private List<QVMessage> Rest() => server.As(player, static ask => ask.World.All<QVMessage>(ask.PlayerId))
        .FindAll(static letter => letter.MessageString == "Your uncollected rewards: Tasks");
    private TestPlayer.Answer Earn(string key) =>
        player.Ask("/AchievementService/CollectAchievement", ("achievementKey", key));
    private TestPlayer.Answer Collect() =>
        player.Ask("/TaskService/CollectTaskCompletion", ("taskDesignId", PocketMoney));
    private int Balance(CurrencyType currency) => server.As(player, ask => ask.Balance(currency));
    private QVTask Mine(int design) => Tasks(tasks => tasks.Single(task => task.TaskDesignId == design));

    /// <summary>Designs are known only while an action runs.</summary>
    private T Tasks<T>(Func<List<QVTask>, T> look) => server.As(player, ask =>
    {
        _ = ask.Ship;
        return look(ask.Tasks);
    });

    /// <summary>Returns the progress of the task that counts them.</summary>
    private int GatherMinerals(int minerals) => server.As(player, ask =>
    {
        _ = ask.Ship;
        ask.Count(ObjectiveType.CollectGeneratedMineralCount, minerals);
        return ask.Tasks.Find(static task => task.TaskDesignId == PocketMoney)!.ProgressValue;
    });
}
