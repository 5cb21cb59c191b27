using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What the bank promises members, unless another test covers it.</summary>
public sealed class MembershipTests : IDisposable
{
    private const int Rock = 25001;

    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void Members_get_one_more_task_one_more_rock_and_colours_at_once()
    {
        var player = server.Captain("device-of-a-member");
        server.As(player, static ask =>
        {
            ask.Player.LastPurchaseDate = TestServer.Noon;
            ask.Save(ask.Player);
            return 0;
        });
        var before = Tasks(player);
        Assert.Equal((3, false, "<color=lime>Hi</color> <b>"),
            (before.Count, HasRock(player), Markup.Strip(Said(player))));

        server.As(player, static ask =>
        {
            ask.Player.VipExpiryDate = TestServer.Noon.AddDays(30);
            ask.Save(ask.Player);
            return 0;
        });
        var after = Tasks(player);
        Assert.Equal((4, true, "Hi <b>"), (after.Count, HasRock(player), Markup.Strip(Said(player))));
        Assert.Empty(before.Except(after));
    }

    /// <summary>There are only as many other tasks as members have in a day.</summary>
    [Fact]
    public void Members_can_change_all_tasks_after_they_have_changed_one()
    {
        var player = server.Captain("device-of-a-member");
        server.As(player, static ask =>
        {
            ask.Player.VipExpiryDate = TestServer.Noon.AddDays(30);
            ask.Player.Credits = 100;
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Equal(4, Tasks(player).Count);
        var last = server.As(player, static ask => ask.Tasks.FindLast(TaskProgressions.IsDaily)!.TaskId);
        Assert.Equal("", player.Ask("/TaskService/RerollDailyTask", ("taskId", last)).Message);
        var before = Tasks(player);
        Assert.Equal("", player.Ask("/TaskService/RerollDailyTasks").Message);
        Assert.All(before.Zip(Tasks(player)), static task => Assert.NotEqual(task.First, task.Second));
    }

    /// <summary>The card comes however early or late each day's box is opened.</summary>
    [Fact]
    public void Members_get_a_scratch_card_for_each_day_of_their_membership()
    {
        const int scratchCard = 131;
        var player = server.Captain("device-of-a-member");
        server.As(player, static ask =>
        {
            Purchases.DeliverMembership(ask);
            ask.Save(ask.Player);
            return 0;
        });
        var cards = new List<int>();
        for (var day = 0; day < 6; day++)
        {
            cards.Add(server.As(player, static ask =>
            {
                ProfileActions.GiveExtras(ask, ask.World.Designs.Today(ask.Now));
                ask.Save(ask.Player);
                return ask.Item(scratchCard).Quantity;
            }));
            server.Pass(TimeSpan.FromHours(day % 2 == 0 ? 23.5 : 24.5));
        }
        Assert.Equal([1, 1, 3, 3, 5, 5], cards);
    }

    private List<int> Tasks(TestPlayer player) => server.As(player, static ask =>
    {
        _ = ask.Ship;
        return ask.Tasks.Where(TaskProgressions.IsDaily).Select(static task => task.TaskDesignId).ToList();
    });

    private bool HasRock(TestPlayer player) => server.As(player,
        static ask => Markers.RenewAndList(ask).Exists(static marker => marker.StarSystemMarkerGeneratorId == Rock));

    private static string Said(TestPlayer player) =>
        player.Ask("/MessageService/SendMessage3", static call => call.Token()
                .Json(new SendMessageRequestApi { ChannelKey = "public-en", Message = "<color=lime>Hi</color> <b>" }))
            .Record<QVMessage>("Message").MessageString;
}
