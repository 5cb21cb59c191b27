using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Rules of rooms and crew on the server.</summary>
public sealed class RuleTests : IDisposable
{
    private const int WeaponBook = 76, CrewBook = 13001, CommandRoom = 82;

    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void A_book_takes_the_place_of_all_rules_and_fits_only_whom_it_is_for()
    {
        var player = server.Captain("device-of-one");
        var (engine, captain, books) = server.As(player, static ask =>
        {
            ask.Save(new QVMainRoom { RoomDesignId = CommandRoom, Row = 5, Column = 6, RoomStatus = RoomStatus.Normal, ShipId = ask.Ship.ShipId });
            var given = new[] { WeaponBook, CrewBook }.Select(book => ask.Give(new QVResourceGroup(CurrencyType.Item, 2, book))[0].ItemId).ToArray();
            return (ask.Ship.QVMainRooms.First(static room => room.RoomDesign?.RoomType == RoomType.Engine).RoomId, ask.Ship.QVMainCharacters[0].CharacterId, given);
        });
        // A rule for crew isn't one for rooms.
        Assert.Equal("This rule is unknown.", player.Ask("/RoomService/CreateRoomAction", ("roomId", engine), ("roomActionIndex", 0), ("actionTypeId", 6), ("conditionTypeId", 12)).Message);

        Assert.Equal("", Read(books[0], engine));
        Assert.Equal([6, 11, 10], server.As(player, ask => Rooms.Find(ask, engine).RoomActions.ConvertAll(static rule => rule.ActionTypeId)));
        Assert.Equal("", Read(books[1], captain));
        Assert.Equal([0, 1, 2], server.As(player, ask => Crews.Find(ask, captain).CharacterActions.ConvertAll(static rule => rule.CharacterActionIndex)));

        string Read(int book, int target) => player.Ask("/ItemService/ActivateItem4", call => call.With("itemId", book).With("quantity", 1).With("targetId", target)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token()).Message;
    }
}
