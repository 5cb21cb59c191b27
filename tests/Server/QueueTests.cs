using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>A game may send anything as a room's queue or target, and gains nothing by it.</summary>
public sealed class QueueTests : IDisposable
{
    private const int Launcher = 5, Collector = 10, Recycler = 38, Seeker = 10, SeekerTwo = 110,
        PilotsCap = 40;

    /// <summary>A target below 0 makes room for thousands of millions of others.</summary>
    private const string Hoard = "10x-2000000000|14x2000000000|11x-2000000000|14x2000000000";

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public QueueTests() => player = server.Captain("device-of-one");

    public void Dispose() => server.Dispose();

    /// <summary>Each reads as a few missiles to anybody who looks only at the numbers.</summary>
    [Theory]
    [InlineData("vorazir:10x10"), InlineData("points:10x10"), InlineData("passpoints:10x10")]
    [InlineData("research:10"), InlineData("10x1|character:10x1"), InlineData("10x-1|10x3")]
    [InlineData("13x1"), InlineData("20x1"), InlineData("60x1"), InlineData("99999x1")]
    [InlineData(Hoard)]
    public void Only_a_rooms_own_ammunition_can_be_its_order_or_target(string text)
    {
        var room = Add(Launcher);
        var before = Wealth();
        foreach (var (queue, target) in ((string, string)[])[(text, ""), ("", text)])
            Assert.Equal("This room can't build that.", Build(room, queue, target).Message);
        Assert.Equal("This room can't build that.", player.Ask("/RoomService/SetTargetManufactureString",
            ("roomId", room), ("targetItemDesignString", text)).Message);
        Assert.Equal("", Rush(room).Message);
        Assert.Equal(before, Wealth());
    }

    /// <summary>
    /// The date of a queue is when a collector began to gather, and its text names the crew in a recycler.
    /// </summary>
    [Theory]
    [InlineData(Collector), InlineData(Recycler)]
    public void A_room_that_builds_no_ammunition_has_no_queue(int design)
    {
        var room = Add(design, static made => made.ManufactureString = "7,8");
        var before = Texts(room);
        foreach (var text in (string[])["", "|"])
            Assert.Equal("This room can't build that.", Build(room, text, text, TestServer.Noon.AddDays(-1)).Message);
        Assert.Equal(before, Texts(room));
    }

    /// <summary>It would be cancelled for half its price, with the gear made in it.</summary>
    [Theory]
    [InlineData(RoomStatus.Building, "This room isn't a Recycler."), InlineData(RoomStatus.Normal, "")]
    public void A_recycler_works_once_it_is_built(RoomStatus status, string refusal)
    {
        var room = Add(Recycler, made =>
            (made.RoomStatus, made.CapacityUsed, made.ConstructionStartDate) = (status, 1000, TestServer.Noon));
        Assert.Equal(refusal, player.Ask("/CharacterService/RedeemItem2", call => call.With("roomId", room)
            .With("itemDesignId", PilotsCap).With("quantity", 1)
            .Checked(ServerCall.Time, room, PilotsCap, Configuration.ChecksumKey).Token().Post()).Message);
    }

    [Theory]
    [InlineData("|"), InlineData("10x0"), InlineData("x")]
    public void An_order_that_names_nothing_is_ignored(string text)
    {
        var room = Add(Launcher);
        Assert.Equal("", Build(room, text, text).Message);
        Assert.Equal(("", ""), (Texts(room).Queue, Texts(room).Target));
        // Older worlds may have some there.
        Keep(room, text);
        server.Pass(TimeSpan.FromHours(2));
        Assert.Equal("", Build(room, "10x5", "").Message);
        Assert.Equal((0, "10x5"), (Count(Seeker), Texts(room).Queue));
    }

    /// <summary>Older worlds may hold what nobody has paid for. It isn't built, sold or given back.</summary>
    [Theory]
    [InlineData("vorazir:10x10", ""), InlineData("10x2000000000|14x2000000000", ""), InlineData("10x-9", "")]
    [InlineData("10x400|11x400|14x400", ""), InlineData("", Hoard), InlineData("", "10x2000000000|14x2000000000")]
    public void Invalid_orders_stored_in_older_worlds_do_no_harm(string queue, string target)
    {
        var room = Add(Launcher);
        Keep(room, queue, target);
        server.Pass(TimeSpan.FromDays(10));
        var before = Wealth();
        Assert.Equal(0, before.Ammunition);
        Assert.Equal("", Rush(room).Message);
        Assert.Equal("", Build(room, "", target: "").Message);
        Assert.Equal(before, Wealth());

        // Rearming brings no more than there is room for, and is paid for.
        Keep(room, queue, target);
        Rearm();
        var (units, price) = server.As(player, ask => Rooms.Find(ask, room).ManufactureItemQueue is var built
            ? (built.Sum(static entry => entry.quantity),
                built.Sum(static entry => entry.quantity * Designs.Find<ItemDesign>(entry.resourceId)!.GasCost))
            : default);
        Assert.InRange(units, 0, 10);
        Assert.Equal(before.Gas - price, Wealth().Gas);
    }

