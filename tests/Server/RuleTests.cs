using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Rules of rooms and crew on the server.</summary>
public sealed class RuleTests : IDisposable
{
    private const int WeaponBook = 76, CrewBook = 13001, CommandRoom = 82, Launcher = 5, Hangar = 17, AndroidBay = 20,
        HelperHangar = 8002, HackerDen = 33;

    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void A_book_replaces_all_rules_and_works_only_for_those_it_is_meant_for()
    {
        var player = server.Captain("device-of-one");
        var (engine, captain, books) = server.As(player, static ask =>
        {
            ask.Save(new QVMainRoom
            {
                RoomDesignId = CommandRoom, Row = 5, Column = 6, RoomStatus = RoomStatus.Normal,
                ShipId = ask.Ship.ShipId
            });
            var given = new[] { WeaponBook, CrewBook }.Select(book =>
                ask.Give(new QVResourceGroup(CurrencyType.Item, 2, book))[0].ItemId).ToArray();
            return (ask.Ship.QVMainRooms.First(static room => room.RoomDesign?.RoomType == RoomType.Engine).RoomId,
                ask.Ship.QVMainCharacters[0].CharacterId, given);
        });
        var launcher = server.As(player, static ask => Built(ask, Launcher).RoomId);
        // A rule for crew isn't one for rooms.
        Assert.Equal("This command is unknown.", player.Ask("/RoomService/CreateRoomAction", ("roomId", engine),
            ("roomActionIndex", 0), ("actionTypeId", 6), ("conditionTypeId", 12)).Message);

        Assert.Equal("", Read(books[0], engine));
        Assert.Equal("", Read(books[0], launcher));
        // A room that loads nothing gets no rule about loading.
        Assert.Equal([6, 10], Actions(player, engine));
        Assert.Equal([6, 11010, 10], Actions(player, launcher));
        Assert.Equal("", Read(books[1], captain));
        Assert.Equal([0, 1, 2], server.As(player,
            ask => Crews.Find(ask, captain).CharacterActions.ConvertAll(static rule => rule.CharacterActionIndex)));

        string Read(int book, int target) => player.Ask("/ItemService/ActivateItem4",
            call => call.With("itemId", book).With("quantity", 1).With("targetId", target)
                .Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token()).Message;
    }

    [Theory]
    [InlineData(Launcher, 11010)]
    [InlineData(Hangar, 11010)]
    [InlineData(HelperHangar, 11009)]
    [InlineData(AndroidBay, 19)]
    public void Rooms_load_their_best_ammunition_even_in_older_worlds(int design, int expected)
    {
        var player = server.Captain("device-of-one");
        var (kept, old, changed, chosen) = server.As(player, ask =>
        {
            var (first, second, third, fourth) =
                (Built(ask, design), Built(ask, design), Built(ask, design), Built(ask, design));
            foreach (var room in new[] { second, third, fourth }) room.RoomActions[1].ActionTypeId = 19;
            third.RoomActions[0].ActionTypeId = 4;
            // In older worlds no room had a turn.
            second.Priority = third.Priority = 0;
            foreach (var room in new[] { second, third, fourth }) ask.Save(room);
            return (first.RoomId, second.RoomId, third.RoomId, fourth.RoomId);
        });
        player.LogIn();
        Assert.Equal((expected, expected, 19, 19), (Actions(player, kept)[1], Actions(player, old)[1],
            Actions(player, changed)[1], Actions(player, chosen)[1]));
    }

    /// <summary>Any other room that it aims at would change nothing.</summary>
    [Fact]
    public void A_new_den_aims_at_weapons_first()
    {
        var player = server.Captain("device-of-one");
        Assert.Equal([6, 13, 14, 15], Actions(player, server.As(player, static ask => Built(ask, HackerDen).RoomId)));
    }

    private static QVMainRoom Built(Ask ask, int design)
    {
        var room = new QVMainRoom
        {
            RoomDesignId = design, Row = -1, Column = -1, RoomStatus = RoomStatus.Normal, ShipId = ask.Ship.ShipId
        };
        ask.Save(room);
        RuleActions.GiveFirst(ask, room);
        return room;
    }

    private List<int> Actions(TestPlayer player, int room) =>
        server.As(player, ask => Rooms.Find(ask, room).RoomActions.ConvertAll(static rule => rule.ActionTypeId));
}
