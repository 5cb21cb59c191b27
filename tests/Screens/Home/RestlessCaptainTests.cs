using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>
/// A captain who rebuilds without end and never waits for the server: all of it must be there after a restart.
/// </summary>
public sealed class RestlessCaptainTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Changes_to_rooms_survive_a_restart(int seed)
    {
        game.Give("mineral:3000");
        var random = new Random(seed);
        for (var i = 0; i < 40; i++)
        {
            var room = Ship.Rooms[random.Next(Ship.Rooms.Length)];
            switch (random.Next(5))
            {
                case 0: game.Home.rooms.StoreRoom(room); break;
                case 1: Upgrade(room); break;
                default: Move(room, random); break;
            }
            if (random.Next(3) == 0) game.Settle();
        }
        game.Settle();
        var before = Describe();
        game.ComeBackAfter(TimeSpan.FromSeconds(1));
        Assert.Equal(before, Describe());
    }

    private void Move(QVRoom room, Random random)
    {
        var places = (from row in Enumerable.Range(0,
            Ship.rows) from column in Enumerable.Range(0, Ship.columns) select (row, column)).ToArray();
        random.Shuffle(places);
        foreach (var (row, column) in places)
        {
            if (RoomSpace.Judge(Ship, room.RoomDesign!, row, column, room) is not { IsInvalid: false } verdict)
                continue;
            game.Home.rooms.Place(room, row, column, verdict.Swap);
            return;
        }
    }

    /// <summary>Paid as in the shop, and finished at once: that costs nothing for so little time.</summary>
    private void Upgrade(QVRoom room)
    {
        if (game.Home.playerShipEntity!.GetRoomEntityOnShipByID(room.RoomId) is not RoomMainEntity entity
                || RoomUpgrades.Of(room.RoomDesign!).FirstOrDefault() is not { } next)
            return;
        PaymentHelper.Instance.AutoPayment(next.PlayerCost[0],
            new(entity.Object, paid => game.Home.rooms.StartRoomUpgrade(entity, null, next, paid, null)), true, false);
        RoomPlacement.RushConstruction(entity);
    }

    private static string Describe() => string.Join('\n', Ship.Rooms.OrderBy(static room => room.RoomId)
        .Select(static room => $"{room.RoomDesign!.RoomName} {room.RoomStatus} {room.Row} {room.Column}")
        .Concat(Ship.Characters.Select(static member => $"{member.CharacterName} in {member.RoomId}"))
        .Append($"{Ship.TotalMinerals} minerals, {UserManager.Vorazir} Vorazir"));
}