    /// <summary>
    /// The game may not know yet that its research has ended: what it orders by the old name comes as the newest.
    /// </summary>
    [Fact]
    public void An_old_name_has_the_price_of_the_newest_kind()
    {
        var room = Add(Launcher);
        Assert.Equal("", Build(room, "10x2", "").Message);
        player.Ask("/TestService/Give", ("rewards", "research:16"));
        var gas = Wealth().Gas;
        // Two are paid already, by whichever name.
        foreach (var (queue, paid) in ((string, int)[])[("10x2", 0), ("110x2", 0), ("10x3", 7), ("110x4", 14)])
        {
            Assert.Equal("", Build(room, queue, "").Message);
            Assert.Equal(gas - paid, Wealth().Gas);
        }
        server.Pass(TimeSpan.FromHours(1));
        Assert.Equal(4, Count(SeekerTwo));
    }

    /// <summary>Otherwise each cancelled order would earn the difference, without end.</summary>
    [Fact]
    public void Rearming_orders_the_newest_kind_and_a_cancelled_order_refunds_what_was_paid()
    {
        var room = Add(Launcher);
        player.Ask("/TestService/Give", ("rewards", "research:16"));
        var before = Wealth();
        Assert.Equal("", player.Ask("/RoomService/SetTargetManufactureString", ("roomId", room),
            ("targetItemDesignString", "10x2|110x1")).Message);
        Rearm();
        Assert.Equal(("110x3", "110x3"), (Texts(room).Target, Texts(room).Queue));
        Assert.Equal(before.Gas - 3 * 7, Wealth().Gas);
        Assert.Equal("", Build(room, "", "").Message);
        Assert.Equal(before, Wealth());
    }

    /// <summary>A target may name anything that the room could build.</summary>
    [Fact]
    public void Rearming_brings_only_what_was_researched()
    {
        const int HelperHangar = 8002;
        var room = Add(HelperHangar);
        foreach (var (rewards, queue) in ((string, string)[])[("gas:9", ""), ("research:23006", "33x3")])
        {
            player.Ask("/TestService/Give", ("rewards", rewards));
            Assert.Equal("", player.Ask("/RoomService/SetTargetManufactureString", ("roomId", room),
                ("targetItemDesignString", "33x3")).Message);
            Rearm();
            Assert.Equal(queue, Texts(room).Queue);
        }
    }

    /// <summary>Time can't be saved up for other kinds.</summary>
    [Fact]
    public void A_different_kind_starts_its_build_time_from_zero()
    {
        var (room, begun) = (Add(Launcher), server.As(player, static ask => ask.Now));
        Assert.Equal("", Build(room, "11x1|10x2", "", begun).Message);
        server.Pass(TimeSpan.FromSeconds(50));
        Assert.Equal("", Build(room, "10x2", "", begun).Message);
        server.Pass(TimeSpan.FromSeconds(10));
        Assert.Equal((0, "10x2"), (Count(Seeker), Texts(room).Queue));
    }

    private int Add(int design, Action<QVMainRoom>? fill = null) => server.As(player, ask =>
    {
        var room = new QVMainRoom
        {
            RoomDesignId = design, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal,
            ManufactureStartDate = ask.Now
        };
        fill?.Invoke(room);
        ask.Save(room);
        return room.RoomId;
    });

    private void Keep(int id, string queue = "", string target = "") => server.As(player, ask =>
    {
        var room = Rooms.Find(ask, id);
        (room.ManufactureString, room.TargetManufactureString, room.ManufactureStartDate) = (queue, target, ask.Now);
        ask.Save(room);
        return 0;
    });

    private TestPlayer.Answer Build(int room, string queue, string target, DateTime? begun = null) =>
        player.Ask("/RoomService/BuyMissile4", ("roomId", room), ("itemDesignString", queue),
            ("targetItemDesignString", target),
            ("manufactureStartDate", begun ?? server.As(player, static ask => ask.Now)));

    private TestPlayer.Answer Rush(int room) =>
        player.Ask("/RoomService/SpeedUpBuildingMissilesUsingCredits", ("roomId", room));

    private void Rearm() => Assert.Equal("", player.Ask("/RoomService/RebuildAmmo3", static call =>
        call.With("ammoCategory", "None").Checked(AmmoCategory.None, ServerCall.Time, ServerCall.LoginToken,
            Configuration.ChecksumKey).Post().Token()).Message);

    private (string Queue, string Target, DateTime Begun) Texts(int id) => server.As(player, ask =>
        Rooms.Find(ask, id) is var room
            ? (room.ManufactureString, room.TargetManufactureString, room.ManufactureStartDate)
            : default);

    private int Count(int item) => server.As(player, ask => ask.Item(item).Quantity);

    private (int Vorazir, int Gas, int Points, int Ammunition) Wealth() => server.As(player, static ask =>
        (ask.Player.Credits, ask.Ship.TotalGas, ask.Player.Points,
            ask.Ship.QVMainItems.Where(static item => item.ItemDesign!.IsAmmo).Sum(static item => item.Quantity)));
}
